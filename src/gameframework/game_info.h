// What the app knows about a game before it starts, and how it is built.
//
// A game's folder has one function that gives its `Game`, and games.txt one line that names the folder.
#pragma once
#include <concepts>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "platform/base/palette.h"
#include "platform/scene/object.h"

namespace lumidor {

class GameOption;
class MinigameSettings;

LUMIDOR_ENUM(LayoutPosition, Top, Middle, Bottom);

using OptionOfGame = GameOption MinigameSettings::*;

// A switch in the game's settings.
struct OptionSwitch {
    const char *text, *smallText;
    OptionOfGame option;
    OptionOfGame excludes = nullptr;  // goes off when this one goes on
};

// A choice between two pictures in the game's settings: classic, or modern while the option is on.
struct OptionLooks {
    const char* title;
    const char* picture;  // "table" shows "settings/table_classic" and "settings/table_modern"
    float pictureHeight;
    OptionOfGame option;
};

// Yes or no, or a function where an option or an A/B value of the player decides.
class GameFlag {
public:
    GameFlag(bool isSet = false) : now_([isSet] { return isSet; }) {}
    template<std::predicate Function>
    GameFlag(Function now) : now_(std::move(now))
    {}
    operator bool() const { return now_(); }

private:
    std::function<bool()> now_;
};

struct GameInfo {
    std::string id;           // "59_SUDOKU": keys statistics, settings and saved games
    std::string title;        // on its banner and in its popups; English, as a key of the texts
    std::string description;  // on its page in the menu
    std::function<std::string()> currentDescription;  // in its place, where it depends on the options
    std::string gameIcon;            // picture; the tile.svg of the game's folder when left empty
    Tint gameColor = Palette::leaf;  // of its icon, banner and popups
    bool includeInRelease = true;    // listed in the menu
    bool includeInBetaBuilds = true;
    static constexpr bool isPreReleaseBranch = true;
    // The menu keeps the order of games.txt, but for games with one of these.
    std::string menuPlaceOf;            // the id of the game whose place it takes
    std::function<int()> menuPlacesUp;  // so many higher, though never among the first

    bool isTwoPlayer = false;                  // against the computer or a friend
    bool isFourPlayer = false;                 // ends in a place from 1 to 4
    bool keepsTwoPlayerStats = true;           // never with closeNeedsConfirmation
    bool noteScoreInStatsIfTwoPlayer = false;  // Red's: the best one and the average
    bool hasTwoPlayerScore = false;
    int keepsScoreOverResultFrom = 3;  // from this A/B variant on the result leaves the bar's score in sight
    std::string redPiece, bluePiece;   // pictures that stand for the two sides in the top bar
    bool piecesBesideNames = false;    // they stand larger and outside the pill with the score
    bool ShowsTwoPlayers() const { return hasTwoPlayerScore || !redPiece.empty(); }
    bool hasSinglePlayerScoreWithHighScore = false;  // then it ends with SINGLE_GAME_OVER
    bool hasStreakAsScore = false;                   // puzzles solved in a row
    std::function<std::string()> scoreKeySuffix;     // keeps the high scores of the game's modes apart
    bool isLevelBased = false;                       // the top bar and the play button show its level
    bool playButtonShowsLevel = false;               // and the top bar doesn't
    bool hasLanguage = false;                        // a word game
    bool showsSolution = false;                      // the result shows the word, which may be reported
    bool hasStatistics = false;                      // of one player
    bool supportsProgressReset = false;              // in its settings
    GameFlag hasExtraHard;                           // a fourth difficulty
    std::vector<OptionSwitch> options;
    bool alwaysHintsAtOptions = false;  // to players of every A/B variant
    std::optional<OptionLooks> looks;
    const char* unlockIcon = "unlock";  // on the offer of a bonus cell

    bool closeNeedsConfirmation = false;  // what was played would be lost
    GameFlag runsInRealTime;              // it pauses when another window comes to the front
    bool instantInit = false;             // may be touched at once instead of half a second after the start
    bool usesSmallerYourTurnIndicators = false;  // where the large ones would cover the board
    bool forceShowPlayAgainInGameOver = false;
    bool usePvpLayoutEvenWhenPve = false;  // the screen for two people also against the computer
    LayoutPosition pvpScorePosition = LayoutPosition::Bottom;
    LayoutPosition pvpExitPosition = LayoutPosition::Top;

    // Of the questions before a restart and at the return to a game in progress; standard texts when empty.
    std::string restartTitle, restartDescription, restartDescriptionWhenWillEndStreak, restartYesText;
    std::string resumeTitle;

    int tutorialNumPages = 0;  // 0: the game has no tutorial. Checked against the pages when it opens
    // Whether the tutorial opens by itself before the first game. Without this function the app's variant
    // decides.
    std::function<bool()> forcesTutorial;
    // Where pages depend on the player: a number for each page, and whether the page of that number is shown.
    std::vector<int> tutorialPagesMarkerIndexes;
    std::function<bool(int marker)> showsTutorialPage;
    bool excludeTutorialFromRelease = false;
    bool tutorialIsPaged() const { return tutorialNumPages > 1; }
    bool HasTutorial() const { return tutorialNumPages > 0 && !excludeTutorialFromRelease; }
    bool HasTutorialEver() const { return HasTutorial(); }
    float reduceBannerTextHeight = 0;  // of its title in the menu
};

struct Game {
    GameInfo info;
    std::string bank;               // of pictures and sounds: the name of the game's folder
    SceneObject::Builder scene;     // makes the game's tree, with its controller on the root
    SceneObject::Builder tutorial;  // makes the tutorial's page area, see tutorial_builder.h
};

// All games of the app, in the order in which the menu shows them at first.
class GameCatalog {
public:
    static void Add(Game game);
    static const Game* Find(const std::string& id);
    static const std::vector<Game>& All();
    static int NumGames();  // in the menu; those of one folder, such as two sizes, count as one
    static void Clear();
    static inline bool isWhole = false;  // not in a build of a few games, nor in most tests
};

}  // namespace lumidor
