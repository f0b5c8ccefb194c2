// A disc that falls down its column, bounces, and comes to rest on its cell.
#pragma once
#include <functional>

#include "gameframework/player.h"
#include "platform/scene/component.h"

namespace lumidor::four_in_a_row {

constexpr float pitch = 136;  // of the cells, in canvas pixels

const char* PictureOf(Player player);

class Connect4Pin : public Component {
public:
    std::function<void()> AudioPlayAction;  // at the first landing

    Connect4Pin(Player player, float restsAt);  // falls from where its object stands
    bool HasCollided() const { return hasCollided_; }
    void FallThrough();  // loses its floor, and fades on the way down

    void OnFrame() override;

private:
    void Land();

    float floor_, speed_ = 0;
    bool hasCollided_ = false;
};

}  // namespace lumidor::four_in_a_row
