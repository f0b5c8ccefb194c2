/*
 * Finds data by name, first among the resources that were provided in memory and then in the
 * folder on disk. Load and Has go the same way, so a provided resource hides a file of that name
 * until ForgetProvided clears the map that they share. The folder is worked out on first use and
 * kept for the life of the process.
 */
#include "platform/store/resources.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>

#include "platform/base/report.h"

namespace lumidor {
namespace {

namespace fs = std::filesystem;

std::map<std::string, Resources::Bytes, std::less<>> provided;

// Resource names carry no ending; the file may have one.
std::optional<fs::path> Find(std::string_view name)
{
    fs::path path(name);
    // An absolute path would replace the folder when the two are joined below, so it is refused
    // before that.
    bool leaves = name.empty() || path.is_absolute();
    for (auto& part : path) leaves |= part == "..";
    if (leaves) {
        WriteReport(ReportLevel::Error, "Refused resource name: " + std::string(name));
        return {};
    }
    path = fs::path(Resources::Folder()) / path;
    std::error_code none;
    if (fs::is_regular_file(path, none)) return path;
    for (const char* ending : {".bytes", ".txt", ".json"}) {
        fs::path file = path;
        // The ending is added, not exchanged: "a.b" becomes "a.b.bytes".
        if (fs::is_regular_file(file += ending, none)) return file;
    }
    return {};
}

}  // namespace

std::optional<Resources::Bytes> Resources::Load(std::string_view name)
{
    if (auto it = provided.find(name); it != provided.end()) return it->second;
    auto path = Find(name);
    if (!path) return {};
    std::ifstream file(*path, std::ios::binary);
    Bytes bytes{std::istreambuf_iterator<char>(file), {}};
    if (file.bad()) return {};
    return bytes;
}

bool Resources::Has(std::string_view name)
{
    return provided.contains(name) || Find(name).has_value();
}

const std::string& Resources::Folder()
{
    static const std::string folder = [] {
        if (const char* named = std::getenv("LUMIDOR_ASSETS")) return std::string(named);
        std::error_code error;
        auto home = fs::read_symlink("/proc/self/exe", error).parent_path();
        auto built = home / "assets", installed = home.parent_path() / "share/lumidor";
        // For a program in /usr/bin the installed folder is /usr/share/lumidor. It is taken when
        // it exists and `assets` beside the program holds no `font`.
        return (fs::exists(built / "font", error) || !fs::exists(installed, error) ? built : installed)
            .string();
    }();
    return folder;
}

void Resources::Provide(std::string_view name, Bytes bytes)
{
    provided.insert_or_assign(std::string(name), std::move(bytes));
}

void Resources::ForgetProvided()
{
    provided.clear();
}

}  // namespace lumidor
