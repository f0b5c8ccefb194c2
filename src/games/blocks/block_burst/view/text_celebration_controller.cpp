/*
 * Plays the words for a clear as one timed routine, and its sound apart from them. Show ends the
 * running routine and removes its words before it starts the next, so two celebrations don't
 * overlap. PlayComboSoundWithPitch keeps its own counters from one clear to the next, and uses the
 * same delay as the combo words so that both start together.
 */
#include "games/blocks/block_burst/view/text_celebration_controller.h"

#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "games/blocks/block_burst/sounds.h"
#include "games/blocks/block_burst/view/grid_controller.h"
#include "games/blocks/block_burst/view/look.h"
#include "ui/localized_text.h"
#include "ui/sound_ascender.h"

namespace lumidor::block_burst {
namespace {

constexpr float showComboDelay = 0.1f, showComboDuration = 0.75f, showScoreDelay = 0.1f,
                showScoreDuration = 0.75f, showBoardClearDuration = 0.75f;
constexpr Vec2 minMaxPosX{-2, 2};  // squares
constexpr Vec2 boardClearedAt{0, 1.5f}, praiseOffset{0, -1.1f};
constexpr int numPitchValues = 8;  // the notes of an octave

// From two lines on.
constexpr struct {
    const char* text;
    Tint color;
} praises[] = {{"Good!", Palette::teal}, {"Great!", Palette::leaf}, {"Excellent!", Palette::coral}};

}  // namespace

TextCelebrationController::TextCelebrationController()
{
    object.With<SortingGroup>(wordsOrder);
}

void TextCelebrationController::Show(const Bonus& bonus)
{
    Hide();
    celebrationAnimationRoutine_ = StartRoutine(PerformCelebrationAnimation(bonus));
}

void TextCelebrationController::Hide()
{
    // Without the stop, the routine would wake after its wait and add its remaining words to the
    // emptied object.
    celebrationAnimationRoutine_.Stop();
    object.DeleteAllChildren();
}

PopupWords& TextCelebrationController::AddWords(Vec2 at)
{
    return object.Add("Celebration", {.at = at * pitch}).With<PopupWords>();
}

// The bonus is taken by value, because the routine goes on after the caller's object may be gone.
Routine TextCelebrationController::PerformCelebrationAnimation(Bonus bonus)
{
    auto popUp = [](PopupWords& words, Tint color, float size, float seconds) {
        words.PopUp(color, size);
        words.FadeOut(seconds - 0.1f);
    };
    Vec2 at = GridController::CenterOf(bonus.focusPosition);
    // Words for a clear near the side move inward: x = 3.5 becomes 2. The height stays.
    at.x = std::clamp(at.x, minMaxPosX.x, minMaxPosX.y);

    if (bonus.isComboActive) {
        co_await Seconds(showComboDelay);
        Haptic::MediumFeedback();
        auto& combo = AddWords(at);
        // The number appears from level 2 on, as "x2"; below that the placeholder stays empty.
        combo.Text().SetFormatted("Combo {0}", bonus.comboLevel >= 2 ? Format("x{0}", bonus.comboLevel) : "");
        popUp(combo, Palette::azure, 1.15f, showComboDuration);
        co_await Seconds(showComboDuration);
    } else {
        co_await Seconds(showScoreDelay);
    }

    auto& score = AddWords(at);
    score.Text().SetText(Format("+{0}", bonus.points));
    popUp(score, Palette::darkInk, 1, showScoreDuration);
    if (bonus.lines >= 2) {
        // Two lines give index 0, three give 1, and four or more give 2, the last praise. It
        // shares the wait of the points.
        auto& praise = praises[std::min(bonus.lines, 4) - 2];
        auto& words = AddWords(at + praiseOffset);
        words.Text().Set(praise.text);
        popUp(words, praise.color, 1, showScoreDuration);
    }
    co_await Seconds(showScoreDuration);

    if (!bonus.boardCleared) co_return;
    auto& banner = AddWords(boardClearedAt);
    banner.Text().Set("Board cleared!");
    popUp(banner, Palette::plum, 1.3f, showBoardClearDuration);
    co_await Seconds(showBoardClearDuration);
}

// Each clear of a combo sounds a step higher, as its counter shows.
void TextCelebrationController::PlayComboSoundWithPitch(const Bonus& bonus, bool alternateSoundScaling)
{
    // A clear outside a combo sets both counters back to 0, so the next combo starts low again.
    if (!bonus.isComboActive)
        currentComboPitchIndex_ = previousComboValue_ = 0;
    else if (bonus.comboLevel > std::exchange(previousComboValue_, bonus.comboLevel))
        ++currentComboPitchIndex_;

    // The step is copied, so a later clear can't change the pitch of a sound that is still
    // waiting.
    auto play = [step = currentComboPitchIndex_, alternateSoundScaling] {
        if (alternateSoundScaling) return SoundAscender::PlayUsingShepardScale(comboSound, step, {});
        // Steps past 7 repeat the highest note here, while the Shepard scale receives the step
        // without a limit.
        AudioManager::Play(comboSound,
                           {.pitch = SoundAscender::GetPitch(std::min(step, numPitchValues - 1))});
    };
    if (bonus.isComboActive)
        GameTween::DelayedCall(*this, play, showComboDelay);
    else
        play();
}

}  // namespace lumidor::block_burst
