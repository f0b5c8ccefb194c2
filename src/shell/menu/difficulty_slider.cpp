/*
 * Turns touches into a choice of difficulty and moves the slider's parts to match. A finger or a
 * tap on a label ends in Choose, which sets the target, saves the choice under the game's key and
 * tells listeners only when it differs. OnFrame then eases value_, a share of the width from 0 to
 * 1, and Show derives position, colours, face and names from it. Nothing moves unless
 * updateSliderAnimation_ is set, and UpdateGameInfo must supply the key before a choice is made.
 */
#include "shell/menu/difficulty_slider.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/save/model.h"
#include "framework/behaviours/looping_animation.h"
#include "framework/button.h"
#include "framework/haptic.h"
#include "gameframework/game_info.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "platform/scene/time.h"
#include "platform/widgets/slider.h"
#include "shell/main_view.h"
#include "shell/menu/difficulty_face.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

struct Look {
    Difficulty difficulty;
    const char *label, *name;
    Tint color, textColor;
};
// Ordered by stop: StopOf gives the index, and Show blends the colours of neighbours.
const Look looks[] = {
    {Difficulty::Easy, "Easy", "Easy", Palette::leaf, Palette::leaf},
    {Difficulty::Medium, "Medium", "Medium", Palette::honey, Palette::honeyText},
    {Difficulty::Hard, "Hard", "Hard", Palette::coral, Palette::coral},
    {Difficulty::ExtraHard, "Extra", "Extra Hard", Palette::plum, Palette::plum},
};

constexpr float sliderVelocityLerp = 10;  // of the way that is left, in a second
constexpr float followsFrom = 0.2f;       // how far a finger must go until the handle comes along
// The rail reaches 14 past the first and the last stop, which makes 672 + 28 = 700.
constexpr float railEnd = 14, railLength = GameDifficultySlider::width + 2 * railEnd, handleRadius = 50;

// Expects Easy, Medium and Hard to be numbered 0, 1 and 2. Online has no stop and must not be
// passed.
int StopOf(Difficulty difficulty)
{
    return difficulty == Difficulty::ExtraHard ? 3 : int(difficulty);
}

// Splits the way into one zone for each stop, so the same spot can mean different things: 0.6 is
// Medium with three stops but Hard with four.
Difficulty DifficultyAt(float value, bool showExtraHard)
{
    if (value < (showExtraHard ? 0.18f : 0.333f)) return Difficulty::Easy;
    if (value <= (showExtraHard ? 0.5f : 0.666f)) return Difficulty::Medium;
    return showExtraHard && value > 0.82f ? Difficulty::ExtraHard : Difficulty::Hard;
}

Tint Mixed(const Tint& from, const Tint& to, float share)
{
    return {from.light.Mixed(to.light, share), from.dark.Mixed(to.dark, share)};
}

}  // namespace

// --- what it is made of -------------------------------------------------------------------------------

GameDifficultySlider::GameDifficultySlider(float labelSize)
{
    // Later parts lie over earlier ones, so the handle comes last.
    AddRail();
    AddStops(labelSize);
    AddHandle();
}

void GameDifficultySlider::AddRail()
{
    auto& rail = object.Add("Rail", {.size = {railLength, 2 * railEnd}});
    rail.With<Shape>(Palette::quiet, railEnd);
    // Fixed at the rail's left end, so that Show has to change only the width.
    bar_ = rail.Add("Bar", {.size = {0, 2 * railEnd}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
    imagesToColor.push_back(bar_->With<Shape>(Palette::honey, railEnd));
}

void GameDifficultySlider::AddStops(float labelSize)
{
    constexpr Vec2 place{220, 90};
    // This comes to -100. With a height of 90 the label's area then starts 55 below the middle,
    // just where the finger's area, 110 high, ends.
    constexpr float below = -(handleRadius + 5 + place.y / 2);
    for (int i = 0; i < 4; ++i) {
        auto& stop = stops_[i];
        stop.object = object.Add("Stop");
        stop.dot = stop.object->Add("Dot", {.size = {12, 12}}).With<Shape>(Palette::softInk, 6);
        auto& label = stop.object->Add(looks[i].label, {.at = {0, below}, .size = place});
        label.With<WButton>([this, i] { Choose(looks[i].difficulty); }).sound = {};  // the handle clicks
        stop.label = label.Add("Text", {.at = {0, 17}, .size = {place.x, 56}})
                         .With<LocalizedRichText>(looks[i].label, TextStyle{.size = labelSize});
    }
}

void GameDifficultySlider::AddHandle()
{
    auto& finger = object.Add("Difficulty", {.size = {railLength, 2 * handleRadius + 10}}).With<Slider>();
    finger.onChanged.Add([this](float value) { OnSliderChanged(value); });
    // The value under the finger has to be renewed at once, or Follow would measure from where the
    // previous touch ended and might set the handle moving.
    finger.onPressed.Add([this, &finger] {
        OnSliderPressed();
        OnSliderChanged(finger.Value());  // onChanged is silent where the last touch ended
    });
    finger.onReleased.Add([this] { OnSliderReleased(); });

    handle_ = finger.object.Add("Handle", {.size = Vec2{2, 2} * handleRadius});
    handle_->With<TouchBlocker>();  // at its ends too, where half of it lies beside the finger's area
    imagesToColor.push_back(handle_->With<Shape>(Palette::honey, handleRadius));
    handle_->Add("Face", {.size = {76, 76}}).With<Shape>(Palette::white, 38);
    auto& pulse = handle_->With<Scala>(1.06f);
    pulse.velocita = 0.8f;
    sliderHandleScale_ = pulse;
}

void GameDifficultySlider::SetFace(DifficultyFace& face)
{
    face_ = face;
    imagesToColor.push_back(face.Disc());
}

// The names are arranged on a cylinder that turns with the handle.
void GameDifficultySlider::AddName(SceneObject& place, const TextStyle& style)
{
    Vec2 size = place.Size();
    place.With<SortingGroup>();  // its sides stand at different depths
    textRotationContainer_ = place.Add("Roll", {.size = size});
    for (int i = 0; i < 4; ++i) {
        auto& side = textRotationContainer_->Add("Side", {.size = size});
        side.SetEuler({90.f * float(i), 0, 0});
        // Half a line away from the axis, the four sides form a square bar, and a quarter turn
        // brings the next name to the front.
        auto& name = side.Add("Name", {.at = {0, 0, -size.y / 2}, .size = size});
        stops_[i].name = name.With<LocalizedRichText>(looks[i].name, style);
        stops_[i].name->tint = looks[i].textColor;
    }
}

// --- the choice ---------------------------------------------------------------------------------------

void GameDifficultySlider::UpdateGameInfo(const GameInfo& gameInfo, bool showExtraHard)
{
    // Comes first, because NumStops and IsOffered depend on it.
    showExtraHard_ = showExtraHard;
    ArrangeStops();
    difficultyKey_ = "difficulty_" + gameInfo.id;
    auto remembered = Model("difficultySlider")
                          .TryGet<Difficulty>(difficultyKey_)
                          .value_or(MainView::Instance()->GetDefaultDifficultySetting());
    // A difficulty that this game lacks, such as Extra Hard on three stops, is logged and not
    // taken over. The selection so far then stays if it is offered here, and otherwise becomes
    // Hard.
    if (IsOffered(remembered))
        difficultySelected_ = remembered;
    else
        Log::Error(Format("Unexpected diff:{0} (showExtraHard:{1})", remembered, showExtraHard));
    if (!IsOffered(difficultySelected_)) difficultySelected_ = Difficulty::Hard;  // of the game before
    SetSliderTargetValue(difficultySelected_);
}

bool GameDifficultySlider::IsOffered(Difficulty difficulty) const
{
    return (difficulty >= Difficulty::Easy && difficulty <= Difficulty::Hard) ||
           (difficulty == Difficulty::ExtraHard && showExtraHard_);
}

void GameDifficultySlider::ArrangeStops()
{
    for (int i = 0; i < 4; ++i) {
        auto& stop = *stops_[i].object;
        stop.SetActive(i < NumStops());
        // Three stops stand at -336, 0 and 336, four at -336, -112, 112 and 336. With three, the
        // fourth lands beyond the rail, but it is hidden.
        stop.SetAt({width * (float(i) / float(NumStops() - 1) - 0.5f), 0});
    }
}

float GameDifficultySlider::GetSliderTargetValue(Difficulty difficulty) const
{
    if (difficulty == Difficulty::Online) {
        Log::Error(Format("Unexpected difficulty: {0} (showExtraHard:{1})", difficulty, showExtraHard_));
        return 0.5f;
    }
    if (difficulty == Difficulty::ExtraHard) Enforce::True(showExtraHard_);
    // Medium is 1/2 with three stops and 1/3 with four. The cap keeps Extra Hard on the rail where
    // it has no stop: 3/2 becomes 1.
    return std::min(1.f, float(StopOf(difficulty)) / float(NumStops() - 1));
}

void GameDifficultySlider::SetSliderTargetValue(Difficulty difficulty)
{
    sliderTargetValue_ = GetSliderTargetValue(difficulty);
    updateSliderAnimation_ = true;
}

void GameDifficultySlider::OnSliderChanged(float value)
{
    lastSliderValue_ = value;
    Choose(DifficultyAt(value, showExtraHard_));
}

void GameDifficultySlider::Choose(Difficulty difficulty)
{
    // Done even when the difficulty stays the same, so that a handle dragged to 0.45 on three
    // stops goes back to 0.5 after release.
    SetSliderTargetValue(difficulty);
    Model model("difficultySlider");
    model.Set(difficultyKey_, difficulty);
    model.Save();
    if (difficulty == difficultySelected_) return;
    // Changed before the event, whose listeners ask DifficultySelected. The click rises with the
    // stop, from pitch 1 for Easy to 1.36 for Extra Hard.
    difficultySelected_ = difficulty;
    AudioManager::Play("click_wood", {.pitch = 1 + 0.12f * float(StopOf(difficulty))});
    Haptic::LightFeedback();
    onSliderChanged();
}

void GameDifficultySlider::OnSliderPressed()
{
    sliderIsPressed_ = updateSliderAnimation_ = true;
    sliderHandleScale_->isPlaying = false;
}

void GameDifficultySlider::OnSliderReleased()
{
    // With both flags cleared, Follow heads for the chosen stop again.
    sliderIsPressed_ = sliderPosNeedsUpdate_ = false;
    sliderHandleScale_->isPlaying = true;
}

// --- the motion ---------------------------------------------------------------------------------------

// A touch that ends while the slider is hidden doesn't reach it.
void GameDifficultySlider::OnActivated()
{
    OnSliderReleased();
    updateSliderAnimation_ = true;
}

void GameDifficultySlider::OnFrame()
{
    if (!updateSliderAnimation_) return;
    Follow();
    Show();
    // The exact comparison can come true because Follow lands on its goal once it is less than
    // 0.001 away. While a finger is down the frames go on, as it may move at any time.
    updateSliderAnimation_ = sliderIsPressed_ || value_ != sliderTargetValue_;
}

void GameDifficultySlider::Follow()
{
    // At 60 frames a second this is a sixth of the way that is left. The cap keeps a frame longer
    // than 0.1 seconds from overshooting.
    float share = std::min(1.f, Time::UnscaledDelta() * sliderVelocityLerp);
    // With the handle at 0.5, a finger at 0.6 leaves it in place and one at 0.75 draws it along,
    // from then on until release. A press that doesn't draw it holds it still, and it goes to the
    // target afterwards.
    if (sliderIsPressed_ && std::abs(lastSliderValue_ - value_) > followsFrom) sliderPosNeedsUpdate_ = true;
    float to = sliderPosNeedsUpdate_ ? lastSliderValue_ : sliderIsPressed_ ? value_ : sliderTargetValue_;
    value_ = std::abs(to - value_) < 0.001f ? to : Lerp(value_, to, share);
}

void GameDifficultySlider::Show()
{
    float at = value_ * float(NumStops() - 1);
    // The cap keeps before + 1 on an offered stop at the far end: with four stops and value_ 1, at
    // is 3 and before is 2, which gives the last colour in full.
    int before = std::min(int(at), NumStops() - 2);
    Tint color = Mixed(looks[before].color, looks[before + 1].color, Ease::Smooth.At(at - float(before)));
    for (auto& image : imagesToColor)
        if (image) image->tint = color;
    if (face_) face_->SetMood(at);

    float x = width * (value_ - 0.5f);
    handle_->SetAt({x, 0});
    // Reaches from the rail's left end to the handle's middle, so 14 + 336 = 350 when value_ is
    // 0.5.
    bar_->SetSize({railEnd + width * value_, 2 * railEnd});
    if (textRotationContainer_) textRotationContainer_->SetEuler({-90 * at, 0, 0});
    for (int i = 0; i < 4; ++i) {
        auto& stop = stops_[i];
        // The labels follow the choice and switch at once, while the dots and names follow the
        // moving handle.
        bool isChosen = i == StopOf(difficultySelected_);
        stop.dot->tint = float(i) <= at ? Palette::card : Palette::softInk;
        stop.label->tint = isChosen ? looks[i].textColor : Palette::softInk;
        stop.label->style.weight = isChosen ? Weight::Bold : Weight::Medium;
        // A name is gone 1/1.2, or about 0.83, of a stop away from the front, so the far sides
        // don't show through. Halfway between two stops both names stand at 0.4.
        if (stop.name) stop.name->alpha = std::clamp(1 - 1.2f * std::abs(at - float(i)), 0.f, 1.f);
    }
}

Tint GameDifficultySlider::TextColorOf(Difficulty difficulty)
{
    return looks[StopOf(difficulty)].textColor;
}

}  // namespace lumidor
