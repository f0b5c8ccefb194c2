#include "platform/widgets/scroll_view.h"

#include "platform/input/reach.h"
#include "platform/input/scroll_input.h"
#include "platform/scene/time.h"
#include "platform/scene/tree.h"
#include "platform/widgets/local_point.h"

namespace lumidor {
namespace {

constexpr float glide = 0.45f;    // seconds in which a list on its own loses two thirds of its speed
constexpr float spring = 14;      // how fast it returns from beyond its end
constexpr float catchUp = 0.06f;  // seconds in which it goes two thirds of the way to its goal
constexpr float rest = 5;         // canvas pixels a second that nobody sees

constexpr float notch = 220;   // canvas pixels
constexpr float page = 0.85f;  // of the view, so that something of the last page stays in sight

// The view under the pointer, or else any that nothing covers.
ScrollView* ViewFor(const ScrollRequest& request)
{
    if (auto hits = request.pointer ? Pointer::Under(*request.pointer) : std::vector<Pointer::Hit>();
        !hits.empty())
        if (auto* view = hits[0].object->FindAbove<ScrollView>(); view && view->Overhang() > 0) return view;
    for (auto* view : SceneTree::Current().root.FindAll<ScrollView>(SceneObject::Inactive::Skipped))
        if (view->Overhang() > 0 && IsWithinReach(view->object)) return view;
    return nullptr;
}

float LengthOf(ScrollRequest::Unit unit, const ScrollView& view)
{
    switch (unit) {
        case ScrollRequest::Unit::Notch: return notch;
        case ScrollRequest::Unit::Page: return page * view.Length();
        case ScrollRequest::Unit::Whole: return view.Overhang();
    }
    return 0;
}

}  // namespace

void ScrollView::FollowInput()
{
    for (auto& request : TakeScrollRequests())
        if (auto* view = ViewFor(request)) view->ScrollBy(request.amount * LengthOf(request.unit, *view));
}

float ScrollView::Along(Vec2 v) const
{
    return horizontal ? -v.x : v.y;
}

float ScrollView::Length() const
{
    return std::abs(Along(object.Size()));
}

float ScrollView::Overhang() const
{
    return content ? std::max(0.f, std::abs(Along(content->Size())) - Length()) : 0;
}

float ScrollView::Beyond() const
{
    return offset_ - std::clamp(offset_, 0.f, Overhang());
}

float ScrollView::Position() const
{
    float overhang = Overhang();
    return overhang > 0 ? 1 - offset_ / overhang : 1;
}

void ScrollView::SetPosition(float position)
{
    StopMoving();
    Place((1 - position) * Overhang());
}

void ScrollView::ScrollBy(float way)
{
    if (!dragging_) goal_ = std::clamp(goal_.value_or(offset_ - Beyond()) + way, 0.f, Overhang());
}

void ScrollView::StopMoving()
{
    velocity_ = {};
    goal_.reset();
}

void ScrollView::Place(float offset)
{
    offset_ = offset;
    if (!content) return;
    Hang();
    Vec3 at = content->At();
    (horizontal ? at.x : at.y) = horizontal ? -offset : offset;
    content->SetAt(at);
}

// Ties the content to the edge at which it begins, so that it may change its length at any time.
void ScrollView::Hang()
{
    Vec2 pivot = content->Pivot(), size = content->Size();
    Anchors anchor = content->Anchor();
    if (horizontal)
        pivot.x = anchor.min.x = anchor.max.x = 0;
    else
        pivot.y = anchor.min.y = anchor.max.y = 1;
    if (content->Pivot() == pivot && content->Anchor() == anchor) return;
    content->SetPivot(pivot);
    content->SetAnchor(anchor);
    content->SetSize(size);
}

void ScrollView::OnStart()
{
    Place(offset_);
}

void ScrollView::OnPossibleDrag(const PointerEvent& event)
{
    StopMoving();
    finger_ = LocalPoint(object, event);
}

void ScrollView::OnBeginDrag(const PointerEvent& event)
{
    dragging_ = true;
    goal_.reset();
    dragStart_ = offset_;
    finger_ = LocalPoint(object, event);
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    if (!dragging_) return;
    Vec2 finger = LocalPoint(object, event);
    float way = Along(finger - finger_);
    finger_ = finger;
    // Beyond an end the list follows ever less.
    float beyond = std::abs(Beyond());
    if (beyond > 0) way *= 0.5f / (1 + 4 * beyond / Length());
    Place(offset_ + way);
}

void ScrollView::OnEndDrag(const PointerEvent&)
{
    dragging_ = false;
}

void ScrollView::OnDeactivated()
{
    dragging_ = false;
    StopMoving();
}

void ScrollView::OnFrame()
{
    float seconds = Time::UnscaledDelta();
    if (seconds <= 0) return;
    float speed = Along(velocity_);
    if (dragging_) {
        float now = (offset_ - dragStart_) / seconds;
        dragStart_ = offset_;
        speed = Lerp(speed, now, std::min(1.f, seconds * 25));
    } else if (goal_) {
        float left = (*goal_ - offset_) * std::exp(-seconds / catchUp);
        if (std::abs(left) < 0.5f) left = 0;
        float next = *goal_ - left;
        speed = left / catchUp;
        if (left == 0) goal_.reset();
        Place(next);
    } else if (float beyond = Beyond(); beyond != 0) {
        // A spring that comes to rest without swinging, solved exactly, so that slow frames are no matter.
        float pull = speed + spring * beyond, fade = std::exp(-spring * seconds);
        float next = (beyond + pull * seconds) * fade;
        speed = (speed - spring * pull * seconds) * fade;
        bool home = next * beyond <= 0 || (std::abs(next) < 0.5f && std::abs(speed) < rest);
        if (home) speed = next = 0;
        Place(offset_ - beyond + next);
    } else if (speed != 0) {
        Place(offset_ + speed * seconds);
        speed *= std::exp(-seconds / glide);
        if (std::abs(speed) < rest) speed = 0;
    }
    velocity_ = horizontal ? Vec2{-speed, 0} : Vec2{0, speed};
}

}  // namespace lumidor
