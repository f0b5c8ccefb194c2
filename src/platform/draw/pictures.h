// The pictures that the build made of all art: one bank for the shell and one for each game.
//
// Sizes are known without any drawing; the renderer takes the pixels over when it first needs them.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/math.h"
#include "platform/draw/asset_file.h"

namespace lumidor {

struct PictureBank;

struct Picture {
    const PictureBank* bank;  // null for the placeholder of a missing picture
    Rect area;                // its lower left and upper right, as shares of the bank from the top left
    Vec2 size;                // canvas pixels
};

struct PictureBank {
    std::string name;
    int number = 0;  // never used again for another one
    int width = 0, height = 0;
    AssetFile::Bytes pixels;                                // premultiplied RGBA, top row first
    std::vector<std::pair<std::string, Picture>> pictures;  // by name
    std::unique_ptr<AssetFile> file;

    const Picture* Find(std::string_view name) const;
};

class Pictures {
public:
    // The bank "shell" is always there; a game's is loaded and dropped with the game.
    static void Load(const std::string& bank);
    static void Drop(const std::string& bank);

    // By a name such as "star", "cards/heart" or, with its bank, "shell/star". A bank that is named is loaded
    // where needed; without one, the bank loaded last is searched first. What is missing is reported once
    // and gives a placeholder.
    static const Picture& Find(const std::string& name);

    static const std::vector<std::unique_ptr<PictureBank>>& Banks();
    static int Changes();  // grows with every Load and Drop: pictures found before it are void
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
