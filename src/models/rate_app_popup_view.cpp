#include "models/rate_app_popup_view.h"

#include "foundation/application_util.h"
#include "models/popups/popup_card.h"
#include "models/rate_app.h"
#include "platform/draw/image.h"

namespace lumidor {

RateAppV5PopupView::RateAppV5PopupView()
{
    PopupCard card(*this, {.cross = true});
    card.Title("Enjoying Lumidor?");
    card.Text("A rating helps others find it.", 46);
    card.Gap(44);
    auto& stars = card.Row("Stars", 132);
    for (int i = -2; i <= 2; ++i)
        stars.Add("Star", {.at = {148.f * i, 0}, .size = {164, 164}})
            .With<Image>("shell/star", Palette::honey);
    card.Gap(68);
    card.Button({.text = "Give five stars", .onTap = [this] { FivePressed(); }});
    card.Button(
        {.text = "One to four stars", .onTap = [this] { OneToFourPressed(); }, .kind = ButtonKind::Plain});
}

void RateAppV5PopupView::FivePressed()
{
    RateApp::instance().NoteRated();
    Close();
    ApplicationUtil::RequestStoreReview();
}

void RateAppV5PopupView::OneToFourPressed()
{
    Close();
}

}  // namespace lumidor
