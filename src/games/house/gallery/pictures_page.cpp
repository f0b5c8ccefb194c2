/*
 * Builds the gallery page of pictures: a grid of icons, then drawing orders, partly filled images,
 * lines, and shapes with outlines or shadows. The helpers take their height as a distance down
 * from the top of the page, and most objects go through AddAt, which turns it into a place.
 * BuildPictures sets these distances by hand, so when one section grows, those below it must be
 * moved.
 */
#include "games/house/gallery/pages.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/widgets/layout.h"

namespace lumidor::gallery {
namespace {

constexpr const char* icons[] = {"back",  "home",  "restart", "settings", "pause",  "statistics",
                                 "star",  "heart", "hint",    "undo",     "eraser", "pencil",
                                 "lock",  "share", "sound",   "music",    "globe",  "trophy",
                                 "crown", "medal", "trash",   "video",    "gift",   "clock"};

SceneObject& AddAt(SceneObject& page, const char* name, Vec2 fromTop, Vec2 size)
{
    // The scene's y grows upwards, so 830 from the top becomes -830.
    return page.Add(name, {.at = {fromTop.x, -fromTop.y}, .size = size, .anchor = Anchors::Top});
}

// Tree order says: coral, honey, leaf. Orders turn the second row around; a group keeps its own together.
void AddOrders(SceneObject& page, float y)
{
    constexpr Tint tints[] = {Palette::coral, Palette::honey, Palette::leaf};
    // The discs are 120 wide but 70 apart, so neighbours overlap by 50 and show which is in front.
    auto addDiscs = [&](SceneObject& parent, float x, float top, int step) {
        for (int i = 0; i < 3; ++i) {
            auto& disc =
                AddAt(parent, "Disc", {x + float(i) * 70, top}, {120, 120}).With<Shape>(tints[i], 60.f, 8.f);
            // A step of 0 gives all three the same order and leaves it to the tree; -1 gives 0,
            // -1, -2, so the last disc falls to the back; 3 gives 0, 3, 6.
            disc.order = i * step;
        }
    };
    addDiscs(page, -400, y, 0);
    addDiscs(page, -80, y, -1);
    // Fills the page's width from its top edge, so distances from the top mean the same inside the
    // group as on the page.
    auto& group = page.Add("Group", {.anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    // Outside, the whole group counts as -5. The 6 of its last disc holds only within, and the bar
    // added below still lies over it.
    group.With<SortingGroup>(-5);
    addDiscs(group, 240, y, 3);
    AddAt(page, "Over the group", {310, y + 40}, {260, 40}).With<Shape>(Palette::ink.WithAlpha(0.4f), 20.f);
}

void AddFills(SceneObject& page, float y)
{
    auto add = [&](float x, Image::Fill fill, float amount) {
        auto& star = AddAt(page, "Fill", {x, y}, {150, 150}).With<Image>("trophy", Palette::honey);
        star.fill = fill;
        star.amount = amount;
    };
    add(-400, Image::Fill::FromLeft, 0.6f);
    add(-230, Image::Fill::FromBottom, 0.6f);
    add(-60, Image::Fill::Clockwise, 0.7f);
    auto& slices = AddAt(page, "Slices", {260, y}, {420, 130}).With<Image>("bubble");
    // The borders of 44 keep their size, and the middle stretches to fill 420 by 130.
    slices.fit = Image::Fit::Slices;
    slices.slice = {44, 44};
}

void AddLines(SceneObject& page, float y)
{
    auto& curve = AddAt(page, "Wave", {0, y}, {}).With<Line>(Palette::azure.WithAlpha(0.6f), 34.f);
    // 25 points from x = -440 to -8, which leaves the right half to the path. The sine runs to 12,
    // a little under two full waves.
    for (int i = 0; i <= 24; ++i)
        curve.points.push_back({-440 + float(i) * 18, 70 * std::sin(float(i) * 0.5f)});
    auto& path = AddAt(page, "Path", {0, y}, {}).With<Line>(Palette::coral, 46.f);
    path.points = {{80, -70}, {80, 60}, {250, 60}, {250, -70}, {420, -70}, {420, 60}};
    path.endTint = Palette::honey;
    path.fades = true;
}

}  // namespace

void BuildPictures(SceneObject& page)
{
    AddCaption(page, 0, "Icons");
    auto& grid =
        page.Add("Icons", {.at = {0, -60}, .size = {900, 340}, .anchor = Anchors::Top, .pivot = {0.5f, 1}});
    // Eight columns of 84 with gaps of 30 take 882 of the 900. The 24 icons make three rows, 312
    // high; a fourth row would run into the caption at 430.
    grid.With<Grid>(8, Vec2{84, 84}, Vec2{30, 30});
    for (auto* icon : icons) grid.Add(icon, {.size = {84, 84}}).With<Image>(icon, Palette::ink);

    AddCaption(page, 430, "Tree order, turned around by orders, and a group");
    AddOrders(page, 570);
    AddCaption(page, 680, "Filled by a share, and a bubble that stretches");
    AddFills(page, 830);
    AddCaption(page, 950, "Lines");
    AddLines(page, 1120);
    AddCaption(page, 1260, "Rings, cards and shadows");
    // A radius of half the side makes the square a circle, and the outline leaves a band of 16.
    AddAt(page, "Ring", {-360, 1390}, {130, 130}).With<Shape>(Palette::plum, 65.f).outline = 16;
    auto& raised = AddAt(page, "Raised", {-80, 1390}, {300, 130}).With<Shape>(Palette::card, 36.f, 12.f);
    raised.shadow = 40;
    AddAt(page, "Sunk", {280, 1390}, {300, 130}).With<Shape>(Palette::well, 36.f);
}

}  // namespace lumidor::gallery
