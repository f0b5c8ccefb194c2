// One side's box on the card.
#pragma once
#include <functional>
#include <optional>

#include "gameframework/player.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::five_dice {

// Makes the object report presses, without a sound of its own.
void OnPress(SceneObject& object, std::function<void()> action);
Tint InkOf(Player side);
Particles& AddSparks(SceneObject& parent, Tint tint);  // they wait for Play

class RowElement : public Component {
public:
    enum class Look { Empty, Offered, Selected, Used };

    explicit RowElement(Player player);

    void Show(Look look, std::optional<int> number = {});
    void Sparkle() { selectEffect_.Play(); }

private:
    Player player_;
    Shape& background_;
    Text& numberText_;
    Particles& selectEffect_;
};

// How far one side's upper section is from the bonus.
class YazyBonus : public Component {
public:
    explicit YazyBonus(Player player);

    void Show(int upperSum);

private:
    Text& fillText_;
    SceneObject &fill_, &achieved_;
};

}  // namespace lumidor::five_dice
