// Shows the tiles and the hearts, and tells which tile was tapped. It decides nothing.
#pragma once
#include <functional>
#include <vector>

#include "games/dev/sample/round.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::sample {

class BoardView : public Component {
public:
    explicit BoardView(const std::function<void(int tile)>& onTap = {});  // the tutorial's takes no taps

    static Vec2 PlaceOf(int tile);
    void Show(const Round& round);
    void PointOut(int tile);

private:
    std::vector<Ref<Shape>> faces_;
    std::vector<Ref<Text>> numbers_;
    std::vector<Ref<Image>> hearts_;
};

}  // namespace lumidor::sample
