// The pictures that the build made of all art, in banks: the shell's, one for each game, and small ones for
// screens that are seldom open.
//
// Sizes are known without any drawing; pixels are read when a picture is first drawn.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/math.h"
#include "platform/draw/asset_file.h"

namespace lumidor {

struct PictureBank;

struct Picture {
    const PictureBank* bank = nullptr;        // null for the placeholder of a missing picture
    Vec2 size{96, 96};                        // canvas pixels
    int x = 0, y = 0, columns = 0, rows = 0;  // pixels within the bank, from its top left

    // On the GPU its outermost pixels are repeated around it, so that filtering mixes in nothing else.
    // CopyCell gives it with them, still to be halved: premultiplied RGBA, top row first.
    static constexpr int edge = 2;
    int CellWidth(int halvings) const { return ((columns - 1) >> halvings) + 1 + 2 * edge; }
    int CellHeight(int halvings) const { return ((rows - 1) >> halvings) + 1 + 2 * edge; }
    void CopyCell(std::span<std::uint8_t> pixels, int halvings) const;
};

struct PictureBank {
    std::string name;
    int width = 0, height = 0;
    AssetFile::Bytes pixels;                                // premultiplied RGBA, top row first
    std::vector<std::pair<std::string, Picture>> pictures;  // by name
    std::unique_ptr<AssetFile> file;

    const Picture* Find(std::string_view name) const;
};

class Pictures {
public:
    // The bank "shell" is always there; a game's is loaded and dropped with the game. Loads are counted: a
    // bank stays until each of its users has dropped it.
    static void Load(const std::string& bank);
    static void Drop(const std::string& bank);

    // By a name such as "star", "cards/heart" or, with its bank, "shell/star". A bank that is named is loaded
    // where needed; without one, the bank loaded last is searched first. What is missing is reported once
    // and gives a placeholder.
    static const Picture& Find(const std::string& name);

    static const std::vector<std::unique_ptr<PictureBank>>& Banks();
    static int Changes();      // grows with every Load and Drop: pictures found before it are void
    static void NoteChange();  // when a picture outside the banks is destroyed
};

// Finds the picture of a graphic again without searching each time.
class PictureFinder {
public:
    const Picture& Find(const std::string& name) const;

private:
    mutable const Picture* found_ = nullptr;
    mutable std::string name_;
    mutable int changes_ = 0;
};

}  // namespace lumidor
