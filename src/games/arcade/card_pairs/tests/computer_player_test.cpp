/*
 * Plays the computer's memory against itself without a scene. One test lets three windows play
 * many games and expects clearly more wins from step to step; the other checks single choices on a
 * small table laid by hand. The seeds are fixed, so a run repeats its draws.
 */
#include "games/arcade/card_pairs/computer_player.h"

#include <gtest/gtest.h>

namespace lumidor::card_pairs {
namespace {

// Against a player who begins, and remembers on a third of the turns.
bool WinsAGame(Vec2 window, Random& random)
{
    Table table = Table::Dealt(16, random);
    MemoryBot sides[] = {MemoryBot({0, 0.33f}), MemoryBot(window)};
    int pairs[2] = {};
    for (int turn = 0; !table.cards.empty();) {
        TwoCards two = sides[turn].GetBotCards(table, random);
        // Both sides see the cards that were turned up, whoever turned them.
        for (auto& side : sides) side.AddAllCards(two);
        if (!table.IsPair(two)) {
            turn = 1 - turn;
            continue;
        }
        ++pairs[turn];
        for (auto& side : sides) side.RemoveAll(two);
        for (int card : two) table.RemoveCard(card);
    }
    EXPECT_EQ(pairs[0] + pairs[1], 8);
    // A draw at 4 : 4 is no win.
    return pairs[1] > pairs[0];
}

TEST(PairsComputer, WinsMoreOftenFromEasyToHard)
{
    Random random(1);
    int before = 0;
    for (Vec2 window : {easyWindow, mediumWindow, hardWindow}) {
        int wins = 0;
        for (int game = 0; game < 300; ++game) wins += WinsAGame(window, random);
        EXPECT_GT(wins, before + 20);
        before = wins;
    }
}

TEST(PairsComputer, TurnsUpWhatItRemembers)
{
    Table table{.pictures = {0, 1, 2, 0, 1, 2}, .cards = {0, 1, 2, 3, 4, 5}};
    Random random(1);
    MemoryBot bot({0, 1});
    bot.AddAllCards({1, 0});
    for (int i = 0; i < 50; ++i) {
        TwoCards two = bot.GetBotCards(table, random);
        EXPECT_NE(two[0], two[1]);
        // Cards 3 and 4 match the known 0 and 1, so turning one of them up first must lead to its
        // partner.
        EXPECT_TRUE((two[0] != 3 && two[0] != 4) || table.IsPair(two));
    }
    bot.AddAllCards({3, 4});
    // Two pairs are known now; card 1 was added before card 0.
    EXPECT_EQ(bot.GetBotCards(table, random), (TwoCards{1, 4}));
    bot.RemoveAll({1, 4});
    EXPECT_EQ(bot.GetBotCards(table, random), (TwoCards{0, 3}));
}

}  // namespace
}  // namespace lumidor::card_pairs
