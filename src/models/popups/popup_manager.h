// Opens and closes popups, asked for by their class:
//
//     PopupManager::Instance().OpenPopup<RatePopupView>([&](auto& popup) { popup.placement = "menu"; });
//     co_await PopupManager::Instance().OpenAndWaitForPopupCo<ConsentPopupView>();
//
// What is open changes at once, and what opened last lies on top. All animations run one after the other. A
// popup that throws, is closed while it still opens, or is gone never holds up the next.
#pragma once
#include <concepts>
#include <deque>
#include <functional>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "models/popups/popup_view.h"
#include "platform/base/event.h"

namespace lumidor {

class RoutineQueueComponent;

class PopupManager : public Component {
public:
    template<class T>
    using Setup = std::function<void(T&)>;  // called before the popup opens

    // One for the whole run, on a canvas of its own above the screens; makes itself when first asked for.
    static PopupManager& Instance();
    static bool Exists();  // without making one

    // Once at the start. Until then nothing can be opened.
    void Initialize();
    bool IsInitialized() const { return initialized_; }
    // Takes over every popup below the object. One that is misnamed, already there or throws is left out,
    // with a report.
    void AddPopupsContainer(SceneObject& container);

    // Throws for a class of which there is no popup.
    template<std::derived_from<PopupView> T>
    T& GetPopupView()
    {
        return static_cast<T&>(Registered(typeid(T)));
    }
    template<std::derived_from<PopupView> T>
    T* FindPopupView()
    {
        return static_cast<T*>(FindRegistered(typeid(T)));
    }

    // Throws when it is open already, and changes nothing then.
    template<std::derived_from<PopupView> T>
    T& OpenPopup(const Setup<T>& preOpenCallback = {})
    {
        auto& popup = GetPopupView<T>();
        CheckNotOpen(popup);
        if (preOpenCallback) preOpenCallback(popup);
        OpenPopup(popup);
        return popup;
    }
    void OpenPopup(PopupView& popup);
    // Opens it when no popup is open, now or later.
    template<std::derived_from<PopupView> T>
    T& QueuePopup()
    {
        auto& popup = GetPopupView<T>();
        QueuePopup(popup);
        return popup;
    }
    void QueuePopup(PopupView& popup);

    // Throws when it isn't open.
    template<std::derived_from<PopupView> T>
    T& ClosePopup(bool instant = false)
    {
        auto& popup = GetPopupView<T>();
        ClosePopup(popup, instant);
        return popup;
    }
    void ClosePopup(PopupView& popup, bool instant = false);
    void ClosePopup(SceneObject& inside);       // the one to which this object belongs
    void CloseAllPopups(bool instant = false);  // and forgets the queued ones

    template<std::derived_from<PopupView> T>
    bool IsPopupOpen()
    {
        return IsPopupOpen(GetPopupView<T>());
    }
    bool IsPopupOpen(const PopupView& popup) const;
    bool IsPopupClosing(const PopupView& popup) const;
    bool HasOpenPopups() const { return OpenPopupsCount() > 0; }  // one that is closing doesn't count
    bool HasClosingPopups() const;
    bool HasQueuedPopups() const;
    int OpenPopupsCount() const;
    PopupView* TopmostPopupView() const;              // null when none is open
    std::vector<std::string> OpenPopupNames() const;  // of their classes, the topmost last

    // Ends when the popup was closed, and with `waitForClosed` only when it has left the screen.
    template<std::derived_from<PopupView> T>
    Routine OpenAndWaitForPopupCo(Setup<T> preOpenCallback = {}, bool waitForClosed = false)
    {
        return WaitForPopupCo(OpenPopup<T>(preOpenCallback), waitForClosed);
    }
    Routine WaitForNoPopupsOpenCo();  // nor closing
    // Runs it when the last popup that is open has left the screen.
    void QueueRoutineAfterAllClosed(Routine routine);

    Event<PopupView&> onBeforeOpenPopup, onOpenPopup, onOpenPopupFinished;
    Event<PopupView&> onBeforeClosePopup, onClosePopup, onClosePopupFinished;

    void OnCreate() override;
    void OnLateFrame() override;

private:
    using Popups = std::vector<Ref<PopupView>>;

    void CheckInitialized() const;
    void CheckNotOpen(const PopupView& popup) const;
    PopupView* FindRegistered(const std::type_info& type);
    PopupView& Registered(const std::type_info& type);
    void Register(PopupView& popup);
    Routine OpenStepCo(Ref<PopupView> popup);
    Routine CloseStepCo(Ref<PopupView> popup, bool instant);
    Routine GoOnCo();
    Routine WaitForPopupCo(Ref<PopupView> popup, bool waitForClosed);

    bool initialized_ = false;
    std::unordered_map<std::type_index, Ref<PopupView>> popupViewsByType_;
    Popups openPopupViews_;     // the topmost last
    Popups closingPopupViews_;  // their closing has been asked for and hasn't ended
    std::deque<Ref<PopupView>> queuedPopupViews_;
    std::deque<Routine> routinesAfterAllClosed_;
    Ref<RoutineQueueComponent> routineQueue_;
    // A popup may have to wait for another one's animation. Touches below it are blocked meanwhile.
    int waitingToShow_ = 0;
    Ref<SceneObject> shield_;
};

// On a scene that brings popups of its own: hands those below it to the manager as soon as that is ready.
class PopupsContainer : public Component {
public:
    void OnStart() override;

private:
    Routine HandOverCo();
};

}  // namespace lumidor
