/*
 * Reads the command line into Options by one table. Parse looks each option up in AllOptions,
 * takes the next word along if it has a value, and lets the option's own read function store and
 * judge it; false becomes an exception that says what was expected. The first bad word ends the
 * parse, so no half-filled Options gets out.
 */
#include "platform/drive/options.h"

#include <charconv>
#include <functional>
#include <stdexcept>

namespace lumidor {
namespace {

template<class T>
bool Number(const std::string& text, T& value)
{
    // from_chars stops at the first character that doesn't fit, so the end is checked too: "12a"
    // and an empty text both fail.
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc{} && end == text.data() + text.size();
}

bool ReadSize(const std::string& text, Vec2& size)
{
    int width = 0, height = 0;
    // "1080x1920" splits at the first x, into 1080 and 1920; a second x stays in the height and
    // makes Number fail. size is written only when both sides lie between 100 and 8192.
    auto x = text.find('x');
    if (x == text.npos || !Number(text.substr(0, x), width) || !Number(text.substr(x + 1), height))
        return false;
    if (width < 100 || height < 100 || width > 8192 || height > 8192) return false;
    size = {float(width), float(height)};
    return true;
}

struct Option {
    // expects is null along with value, so a switch's read must not fail: Parse would put the null
    // into its message.
    const char *name, *value, *expects;  // value: what stands behind the name in the help, null for a switch
    std::function<bool(Options&, const std::string&)> read;
};

template<class T>
auto Into(T Options::*member)
{
    return [member](Options& options, const std::string& value) {
        options.*member = value;
        return !value.empty();
    };
}

auto On(bool Options::*member)
{
    // The assignment's own value is the answer, so a switch is always accepted.
    return [member](Options& options, const std::string&) { return options.*member = true; };
}

const std::vector<Option>& AllOptions()
{
    static const std::vector<Option> all = {
        {"--game", "NAME", "a game, such as sudoku", Into(&Options::game)},
        {"--list", nullptr, nullptr, On(&Options::list)},
        {"--difficulty", "NAME", "Easy, Medium, Hard or ExtraHard",
         [](Options& options, const std::string& value) {
             options.difficulty = value;
             return value == "Easy" || value == "Medium" || value == "Hard" || value == "ExtraHard";
         }},
        {"--two-players", nullptr, nullptr, On(&Options::twoPlayers)},
        {"--seed", "N", "a whole number",
         [](Options& options, const std::string& value) { return Number(value, options.seed.emplace()); }},
        {"--data", "DIR", "a folder", Into(&Options::data)},
        {"--services", "FILE", "a JSON file", Into(&Options::services)},
        {"--size", "WxH", "a size in pixels, such as 1080x1920",
         [](Options& options, const std::string& value) { return ReadSize(value, options.size); }},
        {"--language", "CODE", "en, pt, de, it, es or fr",
         [](Options& options, const std::string& value) {
             options.language = value;
             for (const char* code : {"en", "pt", "de", "it", "es", "fr"})
                 if (value == code) return true;
             return false;
         }},
        {"--dark", nullptr, nullptr, On(&Options::dark)},
        {"--dev-menu", nullptr, nullptr, On(&Options::devMenu)},
        {"--drive", nullptr, nullptr, On(&Options::drive)},
        {"--play", "FILE", "a file with commands", Into(&Options::play)},
        {"--version", nullptr, nullptr, On(&Options::version)},
        {"--help", nullptr, nullptr, On(&Options::help)},
    };
    return all;
}

std::string Names()
{
    std::string names;
    for (auto& option : AllOptions()) names += std::string(names.empty() ? "" : " ") + option.name;
    return names;
}

}  // namespace

Options Options::Parse(const std::vector<std::string>& words)
{
    Options options;
    for (std::size_t i = 0; i < words.size(); ++i) {
        auto option = std::find_if(AllOptions().begin(), AllOptions().end(),
                                   [&](auto& each) { return words[i] == each.name; });
        if (option == AllOptions().end())
            throw std::invalid_argument("unknown option " + words[i] + "; there are: " + Names());
        std::string value;
        // The next word is taken whatever it looks like: `--data --dark` names a folder "--dark".
        // At the end of the line value stays empty, which the options with a value refuse.
        if (option->value && i + 1 < words.size()) value = words[++i];
        if (!option->read(options, value))
            throw std::invalid_argument(std::string(option->name) + " takes " + option->expects +
                                        (value.empty() ? "" : ", not " + value));
    }
    return options;
}

const char* Options::Help()
{
    // The text file is compiled in, so it must hold a C++ string literal.
    return
#include "platform/drive/options.txt"
        ;
}

}  // namespace lumidor
