/*
 * Checks the chess game's draw offers, granted undos, saved form and opening books, and the random
 * choices of Extra Hard. With sets one A/B value and leaves the others at -1, so a case shows the
 * effect of a single variant. The expected numbers follow the tables in variants.cpp and have to
 * change with them.
 */
#include <gmock/gmock.h>

#include "foundation/save/json.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/texts.h"
#include "games/chess/chess/draw_offer.h"
#include "games/chess/chess/saved_game.h"
#include "games/chess/shared/engine/opening_database.h"
#include "platform/base/random.h"

namespace lumidor::chess {
namespace {

using enum AbIndexes;

Variants With(AbIndexes index, int value)
{
    Variants variants;
    variants.values[int(index)] = value;
    return variants;
}

TEST(ChessDrawOffer, ComesAfterIdleMovesOrWithFewPieces)
{
    struct Case {
        std::string placement;
        int idleMoves;
        Variants variants;
        bool isOffered;
    };
    // The idle moves must exceed the threshold, not just reach it: by default 25 give no offer and
    // 26 do, and variant 0 lowers the threshold to 15, so 16 are enough. With few pieces the
    // default is -1, which 0 moves already exceed, while variant 13 makes it 10.
    for (auto [placement, idleMoves, variants, isOffered] : {
             Case{"4k3/8/8/8/8/8/8/R3K3", 25, {}, false},
             {"4k3/8/8/8/8/8/8/R3K3", 26, {}, true},
             {"4k3/8/8/8/8/8/8/R3K3", 16, With(DrawMoves, 0), true},
             {"2b1kb2/8/8/8/8/8/8/4K3", 0, {}, true},
             {"1n2k3/8/8/8/8/8/8/2B1KB2", 0, {}, true},
             {"2b1k3/8/8/8/8/8/8/1N2K1N1", 0, {}, false},
             {"4k3/8/8/8/8/8/8/4K3", 10, With(DrawFewPiecesMoves, 13), false},
             {"4k3/8/8/8/8/8/8/4K3", 11, With(DrawFewPiecesMoves, 13), true},
         }) {
        MoveRecord record{.movesSinceCapturedOrMovedPawn = idleMoves};
        EXPECT_EQ(ShouldOfferDraw(Board(placement + " w - - 0 1"), record, variants), isOffered)
            << placement << idleMoves;
    }
    // The latest state is what counts: 7 stands last and occurs three times, while the second
    // history ends with 2, which occurs only twice.
    EXPECT_TRUE(ShouldOfferDraw(Board(), {.stateHistory = {7, 1, 7, 2, 7}}, {}));
    EXPECT_FALSE(ShouldOfferDraw(Board(), {.stateHistory = {7, 7, 7, 2, 2}}, {}));
}

TEST(ChessUndos, AreGivenAfterEnoughMovesToWhoHasNone)
{
    struct Case {
        OverallProgressStateInf before;
        int variant;
        OverallProgressStateInf after;
    };
    // Without a grant the second number grows by 7, also for a player who still has an undo. At
    // the threshold an undo is given and the count returns to 0. Variant 9 has the largest int as
    // its threshold, so even 500 gives nothing.
    for (auto [progress, variant, after] : {Case{{0, 75}, -1, {1, 0}},
                                            {{0, 74}, -1, {0, 81}},
                                            {{1, 99}, -1, {1, 106}},
                                            {{0, 20}, 5, {1, 0}},
                                            {{0, 0}, 6, {1, 0}},
                                            {{0, 500}, 9, {0, 507}}}) {
        progress.ConsiderGrantingUndo(With(UndoGrant, variant));
        EXPECT_EQ(ToJson(progress), ToJson(after)) << variant;
    }
}

TEST(ExtraHard, DrawsDepthAndEngineByItsVariant)
{
    Random random(1);
    std::map<int, double> depths;
    double oldEngine = 0;
    for (int i = 0; i < 4000; ++i) {
        // Variant 4 weighs the depths 0.1, 0.1, 0.2 and 0.6. Variant 14 takes the old engine with
        // a chance of 0.05 * (14 - 5) = 0.45.
        depths[With(ExtraHardDifficulty, 4).SearchDepth(Difficulty::ExtraHard, random)] += 1 / 4000.;
        oldEngine += !With(ExtraHardUseOldEngine, 14).UseNewEngine(Difficulty::ExtraHard, random) / 4000.;
        ASSERT_EQ(With(ExtraHardDifficulty, 11).SearchDepth(Difficulty::ExtraHard, random), 4);
    }
    // Over 4000 draws the standard deviation of a share is at most about 0.008, so 0.025 leaves
    // room for three of them.
    for (auto [depth, share] : {std::pair{1, 0.1}, {2, 0.1}, {3, 0.2}, {4, 0.6}})
        EXPECT_NEAR(depths[depth], share, 0.025);
    EXPECT_NEAR(oldEngine, 0.45, 0.025);
}

TEST(ChessSave, KeepsItsFormAndTheLastThreeUndos)
{
    std::string text = SerializeState(
        Board(), {.lastMoveFrom = {4, 1}, .lastMoveTo = {4, 3}, .movesSinceCapturedOrMovedPawn = 9}, 2);
    EXPECT_EQ(text,
              R"({"fenString":"rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1","redPieces":16,)"
              R"("bluePieces":16,"numMoves":2,"lastMoveFrom":{"x":4,"y":1},"lastMoveTo":{"x":4,"y":3},)"
              R"("movesSinceCapturedOrMovedPawn":9})");
    // The placement can still be read, but it has 15 black pieces where the saved count says 16.
    EXPECT_ANY_THROW(DeserializeState(ReplaceFirst(text, "/pppppppp/", "/ppppppp1/")));

    GameHistory history{{1, ~0ull}};
    // numMoves runs from 0 to 4, so the three newest entries hold 2, 3 and 4, and the oldest one
    // kept has 2.
    for (int turns = 0; turns < 5; ++turns)
        history.prevStateForUndo.AddToBack(SerializeState(Board(), {}, turns));
    GameHistory loaded = DeserializeStateHistory(SerializeStateHistory(history));
    EXPECT_EQ(loaded.stateHistory, history.stateHistory);
    ASSERT_EQ(loaded.prevStateForUndo.Count(), 3);
    EXPECT_EQ(DeserializeState(loaded.prevStateForUndo[0]).numMoves, 2);
    EXPECT_ANY_THROW(DeserializeStateHistory(R"({"stateHistory":"","prevState":[""]})"));
}

TEST(OpeningBooks, AnswerTheUsualFirstMovesWithLegalOnes)
{
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::ExtraHard}) {
        auto book = LoadScriptableAsset<OpeningDatabase>(OpeningDatabase::ResourceName(difficulty));
        ASSERT_TRUE(book);
        for (auto first : {"e2e4", "d2d4", "c2c4", "g1f3"}) {
            Board board;
            board.MakeUserMove(first);
            // Ends the test if the book lacks the position, before the loop below uses what Find
            // returned.
            ASSERT_TRUE(book->Find(board.ZobristHash)) << first;
            for (auto& move : book->Find(board.ZobristHash)->moves)
                EXPECT_TRUE(board.IsLegalMove(board.GetMoveLenient(move.uci()))) << first << move.uci();
        }
    }
}

}  // namespace
}  // namespace lumidor::chess
