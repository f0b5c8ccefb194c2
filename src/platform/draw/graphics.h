// Paints what a draw list holds, into the window or into a picture in memory.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

class DrawList;

class Graphics {
public:
    explicit Graphics(bool window);  // throws when the machine can't do it
    ~Graphics();

    // In the window. With a scale below 1 the picture is coarser, and faster to draw.
    void Show(DrawList& list, Vec2 size, float scale);
    void Keep(DrawList& list, Vec2 size);  // in memory, for Read
    // Rows of what was kept, counted from the top: three bytes a pixel.
    void Read(int firstRow, int rows, std::vector<std::uint8_t>& pixels);
    int DrawCalls() const;  // of the last picture

private:
    struct Body;
    std::unique_ptr<Body> body_;
};

}  // namespace lumidor
