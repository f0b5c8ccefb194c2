/*
 * Arranges the children of rows, columns and grids, and anchors an object to the safe part of the
 * screen. Each group enters itself in a shared list when constructed and leaves it when destroyed;
 * ArrangeAll goes through that list from the deepest to the outermost and calls Arrange where the
 * number from Look has changed. Children that are inactive or destroyed take no room.
 */
#include "platform/widgets/layout.h"

#include "platform/draw/screen.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

std::vector<LayoutGroup*>& AllGroups()
{
    // Never freed, so that a group destroyed while the program ends still finds the list.
    static auto* groups = new std::vector<LayoutGroup*>;
    return *groups;
}

std::vector<SceneObject*> Shown(const SceneObject& object)
{
    std::vector<SceneObject*> shown;
    for (auto* child : object.Children())
        if (child->IsActiveSelf() && !child->IsDestroyed()) shown.push_back(child);
    return shown;
}

// Puts the middle of the child's rectangle at a point, counted from the parent's pivot. Scales don't count:
// a button that shrinks under a finger moves none of its neighbours.
void PutCentre(SceneObject& child, Vec2 centre)
{
    Vec2 pivot = centre + (child.Pivot() - Vec2{0.5f, 0.5f}) * child.Size();
    child.SetLocalPosition(Vec3(pivot, child.LocalPosition().z));
}

int LevelOf(const SceneObject& object)
{
    int depth = 0;
    for (const auto* o = &object; o; o = o->Parent()) ++depth;
    return depth;
}

}  // namespace

LayoutGroup::LayoutGroup()
{
    AllGroups().push_back(this);
}

LayoutGroup::~LayoutGroup()
{
    std::erase(AllGroups(), this);
}

void LayoutGroup::ArrangeAll(SceneObject& root)
{
    auto& groups = AllGroups();
    for (auto* group : groups) group->depth_ = LevelOf(group->object);
    // An inner group may change its own size, which the outer one then measures.
    std::sort(groups.begin(), groups.end(), [](auto* a, auto* b) { return a->depth_ > b->depth_; });
    // Arrange must not create or destroy a group, which would change the list during this loop.
    for (auto* group : groups) {
        if (!group->IsActive() || !group->object.IsBelow(root)) continue;
        auto seen = group->Look();
        if (seen == group->seen_) continue;
        group->Arrange();
        // Taken anew, since Arrange may have resized the group or its children; the old number
        // would cause another round.
        group->seen_ = group->Look();
    }
}

// A number that changes with everything that an arrangement depends on.
std::size_t LayoutGroup::Look() const
{
    std::size_t sum = 1;
    auto add = [&](std::size_t value) { sum = (sum ^ value) * 0x9E3779B97F4A7C15u + (sum >> 29); };
    auto addSize = [&](Vec2 size) {
        add(std::hash<float>()(size.x));
        add(std::hash<float>()(size.y));
    };
    addSize(object.Size());
    for (auto* child : object.Children()) {
        if (!child->IsActiveSelf() || child->IsDestroyed()) continue;
        add(child->life().slot);
        add(child->life().generation);
        addSize(child->Size());
    }
    return sum;
}

void Row::Arrange()
{
    auto children = Shown(object);
    // Without children, size() - 1 would wrap round to a huge unsigned number.
    if (children.empty()) return;
    float width = gap * float(children.size() - 1);
    for (auto* child : children) width += child->Size().x;
    if (fits) object.SetSize({width, object.Size().y});

    Rect own = object.LocalRect();
    float x = centred ? own.Centre().x - width / 2 : own.min.x;
    for (auto* child : children) {
        float each = child->Size().x;
        PutCentre(*child, {x + each / 2, own.Centre().y});
        x += each + gap;
    }
}

void Column::Arrange()
{
    auto children = Shown(object);
    if (fits) {
        float height = children.empty() ? 0 : gap * float(children.size() - 1);
        for (auto* child : children) height += child->Size().y;
        object.SetSize({object.Size().x, height});
    }
    Rect own = object.LocalRect();
    float y = own.max.y;
    for (auto* child : children) {
        float each = child->Size().y;
        PutCentre(*child, {own.Centre().x, y - each / 2});
        y -= each + gap;
    }
}

void Grid::Arrange()
{
    auto children = Shown(object);
    int rows = (int(children.size()) + columns - 1) / columns;
    Vec2 pitch = cell + gap;
    // For 3 children in 2 columns with a pitch of 50 there are 2 rows, and the first cell lies at
    // -25, 25 from the centre.
    Vec2 first = object.LocalRect().Centre() + Vec2{-float(columns - 1), float(rows - 1)} * pitch / 2;
    for (int i = 0; i < int(children.size()); ++i) {
        children[i]->SetSize(cell);
        PutCentre(*children[i], first + Vec2{float(i % columns), -float(i / columns)} * pitch);
    }
}

void SafeArea::OnStart()
{
    OnFrame();
}

void SafeArea::OnFrame()
{
    Rect safe = Screen::SafeArea();
    // Anchors are fractions of the screen, set anew each frame so that they follow a change of the
    // safe area.
    object.SetAnchor({safe.min / Screen::Size(), safe.max / Screen::Size()});
}

}  // namespace lumidor
