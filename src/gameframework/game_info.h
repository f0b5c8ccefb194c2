// What the app knows about a game before it starts, and how it is built.
//
// A game's folder has one function that gives its `Game`, and games.txt one line that names the folder.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "platform/base/palette.h"
#include "platform/scene/object.h"

namespace lumidor {

LUMIDOR_ENUM(LayoutPosition, Top, Middle, Bottom);

struct GameInfo {
    std::string id;     // "59_SUDOKU": keys statistics, settings and saved games
    std::string title;  // on its banner and in its popups; English, as a key of the texts
    std::string description;
    std::string icon;              // picture; the tile.svg of the game's folder when left empty
    Tint color = Palette::leaf;    // of its icon, banner and popups
    bool includeInRelease = true;  // stands in the menu

    bool isTwoPlayer = false;   // against the computer or a friend
    bool isFourPlayer = false;  // ends in a place from 1 to 4
    bool noteScoreInStatsIfTwoPlayer = false;
    bool hasTwoPlayerScore = false;
    std::string redPiece, bluePiece;  // pictures that stand for the two sides in the top bar
    bool ShowsTwoPlayers() const { return hasTwoPlayerScore || !redPiece.empty(); }
    bool hasSinglePlayerScoreWithHighScore = false;  // then it ends with SINGLE_GAME_OVER
    bool hasStreakAsScore = false;
    bool isLevelBased = false;
    bool hasLanguage = false;  // a word game
    bool hasStatistics = false;
    bool supportsProgressReset = false;
    bool hasExtraHard = false;  // the difficulty popup offers it

    bool closeNeedsConfirmation = false;
    bool instantInit = false;  // may be touched at once instead of half a second after the start
    bool usesSmallerYourTurnIndicators = false;
    bool forceShowPlayAgainInGameOver = false;
    bool usePvpLayoutEvenWhenPve = false;
    LayoutPosition pvpScorePosition = LayoutPosition::Bottom;
    LayoutPosition pvpExitPosition = LayoutPosition::Top;

    // Of the questions before a restart and at the return to a game in progress; standard texts when empty.
    std::string restartTitle, restartDescription, restartDescriptionWhenWillEndStreak, restartYesText;
    std::string resumeTitle;

    int tutorialNumPages = 0;  // 0: the game has no tutorial
    bool HasTutorial() const { return tutorialNumPages > 0; }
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
    static void Clear();
};

}  // namespace lumidor
