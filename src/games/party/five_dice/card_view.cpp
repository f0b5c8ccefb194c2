#include "games/party/five_dice/card_view.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/die.h"
#include "ui/localized_text.h"

namespace lumidor::five_dice {
namespace {

constexpr int rowsPerHalf = 7;
constexpr float halfWidth = 490, rowHeight = 127, labelX = -140;
constexpr Vec2 cellSize{130, 111}, labelSize{190, 111};

constexpr const char *upperHelp = "Scores the sum of the dice that show this face.",
                     *bonusHelp = "Reach 63 points in the six boxes above to earn 35 more.";
// By box, from EQUAL3 on.
constexpr struct {
    const char *label, *help;
} lowerRows[] = {{"3 alike", "Three dice with the same face: scores the sum of all five."},
                 {"4 alike", "Four dice with the same face: scores the sum of all five."},
                 {"Full house", "Three of one face and two of another: 25 points."},
                 {"Run of 5", "Five faces in a row: 40 points."},
                 {"5 alike", "Five dice with the same face: 50 points."},
                 {"Run of 4", "Four faces in a row: 30 points."},
                 {"Chance", "Any dice: scores the sum of all five."}};

Place PlaceOfCell(Player side)
{
    return {.at = {side == Player::RED ? 24.f : 162.f, 0}, .size = cellSize};
}

}  // namespace

CardView::CardView()
{
    auto addHalf = [this](const char* name, float side) -> SceneObject& {
        auto& half =
            object.Add(name, {.at = {side * (size.x - halfWidth) / 2, 0}, .size = {halfWidth, size.y}});
        half.With<Shape>(Palette::card, 44.f, 10.f);
        return half;
    };
    auto addRow = [](SceneObject& half) -> SceneObject& {
        return half.Add("Row", {.at = {0, (rowsPerHalf / 2 - int(half.Children().size())) * rowHeight}});
    };
    auto &upper = addHalf("Upper", -1), &lower = addHalf("Lower", 1);
    for (Score box : rowOrder) AddRow(addRow(IsLHS(box) ? upper : lower), box);
    AddBonusRow(addRow(upper));
}

SceneObject& CardView::AddLabel(SceneObject& row, const std::string& name, const char* help)
{
    auto& label = row.Add("Help" + name, {.at = {labelX, 0}, .size = labelSize});
    label.With<Shape>(Palette::card, 24.f);
    OnPress(label, [this, help, &label] { onHelp(help, label); });
    return label;
}

void CardView::AddRow(SceneObject& row, Score box)
{
    if (IsLHS(box)) {
        auto& icon = AddLabel(row, EnumName(box), upperHelp).Add("Face", {.at = {-9, 0}, .size = {72, 72}});
        auto& die = icon.With<Die>(Palette::ink, Palette::card);
        die.edge = 0;
        die.Show(FaceOf(box));
    } else {
        auto& texts = lowerRows[int(box) - int(Score::EQUAL3)];
        TextStyle style{
            .size = 33, .weight = Weight::Bold, .align = Align::Left, .wraps = true, .lineHeight = 1.1f};
        AddLabel(row, EnumName(box), texts.help)
            .Add("Text", {.at = {8, 0}, .size = {178, labelSize.y}})
            .With<LocalizedRichText>(texts.label, style);
    }
    for (Player side : sides) {
        auto& cell = row.Add(Format("{0}_{1}", side, box), PlaceOfCell(side));
        cells_[side == Player::BLUE][int(box)] = cell.With<RowElement>(side);
        OnPress(cell, [this, side, box] { onCell(side, box); });
    }
}

void CardView::AddBonusRow(SceneObject& row)
{
    AddLabel(row, "Bonus", bonusHelp)
        .Add("Text", {.at = {-9, 0}, .size = {150, 60}})
        .With<Text>(Format("+{0}", bonusAmount), TextStyle{.size = 44, .weight = Weight::Bold});
    for (Player side : sides)
        bonuses_[side == Player::BLUE] = row.Add("BonusBar", PlaceOfCell(side)).With<YazyBonus>(side);
}

void CardView::SetupTurn(const YazyGameState& state)
{
    using enum RowElement::Look;
    for (Player side : sides) {
        auto& column = state.ColumnOf(side);
        bool isOnTurn = side == state.currentPlayer;
        auto open = isOnTurn ? TurnActive : Inactive, filled = isOnTurn ? TurnActiveFilled : InactiveFilled;
        Bonus(side).UpdateBonus(column.UpperSum());
        for (Score box : rowOrder) Cell(side, box).Show(column[box] ? filled : open, column[box]);
    }
}

void CardView::Show(const YazyGameState& state, std::optional<Score> selected, bool showsPreviews)
{
    using enum RowElement::Look;
    SetupTurn(state);
    if (!state.HasRolledOnTurn()) return;
    auto scores = GetScores(*state.rolledDices);
    for (Score box : state.ColumnOf(state.currentPlayer).OpenBoxes()) {
        std::optional<int> previewScore;
        if (box == selected || showsPreviews) previewScore = scores[int(box)];
        Cell(state.currentPlayer, box).Show(box == selected ? Selected : Active, previewScore);
    }
}

}  // namespace lumidor::five_dice
