// Rows, columns and grids: place their active children one after the other.
//
// Laid out before start hooks and before drawing whenever a child came, went or changed its size, and at
// once by `Arrange`. In between the children may be moved at will.
#pragma once
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class LayoutGroup : public Component {
public:
    LayoutGroup();
    ~LayoutGroup() override;
    virtual void Arrange() = 0;
    // Arranges every group in the subtree that needs it, innermost first.
    static void ArrangeAll(SceneObject& root);

private:
    std::size_t Look() const;
    std::size_t seen_ = 0;
    int depth_ = 0;
};

class Row : public LayoutGroup {
public:
    float gap;
    bool centred = true;  // otherwise from the left edge
    bool fits = false;    // the object's width becomes that of its children
    explicit Row(float gap = 0) : gap(gap) {}
    void Arrange() override;
};

class Column : public LayoutGroup {
public:
    float gap;
    bool fits = true;  // the object's height becomes that of its children; they hang from the top
    explicit Column(float gap = 0) : gap(gap) {}
    void Arrange() override;
};

// Centred, from the upper left; the children take the size of a cell.
class Grid : public LayoutGroup {
public:
    int columns;
    Vec2 cell, gap;
    Grid(int columns, Vec2 cell, Vec2 gap = {}) : columns(columns), cell(cell), gap(gap) {}
    void Arrange() override;
};

// Anchors its object to the part of the screen that no notch or rounded corner hides. The parent fills the
// screen.
class SafeArea : public Component {
public:
    void OnStart() override;
    void OnFrame() override;
};

}  // namespace lumidor
