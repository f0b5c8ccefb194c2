// Draws SVG pictures into one atlas for the app: make_atlas ATLAS PICTURE.svg...
//
// A picture is named after its path below art/: src/ui/art/cards/heart.svg is "cards/heart".
// The menu's tiles are named after their game: sudoku/tile.svg is "tiles/sudoku", and
// spider/tile_one_deck.svg "tiles/spider_one_deck".
#include <librsvg/rsvg.h>

#include <filesystem>
#include <iostream>
#include <set>

#include "asset_writer.h"
#include "packing.h"

namespace {

constexpr int largest = 4096;  // what every graphics driver takes

using Pixels = std::vector<std::uint32_t>;  // premultiplied RGBA

struct Picture {
    std::string name;
    double width, height;  // canvas pixels
    // Size in the atlas: the canvas size times Scale, rounded, and at least 1.
    int columns = 0, rows = 0;
    // Row by row without padding, columns * rows of them.
    Pixels pixels;
};

// Finds the first "/art/" with both its slashes, so a path that starts with "art/" doesn't count
// as below it. The case of the tiles has to come first, because a file outside art/ fails the
// check after it.
std::string NameOf(const std::string& path)
{
    constexpr std::string_view folder = "/art/";
    auto start = path.find(folder);
    std::filesystem::path file = path;
    if (std::string stem = file.stem(); start == path.npos && stem.starts_with("tile"))
        return "tiles/" + file.parent_path().filename().string() + stem.substr(4);
    if (start == path.npos || !path.ends_with(".svg"))
        throw std::runtime_error("not an .svg file below art/");
    start += folder.size();
    // "src/ui/art/cards/heart.svg" has 26 characters and "/art/" at 6, so start is 11 and 26 - 11
    // - 4 = 11 characters remain: "cards/heart".
    return path.substr(start, path.size() - start - 4);
}

// Pixels of the atlas to one of the canvas. Icons get more: popups show them at twice their size.
double Scale(const Picture& picture)
{
    constexpr double icon = 60;
    // The longer side decides for both: 60 x 20 is doubled to 120 x 40, while 90 x 30 grows by a
    // third to 120 x 40.
    return std::max(picture.width, picture.height) <= icon ? 2 : 4.0 / 3;
}

// Cairo keeps blue in the lowest byte, the app red.
std::uint32_t SwapRedAndBlue(std::uint32_t pixel)
{
    // Alpha and green stay where they are: 0x80112233 becomes 0x80332211.
    return (pixel & 0xff00ff00) | (pixel & 0xff) << 16 | (pixel >> 16 & 0xff);
}

Picture Draw(const std::string& path)
{
    GError* error = nullptr;
    auto* drawing = rsvg_handle_new_from_file(path.c_str(), &error);
    if (!drawing) throw std::runtime_error(error->message);
    Picture picture{NameOf(path), 0, 0};
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing, &picture.width, &picture.height))
        throw std::runtime_error("has no width and height in pixels");
    picture.columns = std::max(1, int(std::lround(picture.width * Scale(picture))));
    picture.rows = std::max(1, int(std::lround(picture.height * Scale(picture))));

    auto* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.columns, picture.rows);
    auto* cairo = cairo_create(surface);
    // Takes the rounded size rather than Scale, so that the drawing reaches exactly to the last
    // column: a width of 50.3 gives 101 columns and a factor of 101 / 50.3.
    cairo_scale(cairo, picture.columns / picture.width, picture.rows / picture.height);
    RsvgRectangle whole{0, 0, picture.width, picture.height};
    if (!rsvg_handle_render_document(drawing, cairo, &whole, &error))
        throw std::runtime_error(error->message);
    // Cairo may hold drawing back until it is flushed, so this must come before the pixels are
    // read directly.
    cairo_surface_flush(surface);
    auto* row = cairo_image_surface_get_data(surface);
    // The stride counts bytes and may be longer than a row of pixels, hence the step on a byte
    // pointer.
    for (int y = 0; y < picture.rows; ++y, row += cairo_image_surface_get_stride(surface)) {
        auto* first = reinterpret_cast<std::uint32_t*>(row);
        std::transform(first, first + picture.columns, std::back_inserter(picture.pixels), SwapRedAndBlue);
    }
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    g_object_unref(drawing);
    return picture;
}

void MakeAtlas(const std::string& path, const std::vector<Picture>& pictures)
{
    constexpr int grid = 4;  // pixels; a finer one packs more slowly and saves hardly any room
    std::vector<Box> boxes;
    for (auto& picture : pictures) {
        // Rounds up, so that a picture never reaches into its neighbour's cells: 121 pixels take
        // 31 cells, which are 124 pixels.
        auto cells = [](int pixels) { return (pixels + grid - 1) / grid; };
        boxes.push_back({cells(picture.columns), cells(picture.rows)});
    }
    // Pack sorts pointers and leaves the boxes in their order, so boxes[i] still belongs to
    // pictures[i].
    auto sheet = Pack(boxes);
    // Without pictures Pack returns a height of 0; the atlas is then one empty cell of 4 x 4
    // pixels.
    sheet = {std::max(1, sheet.width) * grid, std::max(1, sheet.height) * grid};
    if (std::max(sheet.width, sheet.height) > largest)
        throw std::runtime_error("the atlas would be larger than " + std::to_string(largest) + " pixels");

    AssetWriter file("LAT1");
    file.Put(std::uint32_t(sheet.width));
    file.Put(std::uint32_t(sheet.height));
    file.Put(std::uint32_t(pictures.size()));
    // Starts as zeros, so whatever no picture covers is transparent.
    Pixels pixels(std::size_t(sheet.width) * std::size_t(sheet.height));
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        auto& picture = pictures[i];
        auto& box = boxes[i];
        int x = box.x * grid, y = box.y * grid;
        for (int row = 0; row < picture.rows; ++row)
            std::copy_n(&picture.pixels[row * picture.columns], picture.columns,
                        &pixels[(y + row) * sheet.width + x]);
        file.Put(std::uint16_t(picture.name.size()));
        file.PutText(picture.name);
        file.PutFloats(x, y, picture.columns, picture.rows);
        file.PutFloats(picture.width, picture.height);
    }
    file.Align(16);
    file.PutText({reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(std::uint32_t)});
    file.Save(path);
}

}  // namespace

int main(int count, char** arguments)
{
    std::vector<std::string> paths(arguments + 1, arguments + count);
    if (paths.empty()) return std::cerr << "Usage: make_atlas ATLAS PICTURE.svg...\n", 2;
    // The file being worked on, for the message if something throws.
    std::string current = paths[0];
    try {
        std::vector<Picture> pictures;
        std::set<std::string> names;
        for (std::size_t i = 1; i < paths.size(); ++i) {
            current = paths[i];
            pictures.push_back(Draw(current));
            if (!names.insert(pictures.back().name).second)
                throw std::runtime_error("another folder of this bank has a picture of this name");
        }
        current = paths[0];
        MakeAtlas(current, pictures);
    } catch (const std::exception& error) {
        return std::cerr << current << ": " << error.what() << '\n', 1;
    }
}
