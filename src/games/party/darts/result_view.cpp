/*
 * Shows a throw's result at the place where the dart landed. The constructor makes the particle
 * effects and two hidden labels once, and the other methods fill, move and replay them for one
 * throw after another. PlayLanding gives sound and sparks, ShowRingWord and ShowScore raise a
 * label through PopUp, and PlayWin adds confetti. Nothing here waits: the caller spaces the calls,
 * and OnRoundEnd clears the labels away.
 */
#include "games/party/darts/result_view.h"

#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "games/party/darts/camera_rig.h"
#include "games/party/darts/sounds.h"
#include "games/party/darts/target.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::darts {
namespace {

constexpr Tint invalidScoreColor = Color{1, 0, 0};
constexpr float textDistance = 35;  // in front of the board
constexpr float textScale = 0.65f * pixel;
constexpr float halfScreenWidth = 505;  // of the narrowest screen at that distance, in the texts' own pixels
constexpr int scoringChannel = 1;

Particles& AddEffect(SceneObject& parent, const char* name, Burst burst)
{
    // The scale lets a burst give its sizes and speeds in pixels, though the view is in world
    // units. The effect is made long before there is a hit, so it stays still until PlayAt.
    auto& particles = parent.Add(name, {.scale = pixel}).With<Particles>(std::move(burst));
    particles.playsAtOnce = false;
    return particles;
}

Burst Stars(int count, float speed, std::vector<Tint> tints)
{
    return {.count = count, .picture = "signs/star", .tints = std::move(tints), .size = 34, .speed = speed};
}

void PlayAt(Particles& particles, Vec3 at)
{
    particles.object.SetPosition(at);
    particles.Play();
}

// A text on a dark plate.
SceneObject& AddLabel(SceneObject& parent, const char* name, float letterSize)
{
    auto& label = parent.Add(name, {.active = false});
    auto& plate = label.Add("Plate");
    plate.With<Shape>(Color::Hex(0x191B27, 0.94f), 44.f);
    // The text must not shrink, because PopUp fits the plate to the text and not the text to the
    // plate.
    plate.With<LocalizedRichText>("",
                                  TextStyle{.size = letterSize, .weight = Weight::Bold, .shrinks = false});
    return label;
}

// Lets a label grow, stand and shrink within the given seconds. The words have to be set before,
// since the plate is measured from them. With 1 second it grows until 0.2, stands until 0.85 and
// is gone at 1; below 0.35 seconds the two movements would overlap.
void PopUp(SceneObject& label, Vec3 at, Tint color, float seconds)
{
    constexpr float growing = 0.2f, shrinking = 0.15f;
    auto& text = *label.Find<Text>();
    text.tint = color.Shaded(-0.15f);
    text.object.SetSize(text.Preferred() + Vec2{80, 50});
    label.SetPosition(at - Vec3{0, 0, textDistance});
    // Nearer to the camera, the label seems farther from the centre. The plate makes up for that, stands
    // above the dart, and stays on the screen.
    constexpr float nearness = textDistance / CameraRig::focusDistance;
    // World units become the label's own pixels. For a dart in the centre, the plate stands
    // exactly 170 above it.
    Vec2 dart = at.xy() / textScale, plate = dart * (1 - nearness) + Vec2{0, 170};
    // How far the plate's middle may be from the screen's: a plate 410 wide leaves 505 - 205 =
    // 300, so one wanted at 350 moves to 300. std::clamp needs this to be no less than 0, so a
    // plate may be at most 1010 wide.
    float room = halfScreenWidth - text.object.Size().x / 2;
    plate.x = std::clamp(plate.x, -room, room);
    // The plate is a child of the label, which already stands at the dart, so only the difference
    // is set.
    text.object.SetAt(plate - dart);
    label.SetScale(0);
    label.SetActive(true);
    // The label may still be shrinking from the throw before. That tween would otherwise close the
    // new text too early.
    GameTween::Cancel(label);
    GameTween::Scale(label, textScale, growing).SetCurve(Ease::BackOut);
    // Started together with the growing, and held back by its delay. The lambda refers to the
    // scene object, which outlives this call.
    GameTween::Scale(label, 0.f, shrinking)
        .SetDelay(seconds - shrinking)
        .SetCurve(Ease::InCubic)
        .SetOnComplete([&label] { label.SetActive(false); });
}

// Meant for results that are special. The last word stands for 50, but a 1 or the -1 of a miss
// would get it too.
const char* RingWord(int multiplier)
{
    switch (multiplier) {
        case 2: return "DOUBLE!";
        case 3: return "TRIPLE!";
        case 25: return "BULL!";
        default: return "BULLSEYE!";
    }
}

}  // namespace

ResultView::ResultView()
{
    using namespace Palette;
    object.With<SortingGroup>(3);
    hitParticle1x_ = AddEffect(
        object, "Hit1x", {.count = 10, .picture = "dot", .tints = {white, honey}, .size = 16, .speed = 320});
    // Stars grow in number and speed with the worth of the throw: 10 at 450 for a double, 18 at
    // 600 for a triple, 28 at 750 for the bullseye, 36 at 900 for the win.
    hitParticle2x_ = AddEffect(object, "Hit2x", Stars(10, 450, {white, honey}));
    hitParticle3x_ = AddEffect(object, "Hit3x", Stars(18, 600, {white, honey}));
    hitParticleBullseye_ = AddEffect(object, "Bullseye", Stars(28, 750, {white, honey, leaf}));
    // Seen on the dark rim as well as on the wall.
    hitParticleMiss_ = AddEffect(
        object, "Miss", {.count = 8, .picture = "dot", .tints = {white, softInk}, .size = 16, .speed = 200});
    Burst confetti = Stars(36, 900, {white, honey, leaf, plum});
    confetti.seconds = 1.2f;
    hitParticleWin_ = AddEffect(object, "Win", confetti);

    multiplierText_ = AddLabel(object, "MultiplierText", 92);
    scoreText_ = AddLabel(object, "ScoreText", 128);
    // The red of a throw that doesn't count is too close to RED's own colour to tell alone.
    strike_ = scoreText_->Child("Plate")->Add("Strike", {.size = {190, 12}, .turn = 28});
    strike_->With<Shape>(white, 6.f);
}

// A miss scores 0, which fits into any rest, so it counts and goes through PlayScoring as well.
// Its multiplier of -1 matches no ring there, which leaves only the haptic feedback. A hit that
// doesn't count gets the board's sound alone.
void ResultView::PlayLanding(const ThrowResult& result, Vec3 at)
{
    if (result.counts) PlayScoring(result, at);
    if (result.IsMiss()) PlayAt(*hitParticleMiss_, at);
    AudioManager::PlayAny(result.IsMiss() ? DartsSounds::WallHit : DartsSounds::BoardHit);
}

void ResultView::PlayScoring(const ThrowResult& result, Vec3 at)
{
    // One row for each multiplier a hit can have. The 25 has nothing of its own: it borrows the
    // sparks of a single and the clip of a double.
    const struct {
        int multiplier;
        Particles& effect;
        const char* clip;
    } rings[] = {{1, *hitParticle1x_, DartsSounds::ScoringNormal},
                 {2, *hitParticle2x_, DartsSounds::ScoringDouble},
                 {3, *hitParticle3x_, DartsSounds::ScoringTriple},
                 {25, *hitParticle1x_, DartsSounds::ScoringDouble},
                 {50, *hitParticleBullseye_, DartsSounds::ScoringBull}};
    Haptic::LightFeedback();
    for (auto& ring : rings) {
        if (ring.multiplier != result.multiplier) continue;
        PlayAt(ring.effect, at);
        AudioManager::Play(ring.clip, {.channel = scoringChannel});
    }
}

void ResultView::ShowRingWord(const ThrowResult& result, Vec3 at, Player thrower)
{
    multiplierText_->Find<Text>()->Set(RingWord(result.multiplier));
    PopUp(*multiplierText_, at, PlayerMethods::GetColor(thrower), secondsOfRingWord);
}

// The text comes from the point and not from the score, because it also names the multiplier and
// the slice. The strike is set each time, or it would stay from an earlier throw.
void ResultView::ShowScore(const ThrowResult& result, Vec3 at, Player thrower)
{
    scoreText_->Find<LocalizedRichText>()->SetText(DartsTarget::GetScoreText(result.point));
    strike_->SetActive(!result.counts);
    PopUp(*scoreText_, at, result.counts ? PlayerMethods::GetColor(thrower) : invalidScoreColor, 1);
}

void ResultView::PlayWin(Vec3 at)
{
    PlayAt(*hitParticleWin_, at);
}

// Hides the labels without their shrinking. Tweens still under way are left to the next PopUp,
// which cancels them.
void ResultView::OnRoundEnd()
{
    multiplierText_->SetActive(false);
    scoreText_->SetActive(false);
}

}  // namespace lumidor::darts
