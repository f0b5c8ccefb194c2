/*
 * Plays saved positions by tapping and checks the described state, scores, statistics and tokens.
 * Each test builds on LastRound, so a few taps reach the end of the game. Resume stores the
 * position before it starts the game, which then continues from it. Expectations placed before a
 * RunFor look at the moment before the animations have played out.
 */
#include "games/party/five_dice/game.h"

#include "foundation/save/model.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "games/party/five_dice/controller.h"
#include "games/party/five_dice/saved_game.h"
#include "models/popups/popup_manager.h"

namespace lumidor::five_dice {
namespace {

using testing::HasSubstr;

struct FiveDiceGame : HostTest {
    // Each side has only the sixes open, and 45 points above them; RED has rolled three sixes.
    static YazyGameState LastRound()
    {
        YazyGameState state;
        // The sixth entry is the open box, and the 20 at the end is CHANCE. Three sixes add 18 to
        // the 45, which just reaches the 63 needed for the bonus.
        state.red = state.blue = {{3, 6, 9, 12, 15, {}, 0, 0, 0, 0, 0, 0, 20}};
        state.Roll({6, 2, 6, 1, 6}, false);
        return state;
    }
    void Resume(const YazyGameState& state, bool againstComputer)
    {
        Model(againstComputer ? "yatzy_Easy" : "yatzy_2p").SetString("state", SerializeState(state));
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = againstComputer;
        host->difficulty = Difficulty::Easy;
        Start("71_YAZY");
        app->RunFor(1);
        if (IsSeen("Continue")) TapOn("Continue");
        app->RunFor(1.5);
    }
    // Against the computer, after the third roll, without a free bonus roll.
    void ResumeWithTokens(int tokens)
    {
        auto& popups = PopupManager::Instance();
        AddPopup<BuyTokensPopupView>(popups.object);
        popups.Initialize();
        popups.AddPopupsContainer(popups.object);
        TokenManager::Instance().SetTokenCount(tokens);
        auto state = LastRound();
        // Without free rolls the extra one has to be paid for. Two more rolls of the same dice
        // then bring turns from 2 to 0, and the second sets isPlayingBonusRoll.
        state.numOfBonusRolls = 0;
        while (state.turns > 0) state.Roll(*state.rolledDices, true);
        Resume(state, true);
    }
    SceneObject& Find(const char* name) { return *Game().object.FindObject(name); }
};

TEST_F(FiveDiceGame, TwoPeopleResumeAndFinishAndTheBonusIsPaidOnce)
{
    Resume(LastRound(), false);
    EXPECT_THAT(Game().DescribeState(), HasSubstr("dice 6 2 6 1 6"));
    TapOn("RED_SIXES");
    // The point is fixed before the first tap, so the other three hit the same spot while the turn
    // is passing.
    Vec2 play = CanvasToScreen(PointToPress("PlayButton"));
    for (int tap = 0; tap < 4; ++tap) {
        Input::Press(0, play);
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.35);
    }
    app->RunFor(8);
    // Upper section, bonus and CHANCE make 118; a bonus paid twice would show here.
    EXPECT_EQ(Game().GetPlayerScore(Player::RED), 63 + 35 + 20);
    EXPECT_NEAR(std::abs(Find("Table").Turn()), 180, 0.01f);

    for (int roll = 0; roll < 3; ++roll) {
        TapOn("RollButton");
        app->RunFor(1);
    }
    EXPECT_FALSE(IsSeen("Extra roll"));
    TapOn("BLUE_SIXES");
    TapOn("PlayButton");
    EXPECT_EQ(Model("yatzy_2p").GetString("state", "none"), "") << "there is nothing left to play";
    app->RunFor(4);
    EXPECT_TRUE(IsSeen("Play again"));
}

TEST_F(FiveDiceGame, TheLastBoxCountsAtOnceWithItsBonus)
{
    auto state = LastRound();
    // BLUE's card is now full, so RED's choice ends the game. The save still loads, as RED has one
    // open box to BLUE's none.
    state.blue[Score::SIXES] = 0;
    Resume(state, true);
    TapOn("RED_SIXES");
    TapOn("PlayButton");
    // Read before more time is run, because the result must be recorded with the choice and not
    // after the animation.
    auto stats = Statistics::GetTwoPlayerStats("71_YAZY", Difficulty::Easy);
    EXPECT_EQ(stats.wins, 1) << "the app may be closed while the dice fly";
    EXPECT_EQ(stats.bestScore, 63 + 35 + 20);
    app->RunFor(2);
    EXPECT_FALSE(IsSeen("Play again")) << "the bonus is celebrated first";
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("Play again"));
}

TEST_F(FiveDiceGame, ABonusRollCostsATokenButNotWhileAllDiceAreHeld)
{
    ResumeWithTokens(2);
    // With five dice held CanRoll is false, so the first tap on the extra roll must change
    // nothing.
    for (auto* die : {"Die1", "Die2", "Die3", "Die4", "Die5"}) TapOn(die);
    TapOn("Extra roll");
    EXPECT_THAT(Game().DescribeState(), HasSubstr("bonus roll offered"));
    // Frees the fifth die, which alone is drawn anew; the expected text therefore stops after four
    // dice.
    TapOn("Die5");
    TapOn("Extra roll");
    EXPECT_THAT(Game().DescribeState(), HasSubstr("0 free bonus rolls, bonus roll taken\ndice 6 2 6 1 "));
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 1);
}

TEST_F(FiveDiceGame, WithoutATokenABonusRollCostsAVideo)
{
    ResumeWithTokens(0);
    // Without a token this tap must not roll yet; the roll comes after the video.
    TapOn("Extra roll");
    EXPECT_THAT(Game().DescribeState(), HasSubstr("bonus roll offered"));
    TapOn("Watch a video");
    app->RunFor(3);
    EXPECT_THAT(Game().DescribeState(), HasSubstr("0 free bonus rolls, bonus roll taken"));
    EXPECT_TRUE(Game().canTap());
}

TEST_F(FiveDiceGame, ATestPositionMayComeWhileTheDiceFly)
{
    Resume(LastRound(), true);
    TapOn("RED_SIXES");
    TapOn("PlayButton");
    // Swaps the state while the dice of the old choice are in the air. Two seconds later that
    // choice must have left no trace in the new state.
    Game<YazyController>().OnTestLevelChanged({LastRound()});
    app->RunFor(2);
    EXPECT_EQ(Game().DescribeState(), LastRound().ToString());
    EXPECT_TRUE(Game().canTap());
}

TEST_F(FiveDiceGame, TheButtonsStayAboveABanner)
{
    Resume(LastRound(), true);
    host->LayOutForBanner(260);
    app->RunFor(0.5);
    float bottom = Find("PlayButton").WorldRect().min.y;
    // The button's lower edge, in screen coordinates, must not fall below the 260 given to the
    // layout.
    EXPECT_GE(Camera::Main()->WorldToScreen({0, bottom, 0}).y, 260);
    TapOn("RED_SIXES");
    TapOn("PlayButton");
    EXPECT_THAT(Game().DescribeState(), HasSubstr("BLUE to play"));
}

}  // namespace
}  // namespace lumidor::five_dice
