/*
 * Plays the whole game through touches and compares the round, the statistics, the score and the
 * screen. Most tests build a round, save it as text into the model of the Extra Hard game and open
 * that game, so each start also passes through SerializeState and the checks of DeserializeState.
 * Touches and app->RunFor then drive the controller, and GetRound shows what became of them. The
 * last tests look at how deals are chosen and rated.
 */
#include "games/cards/freecell/game.h"

#include "foundation/text/texts.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tokens/token_manager.h"
#include "games/cards/freecell/controller.h"
#include "games/cards/freecell/deal.h"
#include "games/cards/freecell/making/solver.h"
#include "games/cards/freecell/saved_game.h"
#include "games/cards/shared/solitaire/table_tutorial.h"
#include "games/cards/shared/tests/solitaire_test.h"
#include "models/minigame_settings.h"

namespace lumidor::freecell {
namespace {

// Deal 1 as Debian's fc-solve plays it. From and to: columns are digits, cells are letters, h is home; the
// number of cards follows a v where a run goes into an empty column.
constexpr std::string_view outsideSolution =
    "5a 5b 5c 5d 5h b2 8b a8 7a b7 58 a5 85 6b 6a 6h 6h ah 8a 8h a2 8a 81 76 78 7h 3h ah ch 1h 4h 3a b3 4c "
    "4b d4 c7 b4 6d 6c 6b 6h c6 d6 2d 2h a2 d2 1c 1a 1d 1h 1h dh a2 b1 3d 3h 3a 3b 34 3h b6 13v2 a1 67 57 "
    "26v4 2b 2a 2h 13 25 21 2h dh 8h 7h 6h 7h 7h 42v4 4d 4h ch 6h bh 6h 2h 2h 3h 2h a4 d1 64 7c 7b 7a 7d 78 "
    "76 7h ch bh 4h ah dh 4h 2h 8h 3h 5h 4h 6h 1h 3h 1h 3h";

// Reads one move of the solution against the current round, so the moves before it must have been
// played. The source pile must hold a card, as its last one names the foundation for h. In 42v4
// the text from its fourth character on is the count, read as hexadecimal so that one letter can
// stand for ten or more.
Move MoveOf(const Round& round, std::string_view text)
{
    auto pileOf = [](char name) {
        return name >= 'a' ? PileId::Cell(name - 'a') : PileId::Column(name - '1');
    };
    const Pile& from = round.table[pileOf(text[0])];
    PileId to = text[1] == 'h' ? PileId::Foundation(from.cards.back().suit) : pileOf(text[1]);
    int count = text.size() > 2 ? std::stoi(std::string(text.substr(3)), nullptr, 16) : 1;
    // On a column that holds cards the run must continue its last card, so the ranks give the
    // count: a run ending in a six that goes onto a nine has 9 - 6 = 3 cards, the eight, seven and
    // six.
    if (auto top = round.table[to].PileEnd(); top && to.IsGamePile())
        count = top->number - from.cards.back().number;
    return {{from.cards.end() - count, from.cards.end()}, from.id, to};
}

struct Freecell : SolitaireTest {
    void OpenWith(Round round)
    {
        Model("freecell_ExtraHard").SetString("state", SerializeState(round));
        Open(TheGame(), Difficulty::ExtraHard);
    }
    // The given columns, and all other cards in the last one.
    void OpenWith(const std::vector<std::string_view>& columns)
    {
        // Takes at most seven columns, as the rest of the deck replaces whatever lies in the
        // eighth. Erasing the laid cards from a full deck keeps each card on the table once, which
        // loading checks.
        Round round(strictRules);
        LayColumns(round.table, columns);
        CardList rest = NewDeck(true);
        for (auto& pile : round.table.GamePiles())
            for (CardInfo card : pile.cards) std::erase(rest, card);
        round.table[PileId::Column(numColumns - 1)].cards = rest;
        OpenWith(round);
    }
    const Round& GetRound() { return Game<FreecellController>().GetRound(); }
    std::string Reported()
    {
        auto statistics = Statistics::GetStatistics(TheGame().info, Difficulty::ExtraHard);
        return statistics.at(0).ToString() + " " + statistics.at(1).ToString();
    }

    // A fresh list for each test, with -1 in all ten places; the tests of deals copy it and set
    // one place.
    std::vector<int> ab = std::vector(10, -1);
};

// The win must be in the statistics while cards are still on their way home, and the 15 seconds
// that follow must not count it again. After a new deal and a restart, one win stands against two
// games, hence 50%.
TEST_F(Freecell, AnOutsideSolutionPlayedByTouchesWins)
{
    // Automatic moves would put themselves at the end of lastMoves, where the played move is
    // looked up, and would take cards that the solution moves later.
    MinigameSettings::Instance().FreecellAutoMove = false;
    OpenWith(Round(strictRules, NumberedDeal(1)));
    for (auto& text : Split(outsideSolution, ' ')) {
        if (!Game().canTap()) break;  // the rest goes home by itself
        Move move = MoveOf(GetRound(), text);
        DragMove(move);
        ASSERT_EQ(GetRound().lastMoves.back(), move) << text;
    }
    EXPECT_FALSE(GetRound().table.AllAreHome());
    EXPECT_EQ(Reported(), "Boards solved:1 Percentage success:100%") << "the game may be left meanwhile";
    app->RunFor(15);
    EXPECT_EQ(Reported(), "Boards solved:1 Percentage success:100%");

    TapOn("New game");
    WaitUntilPlayable();
    app->RunFor(3);
    ExpectShown(GetRound().table);
    Game().DoRestart();
    EXPECT_EQ(Reported(), "Boards solved:1 Percentage success:50%");
}

// Tapping the nine bares the ace, and the ace and two of clubs go home for 10 points each, which
// makes 20. They don't add to numMoves. The first undo brings back the two and the second the ace,
// while the nine stays where the player put it. In between, nothing may go home again by itself.
TEST_F(Freecell, CardsGoHomeByThemselvesAndComeBackOneUndoAtATime)
{
    OpenWith({"AC 9H", "2C", "3C"});
    Game<FreecellController>().reachTargetPile = 10;
    TapOn("9H");
    app->RunFor(2);
    EXPECT_EQ(GetRound().table.HomeCount(Suit::CLUBS), 2) << "the three waits for the other aces";
    EXPECT_EQ(GetRound().numMoves, 1);
    EXPECT_EQ(host->scores.Get(Player::RED), 20);

    Vec2 undo = MiddleOf(Game<TableController>().undoButton->object);
    for (int i = 0; i < 2; ++i) TapAt(undo);
    app->RunFor(2);
    EXPECT_EQ(CardListToString(GetRound().table[PileId::Column(0)].cards), "AC");
    EXPECT_EQ(GetRound().numUndos, 2);
    EXPECT_EQ(host->scores.Get(Player::RED), 0);
    ExpectShown(GetRound().table);
}

TEST_F(Freecell, AWinCountsWithThePlayersLastMove)
{
    Round round(strictRules);
    for (CardInfo card : NewDeck(true)) round.table[PileId::Foundation(card.suit)].cards.push_back(card);
    // Cutting the pile after the jack leaves the queen and king for the column. This relies on the
    // deck listing each suit from the ace up.
    round.table[PileId::Foundation(Suit::SPADES)].cards.resize(jack);
    round.table[PileId::Column(0)].cards = ParseCards("QS KS");
    OpenWith(round);
    // The king can't go home before the queen below it, so the tap only moves it aside. That
    // already decides the game, and the win is expected before any time passes for the cards to
    // fly.
    TapOn("KS");
    EXPECT_EQ(Reported(), "Boards solved:1 Percentage success:100%");
    EXPECT_EQ(Model("freecell_ExtraHard").GetString("state", "?"), "");
    app->RunFor(5);
    EXPECT_TRUE(IsSeen("New game"));
    EXPECT_EQ(Reported(), "Boards solved:1 Percentage success:100%");
}

// Leaving the game must end the drag. Otherwise the finger, which is still down, could finish a
// move that the saved text doesn't contain.
TEST_F(Freecell, ACardThatIsHeldWhileTheGameIsLeftGoesBack)
{
    OpenWith({"AC 9H"});
    Input::Press(0, GripOf(View().GetCard({9, Suit::HEARTS}).object));
    app->RunFor(0.25);
    Game().OnClosingGame();  // by another finger: the game is saved before the move
    Input::Move(0, GripOf(View()[PileId::Column(1)].object));
    app->RunFrame();
    Input::Lift(0);
    app->RunFrame();
    EXPECT_EQ(GetRound().numMoves, 0);
}

// Once the nine is gone the ace is due to go home, but a finger takes hold of it first. Letting go
// makes no move, so the automatic moves have to be tried again then, or the ace would lie there
// until the next one.
TEST_F(Freecell, ACardThatWasHeldAtItsTurnGoesHomeOnceItIsPutBack)
{
    OpenWith({"AC 9H"});
    TapAt(GripOf(View().GetCard({9, Suit::HEARTS}).object));
    Vec2 grip = GripOf(View().GetCard({ace, Suit::CLUBS}).object);
    Input::Press(0, grip);
    app->RunFor(1);
    ASSERT_TRUE(Game<TableController>().IsDragging());
    Input::Lift(0);
    app->RunFor(1);
    EXPECT_EQ(GetRound().table.HomeCount(Suit::CLUBS), 1);
}

TEST_F(Freecell, WhereUndosAreLimitedEachButTheFirstCostsAVideo)
{
    OpenWith(Round(strictRules, NumberedDeal(1)));
    Game<FreecellController>().unlimitedUndos = false;
    // In deal 1 these are the last three cards of the first column, from the end inwards, so each
    // is free once the one before has left.
    for (auto card : {"6S", "6D", "3S"}) TapOn(card);
    for (int numUndos = 1; numUndos <= 3; ++numUndos) {
        TapOn("Undo");
        app->RunFor(2);
        EXPECT_EQ(GetRound().numUndos, numUndos);
        // Videos seen are one fewer than undos: 0, 1 and 2 after the first, second and third.
        EXPECT_EQ(std::ranges::count(menu->seen, "house ad"), numUndos - 1);
    }
    EXPECT_EQ(GetRound().table, Round(strictRules, NumberedDeal(1)).table);
}

TEST_F(Freecell, TheBonusCellIsPaidForAndLockedAgainWithTheNextDeal)
{
    TokenManager::Instance().SetTokenCount(1);
    OpenWith(Round(strictRules, NumberedDeal(1)));
    // Cells count from 0, so with four ordinary cells number 4 is the bonus cell. The move is
    // legal only after the token has been spent.
    Move move{ParseCards("6S"), PileId::Column(0), PileId::Cell(4)};
    TapOn("Unlock");
    app->RunFor(4);
    DragMove(move);
    EXPECT_EQ(GetRound().lastMoves, std::vector{move});
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 0);
    EXPECT_FALSE(IsSeen("Unlock"));
    Game().DoRestart();
    EXPECT_TRUE(IsSeen("Unlock"));
}

TEST_F(Freecell, NoCardIsLostInAStormOfTouches)
{
    // Without a bonus cell to pay for, and with aces near the top, so that cards go home meanwhile.
    Round round(strictRules, NumberedDeal(FreecellLevels::Load().value().LevelsOrdered().front().index));
    round.haveUnlockedExtraFreePile = true;
    OpenWith(round);
    // The second function saves and loads the round as it stands, which throws if a card is
    // missing or doubled, or if the history can't be undone.
    Storm([&] { return PlacesOnTheTable(); },
          [&] { DeserializeState(SerializeState(GetRound()), strictRules); });
    app->RunFor(5);
    EXPECT_GT(GetRound().numMoves, 3);
    ExpectShown(GetRound().table);
}

TEST_F(Freecell, TheLongestColumnStaysAboveTheButton)
{
    MinigameSettings::Instance().FreecellAutoMove = false;
    // The longest column there can be: seven cards are dealt to it at most, and if the seventh is
    // a king, a run down to the ace can grow on it, which makes 6 + 13 = 19 cards. Automatic moves
    // are off, as the ace would go home.
    OpenWith({"2C 3C 4C 5C 6C 7C KS QH JS TH 9S 8H 7S 6H 5S 4H 3S 2H AS"});
    ExpectAboveUndoButton(View().GetCard({ace, Suit::SPADES}).object, *Game<TableController>().undoButton);
}

TEST_F(Freecell, ARankOfALongColumnIsSmallOnlyWhileTheNextCardCoversIt)
{
    MinigameSettings::Instance().FreecellAutoMove = false;
    OpenWith({"2C 3C 4C 5C 6C 7C KS QH JS TH 9S 8H 7S 6H 5S 4H 3S 2H AS", "KC AD"});
    // Measures the rank as it appears on the table, so any scaling of the card counts too.
    auto heightOf = [&](const char* card) {
        return View().GetCard(ParseCards(card)[0]).properties.front.Child("Rank")->WorldRect().Size().y;
    };
    EXPECT_LT(heightOf("2H"), 0.99f * heightOf("AS"));
    Vec2 grip = GripOf(View().GetCard(ParseCards("AS")[0]).object);
    Input::Press(0, grip);
    app->RunFrame();
    Input::Move(0, grip + Vec2{300, 0});
    app->RunFrame();
    EXPECT_FLOAT_EQ(heightOf("2H"), heightOf("AS"));
    // Only the card right below the lifted ace is uncovered. The three is still covered by the two
    // and must stay small.
    EXPECT_LT(heightOf("3S"), 0.99f * heightOf("AS"));
    Input::Lift(0);

    TapOn("AD");
    app->RunFor(1);
    float atRest = heightOf("KC");
    TapAt(MiddleOf(Game<TableController>().undoButton->object));
    // Each check comes before its frame runs, so the first one sees the table right after the tap
    // on undo, with the ace still on its way back.
    for (int frame = 0; frame < 12; ++frame, app->RunFrame())
        EXPECT_FLOAT_EQ(heightOf("KC"), atRest) << "the ace only passes over it";
    EXPECT_EQ(GetRound().numUndos, 1);
}

TEST_F(Freecell, DrawsFromTheEasiestDealsByDifficultyAndWins)
{
    struct Case {
        Difficulty difficulty;
        int wins;
        AbIndexes index;
        int variant, poolSize, count, rank;
    };
    // Only the first element names its type; the compiler takes the list's type from it and builds
    // the others to match.
    for (auto [difficulty, wins, index, variant, poolSize, count, rank] : {
             Case{Difficulty::Easy, 0, Unused, -1, 600, 4, 0},
             {Difficulty::Easy, 1, EasyCandidates, 1, 800, 5, 0},
             {Difficulty::Medium, 2, Unused, -1, 1000, 6, 1},
             {Difficulty::Medium, 2, MediumCandidates, 3, 1000, 5, 0},
             {Difficulty::Medium, 1, EasierPool, 3, 560, 6, 1},
             {Difficulty::Hard, 0, EasierPool, 3, 600, 3, 2},
             {Difficulty::ExtraHard, 1, FirstWinsPool, 1, 900, 3, 2},
         }) {
        auto values = ab;
        // A case marked Unused writes the -1 that is there already, so it shows the choice without
        // any variant.
        values[int(index)] = variant;
        auto draw = LevelChooser().DrawFor({difficulty, values, wins});
        EXPECT_EQ(std::tuple(LevelChooser::PoolSize({difficulty, values, wins}, 1000), draw.count, draw.rank),
                  std::tuple(poolSize, count, rank));
    }
}

TEST_F(Freecell, TheFirstDealEverShowsAnAceAndIsRatedByTheSolver)
{
    EXPECT_EQ(FreecellLevels::Load().value().levels.size(), 9999u);
    LevelInf level = LevelChooser().LoadRandomLevel({Difficulty::Hard, ab, 0}).value().level;
    CardList deal = NumberedDeal(level.index);
    // Cards are dealt in rows across the columns, so the last eight of the deck are the ones that
    // lie open at the column ends.
    EXPECT_GT(std::ranges::count(std::span(deal).last(numColumns), ace, &CardInfo::number), 0);
    // The level file stores how many positions the solver visits. A change to the order of its
    // search makes these ratings differ, even if it still finds solutions.
    EXPECT_EQ(Solve(deal).numVisited, level.diff);
}

// A level file that can't be read must be logged, yet still leave a full deck on the table and a
// deal number for tracking.
TEST_F(Freecell, ADamagedLevelFileGivesARandomDeal)
{
    Resources::Provide("93_FREECELL/levels", {0, 0, 0, 0, 0});
    Open(TheGame(), Difficulty::Medium);
    EXPECT_FALSE(TakeErrors().empty());
    GetRound().table.CheckAllCardsGood();
    Json tracked;
    Game().FillTrackingInf(tracked);
    EXPECT_THAT(ToJson(tracked), testing::HasSubstr("\"deck_id\":9999,"));
}

}  // namespace
}  // namespace lumidor::freecell
