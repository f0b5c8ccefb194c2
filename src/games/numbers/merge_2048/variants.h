// The game's A/B values: which tiles come, and which hints.
#pragma once
#include "games/numbers/merge_2048/game_logic.h"
#include "models/experiment.h"

namespace lumidor::merge_2048 {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, EasyAggressiveness, HardAggressiveness, OldSwipeAnotherDirHint, HintDuration,
             SwipeAnotherDirHint);
using enum AbIndexes;

constexpr std::optional<DifficultyAggressiveness> aggressivenessVariants[] = {
    DifficultyAggressiveness::Low, DifficultyAggressiveness::Normal, DifficultyAggressiveness::Normal,
    DifficultyAggressiveness::High};
constexpr Experiment<std::optional<DifficultyAggressiveness>, 4> easyAggressiveness{
    EasyAggressiveness, {}, aggressivenessVariants, "Unexpected abValue: {0}"};
constexpr Experiment<std::optional<DifficultyAggressiveness>, 4> hardAggressiveness{
    HardAggressiveness, {}, aggressivenessVariants, "Unexpected abValue: {0}"};

constexpr Experiment<float, 6> hintDurationOffset{
    HintDuration, 0, {0, 0, 0.5, 1, 1.5, 2}, "Unexpected value for abVal3:{0}"};

// Whether and when players are told that the tiles can't move any further.
struct HintVariant {
    int maxShows, waitExtraEvents = 0;
};
constexpr Experiment<HintVariant, 7> swipeAnotherDirHint{
    SwipeAnotherDirHint, {9999}, {{0}, {9999}, {9999, 1}, {2}, {3}, {2, 1}, {3, 1}}};

inline const ExperimentSet experiments{easyAggressiveness, hardAggressiveness,
                                       NumberExperiment{OldSwipeAnotherDirHint, 2}.Retired(),
                                       hintDurationOffset.Retired(), swipeAnotherDirHint};

}  // namespace lumidor::merge_2048
