/*
 * Asks for consent on a form of its own and stores the answer as eleven flags, one for each
 * purpose. That stored text is the only record: the status and the permission for ads are both
 * worked out from it at each call, so a new choice counts at once. `form_` tells whether the form
 * is open and keeps a second one from being built.
 */
#include "services/consent/plain_consent.h"

#include "models/popups/popup_card.h"
#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/input/shortcut.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

// The purposes to which each button agrees.
constexpr const char *allPurposes = "11111111111", *basicAdsOnly = "11000000000", *noPurpose = "00000000000";

std::string StoredConsents()
{
    return Preferences::Current().GetText(IABTCFUtil::purposeConsentsKey);
}

}  // namespace

// Any other stored value counts as unanswered.
ConsentStatus PlainConsent::Status() const
{
    // "No ads" is an answer as well: the status is then Obtained while CanRequestAds stays false,
    // and the form doesn't come back at the next start.
    return CanRequestAds() || StoredConsents() == noPurpose ? ConsentStatus::Obtained
                                                            : ConsentStatus::Required;
}

bool PlainConsent::CanRequestAds() const
{
    std::string consents = StoredConsents();
    return consents == allPurposes || consents == basicAdsOnly;
}

void PlainConsent::LoadAndShowFormIfRequired(Done done)
{
    if (Status() == ConsentStatus::Obtained) return done({});
    ShowPrivacyOptionsForm(std::move(done));
}

void PlainConsent::ShowPrivacyOptionsForm(Done done)
{
    // The earlier caller's `done` stays with the open form and is still called by its buttons.
    if (form_) return done("The form is open already");
    form_ = App::Current().Scene().Build("ConsentForm", [this, done](SceneObject& form) {
        auto answer = [&](const char* purposes) {
            // Copies what it needs, since it runs on a tap, long after the builder's locals are
            // gone.
            return [this, done, purposes] {
                // Stored before `done` is called, so that whoever is told finds the new choice.
                Preferences::Current().SetText(IABTCFUtil::purposeConsentsKey, purposes);
                form_->Destroy();
                done({});
            };
        };
        form.With<Canvas>(5).layer = SortingLayer::Covers;
        PopupCard card(form, {.badge = "ads", .accent = Palette::azure});
        card.Title("May we show ads?");
        card.Text("Personalised ads use data about this device. You can change your choice in the settings.");
        RemoveShortcut(card.Button({.text = "Allow personalised ads", .onTap = answer(allPurposes)}));
        card.Gap(36);
        card.Button({.text = "Only general ads", .onTap = answer(basicAdsOnly), .kind = ButtonKind::Quiet});
        card.Button({.text = "No ads", .onTap = answer(noPurpose), .kind = ButtonKind::Plain});
    });
}

}  // namespace lumidor
