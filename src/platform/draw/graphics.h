// The graphics system: a window or none, and a picture in memory that everything is drawn into.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

class DrawList;

class Graphics {
public:
    // Throws when the machine can't do it.
    explicit Graphics(bool window);
    ~Graphics();

    void Draw(const DrawList& list, Vec2 size);  // a picture of that size
    void Show();                                 // it in the window
    std::vector<std::uint8_t> Read();            // its rows from the top, three bytes a pixel
    int DrawCalls() const;                       // that it took

private:
    struct Body;
    std::unique_ptr<Body> body_;
};

}  // namespace lumidor
