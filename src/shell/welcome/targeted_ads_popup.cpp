/*
 * Builds a card with two answers, writes the chosen one to the user's saved data and closes the
 * popup. Opening fades the loader's cover out, and the start of closing fades it back in. closing_
 * spans both, so a second answer or a repeated start of closing changes nothing.
 */
#include "shell/welcome/targeted_ads_popup.h"

#include "models/popups/popup_card.h"
#include "models/user.h"
#include "platform/input/shortcut.h"
#include "shell/loader/loader_view.h"

namespace lumidor {

TargetedAdsPopupView::TargetedAdsPopupView()
{
    backCloses = true;
    PopupCard card(*this, {.badge = "ads", .accent = Palette::azure});
    card.Title("Personalised ads");
    card.Text("Personalised ads use data about this device. You can change your choice in the settings.");
    RemoveShortcut(card.Button({.text = "Allow personalised ads", .onTap = [this] { AcceptPressed(); }}));
    card.Gap(36);
    card.Button(
        {.text = "Only general ads", .onTap = [this] { RejectPressed(); }, .kind = ButtonKind::Quiet});
}

void TargetedAdsPopupView::Open()
{
    MarlowenPopupView::Open();
    // Without this, a popup opened again would ignore its answers.
    closing_ = false;
    LoaderView::Instance()->FadeOutCover();
}

void TargetedAdsPopupView::Answer(bool targetedAds)
{
    if (closing_) return;
    User::instance().targetedAds = targetedAds;
    User::instance().Save();
    Close();
}

void TargetedAdsPopupView::CloseStarted()
{
    // exchange returns the old value, so the cover fades in once for each opening.
    if (!std::exchange(closing_, true)) LoaderView::Instance()->FadeInCover();
}

}  // namespace lumidor
