// The mancala board on the screen: it plays a sowing seed by seed, and counts what has arrived.
#pragma once
#include <functional>

#include "games/board/mancala/hole_view.h"
#include "games/board/mancala/seed_field.h"

namespace lumidor::mancala {

class BoardView : public Component {
public:
    std::function<void(int hole, int count)> onSeedArrived;

    explicit BoardView(std::function<void(int pit)> onTap = {});
    Hole& HoleAt(int index) const { return *holes_[index]; }

    void Show(const Board& board);  // as it stands, and ends what is under way
    void Offer(const std::vector<int>& pits);
    Routine TransferBalls(int pit);
    Routine CaptureOppositeHoleRoutine(int pit);
    void Sweep();  // what is left goes to its owner's store

    void OnFrame() override;

private:
    Routine SettleCo(float slowerThan);
    void PlaceSeeds();

    SeedField field_;
    std::array<Ref<Hole>, numHoles> holes_;
    std::array<Ref<Graphic>, mostSeeds> seeds_;
};

}  // namespace lumidor::mancala
