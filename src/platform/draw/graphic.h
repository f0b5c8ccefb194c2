// Everything that is drawn: the base of images, shapes, texts, lines and effects.
//
// Drawn in the order of: layer, order, depth (nearer later), place in the tree. A `SortingGroup` (and a
// Canvas) sorts its whole subtree as one; within it the same rule holds.
#pragma once
#include "platform/base/color.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class DrawList;

enum SortingLayer { Default = 0, Effects = 10, Popups = 20, Tutorials = 25, Covers = 30 };

class Graphic : public Component {
public:
    static inline bool darkMode = false;  // which side of their tints all show; see App::SetDark

    Tint tint;
    float alpha = 1;  // on top of the tint's own
    int layer = 0, order = 0;

    explicit Graphic(Tint tint = {}) : tint(tint) {}
    virtual void Draw(DrawList& list) = 0;
    virtual Rect Bounds() const;  // in local space; the object's rectangle by default
    Color Shown() const;          // the tint's side for the current mode, with alpha
};

class SortingGroup : public Component {
public:
    int layer = 0, order = 0;
    explicit SortingGroup(int order = 0, int layer = 0) : layer(layer), order(order) {}
};

}  // namespace lumidor
