// Drops fruits at random, and keeps the books that merging must not upset.
#pragma once
#include "games/arcade/fruit_merge/jar.h"
#include "games/arcade/fruit_merge/pile.h"
#include "games/arcade/fruit_merge/variants.h"

namespace lumidor::fruit_merge {

class RandomDrops : public Component {
public:
    Pile& pile = object.With<Pile>();

    RandomDrops()
    {
        pile.Build(Variants().ApplyAbSettings(Difficulty::Medium));
        pile.onMerge = [this](const Merge& merge) {
            if (!merge.made) dropped_ -= Sums{2 << watermelon, 2 * worth.back() + 134};
        };
    }
    void OnPhysicsStep() override { pile.Step(false); }

    void Drop()
    {
        auto& fruit = pile.CreateRandomFruit({});
        fruit.object.SetAt(fruit.ClampedPos({random_.Float(jar::minX, jar::maxX), 8}));
        dropped_.Add(fruit.index);
        pile.Drop(fruit);
        ++pile.numMoves;
    }
    bool BooksBalance() const
    {
        Sums lying;
        for (auto& fruit : pile.allBalls) lying.Add(fruit->index);
        return lying.blueberries == dropped_.blueberries && pile.score == lying.points - dropped_.points;
    }
    // To the eye. A small fruit may go on turning in a gap for a while.
    bool LiesStill() const
    {
        return std::ranges::all_of(pile.allBalls,
                                   [](auto& fruit) { return fruit->Velocity().Length() < 0.05f; });
    }
    // How far the worst fruit reaches into a wall or the floor.
    float DeepestInWall() const
    {
        float deepest = 0;
        for (auto& fruit : pile.allBalls)
            deepest = std::max(deepest, Distance(fruit->Pos(), fruit->ClampedPos(fruit->Pos())));
        return deepest;
    }

private:
    // All the points of making a kind from blueberries.
    static constexpr std::array worth{0, 1, 5, 16, 43, 104, 234, 505, 1060, 2186, 4472};
    struct Sums {
        int blueberries = 0, points = 0;
        void Add(int kind) { *this = {blueberries + (1 << kind), points + worth[kind]}; }
        void operator-=(Sums gone) { *this = {blueberries - gone.blueberries, points - gone.points}; }
    };

    Sums dropped_;
    Random random_{Random::Current().Bits()};
};

}  // namespace lumidor::fruit_merge
