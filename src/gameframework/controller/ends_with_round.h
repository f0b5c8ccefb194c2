// For a component of a game that has to tidy up when its routines and tweens end with the round, such as a
// banner that would otherwise stay on the screen.
#pragma once

namespace lumidor {

class EndsWithRound {
public:
    virtual void OnRoundEnd() = 0;

protected:
    ~EndsWithRound() = default;
};

}  // namespace lumidor
