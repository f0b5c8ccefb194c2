/*
 * Tests the menu's list of games: the order of its banners, what a tap opens, when tokens show,
 * and the mail that shares the app. Order is read from the banners as they stand in the scene, and
 * taps go through the driver. Several tests replace the catalogue or change shared state such as
 * the favourites, and then open the list again or let a moment pass before they look.
 */
#include "shell/menu/games_list.h"

#include "gameframework/tokens/token_manager.h"
#include "models/popups/toast_popup_view.h"
#include "models/rate_app.h"
#include "platform/os/system.h"
#include "services/ads/mediation_wrapper.h"
#include "services/ads/test_ads.h"
#include "shell/menu/favourites.h"
#include "shell/tests/menu_test.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

struct GamesList : MenuTest {
    std::vector<std::string> Titles()
    {
        std::vector<std::string> titles;
        for (auto* banner : Popup<GamesListPopupView>().object.FindAll<GameBannerButton>())
            titles.push_back(banner->gameInfo.title);
        return titles;
    }
    // Opens a game's popup and goes back, as the list takes up changed favourites when it returns.
    void OpenAnew()
    {
        Do("tap One");
        Do("step 1");
        Do("key back");
        Do("step 1");
    }
};

TEST_F(GamesList, BeginsWithTheLatestFavourite)
{
    EXPECT_THAT(Titles(), ElementsAre("One", "Two", "Three", "Four"));
    // Added from oldest to latest, so the last, which is Four, comes first and then Two. The id
    // that no game has is reported and left out, and the other games follow in their usual order.
    for (auto* id : {"3_POOL", "GONE", "108_FILL"}) Favourites::AddFavourite(id);
    ReportLines lines;
    OpenAnew();
    EXPECT_THAT(Titles(), ElementsAre("Four", "Two", "One", "Three"));
    EXPECT_THAT(lines, Contains(HasSubstr("Favourited game 'GONE' missing")));

    // What is no favourite any more keeps its place for now.
    Favourites::RemoveFavourite("108_FILL");
    OpenAnew();
    EXPECT_THAT(Titles(), ElementsAre("Two", "Four", "One", "Three"));
    // Only a new start drops the place that Four kept, and it goes back to the end.
    Do("restart");
    Do("step 1");
    EXPECT_THAT(Titles(), ElementsAre("Two", "One", "Three", "Four"));
}

TEST_F(GamesList, GivesSomeGamesAnotherPlace)
{
    GameCatalog::Clear();
    auto add = [](GameInfo info) { GameCatalog::Add({.info = std::move(info)}); };
    for (auto* id : {"A", "B", "C", "D", "E"}) add({.id = id, .title = id});
    // Stays asks for three places up but must remain behind the first five. Rises goes up one and
    // so passes it. Replaces is put directly before B, although it was added last.
    add({.id = "Stays", .title = "F", .menuPlacesUp = [] { return 3; }});  // else among the first
    add({.id = "Rises", .title = "G", .menuPlacesUp = [] { return 1; }});
    add({.id = "Replaces", .title = "H", .menuPlaceOf = "B"});
    auto& list = App::Current().Scene().Add("List", {.active = false}).With<GamesListPopupView>();
    std::string order;
    for (auto* banner : list.object.FindAll<GameBannerButton>()) order += banner->gameInfo.id + " ";
    EXPECT_EQ(order, "A Replaces B C D E Rises Stays ");
}

TEST_F(GamesList, OpensOneGameForHastyTaps)
{
    auto& list = Popup<GamesListPopupView>();
    ReportLines lines;
    // All four calls come with no time between them. The first opens its popup and the other three
    // are only reported.
    for (auto& game : GameCatalog::All()) list.StartGame(game.info);
    EXPECT_THAT(Open(), ElementsAre("GameDifficultyPopupView"));
    EXPECT_THAT(lines, Contains(HasSubstr("#DUPE_GAME_OPEN")).Times(3));
    Do("step 1");
    Do("expect One");
    Do("expect-not Two");
}

TEST_F(GamesList, TakesATapWhileAMessageGoes)
{
    ToastPopupView::ShowToast("Hello");
    Do("step 2.6");
    Do("tap One");
    Do("step 1");
    EXPECT_THAT(Open(), ElementsAre("GameDifficultyPopupView"));
}

// New players know nothing of tokens until they were first asked for a rating.
TEST_F(GamesList, ShowsTokensToThoseWhoKnowThem)
{
    MediationWrapper::instance().sdk = std::make_unique<TestMediationSdk>();
    Do("expect-not Tokens");
    // The label follows the count while the menu is open, so a short step is enough to show or
    // hide it.
    RateApp::instance().askedCount = 1;
    Do("step 0.1");
    Do("expect Tokens");
    RateApp::instance().askedCount = 0;
    Do("step 0.1");
    Do("expect-not Tokens");
    // Having tokens is enough to see them, even with askedCount back at 0.
    TokenManager::Instance().SetTokenCount(7);
    Do("step 0.1");
    Do("expect 7");
}

TEST_F(GamesList, IsSharedByMail)
{
    GameCatalog::Clear();
    // Two of the three games share a folder and count once, hence the "2" in the expected mail.
    // The %20 is an encoded space.
    for (const char* folder : {"chess", "spider", "spider"}) GameCatalog::Add({.bank = folder});
    Popup<GamesListPopupView>().Share();
    EXPECT_THAT(LastOpenedAddress(), StartsWith("mailto:?subject=Lumidor&body=2%20small"));
}

}  // namespace
}  // namespace lumidor
