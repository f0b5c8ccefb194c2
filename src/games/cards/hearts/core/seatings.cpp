// Which computer players sit where.
#include "games/cards/hearts/ai/advanced_player.h"
#include "games/cards/hearts/ai/simple_players.h"
#include "platform/base/random.h"

namespace lumidor::hearts {
namespace {

using Ai = std::shared_ptr<IHsAi>;

// The array is in seat order, with the user's seat first in the interactive games. A null entry
// leaves that seat without an AI, which is how the user is told apart from the computer players.
HsGame Seated(std::array<Ai, HsLib::PlayerCount> ais, int targetScore, HsGame::Seed seed)
{
    std::vector<HsPlayerState> players;
    for (HsPlayerId id : HsPlayerId::AllPlayerIds) players.push_back({.Id = id, .Ai = ais[id]});
    return {std::move(players), targetScore, seed};
}

// Each call makes a new object, so two advanced players at one table do not share one. The simple
// and sorting players, in contrast, are given to several seats at once.
Ai NewAdvanced()
{
    return std::make_shared<HsAdvancedAi>();
}

}  // namespace

HsGame HsGame::CreateEasyInteractive(int targetScore, Seed seed)
{
    return Seated({nullptr, HsAi::SimpleAi, HsAi::SimpleAi, HsAi::SimpleAi}, targetScore, seed);
}

HsGame HsGame::CreateMediumInteractive(int targetScore, int mediumHarder, Seed seed)
{
    // A value of 4 makes the last seat sort, 3 does so about half the time, and other values leave
    // it simple. The draw comes from the current random source and not from the seed, so with 3
    // the same seed can give different tables.
    bool lastSorts = mediumHarder == 4 || (mediumHarder == 3 && Random::Current().Value() > 0.5f);
    return Seated({nullptr, HsAi::SimpleAi, HsAi::SortAi, lastSorts ? HsAi::SortAi : HsAi::SimpleAi},
                  targetScore, seed);
}

HsGame HsGame::CreateHardInteractive(int targetScore, HeartsAbHardConfig hardConfig, Seed seed)
{
    // Left, top and right become seats 1, 2 and 3.
    auto seat = [&](Ai left, Ai top, Ai right) {
        return Seated({nullptr, left, top, right}, targetScore, seed);
    };
    switch (hardConfig) {
        case HeartsAbHardConfig::SortSortSort: return seat(HsAi::SortAi, HsAi::SortAi, HsAi::SortAi);
        case HeartsAbHardConfig::SortAdvSort: return seat(HsAi::SortAi, NewAdvanced(), HsAi::SortAi);
        case HeartsAbHardConfig::SortAdvAdv: return seat(HsAi::SortAi, NewAdvanced(), NewAdvanced());
        // Leaves the switch for the last return, which also serves a value outside the enum, so
        // that each path gives a game.
        case HeartsAbHardConfig::AdvAdvAdv: break;
    }
    return seat(NewAdvanced(), NewAdvanced(), NewAdvanced());
}

// Here and in the three functions below seat 0 has an AI too. IsPlayable accepts only games whose
// seat 0 has none.
HsGame HsGame::CreateWithEasyAis(Seed seed)
{
    return Seated({HsAi::SimpleAi, HsAi::SimpleAi, HsAi::SimpleAi, HsAi::SimpleAi}, DefaultTargetScore, seed);
}

HsGame HsGame::CreateWithMediumAis(Seed seed)
{
    return Seated({HsAi::SortAi, HsAi::SortAi, HsAi::SortAi, HsAi::SortAi}, DefaultTargetScore, seed);
}

HsGame HsGame::CreateWithHardAis(Seed seed)
{
    return Seated({NewAdvanced(), NewAdvanced(), NewAdvanced(), NewAdvanced()}, DefaultTargetScore, seed);
}

HsGame HsGame::CreateWithMixedAis(Seed seed)
{
    // Seats 0 and 1 play simply, seat 2 sorts and seat 3 is advanced.
    return Seated({HsAi::SimpleAi, HsAi::SimpleAi, HsAi::SortAi, NewAdvanced()}, DefaultTargetScore, seed);
}

}  // namespace lumidor::hearts
