// A tile of any power of two, with the mark of the highest one and its effects.
#pragma once
#include "games/numbers/shared/number_tile.h"

namespace lumidor {

class PowerTile : public NumberTile {
public:
    enum class Effect { Land, Merge, Clear, NewHigh };

    PowerTile(float size, int power);

    void SetPower(int power);
    int Power() const { return power_; }
    void MarkAsHighest(bool isHighest);
    void Play(Effect effect);  // beside the tile, so it outlasts it

    static std::string Label(int power);  // "8192", "16K"

private:
    int power_ = 0;
    SceneObject& border_;
};

}  // namespace lumidor
