// Which of two objects is drawn on top, asked outside the drawing: by touches and physics questions.
#pragma once
#include <vector>

namespace lumidor {

class SceneObject;

class DrawOrder {
public:
    explicit DrawOrder(const SceneObject& object);
    // Drawn earlier, hence below.
    friend bool operator<(const DrawOrder& a, const DrawOrder& b);

private:
    // One for each sorting group or canvas on the way from the root, and one for the object itself.
    struct Level {
        int layer, order;
        float depth;
        const SceneObject* object;
    };
    std::vector<Level> levels_;
};

}  // namespace lumidor
