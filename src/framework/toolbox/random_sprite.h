// Components that change the picture of their object's Image: at random, in turn, or as a rolling die.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "platform/scene/component.h"

namespace lumidor {

class RandomSpriteCasuale : public Component {
public:
    std::vector<std::string> listaSprite;
    bool onStart = false, onEnable = false;  // when it changes by itself; with both, never
    std::optional<int> indiceIniziale;       // the first picture; a random one when none is set
    bool ciclo = false;                      // then one after the other, instead of at random
    int indiceAttuale = 0;

    explicit RandomSpriteCasuale(std::vector<std::string> pictures) : listaSprite(std::move(pictures)) {}
    void CambiaSprite();
    void Cambia(int index);
    void OnStart() override;
    void OnActivated() override;

private:
    int cambiEffettuati_ = 0;
};

class DiceUIBehavior : public Component {
public:
    std::array<std::string, 6> faces;  // pictures
    int diceNumber = 0;                // the face that is shown, 0 to 5
    bool animateDiceRoll = false;
    float rollDiceSpeed = 0;  // seconds between two faces while it rolls

    explicit DiceUIBehavior(std::array<std::string, 6> faces) : faces(std::move(faces)) {}
    void OnFrame() override;

private:
    void RollDice();
    float timer_ = 0;
};

}  // namespace lumidor
