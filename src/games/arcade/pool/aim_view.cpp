/*
 * Builds and moves the scene objects that show a shot being aimed. The constructor makes every
 * part once and hidden; the other methods only place, switch and animate them. The pulsing disc
 * behind the white ball has its own cycle of growing, pulsing and shrinking, apart from the lines,
 * ghost and finger that ClearDraggingVisuals hides together.
 */
#include "games/arcade/pool/aim_view.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"

namespace lumidor::pool {

class DottedLine : public Graphic {
public:
    Vec2 from, to;
    float dotRadius, pitch;

    DottedLine(Tint tint, float dotRadius, float pitch) : Graphic(tint), dotRadius(dotRadius), pitch(pitch) {}
    void Draw(DrawList& list) override
    {
        Vec2 step = (to - from).Normalized() * pitch;
        // The first dot lies on the start, hence the one added. A way of 100 pixels with a pitch
        // of 38 gets int(2.63) + 1 = 3 dots, at 0, 38 and 76; the end itself gets a dot only when
        // the pitch divides the way.
        auto dots = int(Distance(from, to) / pitch) + 1;
        for (int i = 0; i < dots; ++i) {
            Vec2 at = from + step * float(i);
            // A dot is a very short stroke with round ends. The second point is moved by a
            // hundredth of the pitch so that the stroke has a direction.
            list.stroke = {{at, dotRadius, list.Pack(Shown())},
                           {at + step * 0.01f, dotRadius, list.Pack(Shown())}};
            DrawStroke(list, list.stroke, false, StrokeEnds::Round);
        }
    }
};

namespace {

constexpr float feedbackRadius = 280 * pixel, fingerRadius = 44 * pixel;
// Scales of the disc, not sizes: with its radius of 280 pixels it swings between 84 and 42 pixels.
constexpr float largestFeedback = 0.3f, smallestFeedback = 0.15f, secondsEachWay = 1;
constexpr float dotsAfterWhite = 92 * pixel, dotsBeforeGhost = 62 * pixel;
constexpr Tint pulling = Color{1, 1, 1, 0.75f};
constexpr Tint inviting = Color::Hex(0xF9D58A, 0.9f), waiting = Color{1, 1, 1, 0.2f};

SceneObject& AddDisc(SceneObject& parent, const char* name, float radius, Tint tint, int order)
{
    auto& disc = parent.Add(name, {.size = {2 * radius, 2 * radius}, .active = false});
    disc.With<Shape>(tint, radius).order = order;
    return disc;
}

Line& AddLine(SceneObject& parent, const char* name, Tint tint, float width, int order)
{
    auto& line = parent.Add(name, {.active = false}).With<Line>(tint, width);
    line.order = order;
    return line;
}

// An absent way hides the line and leaves its old points, which do no harm because they are set
// anew before it is seen again.
void ShowWay(Line& line, const std::optional<Guide::Way>& way)
{
    line.object.SetActive(way.has_value());
    if (way) line.points = {way->from, way->to};
}

}  // namespace

AimView::AimView()
{
    firstHitTargetPredictionLine_ = AddLine(object, "Target", Palette::honey, 10 * pixel, 1);
    firstHitWhitePredictionLineBall8_ = AddLine(object, "White", Palette::white, 6 * pixel, 1);
    trajectoryLine_ =
        object.Add("Trajectory", {.active = false}).With<DottedLine>(Palette::honey, 8 * pixel, 38 * pixel);
    trajectoryLine_->order = 2;

    whiteBallPredictionGhost_ = AddDisc(object, "Ghost", radius, Color{1, 1, 1, 0.3f}, 3);
    // The rim is a child of the ghost, so it moves and disappears with it.
    auto& rim = whiteBallPredictionGhost_->Add("Rim", {.size = {2 * radius, 2 * radius}})
                    .With<Shape>(Palette::white, radius);
    rim.outline = 6 * pixel;
    rim.order = 3;

    inputLine_ = AddLine(object, "Cue", Color::Hex(0xF6E7C8), 14 * pixel, 4);
    inputLine_->endWidth = 30 * pixel;
    inputLine_->fades = true;
    inputLine_->endTint = Color::Hex(0x9A6238);
    finger_ = AddDisc(object, "Finger", fingerRadius, pulling, 4);
    inputFeedback_ = AddDisc(object, "InputFeedback", feedbackRadius, inviting, 5);
    // Starts at nothing so that the first invitation grows out of the ball.
    inputFeedback_->SetScale(0);
}

// --- the disc behind the white ball -----------------------------------------------------------------

void AimView::PutInputFeedbackAt(Vec2 white)
{
    inputFeedback_->SetAt(white);
}

void AimView::AnimateInputFeedback(bool invites)
{
    inputFeedback_->Get<Shape>()->tint = invites ? inviting : waiting;
    inputFeedback_->SetActive(true);
    // A hide that is still running would go on shrinking the disc and switch it off at its end, so
    // it is cancelled before the disc grows.
    GameTween::Cancel(inputFeedback_);
    GameTween::Scale(inputFeedback_, largestFeedback, secondsEachWay)
        .SetCurve(Ease::InOutSine)
        .SetOnComplete([this] { Pulse(); });
}

// Runs once the disc has grown to its largest scale, and swings between that and the smallest
// until a cancel ends the endless loop.
void AimView::Pulse()
{
    GameTween::Scale(inputFeedback_, smallestFeedback, secondsEachWay)
        .SetCurve(Ease::InOutSine)
        .SetLoops(-1, true);
}

void AimView::HideInputFeedback()
{
    // The endless pulse must stop first, or it would work against the shrinking. The disc is
    // switched off only when it has shrunk to nothing.
    GameTween::Cancel(inputFeedback_);
    GameTween::Scale(inputFeedback_, 0, 0.1f).SetOnComplete([this] { inputFeedback_->SetActive(false); });
}

// --- the lines --------------------------------------------------------------------------------------

void AimView::AimInputLine(Vec2 from, Vec2 to)
{
    finger_->SetActive(true);
    finger_->SetAt(to);
    inputLine_->object.SetActive(true);
    inputLine_->points = {from, to};
}

void AimView::ShowGuide(const Guide& guide)
{
    ShowWay(*firstHitTargetPredictionLine_, guide.target);
    ShowWay(*firstHitWhitePredictionLineBall8_, guide.white);
}

void AimView::ShowTrajectory(Vec2 white, Vec2 ghost)
{
    whiteBallPredictionGhost_->SetActive(true);
    whiteBallPredictionGhost_->SetAt(ghost);
    Vec2 direction = (ghost - white).Normalized();
    // The dots keep 92 pixels from the white ball's middle and 62 from the ghost's, so they need
    // more than 154 between them. At 200 pixels, 46 remain and hold two dots. With less room than
    // the gaps the two ends would change places, so the line is hidden.
    bool hasRoom = Distance(white, ghost) > dotsAfterWhite + dotsBeforeGhost;
    trajectoryLine_->object.SetActive(hasRoom);
    trajectoryLine_->from = white + direction * dotsAfterWhite;
    trajectoryLine_->to = ghost - direction * dotsBeforeGhost;
}

void AimView::AimTrajectorytLine(Vec2 from, Vec2 to, bool animated)
{
    if (!animated) return ShowTrajectory(from, to);
    // The ghost travels from the white ball to its goal, and each update goes through
    // ShowTrajectory, so the dots grow along with it and appear once there is room.
    GameTween::Value(*this, from, to, 0.2f).SetOnUpdate([this, from](Vec2 ghost) {
        ShowTrajectory(from, ghost);
    });
}

void AimView::ClearDraggingVisuals()
{
    // The disc behind the white ball is left alone here; HideInputFeedback takes care of it.
    DisableFirstHitPrediction();
    for (auto* part :
         {&inputLine_->object, finger_.get(), &trajectoryLine_->object, whiteBallPredictionGhost_.get()})
        part->SetActive(false);
}

}  // namespace lumidor::pool
