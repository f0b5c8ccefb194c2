/*
 * Chooses the computer's play by scoring every legal play on the current board and keeping the
 * best. SelectPlayForCPU has LoadPlayDataForCPU extract the features of a play and GetPlayScore
 * weigh them, with the random draw deciding which features count.
 */
#include "games/race/backgammon/computer_player.h"

namespace lumidor::backgammon {

BackgammonPlayDataCPU BackgammonCPU::LoadPlayDataForCPU(const BackgammonBoard& board, BackgammonPlayData play)
{
    BackgammonPlayDataCPU data;
    // The board is still as before the play, so two pieces here mean that one would be left alone.
    // Entering from the bar has no origin and counts as unprotected.
    data.pilonOriginIsProtectedAfter =
        play.pilonOrigin() != noPilon && board.Pilons[play.pilonOrigin()].NumberOfPieces() != 2;
    for (int step = 1; step <= play.NumSteps(); ++step)
        data.numberOfPiecesRemoved += board.IsPilonAvailableForStealing(play.pilonSteps[step]);
    if (play.playOnClearMode()) {
        // Destinations beyond either end count from 1: -1 and numberOfPilons both give 1, and -3
        // gives 3.
        data.boardClearDifference = play.pilonDestinyIndex < 0
                                        ? -play.pilonDestinyIndex
                                        : play.pilonDestinyIndex - (numberOfPilons - 1);
    } else {
        data.pilonDestinyIsProtectedAfter = board.Pilons[play.pilonDestiny()].Holds(board.currentPlayer);
        data.moveToValidPilon = !board.IsPilonAvailableForStealing(play.pilonDestiny());
    }
    data.play = std::move(play);
    return data;
}

int BackgammonCPU::GetPlayScore(const BackgammonPlayDataCPU& data, Random& random) const
{
    int difficultySelected = difficulty <= Difficulty::Hard ? int(difficulty) + 1 : 0;
    bool origin = data.pilonOriginIsProtectedAfter, destiny = data.pilonDestinyIsProtectedAfter;
    bool hits = data.numberOfPiecesRemoved > 0;

    int playScoreCPU = data.moveToValidPilon;
    // The draw is made per play, so two plays of one turn may be judged by different features.
    if (difficultyValue > random.Value()) {
        if (difficultySelected >= 1) playScoreCPU += origin;
        if (difficultySelected >= 2) playScoreCPU += destiny * (1 + origin) + hits;
        // At this level, with one hit and all flags true, the sum is 1 + 1 + 2 + 1 + 1 + 3 + 3 =
        // 12.
        if (difficultySelected >= 3 && hits)
            playScoreCPU += data.numberOfPiecesRemoved + 3 * origin + 3 * destiny;
    } else if (difficultySelected >= 2) {
        playScoreCPU += origin;
    }
    // An exact die adds 4, a difference of 3 only 2.
    if (data.play.playOnClearMode()) playScoreCPU += 5 - data.boardClearDifference;
    return playScoreCPU;
}

// Of equal plays the last is taken: the one from the highest point, which is BLUE's farthest back.
std::optional<BackgammonPlayData> BackgammonCPU::SelectPlayForCPU(const BackgammonBoard& board,
                                                                  Random& random) const
{
    std::optional<BackgammonPlayData> best;
    int bestScore = 0;
    for (auto& play : board.AllPlays()) {
        int playScoreCPU = GetPlayScore(LoadPlayDataForCPU(board, play), random);
        // Testing best first lets the first play in whatever its score; without plays the result
        // stays empty.
        if (best && playScoreCPU < bestScore) continue;
        best = play;
        bestScore = playScoreCPU;
    }
    return best;
}

}  // namespace lumidor::backgammon
