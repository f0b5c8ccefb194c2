#include "foundation/log/enforce.h"

#include "foundation/log/log.h"

namespace lumidor {

bool CheckFailed(CheckKind kind, std::string_view text, std::initializer_list<std::string> values,
                 const CheckMessage& message, const char* member, int line)
{
    constexpr std::string_view names[] = {"Enforce", "SoftEnforce", "MAssert"};
    std::string_view name = member;
    name = name.substr(0, name.find('<'));  // a template's arguments are no part of its name

    const std::vector<FormatValue> all(values.begin(), values.end());
    std::string report = std::string(names[int(kind)]) + " failed" + FormatAll(text, all.data(), all.size()) +
                         message.Text() + ", caller:" + std::string(name) + ":" + std::to_string(line);
    if (kind == CheckKind::SoftEnforce)
        Log::Warning(report);
    else
        Log::Error(report);
    return false;
}

}  // namespace lumidor
