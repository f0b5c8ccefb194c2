// The tray with the three stacks of the hand, and the carrier for a stack that is grabbed from the board.
#pragma once
#include "games/sorting/hexagon_sort/tile.h"
#include "platform/scene/object.h"

namespace lumidor::hexagon_sort {

class HandView : public Component {
public:
    HandView();

    void CreateHand(const std::vector<Pieces>& hand);
    void DoHandEnterAnimation();                  // the stacks slide in from the right, one after the other
    std::optional<int> SlotAt(Vec3 world) const;  // only one with pieces

    // One stack at a time is lifted, carried above everything, and put down.
    void OnHandSelected(int slot);
    void CopyStack(const Pieces& pieces);  // into the carrier, which is then lifted
    void CarryTo(Vec3 world, float worldScale);
    Vec3 CarriedTo() const { return handSelected->object.Position(); }
    void OnHandDeselected(bool wasPlaced);

private:
    Routine EnterCo();
    Routine DoEnterAnimation(int slot);
    HexagonSortTile& AddTile(std::string name, const Place& place, const HexagonSortStack& stack);
    void Hold(HexagonSortTile& tile);

    Projection view_;
    Ref<SceneObject> handContainer;
    std::vector<Ref<HexagonSortTile>> slots_;
    Ref<HexagonSortTile> grabHand, handSelected;
    RoutineHandle entering_;
};

}  // namespace lumidor::hexagon_sort
