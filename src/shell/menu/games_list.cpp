/*
 * Builds the main menu in the constructor: a scrolling grid of banners, a header with tokens and
 * settings, and a toast for warnings. Each opening then refreshes the token count, moves the
 * favourites to the front and corrects the titles' underlines. Between openings, OnFrame polls for
 * changes and shows or hides the back-to-top button. A tap on a banner goes through the static
 * instance to StartGame, which opens the popup that fits the game and lets the menu give way.
 */
#include "shell/menu/games_list.h"

#include <ranges>

#include "foundation/application_util.h"
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "models/global_ab_settings.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "models/rate_app.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/store/preferences.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"
#include "services/ads/ads_manager.h"
#include "services/service_settings.h"
#include "services/tracking.h"
#include "shell/main_view.h"
#include "shell/menu/favourites.h"
#include "shell/menu/mode_popups.h"
#include "ui/toast_hint.h"

namespace lumidor {
namespace {

constexpr int columns = 2;
constexpr Vec2 bannerSize{482, 176};
// There is a gap between the columns but none after the last: 2 * (482 + 20) - 20 = 984.
constexpr float gap = 20, width = columns * (bannerSize.x + gap) - gap;
constexpr float headerHeight = 180, fade = 40;  // the banners fade out below the header
constexpr float wordsY = 32, underlineY = -62;
constexpr float scrollToTopTempo = 0.8f;
constexpr float farDown = 1500;  // canvas pixels of scrolling from which the back-to-top button shows

// A card with a breath of the game's colour.
Tint BannerTint(const Tint& game)
{
    return {Palette::card.light.Mixed(game.light, 0.1f), Palette::card.dark.Mixed(game.dark, 0.12f)};
}

}  // namespace

// The banner keeps a reference to gameInfo, not a copy, so the catalogue's entry has to outlive it
// and stay where it is.
GameBannerButton::GameBannerButton(const GameInfo& gameInfo) : gameInfo(gameInfo)
{
    constexpr float icon = 128, side = 22, text = side + icon + 20;
    Tint tint = BannerTint(gameInfo.gameColor);
    object.With<Shape>(tint, 44, 10).edgeTint = {Palette::darkInk.light.WithAlpha(0.1f),
                                                 tint.Shaded(0.2f).dark};
    object.Add("Icon", {.at = {side + icon / 2, 0}, .size = {icon, icon}, .anchor = Anchors::Left})
        .With<Image>(gameInfo.gameIcon);
    // The words start at 22 + 128 + 20 = 170, right of the icon, which leaves 482 - 170 - 12 = 300
    // for the title.
    float wordsWidth = bannerSize.x - text - 12;
    words_ = object.Add("Words", {.at = {text + wordsWidth / 2, wordsY}, .anchor = Anchors::Left});
    gameTitle_ =
        words_
            ->Add("Title", {.size = {wordsWidth, 110 - gameInfo.reduceBannerTextHeight}, .pivot = {0.5f, 1}})
            .With<LocalizedRichText>(gameInfo.title, TextStyle{.size = 42,
                                                               .weight = Weight::Bold,
                                                               .align = Align::Left,
                                                               .vertical = VerticalAlign::Top,
                                                               .wraps = true,
                                                               .lineHeight = 1.1f});
    // The x is counted from the middle of the words. With a width of 300 it is -116, so the bar of
    // 64 starts 2 units inside their left edge.
    underline_ = words_->Add("Underline", {.at = {34 - wordsWidth / 2, underlineY}, .size = {64, 8}});
    underline_->With<Shape>(gameInfo.gameColor, 4);
    favouriteBadge_ = object.Add(
        "Favourite", {.at = {-36, 34}, .size = {44, 44}, .anchor = Anchors::BottomRight, .active = false});
    favouriteBadge_->With<Image>("star", Palette::honey);
    auto& button = object.With<WButton>([this] { Pressed(); });
    // A drag that begins on a banner scrolls the list and must not start a game.
    button.avoidTapsWhenScrolling = true;
    // This acts when the finger comes down, not at the finished tap, so that it also stops the
    // list for a finger that goes on to scroll.
    button.callback.onPress.AddPersistentListener([this] { OnTouchDown(); });
}

void GameBannerButton::Pressed()
{
    GamesListPopupView::instance->StartGame(gameInfo);
}

void GameBannerButton::OnTouchDown()
{
    GamesListPopupView::instance->OnViewportPressed();
}

void GameBannerButton::AdjustUnderline()
{
    // With an excess of 20 the underline goes to -82 and the words to 42, so on the banner the bar
    // ends up 10 lower. With -20 they go to -52 and 22, and the bar stays where it was. Both
    // heights are computed from the constants and not from the present places, so that repeated
    // openings don't add up.
    float excess = gameTitle_->Measured().y - gameTitle_->Preferred().y;
    underline_->SetAt({underline_->At().x, underlineY - (excess < 0 ? excess / 2 : excess)});
    words_->SetAt({words_->At().x, wordsY + excess / 2});
}

// --- what the list is made of -------------------------------------------------------------------------

GamesListPopupView::GamesListPopupView()
{
    AddList();
    AddHeader();
    toast_ = AddToastHint(Page());
    toast_->standsAtBottom = true;
}

void GamesListPopupView::AddHeader()
{
    auto& header = Page().Add("Header", {.size = {width, 200}, .anchor = Anchors::Top, .pivot = {0.5f, 1}});
    header.Add("Name", {.at = {12, -24}, .size = {500, 110}, .anchor = Anchors::Left, .pivot = {0, 0.5f}})
        .With<Text>("Lumidor", TextStyle{.size = 76, .weight = Weight::Bold, .align = Align::Left});
    AddTokens(header);
    AddRoundButton(header, "Settings", "settings",
                   {.at = {-64, -28}, .size = {96, 96}, .anchor = Anchors::Right},
                   [] { MainView::Instance()->OpenSettings(); });
    // In the header it hides no game.
    auto& toTop = AddRoundButton(header, "To the top", "up", {.size = {96, 96}, .anchor = Anchors::Right},
                                 [this] { MoveToTop(); });
    toTopButton_ = toTop.object.With<WTransition>(Looks::Pop());
    // This agrees with toTopIsShown_, which starts as false. OnFrame acts only when the wanted
    // state differs from that flag.
    toTop.object.SetActive(false);
}

void GamesListPopupView::AddTokens(SceneObject& header)
{
    tokens_ = AddCard(header, "Tokens", {.at = {-237, -28}, .size = {190, 96}, .anchor = Anchors::Right}, 48);
    tokens_->With<WButton>([this] { OnTokensTap(); });
    tokens_->Add("Coin", {.at = {-48, 0}, .size = {58, 62}}).With<Image>("badges/token");
    tokensText_ = tokens_->Add("Count", {.at = {32, 0}, .size = {100, 60}})
                      .With<Text>("", TextStyle{.size = 48, .weight = Weight::Bold});
    // The plus lies on the same spot as the number, so UpdateTokenCountButton empties the text
    // whenever it shows the plus.
    tokensAddIcon_ = tokens_->Add("Add", {.at = {32, 0}, .size = {50, 50}});
    tokensAddIcon_->With<Image>("plus", Palette::ink);
}

void GamesListPopupView::AddList()
{
    // With Anchors::Fill the size is what is added to the parent's. The view is 180 shorter than
    // the page and its middle lies 90 lower, so it reaches from the header's lower edge to the
    // bottom of the page.
    auto& view = Page().Add(
        "Games", {.at = {0, -headerHeight / 2}, .size = {0, -headerHeight}, .anchor = Anchors::Fill});
    scrollRect_ = view.With<ScrollView>();
    auto& content = view.Add("Content", {.size = {width, 0}, .anchor = Anchors::Top});
    content.With<Column>(gap);
    scrollRect_->content = content;

    // This spacer of 20 and the column's gap of 20 make up the 40 of the fade, so the first row
    // lies clear of it while the list is at its top.
    content.Add("Top", {.size = {0, fade - gap}});
    banners_ = content.Add("Banners", {.size = {width, 0}});
    banners_->With<Grid>(columns, bannerSize, Vec2{gap, gap});
    // By default the released games are listed. With listsDevGames set, the test turns round and
    // only the others are.
    for (auto& game : GameCatalog::All())
        if (game.info.includeInRelease != listsDevGames) AddBanner(game.info);
    if (GameCatalog::isWhole)
        SoftEnforce::GreaterThan(banners_->Children().size(), 27, "the menu lacks games");
    // The division rounds up, so that a last row with one banner counts too: 29 banners give 15
    // rows and a height of 15 * 196 - 20 = 2920.
    int rows = (int(banners_->Children().size()) + columns - 1) / columns;
    banners_->SetSize({width, float(rows) * (bannerSize.y + gap) - gap});
    // It looks banners up by id and moves them among each other, so all of them have to be there
    // first.
    AdjustPositioning();
    AddPromotions(content);
    content.Add("Bottom", {.size = {0, 60}});
    Place below{
        .at = {0, -headerHeight}, .size = {width + 40, fade}, .anchor = Anchors::Top, .pivot = {0.5f, 1}};
    Page().Add("Fade", below).With<Image>("shell/fade", Palette::paper).fit = Image::Fit::Stretch;
}

void GamesListPopupView::AddBanner(const GameInfo& gameInfo)
{
    // The game's id becomes the object's name. AdjustPositioning and PutFavouritesFirst find the
    // banner by it.
    banners_->Add(gameInfo.id, {.size = bannerSize}).With<GameBannerButton>(gameInfo);
}

// Each only where its store page is set up.
void GamesListPopupView::AddPromotions(SceneObject& content)
{
    auto add = [&](const std::string& text, const char* icon, std::function<void()> onTap) {
        AddButton(content, {.text = text, .onTap = std::move(onTap), .kind = ButtonKind::Quiet, .icon = icon},
                  {.size = {640, 128}})
            .avoidTapsWhenScrolling = true;
    };
    using Self = GamesListPopupView;
    // The product's number is the index here, so the order has to be that of the Product enum. A
    // new product needs its method at the same place.
    constexpr std::array show{&Self::ShowHouseAdFor2p, &Self::ShowHouseAdFor4p,
                              &Self::ShowHouseAdForKindlewort};
    for (auto product : HouseAdPopupView::PromotedProducts())
        add(EnumName(product), "gift", std::bind_front(show[int(product)], this));
    if (!ServiceSettings::Current().storePage.empty()) add("Tell a friend", "share", [this] { Share(); });
}

void GamesListPopupView::AdjustPositioning()
{
    // This goes from the last game to the first. Each step reads the present sibling indexes, so
    // the shifts that later games caused are already counted for the earlier ones.
    for (auto& game : std::views::reverse(GameCatalog::All())) {
        auto& info = game.info;
        auto* banner = banners_->Child(info.id);
        // The catalogue also has games that this list leaves out, and those have no banner to
        // move.
        if (!banner) continue;
        if (info.menuPlacesUp) MoveUp(*banner, info.menuPlacesUp());
        // The banner takes over the index of the other game, provided that one is listed too. It
        // comes after MoveUp and so has the last word where a game has both.
        if (auto* other = banners_->Child(info.menuPlaceOf)) banner->SetSiblingIndex(other->SiblingIndex());
    }
}

// So many places, but never among the first.
void GamesListPopupView::MoveUp(SceneObject& banner, int places)
{
    // A banner at index 12 that goes 3 places up lands at 9. One at index 6 would land at 3,
    // within the first five, and therefore isn't moved at all. Zero or negative places change
    // nothing.
    int place = banner.SiblingIndex() - places;
    if (places > 0 && place > 4) banner.SetSiblingIndex(place);
}

void GamesListPopupView::OnCreate()
{
    MenuScreenPopupView::OnCreate();
    // The banners reach the menu only through this pointer, so it has to be set before one can be
    // touched.
    instance = this;
}

// --- what it shows ------------------------------------------------------------------------------------

void GamesListPopupView::Open()
{
    MenuScreenPopupView::Open();
    // A ride to the top that was still under way at the last visit must not go on moving the list
    // now.
    movingToTopTween_.Cancel();
    UpdateTokenCountButton();
    PutFavouritesFirst();
    // The routine waits for the end of the frame before it measures, since the titles' sizes are
    // not to be relied on before.
    StartRoutine(AdjustUnderlinesRoutine());
}

Routine GamesListPopupView::AdjustUnderlinesRoutine()
{
    co_await EndOfFrame();
    for (auto* banner : banners_->FindAll<GameBannerButton>()) banner->AdjustUnderline();
}

// The latest one comes first. A game that is no favourite any more keeps its place until the next start, so
// that nothing moves away under the finger.
void GamesListPopupView::PutFavouritesFirst()
{
    auto favourites = Favourites::Favorites();
    int count = int(favourites.size());
    // The count is -1 before the first opening, so stored favourites don't pass for new ones then.
    // Later, a higher count than last time scrolls to the top, where the new favourite will be;
    // position 1 is the top.
    bool oneWasAdded = prevNFavourites_ >= 0 && prevNFavourites_ < count;
    if (oneWasAdded) scrollRect_->SetPosition(1);
    prevNFavourites_ = count;

    // All stars go out first, because a game that was removed from the favourites keeps its place
    // but has to lose its star.
    for (auto* banner : banners_->FindAll<GameBannerButton>()) banner->SetFavouriteBadgeShowing(false);
    int place = 0;
    // Newly added ids stand at the end of the stored list, so it is read backwards: a, b, c puts c
    // at 0, b at 1 and a at 2.
    for (auto id = favourites.rbegin(); id != favourites.rend(); ++id) {
        auto* banner = banners_->Child(*id);
        if (!Enforce::NotNull(banner,
                              "Favourited game '" + *id +
                                  "' missing from gamesList - this should only happen after downgrade!"))
            continue;
        // The place is counted up only for a banner that was found, so a missing game leaves no
        // hole among the favourites.
        banner->SetSiblingIndex(place++);
        banner->Get<GameBannerButton>()->SetFavouriteBadgeShowing(true);
    }
}

void GamesListPopupView::UpdateTokenCountButton()
{
    // Both counts are remembered as they are shown. OnFrame compares them with the current ones
    // and calls this again when either differs.
    lastTokenCount_ = TokenManager::Instance().TokenCount();
    lastAskedCount_ = RateApp::instance().askedCount;
    auto& variants = GlobalAbSettings::Instance();
    bool empty = lastTokenCount_ == 0, showsPlus = empty && variants.TokenShowPlusWhenZero();
    bool showsZero = AdsManager::HasProvider() && (lastAskedCount_ > 0 || !variants.TokenWaitTillRateMe());
    // With tokens the card always shows, say with "5". With none it needs an ads provider and,
    // where the variant waits for it, a rating question that was already asked. It then shows the
    // plus or "0", as the variant has it.
    tokens_->SetActive(!empty || showsZero);
    // The back-to-top button stands left of the token card, or moves up next to the settings
    // button when that card is hidden.
    toTopButton_->object.SetAt({tokens_->IsActiveSelf() ? -400.f : -184.f, -28});
    tokensText_->Set(showsPlus ? "" : Format("{0}", lastTokenCount_));
    tokensAddIcon_->SetActive(showsPlus);
}

void GamesListPopupView::OnFrame()
{
    if (TokenManager::Instance().TokenCount() != lastTokenCount_ ||
        RateApp::instance().askedCount != lastAskedCount_)
        UpdateTokenCountButton();
    bool isTopmost = PopupManager::Instance().TopmostPopupView() == this;
    // This is a reference into the game view, so the assignment below is remembered there and not
    // in the menu. It takes what ShowToast returns: after a false, the next frame tries again.
    bool& hasTold = LumidorGameView::Instance()->hasToldOfFullDisk;
    if (isTopmost && !hasTold && Preferences::Current().IsFailing())
        hasTold = toast_->ShowToast("Your games can't be saved here.", 6, {});
    bool isFarDown = scrollRect_->content->At().y > farDown;
    // Only a change starts a transition. Without this test Appear or Disappear would be called in
    // every frame.
    if (isFarDown != toTopIsShown_) {
        toTopIsShown_ = isFarDown;
        if (isFarDown)
            toTopButton_->Appear();
        else
            toTopButton_->Disappear();
    }
}

// --- what it does -------------------------------------------------------------------------------------

void GamesListPopupView::StartGame(const GameInfo& gameInfo)
{
    if (gameInfo.isTwoPlayer) return OpenGameModePopup(gameInfo);
    // No mode popup will ask who plays in this case, so the choice of the bot has to be made here,
    // before the difficulty is asked.
    GameView::instance->playingAgainstBot = true;
    OpenGameDifficultyPopup(gameInfo);
}

bool GamesListPopupView::IsTopmost(const char* operation, const std::string& what) const
{
    if (PopupManager::Instance().TopmostPopupView() == this) return true;
    Log::Warning(
        Format("{0}() #DUPE_GAME_OPEN - we're not the topmost popup, so ignoring this call! - "
               "gameInfo:{1}",
               operation, what));
    return false;
}

void GamesListPopupView::OpenGameDifficultyPopup(const GameInfo& gameInfo)
{
    if (!IsTopmost("OpenGameDifficultyPopup", gameInfo.id)) return;
    PopupManager::Instance().OpenPopup<GameDifficultyPopupView>(
        [&](auto& popup) { popup.UpdateGameInfo(gameInfo); });
    GiveWay();
}

void GamesListPopupView::OpenGameModePopup(const GameInfo& gameInfo)
{
    if (!IsTopmost("OpenGameModePopup", gameInfo.id)) return;
    // The lambda is generic because the two popups are different types that both take the game
    // through UpdateGameInfo.
    auto fill = [&](auto& popup) { popup.UpdateGameInfo(gameInfo); };
    if (MainView::Instance()->useCombinedModeAndDifficultyPopup)
        PopupManager::Instance().OpenPopup<GameModeAndDifficultyPopupView>(fill);
    else
        PopupManager::Instance().OpenPopup<GameModePopupView>(fill);
    GiveWay();
}

void GamesListPopupView::OnTokensTap()
{
    BuyTokensPopupView::ShowBuyTokensPopup();
}

void GamesListPopupView::ShowHouseAdForProduct(HouseAdPopupView::Product product)
{
    // This is logged before the test, so that a refused call leaves its trace as well.
    Log::Info(Format("ShowHouseAd #DUPE_GAME_OPEN - product:{0}", product));
    if (PopupManager::Instance().TopmostPopupView() != this)
        return Log::Warning("ShowHouseAd #DUPE_GAME_OPEN - not opening, as we're not the topmost popup!");
    // Unlike the game popups, this one is opened without GiveWay, so the menu isn't closed for it.
    HouseAdPopupView::Open(product);
}

void GamesListPopupView::Share()
{
    SharedTracking::TrackShare();
    LocalizedString praise = "{0} small games, all in one calm place.";
    std::string text = praise.FormatString(GameCatalog::NumGames());
    text += "\n" + ServiceSettings::Current().storePage;
    // The text holds spaces and a line break, which can't stand in a mailto address as they are.
    ApplicationUtil::OpenURL("mailto:?subject=Lumidor&body=" + PercentEncoded(text));
}

void GamesListPopupView::MoveToTop()
{
    // A second tap during the ride would otherwise start it anew from the present position, with
    // the full time ahead of it again.
    if (movingToTopTween_.IsTweening()) return;
    movingToTopTween_ = VespinTween::Value(object, scrollRect_->Position(), 1.f, scrollToTopTempo)
                            .SetCurve(Ease::OutQuad)
                            .SetOnUpdate([this](float position) { scrollRect_->SetPosition(position); });
}

void GamesListPopupView::OnViewportPressed()
{
    // The tween sets the position at each update, so if it went on it would pull the list away
    // from a finger that drags it.
    movingToTopTween_.Cancel();
}

}  // namespace lumidor
