/*
 * Compares two objects by their chains of sorting levels, outermost group or canvas first and the
 * object itself last. Levels they share are skipped, and the first that differ decide by key, then
 * by place in the tree. A chain is built once, from the object up to the root, and doesn't follow
 * later changes.
 */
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
        // Tested before the other end, so an object never comes before itself, as a strict order
        // needs.
        if (i == wayB.size()) return false;
        if (i == wayA.size()) return true;
        if (wayA[i] != wayB[i]) return wayA[i]->SiblingIndex() < wayB[i]->SiblingIndex();
    }
}

float DepthOf(const SceneObject& object)
{
    // Climbs with the parents' scales: a child at z 2 under a parent at z 5 with scale 3 lies at 2
    // * 3 + 5 = 11.
    float depth = 0;
    for (const auto* o = &object; o; o = o->Parent()) depth = depth * o->Scale().z + o->At().z;
    return depth;
}

}  // namespace

DrawOrder::DrawOrder(const SceneObject& object)
{
    auto* graphic = object.Get<Graphic>();
    levels_.push_back(
        {{graphic ? graphic->layer : 0, graphic ? graphic->order : 0, DepthOf(object)}, &object});
    for (const auto* o = &object; o; o = o->Parent()) {
        if (auto* group = o->Get<SortingGroup>())
            levels_.push_back({{group->layer, group->order, DepthOf(*o)}, o});
        else if (auto* canvas = o->Get<Canvas>())
            levels_.push_back({{canvas->layer, canvas->order, DepthOf(*o)}, o});
    }
    std::reverse(levels_.begin(), levels_.end());
}

bool operator<(const DrawOrder& a, const DrawOrder& b)
{
    // Each chain has at least the object's own level, so this can't fall below 0. The loop ends
    // here at the latest.
    std::size_t last = std::min(a.levels_.size(), b.levels_.size()) - 1;
    for (std::size_t i = 0;; ++i) {
        auto &x = a.levels_[i], &y = b.levels_[i];
        if (x.object == y.object && i < last) continue;
        if (x.key != y.key) return x.key < y.key;
        return ComesBefore(*x.object, *y.object);
    }
}

}  // namespace lumidor
