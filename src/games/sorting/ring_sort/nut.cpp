/*
 * Draws a nut from flat pictures and moves it by tweens on its object. `yaw_` ties the two
 * together: a move changes it step by step, `Corner` turns it into points, and both painters build
 * on those. Back and front are separate graphics with their own drawing order, so that a post can
 * pass between them; a move lifts both above everything else while the nut is off the post.
 */
#include "games/sorting/ring_sort/nut.h"

#include "foundation/text/format.h"

namespace lumidor::ring_sort {
namespace {

using sorting::DrawPicture, sorting::Shaded;

constexpr float flattening = 0.27f;  // of circles that lie level
constexpr float topShade = -0.36f, signRadius = 22, swingDegrees = 5;
constexpr float topMargin = 1.05f, sideMargin = 1.1f;  // the pictures are so much larger than what they show
constexpr Vec2 up{0, Nut::height};
constexpr Color holeColor = Color::Hex(0x5D647E);

}  // namespace

// One half of the nut, painted by a method of the nut itself. It keeps a reference, so it must not
// outlive the nut.
class Nut::Part : public Graphic {
public:
    using Painter = void (Nut::*)(DrawList&) const;

    Part(const Nut& nut, Painter painter, int drawingOrder) : nut_(nut), painter_(painter)
    {
        order = drawingOrder;
    }
    void Draw(DrawList& list) override { (nut_.*painter_)(list); }
    // The nut reaches from 0 to 78 above the object, so this leaves half a height free below and
    // above.
    Rect Bounds() const override { return {{-radius, -height / 2}, {radius, 1.5f * height}}; }

private:
    const Nut& nut_;
    Painter painter_;
};

Nut::Nut()
{
    back_ = object.Add("Back").With<Part>(*this, &Nut::DrawBack, NutBack);
    front_ = object.Add("Front").With<Part>(*this, &Nut::DrawFront, NutFront);
}

void Nut::Reset()
{
    StopPendolos();
    object.SetScale(1);
    yaw_ = standardRotation;
}

void NutPool::Return(Nut& nut)
{
    // The colour stays as it was; `Reset` doesn't touch it.
    nut.Reset();
    nutPool.Destroy(nut);
}

void Nut::SetColor(Tint color, int colorIndex)
{
    color_ = color;
    colorIndex_ = colorIndex;
}

std::string Nut::ToString() const
{
    return Format("[col:{0}, hidden:{1}]", colorIndex_, IsHidden());
}

// --- motion -------------------------------------------------------------------------------------------

float Nut::TargetYaw(float startYaw, float spinDist, float targetBaseSpin)
{
    // From 30 with a spin of 100 and a base of 30, 130 is rounded up to 150. A spin of -100 gives
    // -70, which is rounded down to -90. Without a spin, 30 stays 30.
    constexpr float side = 60, slack = 1e-3f;  // a rounding error must not cost a whole side
    float yaw = startYaw + spinDist;
    if (spinDist > 0) return std::ceil((yaw - targetBaseSpin) / side - slack) * side + targetBaseSpin;
    return std::floor((yaw + targetBaseSpin) / side + slack) * side - targetBaseSpin;
}

Tween Nut::MoveTo(Vec2 position, const Motion& motion)
{
    // Ends the old motion before the start is read, so the nut goes on from where it is. The scale
    // is restored because `Show` may have been cut short.
    StopPendolos();
    object.SetScale(1);
    Vec2 start = object.At().xy();
    float startYaw = yaw_, endYaw = TargetYaw(yaw_, motion.spinDist, motion.targetBaseSpin);
    // `postTop` is copied because `motion` is a reference that may be gone when the tween calls
    // this.
    auto step = [=, this, postTop = motion.postTop](float share) {
        Vec2 at = Lerp(start, position, share);
        bool isOnPost = postTop && at.y <= *postTop;
        back_->order = isOnPost ? NutBack : NutInFlight;
        front_->order = isOnPost ? NutFront : NutInFlight;
        // Higher nuts cover the tops of lower ones.
        object.SetAt({at, -at.y * 1e-4f});
        yaw_ = Lerp(startYaw, endYaw, share);
    };
    // The nut jumps there at once, and `initialDelay` has no effect.
    if (motion.moveDuration <= 0) {
        step(1);
        return {};
    }
    return GameTween::Value(object, 0, 1, motion.moveDuration)
        .SetCurve(Ease::Linear)
        .SetDelay(motion.initialDelay)
        .SetOnUpdate(step);
}

Tween Nut::Show()
{
    object.SetScale(0);
    return GameTween::Scale(object, 1, 0.5f).SetCurve(Ease::OutCubic);
}

void Nut::StartPendolos()
{
    // The sine is 0 at both ends of a round, so the rounds join without a jerk.
    GameTween::Value(object, 0, 2 * pi, 1.6f)
        .SetCurve(Ease::Linear)
        .SetLoops(-1, false)
        .SetOnUpdate([this](float phase) { object.SetTurn(swingDegrees * std::sin(phase)); });
}

void Nut::StopPendolos()
{
    GameTween::Cancel(object);
    object.SetTurn(0);
}

// --- drawing ------------------------------------------------------------------------------------------

Vec2 Nut::Corner(int index) const
{
    // Corner 6 is corner 0 again, which lets `DrawFront` ask for `i + 1` at the last side.
    return Vec2{radius, 0}.Rotated(yaw_ - standardRotation + 60.f * index) * Vec2{1, flattening};
}

void Nut::DrawBack(DrawList& list) const
{
    // Before flattening, the sum of two neighbouring corners is the root of 3 times the radius
    // long and at right angles to corner 0. Divided by that root, it gives the second axis of the
    // picture.
    Vec2 across = Corner(0) * topMargin, back = (Corner(1) + Corner(2)) * (topMargin / std::sqrt(3.f));
    DrawPicture(list, top_.Find("hexagon"), Shaded(color_.In(list.dark), topShade), up, across, back);
    DrawPicture(list, hole_.Find("hole"), holeColor, up, {36, 0}, {0, 12});
}

void Nut::DrawFront(DrawList& list) const
{
    Color color = color_.In(list.dark);
    // The part of the top in front of the hole, which hides the post below it.
    DrawPicture(list, collar_.Find("collar"), Shaded(color, topShade), up - Vec2{0, 11}, {30, 0}, {0, 11});
    for (int i = 0; i < 6; ++i) {
        Vec2 left = Corner(i), right = Corner(i + 1), middle = (left + right + up) / 2;
        float facing = (right.x - left.x) / radius;  // 1 straight at the player, below 0 away
        if (facing < 0.01f) continue;
        // At the standard rotation the three visible sides get shades of -0.165, 0 and 0.165,
        // which keeps them apart.
        DrawPicture(list, side_.Find("nut_side"), Shaded(color, 0.22f * middle.x / radius), middle,
                    (right - left) * (sideMargin / 2), up * (sideMargin / 2));
        // The sign fades in between a facing of 0.55 and 0.8. At the standard rotation the outer
        // sides have 0.5, so only the middle one shows it.
        float clearness = std::clamp((facing - 0.55f) * 4, 0.f, 1.f);
        if (clearness > 0)
            sign_.Draw(list, colorIndex_, sorting::ToneOn(color).WithAlpha(clearness), middle + Vec2{0, 3},
                       Vec2{facing, 1} * signRadius);
    }
}

}  // namespace lumidor::ring_sort
