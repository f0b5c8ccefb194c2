/*
 * Keeps one tile object per occupied cell, in a flat array indexed by cell, and brings the scene
 * in step with a Board the caller has already changed. Show rebuilds everything and sets the row
 * count and pitch that slots and positions depend on, so it has to come first. Merges and falls
 * then create, move or destroy single tiles, while a chain's outlines and preview are redrawn
 * whole on every change.
 */
#include "games/numbers/merge_2248/board_view.h"

#include "framework/tween/anim_utils.h"
#include "games/numbers/shared/powers.h"

namespace lumidor::merge_2248 {
namespace {

constexpr float widestPitch = 196, roomHeight = 1176, tileShare = 0.88f, margin = 10;
constexpr float previewSize = 150;
constexpr float fallTimePerSq = 0.16f;

std::string NameOf(Vec2i cell)
{
    return "Tile" + std::to_string(cell.y * columns + cell.x);
}

}  // namespace

BoardView::BoardView()
    : underlay(object.Add("Underlay")),
      holder_(object.Add("Tiles")),
      topPreview_(object.Add("Preview", {.size = {previewSize, previewSize}, .active = false})),
      topBlock_(topPreview_.Add("Result", {.scale = 0.7f}).With<PowerTile>(164.f, 1))
{
    object.With<Shape>(Palette::well, 44.f);
    topPreview_.With<Shape>(Palette::card, 36.f, 8.f);
}

// Rows count downwards but y grows upwards. With 5 rows, row 0 lies 2 pitches above the centre and
// row 4 lies 2 below. Row -1 is valid too: it is where new tiles start.
Vec2 BoardView::PlaceOf(Vec2i cell) const
{
    return Vec2{cell.x - (columns - 1) / 2.f, (rows_ - 1) / 2.f - cell.y} * pitch_;
}

void BoardView::Show(const Board& board)
{
    rows_ = board.Rows();
    // The height limits the pitch only above 6 rows: 1176 / 6 is just 196, while 7 rows give 168.
    pitch_ = std::min(widestPitch, roomHeight / rows_);
    object.SetSize({columns * pitch_ + 2 * margin, rows_ * pitch_ + 2 * margin});
    topPreview_.SetAt({0, object.Size().y / 2 + previewSize / 2 + 24});
    holder_.DeleteAllChildren();
    tiles_.assign(columns * rows_, {});
    for (Vec2i cell : board.Tiles()) Create(board, cell);
    ShowChain(board, {});
}

PowerTile& BoardView::Create(const Board& board, Vec2i cell)
{
    auto& tile =
        holder_.Add(NameOf(cell), {.at = PlaceOf(cell)}).With<PowerTile>(pitch_ * tileShare, board[cell]);
    Slot(cell) = tile;
    UpdateHighestMarking(board, cell);
    return tile;
}

void BoardView::ShowChain(const Board& board, const Chain& chain)
{
    // Outlines are children of their tiles and may have gone with them, hence the check.
    for (auto& outline : std::exchange(outlines_, {}))
        if (outline) outline->Destroy();
    for (Vec2i cell : chain) {
        auto& tile = At(cell).object;
        auto& outline = tile.Add("Outline", {.at = {0, -4}, .size = tile.Size() + Vec2{14, 22}});
        outline.With<Shape>(Palette::ink, 34.f).outline = 8;
        outlines_.push_back(outline);
    }
    UpdateTopPreview(board, chain);
}

void BoardView::UpdateTopPreview(const Board& board, const Chain& chain)
{
    topPreview_.SetActive(chain.size() > 1);
    if (chain.size() > 1) topBlock_.SetPower(PowerReaching(board.GetNewTileValue(chain)));
}

void BoardView::ShowMerge(const Board& board, const Chain& chain)
{
    ShowChain(board, {});
    // Must come before Create, which puts the merged tile into the slot of the chain's last cell;
    // the other way round, Remove would destroy the new tile.
    Remove(chain, PowerTile::Effect::Clear);
    auto& merged = Create(board, chain.back());
    merged.Play(PowerTile::Effect::Merge);
    AnimUtils::QuickBulge(merged.object, {.timeMultiplier = 0.8f, .bulgeAmount = 1.3f});
}

void BoardView::Remove(const std::vector<Vec2i>& cells, PowerTile::Effect effect)
{
    for (Vec2i cell : cells) {
        At(cell).Play(effect);
        At(cell).object.Destroy();
    }
}

float BoardView::ShowFalls(const Board& board, const std::vector<Fall>& falls, float delay)
{
    int numNew[columns]{};
    float end = 0;
    for (auto [fromRow, to] : falls) {
        Vec2i from{to.x, fromRow.value_or(-1)};
        float start = 0, seconds = fallTimePerSq * (to.y - from.y);
        if (fromRow) {
            // Empties the old slot, so falls must list a column's lower tiles first, or a tile
            // still waiting to move would be overwritten.
            Slot(to) = std::exchange(Slot(from), {});
            // A new tile may take over the vacated cell and its name.
            At(to).object.name = NameOf(to);
        } else {
            // New tiles of a column all start from row -1, each 0.16 s after the one before, when
            // that one has moved down a row.
            start = delay + fallTimePerSq * numNew[to.x]++;
            auto& tile = Create(board, to).object;
            tile.SetAt(PlaceOf(from));
            tile.SetScale(0);
            GameTween::Scale(tile, 1, fallTimePerSq).SetDelay(start);
        }
        // The slot already belongs to the target cell; only the object is still on its way.
        GameTween::Move(At(to).object, PlaceOf(to), seconds)
            .SetLocalCoordinate()
            .SetCurve(Ease::Linear)
            .SetDelay(start);
        end = std::max(end, start + seconds);
    }
    return end;
}

void BoardView::UpdateHighestMarking(const Board& board, Vec2i cell)
{
    At(cell).MarkAsHighest(board.IsMarkedAsHighest(cell));
}

void BoardView::UpdateHighestMarkings(const Board& board)
{
    for (Vec2i cell : board.Tiles()) UpdateHighestMarking(board, cell);
}

}  // namespace lumidor::merge_2248
