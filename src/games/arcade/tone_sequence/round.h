// The rules: a sequence that grows by a step whenever the player has repeated it.
#pragma once
#include <optional>
#include <vector>

#include "foundation/difficulty.h"
#include "platform/base/random.h"

namespace lumidor::tone_sequence {

struct Settings {
    int numTiles = 4;  // 2 to 8
    float probOfSecondTile = 0;
};

Settings GetSettings(Difficulty difficulty);

struct Round {
    using Step = std::vector<int>;  // one tile, or two that are pressed together
    enum class Answer { Wrong, TooLate, Half, Correct, AllCorrect };

    static constexpr double dualTapTimeThreshold = 0.5;  // seconds

    Settings settings;
    std::vector<Step> currentSequence;
    int userSequencePos = 0;
    std::optional<int> firstTilePressed;  // of a step with two tiles
    double firstTilePressedTime = 0;

    int Length() const { return int(currentSequence.size()); }
    float SpeedMul() const;  // on the playback's times: long sequences are played faster
    float ChanceOfRedraw(int tile) const;
    void AddToSequence(Random& random);

    Answer Press(int tile, double time);
    bool ReleaseIsWrong(int tile);  // the first of two tiles was let go before the second came
};

}  // namespace lumidor::tone_sequence
