/*
 * Builds the panel for a full stack and sees that an opening is answered once. Both buttons go
 * through TakesAnswers, which turns down taps that come too soon after opening, and end in Close,
 * which hides the panel and calls one of the two callbacks. Saving costs a token if there is one;
 * otherwise the outcome of a video decides.
 */
#include "games/tiles/tile_match/view/game_over.h"

#include "foundation/log/enforce.h"
#include "framework/transition.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/tokens/token_manager.h"
#include "models/popups/popup_card.h"
#include "ui/localized_text.h"

namespace lumidor::tile_match {

TapMatchGameOver::TapMatchGameOver(std::function<void()> onContinue, std::function<void()> onClose)
    : onContinue_(std::move(onContinue)), onClose_(std::move(onClose))
{
    PopupCard card(object, {.badge = "heart", .accent = Palette::coral});
    card.Title("No slot left!");
    descriptionText_ = card.Text("");
    powerButtonExtraLife_ = AddSaveMe(card.Row("SaveMe", 170), [this] { SaveMePressed(); });
    card.Button({.text = "No, thanks", .onTap = [this] { Decline(); }, .kind = ButtonKind::Plain});
    FinishBuilding();
    // Kept apart from the panel so that the card can be hidden while the panel still counts as
    // shown.
    card_ = object.Child("Wrapper");
}

void TapMatchGameOver::Open()
{
    descriptionText_->Set(TokenManager::Instance().TokenCount() >= 1
                              ? "Use a token to complete a set of 3 and continue the level"
                              : "Tap 'Save Me' to complete a set of 3 and continue the level");
    Show();
    timeSinceOpen_.Reset();
    powerButtonExtraLife_->SetNumber(0, false, true);
}

bool TapMatchGameOver::TakesAnswers() const
{
    return IsShown() && timeSinceOpen_.Ms() >= GameOverExtraLife::minTimeBeforeAcceptTap;
}

bool TapMatchGameOver::Decline()
{
    // Read before Close changes it. A call that comes too early closes nothing but still answers
    // true.
    bool isOpen = IsShown();
    if (TakesAnswers()) Close(onClose_);
    return isOpen;
}

void TapMatchGameOver::Close(const std::function<void()>& then)
{
    // A second answer finds the panel hidden and calls nothing. Hiding comes first, so the
    // callback may open the panel again.
    if (!IsShown()) return;
    object.SetActive(false);
    then();
}

// If no video is watched the panel stays open for another try.
void TapMatchGameOver::SaveMePressed()
{
    auto* host = LumidorGameView::Instance();
    if (!TakesAnswers() || !Enforce::NotNull(host)) return;
    if (auto& tokens = TokenManager::Instance(); tokens.TokenCount() >= 1) {
        tokens.SpendToken(RewardedAdReason::ExtraLife);
        return Close(onContinue_);
    }
    card_->SetActive(false);  // it would look out behind what follows, which is smaller
    // The panel may be gone by the time the answer comes, hence the test of the reference.
    host->OfferVideoForLife([self = Ref(*this)](bool gotLife) {
        if (self) self->SaveMeRewarded(gotLife);
    });
}

void TapMatchGameOver::SaveMeRewarded(bool success)
{
    if (success) return Close(onContinue_);
    if (!IsShown()) return;
    Appear(*card_);
    // The returning card ignores early taps just as a new one does.
    timeSinceOpen_.Reset();
}

}  // namespace lumidor::tile_match
