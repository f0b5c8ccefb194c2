/*
 * Builds five exhibits of still pictures, one function for each. Four of them place their pieces
 * with AddAt, so x gives a piece's left edge, and their rows are measured against 984, the width
 * of an exhibit. The icons are laid out by a Grid instead.
 */
#include "games/dev/gallery/pages.h"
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

// At a distance from the room's left edge, in the middle of its height.
SceneObject& AddAt(SceneObject& room, const char* name, float x, Vec2 size)
{
    return room.Add(name, {.at = {x, 0}, .size = size, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
}

void AddIcons(SceneObject& room)
{
    // Eight columns take 8 * 84 + 7 * 42 = 966 of the 984. The 24 icons make three rows, 3 * 84 +
    // 2 * 30 = 312, the height of the exhibit.
    room.With<Grid>(8, Vec2{84, 84}, Vec2{42, 30});
    for (auto* icon : icons) room.Add(icon, {.size = {84, 84}}).With<Image>(icon, Palette::ink);
}

// Tree order says: coral, honey, leaf. Orders turn the second row around; a group keeps its own together.
void AddOrders(SceneObject& room)
{
    constexpr Tint tints[] = {Palette::coral, Palette::honey, Palette::leaf};
    auto addDiscs = [&](SceneObject& parent, float x, int step) {
        for (int i = 0; i < 3; ++i)
            AddAt(parent, "Disc", x + float(i) * 80, {120, 120}).With<Shape>(tints[i], 60.f, 8.f).order =
                i * step;
    };
    // A step of 0 leaves the tree order; -1 gives 0, -1, -2 and so brings coral to the front. In
    // the group a step of 3 gives 0, 3, 6, but these count just among its own discs, while the
    // group as a whole stands at -5.
    addDiscs(room, 0, 0);
    addDiscs(room, 352, -1);
    auto& group = room.Add("Group", {.anchor = Anchors::Fill});
    group.With<SortingGroup>(-5);
    addDiscs(group, 704, 3);
    // Its order is 0, above the group's -5, so the strip covers even the disc with order 6.
    AddAt(room, "Over the group", 704, {280, 36}).With<Shape>(Palette::ink.WithAlpha(0.4f), 18.f);
}

void AddFills(SceneObject& room)
{
    auto add = [&](float x, Image::Fill fill, float amount) {
        AddAt(room, "Ground", x, {140, 140}).With<Image>("trophy", Palette::quiet);
        auto& trophy = AddAt(room, "Fill", x, {140, 140}).With<Image>("trophy", Palette::honey);
        trophy.fill = fill;
        trophy.amount = amount;
    };
    add(0, Image::Fill::FromLeft, 0.6f);
    add(172, Image::Fill::FromBottom, 0.6f);
    add(344, Image::Fill::Clockwise, 0.7f);
    auto& slices = AddAt(room, "Slices", 544, {440, 130}).With<Image>("bubble");
    slices.fit = Image::Fit::Slices;
    // The borders of 44 keep their size, and what lies between them stretches to 352 by 42.
    slices.slice = {44, 44};
}

void AddLines(SceneObject& room)
{
    auto& wave = AddAt(room, "Wave", 0, {}).With<Line>(Palette::azure.WithAlpha(0.6f), 34.f);
    for (int i = 0; i <= 24; ++i) wave.points.push_back({17 + float(i) * 18, 60 * std::sin(float(i) * 0.5f)});
    auto& path = AddAt(room, "Path", 544, {}).With<Line>(Palette::coral, 46.f);
    // Points keep half the line's width, 23, from the sides: the path ends at 544 + 417 + 23 =
    // 984, flush with the room.
    path.points = {{23, -60}, {23, 60}, {220, 60}, {220, -60}, {417, -60}, {417, 60}};
    path.endTint = Palette::honey;
    path.fades = true;
}

void AddShapes(SceneObject& room)
{
    // A corner radius of half the size makes a circle.
    AddAt(room, "Ring", 0, {130, 130}).With<Shape>(Palette::plum, 65.f).outline = 16;
    AddAt(room, "Raised", 190, {367, 130}).With<Shape>(Palette::card, 36.f, 12.f).shadow = 40;
    AddAt(room, "Sunk", 617, {367, 130}).With<Shape>(Palette::well, 36.f);
}

}  // namespace

void BuildPictures(SceneObject& page)
{
    AddIcons(AddExhibit(page, "Icons", 312));
    AddOrders(AddExhibit(page, "Tree order, turned around by orders, and a group", 120));
    AddFills(AddExhibit(page, "Filled by a share, and a bubble that stretches", 140));
    AddLines(AddExhibit(page, "Lines", 170));
    AddShapes(AddExhibit(page, "Rings, cards and shadows", 130));
}

}  // namespace lumidor::gallery
