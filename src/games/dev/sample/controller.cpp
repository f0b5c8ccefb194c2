/*
 * Runs a round from its start or its saved state to success or failure. The rules are in round_: a
 * move changes it first, then the board is shown anew from it, and then it is saved. OnStart
 * already uses boardView and hintButton, so the scene must have set both by then.
 */
#include "games/dev/sample/controller.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/power_button.h"

namespace lumidor::sample {

void SampleController::OnStart()
{
    LevelControllerExt::OnStart();
    ActivateRestartButton();
    bool resumed = KeepSaved({
        .key = Format("SAMPLE_{0}", difficultySetting),
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { round_ = DeserializeState(text); },
        .isOver = [this] { return round_.IsLost(); },  // also while a life is still on offer
        .extra = &progress_,
    });
    // After KeepSaved, which was given progress_ to keep along with the round.
    hintButton->SetNumber(progress_.hints);
    if (!resumed) return Restart();
    boardView->Show(round_);
    if (round_.HasBegun()) OnDidLoad();  // asks whether to go on; "no" comes back as a restart
}

void SampleController::Restart()
{
    round_ = Round::Shuffled(Random::Current());
    boardView->Show(round_);
}

void SampleController::Tap(int tile)
{
    // A number already done is ignored here, as Round::Tap would take it for a wrong one and cost
    // a heart.
    if (!canTap() || round_.IsTapped(tile)) return;
    if (round_.Tap(tile)) {
        PlayAudio("tap");
        inOrderToast_.OnCorrectEvent();
    } else {
        PlayAudio("error");
        inOrderToast_.OnConfusedInputEvent();
    }
    boardView->Show(round_);

    // Returns before Save, so a solved round isn't written; DeserializeState would refuse it.
    if (round_.IsSolved()) return GameOverSuccess();
    Save();
    if (round_.IsLost()) ShowExtraLifePopup([this](bool gotLife) { OnExtraLifeAnswer(gotLife); });
}

void SampleController::OnExtraLifeAnswer(bool gotLife)
{
    if (!gotLife) return GameOverFail();
    // One heart makes IsLost false again. The next number stays as it was, so play goes on from
    // the same place.
    round_.hearts = 1;
    boardView->Show(round_);
    Save();
}

void SampleController::Hint()
{
    if (!canTap()) return;
    // Looks for the tile when the hint is given and not when the button is pressed, and uses it up
    // after the tile has been pointed out.
    auto give = [this](auto consume) {
        boardView->PointOut(round_.TileToTap());
        consume();
    };
    OnPowerUpButtonClick({.button = hintButton, .givePowerUp = give, .freeUses = &progress_.hints});
}

std::string SampleController::DescribeState()
{
    std::string tiles;
    for (int number : round_.tiles) tiles += Format(" {0}", number);
    return Format("next {0}, hearts {1}, hints {2}\ntiles{3}", round_.next, round_.hearts, progress_.hints,
                  tiles);
}

}  // namespace lumidor::sample
