/*
 * Builds two popups that ask for a rating and acts on the answer. In the first, a tapped star
 * starts a routine that moves the filled stars from three to the chosen number, pauses, and then
 * notes a dislike, just closes, or goes on to the store. The second gets there directly from two
 * buttons. Both let held ads go once they are open.
 */
#include "models/rate_app_popup_view.h"

#include "foundation/application_util.h"
#include "models/popups/popup_card.h"
#include "models/rate_app.h"
#include "platform/draw/image.h"
#include "platform/input/shortcut.h"

namespace lumidor {
namespace {

constexpr int starsAtFirst = 3;
const Ease starAppearAnimationCurve = Ease::OutBack(2.5f);

// The question, and a row of five stars in that colour.
std::vector<SceneObject*> AddQuestion(PopupCard& card, Tint tint)
{
    card.Title("Enjoying Lumidor?");
    card.Text("A rating helps others find it.", 46);
    card.Gap(44);
    auto& row = card.Row("Stars", 132);
    // Centred on the third star: x runs from -296 for the first to 296 for the fifth.
    for (int number = 1; number <= 5; ++number)
        row.Add("Star" + std::to_string(number), {.at = {148.f * float(number - 3), 0}, .size = {164, 164}})
            .With<Image>("shell/star", tint);
    card.Gap(68);
    return row.Children();
}

void ThankAndOpenTheStore(PopupView& popup)
{
    RateApp::instance().NoteRated();
    popup.Close();
    ApplicationUtil::RequestStoreReview();
}

}  // namespace

RateAppPopupView::RateAppPopupView()
{
    PopupCard card(*this, {.cross = true});
    int number = 0;
    for (auto* star : AddQuestion(card, Palette::line)) {
        stars_[number++] = star->Add(star->name + "_Full", {.anchor = Anchors::Fill})
                               .With<Image>("shell/star", Palette::honey)
                               .object;
        // The index has already been raised by now, so the star in slot 0 captures 1.
        star->With<WButton>([this, number] { StarPressed(number); });
    }
    card.Button({.text = "Later", .onTap = [this] { LaterPressed(); }, .kind = ButtonKind::Plain});
}

void RateAppPopupView::Open()
{
    // A popup may be opened again, so the lock and the stars that the last answer left are put
    // back.
    pressed_ = false;
    for (int i = 0; i < 5; ++i) {
        stars_[i]->SetScale(i < starsAtFirst ? 1.f : 0.f);
        VespinTween::Alpha(*stars_[i], 1, 0).SetIgnoreTimeScale();
    }
    MarlowenPopupView::Open();
    RateApp::releaseHeldAds();
}

void RateAppPopupView::StarPressed(int number)
{
    if (number < 1 || number > 5)
        throw std::invalid_argument("Invalid star number: " + std::to_string(number));
    // Further taps are dropped until Open clears the flag, so a second tap can't start another
    // routine.
    if (!std::exchange(pressed_, true)) StartRoutine(StarCo(number));
}

Routine RateAppPopupView::StarCo(int number)
{
    // One star hides 3, then 2; five stars show 4, then 5; with three neither loop runs.
    for (int star = starsAtFirst; star > number; --star) {
        ShowStar(star, false);
        co_await RealSeconds(starDelay);
    }
    for (int star = starsAtFirst + 1; star <= number; ++star) {
        ShowStar(star, true);
        if (star < number) co_await RealSeconds(starDelay);
    }
    if (number <= starsAtFirst)
        VespinTween::Scale(*stars_[number - 1], {1.5f, 1.5f, 1}, starAppearDuration)
            .SetCurve(Ease::Pulse)
            .SetIgnoreTimeScale();
    co_await RealSeconds(closeDelay);

    // The player may have closed the popup during the waits; then nothing is noted.
    if (!IsOpen()) co_return;
    // One to three count as a dislike, four notes nothing, five goes to the store.
    if (number <= starsAtFirst)
        DislikePressed();
    else if (number == 5)
        YesPressed();
    else
        Close();
}

void RateAppPopupView::ShowStar(int number, bool show)
{
    auto& star = *stars_[number - 1];
    float to = show ? 1 : 0, seconds = show ? starAppearDuration : starDisappearDuration;
    VespinTween::Scale(star, to, seconds)
        .SetCurve(show ? starAppearAnimationCurve : Ease::BackOut)
        .SetIgnoreTimeScale();
    // Open left even the hidden stars at full alpha, so a fade in has to start from 0 explicitly.
    VespinTween::Alpha(star, to, seconds).SetFrom(1 - to).SetCurve(Ease::BackOut).SetIgnoreTimeScale();
}

void RateAppPopupView::YesPressed()
{
    ThankAndOpenTheStore(*this);
}

void RateAppPopupView::DislikePressed()
{
    RateApp::instance().disliked = true;
    RateApp::instance().Save();
    Close();
}

RateAppV5PopupView::RateAppV5PopupView()
{
    PopupCard card(*this, {.cross = true});
    AddQuestion(card, Palette::honey);
    RemoveShortcut(card.Button({.text = "Give five stars", .onTap = [this] { FivePressed(); }}));
    card.Button(
        {.text = "One to four stars", .onTap = [this] { OneToFourPressed(); }, .kind = ButtonKind::Plain});
}

void RateAppV5PopupView::Open()
{
    DarkModeSupportingPopupView::Open();
    RateApp::releaseHeldAds();
}

void RateAppV5PopupView::FivePressed()
{
    ThankAndOpenTheStore(*this);
}

}  // namespace lumidor
