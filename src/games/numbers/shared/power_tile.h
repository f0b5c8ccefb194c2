// A tile of any power of two, with the mark of the highest one and its effects.
#pragma once
#include "games/numbers/shared/number_tile.h"

namespace lumidor::numbers {

class PowerTile : public NumberTile {
public:
    enum class Effect { Land, Merge, Clear, Elimination, NewHigh };

    PowerTile(float size, int power);

    void SetPower(int power);
    int Power() const { return power_; }
    void MarkAsHighest(bool isHighest);
    void SetAlpha(float alpha);  // the label fades more slowly
    void Play(Effect effect);    // on an object of its own, which outlasts the tile

    static std::string Label(int power);  // "8192", "16K"

private:
    int power_ = 0;
    SceneObject& border_;
};

}  // namespace lumidor::numbers
