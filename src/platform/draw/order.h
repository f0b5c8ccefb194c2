// What is drawn on top of what: by layer, order, depth (nearer later) and place in the tree. A sorting group
// or canvas sorts its whole subtree as one.
//
// Depth is the sum of the z positions on the way from the root, as they were set: a card that turns over
// keeps what lies on it in order.
#pragma once
#include <tuple>
#include <vector>

namespace lumidor {

class SceneObject;

struct SortKey {
    int layer = 0, order = 0;
    float depth = 0;
    bool operator==(const SortKey&) const = default;
    bool operator<(const SortKey& o) const
    {
        return std::tie(layer, order, o.depth) < std::tie(o.layer, o.order, depth);
    }
};

// Asked outside the drawing, by touches and physics questions.
class DrawOrder {
public:
    explicit DrawOrder(const SceneObject& object);
    // Drawn earlier, hence below.
    friend bool operator<(const DrawOrder& a, const DrawOrder& b);

private:
    // One for each sorting group or canvas on the way from the root, and one for the object itself.
    struct Level {
        SortKey key;
        const SceneObject* object;
    };
    std::vector<Level> levels_;
};

}  // namespace lumidor
