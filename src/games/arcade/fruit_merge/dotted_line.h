// Dots that trickle down from the waiting fruit to where it will land.
#pragma once
#include <vector>

#include "foundation/time/timers.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::fruit_merge {

class VerticalDottedLine : public Component {
public:
    float Alpha = 1;

    // It ends at `endY`, or at the top of the fruit that lies in its way.
    void DoUpdate(Color color, float xPos, float startY, float endY, std::optional<float> hitY);
    void Pause() { timer_.Pause(); }
    void Unpause() { timer_.Unpause(); }

private:
    Shape& Dot(std::size_t number);
    void ReportOnce(const std::string& problem);

    std::vector<Ref<Shape>> dots_;
    PausableTimerExcludingAppPauses timer_;
    bool reportedErrorAlready_ = false;
};

}  // namespace lumidor::fruit_merge
