/*
 * Plays rounds through the host as a player would: small games go into the catalogue, are started
 * by id and are steered by taps on named buttons while time runs on. The games count how often
 * they are made, left and restarted in static counters, because their controllers are often gone
 * when a test asks; the fixture sets these to zero. A round leads from a start, through a moment
 * without input, to a result, and then to another round or the menu. What counts is read from the
 * host, the notes of the menu and the stored statistics. The waits are part of the tests, since
 * input, pauses and results all depend on time passed.
 */
#include "gameframework/high_scores.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "models/minigame_settings.h"
#include "models/temporal_highscores.h"
#include "platform/input/focus.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

struct Puzzle : LevelControllerExt {
    static inline int made = 0, exits = 0, restarts = 0;
    Puzzle() { ++made; }
    void GameIsAboutToExit() override { ++exits; }
};
// CanRestart lets the host begin a new round with the same controller. Restart only counts, so
// whatever else is fresh after a restart was reset by the host or the base.
struct RestartingPuzzle : Puzzle {
    bool CanRestart() override { return true; }
    void Restart() override { ++restarts; }
    void OnStart() override
    {
        Puzzle::OnStart();
        ActivateRestartButton();
    }
};

// Sets points and the turn within Restart itself. Clearing done by the host after that call would
// wipe them out.
struct DuelOpenedByBlue : RestartingPuzzle {
    void Restart() override
    {
        UpdatePlayerScore(Player::BLUE, 3);
        ShowTurn(Player::BLUE);
    }
};

struct PuzzleWithDetails : Puzzle {
    bool showsDetail = true;
    // True means that the key was used up. The exchange gives that answer once, so the next key
    // goes on to the host.
    bool OnBackKey() override { return std::exchange(showsDetail, false); }
};

struct HostOfGames : HostTest {
    HostOfGames()
    {
        Puzzle::made = Puzzle::exits = Puzzle::restarts = 0;
        AddGame<Puzzle>({.id = "PUZZLE"});
        AddGame<RestartingPuzzle>({.id = "RESTARTING"});
    }
    // Half a second passes between key down and key up, which counts towards the delays that tests
    // check around it.
    void PressBack()
    {
        Input::KeyDown(Key::Back);
        app->RunFor(0.5);
        Input::KeyUp(Key::Back);
    }
};

TEST_F(HostOfGames, TakesInputHalfASecondAfterTheStart)
{
    // Start lets 0.1 seconds pass, which is too early for input; after 0.6 in all the game takes
    // it.
    Start("PUZZLE");
    EXPECT_FALSE(Game().canTap());
    EXPECT_EQ(host->WhatBlocksPlaying(), "the game is not initialised");
    app->RunFor(0.5);
    EXPECT_TRUE(Game().canTap());
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

TEST_F(HostOfGames, PlaysAgainInPlaceWhereTheGameCan)
{
    // The first game is made once and restarted once. The second can't restart, so it is made
    // twice.
    for (auto [id, made, restarts] : {std::tuple{"RESTARTING", 1, 1}, {"PUZZLE", 2, 0}}) {
        Puzzle::made = Puzzle::restarts = 0;
        Start(id);
        app->RunFor(1);
        // Leaves the computer's turn standing, so that the check after the new round shows that
        // the host has cleared it.
        host->ChangeTurn(Player::BLUE);
        EXPECT_EQ(host->WhatBlocksPlaying(), "it is the computer's turn") << id;
        Game().GameFinished(Player::RED);
        Game().GameFinished(Player::BLUE);  // changes nothing any more
        app->RunFor(1);
        TapOn("Play again");
        app->RunFor(1);
        EXPECT_EQ(Puzzle::made, made) << id;
        EXPECT_EQ(Puzzle::restarts, restarts) << id;
        EXPECT_EQ(host->WhatBlocksPlaying(), "") << id;
        TapOn("Close");
    }
}

TEST_F(HostOfGames, ARestartedGameMayBeginWithTheComputersTurnAndWithPoints)
{
    AddGame<DuelOpenedByBlue>({.id = "DUEL", .isTwoPlayer = true, .hasTwoPlayerScore = true});
    host->playingAgainstBot = true;
    Start("DUEL");
    app->RunFor(1);
    TapOn("Restart");  // in the top bar
    TapOn("Restart");  // and the answer
    // The turn and the points set in Restart have to outlast the host's own preparation of the
    // round.
    EXPECT_EQ(host->WhatBlocksPlaying(), "it is the computer's turn");
    EXPECT_EQ(host->scores.Get(Player::BLUE), 3);
}

TEST_F(HostOfGames, AGameWithAScoreForTwoCountsAsPlayed)
{
    AddGame<Puzzle>({.id = "DUEL", .isTwoPlayer = true, .hasTwoPlayerScore = true});
    EXPECT_FALSE(MinigameSettings::PlayedAlready("DUEL"));
    Start("DUEL");
    // No point is scored and no result is given: a game counts as played soon after its start.
    app->RunFor(0.2);
    EXPECT_TRUE(MinigameSettings::PlayedAlready("DUEL"));
}

TEST_F(HostOfGames, LeavesForTheMenu)
{
    Start("PUZZLE");
    // The Ref turns false when the game is destroyed, so it can still be asked after the game has
    // gone.
    Ref<SceneObject> game = host->CurrentGame();
    // The finger lifts about 0.15 seconds after the start, when the game takes no input yet.
    TapOn("Close");
    EXPECT_TRUE(game) << "a game that has not begun can't be left";
    app->RunFor(0.5);
    // Belongs to this game only; the second start looks for it in vain.
    host->ActivateStatisticsButton([] {});
    TapOn("Close");
    EXPECT_FALSE(game);
    EXPECT_EQ(Puzzle::exits, 1);
    EXPECT_EQ(menu->seen.back(), "home");
    Start("PUZZLE");
    EXPECT_FALSE(IsSeen("Statistics")) << "the buttons of a game go with it";
}

TEST_F(HostOfGames, ShowsNoResultOfAGameThatWasLeftBeforeIt)
{
    Start("PUZZLE");
    app->RunFor(1);
    Game().GameOverFail();
    // The result is still on its way when the player leaves. The two seconds in the next game are
    // there for it to turn up by mistake.
    host->Exit();
    app->RunFor(0.1);
    Start("RESTARTING");
    app->RunFor(2);
    EXPECT_FALSE(IsSeen("Play again"));
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

TEST_F(HostOfGames, UnknownGameLeadsBackToTheMenu)
{
    Start("NOWHERE");
    EXPECT_THAT(menu->seen, Contains("home"));
    // The cover has to be taken off again even though no game came up, or the menu would stay
    // hidden.
    EXPECT_EQ(menu->seen.back(), "uncover");
}

TEST_F(HostOfGames, TwoPeopleLeaveByTwoTapsOrAHold)
{
    AddGame<Puzzle>({.id = "TABLE", .isTwoPlayer = true});
    host->playingAgainstBot = false;
    // TapOn would add 0.4 seconds after each tap and blur the pauses measured here, so the finger
    // is moved by hand.
    auto tap = [&] {
        Input::Press(0, CanvasToScreen({96, 120}));
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.05);
    };
    // The limit between two taps lies between these pauses: after 1.8 seconds the second tap still
    // leaves, after 2.1 it doesn't. The game of the second case keeps running and is the one that
    // the hold below ends, with the finger still down.
    for (auto [pause, leaves] : {std::pair{1.8, true}, {2.1, false}}) {
        Start("TABLE");
        app->RunFor(3);
        tap();
        EXPECT_TRUE(host->CurrentGame());
        app->RunFor(pause);
        tap();
        EXPECT_EQ(host->CurrentGame() == nullptr, leaves) << pause;
    }
    Input::Press(0, CanvasToScreen({96, 120}));
    app->RunFor(1.1);
    EXPECT_FALSE(host->CurrentGame());
    Input::Lift(0);
}

TEST_F(HostOfGames, AfterAGameOfTwoPeopleTheBackButtonIsThere)
{
    AddGame<Puzzle>({.id = "DUEL", .isTwoPlayer = true});
    host->playingAgainstBot = false;
    Start("DUEL");
    app->RunFor(1);
    Game().GameFinished(Player::RED, 0);
    app->RunFor(3);
    TapOn("Back to games");
    host->playingAgainstBot = true;
    Start("DUEL");
    app->RunFor(1);
    // The host and its button are the same for both games, so a size left over from the first
    // would still show here.
    EXPECT_EQ(host->object.FindObject("Close")->Scale().x, 1);
}

TEST_F(HostOfGames, NothingMovesUpWhenTheBackButtonShrinks)
{
    AddGame<Puzzle>({.id = "CARDS"});
    Start("CARDS");
    app->RunFor(1);
    // Taken before the result, because the button shrinks after it. Games lay out their boards by
    // this value, so it has to stay and not follow the button.
    float bottom = Game().CloseButtonWorldPosBottomY();
    EXPECT_FLOAT_EQ(bottom, host->object.FindObject("Close")->WorldRect().min.y);
    Game().GameFinishedSingle(GameFinishedState::SINGLE_WIN, 1);
    app->RunFor(0.5);
    EXPECT_FLOAT_EQ(Game().CloseButtonWorldPosBottomY(), bottom);
}

TEST_F(HostOfGames, AsksBeforeItLeavesWhereMuchWouldBeLost)
{
    AddGame<Puzzle>({.id = "LONG", .closeNeedsConfirmation = true, .runsInRealTime = true});
    Start("LONG");
    app->RunFor(1);
    // The second pass asks again soon after the first was cancelled, and the game has to be held
    // each time.
    for (int i = 0; i < 2; ++i) {
        TapOn("Close");
        app->RunFor(1);
        EXPECT_TRUE(Game().IsHeldByApp()) << "also when it was asked a moment ago";
        TapOn("Cancel");
    }
    app->RunFor(1);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    TapOn("Close");
    TapOn("Leave");
    EXPECT_FALSE(host->CurrentGame());
}

TEST_F(HostOfGames, ALifeIsOfferedNoMoreOnceThePlayerHasLeft)
{
    AddGame<Puzzle>({.id = "LONG", .closeNeedsConfirmation = true});
    Start("LONG");
    app->RunFor(1);
    TapOn("Close");
    // The offer is made while the question still stands. Leaving has to drop it, or it would come
    // up over the next round.
    Game().ShowExtraLifePopup([](bool) {});
    TapOn("Leave");
    EXPECT_FALSE(host->CurrentGame());
    Start("LONG");
    app->RunFor(1);
    EXPECT_FALSE(IsSeen("Save Me"));
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

TEST_F(HostOfGames, BackKeyClosesWhatIsOpenBeforeItLeaves)
{
    AddGame<PuzzleWithDetails>({.id = "DETAILS"});
    Start("DETAILS");
    app->RunFor(1);
    // The game uses the first key to close its detail; the second finds nothing open and leaves.
    PressBack();
    EXPECT_TRUE(host->CurrentGame());
    PressBack();
    EXPECT_FALSE(host->CurrentGame());
}

TEST_F(HostOfGames, PausesWhatMovesByItselfUntilThePlayerIsBack)
{
    AddGame<RestartingPuzzle>({.id = "FAST", .runsInRealTime = true});
    Start("PUZZLE");
    app->RunFor(1);
    // This game doesn't run in real time, so losing the focus holds nothing up.
    onFocusLost();
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    TapOn("Close");

    Start("FAST");
    app->RunFor(1);
    onFocusLost();
    app->RunFor(0.1);
    EXPECT_TRUE(Game().IsHeldByApp());
    // Comes only 0.1 seconds after the pause began and is ignored. The next key, well over a
    // second later, ends the pause.
    PressBack();
    app->RunFor(1);
    EXPECT_TRUE(Game().IsHeldByApp()) << "a double-click doesn't end the pause that it began";
    PressBack();
    EXPECT_TRUE(host->CurrentGame()) << "the first key only ends the pause";
    app->RunFor(1);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    TapOn("Restart");
    TapOn("Cancel");
    // After Cancel the game stays held for a moment: still so when TapOn returns, 0.4 seconds
    // after the finger lifted, and free half a second later.
    EXPECT_TRUE(Game().IsHeldByApp()) << "time to look";
    app->RunFor(0.5);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    onFocusLost();
    // Half a second is enough for the first key to count. It ends the pause, and the second leaves
    // the game.
    app->RunFor(0.5);
    PressBack();
    PressBack();
    EXPECT_FALSE(host->CurrentGame()) << "the second key does what it always does";
}

TEST_F(HostOfGames, ResultsAgainstTheComputerCount)
{
    AddGame<RestartingPuzzle>({.id = "DUEL", .isTwoPlayer = true, .noteScoreInStatsIfTwoPlayer = true});
    // GameFinished gets no player here, so the points decide. The three rounds against the
    // computer give one win, one loss and one draw, and the best score of 2 comes from the first.
    // The two rounds between friends change only the text on the screen.
    for (auto [againstBot, red, blue, screen] : {std::tuple{true, 2, 1, "You won!"},
                                                 {true, 1, 2, "The bot won"},
                                                 {true, 1, 1, "It's a draw!"},
                                                 {false, 2, 1, "Red wins!"},
                                                 {false, 1, 2, "Blue wins!"}}) {
        host->playingAgainstBot = againstBot;
        Start("DUEL");
        app->RunFor(1);
        Game().UpdatePlayerScore(Player::RED, red);
        Game().UpdatePlayerScore(Player::BLUE, blue);
        Game().GameFinished();
        app->RunFor(0.5);
        auto seen = WhatIsVisible();
        EXPECT_TRUE(std::any_of(seen.begin(), seen.end(), [&](auto& thing) { return thing.text == screen; }))
            << screen;
        host->OnVictoryHomePressed();
        app->RunFor(0.5);
    }
    auto stats = Statistics::GetTwoPlayerStats("DUEL", Difficulty::Medium);
    // Each call hands the start to the other player, so two calls in a row differ.
    EXPECT_NE(host->GetNextStartingPlayer(), host->GetNextStartingPlayer());
    EXPECT_EQ(std::tuple(stats.wins, stats.losses, stats.draws, stats.bestScore), std::tuple(1, 1, 1, 2))
        << "friends don't count";
}

TEST_F(HostOfGames, AResultCountsAndEndsQuestionsBeforeItShows)
{
    AddGame<RestartingPuzzle>({.id = "DUEL", .isTwoPlayer = true});
    host->playingAgainstBot = true;
    Start("DUEL");
    app->RunFor(1);
    host->scores.Set(Player::RED, 1);
    // The first pass only notes the scores, the second ends the game. The win is stored at once in
    // the first, and the real end must not store it again, so the count stays at 1 throughout.
    for (bool isSeenToItsEnd : {false, true}) {
        TapOn("Restart");
        app->RunFor(0.5);
        EXPECT_TRUE(IsSeen("Cancel"));
        if (isSeenToItsEnd)
            Game().GameFinished(Player::RED, 2);
        else
            Game().NoteScores();
        EXPECT_EQ(Statistics::GetTwoPlayerStats("DUEL", Difficulty::Medium).wins, 1)
            << "the app may be closed";
        app->RunFor(1);
        EXPECT_FALSE(IsSeen("Cancel")) << "the result is on its way";
    }
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("You won!"));
    EXPECT_EQ(Statistics::GetTwoPlayerStats("DUEL", Difficulty::Medium).wins, 1);
}

TEST_F(HostOfGames, APlaceCountsOnceInEachRoundAndCantBeGivenUp)
{
    AddGame<RestartingPuzzle>({.id = "CARDS", .isFourPlayer = true});
    host->playingAgainstBot = true;
    Start("CARDS");
    app->RunFor(1);
    // The place is noted twice in each round but counts once, so the total equals the round. As
    // the place is already certain, the restart after it isn't noted as giving up.
    for (int round : {1, 2}) {
        Game().NotePosition(2);
        Game().NotePosition(2);
        TapOn("Restart");  // in the top bar
        TapOn("Restart");  // and the answer
        auto stats = Statistics::GetFourPlayerStats("CARDS", Difficulty::Medium);
        EXPECT_EQ(std::pair(stats.times2nd, stats.timesRestarted), std::pair(round, 0));
    }
    Game().OnClosingGame();  // saves it as it is, and it plays on while the screen fades
    Game().NotePosition(2);
    EXPECT_EQ(Statistics::GetFourPlayerStats("CARDS", Difficulty::Medium).times2nd, 2);
}

TEST_F(HostOfGames, GivingUpAgainstTheComputerIsALoss)
{
    AddGame<RestartingPuzzle>({.id = "DUEL", .isTwoPlayer = true});
    // Adds losses and restarts, so it doesn't matter under which of the two a round given up is
    // stored.
    auto losses = [] {
        auto stats = Statistics::GetTwoPlayerStats("DUEL", Difficulty::Medium);
        return stats.losses + stats.restarts;
    };
    // OnDidLoad acts as if a saved round had been found, which brings up the question whether to
    // continue it.
    auto ask = [&](bool againstBot) {
        host->playingAgainstBot = againstBot;
        Start("DUEL");
        app->RunFor(1);
        Game().OnDidLoad();
        app->RunFor(0.5);
        EXPECT_NE(host->WhatBlocksPlaying(), "") << "the board is dead while the question stands";
    };
    // Continuing costs nothing. Restarting from this question counts one loss, restarting from the
    // top bar counts another, and against a friend the sum stays at 2.
    ask(true);
    TapOn("Continue");
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    EXPECT_EQ(losses(), 0);

    ask(true);
    TapOn("Restart");
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    EXPECT_EQ(losses(), 1);
    EXPECT_EQ(Puzzle::restarts, 1);

    TapOn("Restart");  // in the top bar
    TapOn("Restart");  // and the answer
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    EXPECT_EQ(losses(), 2);

    ask(false);
    TapOn("Restart");
    EXPECT_EQ(losses(), 2) << "friends don't count";
}

// --- streaks ----------------------------------------------------------------------------------------------

TEST_F(HostOfGames, StreakEndsWithALossOrWhenTheAppDiesInTheOffer)
{
    AddGame<RestartingPuzzle>({.id = "STREAK", .hasStreakAsScore = true, .hasStatistics = true});
    auto streaks = [] {
        std::string text;
        for (auto& value : Statistics::GetStatistics(GameCatalog::Find("STREAK")->info, Difficulty::Medium))
            text += value.ToString() + " ";
        return text;
    };
    // Ends a round, waits until the result is up and begins the next one directly through the
    // host, so that rounds follow each other within one game.
    auto end = [&](bool wins) {
        if (wins)
            Game().GameOverSuccess();
        else
            Game().GameOverFail();
        app->RunFor(1.5);
        EXPECT_TRUE(IsSeen("Statistics"));
        host->DoEndOrRestart({.playAgain = true});
        app->RunFor(1);
    };
    Start("STREAK");
    app->RunFor(1);
    end(true);
    end(true);
    EXPECT_EQ(streaks(), "Current streak:2 Best streak:2 ");
    // The result is due only in two seconds, yet the streak is read right away: it has to be
    // stored when the game is lost, not when the screen appears.
    Game().GameOverFail(2);
    EXPECT_EQ(streaks(), "Current streak:0 Best streak:2 ") << "even if the app is closed before the result";
    app->RunFor(3.5);
    host->DoEndOrRestart({.playAgain = true});
    app->RunFor(1);
    end(true);
    // The win just before made the streak 1, and choosing a new game over the saved one sets it
    // back to 0.
    Game().OnDidLoad();
    app->RunFor(0.5);
    EXPECT_TRUE(IsSeen("If you don't continue, your streak will be reset!"));
    TapOn("New");
    EXPECT_EQ(streaks(), "Current streak:0 Best streak:2 ");
    end(true);
    // The offer stays unanswered and the game is started afresh, as after the app was closed. The
    // streak of 1 has to be lost, or closing the app would avoid the defeat.
    Game().ShowExtraLifePopup([](bool) {});
    Start("STREAK");  // as the next run does
    EXPECT_EQ(streaks(), "Current streak:0 Best streak:2 ");
}

TEST_F(HostOfGames, AStreakCountsAtItsLastMoveForTheLanguagePlayed)
{
    GameInfo info{.id = "WORDS", .hasStreakAsScore = true, .hasLanguage = true};
    // Reads the stored best for the language that is current at the time of the call, so the same
    // function gives 1 before the change and 0 after it.
    auto best = [&] { return LoadTemporalHighScores(info, host->difficulty).GetAllTime(); };
    AddGame<RestartingPuzzle>(info);
    Start("WORDS");
    app->RunFor(1);
    Game().GameOverSuccess(1.5f);
    EXPECT_EQ(best(), 1) << "the app may be closed before the result";
    // The two taps take about 0.9 seconds, so the language changes while the result, due after
    // 1.5, is still pending. The win must not be counted a second time under the new language.
    TapOn("Language");
    TapOn("Deutsch");
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("New game"));
    EXPECT_EQ(best(), 0) << "in German nothing was won";
}

// --- games that fail ------------------------------------------------------------------------------------

template<int moment>
struct Broken : Puzzle {
    // Throws only at the moment chosen by the template argument. Each step below calls that of
    // Puzzle first, so Broken<3>, for example, gets through its constructor, creation and start,
    // and fails once it has been initialised.
    static void Fail(int at)
    {
        if (at == moment) throw std::runtime_error("as told");
    }
    Broken() { Fail(0); }
    void OnCreate() override
    {
        Puzzle::OnCreate();
        Fail(1);
    }
    void OnStart() override
    {
        Puzzle::OnStart();
        Fail(2);
    }
    void Initialize() override
    {
        Puzzle::Initialize();
        Fail(3);
    }
    void OnFrame() override
    {
        // Waits for inited, so that Broken<4> starts like any other game and fails in its frames
        // only after that.
        if (inited) Fail(4);
    }
};

TEST_F(HostOfGames, GameThatCantStartLeadsBackToTheMenu)
{
    AddGame<Broken<0>>({.id = "IN CONSTRUCTOR"});
    AddGame<Broken<1>>({.id = "IN CREATION"});
    AddGame<Broken<2>>({.id = "IN START"});
    AddGame<Broken<3>>({.id = "IN INITIALIZE"});
    // Fails at the same step as the one before, but is initialised without the usual wait, so the
    // host meets the exception elsewhere in its start.
    AddGame<Broken<3>>({.id = "IN INSTANT INITIALIZE", .instantInit = true});
    for (auto* id : {"IN CONSTRUCTOR", "IN CREATION", "IN START", "IN INITIALIZE", "IN INSTANT INITIALIZE"}) {
        // A log of its own for each game, so that every failure has to leave its own report.
        ReportLines log;
        menu->seen.clear();
        Start(id);
        app->RunFor(1);
        EXPECT_THAT(menu->seen, Contains("home")) << id;
        EXPECT_FALSE(host->CurrentGame()) << id;
        EXPECT_THAT(log.Take(), Contains(HasSubstr("cannot be"))) << id;
    }
    EXPECT_EQ(Puzzle::exits, 0) << "half a game must not be saved over a whole one";

    Start("PUZZLE");
    app->RunFor(1);
    EXPECT_EQ(host->WhatBlocksPlaying(), "") << "the next game is not harmed";
}

TEST_F(HostOfGames, LaterFailureEndsOnlyThatCall)
{
    // This game throws again and again once it runs. The host must neither be blocked by that nor
    // lose its button for leaving.
    AddGame<Broken<4>>({.id = "LATER"});
    Start("LATER");
    app->RunFor(1);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    TapOn("Close");
    EXPECT_EQ(menu->seen.back(), "home");
}

}  // namespace
}  // namespace lumidor
