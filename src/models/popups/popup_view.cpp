/*
 * Gives popups their default behaviour: showing, touch, closing through the manager, and the
 * animations that the manager's steps await. The base plays animator clips or else a fade, while
 * MarlowenPopupView leaves the motion to a WTransition. Whether a popup is open or closing is not
 * stored here but asked of the manager. The names derived from classes at the end are those by
 * which the manager checks a popup's object.
 */
#include "models/popups/popup_view.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "foundation/animator_util.h"
#include "framework/transition.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/widgets/button.h"

namespace lumidor {
namespace {

constexpr std::string_view classEnding = "PopupView";

// Until the motion has ended. Something else may have stopped its tweens, hence the time-out.
Routine WaitForMotionCo(Ref<WTransition> transition, float seconds)
{
    // A transition that is gone counts as idle. A motion of 0.15 seconds is waited for at most
    // 0.65.
    auto idle = [transition] {
        return !transition || (!transition->isAppearing && !transition->isDisappearing);
    };
    co_await Until(idle, seconds + 0.5);
}

bool hasCustomOpenOrCloseAnimation(const PopupView& popup)
{
    // One name is enough for both directions: with only an opening clip, closing plays neither
    // clip nor fade and ends at once.
    return !popup.openAnimationStateName.empty() || !popup.closeAnimationStateName.empty();
}

}  // namespace

bool PopupView::IsOpen() const
{
    // Exists is tested first, so that merely asking doesn't make a manager.
    return PopupManager::Exists() && PopupManager::Instance().IsPopupOpen(*this);
}

bool PopupView::IsClosing() const
{
    return PopupManager::Exists() && PopupManager::Instance().IsPopupClosing(*this);
}

SceneObject& PopupView::Wrapper() const
{
    auto* wrapper = object.Child("Wrapper");
    return wrapper ? *wrapper : object;
}

void PopupView::OnCreate()
{
    auto& wrapper = Wrapper();
    wrapperAnimator_ = wrapper.Get<Animator>();
    canvasGroup_ = wrapper.Get<Group>();
    // SetTouchable does nothing without this group, so an override of OnCreate has to call this
    // one.
    if (!canvasGroup_) canvasGroup_ = wrapper.With<Group>();
}

void PopupView::SetTouchable(bool touchable)
{
    if (canvasGroup_) canvasGroup_->touchable = touchable;
}

void PopupView::AddPopupButtonListener(Button& button, std::function<void()> action)
{
    button.onClick.Add(std::move(action));
}

void PopupView::AddPopupButtonListener(SceneObject& withButton, std::function<void()> action)
{
    AddPopupButtonListener(*Ref(withButton.Get<Button>()), std::move(action));
}

void PopupView::Open()
{
    // ClosePopup turned touches off, so a popup opened again would ignore them without this.
    // Overrides need this base call to become visible, too.
    SetTouchable(true);
    SetVisible(true);
    opening = true;
}

void PopupView::OpenFinished()
{
    opening = false;
}

void PopupView::Close()
{
    PopupManager::Instance().ClosePopup(*this);
}

Routine PopupView::AnimateOpenCo()
{
    if (!openAnimationStateName.empty())
        co_await AnimatorUtil::PlayUntilFinishedCo(wrapperAnimator_, AnimatorUtil::BASE_LAYER,
                                                   openAnimationStateName);
    if (hasCustomOpenOrCloseAnimation(*this)) co_return;

    constexpr float fading = 0.125f, whole = 0.5f;
    if (moveOnOpenAndClose) {
        auto& wrapper = Wrapper();
        Vec3 rest = wrapper.At();
        // On a canvas 2000 high the wrapper starts 100 below its place and moves back up.
        wrapper.SetAt(rest - Vec3{0, 0.05f * Screen::CanvasSize().y, 0});
        VespinTween::Move(wrapper, rest, whole)
            .SetLocalCoordinate()
            .SetCurve(Ease::OutCubic)
            .SetIgnoreTimeScale();
    }
    VespinTween::Alpha(object, 1, fading).SetFrom(0).SetIgnoreTimeScale();
    // Waits for the longer of the two motions, so the wrapper is at rest again before a later
    // opening reads its place. Tweens and wait both ignore the time scale and so stay in step.
    co_await RealSeconds(whole);
}

Routine PopupView::AnimateCloseCo()
{
    if (!closeAnimationStateName.empty())
        co_await AnimatorUtil::PlayUntilFinishedCo(wrapperAnimator_, AnimatorUtil::BASE_LAYER,
                                                   closeAnimationStateName);
    if (hasCustomOpenOrCloseAnimation(*this)) co_return;

    constexpr float fading = 0.18f;
    VespinTween::Alpha(object, 0, fading).SetFrom(1).SetIgnoreTimeScale();
    co_await RealSeconds(fading);
}

void MarlowenPopupView::OnCreate()
{
    PopupView::OnCreate();
    transition_ = object.Get<WTransition>();
    // Only for a popup that hasn't brought its own, as ToastPopupView does in its constructor.
    if (!transition_) transition_ = object.With<WTransition>(Looks::Fade(0.15f));
    transition_->finishesInGameTime = false;
    transition_->onEnable = transition_->onStart = false;  // only the manager makes it appear
}

Routine MarlowenPopupView::AnimateOpenCo()
{
    transition_->Appear();
    // Without a "Wrapper" child this finds the popup's own transition, which must not be started
    // twice. Only the popup's own is waited for.
    auto* wrapper = Wrapper().Get<WTransition>();
    if (wrapper && wrapper != transition_.get()) wrapper->Appear();
    co_await WaitForMotionCo(transition_, transition_->entryAnimation.TotalAnimationTime());
}

Routine MarlowenPopupView::AnimateCloseCo()
{
    transition_->Disappear({}, false);  // the manager hides it
    auto* wrapper = Wrapper().Get<WTransition>();
    if (wrapper && wrapper != transition_.get()) wrapper->Disappear({}, false);
    co_await WaitForMotionCo(transition_, transition_->exitAnimation.TotalAnimationTime());
}

std::string ClassName(const std::type_info& type)
{
    std::unique_ptr<char, decltype(&std::free)> full(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    std::string name = full ? full.get() : type.name();
    // In "lumidor::ToastPopupView" the last colon is at 8, so the name starts at 9. Without a
    // colon, npos + 1 wraps to 0 and the whole name stays.
    return name.substr(name.rfind(':') + 1);
}

std::string PopupObjectName(const std::type_info& type)
{
    std::string name = ClassName(type);
    return name.ends_with(classEnding) ? name.substr(0, name.size() - classEnding.size()) : name;
}

}  // namespace lumidor
