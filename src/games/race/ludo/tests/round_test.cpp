/*
 * Checks the rules, the dice, the computer's scores and the saved text without a scene. Moves and
 * scores are tables of cases, each played on a fresh round. Odds are measured as shares of many
 * rolls from a seeded Random, and saving is tried at each move of a whole game. Squares are given
 * along each side's own path, so the same square has two numbers: RED's is 26 more than BLUE's,
 * less 52 past the end of the ring.
 */
#include <gmock/gmock.h>

#include "foundation/tests/report_lines.h"
#include "games/race/ludo/geometry.h"
#include "games/race/ludo/saved_game.h"
#include "games/race/ludo/tests/match.h"

namespace lumidor::ludo {
namespace {

using enum Player;
constexpr std::array inYard{yard, yard, yard, yard};

Variants With(std::vector<std::pair<int, int>> set)
{
    Variants variants;
    for (auto [index, value] : set) variants.values.at(index) = value;
    return variants;
}

// Measures how often roll() gives the value. With 4000 rolls, a share of 1/6 has a standard
// deviation of about 0.006, so the tolerances of 0.02 and 0.025 used below leave room for chance.
template<class Roll>
double ShareOf(int value, Roll roll)
{
    constexpr int rolls = 4000;
    int count = 0;
    for (int i = 0; i < rolls; ++i) count += roll() == value;
    return double(count) / rolls;
}

TEST(Ludo, EachPathLeadsFromNeighbourToNeighbourAndEndsAtHome)
{
    for (Player side : sides) {
        auto board = Board::Of({0, yard, yard, yard}, {0, yard, yard, yard});
        // Holds the squares after the start, so way[0] has index 1.
        auto way = board.Way({side, 0}, pathLength - 1);
        ASSERT_TRUE(way.back().isFinal());
        for (int index = 1; index < pathLength; ++index) {
            EXPECT_EQ(way[index - 1].GetIdx(side), index);
            // A diagonal step of about 1.41 cells passes, a jump over a cell doesn't.
            EXPECT_LT(Distance(PlaceOf(way[index - 1]), PlaceOf(Slot::OnPath(side, index - 1))),
                      1.5f * cellSize)
                << index;
        }
        EXPECT_EQ(way.back().GetIdx(PlayerMethods::Invert(side)), -1);
        // With the home stretch shut, a piece keeps circling, and a full ring of steps leads back
        // to its start.
        board.AllowPlayerToWin(side, false);
        EXPECT_EQ(board.GetSlotAfterMove({side, 0}, ringLength), Slot::OnPath(side, 0));
    }
}

TEST(Ludo, SquaresPiecesAndMovesHaveTextsForTheLog)
{
    auto board = Board::Of({50, yard, yard, yard}, {home, yard, yard, yard});
    EXPECT_EQ(board.ToString({RED, 0}, true), "[Red1 l:0 i:1 @(Slot50 idxR:50 idxB:24 c:0 f:0 b:1)]");
    EXPECT_EQ(board.SlotOf({BLUE, 0})->ToString(), "(Slot63 idxR:-1 idxB:56 c:1 f:1 b:0)");
    EXPECT_EQ((MoveInf{{BLUE, 1}, 5000, false, true}.ToString(board)),
              "[p:[Blue2 l:1 i:0 @], v:5000, w:False, t:True]");
}

TEST(Ludo, MovesCapturesAndRollsAgain)
{
    struct Case {
        int red, roll;
        std::array<int, 4> blue;
        const char* after;  // none: it can't move
        bool rollsAgain = false;
    };
    for (auto [red, roll, blue, after, rollsAgain] : {
             // BLUE's 26 is RED's 0, yet nobody is captured there. In the third case both pieces
             // on 30 (RED's 4) go back, while the one on 29 is merely passed. Reaching home by a 3
             // gives no further roll, and one step too many is no move.
             Case{yard, 5, inYard, nullptr},
             Case{yard, 6, {26, yard, yard, yard}, "RED 0 yard yard yard\nBLUE 26 yard yard yard", true},
             Case{1, 3, {30, 30, 29, yard}, "RED 4 yard yard yard\nBLUE yard yard 29 yard", true},
             Case{5, 3, {34, yard, yard, yard}, "RED 8 yard yard yard\nBLUE 34 yard yard yard"},  // a star
             Case{home - 3, 3, inYard, "RED home yard yard yard\nBLUE yard yard yard yard"},
             Case{home - 3, 4, inYard, nullptr},
         }) {
        Round round{Board::Of({red, yard, yard, yard}, blue)};
        // Starting at 1 tells the outcomes apart: a six makes it 2, another roll clears it.
        round.sequenceOf6 = 1;
        round.NoteRoll(roll);
        ASSERT_EQ(round.Movable().empty(), !after) << red;
        if (!after) continue;
        round.NotePieceSelected(Piece{RED, 0});
        EXPECT_EQ(round.MovePiece(), rollsAgain) << red;
        EXPECT_EQ(round.board.ToString(), after);
        EXPECT_EQ(round.sequenceOf6, roll == six ? 2 : 0);
    }
}

TEST(Ludo, TheDieIsFairUnlessASideIsStuckOrAVariantHelps)
{
    Random random(1);
    auto person = [&](DiceOdds odds, Round round) {
        return [=, &random] {
            // Lets each roll start from the same round, whatever the roll before wrote into its
            // copy.
            Round copy = round;
            return odds.RollForPerson(copy, random);
        };
    };
    Round onItsWay{Board::Of({1, yard, yard, yard}, {30, yard, yard, yard})};
    for (int value = 1; value <= six; ++value)
        EXPECT_NEAR(ShareOf(value, person({}, onItsWay)), 1 / 6., 0.02) << value;
    // The 5/6 of fair rolls without a six get another chance of 0.35: 1 - 0.833 * 0.65 = 0.458.
    // After five turns without one, that chance is 0.5, which gives 0.583.
    EXPECT_NEAR(ShareOf(six, person({}, {})), 1 - 5 / 6. * (1 - 0.35), 0.025);
    EXPECT_NEAR(ShareOf(six, person({}, {.turnsWithout6Red = 5})), 1 - 5 / 6. * (1 - 0.5), 0.025);
    EXPECT_NEAR(
        ShareOf(six,
                [&] { return ComputerPlayer({}).GetBotMoveFixed({.currentPlayer = BLUE}, random).value; }),
        0.35, 0.025);

    DiceOdds easy{With({{GoodValue, 14}}), Difficulty::Easy};
    // A 3 captures here. Fair rolls give it in 1/6, and a fifth of four other values turn into it:
    // 0.167 + 0.133 = 0.3.
    EXPECT_NEAR(ShareOf(3, person(easy, onItsWay)), 1 / 6. + 4 / 6. * 0.2, 0.025);
    easy.variants = With({{SixForBothFourToWin, 8}});
    EXPECT_NEAR(ShareOf(six, person(easy, onItsWay)), 1 - 5 / 6. * (1 - 0.096), 0.025);
    // The piece on 1 could capture by a 3, yet only the 5 that brings the other one home is
    // listed.
    EXPECT_THAT(easy.GoodValues({Board::Of({1, home - 5, yard, yard}, {30, yard, yard, yard})}),
                testing::ElementsAre(5));
    EXPECT_EQ((DiceOdds{.difficulty = Difficulty::Hard}).GetOddsForAbVal(10, GoodValueOnHard), 0);
}

TEST(Ludo, ComputerScoresMoves)
{
    struct Case {
        int blue, roll, red;  // along their own paths
        float four, one;
    };
    for (auto [blue, roll, red, four, one] : {
             Case{home - 2, 2, yard, 3000, 10000},
             Case{1, 3, 30, 5000, 5000},
             Case{yard, 6, yard, 4000 + 200, 20},
             Case{8, 2, yard, -50 + 10, -8 + 10},  // leaves a star
             Case{10, 2, 33, 41 - 9 + 12, 12},     // escapes from a piece three squares behind
             Case{1, 2, 32, 2 * 4 + 10 + 3, 3},    // comes within three squares of one
             Case{1, 4, 29, -250 + 5, 5},          // passes one
             Case{52, 1, yard, -100 + 53, -100 + 53},
         }) {
        // BLUE's 10 is square 36, three ahead of RED's 33. The expected sums keep their terms
        // apart: in 41 - 9 + 12, the 12 is the index reached by 10 + 2.
        Round round{Board::Of({red, yard, yard, yard}, {blue, yard, yard, yard}), BLUE};
        EXPECT_FLOAT_EQ(ScoreMove(round, {BLUE, 0}, roll, true).value, four) << blue;
        EXPECT_FLOAT_EQ(ScoreMove(round, {BLUE, 0}, roll, false).value, one) << blue;
    }

    Random random(1);
    // A 3 can move three pieces, and the first one captures, as 1 + 3 + 26 = 30. Easy is to pick
    // it in only 44 of 100 choices.
    Round choice{Board::Of({30, yard, yard, yard}, {1, 20, 40, yard}), BLUE};
    ComputerPlayer easy({.difficulty = Difficulty::Easy, .requireFourToEndToWin = false});
    EXPECT_NEAR(
        ShareOf(0, [&] { return easy.GetBotMoveFixedInternal(choice, 3, false, random).piece.index; }), 0.44,
        0.025);
}

TEST(Ludo, EveryMoveOfAGameIsSavedAndRollsThatCannotBePlayedPassTheTurn)
{
    Random random(2);
    // Compares in the middle of a move, when the moving piece and its start square are saved too.
    PlayAgainstChance({}, random,
                      [](const Round& round) { ASSERT_EQ(DeserializeState(SerializeState(round)), round); });

    Round stuck{.currentPlayer = BLUE,
                .stage = TurnStage::PlayerMoving,
                .lastDiceRoll = 3,
                .currentMovingPiece = Piece{BLUE, 0}};
    // A 3 can't bring the piece out, so loading hands the turn to RED, and the result equals a new
    // round.
    EXPECT_EQ(DeserializeState(SerializeState(stuck)), Round());
    // A six could bring it out, but the third in a row isn't played.
    stuck.lastDiceRoll = six;
    stuck.sequenceOf6 = 3;
    EXPECT_EQ(DeserializeState(SerializeState(stuck)), Round());
    // This round takes 162 bits, or 27 characters, so 20 characters break off within the pieces.
    EXPECT_ANY_THROW(DeserializeState(SerializeState({}).substr(0, 20)));
    // 'A' is 0 in base64. The fields before the pieces accept that, but the count of pieces must
    // be 4.
    EXPECT_ANY_THROW(DeserializeState(std::string(30, 'A')));
}

TEST(Ludo, ASavedMoveWithABadStartSquareKeepsTheBoardAndRollsAgain)
{
    ReportLines log;
    Round round{Board::Of({7, yard, yard, yard}, {3, yard, yard, yard})}, moving = round;
    moving.NoteRoll(2);
    moving.NotePieceSelected(Piece{RED, 0});
    std::string text = SerializeState(moving);
    // 82 bits come before the piece's 3 and the start square's 8, so character 15 (bits 90 to 95)
    // holds the end of the square and the first three bits of the piece count. 'n' is 39, binary
    // 100111: the low 111 goes to the square, and the 100 keeps the count at 4.
    text[15] = 'n';  // sets the top three bits of the start square
    EXPECT_EQ(DeserializeState(text), round);
}

}  // namespace

}  // namespace lumidor::ludo
