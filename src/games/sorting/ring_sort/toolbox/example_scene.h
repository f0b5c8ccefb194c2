// Five bolts that play a few moves by themselves, for working on their animations without a game. Put it on
// an object of a canvas while the game's pictures are loaded.
#pragma once
#include "games/sorting/ring_sort/bolt_controller.h"

namespace lumidor::ring_sort {

class ExampleScene : public Component {
public:
    sorting::Board board = sorting::BoardOf("3210 1000 221 1 -", 4);
    std::vector<Ref<BoltController>> bolts;

    void OnStart() override;

private:
    Routine PlayCo();
    Routine MoveCo(int from, int to);

    sorting::Move lastMove_;
};

}  // namespace lumidor::ring_sort
