/*
 * Turns taps on a text into link ids and shows pages whose links open in the browser. A touch is
 * judged in two steps: pointer down notes whether the page was gliding, and the click follows a
 * link only if it wasn't. WebViewHelper draws the page as a scrolling text of the app itself.
 */
#include "models/popups/hyperlinks.h"

#include "foundation/application_util.h"
#include "foundation/log/log.h"
#include "framework/button.h"
#include "models/popups/text_height.h"
#include "platform/scene/object.h"
#include "platform/widgets/scroll_view.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

class OpensInBrowser : public AbstractHyperlinkHandler {
    // The link id is the address itself, so it goes on unchanged.
    void OnLinkIDClick(const std::string& linkId) override { ApplicationUtil::OpenURL(linkId); }
};

}  // namespace

void AbstractHyperlinkHandler::OnPointerDown(const PointerEvent&)
{
    auto* page = object.FindAbove<ScrollView>();
    // Measured at touch down, since the touch itself may have halted the page by the time of the
    // click. A text outside any scroll view has no page to stop.
    onlyStopsPage_ = page && page->Velocity().Length() > WButton::fastListSpeed();
}

void AbstractHyperlinkHandler::OnPointerClick(const PointerEvent& event)
{
    if (onlyStopsPage_) return;
    std::string link = object.Get<Text>()->LinkAt(event.position);
    if (!link.empty()) OnLinkIDClick(link);
}

void WebViewHelper::OpenWebView(SceneObject& contentRect, const std::string& page)
{
    // Takes away an earlier page first, so pages don't pile up.
    Close();
    Log::Info("WebView opening");
    auto& view = contentRect.Add("WebView", {.anchor = Anchors::Fill});
    // The pivot at the top edge makes the text grow downwards.
    auto& text = view.Add("Page", {.anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    text.With<LocalizedRichText>(
        page, TextStyle{.size = 42, .align = Align::Left, .vertical = VerticalAlign::Top, .wraps = true});
    text.With<TextHeight>();
    text.With<OpensInBrowser>();
    view.With<ScrollView>().content = text;
    webView_ = view;
}

void WebViewHelper::Close()
{
    if (!webView_) return;
    webView_->Destroy();
    Log::Info("WebView destroyed");
}

}  // namespace lumidor
