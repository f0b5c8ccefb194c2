// The effects of one row or column: a frame while a drop would fill it, a flash with sparks when one does.
#pragma once
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"

namespace lumidor::block_burst {

class GridFXController : public Component {
public:
    GridFXController();  // on an object that covers the line

    void ShowPreview(std::optional<Tint> color);
    void ShowOnce(Tint color, float delay, const char* lineCompleteSound);  // silent without one

private:
    Shape &frame_, &flash_;
    Particles& sparks_;
};

}  // namespace lumidor::block_burst
