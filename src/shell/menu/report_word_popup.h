// Lets the player report the solution of a word game that offends.
#pragma once
#include <functional>
#include <string>

#include "models/popups/popup_view.h"

namespace lumidor {

class Text;

class ReportWordPopupView : public DarkModeSupportingPopupView {
public:
    static void Open(const std::string& badWord, const std::string& gameId, const std::string& lang,
                     std::function<void()> onReportedCallback);
    using DarkModeSupportingPopupView::Open;

    ReportWordPopupView();
    void OnReportNowPressed();

private:
    std::string badWord_, gameId_, lang_;
    std::function<void()> onReportedCallback_;
    Ref<Text> badWordText_;
};

}  // namespace lumidor
