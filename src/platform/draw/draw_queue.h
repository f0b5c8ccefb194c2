// Everything in the scene that is to be drawn, in its order: collected anew for each picture.
#pragma once
#include <vector>

#include "platform/draw/order.h"

namespace lumidor {

class Camera;
class Component;
class DrawList;
class Graphic;
class SceneObject;

class DrawQueue {
public:
    struct Item {
        Graphic* graphic;
        const Camera* camera;  // of the canvas it stands on; null: every camera that shows its layer
        float alpha;           // of the groups above
        int clip;              // the mask that cuts it off; -1: none
        int level = 0;         // changes with the order, not with depth or place in the tree
    };

    void Collect(SceneObject& root);
    const std::vector<Item>& Items() const { return items_; }

    // Adds what each camera sees to the list, one camera after the other.
    void Draw(DrawList& list);
    // Only what this camera sees, without its background, for a picture of that height in pixels.
    void DrawAlone(const Camera& camera, float height, DrawList& list);

private:
    struct Clip {
        const SceneObject* mask;
        int outer;  // the clip around this one
    };
    struct Entry {
        int family;
        int inner;  // the family that this entry stands for, or -1
        SortKey key;
        int place;  // in the tree
        Item item;
    };
    // What an object takes over from those above it.
    struct Around {
        int family = 0, clip = -1;
        float alpha = 1, depth = 0, depthScale = 1;
        const Camera* camera = nullptr;
    };
    void Visit(SceneObject& object, Around around);
    void Enter(Component& component, Around& around);
    void StartFamily(SortKey key, Around& around);
    void Add(int family, SortKey key, const Item& item, int inner = -1);
    void Flatten(int family);
    void DrawItems(const Camera& camera, DrawList& list);

    std::vector<Entry> entries_;
    std::vector<std::size_t> families_;  // where the entries of each begin
    std::vector<Item> items_;
    std::vector<Clip> clips_;
    std::vector<Camera*> cameras_;
    int level_ = 0;
};

}  // namespace lumidor
