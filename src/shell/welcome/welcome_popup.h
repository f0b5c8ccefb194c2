// What the first start asks, and the pages behind its links.
#pragma once
#include "models/popups/hyperlinks.h"
#include "models/popups/popup_view.h"

namespace lumidor {

class LocalizedRichText;

// Greets, and takes the consent to the terms. Closing it in any way counts as consent.
class WelcomePopupView : public MarlowenPopupView {
public:
    WelcomePopupView();
    void Open() override;
    void AcceptPressed() { Close(); }
    void Close() override;

private:
    void AddPieces(SceneObject& edge);
    void AddSheet(SceneObject& edge);
    bool closing_ = false;
};

// A page of text.
class WebViewPopupView : public MarlowenPopupView {
public:
    WebViewPopupView();
    void InitializeTerms();
    void InitializePrivacyPolicy();
    void Open() override;
    void CloseFinished() override;

private:
    Ref<LocalizedRichText> title_;
    Ref<SceneObject> contentRect_;
    std::string page_;
    WebViewHelper webViewHelper_;
};

// Opens it from a text with the links "t" and "p".
class TermsHyperlinkHandler : public AbstractHyperlinkHandler {
    void OnLinkIDClick(const std::string& linkId) override;
};

}  // namespace lumidor
