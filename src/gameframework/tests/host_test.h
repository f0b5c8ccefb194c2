// An app with the host of games and a menu that shows nothing and writes down what it is asked.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/game_scene.h"
#include "gameframework/host/lumidor_game_view.h"
#include "platform/drive/finder.h"
#include "platform/drive/gestures.h"
#include "platform/drive/visible.h"
#include "ui/tests/ui_test.h"

namespace lumidor {

// Being a component as well as a menu, it is owned by the scene and goes with the app. The entries
// in seen keep the order of the calls, so back() tells what the menu was asked last.
struct NotingMenu : Component, GameMenu {
    std::vector<std::string> seen;
    bool adIsDue = false;  // the running game has to go before the next play

    void OnCreate() override { instance = Ref<GameMenu>(this); }
    void Home() override { seen.push_back("home"); }
    // The game stays only if no ad is due and the caller gave doIfContinuing or set
    // onlyEndIfNeeded. With doIfContinuing that callback runs, and with onlyEndIfNeeded alone
    // nothing more happens. A due ad overrides both, and the game is torn down and started anew.
    Routine PlayAgainCo(NextPlay next) override
    {
        seen.push_back("play again");
        bool ends = adIsDue || (!next.doIfContinuing && !next.onlyEndIfNeeded);
        if (!ends) {
            if (next.doIfContinuing) next.doIfContinuing();
            co_return;
        }
        // The teardown is awaited to its end before the next game starts, so that two games never
        // stand in the host together.
        Routine teardown = next.doTeardown(adIsDue);
        co_await std::move(teardown);
        Routine start = LumidorGameView::Instance()->StartGameCo(next.gameId, next.doingInGameInterstitial,
                                                                 next.doingInBetweenLevelsAd);
        co_await std::move(start);
    }
    Routine ReturnFromGameCo(bool) override
    {
        Home();
        co_return;
    }
    Routine FadeInCoverCo() override
    {
        seen.push_back("cover");
        co_return;
    }
    Routine FadeOutCoverCo() override
    {
        seen.push_back("uncover");
        co_return;
    }
    void ShowBaseCamera(bool) override {}
    void ShowHouseAd(int, RewardedAdReason, std::function<void()> onClosed) override
    {
        seen.push_back("house ad");
        // Nothing is shown, so the ad counts as closed at once; whoever waits for this callback
        // would otherwise be stuck.
        onClosed();
    }
    void OpenStatistics(const GameInfo&, Difficulty, std::function<void()>) override {}
    void ReportWord(const std::string&, const std::string&, const std::string&,
                    std::function<void()>) override
    {}
    bool ShowingTokensPopup() const override { return true; }
};

struct HostTest : UiTest {
    // The catalogue is static and would carry games over from an earlier test. The menu is made
    // before the host, and one frame runs so that both have started when a test begins.
    HostTest()
    {
        GameCatalog::Clear();
        menu = &app->Scene().Add("Menu").With<NotingMenu>();
        host = &LumidorGameView::Build(app->Scene());
        app->RunFrame();
    }
    ~HostTest() override
    {
        app.reset();
        GameCatalog::Clear();
    }

    // Puts a game with this controller into the catalogue.
    template<class Controller>
    void AddGame(GameInfo info)
    {
        // The stage is laid before the controller is added. This runs at each start of the game,
        // so every start makes a new controller.
        GameCatalog::Add({.info = std::move(info), .scene = [](SceneObject& game) {
                              MakeStage(game);
                              game.With<Controller>();
                          }});
    }
    void Start(const std::string& id)
    {
        host->StartRoutine(host->StartGameCo(id, false, false));
        // Enough for the game to be there, but not yet for it to take input.
        app->RunFor(0.1);
    }
    template<class Controller = LevelControllerExt>
    Controller& Game()
    {
        // Needs a running game. The cast to a reference throws if its controller is of another
        // type, so a wrong type can't go unnoticed.
        return dynamic_cast<Controller&>(*host->GetLevelController());
    }
    // Things are named as in a play. Both throw, which fails the test, when nobody can touch them.
    void TapOn(const std::string& name)
    {
        Input::Press(0, CanvasToScreen(PointToPress(name)));
        // A tap takes 0.45 seconds in all. Tests that check delays have to reckon with that.
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.4);
    }
    void DragOn(const std::string& from, const std::string& to)
    {
        gestures::Drag({PointToPress(from), PointToDragTo(to)});
        app->RunFor(0.4);
    }

    NotingMenu* menu = nullptr;
    LumidorGameView* host = nullptr;
};

}  // namespace lumidor
