// Links in texts, and pages of text with external links.
#pragma once
#include <string>

#include "platform/input/pointer.h"

namespace lumidor {

// Goes on the object of a text: tells which <link=id> was tapped.
class AbstractHyperlinkHandler : public Component, public PressHandler {
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    virtual void OnLinkIDClick(const std::string& linkId) = 0;

private:
    bool onlyStopsPage_ = false;  // the touch came while the page was still gliding
};

// Shows a page on a part of the screen: terms, privacy.
class WebViewHelper {
public:
    // An English text of the app, translated, with web addresses as its links: they open in the browser.
    void OpenWebView(SceneObject& contentRect, const std::string& page);
    void Close();

private:
    Ref<SceneObject> webView_;
};

}  // namespace lumidor
