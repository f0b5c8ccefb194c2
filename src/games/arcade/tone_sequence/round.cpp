/*
 * Decides how the sequence grows, how fast it is played and whether a press is right. Press moves
 * userSequencePos through currentSequence; for a step of two tiles it remembers the first one
 * until the second press or a release settles it.
 */
#include "games/arcade/tone_sequence/round.h"

#include <utility>

namespace lumidor::tone_sequence {
namespace {

constexpr int playbackSpeedIncreaseAfter = 4;
constexpr float playbackSpeedIncreaseStep = 0.025f, playbackSpeedIncreaseLimit = 1.15f;

bool Has(const Round::Step& step, int tile)
{
    return std::ranges::count(step, tile) > 0;
}

}  // namespace

Settings GetSettings(Difficulty difficulty)
{
    if (difficulty == Difficulty::Hard) return {.numTiles = 8, .probOfSecondTile = 0.4f};
    return {.numTiles = difficulty == Difficulty::Medium ? 6 : 4};
}

float Round::SpeedMul() const
{
    // Up to four steps the result is 1. Eight steps give 1 / 1.1 = 0.91, and from ten on it stays
    // at 1 / 1.15 = 0.87.
    float wanted = 1 + playbackSpeedIncreaseStep * (Length() - playbackSpeedIncreaseAfter);
    return 1 / std::clamp(wanted, 1.f, playbackSpeedIncreaseLimit);
}

// Repeats are dull in a short sequence, and so are long runs of one tile.
float Round::ChanceOfRedraw(int tile) const
{
    int run = 0;
    while (run < Length() && Has(currentSequence[Length() - 1 - run], tile)) ++run;
    // After three steps a first repeat is redrawn with a chance of 0.29. After eight it is below
    // 0, which never redraws, but a run of three still gives 0.22.
    return run == 0 ? 0 : 0.5f - 0.07f * Length() + 0.14f * (run - 1);
}

void Round::AddToSequence(Random& random)
{
    int tile = random.Int(0, settings.numTiles);
    // The second draw stands even if it is the same tile, so repeats become rarer but stay
    // possible.
    if (random.Value() < ChanceOfRedraw(tile)) tile = random.Int(0, settings.numTiles);
    Step step{tile};
    // An offset from 1 to numTiles - 1 can't lead back to the first tile: of 8 tiles, 6 with
    // offset 5 gives 3.
    if (random.Value() < settings.probOfSecondTile)
        step.push_back((tile + random.Int(1, settings.numTiles)) % settings.numTiles);
    currentSequence.push_back(step);
}

Round::Answer Round::Press(int tile, double time)
{
    if (tile == firstTilePressed) return Answer::Half;  // a second finger on the same tile
    const Step& step = currentSequence[userSequencePos];
    // Cleared before any verdict, so neither a mistake nor a finished pair leaves a first tile
    // behind.
    bool isSecond = std::exchange(firstTilePressed, std::nullopt).has_value();
    if (!Has(step, tile)) return Answer::Wrong;
    if (isSecond && time - firstTilePressedTime > dualTapTimeThreshold) return Answer::TooLate;
    if (step.size() == 2 && !isSecond) {
        firstTilePressed = tile;
        firstTilePressedTime = time;
        return Answer::Half;
    }
    if (++userSequencePos < Length()) return Answer::Correct;
    userSequencePos = 0;
    return Answer::AllCorrect;
}

bool Round::ReleaseIsWrong(int tile)
{
    if (tile != firstTilePressed) return false;
    firstTilePressed.reset();
    return true;
}

}  // namespace lumidor::tone_sequence
