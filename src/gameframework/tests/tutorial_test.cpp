/*
 * Plays the tutorial popup as a player would, by taps, swipes and passing time. The fixture
 * registers a game with three built pages that count how often they begin; Open shows it, Swipe
 * and TapOn turn its pages, and Page and MayLeave read the headline and the state of the OK
 * button. One test registers a second game, whose pages are clips of an Animator instead.
 */
#include "framework/button.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/tutorial/tutorial_popup_view.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/text.h"
#include "platform/motion/animator.h"

namespace lumidor {
namespace {

struct Tutorials : HostTest {
    // Static, since the builder given to the catalogue captures nothing of the fixture. The counts
    // therefore outlast a test, and the constructor has to reset them.
    static inline int begun[3];  // how often each page began

    Tutorials()
    {
        std::fill(begun, begun + 3, 0);
        auto& popups = PopupManager::Instance();
        AddPopup<TutorialPopupView>(popups.object);
        popups.Initialize();
        popups.AddPopupsContainer(popups.object);
        popup = popups.FindPopupView<TutorialPopupView>();
        GameCatalog::Add({.info = {.id = "GAME", .tutorialNumPages = 3}, .tutorial = [](SceneObject& area) {
                              TutorialBuilder tutorial(area);
                              for (int i = 0; i < 3; ++i)
                                  tutorial.Page("Page " + std::to_string(i + 1))
                                      .Start([i] { ++begun[i]; })
                                      .Tap({})
                                      .Wait(4);
                          }});
    }
    void Open(bool isFirstTime, std::optional<std::vector<int>> pages = {}, const char* id = "GAME")
    {
        TutorialPopupView::Open(
            GameCatalog::Find(id)->info, [this] { ++closed; }, isFirstTime, std::move(pages));
        app->RunFor(0.5);
    }
    std::string Page() const { return popup->object.FindObject("Headline")->Get<Text>()->Get(); }
    bool MayLeave() const { return popup->object.FindObject("Ok")->Get<WButton>()->active; }
    // The finger goes from the middle of the screen in six steps, a frame apart, so that the popup
    // sees a drag and not a jump: -400 makes steps of about -67. A negative `x` turns to the next
    // page.
    void Swipe(float x)
    {
        Input::Press(0, Screen::Size() * 0.5f);
        app->RunFrame();
        for (int i = 1; i <= 6; ++i) {
            Input::Move(0, Screen::Size() * 0.5f + Vec2{x * float(i) / 6, 0});
            app->RunFrame();
        }
        Input::Lift(0);
        app->RunFor(0.5);
    }

    TutorialPopupView* popup = nullptr;
    int closed = 0;
};

TEST_F(Tutorials, FirstTimersSeeEveryPage)
{
    Open(true);
    EXPECT_EQ(Page(), "Page 1");
    EXPECT_FALSE(MayLeave());
    Swipe(-400);
    EXPECT_EQ(Page(), "Page 2");
    TapOn("Next");
    EXPECT_EQ(Page(), "Page 3");
    // Reaching the last page unlocks OK, and going back does not lock it again. A swipe beyond the
    // last page changes nothing.
    EXPECT_TRUE(MayLeave());
    Swipe(-400);
    EXPECT_EQ(Page(), "Page 3");
    Swipe(400);
    EXPECT_EQ(Page(), "Page 2");
    EXPECT_TRUE(MayLeave()) << "from now on";
    TapOn("OK");
    app->RunFor(0.5);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(popup->object.FindObject("Headline"));
}

TEST_F(Tutorials, PagesBeginAnewUntilTheyAreTurned)
{
    Open(false);
    EXPECT_TRUE(MayLeave());
    // With the 0.5 s of Open, 17.5 s have passed. The page begins at about 0, 5.75, 11.5 and 17.25
    // s, which makes four times; the next would come at 23 s.
    app->RunFor(17);  // a page takes 5.75 s
    EXPECT_EQ(begun[0], 4);
    EXPECT_EQ(begun[1], 0);
    TapOn("Next");
    app->RunFor(1);
    // Still 4: a page that was turned no longer starts over in the background.
    EXPECT_EQ(begun[0], 4);
    EXPECT_EQ(begun[1], 1);
}

TEST_F(Tutorials, PagesCanBeLeftOut)
{
    // Pages are counted from 0, so 0 and 2 are "Page 1" and "Page 3". The dots follow the pages
    // shown, not the three that the game has.
    Open(false, std::vector{0, 2});
    TapOn("Next");
    EXPECT_EQ(Page(), "Page 3");
    EXPECT_EQ(popup->object.FindObject("Dots")->Children().size(), 2u);
}

TEST_F(Tutorials, AnAnimatorPlaysAClipForEachPageAndItsLoopsBulgeNext)
{
    // The area carries an Animator with one clip for each page, found by its name: "Step1" for the
    // first, "Step2" for the second.
    auto build = [](SceneObject& area) {
        Clip looping{.seconds = 3, .loops = true};
        area.With<Animator>().clips = {{"Step1", looping}, {"Step2", looping}};
    };
    GameCatalog::Add({.info = {.id = "ANIMATED", .tutorialNumPages = 2}, .tutorial = build});
    Open(true, {}, "ANIMATED");
    auto& animator = *popup->object.FindObject("Tutorial")->Get<Animator>();
    auto& next = *popup->object.FindObject("Next");
    EXPECT_EQ(animator.Current(), "Step1");
    app->RunFor(2);
    EXPECT_FALSE(GameTween::IsTweening(next));
    // Open's 0.5 s, the 2 s above and this half second add up to 3 s, the length of the clip. Its
    // first loop is then through, and Next begins to bulge.
    app->RunFor(0.5);
    EXPECT_TRUE(GameTween::IsTweening(next));
    TapOn("Next");
    EXPECT_EQ(animator.Current(), "Step2");
    EXPECT_TRUE(MayLeave());
}

}  // namespace
}  // namespace lumidor
