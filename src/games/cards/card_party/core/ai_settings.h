// How much the computer players favour the person, by difficulty and A/B variant.
#pragma once
#include "foundation/difficulty.h"
#include "games/cards/card_party/core/computer_player.h"

namespace lumidor::card_party {

LUMIDOR_ENUM(CardPartyAbAiConfig, OriginalShip, EasyAlwaysFavorUser, EasyAlwaysFavorUser_MinUserDiscards);

inline std::unique_ptr<ICpAi> MakeAi(CardPartyAbAiConfig config, Difficulty difficulty)
{
    struct Bias {
        float userFavorWeight, cpuFavorWeight;
        int minPlayerDiscards;
    };
    static constexpr Bias biases[][3] = {
        // Easy, Medium, any other
        {{0.9f, 0.1f, 0}, {0.5f, 0.5f, 0}, {0.1f, 0.9f, 0}},  // OriginalShip
        {{1, 0, 0}, {0.5f, 0.5f, 0}, {0.1f, 0.9f, 0}},        // EasyAlwaysFavorUser
        {{1, 0, 16}, {0.5f, 0.5f, 8}, {0.1f, 0.9f, 4}},       // EasyAlwaysFavorUser_MinUserDiscards
    };
    int column = difficulty == Difficulty::Easy ? 0 : difficulty == Difficulty::Medium ? 1 : 2;
    Bias bias = biases[int(config)][column];
    return std::make_unique<CpDistributedBiasAi>(bias.userFavorWeight, bias.cpuFavorWeight,
                                                 bias.minPlayerDiscards);
}

}  // namespace lumidor::card_party
