/*
 * Drives a Round by the clock and passes on what happens to the view, the sounds and the score.
 * Each frame reads input into the round's queue, makes at most one step when its time has come,
 * and draws the snake between steps. A step reports whether it turned, crashed or ate, and the
 * controller reacts. Begin resets what belongs to one game, so a first start, a restart and a
 * change of difficulty share it.
 */
#include "games/arcade/snake/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "models/ab_settings.h"
#include "platform/scene/time.h"

namespace lumidor::snake {
namespace {

constexpr const char *eatSound = "eat", *dieSound = "die", *turnSound = "turn";
constexpr float turnSoundPitch = 1.5f, turnSoundVolume = 0.3f;

}  // namespace

void SnakeGame::OnStart()
{
    PrefixedLogWithTimer log("SnakeGame.Start()", {.logTimeTakenAsInfo = true});
    LevelControllerExt::OnStart();
    // Must come before ResetState, which reads these values for the speed.
    InitAbSettings(Variants::experiments);
    ResetState();
    ActivatePauseButton([this] { OnPauseButtonClicked(); });
}

void SnakeGame::ResetState()
{
    Begin({.settings = GetSettings(difficultySetting, {abSettings()->Values()})});
}

void SnakeGame::Begin(Round round)
{
    swipeDetector->EndAnyDrag();
    paused_ = gameFinished_ = false;
    round_ = std::move(round);
    SetScore(round_.Length());
    board->LayOut(round_.settings.HalfExtents());
    // The call works on whatever round is current by then. If two games begin in quick succession,
    // the second call finds the food complete and adds none.
    DoAfterDelay(0.1f, [this] { round_.ServeFood(Random::Current()); });
    // Lies in the future, so the first step comes 0.12 s later than a usual one.
    lastMovementTime_ = Time::Now() + 0.12;
    ShowSnake();
}

void SnakeGame::OnPauseButtonClicked()
{
    if (gameFinished_) return;
    swipeDetector->EndAnyDrag();
    paused_ = true;
    Pause();
}

void SnakeGame::OnFrame()
{
    paused_ = paused_ && IsHeldByApp();
    if (gameFinished_) return;
    if (!canTap()) KeepFirstTurn();
    if (paused_) return;
    if (CheckForDifficultyChange()) ResetState();
    if (!canTap()) {  // the snake waits while it can't be steered
        // Moving the last step along with the clock keeps the progress within the cell unchanged
        // while waiting.
        lastMovementTime_ += Time::Delta();
        return;
    }
    ReadInput();

    double stepTime = round_.settings.StepTime();
    // With steps of 0.2 s and frames of 0.016 s, being 0.006 s late makes the next step due in
    // 0.194 s. After a hitch of 0.05 s nothing is carried over, so the snake doesn't rush to catch
    // up.
    double late = Time::Now() - lastMovementTime_ - stepTime;
    if (late > 0) {
        // A delay of less than a frame is carried over, so the speed doesn't depend on the frame rate.
        lastMovementTime_ = Time::Now() - (late <= Time::Delta() ? std::fmod(late, stepTime) : 0);
        MoveOne();
    }
    // A finished game has drawn its last picture, and drawing again would take the head off what
    // it hit.
    if (!gameFinished_) ShowSnake();
}

// An arrow counts already in the moment before the snake goes on. What is pressed under a question or a pause
// is meant for that, and so is the press that ends it.
void SnakeGame::KeepFirstTurn()
{
    // The exchange compares with the frame before, so the frame in which the answer has just been
    // given still drops its press.
    if (std::exchange(isAnswerDue_, IsAnswerDue()))
        swipeDetector->EndAnyDrag();
    else
        swipeDetector->KeepLatestArrow();
}

void SnakeGame::ReadInput()
{
    using Planes = SwipeDetector::AllowedPlanes;
    // Swapping x and y gives a way across the heading: (1, 0) becomes (0, 1). Its sign doesn't
    // matter, as both it and its opposite are passed on.
    Vec2i ahead = round_.direction, aside{ahead.y, ahead.x};
    auto ifDeadly = [this](Vec2i way) {
        return round_.CheckAboutToDie(way) ? std::optional(way) : std::nullopt;
    };
    Vec2i swipe = swipeDetector->GetSwipe(ahead.x != 0 ? Planes::Vertical : Planes::Horizontal,
                                          round_.CheckAboutToDie(ahead), ifDeadly(aside), ifDeadly(-aside));
    if (swipe != Vec2i{}) round_.queuedInputs.push_back(swipe);
}

void SnakeGame::MoveOne()
{
    auto step = round_.MoveOne();
    // Growth happens in the steps after a meal, so the score rises then and not at the bite.
    if (round_.Length() != GetScore()) SetScore(round_.Length());
    // Puts the head on its new cell before the effects ask for its place.
    board->Show(round_, 0);
    if (step.turned) {
        PlayAudio(turnSound, {.pitch = turnSoundPitch, .volume = turnSoundVolume});
        Haptic::LightFeedback();
    }
    OnSnakeCollision(step);
}

void SnakeGame::ShowSnake()
{
    board->Show(round_, float((Time::Now() - lastMovementTime_) / round_.settings.StepTime()));
}

void SnakeGame::OnSnakeCollision(Round::Step step)
{
    // A crash comes first: a step that ends the game eats nothing.
    if (step.crashed) return Crash();
    if (step.ate) Eat();
}

// Each apple of a quick series sounds one note higher and adds one more cell.
void SnakeGame::Eat()
{
    int note = soundAscender_.Play(AudioClipWithVolume(eatSound), {.autoAscend = true});
    Haptic::MediumFeedback();
    board->PlayEat();
    round_.Eat(note, Random::Current());
    // Food runs out only when no free cell was left for a new apple. The board is then full enough
    // to end the game, drawn at rest in the middle of its cells.
    if (!round_.allFood.empty()) return;
    board->Show(round_);
    Finish();
}

void SnakeGame::Crash()
{
    PlayAudio(dieSound);
    Haptic::HeavyFeedback();
    // The burst plays at the head, so the head must be moved to the point of contact first.
    board->ShowCrashed(round_);
    board->PlayCrash();
    Finish();
}

void SnakeGame::Finish()
{
    gameFinished_ = true;
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER);
}

std::string SnakeGame::DescribeState()
{
    auto list = [](const std::vector<Vec2i>& cells) {
        std::string text;
        for (Vec2i cell : cells) text += Format(" {0},{1}", cell.x, cell.y);
        return text;
    };
    std::string phase = gameFinished_ ? "over" : paused_ ? "paused" : "running";
    return Format("{0}, length {1}, heading{2}\nsnake{3}\nfood{4}", phase, round_.Length(),
                  list({round_.direction}), list(round_.segments), list(round_.allFood));
}

}  // namespace lumidor::snake
