/*
 * Plays one throw as a routine that shares the controller's sliders and tap handling with a
 * person's throw. It picks x and taps when the horizontal slider comes back to it, then does the
 * same with a y chosen for that x.
 */
#include "games/party/darts/computer_player.h"

#include "games/party/darts/controller.h"

namespace lumidor::darts {
namespace {

// Whether a slider has turned at its end, and has reached the wanted value on its way back.
bool IsBackAt(float wanted, int outwards, float value, int direction)
{
    // With outwards 1 and wanted 0.3, 0.28 on the way back gives -0.02 and counts, while 0.5 does
    // not yet.
    return direction != outwards && float(outwards) * (value - wanted) <= 0;
}

}  // namespace

Routine DartsBot::PlayCo(int rest)
{
    bool isEasy = controller_.difficultySetting == Difficulty::Easy;
    float scatter = controller_.difficultyCalculated();

    float x = aim_.ChooseX(rest, isEasy, scatter, Random::Current());
    co_await Seconds(delay);
    int outwards = controller_.GetHorizontalSliderDirection();
    while (!IsBackAt(x, outwards, controller_.GetHorizontalSliderValue(),
                     controller_.GetHorizontalSliderDirection()))
        co_await EndOfFrame();
    // Frames step past the wanted value, so the slider is set to it exactly before the tap reads
    // it.
    controller_.SetHorizontalSliderValue(x);
    controller_.OnInputDirectionBot();

    // This must outlast the controller's pause after a lock, 0.15 seconds, after which the
    // vertical slider gets its direction and starts.
    co_await Seconds(delay);
    float y = aim_.ChooseY(x, rest, scatter, Random::Current());
    outwards = controller_.GetVerticalSliderDirection();
    while (!IsBackAt(y, outwards, controller_.GetVerticalSliderValue(),
                     controller_.GetVerticalSliderDirection()))
        co_await EndOfFrame();
    controller_.SetVerticalSliderValue(y);
    controller_.OnInputDirectionBot();
}

}  // namespace lumidor::darts
