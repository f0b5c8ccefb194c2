/*
 * Lays out one gallery page with a sample of each kind of widget, built from nested scene objects
 * that carry shapes, texts and controls. BuildWidgets calls one helper for each sample and passes
 * its place as an x offset from the middle, a distance from the top, or both. The handlers hold
 * references to scene objects, not to locals, so they stay valid after the helpers return.
 */
#include "games/house/gallery/pages.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"
#include "platform/widgets/slider.h"
#include "platform/widgets/toggle.h"

namespace lumidor::gallery {
namespace {

// The pivot is the middle of the top edge and y grows upwards, hence the minus. A button at 56
// that is 128 high covers 56 to 184 below the page's top.
SceneObject& AddAt(SceneObject& page, const char* name, Vec2 fromTop, Vec2 size)
{
    return page.Add(
        name, {.at = {fromTop.x, -fromTop.y}, .size = size, .anchor = Anchors::Top, .pivot = {0.5f, 1}});
}

void AddButton(SceneObject& page, float x, const char* label, Tint face, Tint ink, bool interactable)
{
    auto& button = AddAt(page, label, {x, 56}, {300, 128});
    button.With<Shape>(face, 40, 10);
    auto& text = button.Add("Label", {.at = {0, 4}, .size = {270, 80}});
    text.With<Text>(label, TextStyle{.size = 46, .tint = ink, .weight = Weight::Bold});
    button.With<Button>([&text] { text.Get<Text>()->Set("Tapped"); }).interactable = interactable;
}

void AddSwitch(SceneObject& page, float x, bool on)
{
    // The knob leaves 8 on each side: 60 in a height of 76, and with its centre at 28 it reaches
    // 58 of the half width of 66.
    auto& track = AddAt(page, on ? "On" : "Off", {x, 280}, {132, 76});
    auto& face = track.With<Shape>(Palette::quiet, 38);
    auto& knob = track.Add("Knob", {.size = {60, 60}});
    knob.With<Shape>(Palette::white, 30);
    auto& tick = knob.Add("Tick", {.size = {36, 36}}).With<Image>("tick", Palette::leaf);
    track.With<Toggle>(on).onChanged.Add([&](bool now) {
        face.tint = now ? Palette::leaf : Palette::quiet;
        knob.SetAt({now ? 28.f : -28.f, 0});
        tick.alpha = now ? 1 : 0;
    });
}

void AddSlider(SceneObject& page, float fromTop)
{
    auto& slider = AddAt(page, "Volume", {0, fromTop}, {900, 96});
    slider.Add("Track", {.size = {0, 16}, .anchor = {{0, 0.5f}, {1, 0.5f}}}).With<Shape>(Palette::quiet, 8);
    // Pinned by its left edge, so whatever width it gets extends to the right from the start of
    // the track.
    auto& bar = slider.Add("Bar", {.size = {0, 16}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
    bar.With<Shape>(Palette::leaf, 8);
    auto& knob = slider.Add("Knob", {.size = {72, 72}});
    knob.With<Shape>(Palette::card, 36, 6).shadow = 20;
    auto& control = slider.With<Slider>();
    control.knob = knob;
    control.bar = bar;
    // Comes after the knob and the bar are assigned, so that the control has both when its value
    // is set.
    control.SetValue(0.6f);
}

void AddChoice(SceneObject& page, float fromTop)
{
    auto& choice = AddAt(page, "Language", {0, fromTop}, {900, 120});
    auto& control = choice.With<DropDown>();
    for (auto* name : {"English", "Português", "Deutsch", "Italiano", "Español", "Français"})
        control.options.push_back({name, "globe"});
    control.build = [](SceneObject& row, const DropDown::Option& option, bool chosen) {
        row.With<Shape>(chosen ? Palette::wellLight : Palette::card, 36, 6);
        row.Add("Icon", {.at = {80, 0}, .size = {56, 56}, .anchor = Anchors::Left})
            .With<Image>(option.picture, Palette::softInk);
        // 260 narrower than the row and moved 60 to the right: 190 stay free on the left for the
        // icon, 70 on the right.
        row.Add("Name", {.at = {60, 0}, .size = {-260, 0}, .anchor = Anchors::Fill})
            .With<Text>(option.text, TextStyle{.size = 44, .align = Align::Left});
    };
}

void AddList(SceneObject& page, float fromTop)
{
    // Shrinking by fromTop takes half from each end, and the shift down by the other half puts the
    // bottom back. With 700, the list starts 700 below the top and ends at the page's lower edge.
    auto& view =
        page.Add("List", {.at = {0, -fromTop / 2}, .size = {-180, -fromTop}, .anchor = Anchors::Fill});
    view.With<Shape>(Palette::well, 44);
    // Starts without height; the pivot on the top edge makes it grow downwards as rows come in.
    auto& content = view.Add("Rows", {.size = {-48, 0}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    content.With<Column>(20.f);
    for (int i = 1; i <= 24; ++i) {
        auto& row = content.Add("Row", {.size = {0, 130}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
        row.With<Shape>(Palette::card, 36, 8);
        row.Add("Text", {.size = {-80, 0}, .anchor = Anchors::Fill})
            .With<Text>("Row " + std::to_string(i), TextStyle{.size = 44, .align = Align::Left});
        row.With<Button>();
    }
    view.With<ScrollView>().content = content;
}

}  // namespace

void BuildWidgets(SceneObject& page)
{
    AddCaption(page, 0, "Buttons, switches, a slider, a choice and a list");
    AddButton(page, -320, "Play", Palette::leaf, Palette::white, true);
    AddButton(page, 0, "Quiet", Palette::quiet, Palette::ink, true);
    AddButton(page, 320, "Not now", Palette::quiet.WithAlpha(0.5f), Palette::softInk, false);
    AddSwitch(page, -300, true);
    AddSwitch(page, -120, false);
    AddSlider(page, 400);
    AddList(page, 700);
    // Added after the list though it stands above it (540 to 660, the list from 700). As the later
    // sibling it lies on top, like the slider's knob over its bar.
    AddChoice(page, 540);
}

}  // namespace lumidor::gallery
