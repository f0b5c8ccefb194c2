/*
 * Fills a scrolling grid with one button for each name in Sounds::Names, which plays that sound at
 * a tap.
 */
#include "games/dev/gallery/pages.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/sound/mixer.h"
#include "platform/sound/sounds.h"
#include "platform/widgets/button.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor::gallery {

void BuildSounds(SceneObject& page)
{
    auto& view = AddExhibit(page, "Tap to hear", 800, true);
    auto& content = view.Add("Sounds", {.anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    auto names = Sounds::Names();
    constexpr Vec2 cell{312, 112}, gap{24, 24};
    // Adding 2 rounds the rows up: 7 names give 3 rows, 3 * 136 = 408 high, and an empty list
    // gives 0.
    content.SetSize({content.Size().x, float((names.size() + 2) / 3) * (cell.y + gap.y)});
    content.With<Grid>(3, cell, gap);
    for (auto& name : names) {
        auto& button = content.Add(name, {.size = cell});
        button.With<Shape>(Palette::card, 36.f, 8.f);
        button.Add("Label", {.at = {0, 4}, .size = {-30, 0}, .anchor = Anchors::Fill})
            .With<Text>(name, TextStyle{.size = 38});
        // Copies the name, since the list is gone when this function returns.
        button.With<Button>([name] { Mixer::Play(name); });
    }
    view.With<ScrollView>().content = content;
}

}  // namespace lumidor::gallery
