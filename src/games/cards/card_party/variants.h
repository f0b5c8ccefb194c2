// The game's A/B value: how much the computer players favour the person. `ai_settings.h` holds what it means.
#pragma once
#include "games/cards/card_party/core/ai_settings.h"
#include "models/experiment.h"

namespace lumidor::card_party {

LUMIDOR_ENUM(AbIndexes, AbAiConfigIndex);
using enum AbIndexes;
using enum CardPartyAbAiConfig;

constexpr Experiment aiConfig{AbAiConfigIndex,
                              EasyAlwaysFavorUser,
                              {OriginalShip, EasyAlwaysFavorUser, EasyAlwaysFavorUser_MinUserDiscards},
                              "Unexpected abVal for AbAiConfigIndex {0}"};

// No new player gets a value; those who have one keep it.
inline const ExperimentSet experiments{aiConfig.Retired()};

}  // namespace lumidor::card_party
