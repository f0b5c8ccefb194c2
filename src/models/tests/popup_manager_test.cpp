/*
 * Drives the popup manager through openings, closings, queues and failures, and checks that it
 * never gets stuck. Calls to the manager change at once which popups count as open, while the
 * motions follow one after the other as frames run; most checks look at one or both of these. The
 * A, B and C popups write what happens to them into one shared list, so the order across popups
 * can be compared. The fixture registers them before it initializes the manager, and tests run the
 * app for a while between steps.
 */
#include "models/popups/popup_manager.h"

#include "framework/transition.h"
#include "models/routine_queue.h"
#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"
#include "platform/widgets/button.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// Writes down what happens to it, and fails where it is told to.
struct NotingPopupView : MarlowenPopupView {
    // Shared by all noting popups, because the order between them is what matters. Being static it
    // outlives a test, so the fixture clears it.
    static inline std::vector<std::string> seen;
    // The moment at which this popup throws. It stays set on the popup until it is changed.
    std::string failsAt;

    void Note(const std::string& what)
    {
        // Written down before the throw, so a moment that fails is still seen.
        seen.push_back(object.name + " " + what);
        if (what == failsAt) throw std::runtime_error("as told");
    }
    void Open() override
    {
        Note("opens");
        MarlowenPopupView::Open();
    }
    void OpenFinished() override
    {
        Note("open");
        MarlowenPopupView::OpenFinished();
    }
    Routine AnimateOpenCo() override
    {
        // This is no coroutine itself: the exception leaves the call before there is any routine
        // to run.
        if (failsAt == "animation") throw std::runtime_error("as told");
        return MarlowenPopupView::AnimateOpenCo();
    }
    void CloseStarted() override { Note("closes"); }
    void CloseFinished() override { Note("closed"); }
};
struct APopupView : NotingPopupView {};
struct BPopupView : NotingPopupView {};
struct CPopupView : NotingPopupView {};
// Fails while it is being constructed, so no view ever comes to exist.
struct UnfinishedPopupView : PopupView {
    UnfinishedPopupView() { throw std::runtime_error("no picture"); }
};

struct Popups : UiTest {
    Popups()
    {
        NotingPopupView::seen.clear();
        AddPopup<APopupView>(popups.object);
        AddPopup<BPopupView>(popups.object);
        AddPopup<CPopupView>(popups.object);
        popups.Initialize();
        app->RunFrame();
    }
    // Hands over the notes and empties the list, so each check sees only what happened since the
    // last one.
    std::vector<std::string> Seen() { return std::exchange(NotingPopupView::seen, {}); }
    template<class T>
    bool IsShown()
    {
        return popups.GetPopupView<T>().object.IsActive();
    }
    // Gives pending motions three seconds to end, then proves that the manager still works by
    // opening C. C stays open afterwards, so a caller that goes on has to close it.
    void ExpectNothingStuck()
    {
        app->RunFor(3);
        EXPECT_FALSE(popups.HasOpenPopups() || popups.HasClosingPopups() || popups.HasQueuedPopups());
        EXPECT_FALSE(IsShown<APopupView>() || IsShown<BPopupView>() || IsShown<CPopupView>());
        popups.OpenPopup<CPopupView>();
        app->RunFor(1);
        EXPECT_TRUE(IsShown<CPopupView>());
        EXPECT_FALSE(popups.GetPopupView<CPopupView>().opening);
    }

    PopupManager& popups = PopupManager::Instance();
};

TEST_F(Popups, ChangeAtOnceWhatIsOpenAndMoveOneAfterTheOther)
{
    popups.OpenPopup<APopupView>();
    popups.OpenPopup<BPopupView>();
    EXPECT_THAT(popups.OpenPopupNames(), ElementsAre("APopupView", "BPopupView"));
    // The list of names has changed, but no frame has run, so nothing is on the screen yet.
    EXPECT_FALSE(IsShown<APopupView>());
    popups.ClosePopup<APopupView>();
    EXPECT_TRUE(popups.IsPopupClosing(popups.GetPopupView<APopupView>()));
    EXPECT_EQ(popups.TopmostPopupView(), &popups.GetPopupView<BPopupView>());
    // The topmost popup is moved behind its two siblings in the order, to the last index of 0, 1
    // and 2, so that it is drawn over them.
    EXPECT_EQ(popups.GetPopupView<BPopupView>().object.SiblingIndex(), 2);
    app->RunFor(2);
    // The close of A is announced at once, before A has even begun to open. The motions then run
    // in the order they were asked for: A opens, B opens, and only then is A closed.
    EXPECT_THAT(Seen(), ElementsAre("A closes", "A opens", "A open", "B opens", "B open", "A closed"));
    EXPECT_FALSE(IsShown<APopupView>());
    EXPECT_TRUE(IsShown<BPopupView>());
}

TEST_F(Popups, GoOnAfterOneThatFails)
{
    // Each round lets A fail at another moment of its life. Whatever fails, B has to get its turn
    // from the queue and the error has to reach the log.
    for (std::string moment : {"opens", "animation", "open", "closes", "closed"}) {
        SCOPED_TRACE(moment);
        ReportLines lines;
        auto& broken = popups.OpenPopup<APopupView>([&](auto& popup) { popup.failsAt = moment; });
        popups.QueuePopup<BPopupView>();
        app->RunFor(1);
        // Depending on the moment, the failure may or may not have closed the popup already, and
        // closing it twice would throw.
        if (broken.IsOpen()) broken.Close();
        app->RunFor(1);
        EXPECT_TRUE(IsShown<BPopupView>());
        popups.CloseAllPopups();
        ExpectNothingStuck();
        popups.CloseAllPopups();
        app->RunFor(1);
        EXPECT_THAT(lines, Contains(HasSubstr("as told")));
    }
}

TEST_F(Popups, AreNeverStuckByHastyPlayers)
{
    // With a time scale of 0 the game stands still, as in a pause, but popups have to open and
    // close all the same.
    for (float timeScale : {1.f, 0.f}) {
        Time::SetScale(timeScale);
        popups.OpenPopup<APopupView>();
        // Opening what is already open is refused before the setup function runs, so the open
        // popup is not changed by it.
        EXPECT_THROW(popups.OpenPopup<APopupView>([](auto&) { ADD_FAILURE(); }), std::logic_error);
        popups.ClosePopup<APopupView>();  // before it was seen
        EXPECT_THROW(popups.ClosePopup<APopupView>(), std::logic_error);
        popups.OpenPopup<APopupView>();
        // Short enough to catch the popup in the middle of its motion.
        app->RunFor(0.05);
        popups.ClosePopup<APopupView>();  // while it moves
        ExpectNothingStuck();
        popups.CloseAllPopups();

        popups.OpenPopup<APopupView>();
        app->RunFor(1);
        popups.ClosePopup<APopupView>();
        app->RunFor(0.05);
        popups.OpenPopup<APopupView>();  // while it goes
        app->RunFor(1);
        EXPECT_TRUE(IsShown<APopupView>());
        // The interrupted fade-out must not leave the popup half transparent.
        EXPECT_EQ(popups.GetPopupView<APopupView>().object.Get<Group>()->alpha, 1);
        VespinTween::Cancel(popups.GetPopupView<APopupView>().object);
        popups.ClosePopup<APopupView>();
        // The frames let the closing motion begin, so that there is one to cancel. The manager
        // must not wait for its end forever.
        app->RunFrame();
        app->RunFrame();
        VespinTween::Cancel(popups.GetPopupView<APopupView>().object);  // its motion never ends by itself
        ExpectNothingStuck();
        popups.CloseAllPopups();
        app->RunFor(1);
    }
    // The scale is global and would slow down the tests that follow.
    Time::SetScale(1);
}

TEST_F(Popups, TakeNoTapsWhileTheNextOneWaitsOrWhenTheyGo)
{
    int taps = 0;
    auto& button = popups.GetPopupView<APopupView>().object.Add("Button", {.size = {400, 400}});
    button.With<Shape>(Palette::leaf, 0.f);
    button.With<Button>([&] { ++taps; });
    popups.OpenPopup<APopupView>();
    app->RunFor(1);
    Tap({});
    EXPECT_EQ(taps, 1);
    popups.OpenPopup<BPopupView>();
    popups.OpenPopup<CPopupView>();
    // C still waits to open over A, so A must not take the tap although B is gone again.
    popups.ClosePopup<BPopupView>(true);
    Tap({});
    popups.CloseAllPopups();
    Tap({});
    EXPECT_EQ(taps, 1);
    ExpectNothingStuck();
}

TEST_F(Popups, GoOnWhenOneIsDestroyed)
{
    popups.OpenPopup<APopupView>();
    popups.OpenPopup<BPopupView>();
    // A is destroyed during its motion, on which the opening of B is waiting.
    app->RunFor(0.05);
    popups.GetPopupView<APopupView>().object.Destroy();
    app->RunFor(1);
    EXPECT_THAT(popups.OpenPopupNames(), ElementsAre("BPopupView"));
    EXPECT_TRUE(IsShown<BPopupView>());
    // The destroyed popup is no longer registered, so opening it is an error and not a silent
    // nothing.
    EXPECT_THROW(popups.OpenPopup<APopupView>(), std::logic_error);
}

TEST_F(Popups, WaitForTheirTurnWhenQueued)
{
    popups.QueuePopup<APopupView>();
    popups.QueuePopup<BPopupView>();
    popups.QueuePopup<CPopupView>();
    // The fixture is passed as a parameter, not captured: a coroutine copies its parameters into
    // its frame, whereas captures live in the lambda, which is gone before the routine runs.
    popups.QueueRoutineAfterAllClosed([](Popups* test) -> Routine {
        NotingPopupView::seen.push_back(test->popups.HasClosingPopups() ? "too early" : "all closed");
        co_return;
    }(this));
    app->RunFor(1);
    popups.ClosePopup<APopupView>();
    app->RunFor(1);
    EXPECT_THAT(popups.OpenPopupNames(), ElementsAre("BPopupView"));
    popups.ClosePopup<BPopupView>();
    app->RunFor(1);
    // Drops the notes on A and B, so the next check is about C alone.
    Seen();
    // With true the popup goes without its motion, so a tenth of a second is enough for the
    // closing and for the routine after it.
    popups.ClosePopup<CPopupView>(true);
    app->RunFor(0.1);
    EXPECT_THAT(Seen(), ElementsAre("C closes", "C closed", "all closed"));

    popups.OpenPopup<APopupView>();
    popups.OpenPopup<BPopupView>();
    popups.QueuePopup<CPopupView>();
    // Closing all popups also empties the queue, otherwise C would appear once the other two are
    // gone.
    popups.CloseAllPopups();
    app->RunFor(2);
    EXPECT_FALSE(popups.HasOpenPopups() || IsShown<CPopupView>());
}

TEST_F(Popups, CanBeWaitedFor)
{
    auto& waiter = canvas->With<RoutineQueueComponent>();
    auto closed = waiter.StartRoutine(popups.OpenAndWaitForPopupCo<APopupView>());
    // With true the routine waits until the popup has gone from the screen. Without it, as for A,
    // the routine ends as soon as the closing has begun, which the two frames below tell apart.
    auto gone = waiter.StartRoutine(popups.OpenAndWaitForPopupCo<BPopupView>({}, true));
    auto none = waiter.StartRoutine(popups.WaitForNoPopupsOpenCo());
    app->RunFor(1);
    EXPECT_TRUE(closed.IsRunning() && gone.IsRunning());
    popups.CloseAllPopups();
    app->RunFrame();
    app->RunFrame();
    EXPECT_FALSE(closed.IsRunning());
    EXPECT_TRUE(gone.IsRunning() && none.IsRunning());
    app->RunFor(1);
    EXPECT_FALSE(gone.IsRunning() || none.IsRunning());
}

TEST_F(Popups, OfALaterSceneAreTakenOver)
{
    struct DPopupView : PopupView {};
    // Its constructor succeeds and the failure comes later, in OnCreate, so this covers a second
    // way for a popup not to be finished.
    struct HalfMadePopupView : PopupView {
        void OnCreate() override { throw std::runtime_error("no sound"); }
    };
    ReportLines lines;
    auto& scene = app->Scene().Add("Later");
    // Marks the scene as one whose popups the manager is to take over. Each faulty popup is only
    // reported, and D still arrives.
    scene.With<PopupsContainer>();
    AddPopup<DPopupView>(scene);
    AddPopup<APopupView>(scene);
    AddPopup<UnfinishedPopupView>(scene);
    AddPopup<HalfMadePopupView>(scene);
    scene.Add("Misnamed", {.active = false}).With<CPopupView>();
    app->RunFrame();
    // Taken over means moved: the popup now hangs below the manager's own object and no longer
    // below the scene.
    EXPECT_EQ(popups.GetPopupView<DPopupView>().object.Parent(), &popups.object);
    for (auto* line : {"no picture", "no sound", "Misnamed is the wrong name for CPopupView",
                       "Later contains script APopupView which is already registered by Popups"})
        EXPECT_THAT(lines, Contains(HasSubstr(line)));
    // Popups that failed while being made are not registered, so asking for them throws instead of
    // giving a broken view.
    EXPECT_THROW(popups.GetPopupView<UnfinishedPopupView>(), std::logic_error);
    EXPECT_THROW(popups.GetPopupView<HalfMadePopupView>(), std::logic_error);

    popups.OpenPopup<DPopupView>();  // without a transition it fades
    app->RunFor(0.1);
    EXPECT_LT(popups.GetPopupView<DPopupView>().object.Get<Group>()->alpha, 1);
    app->RunFor(1);
    EXPECT_EQ(popups.GetPopupView<DPopupView>().object.Get<Group>()->alpha, 1);
    EXPECT_EQ(popups.GetPopupView<DPopupView>().object.At(), Vec3());
}

TEST_F(Popups, NeedAStart)
{
    // The fixture has already initialized the manager, and a second time is refused.
    EXPECT_THROW(popups.Initialize(), std::logic_error);
    popups.object.Destroy();
    app->RunFrame();
    // The manager is asked for anew because the member of the fixture refers to the destroyed one.
    // The new one has not been initialized: opening throws, but asking what is open is still
    // answered.
    EXPECT_THROW(PopupManager::Instance().OpenPopup<APopupView>(), std::logic_error);
    EXPECT_FALSE(PopupManager::Instance().HasOpenPopups());
}

}  // namespace
}  // namespace lumidor
