/*
 * Draws what one side has on the card: its boxes and the bar that leads to the bonus. A box stores
 * neither score nor look; callers hand both over, and Show turns them into colours, text and tag.
 * The bar does keep a running sum, capped at the points for the bonus: UpdateBonus sets it at
 * once, a tween counts it up, and both redraw through FillText.
 */
#include "games/party/five_dice/cell.h"

#include "foundation/text/format.h"
#include "framework/button.h"
#include "platform/draw/image.h"

namespace lumidor::five_dice {
namespace {

constexpr Tint emptyCell = Palette::Pair(0xF0EDE5, 0x313549), offeredCell = Palette::Pair(0xFBE3B5, 0x604E2F);
constexpr Tint previewSelectedScoreColor = Palette::white;
constexpr Vec2 barSize{120, 18}, barAt{0, -22};
constexpr int sparksOrder = 10;

// The dark theme gets 1.8 times the strength: 0.22 mixes in 22% of the side's colour on light and
// about 40% on dark.
Tint CellOf(Player side, float strength)
{
    Tint color = PlayerMethods::GetColor(side);
    return {Palette::card.light.Mixed(color.light, strength),
            Palette::card.dark.Mixed(color.dark, 1.8f * strength)};
}

SceneObject& AddFill(SceneObject& bar, Player side)
{
    bar.Add("Track", {.at = barAt, .size = barSize}).With<Shape>(Palette::quiet, barSize.y);
    // The pivot is the middle of the left edge, so a new width lets the fill grow to the right
    // only.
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
    return {color.Shaded(0.3f).light, color.Shaded(-0.5f).dark};
}

Particles& AddSparks(SceneObject& parent, Tint tint, float scale)
{
    auto& sparks = parent.Add("Sparks", {.scale = scale})
                       .With<Particles>(Burst{.count = 12, .picture = "star", .size = 34}, tint);
    sparks.playsAtOnce = false;
    sparks.Stop(true);
    sparks.order = sparksOrder;
    return sparks;
}

RowElement::RowElement(Player player)
    : player_(player),
      background_(object.With<Shape>(emptyCell, 24.f)),
      numberText_(object.Add("Number", {.size = object.Size()})
                      .With<Text>("", TextStyle{.size = 58, .weight = Weight::Bold})),
      selectEffect_(AddSparks(object, PlayerMethods::GetColor(player)))
{}

// A box scored with 0 is filled too: the test is whether there are points, not how many.
void RowElement::SetFocus(Player currentPlayer, std::optional<int> points)
{
    if (player_ == currentPlayer)
        Show(points ? Look::TurnActiveFilled : Look::TurnActive, points);
    else
        Show(points ? Look::InactiveFilled : Look::Inactive, points);
}

void RowElement::Show(Look look, std::optional<int> number)
{
    struct ColorScheme {
        Tint ground, ink;
    };
    // An empty optional is not equal to 0, so only an offer worth nothing gets the soft ink.
    Tint previewScoreColor = number == 0 ? Palette::softInk : Palette::ink, scoreColor = InkOf(player_);
    // Indexed by Look, so the rows must stay in the order of that enum.
    const ColorScheme colors[] = {{emptyCell, scoreColor},
                                  {CellOf(player_, 0.12f), scoreColor},
                                  {CellOf(player_, 0.08f), scoreColor},
                                  {CellOf(player_, 0.22f), scoreColor},
                                  {offeredCell, previewScoreColor},
                                  {PlayerMethods::GetColor(player_), previewSelectedScoreColor}};
    background_.tint = colors[int(look)].ground;
    numberText_.tint = colors[int(look)].ink;
    numberText_.Set(number ? std::to_string(*number) : "");
    object.tag = look == Look::Active ? "Playable" : "";
}

YazyBonus::YazyBonus(Player player)
    : fillText_(object.Add("Sum", {.at = {0, 20}, .size = {134, 50}})
                    .With<Text>("", TextStyle{.size = 36, .tint = InkOf(player), .weight = Weight::Bold})),
      fillImage_(AddFill(object, player)),
      achieved_(object.Add("Achieved", {.at = barAt, .size = {44, 44}})),
      bonusParticles_(AddSparks(object, PlayerMethods::GetColor(player), 0.5f))
{
    achieved_.With<Image>("star", Palette::honey);
    bonusParticles_.burst.rate = 30;
}

void YazyBonus::UpdateBonus(int upperSum)
{
    // A count still running would go on writing its own values over the new sum, so it is
    // cancelled first, and the sparks are stopped here with it.
    GameTween::Cancel(object);
    bonusParticles_.Stop();
    currentScore_ = std::min(upperSum, pointsForBonus);
    achieved_.SetActive(currentScore_ == pointsForBonus);
    FillText();
}

void YazyBonus::TryFillingImageOnScore(Score score, int value, float duration)
{
    // Lower boxes don't count towards the bonus, and a full bar has nowhere to go.
    if (!IsLHS(score) || currentScore_ == pointsForBonus) return;
    bonusParticles_.Play();
    // The target is capped: 10 points short of the bonus, a box of 15 moves the bar by 10. The
    // star is left alone here; ShowAchieved brings it out.
    GameTween::Value(object, float(currentScore_), float(std::min(currentScore_ + value, pointsForBonus)),
                     duration)
        .SetCurve(Ease::Linear)
        .SetOnUpdate([this](float counted) {
            currentScore_ = int(counted);
            FillText();
        })
        .SetOnComplete([this] { bonusParticles_.Stop(); });
}

void YazyBonus::FillText()
{
    // Never narrower than the bar is high, so small sums still show a whole rounded end. A third
    // of the points gives 120 / 3 = 40, and the sparks then sit 20 left of the bar's middle, at
    // the tip of the fill.
    float width = std::max(barSize.y, barSize.x * currentScore_ / pointsForBonus);
    fillText_.Set(Format("{0}/{1}", currentScore_, pointsForBonus));
    fillImage_.SetActive(currentScore_ > 0);
    fillImage_.SetSize({width, barSize.y});
    bonusParticles_.object.SetAt(barAt + Vec2{width - barSize.x / 2, 0});
}

}  // namespace lumidor::five_dice
