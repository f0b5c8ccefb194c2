// The end of a saved game against the computer: its result counts with the last move, not when it shows.
#pragma once
#include "foundation/save/state_loader.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"

namespace lumidor::board {

struct ResultTest : HostTest {
    // RED wins with this tap, which the board shows for so many seconds before it is played.
    void ExpectToCountWithTheLastMove(const lumidor::Game& game, const std::string& slot,
                                      const std::string& saved, const std::string& lastMove,
                                      float secondsOfMove = 0)
    {
        auto wins = [&] { return Statistics::GetTwoPlayerStats(game.info.id, host->difficulty).wins; };
        StateLoader(slot).SaveState([&] { return saved; }, false);
        GameCatalog::Add(game);
        host->playingAgainstBot = true;
        Start(game.info.id);
        app->RunFor(5);
        TapOn("Continue");
        app->RunFor(1);
        TapOn(lastMove);
        app->RunFor(secondsOfMove);
        EXPECT_EQ(wins(), 1) << "the app may be closed";
        EXPECT_EQ(Model(slot).GetString("state", ""), "") << "there is nothing to come back to";
        EXPECT_FALSE(IsSeen("You won!"));
        app->RunFor(4);
        EXPECT_TRUE(IsSeen("You won!"));
        EXPECT_EQ(wins(), 1);
    }
};

}  // namespace lumidor::board
