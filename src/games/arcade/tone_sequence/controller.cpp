/*
 * Runs the game as a loop: a step is added, PlaySequence plays everything with taps blocked, and
 * the presses that follow are judged by the Round. A fully correct answer adds the next step. A
 * mistake goes through DoLose, LoseCo and HandleGameEnd to either the end of the game or a replay
 * of the same sequence. The PlayingSequence block covers both the playback and the time after a
 * mistake.
 */
#include "games/arcade/tone_sequence/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "platform/scene/time.h"

namespace lumidor::tone_sequence {

void ToneSequence::OnStart()
{
    PrefixedLogWithTimer log("ToneSequence.Start()");
    LevelControllerExt::OnStart();
    Restart();
}

void ToneSequence::OnFrame()
{
    if (!CheckForDifficultyChange()) return;
    Log::Warning("Restarting, as difficulty was changed!");
    // Restart starts a new playback but doesn't stop a running one, so the round is ended first.
    EndRound();
    Restart();
}

void ToneSequence::Restart()
{
    round_ = {.settings = GetSettings(difficultySetting)};
    // The keys are shown only where steps of two tiles occur, which is on Hard.
    board->LayOut(round_.settings.numTiles, round_.settings.probOfSecondTile > 0);
    UpdateScore(0);
    AddToSequence(1);
}

void ToneSequence::AddToSequence(float delayBeforeStart)
{
    round_.AddToSequence(Random::Current());
    StartRoutine(PlaySequence(delayBeforeStart));
}

Routine ToneSequence::PlaySequence(float delayBeforeStart)
{
    Block(PlayingSequence);
    progress->ShowListening(round_.Length());
    float speedMul = round_.SpeedMul();
    double due =
        Time::Now() + delayBeforeStart;  // accumulated, so the tempo doesn't depend on the frame rate
    for (int i = 0; i < round_.Length(); ++i) {
        co_await Seconds(due - Time::Now());
        // After a hold the beat starts again from now. Keeping the old due time would rush through
        // the steps that were missed.
        if (IsHeldByApp()) {
            co_await Until([this] { return !IsHeldByApp(); });
            due = Time::Now();
        }
        for (int tile : round_.currentSequence[i]) board->AnimateTile(tile, speedMul, true);
        due += playbackSpeedMul * 0.75f * speedMul;
    }
    // Taps open as the last tile starts, not when it ends. Four steps after a delay of 1 s open at
    // 1 + 3 * 0.6375 = 2.91 s.
    Unblock(PlayingSequence);
    // The last tile still sounds. Whoever has answered by then needs no invitation.
    co_await Seconds(playbackSpeedMul * 0.4f * speedMul);
    co_await Until([this] { return !IsHeldByApp(); });
    // Showing position 0 would wipe out dots already earned. If a sequence of one step has been
    // answered by now, the next playback is already blocking taps.
    if (canTap() && round_.userSequencePos == 0) progress->ShowAnswering(round_.Length(), 0);
}

void ToneSequence::ButtonPressed(int tile)
{
    if (!canTap()) return;
    Haptic::LightFeedback();
    board->AnimateTile(tile, 1, true);

    // Taken before the call, because Press sets userSequencePos back to 0 after the last step.
    int position = round_.userSequencePos + 1;
    // A mouse needs its time from tile to tile.
    bool comesByMouse = round_.firstTilePressed && board->HoldsClicked();
    // Giving the second click the time of the first makes their distance 0, so the half-second
    // limit can't fail it. The board's own limit of one second applies instead.
    auto answer = round_.Press(tile, comesByMouse ? round_.firstTilePressedTime : Time::UnscaledNow());
    if (answer == Round::Answer::Wrong) return DoLose("Not that one!");
    if (answer == Round::Answer::TooLate) return DoLose("Both at once!");
    if (answer == Round::Answer::Half) return;
    Log::Info(Format("Correct! - now at position {0} / {1}", position, round_.Length()));
    if (answer == Round::Answer::Correct) return progress->ShowAnswering(round_.Length(), position);

    Log::Info("All Correct! - adding to sequence ....");
    UpdateScore(round_.Length());
    AddToSequence(1);
}

void ToneSequence::ButtonReleased(int tile)
{
    // Needs no canTap check: Press forgets the first tile before it reports a mistake, so lifting
    // the fingers afterwards can't lose a second time.
    if (round_.ReleaseIsWrong(tile)) DoLose("Both at once!");
}

void ToneSequence::UpdateScore(int newScore)
{
    SetScore(newScore);
    if (newScore > 0) progress->PulseForScore();
}

void ToneSequence::DoLose(const char* reason)
{
    Log::Info("Game over - you lose");
    // Nothing here lifts the block again; that is left to the replay after an extra life.
    Block(PlayingSequence);
    progress->FlashForMistake(reason);
    for (float delay : {0.4f, 0.8f}) DoAfterDelay(delay, Haptic::HeavyFeedback);
    for (float delay : {0.63f, 1.3f}) DoAfterDelay(delay, [this] { board->FlashTiles(); });
    StartRoutine(LoseCo());
}

// Two low tones, half an octave apart.
Routine ToneSequence::LoseCo()
{
    co_await Seconds(0.25);
    gameOverOscillator->Start(100);
    co_await Seconds(0.4);
    gameOverOscillator->Start(100 / 1.414);
    co_await Seconds(0.4);
    gameOverOscillator->Stop();
    // The end is handled 0.25 + 0.4 + 0.4 + 0.17 = 1.22 s after the mistake, once the tones are
    // over.
    co_await Seconds(playbackSpeedMul * 0.2);
    HandleGameEnd();
}

void ToneSequence::HandleGameEnd()
{
    // With no round completed there is nothing to save, so no life is offered.
    if (GetScore() == 0) return OnExtraLifeAnswer(false);
    ShowExtraLifePopup([this](bool gotLife) { OnExtraLifeAnswer(gotLife); });
}

void ToneSequence::OnExtraLifeAnswer(bool gotLife)
{
    if (!gotLife) return GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER);
    ++extraLivesUsed_;
    // The sequence is kept and gets no new step; only the answer starts over.
    round_.userSequencePos = 0;
    StartRoutine(PlaySequence(0.2f));
}

void ToneSequence::FillTrackingInf(Json& inf)
{
    inf.Set("extra_lifes_used", extraLivesUsed_);
}

std::string ToneSequence::DescribeState()
{
    std::string steps;
    for (const auto& step : round_.currentSequence) {
        // Tiles count from 1, as on the keys: a step of tiles 2 and 6 reads "3+7". The tests read
        // the sequence back from this text.
        steps += Format(" {0}", step[0] + 1);
        if (step.size() > 1) steps += Format("+{0}", step[1] + 1);
    }
    return Format("score {0}, answered {1}, lives {2}\nsequence{3}", GetScore(), round_.userSequencePos,
                  extraLivesUsed_, steps);
}

}  // namespace lumidor::tone_sequence
