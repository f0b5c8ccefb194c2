// One side's box on the card.
#pragma once
#include <functional>
#include <optional>

#include "gameframework/player.h"
#include "games/party/five_dice/scoring.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/scene/object.h"

namespace lumidor::five_dice {

// Makes the object report presses, without a sound of its own.
void OnPress(SceneObject& object, std::function<void()> action);
Tint InkOf(Player side);
Particles& AddSparks(SceneObject& parent, Tint tint, float scale = 1);  // they wait for Play

class RowElement : public Component {
public:
    explicit RowElement(Player player);

    void SetFocus(Player currentPlayer, std::optional<int> points);  // no points while the box is open
    void SetPreviewValue(std::optional<int> previewScore) { Show(Look::Active, previewScore); }
    void Select(int previewScore) { Show(Look::Selected, previewScore); }
    void SetValue(int points) { Show(Look::TurnActiveFilled, points); }
    // These two withdraw the offer of an open box: for a roll, and for the rest of the turn.
    void FreezeTurn() { Show(Look::TurnActive, {}); }
    void Clear() { Show(Look::Inactive, {}); }
    void Sparkle() { selectEffect_.Play(); }

private:
    enum class Look {
        Inactive,  // open, of the side that waits
        InactiveFilled,
        TurnActive,  // open, of the side on turn
        TurnActiveFilled,
        Active,  // may be chosen now
        Selected,
    };

    void Show(Look look, std::optional<int> number);

    Player player_;
    Shape& background_;
    Text& numberText_;
    Particles& selectEffect_;
};

// How far one side's upper section is from the bonus.
class YazyBonus : public Component {
public:
    explicit YazyBonus(Player player);

    void UpdateBonus(int upperSum);  // at once
    // Counts the points of an upper box up, under sparks.
    void TryFillingImageOnScore(Score score, int value, float duration);
    void ShowAchieved() { achieved_.SetActive(true); }

private:
    void FillText();

    Text& fillText_;
    SceneObject &fillImage_, &achieved_;
    Particles& bonusParticles_;
    int currentScore_ = 0;  // up to the points for the bonus
};

}  // namespace lumidor::five_dice
