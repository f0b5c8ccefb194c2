// The base of every popup: what opens over a screen and closes again.
//
//     class GreetingPopupView : public MarlowenPopupView {
//     public:
//         GreetingPopupView();                    // builds what it shows, see popup_card.h
//         void OpenFinished() override { ... }
//     };
//     AddPopup<GreetingPopupView>(container);     // then the PopupManager opens it by its class
//
// The manager calls the hooks in this order: Open, AnimateOpenCo, OpenFinished; CloseStarted, AnimateCloseCo,
// CloseFinished, and then hides the popup. One that throws ends only that hook.
#pragma once
#include <concepts>
#include <functional>
#include <string>
#include <typeindex>
#include <typeinfo>
#include <vector>

#include "platform/base/report.h"
#include "platform/scene/object.h"

namespace lumidor {

class Animator;
class Button;
class Group;
class WTransition;

class PopupView : public Component {
public:
    // Clips of the wrapper's animator that open and close it. With either, the fade below is not played.
    std::string openAnimationStateName, closeAnimationStateName;
    bool moveOnOpenAndClose = true;  // the fade begins a little below its place
    bool backCloses = false;         // the back key acts as its close button
    bool opening = false;            // from Open until OpenFinished

    bool IsOpen() const;
    bool IsClosing() const;
    const std::string& PopupName() const { return object.name; }  // the class's without "PopupView"
    void SetVisible(bool visible) { object.SetActive(visible); }
    void SetTouchable(bool touchable);

    void OnCreate() override;
    virtual Routine AnimateOpenCo();
    virtual Routine AnimateCloseCo();
    virtual void Open();            // shows it; called by the manager, others use PopupManager::OpenPopup
    virtual void OpenFinished();    // one frame after the animation
    virtual void Close();           // asks the manager to close it
    virtual void CloseStarted() {}  // first of all, also when it turns out not to be open
    virtual void CloseFinished() {}
    virtual void ClosePressed() { Close(); }  // its close button, the back key

    // For popups that show the player's currencies; none of this app's does.
    virtual bool hasCurrencyPanel() const { return false; }
    using CurrencyViewTypes = std::vector<std::type_index>;
    CurrencyViewTypes visibleCurrencyViewTypes, currencyViewTypesWithAddButton;

    static void AddPopupButtonListener(Button& button, std::function<void()> action);
    static void AddPopupButtonListener(SceneObject& withButton, std::function<void()> action);

protected:
    // What moves: the child "Wrapper", or the popup itself.
    SceneObject& Wrapper() const;
    Ref<Animator> wrapperAnimator_;
    Ref<Group> canvasGroup_;
};

// Comes and goes with the transition on its object; where its wrapper has one too, both play together.
class MarlowenPopupView : public PopupView {
public:
    void OnCreate() override;
    Routine AnimateOpenCo() override;
    Routine AnimateCloseCo() override;

private:
    Ref<WTransition> transition_;
};

// Whatever is painted with a Tint follows dark mode by itself, so its popups need nothing more.
using DarkModeSupportingPopupView = MarlowenPopupView;

// The name of a class without its namespace: "ToastPopupView".
std::string ClassName(const std::type_info& type);
// The name that the object of a popup of this class has: "Toast".
std::string PopupObjectName(const std::type_info& type);

// Makes a popup of this class below the container, hidden, as large as the screen. One whose constructor
// throws is reported and left out.
template<std::derived_from<PopupView> T, class... Args>
void AddPopup(SceneObject& container, Args&&... args)
{
    auto& popup = container.Add(PopupObjectName(typeid(T)), {.anchor = Anchors::Fill, .active = false});
    if (!Guarded(popup.name, [&] { popup.With<T>(std::forward<Args>(args)...); })) popup.Destroy();
}

}  // namespace lumidor
