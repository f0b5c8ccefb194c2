/*
 * Plays the puzzle game through the running app with drags and taps, then checks the screen, the
 * board and the saved state. A test either starts with a puzzle from the collection or gives its
 * own as a position and a line of moves. The second way stores a prepared Medium state before the
 * app starts, so that the game finds it as the puzzle in progress. Expected numbers follow from
 * Medium's start at rating 700 with two hints.
 */
#include "games/chess/chess_puzzles/game.h"

#include "games/chess/chess_puzzles/controller.h"
#include "games/chess/chess_puzzles/making/solution.h"
#include "games/chess/shared/tests/board_test.h"

namespace lumidor::chess_puzzles {
namespace {

using testing::HasSubstr;

// The player has Black and mates in two.
constexpr auto mateInTwo = "4r1k1/4rppp/8/8/8/8/P4PPP/R5K1 w - - 0 1;a2a3 e7e1 a1e1 e8e1";

struct PuzzleGame : BoardTest {
    void Play(const char* text)
    {
        Line line = Line::Parse(text);
        // An id that tests can look for, to see whether the game has moved on to another puzzle.
        PuzzleCompact puzzle{.id = 900'000};
        puzzle.SetFen(line.start.ToString());
        for (MoveCode move : line.moves)
            for (int square : {GetFromSquare(move), GetToSquare(move)})
                puzzle.moves.push_back(std::uint8_t(square));
        StateForDiff state(GetSettings(Difficulty::Medium));
        state.BeginPuzzle(puzzle);
        // Has to be stored before Play() starts the game, which loads its state from here.
        Model("chess_puzz").Set("medium", state);
        Play();
    }
    void Play()
    {
        GameCatalog::Add(TheGame());
        Start("81_CHESSPUZZLE");
        app->RunFor(1.5);
    }
    StateForDiff Saved() { return Model("chess_puzz").Get<StateForDiff>("medium"); }
    // The second of running time lets the move and the reply to it take place before the test goes
    // on.
    void Answer(const std::string& move)
    {
        DragMove(move);
        app->RunFor(1);
    }
};

TEST_F(PuzzleGame, SolvingRaisesLevelStreakAndRatingAndLeadsToTheNext)
{
    Play();
    for (int level = 1; level <= 5; ++level) {
        auto moves = Saved().puzzle->Moves();
        // Even indices are the opponent's moves, which the game plays itself.
        for (std::size_t i = 1; i < moves.size(); i += 2)
            Answer(ConvertMoveToAlgebraicNotation(moves[i].from, moves[i].to));
        EXPECT_TRUE(IsSeen("Puzzle solved!"));
        TapOn("Next Puzzle");
        ExpectTheScreenShowsThePosition();
    }
    EXPECT_TRUE(IsSeen("Level 6"));
    EXPECT_TRUE(IsSeen("Current Streak: 5"));
    // Five answers at exactly the target time would give about 844, so this also demands points
    // for speed.
    EXPECT_GT(Saved().userRating, 850);
    // Two at the start, and a free one after the fifth solved puzzle.
    EXPECT_EQ(Saved().numHintsRemaining, 3);
    EXPECT_EQ(StateShared::Load().allSolvedPuzzles.size(), 5u);
}

TEST_F(PuzzleGame, AWrongMoveIsTakenBackAndCostsOnlyOnce)
{
    Play(mateInTwo);
    EXPECT_TRUE(IsSeen("Black to move"));
    std::string before = Fen();
    Answer("h7h6");
    EXPECT_TRUE(IsSeen("That's not it. Try again!"));
    Answer("e7e2");
    EXPECT_EQ(Fen(), before);
    ExpectTheScreenShowsThePosition();
    Answer("e7e1");
    Answer("e8e1");
    EXPECT_TRUE(IsSeen("Checkmate!"));
    // One loss of about 89.3 from 700. Neither the second wrong move nor the solution found
    // afterwards changes it.
    EXPECT_THAT(Game().DescribeState(), HasSubstr("level 1, rating 610, streak 0"));
}

TEST_F(PuzzleGame, AnyMateCounts)
{
    // The stored solution is d1d8, but e1e8 mates as well.
    Play("7k/1p4pp/8/8/8/8/6PP/3RR1K1 b - - 0 1;b7b6 d1d8");
    DragMove("e1e8");
    TapOn("Close");  // too late: it counts
    app->RunFor(1);
    EXPECT_EQ(Saved().level, 2);
    TapOn("PrevMove");
    TapOn("NextMove");
    // Stepping forward again shows the stored solution, with the rook on d8, and not the move that
    // was dragged.
    EXPECT_THAT(Fen(), HasSubstr("3R3k/"));
}

TEST_F(PuzzleGame, AHintIsPaidOnceAMoveAndTheSolutionShowsOneMoveAtATime)
{
    Play(mateInTwo);
    TapOn("Hint");
    TapOn("Hint");
    // Two taps on the same move cost one of the two hints.
    EXPECT_EQ(Saved().numHintsRemaining, 1);
    TapOn("Solution");
    app->RunFor(2.5);
    // The solution played e7e1 and the reply a1e1, then stopped before the player's second move.
    EXPECT_THAT(Game().DescribeState(), HasSubstr("move 3 of 4, next e8e1, failed"));
    TapOn("Hint");
    // A new move, so this hint is paid for again.
    EXPECT_EQ(Saved().numHintsRemaining, 0);
    EXPECT_EQ(Saved().numHintsUsedThisPuzzle, 2);
    TapOn("Solution");
    app->RunFor(1.5);
    EXPECT_TRUE(IsSeen("Checkmate!") && IsSeen("Puzzle solved!") && IsSeen("Next Puzzle"));
    EXPECT_FALSE(IsSeen("Black to move"));
    TapOn("Next Puzzle");
    EXPECT_EQ(Saved().numHintsUsedThisPuzzle, 0) << "they would lower the rating of the next one too";
}

TEST_F(PuzzleGame, MayGoOnByItself)
{
    Play(mateInTwo);
    Game<ChessPuzzles>().automaticallyJumpToNextPuzzle = true;
    Answer("e7e1");
    Answer("e8e1");
    app->RunFor(3);
    EXPECT_NE(Saved().puzzle->id, 900'000u);
    EXPECT_EQ(Saved().level, 2);
    EXPECT_TRUE(Game().canTap());
    ExpectTheScreenShowsThePosition();
}

TEST_F(PuzzleGame, AfterwardsOtherMovesCanBeTriedAndTakenBack)
{
    Play(mateInTwo);
    std::string first = Fen();
    Answer("e7e1");
    Answer("e8e1");
    std::string last = Fen();
    // The line has four moves, and the first is the opponent's opening move. Three steps back
    // reach the position the player was given, and a fourth isn't offered.
    for (int step = 0; step < 3; ++step) TapOn("PrevMove");
    EXPECT_EQ(Fen(), first);
    EXPECT_ANY_THROW(TapOn("PrevMove"));

    for (auto square : {"h7", "h5", "h2", "h4"}) QuickTap(square);  // the latter two while the pawn moves
    app->RunFor(1);
    EXPECT_ANY_THROW(TapOn("NextMove"));
    // Two steps back undo the two pawn moves. The three steps forward then follow the solution
    // again, so the tried moves are forgotten.
    for (auto step : {"PrevMove", "PrevMove", "NextMove", "NextMove", "NextMove"}) TapOn(step);
    EXPECT_EQ(Fen(), last);
    ExpectTheScreenShowsThePosition();
    // Trying moves after the solution earns nothing more.
    EXPECT_EQ(Saved().level, 2);
}

TEST_F(PuzzleGame, TouchesThatCameTooEarlyAreNotPlayedLater)
{
    Play("4r1k1/4rppp/8/8/8/8/P4PPP/R5K1 w - - 0 1;a2a3 h7h6");
    DragMove("h7h6");
    for (auto square : {"g7", "g5"}) QuickTap(square);  // before the reward
    app->RunFor(0.2);
    for (auto square : {"a3", "a4"}) QuickTap(square);
    app->RunFor(1);
    // The g-pawn is still on g7, so the early taps were dropped, while the later a3a4 was played.
    EXPECT_THAT(Fen(), HasSubstr("/4rpp1/7p/8/P7/"));
}

TEST_F(PuzzleGame, WithoutAnyReadableBucketThereIsStillAPuzzle)
{
    // From 700 the search covers buckets 46 to 94, all within this range, so the spare puzzle has
    // to step in.
    for (int number = 35; number < 100; ++number)
        Resources::Provide(Format("{0}_{1}", PuzzleBucket::resource, number), {});
    Play();
    Answer("d1d8");
    EXPECT_TRUE(IsSeen("Puzzle solved!"));
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("no puzzle found")));
}

TEST_F(PuzzleGame, ADamagedPuzzleCostsNeitherLevelNorRating)
{
    // The square 65536 doesn't fit a byte, so reading the puzzle fails while the counters beside
    // it are kept.
    Model("chess_puzz")
        .SetString("medium", R"({"level":40,"userRating":1200,"currentStreak":7,"numHintsRemaining":4,)"
                             R"("puzzle":{"id":900000,"moves":[65536]}})");
    Play();
    EXPECT_THAT(Game().DescribeState(), HasSubstr("level 40, rating 1200, streak 7, hints 4"));
    EXPECT_NE(Saved().puzzle->id, 900'000u);
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("error loading state file")));
}

TEST_F(PuzzleGame, ResultsInTheOlderFormAreTakenOver)
{
    Model("chess_puzz_shared")
        .SetString("allSolvedPuzzles", R"({"12":[{"timeTakenMs":5,"succeeded":true,"hintsUsed":1}]})");
    Play();
    // No puzzle was solved, so the packed text exists because results from the older key count as
    // unsaved.
    auto packed = DeserializeAllSolvedPuzzles(Model("chess_puzz_shared").GetString("allSolvedPuzzles64", ""));
    EXPECT_EQ(packed.value().at(12).at(0).ToString(), "[timeTaken:5ms succ:True, hints:1]");
}

}  // namespace
}  // namespace lumidor::chess_puzzles
