// The main menu: a banner for each game, two side by side, the player's favourites first.
#pragma once
#include <string>

#include "platform/draw/text.h"
#include "shell/menu/house_ad_popup.h"
#include "shell/menu/menu_screen.h"

namespace lumidor {

class ScrollView;
class ToastHint;

class GameBannerButton : public Component {
public:
    const GameInfo& gameInfo;

    explicit GameBannerButton(const GameInfo& gameInfo);
    void Pressed();
    void OnTouchDown();
    void SetFavouriteBadgeShowing(bool show) { favouriteBadge_->SetActive(show); }
    void AdjustUnderline();  // follows a title that is higher or lower than a normal line

private:
    Ref<SceneObject> favouriteBadge_, words_, underline_;
    Ref<Text> gameTitle_;
};

class GamesListPopupView : public MenuScreenPopupView {
public:
    static inline Ref<GamesListPopupView> instance;

    GamesListPopupView();
    void OnCreate() override;
    void Open() override;
    void OnFrame() override;
    void ClosePressed() override {}  // there is nothing behind the menu

    // What a tap on a banner does: asks how the game is to be played.
    void StartGame(const GameInfo& gameInfo);
    // Both do nothing while another popup lies on top, so that quick taps open only one.
    void OpenGameDifficultyPopup(const GameInfo& gameInfo);
    void OpenGameModePopup(const GameInfo& gameInfo);

    void OnTokensTap();
    void ShowHouseAdForProduct(HouseAdPopupView::Product product);
    void ShowHouseAdFor2p() { ShowHouseAdForProduct(HouseAdPopupView::Product::Corrabin); }
    void ShowHouseAdFor4p() { ShowHouseAdForProduct(HouseAdPopupView::Product::Falvenor); }
    void ShowHouseAdForKindlewort() { ShowHouseAdForProduct(HouseAdPopupView::Product::Kindlewort); }
    void Share();
    Routine AdjustUnderlinesRoutine();  // once the titles are laid out in their language
    void MoveToTop();
    void OnViewportPressed();  // a finger stops the list on its way to the top

    static inline bool listsDevGames = false;  // instead of the released ones

private:
    void AddHeader();
    void AddTokens(SceneObject& header);
    void AddList();
    void AddPromotions(SceneObject& content);
    void AdjustPositioning();
    void AddBanner(const GameInfo& gameInfo);
    static void MoveUp(SceneObject& banner, int places);
    bool IsTopmost(const char* operation, const std::string& what) const;
    void UpdateTokenCountButton();
    void PutFavouritesFirst();

    Ref<SceneObject> banners_;
    int prevNFavourites_ = -1;  // at the last opening
    Ref<ScrollView> scrollRect_;
    Ref<ToastHint> toast_;
    Ref<WTransition> toTopButton_;
    bool toTopIsShown_ = false;
    Tween movingToTopTween_;
    Ref<SceneObject> tokens_, tokensAddIcon_;
    Ref<Text> tokensText_;
    int lastTokenCount_ = -1, lastAskedCount_ = -1;
};

}  // namespace lumidor
