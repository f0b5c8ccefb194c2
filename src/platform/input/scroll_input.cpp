#include "platform/input/scroll_input.h"

#include "platform/input/input_frame.h"
#include "platform/input/reach.h"
#include "platform/scene/app.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

constexpr float notch = 220;   // canvas pixels
constexpr float page = 0.85f;  // of the view, so that something of the last page stays in sight

std::vector<ScrollRequest> requests;

// The view under the pointer, or else any that nothing covers.
ScrollView* ViewFor(const ScrollRequest& request)
{
    if (auto hits = request.pointer ? Pointer::Under(*request.pointer) : std::vector<Pointer::Hit>();
        !hits.empty())
        if (auto* view = hits[0].object->FindAbove<ScrollView>(); view && view->Overhang() > 0) return view;
    for (auto* view : App::Current().Scene().FindAll<ScrollView>(SceneObject::Inactive::Skipped))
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

void RequestScroll(const ScrollRequest& request)
{
    requests.push_back(request);
}

void DispatchScrolling()
{
    for (auto& request : std::exchange(requests, {}))
        if (auto* view = ViewFor(request)) view->ScrollBy(request.amount * LengthOf(request.unit, *view));
}

void ForgetScrolling()
{
    requests.clear();
}

}  // namespace lumidor
