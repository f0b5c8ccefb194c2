/*
 * Tests the rules, the saved text and the counted lock without any screen. Position sets up small
 * tables by hand to ask a round single questions, such as where a card goes or how long a run may
 * be. Numbered deals serve where a whole deck is needed: for playing a solution, saving and
 * loading it, and damaging it.
 */
#include "games/cards/freecell/round.h"

#include <gtest/gtest.h>

#include "games/cards/freecell/deal.h"
#include "games/cards/freecell/making/solver.h"
#include "games/cards/freecell/saved_game.h"
#include "games/cards/freecell/toolbox/lock_counted.h"
#include "games/cards/shared/solitaire/table_tutorial.h"

namespace lumidor::freecell {
namespace {

// Stands for a table where no pile has to be left alone.
bool NoneLocked(PileId)
{
    return false;
}

// Each number in home is the highest card already home in that suit, in the order of the suit's
// value, hearts first: {1, 0, 0, 0} is just the ace of hearts. The table need not hold a whole
// deck, so it can't be saved and loaded.
Round Position(const std::vector<std::string_view>& columns, std::string_view cells = "",
               std::array<int, 4> home = {})
{
    Round round(strictRules);
    LayColumns(round.table, columns);
    for (int i = 0; CardInfo card : ParseCards(cells)) round.table[PileId::Cell(i++)].cards = {card};
    for (CardInfo card : NewDeck(true))
        if (card.number <= home[int(card.suit)])
            round.table[PileId::Foundation(card.suit)].cards.push_back(card);
    return round;
}

// The first four columns have seven cards and the others six, which is why column 7 lists only six
// here.
TEST(FreecellDeal, IsThePublishedOne)
{
    for (auto [number, column, cards] : {std::tuple{1, 0, "JD KD 2S 4C 3S 6D 6S"},
                                         {1, 3, "JC 5S QD QH TH QS 6H"},
                                         {1, 7, "5H 3H 3C 7S 7D TC"},
                                         {0, 0, "TH 6H TD 9D 7H AD 2S"},
                                         {11982, 0, "AH 3D KD JC 6C JD KC"},
                                         {11982, 7, "JS KS 3C 7C 7S 5H"}})
        EXPECT_EQ(CardListToString(Round({}, NumberedDeal(number)).table[PileId::Column(column)].cards),
                  cards);
}

// Piles are named from 1 here. The two goes home although the black three would take it, the six
// prefers the red seven to the empty first column, and the nine, without a red ten, gets that
// column. A card in a cell isn't offered another cell, hence none for the two of clubs.
TEST(FreecellRound, ATappedCardPrefersHomeThenAColumnThenAnEmptyOneThenACell)
{
    auto tap = [](const Round& round, const char* cards) {
        auto pile = round.GetFirstAvailablePosition(ParseCards(cards), NoneLocked);
        return pile ? pile->ToString() : "none";
    };
    Round roomy = Position({"", "3S", "KD 2H", "KC 6S", "QD 9C", "7H"}, "", {1, 0, 0, 0});
    EXPECT_EQ(tap(roomy, "2H"), "Foundation1");
    EXPECT_EQ(tap(roomy, "6S"), "Column6");
    EXPECT_EQ(tap(roomy, "9C"), "Column1");
    std::vector<std::string_view> full{"KS", "KH", "KD", "KC", "9S", "9H", "9D", "9C"};
    EXPECT_EQ(tap(Position(full, "2C"), "9S"), "Cell2");
    EXPECT_EQ(tap(Position(full, "2C"), "2C"), "none");
    EXPECT_EQ(tap(Position(full, "2C 3C 4C 5C"), "9S"), "none") << "the bonus cell is locked";
}

// Two of the four cells are empty, so 2 + 1 = 3 cards can move one by one, and the empty column
// doubles that to 6. When the run goes into that column itself, it can't help, and 3 is the limit.
// Unlocking the bonus cell raises this to 4.
TEST(FreecellRound, OnlyExtraHardLimitsTheSizeOfARun)
{
    Round round = Position({"", "KS", "KH", "KD", "KC", "9S", "9H", "9D"}, "2C 3C");
    EXPECT_FALSE(round.DraggingTooManyCards(6, PileId::Column(1)));
    EXPECT_TRUE(round.DraggingTooManyCards(7, {}));
    EXPECT_FALSE(round.DraggingTooManyCards(3, PileId::Column(0)));
    EXPECT_TRUE(round.DraggingTooManyCards(4, PileId::Column(0)));
    // Both runs have four cards and go to the empty column. The first leaves its own column empty,
    // which allows 3 * 2 = 6; the second leaves a king behind, so only 3 may move.
    for (auto [column, isLegal] : {std::pair{"8H 7S 6H 5S", true}, {"KD 8H 7S 6H 5S", false}})
        EXPECT_EQ(Position({"", column, "KH", "KS", "KC", "9S", "9H", "9D"}, "2C 3C")
                      .IsLegal({ParseCards("8H 7S 6H 5S"), PileId::Column(1), PileId::Column(0)}),
                  isLegal)
            << "a column that the run leaves empty counts";
    round.haveUnlockedExtraFreePile = true;
    EXPECT_FALSE(round.DraggingTooManyCards(4, PileId::Column(0)));
    round.rules = Rules::For(Difficulty::Hard);
    EXPECT_FALSE(round.DraggingTooManyCards(13, {}));
}

// A card goes only when no lower card of the other colour could still need it. The six of hearts
// waits until both black fours are home, so it stays in the first case and goes in the second. In
// the third, the two bares the three of hearts, but diamonds have their turn first.
TEST(FreecellRound, SendsHomeOnlyWhatIsSafeAndTakesTurnsBetweenSuits)
{
    auto plan = [](const Round& round, const Round::IsLocked& isLocked = NoneLocked) {
        CardList cards;
        for (auto& move : round.PlanAutoMoves(isLocked)) cards.push_back(move.movedCards.at(0));
        return CardListToString(cards);
    };
    EXPECT_EQ(plan(Position({"6H", "4C"}, "", {5, 5, 3, 3})), "4C");
    EXPECT_EQ(plan(Position({"6H", "4C"}, "4S", {5, 5, 3, 3})), "4C 4S 6H");
    EXPECT_EQ(plan(Position({"3H 2H", "4D"}, "", {1, 3, 2, 2})), "2H 4D 3H");
    EXPECT_EQ(plan(Position({"AH", "AD"}), [](PileId pile) { return pile == PileId::Column(0); }), "AD");
}

TEST(FreecellRound, ASolvedGameIsSavedAndUndoneToItsDeal)
{
    Round round(strictRules, NumberedDeal(617)), dealt = round;
    for (auto& move : Solve(NumberedDeal(617)).moves) {
        round.MoveCards(move);
        // Wherever the columns are in order, a copy is finished by the automatic moves alone. This
        // ties ColumnsAreInOrder to PlanAutoMoves: if one changes without the other, cards could
        // be left over.
        if (!round.ColumnsAreInOrder()) continue;
        Round finished = round;
        for (auto& automatic : round.PlanAutoMoves(NoneLocked)) finished.MoveCards(automatic);
        ASSERT_TRUE(finished.table.AllAreHome()) << "no card is stranded";
    }
    ASSERT_TRUE(round.table.AllAreHome());
    // A time too large for 32 bits, which would come back cut if it were read as a plain int.
    round.timeSoFarOnThisPuzzleMs = std::int64_t(1) << 40;
    round.loadedLevel = 617;

    Round loaded = DeserializeState(SerializeState(round), strictRules);
    EXPECT_EQ(loaded.ToString(), round.ToString());
    EXPECT_EQ(loaded.timeSoFarOnThisPuzzleMs, round.timeSoFarOnThisPuzzleMs);
    while (!loaded.lastMoves.empty()) loaded.Undo();
    EXPECT_EQ(loaded.table, dealt.table);
}

TEST(FreecellSavedGame, KeepsTheNewestMovesOfAVeryLongGame)
{
    Round round({}, NumberedDeal(1));
    PileId from = PileId::Column(0), to = PileId::Cell(0);
    // The six goes back and forth, so each move is legal. Of 10,001 moves the two oldest are
    // dropped, and loading still has to undo the other 9,999 from the final table.
    for (int i = 0; i < 10001; ++i, std::swap(from, to)) round.MoveCards({ParseCards("6S"), from, to});
    EXPECT_EQ(DeserializeState(SerializeState(round), {}).lastMoves.size(), 9999u);
}

TEST(FreecellSavedGame, RefusesWhatCannotBePlayed)
{
    using Damage = void (*)(Round&);
    // The element type is spelled out because each lambda has a type of its own, and only the
    // conversion to Damage makes them one list.
    for (Damage damage : std::initializer_list<Damage>{
             [](Round& round) { round.table[PileId::Column(0)].cards[0].number = 0; },
             [](Round& round) {
                 // Replaces the jack of diamonds, so that the ace of hearts is there twice and the
                 // jack not at all.
                 round.table[PileId::Column(0)].cards[0] = {ace, Suit::HEARTS};
             },
             [](Round& round) { round.table.Shift(2, PileId::Column(0), PileId::Cell(0)); },
             [](Round& round) { round.table.Shift(1, PileId::Column(0), PileId::Cell(4)); },
             [](Round& round) {
                 // The history says that the six went to a cell, but it still lies in its column,
                 // so undoing the move must fail.
                 round.lastMoves.push_back({ParseCards("6S"), PileId::Column(1), PileId::Cell(0)});
             },
             [](Round& round) { round = Round(Rules::For(Difficulty::Easy), NumberedDeal(1)); },
         }) {
        Round round({}, NumberedDeal(1));
        damage(round);
        EXPECT_ANY_THROW(DeserializeState(SerializeState(round), {}));
    }
}

// The count goes to 3 with both scoped locks, to 2 when early lets go, and to 1 at the end of the
// scope, where early must not let go again. The second RemoveLock finds 0 and leaves it there, so
// the count never turns negative.
TEST(LockCounted, OpensWhenAllWhoTookItHaveLetGo)
{
    LockCounted lock;
    lock.AddLock();
    {
        auto early = lock.GetScopedLock(), late = lock.GetScopedLock();
        early.Unlock();
        EXPECT_EQ(lock.Count(), 2);
    }
    EXPECT_TRUE(lock.Locked());
    for (int i = 0; i < 2; ++i) lock.RemoveLock();
    EXPECT_EQ(lock.Count(), 0);
}

}  // namespace
}  // namespace lumidor::freecell
