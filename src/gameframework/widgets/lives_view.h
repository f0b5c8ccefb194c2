// Three hearts: one more than the mistakes that are still allowed.
#pragma once
#include <array>

#include "platform/draw/image.h"
#include "platform/draw/particles.h"

namespace lumidor {

class LivesView : public Component {
public:
    LivesView();
    void Show(int lives);  // the mistakes allowed: -1 to 2; the first call shows them without effects

private:
    struct Heart {
        Ref<Image> icon;
        Ref<Particles> particles;  // when it is lost
        bool isShown = true;
    };
    std::array<Heart, 3> hearts_;
    bool isNew_ = true;
};

}  // namespace lumidor
