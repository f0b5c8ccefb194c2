// The table on the screen, with its balls.
#pragma once
#include "games/arcade/pool/billiard_view.h"

namespace lumidor::pool {

// Shows in the colour of a ball that it has dropped here.
class BilliardPocket : public Component {
public:
    void Play(BilliardType type);
};

class TableView : public Component {
public:
    explicit TableView(bool use3DMakeup);  // built below its object, in table units

    void Show(const Table& table);    // with every ball whole and in its place
    void RollOn(const Table& table);  // the balls roll on to where they are now
    void BilliardInPocket(int billiard, int pocket);
    void BringBack(int billiard, Vec2 position);
    bool IsBilliardTweening() const;

private:
    void BuildTable();

    bool use3DMakeup_;
    std::vector<Ref<BilliardPocket>> pockets_;  // as on the table
    Ref<SceneObject> billiardsContainer_;
    std::vector<Ref<BilliardView>> billiards_;  // as on the table
};

}  // namespace lumidor::pool
