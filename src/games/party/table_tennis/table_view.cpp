/*
 * Draws the match from above, at moments between its physics steps. NoteStep keeps the positions
 * of the last two steps and starts the effects of the latest; Show then places the paddles and the
 * ball between the two. Positions stay in the axes of the rules until ToScene turns them for
 * drawing. Reset fills both poses, so it comes before the first Show.
 */
#include "games/party/table_tennis/table_view.h"

#include "gameframework/effects/vfx_manager.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::table_tennis {
namespace {

// Unlike the red paddle also for players who can't see red.
constexpr Tint surface = Palette::Pair(0x35A385, 0x257062), post = Palette::Pair(0x2B2D42, 0x9B9EB5);
constexpr Tint shadow = Color{0, 0, 0, 0.16f};
// A swinging paddle must not hide its impact.
constexpr int impactOrder = 10, paddleOrder = 8;
constexpr float tiltPerUnit = 3;  // degrees by which a paddle leans outwards

Shape& AddBox(SceneObject& parent, const char* name, Vec2 at, Vec2 size, Tint tint, float radius)
{
    return parent.Add(name, {.at = at, .size = size}).With<Shape>(tint, radius);
}

// In canvas pixels.
void DrawTable(SceneObject& parent)
{
    // Twice the half measures, divided by the scale of the "Table" object below, so that the drawn
    // table is 16 by 24 units, just as the ball meets it.
    constexpr Vec2 size = Vec2{halfWidth, halfLength} * (2 / pixel);
    constexpr float netWidth = size.x + 80;
    auto& top = parent.Add("Table", {.scale = pixel});
    AddBox(top, "Shadow", {0, -26}, size, shadow, 26);
    AddBox(top, "Edge", {0, -12}, size, surface.Shaded(0.25f), 26);
    AddBox(top, "Surface", {}, size, surface, 26);
    // Smaller by 24 in all, which puts the border 12 inside each edge.
    AddBox(top, "Border", {}, size - Vec2{24, 24}, Palette::white, 18).outline = 10;
    AddBox(top, "Centre line", {}, {6, size.y - 40}, Palette::white.WithAlpha(0.55f), 0);
    AddBox(top, "Net shadow", {0, -18}, {netWidth - 12, 16}, shadow, 8);
    AddBox(top, "Net", {}, {netWidth, 18}, Palette::white, 9);
    for (float side : {-1.f, 1.f}) AddBox(top, "Post", {side * netWidth / 2, 0}, {34, 34}, post, 17);
}

// Its object stands at the centre of the head.
SceneObject& AddPaddle(SceneObject& parent, const char* name, const char* picture)
{
    constexpr float diameter = 2 * Racchetta::headRadius;
    auto& paddle = parent.Add(name);
    paddle.With<SortingGroup>(paddleOrder);
    AddBox(paddle, "Shadow", {0.2f, -0.4f}, {diameter, diameter}, shadow, diameter / 2);
    // The picture is 3.8 wide and 5.7 high. A pivot two thirds up lies 3.8 above its lower end and
    // 1.9, a headRadius, below its top: at the centre of the head, about which the blade then
    // turns.
    paddle.Add("Blade", {.size = {diameter, 1.5f * diameter}, .pivot = {0.5f, 2 / 3.f}}).With<Image>(picture);
    return paddle;
}

void PlacePaddle(SceneObject& paddle, Player player, Vec3 handle)
{
    float side = SideOf(player);
    // Towards the net from the handle: RED's at z = -15 has its head at -12.8, BLUE's at 15 has it
    // at 12.8.
    paddle.SetAt(ToScene(handle - Vec3{0, 0, side * Racchetta::headAhead}));
    // BLUE's blade points the other way. At x = 5 RED's is turned by -15 degrees and BLUE's by
    // 195.
    paddle.Child("Blade")->SetTurn((side > 0 ? 180.f : 0.f) + side * handle.x * tiltPerUnit);
}

}  // namespace

TableView::TableView()
{
    object.With<SortingGroup>();
    DrawTable(object);
    red_ = AddPaddle(object, "RedPaddle", "table_tennis/red_paddle");
    blue_ = AddPaddle(object, "BluePaddle", "table_tennis/blue_paddle");
    ball_ = object.Add("Ball").With<BallView>();
    object.Add("BallShadow").With<OmbraPallina>(ball_->object);
}

void TableView::Reset(const Match& match)
{
    // Passed off as a serve, so that a ball that had vanished appears again.
    NoteStep(match, {.served = true});
    // NoteStep has moved the old pose into before_; without this the paddles would glide over from
    // there.
    before_ = now_;
    Show(1);
}

void TableView::NoteStep(const Match& match, const BallEvents& events)
{
    before_ = now_;
    now_ = {match.racchettaRossa.position, match.racchettaBlu.position, match.pallina.position};
    if (events.contact) PlayImpact(*events.contact);
    if (events.point) ball_->Vanish();
    if (events.served) {
        // The ball has been put elsewhere for the serve. Without this it would be drawn flying
        // there from where the last point ended.
        before_.ball = now_.ball;
        ball_->Appear();
    }
}

// At 0 this shows the last step but one, at 1 the last. The picture is thus up to a step late, but
// it never has to guess where the ball will go.
void TableView::Show(float share)
{
    PlacePaddle(*red_, Player::RED, Lerp(before_.red, now_.red, share));
    PlacePaddle(*blue_, Player::BLUE, Lerp(before_.blue, now_.blue, share));
    ball_->Show(Lerp(before_.ball, now_.ball, share));
}

void TableView::PlayImpact(const BallEvents::Contact& contact)
{
    // A bounce gets the small round effect; a hit by a paddle gets one with a direction, opposite
    // to the ball's and level with the table.
    bool isBounce = contact.with == TipoCollisore::Tavolo;
    VFXManager::Esplosione(object, {.tipo = isBounce ? TipoImpatto::RadialePiccolo : TipoImpatto::Direzione,
                                    .at = object.ToWorld(ToScene(contact.position)),
                                    .direction = contact.position.z < 0 ? 90.f : -90.f,  // of a serve
                                    .colore = Color{0, 0, 0},
                                    .dimensione = 0.3f,
                                    .orderLayer = impactOrder,
                                    .asseUp = ToScene({0, 1, 0}),
                                    .asseForward = ToScene(contact.direction * Vec3{-1, 0, -1})});
}

}  // namespace lumidor::table_tennis
