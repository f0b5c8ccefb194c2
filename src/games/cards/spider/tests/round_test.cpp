/*
 * Exercises the card game's rules and its saved form, from the deal to complete won games.
 * Hand-written columns become rounds through Position, where lower-case letters stand for
 * face-down cards; whole games come from FindWin, tried on one seed after another until it returns
 * a win. The saving tests turn a round into text and back, then compare it or expect an exception.
 */
#include "games/cards/spider/round.h"

#include <gtest/gtest.h>

#include "foundation/save/base64.h"
#include "games/cards/spider/making/casual_player.h"
#include "games/cards/spider/position.h"
#include "games/cards/spider/saved_game.h"

namespace lumidor::spider {
namespace {

constexpr SpiderRuleSet oneDeck{1, 1}, twoSuits{2, 2};

// The run's first card lies lowest in the pile but has its highest rank: for "5S 4S" this returns
// 5S, which names the run to FindBestMove and MoveRun.
ClassicCard LowestOfTheRun(const Round& round, int column)
{
    return round.columns[column].Cards()[round.columns[column].TopSequenceIndex()];
}

TEST(SpiderRound, DealsFromTheTopOfTheShuffledDeck)
{
    Round round(twoSuits, 7);
    ClassicCards deck = twoSuits.Shuffled(7);
    // Ten columns are dealt from the deck's end: four face-down rows use 103 to 64, columns 0 to 3
    // get one more card each from 63 to 60, and the face-up row uses 59 to 50.
    EXPECT_EQ(round.columns[0].Cards(),
              (ClassicCards{deck[103], deck[93], deck[83], deck[73], deck[63], deck[59]}));
    EXPECT_EQ(round.columns[9].Cards().back(), deck[50]);
    EXPECT_EQ(round.columns[9].FaceUpIndex(), 4);
    EXPECT_EQ(round.stockpile.piles[0].front(), deck[49]);
    EXPECT_EQ(round.stockpile.piles[4].back(), deck[0]);
    EXPECT_EQ(Base64::Decode(SerializeState(round)).size(), 258u);

    ClassicCards made = twoSuits.GenerateCards();
    EXPECT_EQ(made[1].ToString() + made[2].ToString() + made[4].ToString() + made[52].ToString(), "ASAH2SAS");
    Round small(oneDeck, 0);
    // Of 52 cards 28 are in the columns, so the stock holds 24 and its last deal reaches just
    // three of the seven columns.
    for (int expected : {7, 7, 7, 3}) EXPECT_EQ(int(small.DealFromStockpile().Cards.size()), expected);
    EXPECT_FALSE(small.stockpile.HasCards());
}

TEST(SpiderRound, ATapPrefersCompletingThenTheSuitThenAnyCardThenAnEmptyColumn)
{
    struct Case {
        std::vector<std::string_view> columns;  // the run of the second is tapped
        std::optional<int> best;
    };
    // Completing a sequence beats a second 5S, one card of the suit beats a longer run of hearts,
    // and a card of another suit beats an empty column. In the last case ten filled columns leave
    // the King nowhere to go.
    for (auto& [columns, best] : std::vector<Case>{
             {{"KS QS JS TS 9S 8S 7S 6S 5S", "4S 3S 2S AS", "6S 5S"}, 0},
             {{"6S", "5S 4S", "8H 7H 6H"}, 0},
             {{"6S", "5S 4S", "", "6S"}, 3},
             {{"6H", "5S 4S", ""}, 0},
             {{"2S", "ah KS"}, 2},
             {{"2S", "KS", "2S", "2S", "2S", "2H", "2H", "2H", "2H", "3H"}, {}},
         }) {
        Round round = Position(twoSuits, columns);
        EXPECT_EQ(round.FindBestMove(1, LowestOfTheRun(round, 1)), best) << round.ToString();
    }
}

TEST(SpiderRound, OnlyFaceUpCardsOfOneSuitFormARun)
{
    // In the first case the face-down ten would extend 9S 8S, yet the length stays 2. The others
    // stop at the change of suit, the missing 8 and the empty column.
    for (auto [cards, length] : {std::pair{"kh ts 9S 8S", 2}, {"kh 9H 8S", 1}, {"9S 7S", 1}, {"", 0}})
        EXPECT_EQ(Position(twoSuits, {cards}).columns[0].TopSequenceLength(), length) << cards;
}

TEST(SpiderRound, AWonGameIsUndoneToItsDealBitForBitAndRedone)
{
    for (SpiderRuleSet rules : {oneDeck, SpiderRuleSet{2, 1}}) {
        int seed = 0;
        while (!FindWin(rules, seed)) ++seed;
        Round won = *FindWin(rules, seed), round = DeserializeState(SerializeState(won), rules.nDecks == 1);
        while (round.HasUndoableMove()) round.Undo();

        // Undoing leaves a full redo stack and changed counters, so a copy is cleared of them
        // before it is compared with a fresh deal; round keeps its stack for the redo below.
        Round back = round;
        back.redoStack.clear();
        back.numMoves = back.numUndos = back.tableauNeedsCompletionCheck = 0;
        EXPECT_EQ(SerializeState(back), SerializeState(Round(rules, seed)));

        round = DeserializeState(SerializeState(round), rules.nDecks == 1);
        while (round.HasRedoableMove()) round.Redo();
        EXPECT_EQ(std::tie(round.undoStack, round.foundation.completedPiles),
                  std::tie(won.undoStack, won.foundation.completedPiles));
    }
}

TEST(SpiderRound, ARunThatCompletesAgainKeepsTheRestOfTheRedoStack)
{
    Round round = Position(twoSuits, {"2h KS QS JS TS 9S 8S 7S 6S 5S 4S 3S 2S", "AS", "3H"});
    round.MoveRun(LowestOfTheRun(round, 1), 0);
    EXPECT_TRUE(round.MoveToFoundation(0).SrcFlipped);
    round.MoveRun(LowestOfTheRun(round, 0), 2);
    for (int i = 0; i < 3; ++i) round.Undo();
    // Of the three undone moves the redo brings back one and the repeated completion matches the
    // next, which leaves one. The move to column 5 differs from that one and drops it.
    round.Redo();
    round.MoveToFoundation(0);
    EXPECT_EQ(round.redoStack.size(), 1u);
    round.MoveRun(LowestOfTheRun(round, 0), 5);
    EXPECT_FALSE(round.HasRedoableMove());
}

TEST(SpiderSavedGame, ReadsTheFirstVersion)
{
    Round dealt(oneDeck, 5);
    BitWriter writer;
    writer.WriteUInt16(44970);
    writer.WriteByte(0);
    writer.WriteInt32(5);
    oneDeck.Write(writer);
    writer.WriteBits(0b10, 2);
    writer.WriteBits(4 << 4, 8);
    for (auto& pile : dealt.stockpile.piles) WriteCards(writer, pile);
    writer.WriteBits(0, 8);
    writer.WriteBits(7, 4);
    for (int i = 0; i < 7; ++i) {
        writer.WriteBits((i + 1) << 8, 16);
        WriteCards(writer, dealt.columns[i].Cards());
    }
    writer.WriteBits(0, 16);
    EXPECT_EQ(DeserializeState(Base64::Encode(writer.Finish()), true).ToString(), dealt.ToString());
}

TEST(SpiderSavedGame, RefusesWhatCannotBePlayed)
{
    using Damage = void (*)(Round&);
    for (Damage damage : std::initializer_list<Damage>{
             [](Round& round) { round = Round(twoSuits, 1); },
             [](Round& round) { round.currentLevelSeed = 66000; },
             [](Round& round) { round.columns[3].Take(1); },
             [](Round& round) { round.stockpile.piles[0][0] = round.stockpile.piles[1][0]; },
             [](Round& round) { round.stockpile.piles[0][0].suit = ClassicSuit::Clubs; },
             [](Round& round) { round.stockpile.nextPileIdx = 1; },
             [](Round& round) { round.foundation.nextEmptyPileIndex = 4; },
             [](Round& round) { std::swap(round.columns[0], round.columns[7]); },
             [](Round& round) {
                 // The move claims that these cards went to column 1, though they still lie in
                 // column 0.
                 round.undoStack.push_back({.Src = 0, .Dst = 1, .Cards = round.columns[0].Cards()});
             },
             [](Round& round) {
                 round.redoStack.push_back(
                     {.Src = 0, .Dst = MoveDst::Foundation, .Cards = round.columns[0].Cards()});
             },
         }) {
        Round round(oneDeck, 1);
        damage(round);
        EXPECT_ANY_THROW(DeserializeState(SerializeState(round), true)) << round.ToString();
    }
}

TEST(SpiderSavedGame, AcceptsNoHistoryThatCannotBeRedone)
{
    int seed = 0;
    while (!FindWin(oneDeck, seed)) ++seed;
    Round won = *FindWin(oneDeck, seed);
    int numRefused = 0;
    for (auto& move : won.undoStack) {
        // One flag is turned at a time and turned back after the try block, on either outcome, so
        // that the next pass starts from the real game again.
        move.SrcFlipped ^= true;
        try {
            Round round = DeserializeState(SerializeState(won), true);
            while (round.HasUndoableMove()) round.Undo();
            EXPECT_NO_THROW(while (round.HasRedoableMove()) round.Redo());
        } catch (...) {
            ++numRefused;
        }
        move.SrcFlipped ^= true;
    }
    EXPECT_GT(numRefused, 0);
}

}  // namespace
}  // namespace lumidor::spider
