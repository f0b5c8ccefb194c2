/*
 * Shows short messages in a single popup at the bottom of the screen. ShowToast sets the text and
 * either opens the popup through the manager or, if it is open, restarts its timer. Open starts
 * that timer, which then closes the popup.
 */
#include "models/popups/toast_popup_view.h"

#include "foundation/log/log.h"
#include "framework/transition.h"
#include "models/popups/popup_manager.h"
#include "models/popups/text_height.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"
#include "ui/localized_text.h"

namespace lumidor {

ToastPopupView::ToastPopupView()
{
    constexpr float width = 960, besideText = 64, aboveText = 32;
    object.With<WTransition>(Looks::Slide({0, -160}));

    auto& wrapper = object.Add("Wrapper", {.anchor = Anchors::Fill});
    auto& panel = wrapper.Add("Panel", {.at = {0, 24}, .size = {width, 0}, .anchor = Anchors::Bottom});
    panel.SetPivot({0.5f, 0});
    panel.With<Shape>(Palette::ink, 56, 12).edgeTint = Palette::darkInk.WithAlpha(0.14f);
    panel.With<Column>();
    panel.Add("Above", {.size = {width, aboveText}});
    // 960 - 2 * 64 leaves 832 for the text. The height of 0 lets TextHeight set it from the lines.
    auto& text = panel.Add("Text", {.size = {width - 2 * besideText, 0}});
    text_ = text.With<LocalizedRichText>(
        "", TextStyle{.size = 46, .tint = Palette::card, .weight = Weight::Bold, .wraps = true});
    text.With<TextHeight>(TextHeight::Lines::Balanced);
    panel.Add("Below", {.size = {width, aboveText}});
}

void ToastPopupView::ShowToast(const std::string& message)
{
    auto& popups = PopupManager::Instance();
    // FindPopupView throws before the manager is initialized, hence the test.
    auto* toast = popups.IsInitialized() ? popups.FindPopupView<ToastPopupView>() : nullptr;
    if (!toast) return Log::Warning("Cannot show toast '" + message + "'!");
    toast->text_->Set(message);
    if (toast->IsOpen())
        toast->StayOpen();
    else
        popups.OpenPopup(*toast);
}

void ToastPopupView::Open()
{
    MarlowenPopupView::Open();
    StayOpen();
}

void ToastPopupView::StayOpen()
{
    // Without this the earlier timer would still run: a toast renewed after 2 seconds would close
    // at 2.5 instead of 4.5.
    closing_.Stop();
    closing_ = StartRoutine(CloseLaterCo());
}

Routine ToastPopupView::CloseLaterCo()
{
    co_await Seconds(showDuration);
    // Something else may have closed it meanwhile, and closing it again would throw.
    if (IsOpen()) Close();
}

}  // namespace lumidor
