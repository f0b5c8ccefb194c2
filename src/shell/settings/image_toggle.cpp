/*
 * Shows two pictures side by side and lets a tap choose one. The constructor builds both sides
 * with a frame, a filled and an empty mark and a label; Show then only switches these on and off
 * by chosen_. Init has to come before the first tap, as it brings the function that Choose reports
 * to. OnFrame keeps each mark and label centred as a pair.
 */
#include "shell/settings/image_toggle.h"

#include "framework/button.h"
#include "framework/haptic.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr float pictureWidth = 336, apart = 428, frameGap = 14, frameLine = 12;
constexpr float markSize = 56, besideMark = 18;

}  // namespace

ImageToggle::ImageToggle(const std::array<Option, 2>& options, float pictureHeight)
{
    // The sides stand at -214 and 214. Each is 408 wide, which leaves 20 between them.
    float x = -apart / 2;
    for (int i = 0; i < 2; ++i) {
        auto& side = sides_[i];
        auto& [picture, label] = options[i];
        // Reads the size of its own object, so that must be set before this component is added.
        auto& whole = object.Add(label, {.at = {x, 0}, .size = {apart - 20, object.Size().y}});
        whole.With<WButton>([this, i] { Choose(i); });
        x += apart;

        Vec2 size{pictureWidth, pictureHeight};
        // Puts the frame's outer edge at the top of the side. With a height from HeightFor this is
        // 190 / 2 - 14 - 12 = 69, and the rest stays free below for mark and label.
        float up = (whole.Size().y - pictureHeight) / 2 - frameGap - frameLine;
        // Gap and line on both sides add 52, so the frame is 388 wide and fits into the 408 of its
        // side.
        side.frame = whole.Add("Frame", {.at = {0, up}, .size = size + Vec2{2, 2} * (frameGap + frameLine)});
        side.frame->With<Shape>(Palette::leaf, 60).outline = frameLine;
        whole.Add("Picture", {.at = {0, up}, .size = size}).With<Image>(picture);

        float y = -whole.Size().y / 2 + 79;
        side.on = whole.Add("On", {.at = {0, y}, .size = {markSize, markSize}});
        side.on->With<Shape>(Palette::leaf, markSize / 2);
        side.on->Add("Tick", {.size = {44, 44}}).With<Image>("tick", Palette::white);
        side.off = whole.Add("Off", {.at = {0, y}, .size = {markSize, markSize}});
        side.off->With<Shape>(Palette::softInk.WithAlpha(0.6f), markSize / 2).outline = 7;
        side.label = whole.Add("Label", {.at = {0, y}, .size = {300, 64}})
                         .With<LocalizedRichText>(label, TextStyle{.size = 48, .weight = Weight::Bold});
    }
}

void ImageToggle::Init(int chosen, std::function<void(int)> setValue)
{
    // Shows the choice without calling setValue, so setting up the toggle doesn't write the
    // setting back.
    chosen_ = chosen;
    setValue_ = std::move(setValue);
    Show();
}

void ImageToggle::Choose(int option)
{
    // Runs for a tap on the chosen side too, so the function has to accept the same value again.
    setValue_(option);
    chosen_ = option;
    Show();
    Haptic::LightFeedback();
}

void ImageToggle::Show()
{
    for (int i = 0; i < 2; ++i) {
        auto& side = sides_[i];
        side.frame->SetActive(i == chosen_);
        side.on->SetActive(i == chosen_);
        side.off->SetActive(i != chosen_);
        side.label->tint = i == chosen_ ? Palette::ink : Palette::softInk;
    }
}

// Mark and label stand in the middle together, however long the word is.
void ImageToggle::OnFrame()
{
    for (auto& side : sides_) {
        // Measured in every frame, because the width depends on the word shown. A label of 150
        // gives half = 112: the mark spans -112 to -56, the label -38 to 112, with 18 between
        // them.
        float half = (side.label->Measured().x + besideMark + markSize) / 2;
        // The hidden mark is moved as well, so nothing jumps when a tap swaps the two.
        for (auto* mark : {side.on.get(), side.off.get()}) mark->SetAt({markSize / 2 - half, mark->At().y});
        auto& label = side.label->object;
        label.SetAt({(markSize + besideMark) / 2, label.At().y});
    }
}

}  // namespace lumidor
