/*
 * Lays out the score card in two halves of seven rows and fills it from the game state. Presses on
 * a label or a cell go out through onHelp and onCell, and the selected box comes in with each call
 * to Show. Show first sets up all rows and both bonuses, then lays the points for the rolled dice
 * over the open boxes of the current player. FreezeTurn and Clear act on the same open boxes.
 */
#include "games/party/five_dice/card_view.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/die.h"
#include "ui/localized_text.h"

namespace lumidor::five_dice {
namespace {

constexpr int rowsPerHalf = 7;
constexpr float halfWidth = 490, rowHeight = 127, labelX = -140;
constexpr Vec2 labelSize{190, 111};

// The bonus text spells out 63 and 35, while the label is formatted from bonusAmount, so new rules
// need a change in both.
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

}  // namespace

CardView::CardView()
{
    auto addHalf = [this](const char* name, float side) -> SceneObject& {
        // Pushes each half to its outer edge, with side as the sign. What the card is wider than
        // two halves becomes the gap between them.
        auto& half =
            object.Add(name, {.at = {side * (size.x - halfWidth) / 2, 0}, .size = {halfWidth, size.y}});
        half.With<Shape>(Palette::card, 44.f, 10.f);
        return half;
    };
    auto addRow = [](SceneObject& half) -> SceneObject& {
        // The number of children decides the place: the first row goes to 3 * 127 = 381, the
        // fourth to 0, the seventh to -381. Any other child added to a half would push the rows
        // down.
        return half.Add("Row", {.at = {0, (rowsPerHalf / 2 - int(half.Children().size())) * rowHeight}});
    };
    auto &upper = addHalf("Upper", -1), &lower = addHalf("Lower", 1);
    for (Score box : rowOrder) AddRow(addRow(IsLHS(box) ? upper : lower), box);
    // Comes after the boxes, so that it lands in the seventh place under the six upper ones.
    AddBonusRow(addRow(upper));
}

SceneObject& CardView::AddLabel(SceneObject& row, const std::string& name, const char* tutorialMessage)
{
    auto& label = row.Add("Help" + name, {.at = {labelX, 0}, .size = labelSize});
    label.With<Shape>(Palette::card, 24.f);
    // Keeps only the pointer to the message, so the text has to outlive the card, as the constants
    // above do.
    OnPress(label, [this, tutorialMessage, &label] { onHelp(tutorialMessage, label); });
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
        // The table follows the order of the enum, not the order of the rows on the card. A box
        // moved in the enum needs its texts moved too.
        auto& texts = lowerRows[int(box) - int(Score::EQUAL3)];
        TextStyle style{
            .size = 33, .weight = Weight::Bold, .align = Align::Left, .wraps = true, .lineHeight = 1.1f};
        AddLabel(row, EnumName(box), texts.help)
            .Add("Text", {.at = {8, 0}, .size = {178, labelSize.y}})
            .With<LocalizedRichText>(texts.label, style);
    }
    rows_[int(box)] = row.With<Row>(box);
    // The cells of both sides report presses, so the receiver has to decide whose turn it is.
    for (Player side : sides) OnPress(Cell(side, box).object, [this, side, box] { onCell(side, box); });
}

void CardView::AddBonusRow(SceneObject& row)
{
    AddLabel(row, "Bonus", bonusHelp)
        .Add("Text", {.at = {-9, 0}, .size = {150, 60}})
        .With<Text>(Format("+{0}", bonusAmount), TextStyle{.size = 44, .weight = Weight::Bold});
    for (Player side : sides)
        bonuses_[side == Player::BLUE] = row.Add("BonusBar", PlaceOfCell(side)).With<YazyBonus>(side);
}

void CardView::Show(const YazyGameState& state, std::optional<Score> selected, bool showsPreviews)
{
    for (auto& row : rows_) row->SetupTurn(state);
    for (Player side : sides) Bonus(side).UpdateBonus(state.ColumnOf(side).UpperSum());
    // Previews go on top of rows that are already set up, so this comes last. The check also
    // guards the dice, which are dereferenced without another test.
    if (state.HasRolledOnTurn()) SetupRowElementsAndPreviewFields(state, selected, showsPreviews);
}

void CardView::SetupRowElementsAndPreviewFields(const YazyGameState& state, std::optional<Score> selected,
                                                bool showsPreviews)
{
    auto scores = GetScores(*state.rolledDices);
    // Boxes that are already filled keep their points, and so does the whole column of the other
    // side.
    for (Score box : state.ColumnOf(state.currentPlayer).OpenBoxes())
        rows_[int(box)]->SetPreviewScore(scores[int(box)], state.currentPlayer, box == selected,
                                         showsPreviews);
}

void CardView::FreezeTurn(const YazyGameState& state)
{
    // The cells are those of the current player in the given state. After the turn has passed on,
    // the same call would reach the other side's cells.
    for (Score box : state.ColumnOf(state.currentPlayer).OpenBoxes())
        Cell(state.currentPlayer, box).FreezeTurn();
}

void CardView::Clear(const YazyGameState& state)
{
    // A box that was just filled is no longer open, so its points stay.
    for (Score box : state.ColumnOf(state.currentPlayer).OpenBoxes()) Cell(state.currentPlayer, box).Clear();
}

}  // namespace lumidor::five_dice
