#include "shell/menu/house_ad_popup.h"

#include "foundation/text/format.h"
#include "gameframework/game_info.h"
#include "gameframework/host/game_view.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/shape.h"
#include "shell/menu/menu_screen.h"

namespace lumidor {

HouseAdPopupView::HouseAdPopupView()
{
    PopupCard card(*this, {.cross = true});
    card.Title("Do you know this one?", 64);
    game_ = card.Panel("Game", 420).Add("Game", {.at = {0, -170}}).With<GameHead>(700.f);
    card.Text("You find it in the menu.");
    closeButton_ = *card.Object().FindObject("Close");
    auto& corner = *closeButton_->Parent();
    secondsTextWrapper_ =
        corner.Add("Seconds", {.at = closeButton_->At(), .size = {96, 96}, .anchor = Anchors::TopRight});
    secondsTextWrapper_->With<Shape>(Palette::quiet, 48);
    secondsText_ =
        secondsTextWrapper_->Add("Number", {.size = {80, 60}})
            .With<Text>("", TextStyle{.size = 44, .tint = Palette::softInk, .weight = Weight::Bold});
}

void HouseAdPopupView::Open(int counter, std::function<void()> callback)
{
    PopupManager::Instance().OpenPopup<HouseAdPopupView>([&](auto& popup) {
        popup.counter_ = counter;
        popup.callback_ = std::move(callback);
    });
}

void HouseAdPopupView::Open()
{
    MarlowenPopupView::Open();
    ShowNextGame();
    StartRoutine(CountDownCo());
}

void HouseAdPopupView::ShowNextGame()
{
    auto& games = GameCatalog::All();
    for (std::size_t tried = 0; tried < games.size(); ++tried) {
        auto& info = games[currentIndex_++ % games.size()].info;
        if (!info.includeInRelease || info.id == GameView::instance->gameId()) continue;
        return game_->Show(info, info.description);
    }
}

Routine HouseAdPopupView::CountDownCo()
{
    closeButton_->SetActive(counter_ <= 0);
    secondsTextWrapper_->SetActive(counter_ > 0);
    for (; counter_ > 0; --counter_) {
        secondsText_->Set(Format("{0}", counter_));
        co_await RealSeconds(1);  // the game may stand still
    }
    secondsTextWrapper_->SetActive(false);
    closeButton_->SetActive(true);
}

void HouseAdPopupView::ClosePressed()
{
    if (counter_ > 0 || !IsOpen()) return;
    Close();
    if (callback_) callback_();
}

}  // namespace lumidor
