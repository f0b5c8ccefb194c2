/*
 * Draws the grid with its origin in the middle and y pointing up, and keeps in shown_ a copy of
 * the discs on the screen. Show rebuilds them from a board and Drop adds one that starts above the
 * grid; both go through AddPin, which reads the resting place from the heights in shown_. The
 * floating disc, the highlighted column and the marked landing place follow the finger through
 * HoldFloatingPiece.
 */
#include "games/board/four_in_a_row/board_view.h"

#include "games/board/shared/board_look.h"
#include "platform/scene/object.h"

namespace lumidor::four_in_a_row {
namespace {

constexpr int columns = Connect4Board::Columns, rows = Connect4Board::Rows;
constexpr Vec2 gridSize{columns * pitch, rows*pitch}, panelSize = gridSize + Vec2{48, 48};
constexpr float panelRadius = 52, pieceStartPosition = gridSize.y / 2 + 116;
constexpr float highlightTime = 0.5f, lineWidth = 0.2f * pitch;

constexpr Tint frame = Palette::Pair(0xF2C873, 0x4C5272);
constexpr Tint hole = Palette::Pair(0xFFF8E8, 0x1B1D29), rim = Palette::Pair(0xCFA04A, 0x11131B);
constexpr Tint highlight{Color{0, 0, 0, 0.18f}, Color{1, 1, 1, 0.18f}};

}  // namespace

// Column 3 lies at x = 0; row 0 is 2.5 pitches above the middle and row 5 as far below it.
Vec2 BoardView::PlaceOf(Vec2i cell)
{
    return Vec2{cell.x - (columns - 1) / 2.f, (rows - 1) / 2.f - cell.y} * pitch;
}

Rect BoardView::AreaOf(int column)
{
    float x = PlaceOf({column, 0}).x, outer = pitch / 2 + 40;
    return {{x - (column == 0 ? outer : pitch / 2), -panelSize.y / 2 - pitch},
            {x + (column == columns - 1 ? outer : pitch / 2), pieceStartPosition + pitch / 2}};
}

std::optional<int> BoardView::ColumnAt(Vec2 point)
{
    if (!Rect{AreaOf(0).min, AreaOf(columns - 1).max}.Contains(point)) return {};
    float column = std::nearbyint(point.x / pitch + (columns - 1) / 2.f);  // half way to the even one
    // The outer columns reach 40 further to the side, where the rounding can give a column outside
    // the grid, such as -1 left of column 0; this brings it back.
    return std::clamp(int(column), 0, columns - 1);
}

BoardView::BoardView()
{
    BuildGrid();
    for (int column = 0; column < columns; ++column) {
        auto& bar = object.Add("Highlight",
                               {.at = {PlaceOf({column, 0}).x, 0}, .size = {pitch - 6, gridSize.y + 16}});
        highlights_[column] = bar.With<Shape>(highlight, 64.f);
        highlights_[column]->alpha = 0;
    }
    landingPlace_ = object.Add("LandingPlace", {.active = false}).With<Image>(PictureOf(Player::RED));
    landingPlace_->alpha = 0.4f;

    floatingPiece_ =
        object.Add("FloatingPiece", {.at = {0, pieceStartPosition}, .size = {136, 138}, .active = false});
    floatingPiece_->With<Shape>(Palette::white, 68.f, 8.f).edgeTint = Color{0, 0, 0, 0.15f};
    floatingDisc_ = floatingPiece_->Add("Disc").With<Image>(PictureOf(Player::RED));
}

// The discs fall between the back wall and a front with holes.
void BoardView::BuildGrid()
{
    board::MakePanel(object, panelSize, panelRadius);
    auto& back = object.Add("Back", {.size = gridSize});
    back.With<Shape>(rim, 0.f);
    pins_ = object.Add("Pins");
    auto& front = object.Add("Front", {.size = panelSize});
    front.With<Shape>(frame, panelRadius).outline = 28;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            Vec2 at = PlaceOf({column, row});
            back.Add("Hole", {.at = at - Vec2{0, 5}, .size = {112, 112}}).With<Shape>(hole, 56.f);
            front.Add("Cell", {.at = at}).With<Image>("four_in_a_row/cell", frame);
        }
}

void BoardView::Show(const Connect4Board& board)
{
    // Has to be emptied before the discs are added, since AddPin stacks on what it holds.
    shown_ = {};
    pins_->DeleteAllChildren();
    ResetWinnerLine();
    ShowFloatingPiece({});
    for (int column = 0; column < columns; ++column)
        for (int height = 0; height < board.Height(column); ++height) {
            Vec2i cell = Connect4Board::CellAt(column, height);
            // Going from the bottom up, AddPin finds this same cell as the resting place, so the
            // disc is already there and is switched off.
            AddPin(*board.At(cell), column, PlaceOf(cell).y).SetEnabled(false);
        }
}

Connect4Pin& BoardView::AddPin(Player player, int column, float y)
{
    // Read before DropCoin, which raises the height; afterwards it would be one cell too high.
    Vec2 rest = PlaceOf(Connect4Board::CellAt(column, shown_.Height(column)));
    shown_.DropCoin(player, column);
    return pins_->Add("Pin", {.at = {rest.x, y}}).With<Connect4Pin>(player, rest.y);
}

Connect4Pin& BoardView::Drop(Player player, int column)
{
    ShowFloatingPiece({});
    return AddPin(player, column, pieceStartPosition);
}

void BoardView::ShowWinnerLine(const Connect4Board& won)
{
    auto [first, last] = won.ReturnWinnerPins().value();
    Vec2 from = PlaceOf(first), way = PlaceOf(last) - from;
    // The bar lies along x while WinningRotation counts from straight down, hence the 90 less: a
    // row gives 0, a column -90. Four in a row measure 3 pitches between the outer centres and 3.4
    // with the ends added.
    winnerLine_ = object.Add("WinnerLine", {.at = from + way / 2,
                                            .size = {way.Length() + 2 * lineWidth, lineWidth},
                                            .turn = won.WinningRotation() - 90.f});
    auto& line = winnerLine_->With<Shape>(Palette::white, lineWidth / 2);
    line.shadow = 16;
    line.shadowAlpha = 0.3f;
    GameTween::ScaleX(winnerLine_, 1, 0.25f).SetFrom(0).SetCurve(Ease::BackOut);
}

void BoardView::ResetWinnerLine()
{
    if (winnerLine_) winnerLine_->Destroy();
}

void BoardView::PlayWipeAnimation()
{
    for (auto* pin : pins_->FindAll<Connect4Pin>()) pin->FallThrough();
}

void BoardView::ShowFloatingPiece(std::optional<Player> player)
{
    ResetFloatingPiece();
    if (player && !floatingPiece_->IsActiveSelf()) board::PopIn(*floatingPiece_);
    floatingPiece_->SetActive(player.has_value());
    if (player) floatingDisc_->picture = landingPlace_->picture = PictureOf(*player);
}

void BoardView::HoldFloatingPiece(std::optional<Vec2> finger)
{
    auto column = finger ? ColumnAt(*finger) : std::nullopt;
    float furthest = PlaceOf({columns - 1, 0}).x;
    // The disc follows the finger but stops over the middle of the outer columns, and without a
    // column under the finger it waits at x = 0.
    floatingPiece_->SetAt({column ? std::clamp(finger->x, -furthest, furthest) : 0, pieceStartPosition});
    HighlightColumn(column);
}

void BoardView::HighlightColumn(std::optional<int> column)
{
    // The landing place does not go out of date behind this return: Show and Drop both clear the
    // highlight, so the next finger works it out afresh from the new heights.
    if (column == highlightedColumn_) return;
    // Moving from column 2 to 3, the loop fades 2 out and 3 in.
    for (auto changed : {std::exchange(highlightedColumn_, column), column}) {
        if (!changed) continue;
        auto& bar = *highlights_[*changed];
        GameTween::Cancel(bar);
        GameTween::Alpha(bar, changed == column ? 0.5f : 0, highlightTime).SetCurve(Ease::OutCubic);
    }
    // A full column still lights up but marks no landing place.
    landingPlace_->object.SetActive(column && shown_.ColumnFree(*column));
    if (column) landingPlace_->object.SetAt(PlaceOf(Connect4Board::CellAt(*column, shown_.Height(*column))));
}

}  // namespace lumidor::four_in_a_row
