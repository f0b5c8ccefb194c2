/*
 * Stacks captioned exhibits down a page and shares out the height that is left. AddExhibit creates
 * the page's Wall on first use and returns the room below the caption for the caller to fill. The
 * Wall sets sizes and places from the heights noted on each Exhibit.
 */
#include "games/dev/gallery/pages.h"
#include "platform/draw/text.h"
#include "platform/widgets/layout.h"

namespace lumidor::gallery {
namespace {

constexpr float captionHeight = 60, leastGap = 40, largestGap = 200;

struct Exhibit : Component {
    float height;  // with the caption
    bool grows;
    Exhibit(float height, bool grows) : height(height), grows(grows) {}
};

class Wall : public LayoutGroup {
public:
    void Arrange() override
    {
        auto exhibits = object.FindAll<Exhibit>();
        float spare = object.Size().y, growing = 0;
        for (auto* exhibit : exhibits) {
            spare -= exhibit->height;
            growing += exhibit->grows;
        }
        float gaps = float(exhibits.size());
        // A page of 1000 with three exhibits of 200 has 400 to spare, so the gaps are about 133.
        // If one of them grows, the gaps stay at 40 and it gains 400 - 120 = 280. A gap is also
        // counted after the last exhibit.
        float gap = growing ? leastGap : std::clamp(spare / gaps, leastGap, largestGap);
        float growth = growing ? std::max(0.f, spare - gap * gaps) / growing : 0;
        float y = 0;
        for (auto* exhibit : exhibits) {
            float height = exhibit->height + (exhibit->grows ? growth : 0);
            exhibit->object.SetSize({exhibitWidth, height});
            // Exhibits hang by their top edge and y points up, so going down the page is negative.
            exhibit->object.SetAt({0, -y});
            y += height + gap;
        }
    }
};

}  // namespace

SceneObject& AddExhibit(SceneObject& page, const char* caption, float height, bool grows)
{
    if (!page.Get<Wall>()) page.With<Wall>();
    auto& exhibit = page.Add(caption, {.anchor = Anchors::Top, .pivot = {0.5f, 1}});
    exhibit.With<Exhibit>(captionHeight + height, grows);
    exhibit.Add("Caption", {.at = {0, 0}, .size = {0, 46}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}})
        .With<Text>(caption, TextStyle{.size = 36, .tint = Palette::softInk, .align = Align::Left});
    // 60 less in height and 30 lower leaves the caption's strip free at the top.
    return exhibit.Add("Room",
                       {.at = {0, -captionHeight / 2}, .size = {0, -captionHeight}, .anchor = Anchors::Fill});
}

void HangExhibits(SceneObject& page)
{
    // The page needs at least one exhibit by now, since only AddExhibit makes the Wall.
    page.Get<Wall>()->Arrange();
}

}  // namespace lumidor::gallery
