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

    // What is written on the card, with the column of the side on turn marked. Nothing can be chosen.
    void SetupTurn(const YazyGameState& state);
    // The same, and after a roll the open boxes of the side on turn are offered.
    void Show(const YazyGameState& state, std::optional<Score> selected, bool showsPreviews);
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
