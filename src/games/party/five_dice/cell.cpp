#include "games/party/five_dice/cell.h"

#include "foundation/text/format.h"
#include "framework/button.h"
#include "games/party/five_dice/scoring.h"
#include "platform/draw/image.h"

namespace lumidor::five_dice {
namespace {

constexpr Tint emptyCell = Palette::Pair(0xF3F1EB, 0x232634), offeredCell = Palette::quiet;
constexpr Vec2 barSize{120, 18}, barAt{0, -22};
constexpr int sparksOrder = 10;

Tint UsedCellOf(Player side)
{
    Tint color = PlayerMethods::GetColor(side);
    return {Palette::card.light.Mixed(color.light, 0.16f), Palette::card.dark.Mixed(color.dark, 0.3f)};
}

SceneObject& AddFill(SceneObject& bar, Player side)
{
    bar.Add("Track", {.at = barAt, .size = barSize}).With<Shape>(Palette::quiet, barSize.y);
    auto& fill = bar.Add("Fill", {.at = barAt - Vec2{barSize.x / 2, 0}, .pivot = {0, 0.5f}});
    fill.With<Shape>(PlayerMethods::GetColor(side), barSize.y);
    return fill;
}

}  // namespace

void OnPress(SceneObject& object, std::function<void()> action)
{
    auto& button = object.With<WButton>();
    button.sound = {};
    button.callback.onPress.AddPersistentListener(std::move(action));
}

Tint InkOf(Player side)
{
    Tint color = PlayerMethods::GetColor(side);
    return {color.light, color.dark.Mixed(Palette::white.light, 0.45f)};
}

Particles& AddSparks(SceneObject& parent, Tint tint)
{
    auto& sparks =
        parent.Add("Sparks").With<Particles>(Burst{.count = 12, .picture = "star", .size = 34}, tint);
    sparks.playsAtOnce = false;
    sparks.Stop(true);
    sparks.order = sparksOrder;
    return sparks;
}

RowElement::RowElement(Player player)
    : player_(player),
      background_(object.With<Shape>(emptyCell, 24.f)),
      numberText_(
          object.Add("Number", {.size = object.Size()}).With<Text>("", TextStyle{.weight = Weight::Bold})),
      selectEffect_(AddSparks(object, PlayerMethods::GetColor(player)))
{}

void RowElement::Show(Look look, std::optional<int> number)
{
    const struct {
        Tint ground, ink;
    } colors[] = {{emptyCell, Palette::ink},
                  {offeredCell, number == 0 ? Palette::softInk : Palette::ink},
                  {PlayerMethods::GetColor(player_), Palette::white},
                  {UsedCellOf(player_), InkOf(player_)}};
    background_.tint = colors[int(look)].ground;
    numberText_.tint = colors[int(look)].ink;
    numberText_.Set(number ? std::to_string(*number) : "");
    object.tag = look == Look::Offered ? "Playable" : "";
}

YazyBonus::YazyBonus(Player player)
    : fillText_(object.Add("Sum", {.at = {0, 20}, .size = {134, 50}})
                    .With<Text>("", TextStyle{.size = 36, .tint = InkOf(player), .weight = Weight::Bold})),
      fill_(AddFill(object, player)),
      achieved_(object.Add("Achieved", {.at = barAt, .size = {44, 44}}))
{
    achieved_.With<Image>("star", Palette::honey);
}

void YazyBonus::Show(int upperSum)
{
    int counted = std::min(upperSum, pointsForBonus);
    fillText_.Set(Format("{0}/{1}", counted, pointsForBonus));
    fill_.SetActive(counted > 0);
    fill_.SetSize({std::max(barSize.y, barSize.x * counted / pointsForBonus), barSize.y});
    achieved_.SetActive(counted == pointsForBonus);
}

}  // namespace lumidor::five_dice
