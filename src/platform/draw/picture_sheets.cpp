/*
 * Gives each picture a place on a shared sheet when it is first asked for, and remembers it by the
 * picture's address. Fit looks for room on the shelves of a sheet, and a new sheet is added when
 * none has any. Each new place is also noted as an arrival, for the copying that is done
 * elsewhere.
 */
#include "platform/draw/picture_sheets.h"

#include "platform/draw/pictures.h"

namespace lumidor {
namespace {

constexpr int firstSheet = 1024, laterSheet = 2048;  // pixels; most screens need only the first

}  // namespace

const PictureSheets::Seat& PictureSheets::SeatOf(const Picture& picture)
{
    // Picture addresses may be void after a change, so seats and pending copies go, and the sheets
    // are filled anew at their old sizes. References from earlier calls end here.
    if (changes_ != Pictures::Changes()) {
        changes_ = Pictures::Changes();
        seats_.clear();
        arrivals.clear();
        for (auto& sheet : sheets) sheet = {sheet.width, sheet.height, {}, 0};
    }
    if (auto seat = seats_.find(&picture); seat != seats_.end()) return seat->second;

    int width = picture.CellWidth(), height = picture.CellHeight(), x = 0, y = 0;
    std::size_t sheet = 0;
    while (sheet < sheets.size() && !Fit(sheets[sheet], width, height, x, y)) ++sheet;
    if (sheet == sheets.size()) {
        int side = sheets.empty() ? firstSheet : laterSheet;
        // At least as large as the cell, so the Fit below can't fail.
        sheets.push_back({std::max(side, width), std::max(side, height), {}, 0});
        Fit(sheets.back(), width, height, x, y);
    }
    arrivals.push_back({&picture, int(sheet), x, y});

    Vec2 all{float(sheets[sheet].width), float(sheets[sheet].height)};
    Vec2 corner{float(x + Picture::edge), float(y + Picture::edge)};
    Vec2 end = corner + Vec2{float(picture.columns), float(picture.rows)};
    // Here y counts from the top, so the lower left has the larger one: 30 rows in a cell at y 0
    // run from 2 to 32 pixels.
    Seat seat{int(sheet), {Vec2{corner.x, end.y} / all, Vec2{end.x, corner.y} / all}};
    return seats_.emplace(&picture, seat).first->second;
}

// Pictures of like height stand on a shelf side by side.
bool PictureSheets::Fit(Sheet& sheet, int width, int height, int& x, int& y)
{
    for (auto& shelf : sheet.shelves) {
        // A shelf 40 high takes heights from 30 to 40.
        if (height > shelf.height || height < shelf.height * 3 / 4 || shelf.filled + width > sheet.width)
            continue;
        x = shelf.filled;
        y = shelf.y;
        shelf.filled += width;
        return true;
    }
    if (sheet.filled + height > sheet.height || width > sheet.width) return false;
    x = 0;
    y = sheet.filled;
    sheet.shelves.push_back({y, height, width});
    sheet.filled += height;
    return true;
}

}  // namespace lumidor
