/*
 * Builds two screens that ask whether a game for two is played against the bot or with a friend.
 * The combined one puts a friend card under the difficulty card; the other has two buttons, of
 * which the bot one leads on to the difficulty popup. Both write the choice to GameView's
 * playingAgainstBot before they go on. The flag startingGame_ is shared by the ways to start, so
 * that a quick second tap can't begin another game.
 */
#include "shell/menu/mode_popups.h"

#include "gameframework/game_info.h"
#include "gameframework/host/game_view.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/image.h"
#include "shell/main_view.h"
#include "shell/menu/difficulty_face.h"
#include "shell/menu/difficulty_slider.h"
#include "ui/localized_text.h"

namespace lumidor {

GameModeAndDifficultyPopupView::GameModeAndDifficultyPopupView() : GameDifficultyPopupView(OwnLayout())
{
    AddGameHead(469);
    auto& card = AddCard(Page(), "Against the bot", {.at = {0, 34}, .size = {900, 740}});
    auto& slider = AddSlider(card, 66, 40);
    auto& face = card.Add("Face", {.at = {-324, 248}, .size = {136, 136}}).With<DifficultyFace>(68.f);
    slider.SetFace(face);
    TextStyle style{.size = 50, .weight = Weight::Bold, .align = Align::Left};
    card.Add("Title", {.at = {96, 279}, .size = {636, 66}}).With<LocalizedRichText>("Against the bot", style);
    slider.AddName(card.Add("Name", {.at = {96, 216}, .size = {636, 66}}), style);
    AddPlayButton(card, {.at = {0, -221}, .size = {700, 150}});

    auto& withFriend = AddCard(Page(), "Play with a friend", {.at = {0, -465}, .size = {900, 170}});
    // The pictures are 84 wide and stand 96 apart, at -354 and -258, which leaves 12 between them.
    float x = -354;
    for (const char* player : {"players/red", "players/blue"}) {
        withFriend.Add("Player", {.at = {x, 2}, .size = {84, 88}}).With<Image>(player);
        x += 96;
    }
    withFriend.Add("Text", {.at = {75, 0}, .size = {506, 66}})
        .With<LocalizedRichText>("Play with a friend", style);
    withFriend.Add("Arrow", {.at = {-65, 0}, .size = {72, 72}, .anchor = Anchors::Right})
        .With<Image>("forward", Palette::softInk);
    withFriend.With<WButton>([this] { OnPlayVsFriendButtonClicked(); });
    AddButtons(-671);
}

void GameModeAndDifficultyPopupView::OnPlayButtonClicked()
{
    // Written before the base handler runs, so that a game which it starts already finds the flag.
    GameView::instance->playingAgainstBot = true;
    GameDifficultyPopupView::OnPlayButtonClicked();
}

void GameModeAndDifficultyPopupView::OnPlayVsFriendButtonClicked()
{
    if (!CanPress()) return;
    startingGame_ = true;
    GameView::instance->playingAgainstBot = false;
    // The slider has no say in a game with a friend. A fixed value also keeps the difficulty of an
    // earlier bot game from carrying over.
    GameView::instance->difficulty = Difficulty::Medium;
    MainView::Instance()->StartGame(*gameInfo_);
}

// --- the modes alone ----------------------------------------------------------------------------------

GameModePopupView::GameModePopupView()
{
    AddCloseButton();
    head_ = Page().Add("Game", {.at = {0, 200}}).With<GameHead>();
    AddButton(Page(),
              {.text = "Against the bot", .onTap = [this] { OnPlayVsComputerClicked(); }, .icon = "robot"},
              {.at = {0, -20}, .size = {900, 170}});
    AddButton(
        Page(),
        {.text = "Play with a friend", .onTap = [this] { OnPlayVsFriendButtonClicked(); }, .icon = "friends"},
        {.at = {0, -250}, .size = {900, 170}});
}

void GameModePopupView::UpdateGameInfo(const GameInfo& gameInfo)
{
    // Only the address is kept, so the GameInfo must live as long as the taps can still read it.
    gameInfo_ = &gameInfo;
    head_->Show(gameInfo);
    // Clears the guard that a tap left behind; without this, both buttons would stay dead when the
    // popup is shown again.
    startingGame_ = false;
}

void GameModePopupView::OnPlayVsComputerClicked()
{
    // The exchange sets the guard and returns its old value: the first tap reads false and goes
    // on, the next reads true and stops, whichever button it hits.
    if (std::exchange(startingGame_, true)) return;
    GameView::instance->playingAgainstBot = true;
    PopupManager::Instance().OpenPopup<GameDifficultyPopupView>(
        [this](auto& popup) { popup.UpdateGameInfo(*gameInfo_); });
    // Comes after OpenPopup, because it waits to be covered by the screen that was just opened.
    GiveWay();
}

void GameModePopupView::OnPlayVsFriendButtonClicked()
{
    if (std::exchange(startingGame_, true)) return;
    GameView::instance->playingAgainstBot = false;
    MainView::Instance()->StartGame(*gameInfo_);
}

void GameModePopupView::ClosePressed()
{
    MainView::Instance()->Home();
    GiveWay();
}

}  // namespace lumidor
