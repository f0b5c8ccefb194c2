/*
 * Asks on a small card whether a word should be reported. Open fills in the word, its game and its
 * language through OpenPopup's setup function. Report sends these to Tracking, runs the caller's
 * callback and closes; Cancel only closes.
 */
#include "shell/menu/report_word_popup.h"

#include "foundation/text/texts.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "services/tracking.h"

namespace lumidor {

ReportWordPopupView::ReportWordPopupView()
{
    PopupCard card(*this, {.badge = "flag", .accent = Palette::coral});
    card.Title("Report this word?");
    card.Text("Words that hurt don't belong in a game.");
    badWordText_ = card.Panel("Word", 160)
                       .Add("Text", {.size = {700, 100}})
                       .With<Text>("", TextStyle{.size = 72, .weight = Weight::Bold});
    card.Buttons({{.text = "Cancel", .onTap = [this] { ClosePressed(); }, .kind = ButtonKind::Quiet},
                  {.text = "Report", .onTap = [this] { OnReportNowPressed(); }}});
}

void ReportWordPopupView::Open(const std::string& badWord, const std::string& gameId, const std::string& lang,
                               std::function<void()> onReportedCallback)
{
    // Captures by reference and moves the callback out, so it relies on being run before Open
    // returns.
    PopupManager::Instance().OpenPopup<ReportWordPopupView>([&](auto& popup) {
        popup.badWord_ = badWord;
        popup.gameId_ = gameId;
        popup.lang_ = lang;
        popup.onReportedCallback_ = std::move(onReportedCallback);
        // Upper case is for show only; badWord_ keeps the spelling that is reported.
        popup.badWordText_->Set(ToUpperSafe(badWord));
    });
}

void ReportWordPopupView::OnReportNowPressed()
{
    if (!IsOpen()) return;  // a second tap while it closes
    Tracking::TrackBadWord(gameId_, badWord_, lang_);
    // The callback is optional, and calling an empty std::function would throw.
    if (onReportedCallback_) onReportedCallback_();
    Close();
}

}  // namespace lumidor
