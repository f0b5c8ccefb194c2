#include "platform/draw/order.h"

#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

std::vector<const SceneObject*> WayTo(const SceneObject& object)
{
    std::vector<const SceneObject*> way;
    for (const auto* o = &object; o; o = o->Parent()) way.push_back(o);
    std::reverse(way.begin(), way.end());
    return way;
}

// Whether `a` comes before `b` in the tree, parents before children.
bool ComesBefore(const SceneObject& a, const SceneObject& b)
{
    auto wayA = WayTo(a), wayB = WayTo(b);
    for (std::size_t i = 0;; ++i) {
        if (i == wayB.size()) return false;
        if (i == wayA.size()) return true;
        if (wayA[i] != wayB[i]) return wayA[i]->SiblingIndex() < wayB[i]->SiblingIndex();
    }
}

}  // namespace

DrawOrder::DrawOrder(const SceneObject& object)
{
    for (const auto* o = &object; o; o = o->Parent()) {
        float depth = -o->Position().z;
        if (auto* group = o->Get<SortingGroup>())
            levels_.push_back({group->layer, group->order, depth, o});
        else if (auto* canvas = o->Get<Canvas>())
            levels_.push_back({canvas->layer, canvas->order, depth, o});
        else if (o != &object)
            continue;
        else if (auto* graphic = o->Get<Graphic>())
            levels_.push_back({graphic->layer, graphic->order, depth, o});
        else
            levels_.push_back({0, 0, depth, o});
    }
    std::reverse(levels_.begin(), levels_.end());
}

bool operator<(const DrawOrder& a, const DrawOrder& b)
{
    for (std::size_t i = 0; i < std::min(a.levels_.size(), b.levels_.size()); ++i) {
        auto &x = a.levels_[i], &y = b.levels_[i];
        if (x.object == y.object) continue;
        if (x.layer != y.layer) return x.layer < y.layer;
        if (x.order != y.order) return x.order < y.order;
        if (x.depth != y.depth) return x.depth < y.depth;
        return ComesBefore(*x.object, *y.object);
    }
    return a.levels_.size() < b.levels_.size();
}

}  // namespace lumidor
