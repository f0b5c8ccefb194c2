// Data that the build put beside the program, by names such as "59_SUDOKU/levels".
//
// A game's file levels/59_SUDOKU/levels.bytes has that name: the path below `levels/` without its ending.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace lumidor {

class Resources {
public:
    using Bytes = std::vector<std::uint8_t>;

    // The whole file, or nothing when there is none. Names that leave the folder ("..", a leading "/") are
    // refused with a report.
    static std::optional<Bytes> Load(std::string_view name);
    static bool Has(std::string_view name);

    // The folder that the build filled: `assets` beside the program, unless LUMIDOR_ASSETS names another.
    static const std::string& Folder();
    // Puts a resource in place of the file of that name, for tests.
    static void Provide(std::string_view name, Bytes bytes);
    static void ForgetProvided();
};

}  // namespace lumidor
