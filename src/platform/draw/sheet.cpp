#include "platform/draw/sheet.h"

#include <bit>

#include "platform/draw/font.h"
#include "platform/draw/pictures.h"

namespace lumidor {
namespace {

constexpr int smallestSide = 512, usualSide = 1024, largestSide = 4096;

// A picture that shrinks more loses details, so it is halved first. Tiny ones look crisper if that is late.
constexpr float sharpest[] = {1.5f, 1.5f, 2};

// Rounded up to one of four heights between two powers of two, so that few shelves serve all pictures.
int ShelfHeightFor(int height)
{
    int step = std::max(4, int(std::bit_floor(unsigned(height))) / 4);
    return (height + step - 1) / step * step;
}

}  // namespace

Rect Sheet::PlaceOf(const Picture& picture, float shrinks)
{
    int halvings = 0;
    for (; halvings + 1 < sizes && shrinks > sharpest[halvings]; ++halvings) shrinks /= 2;
    Rect& place = pictures_[&picture][halvings];
    if (place == Rect{}) {
        float scale = 1 / float(1 << halvings);
        place =
            Settle({&picture, nullptr, halvings, picture.CellWidth(halvings), picture.CellHeight(halvings)},
                   Vec2{float(picture.columns), float(picture.rows)} * scale, Picture::edge);
    }
    return place;
}

Rect Sheet::PlaceOf(const Glyph& glyph)
{
    auto number = std::size_t(glyph.number);
    if (number >= glyphs_.size()) glyphs_.resize(number + 1);
    Rect& place = glyphs_[number];
    if (place == Rect{})
        place = Settle({nullptr, &glyph, 0, glyph.CellWidth(), glyph.CellHeight()},
                       {float(glyph.columns), float(glyph.rows)}, Glyph::edge);
    return place;
}

void Sheet::Renew(const Picture& picture)
{
    for (auto& cell : cells_)
        if (cell.picture == &picture) arrivals.push_back(cell);
}

void Sheet::Refresh()
{
    if (changes_ == Pictures::Changes() && !full_) return;
    if (!full_) side_ = std::min(side_, usualSide);  // the game that needed more may be gone
    changes_ = Pictures::Changes();
    full_ = false;
    shelves_.clear();
    cells_.clear();
    arrivals.clear();
    pictures_.clear();
    glyphs_.clear();
}

Rect Sheet::Settle(Cell cell, Vec2 size, float around)
{
    while (!FindRoom(cell)) {
        if (side_ == largestSide) {
            full_ = true;
            return {};  // the frame is drawn again, on an empty sheet
        }
        side_ = std::max(smallestSide, side_ * 2);
        arrivals = cells_;
    }
    cells_.push_back(cell);
    arrivals.push_back(cell);
    Vec2 corner{float(cell.x) + around, float(cell.y) + around};
    return {{corner.x, corner.y + size.y}, {corner.x + size.x, corner.y}};
}

// Cells of like height stand on a shelf side by side; on any shelf once there is no room for another.
bool Sheet::FindRoom(Cell& cell)
{
    int height = ShelfHeightFor(cell.height);
    if (cell.width > side_) return false;
    if (PutOnShelf(cell, height * 5 / 4)) return true;
    return OpenShelf(height) ? PutOnShelf(cell, height) : PutOnShelf(cell, side_);
}

bool Sheet::PutOnShelf(Cell& cell, int highestShelf)
{
    for (auto& shelf : shelves_) {
        if (shelf.height < cell.height || shelf.height > highestShelf || shelf.filled + cell.width > side_)
            continue;
        cell.x = shelf.filled;
        cell.y = shelf.y;
        shelf.filled += cell.width;
        return true;
    }
    return false;
}

bool Sheet::OpenShelf(int height)
{
    int top = shelves_.empty() ? 0 : shelves_.back().y + shelves_.back().height;
    if (top + height > side_) return false;
    shelves_.push_back({top, height, 0});
    return true;
}

}  // namespace lumidor
