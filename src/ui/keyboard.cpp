/*
 * Builds the keyboard, gives its keys their letters and turns touches, typed letters and hints
 * into calls to the game. BuildKeyboard() makes the rows and keys first and the Keyboard component
 * last, which then collects the keys into keys_. Init() and Reset() both go through LayOut(),
 * which assigns letters by a key's index in that list, so its order must match the layout strings.
 * Each KeyBase passes its button's events on as Pressed and Tapped, and reports taps on a
 * switched-off button by itself.
 */
#include "ui/keyboard.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "foundation/text/texts.h"
#include "framework/button.h"
#include "framework/haptic.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/input/reach.h"
#include "platform/input/touch.h"
#include "platform/widgets/layout.h"
#include "ui/fold_letters.h"

namespace lumidor {
namespace {

// Canvas pixels.
constexpr Vec2 keySize{96, 138}, backspaceSize{146, 138};
constexpr float gap = 9, rowPitch = 152;

// The rows add up to the letters, 10 + 9 + 7 = 26, and each layout string below has to be as long,
// since one index serves them all.
constexpr std::size_t letters = 26, rows[] = {10, 9, 7};
constexpr char english[] = "QWERTYUIOPASDFGHJKLZXCVBNM";
constexpr char german[] = "QWERTZUIOPASDFGHJKLYXCVBNM";
constexpr char french[] = "AZERTYUIOPQSDFGHJKLMWXCVBN";
// Index 19 comes right after the first 10 + 9 keys: Z in English, Y in German, M in French.
constexpr std::size_t movingKey = 19;  // ends the second row in French, and begins the third in others

constexpr Tint keyFace = Palette::Pair(0xFFFFFF, 0x3A3F56);

struct MarkLook {
    Tint face;
    float edge;
    Tint letter;
    std::string_view sign;  // a child that shows only then
};

MarkLook LookOf(KeyMark mark)
{
    Tint pale = Palette::softInk.WithAlpha(0.75f);
    switch (mark) {
        case KeyMark::None: return {keyFace, 8, Palette::ink};
        case KeyMark::Right: return {Palette::leaf, 8, Palette::white};
        case KeyMark::Near: return {keyFace, 8, Palette::darkInk, "Disc"};
        case KeyMark::Wrong: return {Palette::well, 0, pale};
        case KeyMark::Struck: return {Palette::well, 0, pale, "Strike"};
    }
    return {};
}

// Gives letters and backspace alike what KeyBase works with. It has to run before addKey, because
// the constructor of KeyBase fetches the button.
void BuildFace(SceneObject& key)
{
    key.With<Shape>(keyFace, 26, 8);
    key.With<SortingGroup>();
    key.With<WButton>().sound = {};  // keys have a sound of their own
}

// SetMark() finds the three children by these names.
void BuildLetter(SceneObject& key)
{
    BuildFace(key);
    key.Add("Disc", {.size = {84, 84}, .active = false}).With<Shape>(Palette::honey, 42);
    key.Add("Letter", {.size = keySize}).With<Text>("", TextStyle{.size = 54, .weight = Weight::Bold});
    key.Add("Strike", {.size = {86, 6}, .turn = 45, .active = false}).With<Shape>(Palette::softInk, 3);
}

}  // namespace

Keyboard& BuildKeyboard(SceneObject& parent, const Place& place, bool hasBackspace,
                        const std::function<void(SceneObject&)>& addKey)
{
    auto build = [=](SceneObject& keyboard) {
        keyboard.With<Group>();
        // The rows stand at 152, 0 and -152, around the middle of the keyboard.
        float y = rowPitch;
        for (std::size_t count : rows) {
            // Ten keys of 96 and nine gaps of 9 take 1041 of the width of 1080.
            auto& row = keyboard.Add("Row", {.at = {0, y}, .size = {1080, keySize.y}});
            row.With<Row>(gap);
            for (std::size_t i = 0; i < count; ++i) {
                auto& key = row.Add("Key", {.size = keySize});
                BuildLetter(key);
                addKey(key);
            }
            y -= rowPitch;
        }
        if (hasBackspace) {
            // The last child is the third row. Being added after its letters, the key comes last
            // in keys_, where LayOut() expects it.
            auto& key = keyboard.Children().back()->Add("Backspace", {.size = backspaceSize});
            BuildFace(key);
            key.Add("Picture", {.size = {80, 60}}).With<Image>("shell/backspace", Palette::ink);
            addKey(key);
        }
        // Has to come last: its constructor collects the keys that exist by then.
        keyboard.With<Keyboard>();
    };
    return *parent.Build("Keyboard", build, place).Get<Keyboard>();
}

// --- a key ------------------------------------------------------------------------------------------

KeyBase::KeyBase() : button_(object.Get<WButton>())
{
    button_->callback.onPress.AddRuntimeListener(*this, [this] {
        OnPress();
        AdjustMovedForwards(true);
    });
    button_->callback.onRelease.AddRuntimeListener(*this, [this] { AdjustMovedForwards(false); });
    button_->callback.onTap.AddRuntimeListener(*this, [this] { Tapped(*this); });
}

void KeyBase::SetKey(int code, const std::string& text)
{
    keyCode_ = code;
    text_ = text;
    if (code == backspace) return;
    object.name = "Key " + text;
    // Within KeyBase the method Text() hides the type of the same name, hence the qualifier.
    auto* label = object.Find<lumidor::Text>();
    if (Enforce::NotNullKelvar(label, "Can't find text component for key")) label->Set(text);
}

void KeyBase::SetMark(KeyMark mark)
{
    mark_ = mark;
    auto* letter = object.Child("Letter");
    if (!letter) return;  // backspace
    auto look = LookOf(mark);
    auto* face = object.Get<Shape>();
    face->tint = look.face;
    face->edge = look.edge;
    letter->Get<lumidor::Text>()->tint = look.letter;
    // Both signs are set each time, so that the one of an earlier mark goes away.
    for (const char* sign : {"Disc", "Strike"}) object.Child(sign)->SetActive(look.sign == sign);
}

// Switches the key and its button together; a key that is off in this way reports no disabled
// taps. SetWBInteractable() leaves interactable_ alone, and that difference is what
// OnPointerDown() looks for.
void KeyBase::SetInteractable(bool interactable)
{
    interactable_ = interactable;
    SetWBInteractable(interactable);
}

void KeyBase::SetWBInteractable(bool interactable)
{
    button_->SetInteractable(interactable);
}

void KeyBase::AdjustMovedForwards(bool moveForwards)
{
    // The bool becomes the order: 1 while pressed, 0 otherwise.
    object.Get<SortingGroup>()->order = moveForwards;
}

void KeyBase::OnPress()
{
    Pressed(*this);
    if (keyHitSound)
        AudioManager::Play(keyHitSound, {.pitch = keyHitPitch, .randomPitch = keyHitPitchRandomVariation});
    if (keyCode_ == backspace)
        Haptic::MediumFeedback();
    else
        Haptic::LightFeedback();
}

void KeyBase::OnPointerDown(const PointerEvent&)
{
    // Settled when the finger comes down and kept until the click. If the press itself switches
    // the button off, its release is not reported as a tap on a disabled key.
    pressedWhenDisabled_ = interactable_ && !button_->interactable;
}

void KeyBase::OnPointerClick(const PointerEvent&)
{
    if (pressedWhenDisabled_) TappedWhenDisabled(*this);
}

// --- all of them ------------------------------------------------------------------------------------

Keyboard::Keyboard() : keys_(object.FindAll<KeyBase>()) {}

// Adds to the callbacks that are already there, so a second call would report each tap twice. For
// further words there is Reset().
void Keyboard::Init(Language lang, bool useLanguageNativeKeyboard, KeyBase::Callback OnKeyTapped,
                    KeyBase::Callback OnKeyPressed, KeyBase::Callback OnDisabledKeyTapped)
{
    LayOut(lang, useLanguageNativeKeyboard);
    for (auto* key : keys_) {
        if (OnKeyTapped) key->Tapped.Add(OnKeyTapped);
        if (OnKeyPressed) key->Pressed.Add(OnKeyPressed);
        if (OnDisabledKeyTapped) key->TappedWhenDisabled.Add(OnDisabledKeyTapped);
    }
}

void Keyboard::Reset(Language lang, bool useLanguageNativeKeyboard)
{
    for (auto* key : keys_) key->ResetState();
    LayOut(lang, useLanguageNativeKeyboard);
}

void Keyboard::LayOut(Language lang, bool useLanguageNativeKeyboard)
{
    // Hints still to come were chosen for the old word and the old letters.
    hints_.Stop();
    language_ = lang;
    bool isFrench = useLanguageNativeKeyboard && lang == Language::French;
    bool isGerman = useLanguageNativeKeyboard && lang == Language::German;
    const char* layout = isFrench ? french : isGerman ? german : english;

    auto& key = keys_[movingKey]->object;
    // The moving key joins the row of its neighbour, key 18 in French and key 20 otherwise. Only
    // the scene changes: keys_ keeps its order, so index 19 still fits the layout string.
    auto& row = *keys_[isFrench ? movingKey - 1 : movingKey + 1]->object.Parent();
    if (key.Parent() != &row) {
        key.SetParent(row, Keep::Local);
        if (!isFrench) key.SetSiblingIndex(0);
    }
    // Also switches single keys back on that SetWBInteractable() had turned off.
    SetInteractable(true);
    for (std::size_t i = 0; i < keys_.size(); ++i) {
        if (i < letters)
            keys_[i]->SetKey(ToLowerSafe(layout[i]), {layout[i]});
        else
            keys_[i]->SetKey(KeyBase::backspace, {});
    }
}

KeyBase* Keyboard::GetKey(char letter) const
{
    // Without the second test a char of value 8 would find backspace.
    for (auto* key : keys_)
        if (key->KeyCode() == ToLowerSafe(letter) && key->KeyCode() != KeyBase::backspace) return key;
    return nullptr;
}

void Keyboard::SetInteractable(bool interactable)
{
    SetRaycastingEnabled(interactable);
    for (auto* key : keys_) key->SetInteractable(interactable);
}

void Keyboard::SetRaycastingEnabled(bool enabled)
{
    object.Get<Group>()->touchable = enabled;
}

float Keyboard::GiveHints(const std::string& word, int nHints, KeyBase::Callback showIncorrectHint,
                          SceneObject& parentSceneObject)
{
    std::vector<KeyBase*> hinted;
    for (auto* key : Shuffled(keys_)) {
        if (key == keys_.back()) continue;  // backspace; without one its letter is never struck out
        // The keys hold capitals, so the word is compared in capitals too. Marks that a key
        // already has play no part.
        bool isWrong = ToUpperSafe(word).find(key->Text()) == std::string::npos;
        if (isWrong && int(hinted.size()) < nHints) hinted.push_back(key);
    }
    // Includes the pause after the last hint. With the default delays three hints appear after
    // 0.3, 0.8 and 1.3 seconds, and the result is 1.8.
    float seconds = initialHintDelay + float(hinted.size()) * hintStaggering;
    hints_ = StartRoutine(GiveHintsCo(std::move(hinted), std::move(showIncorrectHint), parentSceneObject));
    return seconds;
}

// Takes its parameters by value, as it runs on after GiveHints() has returned and references to
// locals there would dangle.
Routine Keyboard::GiveHintsCo(std::vector<KeyBase*> keys, KeyBase::Callback show, Ref<SceneObject> parent)
{
    co_await Seconds(initialHintDelay);
    for (auto* key : keys) {
        show(*key);
        // The key is struck out even when no effect can be shown. The parent is tested anew for
        // each key, since it may have gone during a pause.
        if (!hintEffect) {
            PrefixedLog("GiveHints").Warning("No hintEffect set, so no hint effect shown!");
        } else if (parent) {
            auto& effect = parent->Build("Hint", hintEffect);
            effect.SetPosition(key->object.Position());
            effect.DestroyAfter(10);
        }
        co_await Seconds(hintStaggering);
    }
}

// --- a real keyboard ----------------------------------------------------------------------------------

void Keyboard::OnFrame()
{
    // One typed letter can become two taps: "ß" gives "ss" and so taps S twice. Signs without a
    // key are passed over.
    for (char typed : FoldLetters(Input::Typed(), language_)) {
        auto key = std::ranges::find(keys_, typed, &KeyBase::KeyCode);
        if (key != keys_.end()) TapWithoutFinger((*key)->object);
    }
}

}  // namespace lumidor
