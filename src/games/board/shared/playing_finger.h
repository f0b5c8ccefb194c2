// The finger that plays on a board. Two people may share the screen, and nobody can tell whose finger it is,
// so only one counts at a time: the first on the board, until it is lifted.
#pragma once
#include <optional>

#include "gameframework/controller/ends_with_round.h"
#include "platform/scene/component.h"

namespace lumidor::board {

class PlayingFinger : public Component, public EndsWithRound {
public:
    static PlayingFinger& Of(SceneObject& board);

    void Land(int finger);  // on the board; it plays if no other one does
    bool Is(int finger) const { return finger_ == finger; }

    void OnFrame() override;
    void OnRoundEnd() override { finger_.reset(); }  // one that is still down means the old round

private:
    bool IsDown() const;

    std::optional<int> finger_;  // until the end of the frame in which it is lifted
};

}  // namespace lumidor::board
