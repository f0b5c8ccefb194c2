/*
 * Checks how a round of klondike deals, draws, moves, scores, undoes and saves. The tests start
 * from numbered deals or from piles laid out by hand, change the round through `PressStock`,
 * `MoveCards` and `Undo`, and mostly compare piles as text, where lower case means face down. The
 * last two pass rounds through `SerializeState` and `DeserializeState`.
 */
#include "games/cards/klondike/round.h"

#include <gtest/gtest.h>

#include "games/cards/klondike/deal.h"
#include "games/cards/klondike/making/casual_player.h"
#include "games/cards/klondike/saved_game.h"
#include "games/cards/shared/solitaire/table_tutorial.h"

namespace lumidor::klondike {
namespace {

constexpr PileId hearts = PileId::Foundation(Suit::HEARTS);

std::string Waste(const Round& round)
{
    return CardListToString(round.Waste());
}

// Looks up the pile where the card lies now, so a move has to be built anew after the table
// changes.
Move MoveOf(const Round& round, const char* card, PileId to)
{
    CardInfo info = ParseCards(card).front();
    return {round.Grab(info), round.table.PileOf(info).id, to};
}

TEST(KlondikeDeal, NumberOneIsAlwaysTheSame)
{
    EXPECT_EQ(Round(Difficulty::Easy, ShuffleNumbered(1)).table.ToString(),
              "Foundation1: \nFoundation2: \nFoundation3: \nFoundation4: \n"
              "Column1: 6S\n"
              "Column2: 9h 5C\n"
              "Column3: 6d jd 4C\n"
              "Column4: 2d 8c 5d AS\n"
              "Column5: 7s th 3s kd KC\n"
              "Column6: 7h ks 2h jc 2s 8D\n"
              "Column7: 5s qh 6h 4d qs tc 3D\n"
              "Stock: qd ac kh 3h 8s 2c td 5h js 3c jh ah 9s 4h 7c 6c 8h 9c ts ad 4s qc 9d 7d\n");
}

TEST(KlondikeRound, DrawsByDifficultyAndComesRoundInTheSameOrder)
{
    // The 24 stock cards take 24, 12 or 8 presses at one, two or three a time, and one press more
    // turns the waste over: 25, 13 and 9. That costs 5 points.
    for (auto [difficulty, first, presses] : {std::tuple{Difficulty::Easy, "QD", 25},
                                              {Difficulty::Medium, "QD AC", 13},
                                              {Difficulty::Hard, "QD AC KH", 9}}) {
        Round round(difficulty, ShuffleNumbered(1));
        round.score = 100;
        for (int i = 0; i < presses; ++i) round.PressStock();
        EXPECT_EQ(Waste(round), "");
        EXPECT_FALSE(round.CanUndo()) << "turning the waste over stands";
        EXPECT_EQ(round.score, 95);
        round.PressStock();
        EXPECT_EQ(Waste(round), first);
    }
}

TEST(KlondikeRound, UndoesAShortLastDrawExactly)
{
    Round round(Difficulty::Hard);
    // Five cards drawn by three come as 3 and then 2. Undo must put back just those 2, and the
    // first draw can then no longer be undone.
    round.table[bigPile].cards = ParseCards("2c 3c 4c 5c 6c");
    round.PressStock();
    round.PressStock();
    round.Undo();
    EXPECT_EQ(Waste(round), "2C 3C 4C");
    EXPECT_FALSE(round.CanUndo());
}

TEST(KlondikeRound, ATappedCardGoesHomeOrToTheFirstColumnThatTakesIt)
{
    Round round;
    LayColumns(round.table, {"9c 3S", "3C", "5d 2H", "4c KD QS", "", "7H", "4s 2D AS"});
    round.table[hearts].cards = ParseCards("AH");
    // 2H goes home although 3S would take it too. 2D fits the black 3S in the first column, KD
    // needs the empty fifth, 7H finds no black 8, and AH is home already.
    for (auto [card, expected] : {std::pair{"2H", "Foundation1"},
                                  {"2D", "Column1"},
                                  {"KD", "Column5"},
                                  {"7H", "none"},
                                  {"AH", "none"}}) {
        auto pile =
            round.GetFirstAvailablePosition(round.Grab(ParseCards(card)[0]), [](PileId) { return false; });
        EXPECT_EQ(pile ? pile->ToString() : "none", expected) << card;
    }
    // The predicate names piles to pass over. Without index 0 the column of 3S is out, and 3C in
    // the second takes the 2D.
    EXPECT_EQ(
        round.GetFirstAvailablePosition(ParseCards("2D AS"), [](PileId pile) { return pile.index == 0; }),
        PileId::Column(1));
    EXPECT_TRUE(round.Grab(ParseCards("9c")[0]).empty());
}

TEST(KlondikeRound, NoPointsAreMadeByGoingBackAndForth)
{
    Round round;
    LayColumns(round.table, {"2S"});
    round.table[bigPile].cards = ParseCards("ah");
    round.PressStock();
    round.MoveCards(MoveOf(round, "AH", hearts));
    round.Undo();
    EXPECT_EQ(std::pair(round.score, Waste(round)), std::pair(0, std::string("AH")));
    round.MoveCards(MoveOf(round, "AH", PileId::Column(0)));
    // The score is 15 after each trip home, so the way back to the column must take off what the
    // next trip adds.
    for (int i = 0; i < 3; ++i) {
        round.MoveCards(MoveOf(round, "AH", hearts));
        EXPECT_EQ(round.score, 15);
        round.MoveCards(MoveOf(round, "AH", PileId::Column(0)));
    }
}

TEST(KlondikeRound, EveryStepOfAGameCanBeSavedAndUndone)
{
    Round round(Difficulty::Hard, ShuffleNumbered(1));
    Random random(1);
    std::vector<Step> steps;
    PlayOut(round, random, &steps);
    // A step without a move stands for a press of the stock. Undo is tried on the loaded copy, so
    // that `round` itself plays on.
    for (auto& step : steps) {
        std::string before = round.table.ToString();
        if (step)
            round.MoveCards(*step);
        else
            round.PressStock();
        Round loaded = DeserializeState(SerializeState(round), Difficulty::Hard);
        ASSERT_EQ(loaded.table.ToString(), round.table.ToString());
        ASSERT_EQ(std::tie(loaded.lastMove, loaded.numMoves, loaded.loadedLevel),
                  std::tie(round.lastMove, round.numMoves, round.loadedLevel));
        if (!loaded.CanUndo()) continue;
        loaded.Undo();
        ASSERT_EQ(loaded.table.ToString(), before);
    }
}

TEST(KlondikeSavedGame, RefusesWhatCannotBePlayed)
{
    using Damage = void (*)(Round&);
    // Each entry breaks one rule: a second AH in place of QD, a number above king, a lost card, 25
    // dealt of 24, a spade among the hearts, a face-down card on top of a column, and a last move
    // whose KC does not lie where it went.
    for (Damage damage : std::initializer_list<Damage>{
             [](Round& round) {
                 round.table[bigPile].cards[0] = {ace, Suit::HEARTS};
             },
             [](Round& round) { round.table[bigPile].cards[0].number = 14; },
             [](Round& round) { round.table[bigPile].cards.pop_back(); },
             [](Round& round) { round.numDealt = 25; },
             [](Round& round) { round.table.Shift(1, PileId::Column(0), hearts); },
             [](Round& round) { round.table[PileId::Column(1)].cards.back().isRevealed = false; },
             [](Round& round) {
                 round.lastMove = RecordedMove{{ParseCards("KC"), PileId::Column(0), PileId::Column(1)}};
             },
         }) {
        Round round(Difficulty::Easy, ShuffleNumbered(1));
        damage(round);
        EXPECT_ANY_THROW(DeserializeState(SerializeState(round), Difficulty::Easy)) << round.ToString();
    }
}

}  // namespace
}  // namespace lumidor::klondike
