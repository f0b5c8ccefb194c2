/*
 * Opens popups over the menu and checks that each takes one answer, can be closed when it should
 * be and leaves the right state behind. Most tests open a popup, run a step so that it appears,
 * then act by a command or by calling its handlers directly. Calling two handlers without a step
 * between them imitates taps in the same frame, of which the first must win.
 */
#include <set>

#include "models/popups/confirmation_popup.h"
#include "models/rate_app.h"
#include "models/rate_app_popup_view.h"
#include "models/user.h"
#include "services/events/event_records.h"
#include "services/tracking.h"
#include "shell/menu/house_ad_popup.h"
#include "shell/menu/menu_screen.h"
#include "shell/menu/report_word_popup.h"
#include "shell/tests/menu_test.h"
#include "shell/welcome/welcome_popup.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct MenuPopups : MenuTest {};

TEST_F(MenuPopups, TakeOneAnswer)
{
    int yes = 0, no = 0;
    // The second round shows that a used popup answers again when it is reopened: one yes per
    // round makes 2.
    for (int i = 0; i < 2; ++i) {
        GenericConfirmationPopupView::ShowPopup(
            {"Are You Sure?", "", "Yes", "No"}, [&] { ++yes; }, [&] { ++no; });
        Do("step 1");
        auto& popup = Popup<GenericConfirmationPopupView>();
        popup.OnOkTapped();
        popup.OnCancelTapped();
        Do("step 1");
    }
    EXPECT_EQ(yes, 2);
    EXPECT_EQ(no, 0);
    GenericConfirmationPopupView::ShowPopup({"Are You Sure?", "", "Yes", "No"}, nullptr).ClosePressed();
    EXPECT_FALSE(Popup<GenericConfirmationPopupView>().IsOpen()) << "also before it shows";
}

TEST_F(MenuPopups, CanBeHeard)
{
    // Reading the sounds here drops those of the start; ElementsAre below wants exactly two.
    driver.Do("sounds");
    Do("tap Settings");
    EXPECT_THAT(driver.Do("sounds").lines, ElementsAre(HasSubstr("press"), HasSubstr("tap")));
    GenericConfirmationPopupView::ShowPopup({"Are You Sure?", "", "Yes", "No"}, nullptr, nullptr);
    Do("step 1");
    Do("key back");
    EXPECT_THAT(driver.Do("sounds").lines, ElementsAre(HasSubstr("popup_open"), HasSubstr("popup_close")));
}

TEST_F(MenuPopups, ReportAWordOnce)
{
    std::vector<std::string> told;
    RecordAllEvents([&](auto& action, auto&) { told.push_back(action); });
    int reported = 0;
    ReportWordPopupView::Open("bother", "74_WORDGUESS", "en", [&] { ++reported; });
    Do("step 1");
    Do("expect BOTHER");
    // Both presses come before the next step, yet there must be one callback and one event.
    Popup<ReportWordPopupView>().OnReportNowPressed();
    Popup<ReportWordPopupView>().OnReportNowPressed();
    Do("step 1");
    EXPECT_EQ(reported, 1);
    EXPECT_THAT(told, ElementsAre("bad_word"));
}

TEST_F(MenuPopups, ShowOurOtherGamesForSomeSeconds)
{
    int closed = 0;
    std::set<std::string> games;
    // The set holds the titles seen so far. It must grow from 1 to 2, so the second opening has to
    // show another game than the first.
    for (std::size_t count : {1, 2}) {
        HouseAdPopupView::Open(3, [&] { ++closed; });
        Do("step 2");
        games.insert(
            Popup<HouseAdPopupView>().object.Find<GameHead>()->object.Child("Title")->Get<Text>()->Get());
        EXPECT_EQ(games.size(), count);
        // Only 2 of the 3 seconds are over, so the back key must not close it. After 1.5 more, at
        // 3.5, Close works.
        Do("key back");
        EXPECT_EQ(closed, 0);
        Do("step 1.5");
        Do("tap Close");
        Do("step 1");
        EXPECT_EQ(std::exchange(closed, 0), 1);
    }
}

TEST_F(MenuPopups, AskForTheConsentOnce)
{
    EXPECT_TRUE(User::instance().startConsentGiven());
    // The fixture has already tapped the welcome away, so the restart must lead straight to the
    // menu.
    Do("restart");
    Do("step 1");
    EXPECT_THAT(Open(), ElementsAre("GamesListPopupView"));
}

TEST_F(MenuPopups, ShowTheTermsBehindTheirLinks)
{
    User::instance().startConsentGivenAt = {};
    // Saved before the restart, so that the app comes up without a consent and shows the welcome
    // again.
    User::instance().Save();
    Do("restart");
    Do("step 1");
    // The link is hit by its position: a changed layout of the welcome needs other numbers here.
    Do("tap 400 1493");
    Do("step 1");
    Do("expect-part \"The games are free\"");
    Do("key back");
    Do("step 1");
    EXPECT_THAT(Open(), ElementsAre("WelcomePopupView"));
}

TEST_F(MenuPopups, StarsDecideWhetherToAskAgain)
{
    auto& popups = PopupManager::Instance();
    // The test adds this popup itself and registers the container again, so that OpenPopup can
    // find it.
    AddPopup<RateAppPopupView>(popups.object);
    popups.AddPopupsContainer(popups.object);
    auto& rating = RateApp::instance();
    for (auto [star, disliked, rated] :
         {std::tuple{"Star2", true, false}, {"Star4", false, false}, {"Star5", false, true}}) {
        // Cleared so that each row is judged by its own star: two stars set disliked, five set
        // rated, four set neither.
        rating.disliked = rating.rated = false;
        popups.OpenPopup<RateAppPopupView>();
        Do("step 1");
        Do(std::string("tap ") + star);
        Do("tap Star1");  // too late
        Do("step 2");
        EXPECT_THAT(Open(), ElementsAre("GamesListPopupView"));
        EXPECT_EQ(std::pair(rating.disliked, rating.rated), std::pair(disliked, rated)) << star;
    }
}

}  // namespace
}  // namespace lumidor
