#include "games/numbers/merge_2048/controller.h"

#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/widgets/power_button.h"
#include "models/ab_settings.h"
#include "ui/touch/swipe_detector.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::merge_2048 {
namespace {

constexpr float secondsBeforeResult = 0.75f;

// Retired ones keep their places, because the players' variants are stored by number.
enum Experiment { EasyAggressiveness, HardAggressiveness, Retired1, Retired2, SwipeAnotherDirHint };

constexpr DifficultyAggressiveness aggressivenessVariants[] = {
    DifficultyAggressiveness::Low, DifficultyAggressiveness::Normal, DifficultyAggressiveness::Normal,
    DifficultyAggressiveness::High};

// Whether and when players are told that the tiles can't move any further.
struct HintVariant {
    int maxShows, waitExtraEvents = 0;
};
constexpr HintVariant hintVariants[] = {{0}, {9999}, {9999, 1}, {2}, {3}, {2, 1}, {3, 1}};

}  // namespace

void Z048Controller::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings({4, 4, 2, 6, 7}, {.deprecated = {Retired1, Retired2}});
    if (auto* ab = abSettings()) ab->ExcludeValue(EasyAggressiveness, 3, AbSettings::UserSet::OnlyNewUsers);
    ActivateRestartButton([this] {
        swipeToast_.OnCorrectEvent();
        swipeAnotherDirToast_.OnCorrectEvent();
    });

    auto seed = std::int32_t(Random::Current().Bits());
    logic_.emplace(NewTileSettings(difficultySetting, GetAggressiveness()), SeededRandom(seed));
    gameState_.emplace("2048", difficultySetting, [](Difficulty) { return StateForDiff(); });
    KeepSavedBy([this] {
        gameState_->CurState() = round_.Save();
        gameState_->SaveState();
    });
    auto round = Round::Load(gameState_->CurState());
    if (!round) return Restart();
    Show(*round);
    if (round->score > 0) OnDidLoad();
}

DifficultyAggressiveness Z048Controller::GetAggressiveness() const
{
    auto variant =
        TryGetAbSetting(difficultySetting == Difficulty::Easy ? EasyAggressiveness : HardAggressiveness);
    return variant ? aggressivenessVariants[*variant] : DifficultyAggressiveness::Normal;
}

void Z048Controller::Restart()
{
    Show(Round::Start(*logic_, SelectByDifficulty(2, 1, 0)));
}

void Z048Controller::Show(const Round& round)
{
    round_ = round;
    state_ = State::WaitingInput;
    nextSwipe_ = {};
    boardView->Show(round_.board);
    SetScore(double(round_.score));
    UpdateUndoButton();
}

// --- moves ------------------------------------------------------------------------------------------

void Z048Controller::OnFrame()
{
    if (!canTap() || state_ == State::Undoing) {
        nextSwipe_ = {};
        return swipeDetector->EndAnyDrag();
    }
    LookForSwipe();
    if (state_ == State::WaitingInput && nextSwipe_ != Vec2i{}) Shift(std::exchange(nextSwipe_, {}));
}

void Z048Controller::LookForSwipe()
{
    auto onDiagonalSwipe = [this] { notDiagonalSwipeToast_.OnConfusedInputEvent(); };
    Vec2i direction =
        swipeDetector->GetSwipe(SwipeDetector::AllowedPlanes::Both, false, {}, {}, onDiagonalSwipe);
    if (direction != Vec2i{}) {
        nextSwipe_ = direction;
        touchHasSwiped_ = true;
    }
    for (auto& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) touchHasSwiped_ = false;
        bool isTap = touch.phase == TouchPhase::Ended && !touchHasSwiped_;
        if (isTap && !TouchExtensions::IsOverUI(touch)) swipeToast_.OnConfusedInputEvent();
    }
}

void Z048Controller::Shift(Vec2i direction)
{
    swipeToast_.OnCorrectEvent();
    notDiagonalSwipeToast_.OnCorrectEvent();
    Turn turn = round_.Move(direction, *logic_);
    if (turn.moves.empty()) return ConsiderSwipeAnotherDirHint();

    swipeAnotherDirToast_.OnCorrectEvent();
    state_ = State::Moving;
    Save();
    boardView->Play(turn, [this, turn] { OnMoved(turn); });
}

void Z048Controller::OnMoved(const Turn& turn)
{
    state_ = State::WaitingInput;
    PlayAudio(turn.gained > 0 ? "merge" : "slide");
    if (turn.gained > 0) DoAfterDelay(0.1f, Haptic::MediumFeedback);
    if (turn.newHigh) {
        PlayAudio("new_high", {.delay = 0.35f});
        DoAfterDelay(0.5f, Haptic::HeavyFeedback);
    }
    SetScore(double(round_.score));
    UpdateUndoButton();
    if (!round_.IsLost()) return;
    PlayAudio("game_over", {.delay = secondsBeforeResult});
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, secondsBeforeResult);
}

void Z048Controller::ConsiderSwipeAnotherDirHint()
{
    auto& variant = hintVariants[TryGetAbSetting(SwipeAnotherDirHint).value_or(0)];
    if (swipeAnotherDirToast_.NumShows() < variant.maxShows)
        swipeAnotherDirToast_.OnConfusedInputEvent(
            {.waitExtraNEventsBeforeConsider = variant.waitExtraEvents});
}

// --- undo -------------------------------------------------------------------------------------------

void Z048Controller::UndoLastMove()
{
    swipeToast_.OnCorrectEvent();
    if (!round_.lastTurn) {
        ConfusedInput input{.limitForSecondCase = 999999, .limitForSecondCasePerGame = 999999};
        if (round_.hasMoved)
            input.textOverride = "No undo is possible right now, as you just undid the last move already.";
        return undoNotPossibleToast_.OnConfusedInputEvent(input);
    }
    if (!canTap() || state_ != State::WaitingInput) return;
    undoNotPossibleToast_.OnCorrectEvent();
    OnPowerUpButtonClick({
        .button = undoButton,
        .reason = RewardedAdReason::Undo,
        .givePowerUp = [this](auto onGaveUndo) { DoUndo(onGaveUndo); },
        .freeUses = &round_.numUndosRemaining,
    });
}

void Z048Controller::DoUndo(const PowerUpUse::Consume& onGaveUndo)
{
    if (!round_.lastTurn) return;
    Turn turn = *round_.lastTurn;
    round_.Undo();
    SetScore(double(round_.score));
    onGaveUndo();
    UpdateUndoButton();
    PlayAudio("undo");
    state_ = State::Undoing;
    boardView->TakeBack(turn, [this] { state_ = State::WaitingInput; });
}

void Z048Controller::UpdateUndoButton()
{
    undoButton->SetNumber(round_.numUndosRemaining);
    undoButton->SetInactive(!round_.lastTurn || round_.IsLost());
}

// --- for scripts ------------------------------------------------------------------------------------

std::string Z048Controller::DescribeState()
{
    return Format("score {0}, highest tile {1}, free undos {2}\n{3}", round_.score,
                  round_.board.HighestTile(), round_.numUndosRemaining, round_.board.ToString());
}

}  // namespace lumidor::merge_2048
