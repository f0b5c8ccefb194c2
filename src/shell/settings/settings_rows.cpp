/*
 * Lays out a card that grows by one row with each call. Add() places the row with its tile, texts
 * and dividing line and returns its object, on which AddToggle() and AddSlider() put their control
 * at the right end. The count of rows is what moves on between calls, so rows stand in the order
 * in which they were added. A SettingsCard may go once its rows are there, since the scene objects
 * hang in the column and nothing here captures the card.
 */
#include "shell/settings/settings_rows.h"

#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "platform/widgets/slider.h"
#include "shell/settings/toggle_button.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr float switchWidth = 132, sliderWidth = 348, knobRadius = 36;
constexpr float tile = 92, tileInset = 36, besideTile = 30;

}  // namespace

// The look is kept by reference and has to outlive this object, as the two static looks do. An
// empty card is as high as its two paddings.
SettingsCard::SettingsCard(SceneObject& column, const SettingsLook& look, Tint color)
    : look_(look), color_(color)
{
    card_ = column.Add("Card", {.size = {look.row.x, 2 * look.padding}});
    card_->With<Shape>(Palette::card, look.radius, 10);
}

SceneObject& SettingsCard::Add(const SettingsRow& row, float controlWidth)
{
    // Uses the count before this row and the new height the count after it. In SettingsLook::game
    // the second row starts at 10 + 180 = 190, has its middle at 280, and the card becomes 20 +
    // 360 = 380 high.
    float top = look_.padding + look_.row.y * float(rows_);
    auto& place =
        card_->Add(row.text, {.at = {0, -top - look_.row.y / 2}, .size = look_.row, .anchor = Anchors::Top});
    card_->SetSize({look_.row.x, 2 * look_.padding + look_.row.y * float(++rows_)});

    float left = look_.margin;
    if (!row.icon.empty()) {
        auto& ground = place.Add(
            "Tile", {.at = {tileInset + tile / 2, 0}, .size = {tile, tile}, .anchor = Anchors::Left});
        ground.With<Shape>(color_, 25);
        ground.Add("Icon", {.size = {66, 66}}).With<Image>(row.icon, Palette::white);
        left = tileInset + tile + besideTile;
    }
    // From the start of the text to the right margin. In SettingsLook::app a row with an icon has
    // left = 36 + 92 + 30 = 158 and width = 984 - 158 - 48 = 778; beside a switch 778 - 132 - 24 =
    // 622 remain for the text.
    float width = look_.row.x - left - look_.margin;
    auto addText = [&](const std::string& text, float y, const TextStyle& style) {
        place
            .Add("Text", {.at = {left, y},
                          .size = {width - controlWidth - 24, style.size * 1.3f},
                          .anchor = Anchors::Left,
                          .pivot = {0, 0.5f}})
            .With<LocalizedRichText>(text, style);
    };
    bool two = !row.smallText.empty();
    addText(row.text, two ? 24 : 0, {.size = look_.textSize, .weight = Weight::Bold, .align = Align::Left});
    if (two) addText(row.smallText, -36, {.size = 40, .tint = Palette::softInk, .align = Align::Left});
    // This row is counted already, so only the first goes without a line. The line lies on the
    // row's upper edge and begins where the text does, not under the tile.
    if (rows_ > 1)
        place
            .Add("Line",
                 {.at = {left, 0}, .size = {width, 3}, .anchor = Anchors::TopLeft, .pivot = {0, 0.5f}})
            .With<Shape>(Palette::line, 1);
    return place;
}

ToggleButton& SettingsCard::AddToggle(const SettingsRow& row, std::function<bool()> get,
                                      std::function<void(bool)> set)
{
    return Add(row, switchWidth).With<ToggleButton>(std::move(get), std::move(set), look_.margin);
}

Slider& SettingsCard::AddSlider(const SettingsRow& row, std::function<void(float)> set)
{
    // The knob's middle can reach both ends of the track, so half a knob needs room on either
    // side: 348 + 72 = 420. In SettingsLook::app the track's middle lies 48 + 36 + 174 = 258 from
    // the right edge, and a knob at the far end just touches the margin.
    auto& place = Add(row, sliderWidth + 2 * knobRadius);
    float middle = look_.margin + knobRadius + sliderWidth / 2;
    auto& track =
        place.Add(row.text, {.at = {-middle, 0}, .size = {sliderWidth, 96}, .anchor = Anchors::Right});
    auto& slider = track.With<Slider>();
    track.Add("Rail", {.size = {sliderWidth, 20}}).With<Shape>(Palette::quiet, 10);
    auto& bar = track.Add("Bar", {.size = {0, 20}});
    bar.With<Shape>(Palette::leaf, 10);
    auto& knob = track.Add("Knob", {.size = Vec2{2, 2} * knobRadius});
    knob.With<Shape>(Palette::leaf, knobRadius);
    knob.With<TouchBlocker>();  // at its ends too, where half of it lies beside the track
    knob.Add("Face", {.size = {50, 50}}).With<Shape>(Palette::white, 25);
    slider.bar = bar;
    slider.knob = knob;
    slider.onChanged.Add(std::move(set));
    return slider;
}

}  // namespace lumidor
