/*
 * Plays the game through drags and taps and then looks at what was saved. Most tests start from
 * one small board: StartWith serializes a state and starts the game from it, and Lines reads the
 * saved round back, so the checks pass through the saved form as well. Lines come in the order in
 * which they were committed, and a line that is drawn again moves to the end.
 */
#include "games/paths/flow/game.h"

#include "foundation/text/text_forms.h"
#include "games/paths/flow/controller.h"
#include "games/paths/flow/saved_game.h"
#include "games/paths/shared/tests/path_game_test.h"

namespace lumidor::flow {
namespace {

struct FlowGame : paths::PathGameTest {
    static constexpr const char *id = "92_FLOW", *key = "flow_Medium";

    FlowGame() { GameCatalog::Add(TheGame()); }
    void StartWith(FlowLevel level = FlowLevel::Parse("AaaaB CccAb EDcCb eddDB eeeeE"))
    {
        StateForDiff state;
        state.round = Round{std::move(level)};
        StartFrom(id, key, SerializeState(state));
    }
    // Throws if the saved board was damaged and therefore left out.
    Round SavedRound() { return DeserializeState(Saved(key)).round.value(); }
    std::string Lines()
    {
        return Join(SavedRound().lines, [](auto& line) { return paths::NamesOf(line.tiles); });
    }
};

TEST_F(FlowGame, ASloppyFingerSolvesEverySize)
{
    FlowLevelLoader loader({});
    int width = 5;
    // Each place is where the search for the next width begins, from 5 up to 11.
    for (int place : {0, 3000, 8000, 13000, 18000, 22000, 23000}) {
        while (loader.GetLevelSafe(place)->width() != width) ++place;
        auto& level = *loader.GetLevelSafe(place);
        StartWith(level);
        for (int piece = 0; piece < level.nPieces; ++piece) DrawSloppily(level.SolutionLine(piece));
        EXPECT_TRUE(SavedRound().IsComplete()) << level.ToString() << Lines();
        EXPECT_FALSE(Game().canTap());
        // Leaves the solved game before the next board is started.
        host->OnCloseButtonTapped();
        app->RunFor(1);
        ++width;
    }
}

TEST_F(FlowGame, LinesAreClosedCutContinuedAndStartedAnew)
{
    StartWith();
    // In turn: c2 lies next to the dot d2, so the line is closed; passing over c2 cuts that line,
    // and going back to c3 shortens the new one; b1 continues from the middle; d2 starts anew from
    // the other dot; b5 is neither a dot nor on a line, so nothing happens.
    for (auto [drawn, lines] : {std::pair{"a1 b1 b2 c2", "a1 b1 b2 c2 d2"},
                                {"d3 c3 c2 c3", "a1 b1 b2, d3 c3"},
                                {"b1 c1", "d3 c3, a1 b1 c1"},
                                {"d2 d1", "d3 c3, d2 d1"},
                                {"b5 c5", "d3 c3, d2 d1"}}) {
        Draw(drawn);
        EXPECT_EQ(Lines(), lines) << drawn;
    }
}

TEST_F(FlowGame, AHintedLineGoesOnlyWithARestart)
{
    StartWith();
    Draw("b3 b4 b5");
    Input::Press(1, {20, 20});  // a finger that only rests there
    TapOn("Hint");
    Input::Lift(1);
    // E has five tiles between its dots. Even with b5 covered it scores at least 8 - 1 = 7,
    // against 6 for A and C, so the hint is E's whatever the variant. It cuts D's line at b5.
    EXPECT_EQ(Lines(), "b3 b4, a3 a4 a5 b5 c5 d5 e5");
    Draw("a3 a4");
    Draw("b4 b5");
    // The hinted line stays as it was. D's line is taken up at b4, can't enter b5 and is committed
    // again, now last.
    EXPECT_EQ(Lines(), "a3 a4 a5 b5 c5 d5 e5, b3 b4");
    TapOn("Restart");
    EXPECT_EQ(Lines(), "");
    EXPECT_TRUE(Says("hints 1, used 1"));
}

TEST_F(FlowGame, AHintThatJoinsTheLastPairLeadsToTheNextLevel)
{
    StartWith();
    // Joins all pairs but E, which leaves the hint a single choice.
    for (auto line : {"a1 d1 d2", "e1 e4", "a2 c2 c3 d3", "b3 b4 d4"}) Draw(line);
    TapOn("Hint");
    app->RunFor(4);
    EXPECT_TRUE(Game().canTap() && IsSeen("Level 2"));
    EXPECT_EQ(Lines(), "");
    EXPECT_GE(SavedRound().level.width(), 6);
}

TEST_F(FlowGame, ASolvedBoardThatIsRestoredLeadsToTheNextLevel)
{
    StateForDiff state;
    auto& round = state.round.emplace(FlowLevel::Parse("AaaaB CccAb EDcCb eddDB eeeeE"));
    // These lines already end on their second dot, so Commit adds nothing.
    for (int piece = 0; piece < round.level.nPieces; ++piece) round.Commit(round.level.SolutionLine(piece));
    StartFrom(id, key, SerializeState(state));
    app->RunFor(4);
    EXPECT_TRUE(Says("level 2, hints 2"));
}

TEST_F(FlowGame, OnlyAnotherCurveBelowZeroResetsTheProgress)
{
    StartWith();
    Game<Flow>().SetDifficultyCurve(-2);
    TapOn("Hint");
    // Going by way of 5 and back to -2 keeps the used hint, as -2 was the last curve below zero.
    // With -1 the hints are back at 2.
    for (auto [curve, says] : {std::pair{5, "hints 1"}, {-2, "hints 1"}, {-1, "hints 2"}}) {
        Game<Flow>().SetDifficultyCurve(curve);
        EXPECT_TRUE(Says(says)) << curve;
    }
    EXPECT_EQ(SavedRound().level.difficulty,
              FlowLevelLoader({-1, Difficulty::Medium}).GetLevel(0, {}).difficulty);
}

TEST_F(FlowGame, AFingerThatStaysOnAWrongDotIsAnsweredWithAdvice)
{
    StartWith();
    Move({0, 0});
    // The finger goes from A's dot to a2, a dot of C, and trembles there by a tenth of a cell. The
    // advice may not show before frame 55 and must by the end.
    for (int frame = 0; frame < 90; ++frame) {
        EXPECT_FALSE(frame < 55 && Game().ToastIsShowing());
        Move({0.1f * float(frame % 2), 1});
    }
    EXPECT_TRUE(Game().ToastIsShowing());
}

TEST_F(FlowGame, EachDifficultyKeepsItsOwnBoard)
{
    StartWith();
    Draw("a1 b1");
    // Hard must not show the line drawn on Medium, and going back must bring it out again.
    for (auto difficulty : {Difficulty::Hard, Difficulty::Medium}) {
        Game()._forceDifficulty = difficulty;
        app->RunFor(0.1);
        EXPECT_EQ(Says("A a1 b1"), difficulty == Difficulty::Medium);
    }
}

}  // namespace
}  // namespace lumidor::flow
