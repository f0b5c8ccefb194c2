/*
 * Turns a failed check into one log line, and shortens the function signature to the bare member
 * name for it.
 */
#include "foundation/log/enforce.h"

#include "foundation/log/log.h"

namespace lumidor {

std::string MemberName(std::string_view function)
{
    std::string name, scope;
    int depth = 0;  // in template arguments
    for (char c : function) {
        if (c == '<' || c == '>') {
            depth += c == '<' ? 1 : -1;
        } else if (depth == 0) {
            if (c == '(') break;
            // The second colon of "::" meets an empty name and leaves the scope alone.
            if (c == ':' && !name.empty()) scope = name;
            name = c == ':' || c == ' ' ? "" : name + c;
        }
    }
    // Equal last parts mark a constructor: Board::Board(int) gives "Board" for both name and
    // scope.
    if (name == scope) return ".ctor";
    if (name.starts_with('~')) return "Finalize";
    return name == "operator[]" ? "Item" : name;
}

bool CheckFailed(CheckKind kind, std::string_view text, std::initializer_list<std::string> values,
                 const CheckMessage& message, const char* member, int line)
{
    // In the order of CheckKind, whose number is the index.
    constexpr std::string_view names[] = {"Enforce", "SoftEnforce", "MAssert"};
    const std::vector<FormatValue> all(values.begin(), values.end());
    // The message is added after formatting, so braces in it stay as written.
    std::string report = std::string(names[int(kind)]) + " failed" + FormatAll(text, all.data(), all.size()) +
                         message.Text() + ", caller:" + MemberName(member) + ":" + std::to_string(line);
    if (kind == CheckKind::SoftEnforce)
        Log::Warning(report);
    else
        Log::Error(report);
    return false;
}

}  // namespace lumidor
