/*
 * Builds the welcome sheet and the text pages behind its links. Closing the sheet, by its button
 * or otherwise, stores the time as consent, saves it and fades the loader's cover back in. A
 * tapped link goes to TermsHyperlinkHandler, which opens a page popup and has one of the two
 * Initialize methods fill it. Open() hands page_ to the web view, so the text has to be in place
 * by then.
 */
#include "shell/welcome/welcome_popup.h"

#include <stdexcept>

#include "gameframework/game_info.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "models/user.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "services/service_settings.h"
#include "shell/loader/loader_view.h"
#include "shell/menu/menu_screen.h"

namespace lumidor {
namespace {

constexpr Vec2 sheetSize{984, 910};

// A decoration from one of the games. Its place counts from the middle of the sheet's upper edge.
struct Piece {
    // Names both the image below welcome/ and the scene object.
    const char* picture;
    Vec2 at;
    float turn = 0;
};
// The pieces pop in by their order here, 0.04 seconds apart: the ace after 0.1 seconds, the king
// after 0.14, and the letter, the seventh, after 0.34.
const Piece pieces[] = {
    {"ace", {-110, 255}, 13}, {"king", {52, 255}, -7}, {"tube", {-362, 135}},     {"pawn", {-198, 120}},
    {"ball", {166, 92}},      {"dice", {352, 79}},     {"letter", {354, 238}, 8},
};

}  // namespace

// --- the welcome --------------------------------------------------------------------------------------

WelcomePopupView::WelcomePopupView()
{
    backCloses = true;
    auto& wrapper = AddPaper(object);
    // Lies 910 units above the wrapper's bottom, which is where the sheet's top ends up. Pieces
    // and sheet are placed from this line, so a new sheet height moves them together.
    auto& edge = wrapper.Add("Edge", {.at = {0, sheetSize.y}, .anchor = Anchors::Bottom});
    AddPieces(edge);
    AddSheet(edge);
}

void WelcomePopupView::AddPieces(SceneObject& edge)
{
    // Two circles around one centre. The size is twice the radius and the corners are rounded by
    // the radius: 470 gives a square of 940 that is rounded to a circle.
    for (auto [radius, tint] :
         {std::pair{470.f, Palette::Pair(0xF3DFB9, 0x372F28)}, {350.f, Palette::Pair(0xF3D397, 0x4D3E29)}})
        edge.Add("Light", {.at = {0, 230}, .size = Vec2{2, 2} * radius}).With<Shape>(tint, radius);
    float delay = 0.1f;
    for (auto& [picture, at, turn] : pieces) {
        auto& piece = edge.Add(picture, {.at = at, .turn = turn});
        piece.With<Image>(std::string("welcome/") + picture);
        WTransition::Look look;
        // Scale and movement share delay and duration, so a piece grows from half its size while
        // it rises 180 units into place.
        look.entry.scale = {{{0.5f, 0.5f, 1}, {delay, 0.35f, Ease::OutBack()}}};
        look.entry.movement = {{{0, -180}, {}, {delay, 0.35f, Ease::OutBack()}}};
        piece.With<WTransition>(std::move(look)).onEnable = true;
        delay += 0.04f;
    }
}

void WelcomePopupView::AddSheet(SceneObject& edge)
{
    // Longer than what is seen, so that only its upper corners are.
    auto& sheet = edge.Add("Sheet", {.size = sheetSize + Vec2{0, 100}, .pivot = {0.5f, 1}});
    sheet.With<Shape>(Palette::card, 56);
    // y is the distance down from the sheet's top, hence the minus sign. The text's object is
    // returned so that the caller can reach its components or add one.
    auto addText = [&](const char* text, float y, float height, const TextStyle& style) -> SceneObject& {
        auto& object = sheet.Add("Text", {.at = {0, -y}, .size = {880, height}, .anchor = Anchors::Top});
        object.With<LocalizedRichText>(text, style).highlight = Palette::Pair(0x3F7FE0, 0x82ACEB);
        return object;
    };
    TextStyle soft{.size = 48, .tint = Palette::softInk, .wraps = true};
    addText("Welcome!", 122, 130, {.size = 108, .weight = Weight::Bold});
    // The text follows through SetFormatted, which puts the number of games in the place of {0}.
    addText("", 260, 130, soft)
        .Get<LocalizedRichText>()
        ->SetFormatted("{0} small games,\nall in one calm place.", GameCatalog::NumGames());
    soft.size = 44;
    soft.lineHeight = 1.5f;
    // The link ids "t" and "p" are the two that OnLinkIDClick() accepts; a new link needs a case
    // there as well.
    addText(
        "By starting you agree to our\n**<link=t>Terms of use</link>** and **<link=p>Privacy policy</link>**",
        450, 190, soft)
        .With<TermsHyperlinkHandler>();
    AddButton(sheet, {.text = "Let's play", .onTap = [this] { AcceptPressed(); }},
              {.at = {0, -685}, .size = {700, 150}, .anchor = Anchors::Top});
}

void WelcomePopupView::Open()
{
    MarlowenPopupView::Open();
    // If the flag stayed set from an earlier opening, Close() would return at once and the popup
    // would stay.
    closing_ = false;
    LoaderView::Instance()->FadeOutCover();
}

void WelcomePopupView::Close()
{
    // A second call, say from a double tap, ends here, so the time of consent is not overwritten.
    if (std::exchange(closing_, true)) return;
    User::instance().startConsentGivenAt = DateTime::UtcNow();
    User::instance().Save();
    LoaderView::Instance()->FadeInCover();
    MarlowenPopupView::Close();
}

// --- pages --------------------------------------------------------------------------------------------

WebViewPopupView::WebViewPopupView()
{
    PopupCard card(*this, {.cross = true});
    title_ = card.Title("", 64);
    contentRect_ = card.Row("Page", 560);
}

void WebViewPopupView::InitializeTerms()
{
    title_->Set("Terms of use");
    page_ =
        "The games are free: play as often and as long as you like.\n\n"
        "They come as they are. We take care that they work, but can't promise that nothing ever goes "
        "wrong.\n\n"
        "Please don't copy or sell the app or parts of it.";
}

// Asks the service settings at each call, so the page speaks of ads and usage data only where the
// app uses the network. What the services send and these two texts have to change together.
void WebViewPopupView::InitializePrivacyPolicy()
{
    title_->Set("Privacy policy");
    if (ServiceSettings::Current().UsesTheNetwork()) {
        page_ =
            "You need no account to play. Your saved games stay on this device.\n\n"
            "This app uses online services. It may show ads, and send how it is used, its errors and facts "
            "about the device, under a random id.";
        return;
    }
    page_ =
        "You need no account and no internet to play.\n\n"
        "Your games, scores and settings stay on this device. Nothing is sent anywhere.\n\n"
        "When you delete the app's data, all of it is gone.";
}

void WebViewPopupView::Open()
{
    MarlowenPopupView::Open();
    webViewHelper_.OpenWebView(*contentRect_, page_);
}

void WebViewPopupView::CloseFinished()
{
    // Waits for the end of closing, so that the page is not taken away while the popup is still on
    // its way out.
    webViewHelper_.Close();
}

void TermsHyperlinkHandler::OnLinkIDClick(const std::string& linkId)
{
    // Checked before a popup opens: the else below would show the privacy policy for an unknown
    // id.
    if (linkId != "t" && linkId != "p") throw std::runtime_error("unknown link-id: " + linkId);
    // The lambda holds linkId by reference, so it has to run before this method returns.
    PopupManager::Instance().OpenPopup<WebViewPopupView>([&](auto& popup) {
        if (linkId == "t")
            popup.InitializeTerms();
        else
            popup.InitializePrivacyPolicy();
    });
}

}  // namespace lumidor
