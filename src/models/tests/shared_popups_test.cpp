/*
 * Plays a user's taps, key presses and waiting against the popups that screens share, and checks
 * what they show, close or record. The fixture registers three views with the popup manager and
 * empties the container before and after, so that singletons such as RateApp start anew in each
 * test. Tests open a view through the manager, let frames run so that layout and closing get done,
 * and act on objects found by name inside that view. The link test opens no popup and puts its
 * page straight on the canvas.
 */
#include "foundation/application_util.h"
#include "models/container.h"
#include "models/popups/hyperlinks.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "models/popups/toast_popup_view.h"
#include "models/rate_app.h"
#include "models/rate_app_popup_view.h"
#include "platform/os/system.h"
#include "platform/widgets/scroll_view.h"
#include "ui/tests/ui_test.h"
#include "ui/text_check.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// Keeps references to the parts of its card, since the layout test changes the texts later and
// measures the card again.
struct QuestionPopupView : MarlowenPopupView {
    QuestionPopupView()
    {
        PopupCard card(*this, {.cross = true});
        title = card.Title("Give five stars");
        text = card.Text("A rating helps others find it.");
        buttons = card.Buttons({{.text = "Cancel", .kind = ButtonKind::Quiet}, {.text = "Restart"}});
        object_ = card.Object();
    }
    Ref<LocalizedRichText> title, text;
    std::vector<WButton*> buttons;
    Ref<SceneObject> object_;
};

// The initializer of popups runs before the constructor's body, which can therefore use it
// although it is declared last.
struct SharedPopups : UiTest {
    SharedPopups()
    {
        Container::Clear();
        Container::RegisterSingleton<RateApp, LumidorRateApp>();
        AddPopup<RateAppV5PopupView>(popups.object);
        AddPopup<ToastPopupView>(popups.object);
        AddPopup<QuestionPopupView>(popups.object);
        popups.Initialize();
    }
    ~SharedPopups() override { Container::Clear(); }
    // Waits before the tap so that a popup just opened can settle, and after it so that a closing
    // one is done before the caller checks. The object's position is turned into the popup root's
    // own coordinates for Tap.
    void TapOn(const SceneObject& object)
    {
        app->RunFor(0.5);
        Tap(popups.object.ToLocal(object.Position()).xy());
        app->RunFor(0.5);
    }

    PopupManager& popups = PopupManager::Instance();
};

TEST_F(SharedPopups, AskForARating)
{
    auto& popup = popups.OpenPopup<RateAppV5PopupView>();
    app->RunFor(0.5);
    EXPECT_THAT(CheckTexts(), IsEmpty());
    TapOn(*popup.object.FindObject("One to four stars"));
    // One check for three: the low rating closes the popup and sets neither mark.
    EXPECT_FALSE(popup.IsOpen() || RateApp::instance().rated || RateApp::instance().disliked);

    popups.OpenPopup(popup);
    ApplicationUtil::storePage = "https://store.example/lumidor";
    TapOn(*popup.object.FindObject("Give five stars"));
    EXPECT_FALSE(popup.IsOpen());
    EXPECT_TRUE(RateApp::instance().rated);
    EXPECT_THAT(LastOpenedAddress(), HasSubstr("store.example/lumidor"));
    // The address is static and would otherwise stay set for later tests.
    ApplicationUtil::storePage.clear();
}

TEST_F(SharedPopups, ShowAToastForAWhile)
{
    auto& toast = popups.GetPopupView<ToastPopupView>();
    ToastPopupView::ShowToast("Cancel");
    app->RunFor(2);
    // Replaces the first toast and starts the time again: 4 s after the first call the toast is
    // still open, 3 s after this one it is closed.
    ToastPopupView::ShowToast("Restart");
    app->RunFor(2);
    EXPECT_TRUE(toast.IsOpen());
    EXPECT_EQ(toast.object.Find<Text>()->Get(), "Restart");
    app->RunFor(1);
    EXPECT_FALSE(toast.IsOpen() || toast.object.IsActive());

    toast.object.Destroy();
    ReportLines lines;
    ToastPopupView::ShowToast("Cancel");
    EXPECT_THAT(lines, Contains(HasSubstr("Cannot show toast 'Cancel'!")));
}

TEST_F(SharedPopups, GrowWithTheirTextsAndCloseUp)
{
    auto& popup = popups.OpenPopup<QuestionPopupView>();
    app->RunFor(0.5);
    auto height = [&] {
        // Sizes follow a changed text only when a frame has arranged the layout.
        app->RunFrame();
        return popup.object_->Size().y;
    };
    float before = height();
    popup.text->SetText("A long text that needs two lines on this card, and certainly doesn't fit into one.");
    EXPECT_GT(height(), before + 40);
    popup.text->object.SetActive(false);
    EXPECT_LT(height(), before - 40);
    // The text is still hidden here, so the wrapped title alone must add more height than the text
    // took away.
    popup.title->SetText("A title too long to stand beside the cross");
    EXPECT_GT(height(), before);
}

TEST_F(SharedPopups, CloseByCrossAndBackKey)
{
    auto& popup = popups.OpenPopup<QuestionPopupView>();
    TapOn(*popup.object.FindObject("Close"));
    EXPECT_FALSE(popup.IsOpen());

    popups.OpenPopup(popup);
    auto& above = popups.OpenPopup<RateAppV5PopupView>();
    app->RunFor(1);
    Input::KeyDown(Key::Back);
    app->RunFrame();
    EXPECT_FALSE(above.IsOpen());
    EXPECT_TRUE(popup.IsOpen());
    // The key has to go up, with a frame in between, for the second KeyDown to count as a new
    // press.
    Input::KeyUp(Key::Back);
    app->RunFrame();
    Input::KeyDown(Key::Back);
    app->RunFrame();
    EXPECT_FALSE(popup.IsOpen());
}

TEST_F(SharedPopups, LetThePlayerFollowLinks)
{
    auto& room = canvas->Add("Room", {.size = {800, 400}});
    WebViewHelper web;
    std::string page = "<link=https://example.org/terms>Our terms, which are long</link>";
    for (int i = 0; i < 30; ++i) page += "\nand longer";
    web.OpenWebView(room, page);
    app->RunFor(0.1);
    // The room reaches from -400 to 400 across and from -200 to 200 upwards, so this point lies 20
    // below its top edge, on the first line of the page, which is the link.
    Tap({-300, 180});
    EXPECT_EQ(LastOpenedAddress(), "https://example.org/terms");
    EXPECT_GT(room.Find<ScrollView>()->content->Size().y, 1000);
    web.Close();
    // Destroyed objects leave the tree at the end of a frame, not at once.
    app->RunFrame();
    EXPECT_TRUE(room.Children().empty());
}

}  // namespace
}  // namespace lumidor
