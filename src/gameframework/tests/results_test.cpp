/*
 * Puts results and top bars on a test canvas and checks what can be read and tapped there. Some
 * tests build a single screen in an empty object, while others start a game and let the host show
 * its result, so that points travel from the bar to the card and into the saved best scores.
 * Visible texts are gathered into one string to search in. Time is moved on by hand, because
 * buttons, praise and idleness depend on it.
 */
#include "gameframework/results/game_over.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/results/two_player_result.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/widgets/game_level.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/user_active_checker.h"
#include "models/global_ab_settings.h"
#include "models/temporal_highscores.h"
#include "platform/base/clock.h"
#include "platform/draw/text.h"
#include "services/service_settings.h"
#include "ui/text_check.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

struct Shown : HostTest {
    // Begins inactive so that a component can be added and filled before anything is seen. Tests
    // that don't call Show have to activate it themselves.
    SceneObject& screen = canvas->Add("Screen", {.anchor = Anchors::Fill, .active = false});

    // Ends each text with a bar, so separate letters can be searched for in a row, as in "G|R|Ö|".
    static std::string Texts()
    {
        std::string texts;
        for (auto& thing : WhatIsVisible())
            if (!thing.text.empty()) texts += thing.text + "|";
        return texts;
    }
};

TEST_F(Shown, TheFirstChoiceCounts)
{
    std::vector<bool> choices;
    auto& end = screen.With<GameOver>(GameOver::Kind::Success);
    end.Show({.id = "PUZZLE"}, Difficulty::Easy, [&](bool playAgain) { choices.push_back(playAgain); });
    app->RunFor(0.5);
    // The second tap repeats the choice and the third contradicts it. Only the first reaches the
    // callback.
    TapOn("New game");
    TapOn("New game");
    TapOn("Back to games");
    EXPECT_THAT(choices, ElementsAre(true));
}

TEST_F(Shown, LostWordIsSpelledAndMayBeReported)
{
    auto& end = screen.With<GameOver>(GameOver::Kind::Fail);
    struct Case {
        bool showsSolution, isAllowed, canReport;
        const char* endpoint = "http://127.0.0.1";
    };
    // The word is spelled in every case, even where the game doesn't show solutions. Reporting
    // needs more: the second case takes away that the word is allowed, the third that the solution
    // is shown, and either is enough to remove the offer.
    for (auto [showsSolution, isAllowed, canReport, endpoint] :
         {Case{true, true, true}, {true, false, false}, {false, true, false}, {true, true, false, ""}}) {
        ServiceSettings::Current().endpoint = endpoint;
        // The word is set before Show. The same screen serves all cases, so each Show also has to
        // undo what the last one left.
        end.SetCorrectWord("größe", "German", isAllowed);
        GameInfo game{.id = "WORDS", .showsSolution = showsSolution};
        end.Show(game, Difficulty::Easy, {});
        app->RunFor(0.5);
        // The search stops after Ö, so it doesn't matter how ß is written as a capital.
        EXPECT_NE(Texts().find("G|R|Ö|"), std::string::npos) << Texts();
        EXPECT_EQ(Texts().find("Report this word") != std::string::npos, canReport);
    }
    end.HideCorrectWord();
    EXPECT_EQ(Texts().find("G|R|Ö|"), std::string::npos);
}

TEST_F(Shown, PlacesFromOneToThree)
{
    auto& victory = screen.With<Victory>(ResultButtons{});
    screen.SetActive(true);
    // Whoever comes fourth is still called third. First place is asked for last, so the title must
    // also find its way back from there.
    for (auto [place, title] :
         {std::pair(2, "Second place!"), {3, "Third place!"}, {4, "Third place!"}, {1, "You won!"}}) {
        victory.SetPosition(place);
        app->RunFor(0.4);
        EXPECT_NE(Texts().find(title), std::string::npos) << place;
    }
}

TEST_F(Shown, AFinalScoreIsSeenOnceAndOnlyWhereItTellsTheWinner)
{
    AddGame<LevelControllerExt>({.id = "DUEL", .isTwoPlayer = true, .hasTwoPlayerScore = true});
    struct Case {
        std::optional<Player> winner;
        int red, blue;
        bool staysInBar, isOnCard;
    };
    // The card shows a score if it agrees with the outcome and the bar doesn't keep it. Red
    // winning 3 to 2 fits, as does a draw at 5 to 5. A win at 16 to 16, a win with 0 against 40,
    // or a draw at 2 to 1 would puzzle the players, so those are left out.
    for (auto [winner, red, blue, staysInBar, isOnCard] : {Case{Player::RED, 3, 2, false, true},
                                                           {Player::RED, 3, 2, true, false},
                                                           {Player::BLUE, 16, 16, false, false},
                                                           {Player::RED, 0, 40, false, false},
                                                           {std::nullopt, 5, 5, false, true},
                                                           {std::nullopt, 2, 1, false, false}}) {
        GlobalAbSettings::Instance().SetScoreOverGameOver(staysInBar ? 3 : 0);
        Start("DUEL");
        // Gives the turn to somebody, so that there is a mark which has to vanish at the end.
        host->ChangeTurn(Player::RED);
        app->RunFor(1);
        host->UpdateScore(Player::RED, red);
        host->UpdateScore(Player::BLUE, blue);
        // The host's own scores are cleared before the end. The card must still read 3 : 2, so it
        // can't depend on them.
        host->scores.Reset();
        if (winner)
            Game().GameFinished(*winner);
        else
            Game().GameFinished();
        // The result needs time to come up before its texts are read and its button is tapped.
        app->RunFor(1.5);
        EXPECT_EQ(Texts().find(Format("{0} : {1}|", red, blue)) != std::string::npos, isOnCard) << red;
        auto marks = FindThings([](auto& thing) { return thing.name == "Turn"; });
        EXPECT_TRUE(marks.empty() || !staysInBar) << "it is nobody's turn any more";
        TapOn("Back to games");
        app->RunFor(1);
    }
}

struct Continued : LevelControllerExt {
    // Static, because a test sets it before Start creates the game. It also outlives that game, so
    // a later start finds the last value unless it is set again.
    static inline double score = 0;
    static constexpr double atTheBeginning = 3;
    // A score of exactly 3 is where a new round begins, so only more than that counts as something
    // done.
    bool GameHasDoneSomething() override { return score > atTheBeginning; }
    void OnStart() override
    {
        LevelControllerExt::OnStart();
        // Puts the score into the bar at the start, the way a resumed round would.
        gameView()->UpdateScoreSingle(score);
    }
};

TEST_F(Shown, PraiseIsForBeatingAnOlderBestScore)
{
    AddGame<Continued>({.id = "SCORES", .hasSinglePlayerScoreWithHighScore = true});
    // Starts a round at one score and brings it to another, but doesn't end it. Ending is left to
    // isPraised, so a test can also leave the round halfway.
    auto play = [&](double from, double to) {
        Continued::score = from;
        Start("SCORES");
        app->RunFor(1);
        host->UpdateScoreSingle(to);
    };
    auto isPraised = [&] {
        host->ShowVictoryScreenSinglePlayer(GameFinishedState::SINGLE_GAME_OVER);
        app->RunFor(2);
        bool praised = IsSeen("Best of all time!");
        TapOn("Back to games");
        app->RunFor(1);
        return praised;
    };
    // The first 100 has no older best to beat, the second only equals it, and 150 beats it.
    for (auto [score, praised] : {std::pair(100., false), {100., false}, {150., true}}) {
        play(Continued::atTheBeginning, score);
        EXPECT_EQ(isPraised(), praised) << score;
    }
    // The 300 beats 150, but the game is left before any result. The next round resumes at 300 and
    // gains nothing more, and the praise that is still owed must come then.
    play(0, 300);
    TapOn("Close");
    app->RunFor(1);
    play(300, 300);
    EXPECT_TRUE(isPraised()) << "beaten before the game was left";
}

TEST_F(Shown, AStreakThatIsANewBestIsCelebratedWhenItsGameIsOver)
{
    AddGame<Continued>({.id = "STREAK", .hasStreakAsScore = true});
    Continued::score = 0;
    Start("STREAK");
    app->RunFor(1);
    Game().GameOverSuccess();
    // No frame has run since the end of the game, so the celebration must already have been put
    // into the bar.
    EXPECT_NE(host->ui.gameScore->object.FindObject("NewBest"), nullptr);
}

TEST_F(Shown, ARoundThatEndsAfterMidnightCountsForTheNewDay)
{
    GameInfo info{.id = "SCORES", .hasSinglePlayerScoreWithHighScore = true};
    AddGame<Continued>(info);
    Start("SCORES");
    app->RunFor(1);
    host->UpdateScoreSingle(70);
    // A whole day is added, so the date changes whatever the hour at which the test runs. The
    // points were made before that and must be saved under the new day.
    Clock::Advance(24 * 60 * 60);
    host->ShowVictoryScreenSinglePlayer(GameFinishedState::SINGLE_GAME_OVER);
    app->RunFor(2);
    EXPECT_EQ(LoadTemporalHighScores(info, host->difficulty).GetToday(), 70);
}

TEST_F(Shown, TextsFitInEveryLanguageOnEveryScreen)
{
    GameInfo game{.id = "76_HANGMAN", .gameIcon = "star", .hasStatistics = true};
    // Stored under the same game and difficulty that Show is given later, or the screens would
    // find no statistics to lay out.
    Statistics::SetStatistics(game.id, Difficulty::Medium,
                              {{"Win percentage", "91%"}, {"Average score", 123456}, {"Best streak", 42}});
    // Makes a function that builds one kind of result. The kind is copied into it, since the
    // parameter is gone by the time the function runs; the game is only referred to, as it lives
    // until the end of the test.
    auto gameOver = [&](GameOver::Kind kind) {
        return [&game, kind](SceneObject& screen) {
            auto& end = screen.With<GameOver>(kind);
            end.SetPlayTime(754);
            // Only this kind is given scores, and they are long ones, to see whether the widest
            // numbers still fit.
            if (kind == GameOver::Kind::WithScore)
                end.FillScores(999999, {999999, 999999, 999999}, {1, 1, 1});
            if (kind == GameOver::Kind::Fail) end.SetCorrectWord("extraordinary", "English", true);
            end.Show(game, Difficulty::Medium, {});
        };
    };
    ResultButtons buttons{[] {}, [] {}, [] {}};
    const std::function<void(SceneObject&)> screens[] = {
        gameOver(GameOver::Kind::Success),
        gameOver(GameOver::Kind::Fail),
        gameOver(GameOver::Kind::WithScore),
        [&](auto& screen) { screen.template With<Victory>(buttons).SetPosition(2); },
        [&](auto& screen) {
            // The word template is needed because auto makes the type of the screen depend on the
            // call.
            screen.template With<DefeatOrDraw>(DefeatOrDraw::Kind::Defeat, buttons).ShowScores(1000, 1000);
        },
        [&](auto& screen) { screen.template With<DefeatOrDraw>(DefeatOrDraw::Kind::Draw, buttons); },
        [&](auto& screen) { screen.template With<FriendVictory>(Player::BLUE, buttons); },
        [&](auto& screen) { screen.template With<GameOverExtraLife>().Show(true, {}); },
    };
    // Each screen gets an object of its own, is filled while inactive and is then shown for half a
    // second before its texts are measured. It is destroyed afterwards, so its texts aren't
    // measured again with the next.
    for (auto& build : screens) {
        auto& each = canvas->Add("Screen", {.anchor = Anchors::Fill, .active = false});
        build(each);
        each.SetActive(true);
        app->RunFor(0.5);
        EXPECT_THAT(CheckTexts(), testing::IsEmpty());
        each.Destroy();
    }
}

// --- the top bar ----------------------------------------------------------------------------------------

TEST(Scores, LongOnesAreCutShort)
{
    // Up to 999,999 a score is written in full. Above that the last three digits are dropped, not
    // rounded: 1,234,567 becomes 1,234K and not 1,235K.
    EXPECT_EQ(ScoreToString(4812), "4,812");
    EXPECT_EQ(ScoreToString(999999), "999,999");
    EXPECT_EQ(ScoreToString(1234567), "1,234K");
}

TEST_F(Shown, BestScoresAreBeatenOneByOne)
{
    AddGame<LevelControllerExt>({.id = "SCORES", .hasSinglePlayerScoreWithHighScore = true});
    Start("SCORES");
    app->RunFor(1);
    auto& score = *host->ui.gameScore;
    // Best scores of 100, 200 and 300 stand for today, this week and all time, each higher than
    // the last, so they can be passed one after another.
    score.InitHighScores(100, 200, 300);
    score.SetHighScore(100, GameScoreSinglePlayer::Period::Today, true, true);
    app->RunFor(0.5);
    // The object exists only while a celebration runs, so finding it is the test.
    auto celebrates = [&] { return score.object.FindObject("NewBest") != nullptr; };
    auto play = [&](double points, double best, GameScoreSinglePlayer::Period period) {
        score.SetScore(points);
        score.SetHighScore(best, period, false, true);
        app->RunFor(0.5);
    };
    using enum GameScoreSinglePlayer::Period;
    play(50, 100, Today);
    EXPECT_FALSE(celebrates());
    // Reaching 100 takes today's best, and the bar moves on to the week's 200. That is one
    // celebration, and it is gone four seconds later. At 120 no further best is reached, so
    // nothing new begins.
    play(100, 200, ThisWeek);
    EXPECT_TRUE(celebrates());
    app->RunFor(4);
    EXPECT_FALSE(celebrates());
    play(120, 200, ThisWeek);
    EXPECT_FALSE(celebrates()) << "once for each";
    play(300, 300, AllTime);
    EXPECT_TRUE(celebrates());
    app->RunFor(4);
    // The best of all time was already celebrated at 300. Raising it to 310 in the same round must
    // stay quiet.
    play(310, 310, AllTime);
    EXPECT_FALSE(celebrates());

    // InitHighScores begins anew, once from 0 and once from 50 as in a resumed round. Two points
    // more, 2 or 52, must then be celebrated although the best of all time was beaten before.
    for (double start : {0, 50}) {
        score.InitHighScores(start, start, start);
        score.SetScore(start);
        score.SetHighScore(start, AllTime, true, true);
        play(start + 2, start + 2, AllTime);
        EXPECT_TRUE(celebrates()) << "each start allows one more, whether new or resumed";
        app->RunFor(4);
    }
}

TEST_F(Shown, ScoreOfTwoPeopleStandsWhereTheGameWants)
{
    auto& score = screen.With<GameScorePvP>();
    screen.SetActive(true);
    // Sets up the score anew for each position and gives its height from the middle of the canvas.
    // A hidden score gives 0, which is what the check with counts set to false relies on.
    auto at = [&](LayoutPosition position, bool counts = true) {
        GameInfo game;
        game.hasTwoPlayerScore = counts;
        game.pvpScorePosition = position;
        score.Setup(game, Difficulty::Easy);
        app->RunFrame();
        auto* scores = screen.FindObject("Scores");
        return scores->IsActive() ? canvas->ToLocal(scores->Position()).y : 0;
    };
    EXPECT_GT(at(LayoutPosition::Top), 800);
    EXPECT_LT(at(LayoutPosition::Bottom), -800);
    EXPECT_FLOAT_EQ(at(LayoutPosition::Bottom, false), 0);
    // Lends the score to another parent and takes it back. It must then land at the top again as
    // if it had never been away.
    score.TemporarilyGiveNewParent(*canvas, Palette::paper);
    score.ResetParent();
    EXPECT_GT(at(LayoutPosition::Top), 800);
}

TEST_F(Shown, LevelTextTakesAColourAndGivesItBack)
{
    auto& level = screen.With<GameLevel>();
    screen.SetActive(true);
    level.SetLevel(7);
    auto& text = *screen.Child("Level")->Get<Text>();
    EXPECT_EQ(text.Get(), "Level 7");
    Tint before = text.tint;
    // Two colours are set in a row. The reset must bring back the one from before the first, so
    // the second call must not take coral for the original.
    level.SetTextColor(Palette::coral);
    level.SetTextColor(Palette::azure);
    app->RunFrame();
    EXPECT_EQ(text.tint, Palette::azure);
    level.ResetTextColor();
    EXPECT_EQ(text.tint, before);
}

// --- whether somebody plays -----------------------------------------------------------------------------

TEST_F(Shown, PlayerIsIdleTwoSecondsAfterTheLastTouch)
{
    UserActiveChecker user;
    // Asks once per frame until the time is over and returns the last answer, so the checker sees
    // the touches as they happen. It asks once before the first frame too, right after a press or
    // lift.
    auto isActiveAfter = [&](double seconds) {
        bool isActive = user.IsActive();
        for (double end = Clock::Real() + seconds; Clock::Real() < end; isActive = user.IsActive())
            app->RunFrame();
        return isActive;
    };
    EXPECT_TRUE(isActiveAfter(60)) << "who never touched anything";
    Input::Press(0, {100, 100});
    // Thirty seconds with the finger down are far more than the limit, so the two seconds can't be
    // counted from the press.
    EXPECT_TRUE(isActiveAfter(30)) << "a finger is down";
    Input::Lift(0);
    // After the lift, 1.9 seconds are still within the limit. The 0.2 that follow make 2.1, and
    // the player is idle.
    EXPECT_TRUE(isActiveAfter(1.9));
    EXPECT_FALSE(isActiveAfter(0.2));
}

}  // namespace
}  // namespace lumidor
