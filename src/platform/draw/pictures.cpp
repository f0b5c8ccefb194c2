/*
 * Loads banks of pictures from atlas files and finds pictures in them by name. Find searches the
 * loaded banks, then tries to load the bank that the name begins with, and ends at a placeholder.
 * Load and Drop count the users of a bank. Pictures are handed out by address, so adding or
 * removing a bank raises a counter, and PictureFinder searches again when that has moved.
 */
#include "platform/draw/pictures.h"

#include <filesystem>
#include <map>
#include <set>

#include "platform/base/report.h"
#include "platform/draw/texture.h"
#include "platform/store/resources.h"

namespace lumidor {
namespace {

struct Loaded {
    std::vector<std::unique_ptr<PictureBank>> banks;
    std::set<std::string> missing;     // those already reported
    std::map<std::string, int> users;  // by bank
    int changes = 0;
};

Loaded& Store()
{
    // Never deleted, so it can still be used while static objects are destroyed at exit.
    static auto* all = new Loaded;
    return *all;
}

std::string FileOf(std::string_view bank)
{
    return Resources::Folder() + "/" + std::string(bank) + "/atlas";
}

std::unique_ptr<PictureBank> Read(const std::string& bankName)
{
    auto bank = std::make_unique<PictureBank>();
    bank->name = bankName;
    bank->file = std::make_unique<AssetFile>(FileOf(bankName), "LAT1");
    auto& file = *bank->file;
    bank->width = int(file.Take<std::uint32_t>());
    bank->height = int(file.Take<std::uint32_t>());
    for (auto count = file.Take<std::uint32_t>(); count > 0; --count) {
        std::string name(file.TakeText(file.Take<std::uint16_t>()));
        Picture entry{bank.get()};
        for (int* number : {&entry.x, &entry.y, &entry.columns, &entry.rows})
            *number = int(file.Take<float>());
        for (float* side : {&entry.size.x, &entry.size.y}) *side = file.Take<float>();
        bank->pictures.emplace_back(std::move(name), entry);
    }
    // PictureBank::Find searches by halves and needs this order.
    std::sort(bank->pictures.begin(), bank->pictures.end(),
              [](auto& a, auto& b) { return a.first < b.first; });
    file.Align(16);
    bank->pixels = file.TakeBytes(std::size_t(bank->width) * std::size_t(bank->height) * 4);
    // CopyCell makes no such checks, so each picture must have at least one row and column and lie
    // within the pixels.
    for (auto& [name, picture] : bank->pictures) {
        if (std::min({picture.x, picture.y, picture.columns - 1, picture.rows - 1}) < 0 ||
            picture.x + picture.columns > bank->width || picture.y + picture.rows > bank->height)
            throw std::runtime_error("picture outside its atlas: " + name);
    }
    return bank;
}

const Picture* Search(std::string_view name)
{
    auto& banks = Store().banks;
    // Whole names first, from the latest bank back, so a slash may belong to a picture's own name.
    // Only then is the part before it taken for a bank: shell/star is star in shell.
    for (auto bank = banks.rbegin(); bank != banks.rend(); ++bank)
        if (auto* found = (*bank)->Find(name)) return found;
    for (auto& bank : banks)
        if (name.size() > bank->name.size() && name.starts_with(bank->name) && name[bank->name.size()] == '/')
            return bank->Find(name.substr(bank->name.size() + 1));
    return nullptr;
}

void EnsureLoaded(const std::string& name)
{
    auto& all = Store();
    // Puts the shell first in the list, so Search, which goes backwards, asks it last.
    if (all.banks.empty() && name != "shell") EnsureLoaded("shell");
    for (auto& bank : all.banks)
        if (bank->name == name) return;
    // One that can't be read stays in the list empty, so that it is reported only once.
    auto bank = std::make_unique<PictureBank>();
    bank->name = name;
    // If Read throws, the empty bank stays with its name, and the loop above finds it next time.
    Guarded("pictures of " + name, [&] { bank = Read(name); });
    all.banks.push_back(std::move(bank));
    // Loaded banks keep their addresses, but a name may now lead to a picture in the new one.
    ++all.changes;
}

}  // namespace

void Picture::CopyCell(std::span<std::uint8_t> pixels, int halvings) const
{
    auto* first = reinterpret_cast<const Texture::Pixel*>(bank->pixels.data()) + y * bank->width + x;
    auto* to = reinterpret_cast<Texture::Pixel*>(pixels.data());
    // Rounded up to what the halving needs: 5 columns halved once give a cell of 7, so 14 pixels
    // here: 4 before, 5 of the picture, 5 after. The span must hold width * height pixels.
    int width = CellWidth(halvings) << halvings, height = CellHeight(halvings) << halvings;
    int around = edge << halvings;
    for (int row = 0; row < height; ++row) {
        auto* from = first + std::clamp(row - around, 0, rows - 1) * bank->width;
        to = std::fill_n(to, around, from[0]);
        to = std::copy_n(from, columns, to);
        to = std::fill_n(to, width - around - columns, from[columns - 1]);
    }
}

const Picture* PictureBank::Find(std::string_view wanted) const
{
    auto found = std::lower_bound(pictures.begin(), pictures.end(), wanted,
                                  [](auto& each, std::string_view name) { return each.first < name; });
    return found != pictures.end() && found->first == wanted ? &found->second : nullptr;
}

void Pictures::Load(const std::string& name)
{
    ++Store().users[name];
    EnsureLoaded(name);
}

void Pictures::Drop(const std::string& name)
{
    auto& all = Store();
    // A bank that only Find has loaded has no count, so the first Drop removes it.
    if (--all.users[name] > 0) return;
    all.users.erase(name);
    if (std::erase_if(all.banks, [&](auto& bank) { return bank->name == name; })) ++all.changes;
}

const Picture& Pictures::Find(const std::string& name)
{
    EnsureLoaded("shell");
    auto* found = Search(name);
    if (auto slash = name.find('/'); !found && slash != name.npos) {
        std::string bank = name.substr(0, slash);
        // Without this test, a mistaken name with a slash would add an empty bank to the list.
        if (std::filesystem::exists(FileOf(bank))) {
            EnsureLoaded(bank);
            found = Search(name);
        }
    }
    if (found) return *found;
    if (Store().missing.insert(name).second)
        WriteReport(ReportLevel::Error, "There is no picture \"" + name + "\"");
    static const Picture placeholder;
    return placeholder;
}

const std::vector<std::unique_ptr<PictureBank>>& Pictures::Banks()
{
    return Store().banks;
}

int Pictures::Changes()
{
    return Store().changes;
}

void Pictures::NoteChange()
{
    ++Store().changes;
}

const Picture& PictureFinder::Find(const std::string& name) const
{
    if (!found_ || name_ != name || changes_ != Pictures::Changes()) {
        found_ = &Pictures::Find(name);
        name_ = name;
        // Read after the search, which may load a bank itself; the count from before would make
        // the next call search again.
        changes_ = Pictures::Changes();
    }
    return *found_;
}

}  // namespace lumidor
