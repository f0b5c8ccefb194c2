/*
 * Builds the dartboard from the areas of `DartsTarget`, so that what is drawn and what is scored
 * share one geometry. Each area becomes an `AreaView` with three layers: its fill, a white flash
 * for a hit and an outline for a highlight, the last two hidden at first. `BoardView` holds these
 * views and picks which of them flash, light up or change colour. Radii of areas and hints are in
 * aim units and are multiplied by `targetRadius` for drawing.
 */
#include "games/party/darts/board_view.h"

#include "foundation/text/format.h"
#include "framework/transition.h"
#include "framework/tween/tween.h"
#include "platform/draw/line.h"
#include "platform/draw/polygon.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::darts {
namespace {

constexpr float boardRadius = 436, numberRadius = 398;
constexpr Tint rim = Palette::Pair(0x2B2D42, 0x14151F);
constexpr Tint cream = Color::Hex(0xFBF3E2), navy = Color::Hex(0x454966);
constexpr Tint targetHighlightColor = Palette::honey;  // of an area
constexpr Tint highlightColor = Palette::white;        // of its outline
const Ease& highlightCurve = Ease::OutCubic;           // with which that fades in
constexpr float colorSeconds = 0.5f;

// From back to front. Singles may reach to the middle because the rings are drawn over them, and
// the flash of a single stays below the rings as well.
enum Order { RimOrder, SingleOrder, FlashOrder, RingOrder, MarkOrder, HintOrder };

bool IsSingle(const DartsTargetCollider& area)
{
    return area.scoreMultiplier == 1;
}

Tint ColorOf(const DartsTargetCollider& area)
{
    // Without a slice it is one of the two areas in the middle, and the one for 50 is coral.
    if (!area.slice) return area.scoreMultiplier == 50 ? Palette::coral : Palette::leaf;
    // Slices alternate: an even index has a navy single with coral rings, an odd one a cream
    // single with leaf rings.
    bool isDark = area.slice->index % 2 == 0;
    if (IsSingle(area)) return isDark ? navy : cream;
    return isDark ? Palette::coral : Palette::leaf;
}

// Across the area's slice, or all the way round.
std::vector<Vec2> Arc(const DartsTargetCollider& area, float radius)
{
    // One point more than steps, so both ends are included. All the way round, the last point
    // meets the first.
    int steps = area.slice ? 6 : 32;
    float degrees = area.slice ? DartsTargetSlice::degrees : 360;
    // The middle of the arc. The points are this one turned by minus half to plus half of the
    // angle.
    Vec2 middle = (area.slice ? area.slice->Direction() : Vec2{0, 1}) * (radius * targetRadius);
    std::vector<Vec2> points;
    for (int i = 0; i <= steps; ++i)
        points.push_back(middle.Rotated(degrees * (float(i) / float(steps) - 0.5f)));
    return points;
}

std::vector<Vec2> Outline(const DartsTargetCollider& area)
{
    auto points = Arc(area, area.outer);
    if (!area.slice) return points;
    if (IsSingle(area)) {
        // The middle of the board closes a single into a wedge.
        points.push_back({});
        return points;
    }
    auto inner = Arc(area, area.inner);
    // The inner arc runs backwards, so that the outline goes round the piece without crossing
    // itself.
    points.insert(points.end(), inner.rbegin(), inner.rend());
    return points;
}

// A piece of a ring isn't convex, so it is drawn as a wide line.
Graphic& Fill(SceneObject& object, const DartsTargetCollider& area, Tint tint)
{
    if (area.inner == 0) return object.With<Polygon>(tint, Outline(area));
    // The line is as wide as the ring and runs along its middle: from 0.5 to 0.6 that is a width
    // of 0.1 at 0.55.
    auto& line = object.With<Line>(tint, (area.outer - area.inner) * targetRadius);
    line.points = Arc(area, (area.inner + area.outer) / 2);
    // Round ends would stick out into the neighbouring slices.
    line.round = false;
    return line;
}

void AddDisc(SceneObject& board, const char* name, Vec2 at, float radius, Tint tint)
{
    board.Add(name, {.at = at, .size = {2 * radius, 2 * radius}}).With<Shape>(tint, radius).order = RimOrder;
}

void AddNumber(SceneObject& board, DartsTargetSlice slice)
{
    board.Add("Number", {.at = slice.Direction() * numberRadius, .size = {72, 56}})
        .With<Text>(Format("{0}", slice.score),
                    TextStyle{.size = 42, .tint = Palette::white, .weight = Weight::Bold})
        .order = MarkOrder;
}

SceneObject& AddHints(SceneObject& board)
{
    struct Hint {
        const char* text;
        // `at` is where the label sits and `meant` the spot its pointer leads to. For x2 that is
        // 0.98 from the middle, for x3 0.61.
        Vec2 at, meant;  // in aim units
    };
    constexpr Hint hints[] = {{"x2", {0.5f, 0.56f}, {0.69f, 0.69f}},
                              {"x3", {-0.56f, 0.58f}, {-0.43f, 0.43f}},
                              {"25", {-0.24f, -0.27f}, {-0.045f, -0.045f}},
                              {"50", {0.3f, 0.16f}, {0, 0}}};
    auto& container = board.Add("Hints", {.active = false});
    container.With<SortingGroup>(HintOrder);
    container.With<Rivezuruvov>(Looks::Fade());
    for (auto [text, at, meant] : hints) {
        container.Add("Pointer").With<Line>(Palette::azure, 8.f).points = {at * targetRadius,
                                                                           meant * targetRadius};
        auto& plate = container.Add("Hint", {.at = at * targetRadius, .size = {104, 72}});
        plate.With<Shape>(Palette::azure, 36.f);
        plate.With<Text>(text, TextStyle{.size = 48, .tint = Palette::white, .weight = Weight::Bold});
    }
    return container;
}

}  // namespace

// --- one area ---------------------------------------------------------------------------------------

AreaView::AreaView(const DartsTargetCollider& area)
    : area(area), defaultColor_(ColorOf(area)), color_(defaultColor_)
{
    graphics_ = Fill(object, area, defaultColor_);
    graphics_->order = IsSingle(area) ? SingleOrder : RingOrder;

    onHitAnimation_ = object.Add("Flash", {.active = false});
    // The flash of a ring shares the order of its fill, while that of a single gets one between
    // singles and rings.
    Fill(*onHitAnimation_, area, Palette::white).order = IsSingle(area) ? FlashOrder : RingOrder;
    auto flash = Looks::Fade(0.08f);
    // Quick to come, slow to go: the entry takes 0.08 seconds and the exit 0.6.
    flash.exit = Looks::Fade(0.6f).exit;
    onHitAnimation_->With<Rivezuruvov>(flash);

    highlightAnimation_ = object.Add("Highlight", {.active = false});
    auto& outline = highlightAnimation_->With<Line>(highlightColor, 6.f);
    outline.points = Outline(area);
    outline.closed = true;
    outline.order = IsSingle(area) ? FlashOrder : MarkOrder;
    auto fade = Looks::Fade(colorSeconds);
    fade.entry.opacity->parameters.curve = highlightCurve;
    highlightAnimation_->With<Rivezuruvov>(fade);
}

void AreaView::SetColor(Tint color)
{
    // `color_` is the colour asked for, not the one on screen during a fade. Asking for it again
    // starts no new tween.
    if (std::exchange(color_, color) == color) return;
    GameTween::Color(*graphics_, color, colorSeconds).SetCurve(Ease::Smooth).SetReplacesSimilar();
}

void AreaView::PlayHighlight()
{
    Appear(*highlightAnimation_);
}

void AreaView::PlayOnHitAnimation()
{
    // The flash starts to fade out only once it has fully appeared.
    Appear(*onHitAnimation_, [this] { Disappear(*onHitAnimation_); });
}

// --- the board --------------------------------------------------------------------------------------

BoardView::BoardView()
{
    object.With<SortingGroup>();
    AddDisc(object, "Shadow", {0, -14}, boardRadius, Color{0, 0, 0, 0.16f});
    AddDisc(object, "Rim", {}, boardRadius, rim);
    for (auto& area : DartsTarget::Colliders()) {
        areas_.push_back(object.Add("Area").With<AreaView>(area));
        // A single is expected to have a slice, whose score is written at the rim. Of the others,
        // the pieces of the rings are kept for `ShowDetails`, and the two areas in the middle are
        // not.
        if (IsSingle(area))
            AddNumber(object, *area.slice);
        else if (area.slice)
            detailedModeHighlightedColliders_.push_back(areas_.back());
    }
    hintsContainer_ = AddHints(object);
}

int BoardView::GetScore(Vec2 aim, bool animate)
{
    auto* hit = DartsTarget::GetTargetColliding(aim);
    for (auto& view : areas_)
        if (animate && &view->area == hit) view->PlayOnHitAnimation();
    return DartsTarget::GetScore(aim);
}

void BoardView::HighlightPlays(int rest)
{
    for (auto& view : areas_) {
        // Only areas worth exactly the rest light up. With 6 left these are the single 6, the
        // double 3 and the triple 2.
        if (view->area.GetScore() != rest) continue;
        view->PlayHighlight();
        view->SetColor(targetHighlightColor);
    }
}

void BoardView::StopHighlights()
{
    for (auto& view : areas_) {
        view->StopHighlight();
        view->ResetColor();
    }
}

void BoardView::ShowDetails(bool show)
{
    // Comes first in both cases, so highlights for a rest and the details never mix, and hiding
    // needs no more than the hints to go.
    StopHighlights();
    if (!show) return Disappear(*hintsContainer_);
    Appear(*hintsContainer_);
    for (auto& view : detailedModeHighlightedColliders_) view->SetColor(targetHighlightColor);
}

}  // namespace lumidor::darts
