/*
 * Builds the gallery page for touch input: a tile to drag, tap or hold, a text that names the last
 * swipe, a square of dots to join, a joystick, and markers for the fingers. The tile, the swipe
 * text and the dots poll their detectors in OnFrame, while the tile's label changes through touch
 * events. Finger and joystick both move the tile through MoveTo, which keeps it inside its field,
 * so BuildTouch has to make the tile before the stick that steers it.
 */
#include "games/dev/gallery/pages.h"
#include "platform/draw/camera.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/scene/time.h"
#include "ui/toolbox/joystick.h"
#include "ui/toolbox/touch_markers.h"
#include "ui/touch/drag_manager.h"
#include "ui/touch/line_sequencer.h"
#include "ui/touch/swipe_detector.h"
#include "ui/touch/touchable.h"

namespace lumidor::gallery {
namespace {

constexpr float tileSize = 200;

// Follows the finger within the field, and goes home when the system takes the finger away.
class DraggedTile : public Component {
public:
    void MoveTo(Vec2 at)
    {
        // Half of what the field leaves beside the tile: in a field 900 wide the centre may go 350
        // to either side. The field must be at least as large as the tile, since std::clamp needs
        // a lower bound that is not above the upper one.
        Vec2 most = (object.Parent()->Size() - Vec2{tileSize, tileSize}) * 0.5f;
        object.SetAt({std::clamp(at.x, -most.x, most.x), std::clamp(at.y, -most.y, most.y)});
    }
    void OnFrame() override
    {
        drags_.CheckForTouch2([this](const Touch& touch) { return Drag(touch); });
    }
    void OnAppPause(bool) override { drags_.GameIsAboutToPause(); }

private:
    bool Drag(const Touch& touch)
    {
        // Handled before the position is read: a cancelled touch sends the tile back to zero and
        // ends with false.
        if (touch.phase == TouchPhase::Canceled) {
            MoveTo({});
            return false;
        }
        Vec2 at = object.Parent()->ToLocal(Camera::Main()->ScreenToWorld(touch.position)).xy();
        // Taken only while no drag is under way, so the tile keeps its distance from the finger
        // and doesn't jump under it. A tile at (50, 0) touched at (80, 10) gives (-30, -10); with
        // the finger at (100, 10) the tile goes to (70, 0).
        if (!drags_.AlreadyDragging()) grip_ = object.At().xy() - at;
        // Tests the grip and not the tile's present place, so a drag goes on when the finger
        // leaves the field and the tile stays behind at the edge.
        bool isOnTile = std::max(std::abs(grip_.x), std::abs(grip_.y)) < tileSize / 2;
        if (isOnTile) MoveTo(at + grip_);
        return isOnTile;
    }

    DragManager drags_;
    Vec2 grip_;  // from the finger to the tile's centre
};

DraggedTile& AddTile(SceneObject& field)
{
    field.With<Shape>(Palette::well, 44.f);
    auto& tile = field.Add("Tile", {.size = {tileSize, tileSize}});
    tile.With<Shape>(Palette::honey, 32.f, 12.f);
    auto& dragged = tile.With<DraggedTile>();
    auto& label =
        tile.Add("Label", {.size = {180, 60}})
            .With<Text>("Drag me", TextStyle{.size = 40, .tint = Palette::darkInk, .weight = Weight::Bold});

    auto& events = tile.With<WTouchable>().touchEvents;
    events.onTap.Add([&label](WTouch&) { label.Set("Tap"); });
    events.onDoubleTap.Add([&label](WTouch&) { label.Set("Double tap"); });
    events.onLongPress.Add([&label](WTouch&) { label.Set("Hold"); });
    events.onBeginDrag.Add([&label](WTouch&) { label.Set("Drag"); });
    return dragged;
}

class SwipeName : public Component {
public:
    void OnFrame() override
    {
        Vec2i direction = detector_.GetSwipe();
        // A zero direction means no swipe, and the last one stays on show.
        if (direction == Vec2i{}) return;
        // Sideways wins over up and down: (1, 1) reads as right. The last case can only be down,
        // as zero has already returned.
        object.Get<Text>()->Set(direction.x > 0   ? "Swipe: right"
                                : direction.x < 0 ? "Swipe: left"
                                : direction.y > 0 ? "Swipe: up"
                                                  : "Swipe: down");
    }

private:
    SwipeDetector& detector_ = object.With<SwipeDetector>();
};

// Neighbours in a square of dots can be joined, also across.
class Dots : public Component {
public:
    static constexpr int count = 4;
    static constexpr float pitch = 130;

    void OnCreate() override
    {
        line_ = object.Add("Line").With<LineSequencer<SceneObject*>>(Palette::azure, 36.f);
        for (int i = 0; i < count * count; ++i) {
            // Centres the square on this object: 1.5 is half of count - 1 and must change with
            // count. Dot 6 is in column 2, row 1, which gives (0.5, -0.5) and a place of (65,
            // -65).
            Vec2 cell = Vec2{float(i % count), float(i / count)} - Vec2{1.5f, 1.5f};
            auto& dot = object.Add("Dot", {.at = cell * pitch, .size = {60, 60}});
            dot.With<Shape>(Palette::softInk, 30.f);
            dots_.push_back(&dot);
        }
        line_->getCenterPos = [](SceneObject* dot) { return dot->Position().xy(); };
        // The reach of 55 is wider than the dot's radius of 30, yet at a scale of 1 the reaches of
        // neighbours, 130 apart, don't overlap.
        line_->isTouching = [this](SceneObject* dot, Vec2 world, float scale) {
            return Distance(dot->Position().xy(), world) < 55 * scale && Joins(*dot);
        };
        line_->onSelected = [](SceneObject* dot) { dot->Get<Shape>()->tint = Palette::azure; };
        line_->onDeselected = [](SceneObject* dot, bool) { dot->Get<Shape>()->tint = Palette::softInk; };
    }
    void OnFrame() override { line_->CheckTouches(dots_); }

private:
    bool Joins(const SceneObject& dot) const
    {
        // The first dot of a line may be any of them.
        if (line_->selectedObjs.empty()) return true;
        Vec3 way = dot.At() - line_->selectedObjs.back()->At();
        // The limit is 195 on the larger axis, so a step across counts 130 like a straight one,
        // and two steps, 260, are too far.
        return std::max(std::abs(way.x), std::abs(way.y)) < 1.5f * pitch;
    }

    Ref<LineSequencer<SceneObject*>> line_;
    std::vector<SceneObject*> dots_;
};

}  // namespace

void BuildTouch(SceneObject& page)
{
    auto& tile = AddTile(AddExhibit(page, "Drag, tap, hold or steer the tile", 500, true));
    // The way back through .object puts SwipeName beside the Text, where its OnFrame looks for it.
    AddExhibit(page, "Swipe anywhere", 90)
        .With<Text>("No swipe yet", TextStyle{.size = 56, .weight = Weight::Bold})
        .object.With<SwipeName>();

    auto& room = AddExhibit(page, "Join the dots, or steer", 560);
    auto& square = room.Add("Dots", {.size = {560, 560}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
    square.With<Shape>(Palette::card, 44.f, 8.f);
    square.With<Dots>();
    auto& stick = AddJoystick(room, {.size = {424, 560}, .anchor = Anchors::Right, .pivot = {1, 0.5f}});
    stick.eventoOnKeep->Add(tile, [&tile](Vec2 direction) {
        // Scaled by the frame's time, so a long frame makes a longer step: at 0.02 seconds a
        // direction of (1, 0) asks for 18.
        tile.MoveTo(tile.object.At().xy() + direction * 900 * Time::Delta());
    });
    page.Add("Fingers", {.anchor = Anchors::Fill}).With<VisualizzatoreTocchi>();
}

}  // namespace lumidor::gallery
