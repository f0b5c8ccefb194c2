// The finger that plays on a board. Two people may share the screen, and nobody can tell whose finger it is,
// so only one counts at a time: the first on the board, until it is lifted.
#pragma once
#include <optional>
#include <set>

#include "gameframework/controller/ends_with_round.h"
#include "platform/scene/component.h"

namespace lumidor::board {

class PlayingFinger : public Component, public EndsWithRound {
public:
    static PlayingFinger& Of(SceneObject& board);

    void Land(int finger);  // on the board; one that comes while another plays will never play
    bool Is(int finger) const { return finger_ == finger; }

    void OnFrame() override;
    void OnRoundEnd() override { finger_.reset(); }  // one that is still down means the old round

private:
    // Until the end of the frame in which they are lifted.
    std::set<int> landed_;
    std::optional<int> finger_;
};

}  // namespace lumidor::board
