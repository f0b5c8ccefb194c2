/*
 * Sets the letters out as keys on a disc and turns touches into a guess. Show must come first, as
 * it fills keys_; from then on CheckTouches lets the sequencer ask IsTouching about keys, and its
 * callbacks recolour them and raise onSelectionChanged. The guess has no copy of its own:
 * GuessWord reads the sequencer's selectedObjs, which Select extends by hand. MoveKeysTo changes
 * where keys stand but not their order in keys_.
 */
#include "games/words/word_connect/letter_circle.h"

#include <map>

#include "foundation/random_pick.h"
#include "foundation/scene_util.h"
#include "framework/circle_point.h"
#include "framework/haptic.h"
#include "framework/tween/sequence.h"
#include "games/words/word_connect/colors.h"
#include "platform/draw/line.h"

namespace lumidor::word_connect {
namespace {

constexpr float circleRadius = 200, touchDistanceLeniency = 1, lineThickness = 26;
constexpr float letterShuffleTime = 0.3f;

struct ColorScheme {
    LetterState normalState, highlightedState;
};
constexpr ColorScheme scheme{{invisible, Palette::ink}, {Palette::leaf, Palette::white}};

KeySequencer& AddDiscAndLine(SceneObject& circle)
{
    circle.SetSize(Vec2{2, 2} * LetterCircle::radius);
    circle.With<Shape>(Palette::card, LetterCircle::radius, 10.f).edgeTint = edgeOnGround;
    return circle.Add("Line").With<KeySequencer>(Palette::leaf, lineThickness);
}

std::string LettersOf(const std::vector<Key*>& keys)
{
    std::string letters;
    for (auto* key : keys) letters += key->Text();
    return letters;
}

}  // namespace

std::string DumpKeys(const std::vector<Key*>& keys)
{
    std::string text;
    for (auto* key : keys) text += Format("({0}: {1})", key->Text(), TextOf(key->GetCenterPos()));
    return text;
}

LetterCircle::LetterCircle() : sequencer(AddDiscAndLine(object)), circleParent_(object.Add("Keys"))
{
    // Makes the one key that Show needs as a model for the others.
    circleParent_.Build("Key", Key::Build);
    sequencer.getCenterPos = [](Key* key) { return key->GetCenterPos(); };
    sequencer.isTouching = [this](Key* key, Vec2 world, float scale) {
        return IsTouching(*key, world, scale);
    };
    // The owner must have set onSelectionChanged before a key can be touched, because calling an
    // empty std::function throws.
    sequencer.onSelected = [this](Key* key) {
        Haptic::LightFeedback();
        key->SetState(scheme.highlightedState);
        onSelectionChanged();
    };
    // When the touch ends the keys lose their highlight silently, so letting go doesn't look like
    // a guess that shrinks letter by letter.
    sequencer.onDeselected = [this](Key* key, bool touchEnded) {
        key->SetState(scheme.normalState);
        if (!touchEnded) onSelectionChanged();
    };
}

void LetterCircle::Show(const std::string& letters)
{
    // An old line or a running shuffle would still recolour or move the keys that are placed
    // below. The flag is cleared by hand, so nothing depends on whether a cancelled tween
    // completes.
    ResetLine();
    shuffle_.Cancel();
    lettersMoving_ = false;

    auto all = GetKeys(true);
    if (!Enforce::NotEmpty(all, "No keys found under circle - need at least one to duplicate!")) return;
    int n = int(letters.size());
    MatchAmount(n, ObjectsOf(all), circleParent_);
    // Asked for again, since MatchAmount may have changed the keys, and this time without the
    // inactive ones: keys_[i] has to belong to letters[i].
    keys_ = GetKeys();
    // More letters make smaller keys on a slightly wider ring. Five letters give a size of 140 and
    // a ring of 200 + 10 - 3 = 207, with 72 degrees from key to key; seven give 120 and 211.
    letterSize_ = 190 - 10 * n;
    for (int i = 0; i < n; ++i) {
        Key& key = *keys_[i];
        key.object.SetSize(Vec2i{letterSize_, letterSize_});
        key.object.SetAt(CalculateCirclePointPosition(360.f / n * i, circleRadius + 2 * n - 3, {}));
        key.SetKey(letters[i]);
        key.SetState(scheme.normalState);
        // For scripts: the second E is "Key E2".
        int nth = int(std::count(letters.begin(), letters.begin() + i + 1, letters[i]));
        if (nth > 1) key.object.name += std::to_string(nth);
    }
}

// --- the line ---------------------------------------------------------------------------------------

void LetterCircle::CheckTouches()
{
    sequencer.CheckTouches(keys_, {.maxSelectedObjs = int(keys_.size())});
}

bool LetterCircle::IsTouching(const Key& key, Vec2 world, float scale) const
{
    // With five letters the size is 140, so the reach is (140 / 1.7 + 20) * 0.77, or about 79,
    // times the scale.
    float reach = touchDistanceLeniency * (letterSize_ / 1.7f + 20) * 0.77f * scale;
    // Other widgets matter only before the line has begun. A drag under way may pass over them
    // without losing keys.
    return Distance(world, key.GetCenterPos()) < reach && (sequencer.InDrag() || !IsFingerOnOtherWidget());
}

bool LetterCircle::IsFingerOnOtherWidget() const
{
    return std::ranges::any_of(Input::Touches(), [this](auto& touch) {
        auto hits = Pointer::Under(touch.position);
        return !hits.empty() && !hits[0].object->IsBelow(object);
    });
}

void LetterCircle::ResetLine()
{
    // The keys are recoloured here, while the list still holds them, because Reset doesn't call
    // onDeselected.
    for (auto* key : sequencer.selectedObjs) key->SetState(scheme.normalState);
    sequencer.Reset();
}

// Does by hand what a touch would do to the key, the list and the line, but without haptics and
// without onSelectionChanged.
void LetterCircle::Select(Key& key)
{
    key.SetState(scheme.highlightedState);
    sequencer.selectedObjs.push_back(&key);
    sequencer.object.Get<Line>()->points.push_back(key.object.At().xy());
}

// --- the keys ---------------------------------------------------------------------------------------

void LetterCircle::MoveKeysTo(const std::string& letters)
{
    // Keys with the same letter share a list of places. `letters` must hold the same capitals as
    // the keys, each as often: an unknown letter makes `at` throw, and one too many would find its
    // list empty.
    std::map<char, std::vector<Vec3>> placesOfLetter;
    for (auto* key : keys_) placesOfLetter[key->Letter()].push_back(key->object.At());

    lettersMoving_ = true;
    Sequence moves(object);
    for (int i = 0; i < int(keys_.size()); ++i) {
        auto& places = placesOfLetter.at(letters[i]);
        // With keys A, B, C and the letters "BCA", key A goes to the place of B. Of two equal
        // letters each gets one of their places at random, and erasing it keeps the other from
        // landing there too.
        Shuffle(places);
        moves.Insert(0, GameTween::Move(*keys_[i], places[0], letterShuffleTime)
                            .SetLocalCoordinate()
                            .SetCurve(Ease::Linear));
        places.erase(places.begin());
    }
    shuffle_ = moves.SetOnComplete([this] { lettersMoving_ = false; });
}

std::vector<Key*> LetterCircle::GetKeys(bool includeInactive) const
{
    return GetChildrenOfType<Key>(circleParent_, includeInactive);
}

std::vector<Key*> LetterCircle::KeysFor(std::string_view word) const
{
    std::vector<Key*> keys;
    std::string unused = Letters();
    for (char letter : word) {
        auto index = unused.find(letter);
        keys.push_back(keys_.at(index));
        // A used letter is blanked, so a repeated one finds the next key: on "TEAT" the word "TAT"
        // takes keys 0, 2 and 3. A letter that isn't left gives npos, for which `keys_.at` throws.
        unused[index] = ' ';
    }
    return keys;
}

std::string LetterCircle::Letters() const
{
    return LettersOf(keys_);
}

std::string LetterCircle::GuessWord() const
{
    return LettersOf(sequencer.selectedObjs);
}

}  // namespace lumidor::word_connect
