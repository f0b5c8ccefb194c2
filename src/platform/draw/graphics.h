// The OpenGL back end: renders a draw list into the window or into an offscreen buffer.
#pragma once
#include <memory>

#include "platform/base/math.h"

namespace lumidor {

class DrawList;
class Texture;

class Graphics {
public:
    explicit Graphics(bool window);  // throws when the machine can't do it
    ~Graphics();

    // In the window. With a scale below 1 the picture is coarser, and faster to draw.
    void Show(DrawList& list, Vec2 size, float scale);
    // In memory, for Read, on black of that opacity.
    void Keep(DrawList& list, Vec2 size, float backgroundAlpha = 1);
    void Read(Texture& into);  // which has the size of what was kept
    int DrawCalls() const;     // of the last picture

private:
    struct Body;
    std::unique_ptr<Body> body_;
};

}  // namespace lumidor
