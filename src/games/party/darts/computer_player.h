// The computer's throw. It uses the sliders as a person does: it waits for the right moment, and taps.
#pragma once
#include "games/party/darts/computer_aim.h"
#include "platform/scene/object.h"

namespace lumidor::darts {

class ControllerDarts;

class DartsBot : public Component {
public:
    float delay = 1;  // seconds before it watches a slider

    explicit DartsBot(ControllerDarts& controller) : controller_(controller) {}

    void Play(int rest) { StartRoutine(PlayCo(rest)); }
    void StopAllBotRoutines() { StopAllRoutines(); }

private:
    Routine PlayCo(int rest);

    ControllerDarts& controller_;
    ComputerAim aim_;
};

}  // namespace lumidor::darts
