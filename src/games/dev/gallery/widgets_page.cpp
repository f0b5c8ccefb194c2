/*
 * Builds the gallery page of widgets: buttons, switches, a slider, a drop-down and a scrolling
 * list. BuildWidgets makes an exhibit for each group and passes it to a helper, which adds the
 * shapes and texts first and then the component that makes them react. Nothing here is tied to
 * real settings: a switch's state lives in its own callbacks, and a button just changes its label.
 */
#include "games/dev/gallery/pages.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"
#include "platform/widgets/slider.h"
#include "shell/settings/toggle_button.h"

namespace lumidor::gallery {
namespace {

void AddButton(SceneObject& room, Anchors side, const char* label, Tint face, Tint ink, bool interactable)
{
    // The anchor's point serves as the pivot too, so a button at the left or right edge reaches
    // inwards and doesn't stick half out of the room. This suits anchors that are a point, not
    // ones that stretch.
    Vec2 pivot = side.min;
    auto& button = room.Add(label, {.size = {312, 128}, .anchor = side, .pivot = pivot});
    button.With<Shape>(face, 40, 10);
    auto& text = button.Add("Label", {.at = {0, 4}, .size = {270, 80}});
    text.With<Text>(label, TextStyle{.size = 46, .tint = ink, .weight = Weight::Bold});
    button.With<Button>([&text] { text.Get<Text>()->Set("Tapped"); }).interactable = interactable;
}

void AddSwitch(SceneObject& room, float x, bool on)
{
    auto& place = room.Add(on ? "On" : "Off",
                           {.at = {x, 0}, .size = {132, 76}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
    // Shared by the two callbacks, which outlive this function: what the second writes, the first
    // reads. A local captured by reference would be gone by then.
    auto isOn = std::make_shared<bool>(on);
    place.With<ToggleButton>([isOn] { return *isOn; }, [isOn](bool now) { *isOn = now; }, 0.f);
}

void AddSlider(SceneObject& room)
{
    auto& slider = room.Add("Volume", {.size = {612, 96}, .anchor = Anchors::Right, .pivot = {1, 0.5f}});
    // The anchors run from 0 to 1, and the size is added to that stretch, so a width of 0 makes
    // the track as wide as the slider, 612.
    slider.Add("Track", {.size = {0, 16}, .anchor = {{0, 0.5f}, {1, 0.5f}}}).With<Shape>(Palette::quiet, 8);
    auto& bar = slider.Add("Bar", {.size = {0, 16}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
    bar.With<Shape>(Palette::leaf, 8);
    auto& knob = slider.Add("Knob", {.size = {72, 72}});
    knob.With<Shape>(Palette::white, 36, 6).shadow = 20;
    auto& control = slider.With<Slider>();
    control.knob = knob;
    control.bar = bar;
    // Comes last, when the control has its knob and its bar.
    control.SetValue(0.6f);
}

void AddChoice(SceneObject& room)
{
    auto& control = room.Add("Language", {.anchor = Anchors::Fill}).With<DropDown>();
    for (auto* name : {"English", "Português", "Deutsch", "Italiano", "Español", "Français"})
        control.options.push_back({name, "globe"});
    // The name is 260 narrower than the row and moved 60 to the right, which leaves 130 + 60 = 190
    // on the left for the icon and 130 - 60 = 70 on the right.
    control.build = [](SceneObject& row, const DropDown::Option& option, bool chosen) {
        row.With<Shape>(chosen ? Palette::wellLight : Palette::card, 36, 6);
        row.Add("Icon", {.at = {80, 0}, .size = {56, 56}, .anchor = Anchors::Left})
            .With<Image>(option.picture, Palette::softInk);
        row.Add("Name", {.at = {60, 0}, .size = {-260, 0}, .anchor = Anchors::Fill})
            .With<Text>(option.text, TextStyle{.size = 44, .align = Align::Left});
    };
}

void AddList(SceneObject& room)
{
    room.With<Shape>(Palette::well, 44);
    auto& view = room.Add("List", {.size = {-48, 0}, .anchor = Anchors::Fill});
    // Hangs from the top edge, so the content grows downwards as rows are added.
    auto& content = view.Add("Rows", {.anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    content.With<Column>(20.f);
    // An empty child at either end takes part in the column, so its gap of 20 also opens above the
    // first row and below the last.
    content.Add("Margin");
    for (int i = 1; i <= 24; ++i) {
        auto& row = content.Add("Row", {.size = {0, 130}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
        row.With<Shape>(Palette::card, 36, 8);
        row.Add("Text", {.size = {-80, 0}, .anchor = Anchors::Fill})
            .With<Text>("Row " + std::to_string(i), TextStyle{.size = 44, .align = Align::Left});
        // Has no action: the rows show that buttons can lie within a list that scrolls.
        row.With<Button>();
    }
    content.Add("Margin");
    view.With<ScrollView>().content = content;
}

}  // namespace

void BuildWidgets(SceneObject& page)
{
    auto& buttons = AddExhibit(page, "Buttons", 128);
    AddButton(buttons, Anchors::Left, "Play", Palette::leaf, Palette::white, true);
    AddButton(buttons, Anchors::Centre, "Quiet", Palette::quiet, Palette::ink, true);
    AddButton(buttons, Anchors::Right, "Not now", Palette::quiet.WithAlpha(0.5f), Palette::softInk, false);

    auto& controls = AddExhibit(page, "Switches and a slider", 96);
    AddSwitch(controls, 0, true);
    // The first switch is 132 wide, so 164 leaves a gap of 32.
    AddSwitch(controls, 164, false);
    AddSlider(controls);

    AddChoice(AddExhibit(page, "A choice", 120));
    AddList(AddExhibit(page, "A list", 400, true));
}

}  // namespace lumidor::gallery
