// What the games share: dice, discs, signs, a polygon, and the widgets beside a board.
#include "framework/button.h"
#include "gameframework/widgets/die.h"
#include "gameframework/widgets/icon_switch.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/pieces.h"
#include "games/dev/gallery/pages.h"
#include "models/popups/popup_card.h"
#include "platform/base/random.h"
#include "platform/draw/image.h"
#include "platform/draw/polygon.h"
#include "platform/draw/shape.h"

namespace lumidor::gallery {
namespace {

// The signs go round these by remainder, but the dice take the first three by index, so at least
// three have to stay.
constexpr Tint accents[] = {Palette::coral, Palette::azure, Palette::honey,
                            Palette::leaf,  Palette::plum,  Palette::teal};

void AddDice(SceneObject& room)
{
    // Centres run from -420 to 420 in steps of 168, which makes the row 976 wide. The first three
    // dice keep their default look; the others are coral, azure and honey.
    for (int i = 0; i < 6; ++i) {
        auto& place =
            room.Add("Die" + std::to_string(i + 1), {.at = {(i - 2.5f) * 168, 0}, .size = {136, 136}});
        auto& die = i < 3 ? place.With<Die>() : place.With<Die>(accents[i - 3], Palette::white);
        die.Show(i + 1);
        place.With<WButton>([&die] { die.Roll(Random::Current().Int(1, 7), 1); });
    }
}

void AddSigns(SceneObject& room)
{
    constexpr const char* signs[] = {"bar",  "bars", "bolt",   "chevron", "cross",   "diamond", "dot",
                                     "dots", "drop", "flower", "heart",   "hexagon", "moon",    "pause",
                                     "plus", "ring", "square", "star",    "triangle"};
    for (int i = 0; auto* sign : signs) {
        // Ten signs to a row, and i / 10 in integers picks the row: sign 12, the moon, lands in
        // the third column at y = -50. The counter moves on below, once the place has been worked
        // out.
        auto& piece = room.Add(sign, {.at = {(i % 10 - 4.5f) * 99, 50.f - i / 10 * 100}, .size = {88, 88}});
        Tint tint = accents[i++ % std::size(accents)];
        piece.With<Shape>(tint, 20);
        piece.Add("Sign", {.size = {60, 60}}).With<Image>(std::string("signs/") + sign, SignTintOn(tint));
    }
}

void AddPieces(SceneObject& room)
{
    DrawAsDisc(room.Add("Red", {.at = {-410, 0}, .size = {140, 140}}), Player::RED);
    DrawAsDisc(room.Add("Blue", {.at = {-230, 0}, .size = {140, 140}}), Player::BLUE);
    DrawAsCardBack(room.Add("Card", {.size = {128, 184}}), Palette::azure);
    // The corners go round the outline in order; swapping two would make its edges cross. The
    // liquid is cut from the same corners and hangs on the glass without an offset, so the two
    // line up.
    const std::vector<Vec2> glass{{-130, -50}, {-100, -100}, {130, 40}, {100, 90}};
    auto& tilted = room.Add("Polygon", {.at = {320, 0}});
    tilted.With<Polygon>(Palette::line, glass);
    tilted.Add("Liquid").With<Polygon>(Palette::teal, CutAt(glass, 10));
}

}  // namespace

void BuildPieces(SceneObject& page)
{
    AddDice(AddExhibit(page, "Dice, to tap", 180));
    AddSigns(AddExhibit(page, "Signs", 210));
    AddPieces(AddExhibit(page, "Discs, a card, a polygon", 220));

    auto& room = AddExhibit(page, "A switch, and the banner between levels", 300);
    room.Add("Tool", {.at = {-220, 40}})
        .With<IconSwitch>(IconSwitch::Side{"eraser", "Erase"}, IconSwitch::Side{"hammer", "Hammer"},
                          Palette::teal);
    // Hangs on the page and not in the exhibit, so its place counts from the whole page. The
    // button may keep a reference to it, since both go when the page is deleted.
    auto& banner = page.Add("Level banner").With<LevelBanner>();
    AddRoundButton(room, "Next level", "forward", {.at = {320, 40}, .size = {140, 140}},
                   [&banner] { banner.Show(0, [] {}); });
}

}  // namespace lumidor::gallery
