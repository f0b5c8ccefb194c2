#include "shell/main_view.h"

#include "framework/button.h"
#include "gameframework/lumidor_game_view.h"
#include "models/popup_manager.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"
#include "shell/loader_view.h"
#include "ui/localized_text.h"

namespace lumidor {

MainView& MainView::Build(SceneObject& scene)
{
    auto& menu = scene.Add("MainView").With<MainView>();
    auto& canvas = menu.object.Add("Menu", {.active = false});
    canvas.With<Canvas>();
    menu.list_ = canvas;
    auto& games = canvas.Add("Games", {.size = {984, 0}});
    games.With<Column>(22.f);
    for (auto& game : GameCatalog::All()) {
        auto& banner = games.Add(game.info.id, {.size = {984, 120}});
        banner.With<Shape>(Palette::card, 44.f, 10.f);
        banner.With<WButton>([&menu, info = &game.info] { menu.StartGame(*info); });
        banner.Add("Title", {.size = {900, 80}}).With<Text>(game.info.title);
    }

    return menu;
}

MainView* MainView::Instance()
{
    return dynamic_cast<MainView*>(instance.get());
}

void MainView::OnCreate()
{
    instance = Ref<GameMenu>(this);
}

void MainView::Home()
{
    list_->SetActive(true);
}

void MainView::StartGame(const GameInfo& game)
{
    StartRoutine(StartGameCo(game.id, true, false, false));
}

Routine MainView::StartGameCo(std::string id, bool wentHome, bool justShowedInGameInterstitial,
                              bool justShowedBetweenLevelAd)
{
    if (wentHome) co_await FadeInCoverCo();
    list_->SetActive(false);
    if (PopupManager::Exists()) PopupManager::Instance().CloseAllPopups();
    Routine start = LumidorGameView::Instance()->StartGameCo(std::move(id), justShowedInGameInterstitial,
                                                             justShowedBetweenLevelAd);
    co_await std::move(start);
}

Routine MainView::PlayAgainCo(NextPlay next)
{
    if (next.doIfContinuing) {
        next.doIfContinuing();
        co_return;
    }
    if (next.onlyEndIfNeeded) co_return;
    Routine teardown = next.doTeardown(false);
    co_await std::move(teardown);
    Routine start = StartGameCo(next.gameId, false, false, false);
    co_await std::move(start);
}

Routine MainView::ReturnFromGameCo(bool)
{
    Home();
    co_await FadeOutCoverCo();
}

Routine MainView::FadeInCoverCo()
{
    return LoaderView::Instance()->FadeInCoverCo();
}

Routine MainView::FadeOutCoverCo()
{
    return LoaderView::Instance()->FadeOutCoverCo();
}

void MainView::ShowBaseCamera(bool show)
{
    LoaderView::Instance()->baseCamera->SetEnabled(show);
}

void MainView::ShowHouseAd(int, std::function<void()> onClosed)
{
    onClosed();
}

void MainView::OpenStatistics(const GameInfo&, Difficulty, std::function<void()> onClosed)
{
    onClosed();
}

void MainView::ReportWord(const std::string&, const std::string&, const std::string&,
                          std::function<void()> onReported)
{
    onReported();
}

}  // namespace lumidor
