#include "platform/widgets/layout.h"

#include "platform/input/screen.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

std::vector<SceneObject*> Shown(const SceneObject& object)
{
    std::vector<SceneObject*> shown;
    for (auto* child : object.Children())
        if (child->IsActiveSelf() && !child->IsDestroyed()) shown.push_back(child);
    return shown;
}

// The child's rectangle as it is scaled, upright.
Vec2 ShownSize(const SceneObject& child)
{
    return child.Size() * Vec2{std::abs(child.Scale().x), std::abs(child.Scale().y)};
}

// Puts the middle of the child's rectangle at a point, counted from the parent's pivot.
void PutCentre(SceneObject& child, Vec2 centre)
{
    Vec2 scale{child.Scale().x, child.Scale().y};
    Vec2 fromCentre = (child.Pivot() - Vec2{0.5f, 0.5f}) * child.Size() * scale;
    child.SetLocalPosition(Vec3(centre + fromCentre, child.LocalPosition().z));
}

void ArrangeBelow(SceneObject& object)
{
    for (auto* child : object.Children())
        if (child->IsActiveSelf()) ArrangeBelow(*child);
    for (auto* group : object.GetEach<LayoutGroup>())
        if (group->IsEnabled()) group->Arrange();
}

}  // namespace

void LayoutGroup::ArrangeAll(SceneObject& root)
{
    ArrangeBelow(root);
}

void Row::Arrange()
{
    auto children = Shown(object);
    if (children.empty()) return;
    float width = gap * float(children.size() - 1);
    for (auto* child : children) width += ShownSize(*child).x;
    if (fits) object.SetSize({width, object.Size().y});

    Rect own = object.LocalRect();
    float x = centred ? own.Centre().x - width / 2 : own.min.x;
    for (auto* child : children) {
        float each = ShownSize(*child).x;
        PutCentre(*child, {x + each / 2, own.Centre().y});
        x += each + gap;
    }
}

void Column::Arrange()
{
    auto children = Shown(object);
    if (fits) {
        float height = children.empty() ? 0 : gap * float(children.size() - 1);
        for (auto* child : children) height += ShownSize(*child).y;
        object.SetSize({object.Size().x, height});
    }
    Rect own = object.LocalRect();
    float y = own.max.y;
    for (auto* child : children) {
        float each = ShownSize(*child).y;
        PutCentre(*child, {own.Centre().x, y - each / 2});
        y -= each + gap;
    }
}

void Grid::Arrange()
{
    auto children = Shown(object);
    if (children.empty()) return;
    int rows = (int(children.size()) + columns - 1) / columns;
    Vec2 pitch = cell + gap;
    Vec2 first = object.LocalRect().Centre() + Vec2{-float(columns - 1), float(rows - 1)} * pitch / 2;
    for (int i = 0; i < int(children.size()); ++i) {
        children[i]->SetSize(cell);
        PutCentre(*children[i], first + Vec2{float(i % columns), -float(i / columns)} * pitch);
    }
}

// The full-screen object shrinks by what is hidden at each edge, told in canvas pixels.
void SafeArea::OnStart()
{
    Rect safe = Screen::SafeArea();
    Vec2 lower = safe.min / Screen::CanvasScale(),
         upper = (Screen::Size() - safe.max) / Screen::CanvasScale();
    object.SetAnchor(Anchors::Fill);
    object.SetSize(object.Parent()->Size() - lower - upper);
    object.SetAt(Vec3(lower * (Vec2{1, 1} - object.Pivot()) - upper * object.Pivot(), object.At().z));
}

void SafeArea::OnFrame()
{
    OnStart();
}

}  // namespace lumidor
