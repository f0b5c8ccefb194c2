/*
 * Plays against the computer through taps in a hosted app, and reads the outcome from the
 * statistics, the score and the state text. The fixture registers and starts the game and lets 3
 * seconds pass before a test begins. Delays are measured by counting frames, so they don't depend
 * on the speed of the machine.
 */
#include "games/arcade/card_pairs/game.h"

#include <map>

#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"

namespace lumidor::card_pairs {
namespace {

struct PairsAgainstComputer : HostTest {
    PairsAgainstComputer()
    {
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = true;
        Start("49_MEMORY");
        app->RunFor(3);
    }
};

TEST_F(PairsAgainstComputer, TheLastPairCountsAsSoonAsItIsTurnedUp)
{
    std::istringstream state(Game().DescribeState());
    std::map<std::string, std::vector<std::string>> cardsByPicture;
    std::string line, card, picture;
    // The first line describes no card, so it is skipped.
    std::getline(state, line);
    while (state >> card >> picture) cardsByPicture[picture].push_back(card);

    auto wins = [] { return Statistics::GetTwoPlayerStats("49_MEMORY", Difficulty::Medium).wins; };
    for (auto& [name, pair] : cardsByPicture) {
        // Gives the pair before time to fly off; a found pair leaves the turn with the person.
        app->RunFor(2);
        EXPECT_EQ(wins(), 0);
        TapOn(pair[0]);
        TapOn(pair[1]);
    }
    EXPECT_EQ(wins(), 1) << "the app may be closed while the pair flies";
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("Play again"));
    EXPECT_EQ(Game().GetPlayerScore(Player::RED), 8);
}

// The parameter is the frames a second.
struct PairsGame : PairsAgainstComputer, testing::WithParamInterface<int> {
    bool StateHas(const std::string& text) { return Game().DescribeState().find(text) != std::string::npos; }
    double SecondsUntil(const std::string& text)  // gives up after 5
    {
        int rate = GetParam(), frames = 0;
        for (; frames < 5 * rate && !StateHas(text); ++frames) app->RunFrame(1.f / rate);
        return double(frames) / rate;
    }
};

TEST_P(PairsGame, TheComputerWaitsUnderAPopupAndTakesASecondBetweenItsCards)
{
    TapOn("Card0");
    TapOn("Card2");
    Game().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    // Reaching the limit of 5 means that no card was turned up.
    EXPECT_EQ(SecondsUntil("up 1"), 5);
    // Rules out that the wait was long because the turn had not passed.
    ASSERT_TRUE(StateHas("turn BLUE"));

    Game().Unblock(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    EXPECT_LT(SecondsUntil("up 1"), 0.05);
    // At 30 frames a second a frame takes 0.033, so being one frame off still passes.
    EXPECT_NEAR(SecondsUntil("up 2"), 1, 0.04);
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, PairsGame, testing::Values(30, 60, 120));

}  // namespace
}  // namespace lumidor::card_pairs
