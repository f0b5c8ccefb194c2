// The score card: the upper section with the bonus on the left, the lower one on the right.
#pragma once
#include "games/party/five_dice/row.h"

namespace lumidor::five_dice {

class CardView : public Component {
public:
    static constexpr Vec2 size{1000, 923};

    std::function<void(Player, Score)> onCell = [](Player, Score) {};
    std::function<void(const char* message, SceneObject& label)> onHelp = [](const char*, SceneObject&) {};

    CardView();

    // What is written on the card, with the column of the side on turn marked. After a roll its open boxes
    // are offered.
    void Show(const YazyGameState& state, std::optional<Score> selected, bool showsPreviews);
    void FreezeTurn(const YazyGameState& state);  // while the dice roll
    void Clear(const YazyGameState& state);       // when a box is chosen

    RowElement& Cell(Player side, Score box) { return rows_[int(box)]->Cell(side); }
    YazyBonus& Bonus(Player side) { return *bonuses_[side == Player::BLUE]; }

private:
    SceneObject& AddLabel(SceneObject& row, const std::string& name, const char* tutorialMessage);
    void AddRow(SceneObject& row, Score box);
    void AddBonusRow(SceneObject& row);
    void SetupRowElementsAndPreviewFields(const YazyGameState& state, std::optional<Score> selected,
                                          bool showsPreviews);

    Ref<Row> rows_[numBoxes];  // by box
    Ref<YazyBonus> bonuses_[2];
};

}  // namespace lumidor::five_dice
