/*
 * Registers one popup per class and takes popups on and off the screen. Opening and closing change
 * the lists of open and closing popups at once, then put a step on one shared routine queue, which
 * runs the popup's hooks, events and animation in turn. A close step that leaves nothing open lets
 * in the next queued popup or, with none left, the waiting routines. Nothing can be registered or
 * opened before Initialize. A popup can be destroyed during a wait, so the steps hold it by Ref
 * and test it before they use it again.
 */
#include "models/popups/popup_manager.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "models/routine_queue.h"
#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"
#include "platform/input/double_click.h"
#include "platform/input/pointer.h"
#include "platform/input/touch.h"
#include "platform/scene/tree.h"

namespace lumidor {
namespace {

Ref<PopupManager>& TheManager()
{
    static Ref<PopupManager> manager;
    return manager;
}

bool Holds(const auto& popups, const PopupView& popup)
{
    return std::find(popups.begin(), popups.end(), &popup) != popups.end();
}

bool HoldsAny(const auto& popups)
{
    // A popup destroyed while it is open or queued leaves an empty Ref behind, so a list's size
    // could count too many.
    return std::any_of(popups.begin(), popups.end(), [](auto& popup) { return bool(popup); });
}

void RemoveOne(auto& popups, const Ref<PopupView>& popup)
{
    // Takes out one entry only: a popup closed, opened and closed again before its first close
    // step ends is in the closing list twice, once for each step.
    auto it = std::find(popups.begin(), popups.end(), popup);
    if (it != popups.end()) popups.erase(it);
}

// Runs on the popup itself, so that it ends with it. A failure is reported and ends only the animation.
RoutineHandle StartAnimation(PopupView& popup, Routine (PopupView::*animation)())
{
    RoutineHandle running;
    Guarded(popup.object.name, [&] { running = popup.StartRoutine((popup.*animation)()); });
    return running;
}

}  // namespace

PopupManager& PopupManager::Instance()
{
    if (!Exists()) {
        auto& popups = App::Current().Scene().Add("Popups");
        popups.With<Canvas>().layer = SortingLayer::Popups;
        TheManager() = popups.With<PopupManager>();
    }
    return *TheManager();
}

bool PopupManager::Exists()
{
    return bool(TheManager());
}

void PopupManager::OnCreate()
{
    routineQueue_ = object.With<RoutineQueueComponent>();
    auto& shield = App::Current().Scene().Add("PopupShield", {.active = false});
    auto& canvas = shield.With<Canvas>();
    canvas.layer = SortingLayer::Popups;
    canvas.order = 1;
    shield.Add("Cover", {.anchor = Anchors::Fill}).With<TouchBlocker>();
    shield_ = shield;
}

void PopupManager::Initialize()
{
    // The flag is set before the popups are taken over, as AddPopupsContainer throws without it.
    if (std::exchange(initialized_, true)) throw std::logic_error("Already initialized");
    DisposableTimer timer("PopupsManager.Initialize()");
    AddPopupsContainer(object);
}

void PopupManager::CheckInitialized() const
{
    if (!initialized_) throw std::logic_error("Not initialized!");
}

// --- which popups there are ------------------------------------------------------------------------

void PopupManager::AddPopupsContainer(SceneObject& container)
{
    CheckInitialized();
    DisposableTimer timer("AddPopupsContainer()", {.limitForError = 1500, .limitForWarning = 750});
    auto popups = container.FindAll<PopupView>();
    timer.CheckElapsedTime("GetChildren");
    // A popup that is registered already is passed over silently, so a container can be handed
    // over again. A second object of the same class goes on to Register, which reports it.
    for (auto* popup : popups)
        if (FindRegistered(typeid(*popup)) != popup) Register(*popup);
    timer.CheckElapsedTime("LoadAllPopups");
}

void PopupManager::Register(PopupView& popup)
{
    auto& its = popup.object;
    std::string type = ClassName(typeid(popup));
    DisposableTimer timer(Format("AddPopupsContainer():{0}:{1}", its.name, type),
                          {.limitForError = 800, .limitForWarning = 400});
    if (its.name != PopupObjectName(typeid(popup)))
        return Log::Error(Format("{0} is the wrong name for {1}", its.name, type));
    if (auto* other = FindRegistered(typeid(popup)))
        return Log::Error(Format("{0} contains script {1} which is already registered by {2}",
                                 its.Parent()->name, type, other->object.Parent()->name));
    if (its.Parent() != &object) its.SetParent(object, Keep::Local);
    auto& onBroken = SceneTree::Current().onBrokenStart;
    bool isBroken = false;
    // Other components may break during the activation too, but only the popup's own failure
    // counts. It is then not entered, and Registered throws for its class.
    auto watch = onBroken.Add([&](Component& broken) { isBroken |= &broken == &popup; });
    its.SetActive(true);  // runs the creation hooks
    its.SetActive(false);
    onBroken.Remove(watch);
    if (!isBroken) popupViewsByType_[typeid(popup)] = popup;
}

PopupView* PopupManager::FindRegistered(const std::type_info& type)
{
    CheckInitialized();
    auto it = popupViewsByType_.find(type);
    return it == popupViewsByType_.end() ? nullptr : it->second.get();
}

PopupView& PopupManager::Registered(const std::type_info& type)
{
    if (auto* popup = FindRegistered(type)) return *popup;
    throw std::logic_error("Missing PopupView: " + ClassName(type));
}

// --- opening ---------------------------------------------------------------------------------------

void PopupManager::CheckNotOpen(const PopupView& popup) const
{
    // A popup that is still closing passes, as it has left the open list: its close step hides it,
    // then the open step queued behind shows it again.
    CheckInitialized();
    if (IsPopupOpen(popup)) throw std::logic_error(ClassName(typeid(popup)) + " already open!");
}

void PopupManager::OpenPopup(PopupView& popup)
{
    CheckNotOpen(popup);
    EndDoubleClick();
    onBeforeOpenPopup(popup);
    popup.object.SetLast();
    openPopupViews_.push_back(popup);
    ++waitingToShow_;
    shield_->SetActive(true);
    routineQueue_->QueueRoutine(OpenStepCo(popup));
}

Routine PopupManager::OpenStepCo(Ref<PopupView> popup)
{
    // With two popups waiting, the first step takes the count from 2 to 1 and the shield stays;
    // the second reaches 0 and removes it. This comes before the test for a destroyed popup, which
    // would otherwise leave the shield up.
    if (--waitingToShow_ == 0) shield_->SetActive(false);
    if (!popup) co_return;
    // A popup closed while it waited is still opened here, and its close step follows. The failure
    // branch therefore asks whether it is open, since ClosePopup throws if it isn't.
    if (!Guarded(popup->object.name, [&] { popup->Open(); })) {
        // It would lie over the screen without showing anything that could close it.
        if (IsPopupOpen(*popup)) ClosePopup(*popup, true);
        co_return;
    }
    onOpenPopup(*popup);
    RoutineHandle animation = StartAnimation(*popup, &PopupView::AnimateOpenCo);
    co_await animation;
    co_await NextFrame{};
    if (!popup) co_return;
    Guarded(popup->object.name, [&] { popup->OpenFinished(); });
    onOpenPopupFinished(*popup);
}

void PopupManager::QueuePopup(PopupView& popup)
{
    if (HasOpenPopups())
        queuedPopupViews_.push_back(popup);
    else
        OpenPopup(popup);
}

// --- closing ---------------------------------------------------------------------------------------

void PopupManager::ClosePopup(PopupView& popup, bool instant)
{
    Guarded(popup.object.name, [&] { popup.CloseStarted(); });
    if (!IsPopupOpen(popup))
        throw std::logic_error(Format("{0} ({1}) not open!", popup.object.name, ClassName(typeid(popup))));
    popup.SetTouchable(false);
    EndDoubleClick();
    onBeforeClosePopup(popup);
    RemoveOne(openPopupViews_, popup);
    closingPopupViews_.push_back(popup);
    // Even an instant close waits its turn in the queue; only the animation is left out.
    routineQueue_->QueueRoutine(CloseStepCo(popup, instant));
}

void PopupManager::ClosePopup(SceneObject& inside)
{
    auto* popup = inside.FindAbove<PopupView>();
    if (!popup) throw std::logic_error("PopupView not found!");
    ClosePopup(*popup);
}

void PopupManager::CloseAllPopups(bool instant)
{
    // Forgotten first, or the last close step would open the next one.
    queuedPopupViews_.clear();
    // A copy, topmost first, because closing takes entries out of the list itself.
    Popups open(openPopupViews_.rbegin(), openPopupViews_.rend());
    for (auto& popup : open) {
        if (!popup) continue;
        // An override of Close may leave the popup open, and the next line then closes it all the
        // same. An instant close doesn't call it.
        if (!instant) Guarded(popup->object.name, [&] { popup->Close(); });
        if (popup && IsPopupOpen(*popup)) ClosePopup(*popup, instant);  // it may have wanted to ask first
    }
}

Routine PopupManager::CloseStepCo(Ref<PopupView> popup, bool instant)
{
    if (popup) onClosePopup(*popup);
    if (popup && !instant) {
        RoutineHandle animation = StartAnimation(*popup, &PopupView::AnimateCloseCo);
        co_await animation;
    }
    if (popup) Guarded(popup->object.name, [&] { popup->CloseFinished(); });
    RemoveOne(closingPopupViews_, popup);
    if (popup) onClosePopupFinished(*popup);
    if (popup) popup->SetVisible(false);
    // Reached even when the popup is gone, so that the others still get their turn. One opened
    // meanwhile by a hook or handler keeps them waiting until its own close step gets here.
    if (!HasOpenPopups()) co_await GoOnCo();
}

// After the last popup has closed: opens the next queued one, or else runs the waiting routines.
Routine PopupManager::GoOnCo()
{
    // With a destroyed popup, B and C queued, the first is dropped, B is opened and the routine
    // returns. C follows after B has closed, and the waiting routines come after C.
    while (!queuedPopupViews_.empty()) {
        auto next = queuedPopupViews_.front();
        queuedPopupViews_.pop_front();
        if (!next) continue;
        OpenPopup(*next);
        co_return;
    }
    while (!routinesAfterAllClosed_.empty()) {
        // Taken out before it starts, as it may queue further routines, which this same loop then
        // runs.
        Routine next = std::move(routinesAfterAllClosed_.front());
        routinesAfterAllClosed_.pop_front();
        RoutineHandle running = StartRoutine(std::move(next));
        co_await running;
    }
}

// The back key. After all frame hooks, so that the screen below still sees the popup and leaves the key
// alone.
void PopupManager::OnLateFrame()
{
    // The popup opened last is the one asked, even while it waits to be shown. If it is still
    // hidden, the key does nothing rather than close one below it.
    auto* popup = TopmostPopupView();
    bool isOnScreen = popup && popup->object.IsActive() && object.Get<Canvas>()->IsEnabled();  // no ad shows
    if (isOnScreen && popup->backCloses && Input::WentDown(Key::Back)) popup->ClosePressed();
}

// --- questions and waits ---------------------------------------------------------------------------

bool PopupManager::IsPopupOpen(const PopupView& popup) const
{
    return Holds(openPopupViews_, popup);
}

bool PopupManager::IsPopupClosing(const PopupView& popup) const
{
    return Holds(closingPopupViews_, popup);
}

bool PopupManager::HasClosingPopups() const
{
    return HoldsAny(closingPopupViews_);
}

bool PopupManager::HasQueuedPopups() const
{
    return HoldsAny(queuedPopupViews_);
}

int PopupManager::OpenPopupsCount() const
{
    return int(std::count_if(openPopupViews_.begin(), openPopupViews_.end(),
                             [](auto& popup) { return bool(popup); }));
}

PopupView* PopupManager::TopmostPopupView() const
{
    for (auto it = openPopupViews_.rbegin(); it != openPopupViews_.rend(); ++it)
        if (*it) return it->get();
    return nullptr;
}

std::vector<std::string> PopupManager::OpenPopupNames() const
{
    std::vector<std::string> names;
    for (auto& popup : openPopupViews_)
        if (popup) names.push_back(ClassName(typeid(*popup)));
    return names;
}

Routine PopupManager::WaitForPopupCo(Ref<PopupView> popup, bool waitForClosed)
{
    // ClosePopup moves a popup from the open to the closing list without suspending, so the second
    // wait can't start in a gap between them.
    co_await Until([popup] { return !popup || !popup->IsOpen(); });
    if (waitForClosed) co_await Until([popup] { return !popup || !popup->IsClosing(); });
}

Routine PopupManager::WaitForNoPopupsOpenCo()
{
    co_await Until([this] { return !HasOpenPopups() && !HasClosingPopups(); });
}

void PopupManager::QueueRoutineAfterAllClosed(Routine routine)
{
    // Only the end of a close step starts these, so a routine handed over while no popup is open
    // or closing waits until one has come and gone.
    routinesAfterAllClosed_.push_back(std::move(routine));
}

void PopupsContainer::OnStart()
{
    StartRoutine(HandOverCo());
}

Routine PopupsContainer::HandOverCo()
{
    // Exists is asked first because Instance would make the manager. Until it is initialized,
    // AddPopupsContainer throws.
    co_await Until([] { return PopupManager::Exists() && PopupManager::Instance().IsInitialized(); });
    PopupManager::Instance().AddPopupsContainer(object);
}

}  // namespace lumidor
