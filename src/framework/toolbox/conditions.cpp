#include "framework/toolbox/conditions.h"

#include <cctype>

#include "foundation/log/log.h"
#include "foundation/text/texts.h"

namespace lumidor::VespinFramework {
namespace {

using Answer = std::optional<bool>;  // nothing when the condition can't be read

struct Operator {
    std::string_view sign;
    bool (*holds)(const MemberValue&, const MemberValue&);
    bool needsNumbers = true;
};
// Longer signs first, so that "<=" is not taken for "<".
constexpr Operator operators[] = {
    {"==", [](auto& a, auto& b) { return a == b; }, false},
    {"!=", [](auto& a, auto& b) { return a != b; }, false},
    {"<=", [](auto& a, auto& b) { return a <= b; }},
    {">=", [](auto& a, auto& b) { return a >= b; }},
    {"<", [](auto& a, auto& b) { return a < b; }},
    {">", [](auto& a, auto& b) { return a > b; }},
};

Answer Refuse(const std::string& why)
{
    Log::Warning(why);
    return {};
}

// A number takes the type of the left side, and is empty when it doesn't fit.
std::optional<MemberValue> RightValue(std::string text, const MemberValue& left, const NamedMembers* object)
{
    bool isQuoted = text.starts_with('"');
    std::erase(text, '"');
    if (std::holds_alternative<EnumMemberName>(left)) return EnumMemberName{text};
    if (isQuoted) return text;
    if (text.empty() || (!std::isdigit(std::uint8_t(text[0])) && text[0] != '-'))
        return SendMessage(text, object);
    if (text.ends_with('f')) text.pop_back();
    if (auto number = ParseNumber<int>(text); number && std::holds_alternative<int>(left)) return *number;
    if (auto number = ParseNumber<double>(text); number && std::holds_alternative<float>(left))
        return float(*number);
    return std::monostate();
}

Answer Compare(const std::string& leftName, const Operator& op, const std::string& rightText,
               const NamedMembers* object)
{
    auto left = SendMessage(leftName, object);
    auto right = left ? RightValue(rightText, *left, object) : std::nullopt;
    if (!right) return {};
    if (left->index() != right->index())
        return Refuse("Controlla condizione: " + leftName + " e " + rightText + " sono tipo diverso!");
    if (op.needsNumbers && !std::holds_alternative<int>(*left) && !std::holds_alternative<float>(*left))
        return Refuse("Controlla condizione: valori non supportati!");
    return op.holds(*left, *right);
}

Answer Evaluate(std::string condition, const NamedMembers* object)
{
    if (condition.empty()) return Refuse("Controllo Condizione: nessuna condizione ricevuta!");
    for (auto& op : operators)
        if (auto at = condition.find(op.sign); at != condition.npos)
            return Compare(condition.substr(0, at), op, condition.substr(at + op.sign.size()), object);
    bool negated = std::erase(condition, '!') > 0;
    auto value = SendMessage(condition, object);
    return value ? Answer(ConvertiInBooleana(*value) != negated) : std::nullopt;
}

std::string Normalised(std::string text)
{
    std::erase(text, ' ');
    for (auto [from, to] :
         {std::pair<std::string_view, std::string_view>("||", "|"), {"&&", "&"}, {"()", ""}})
        for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
            text.replace(at, from.size(), to);
    text.erase(0, text.find_first_not_of("|&"));
    return text.erase(text.find_last_not_of("|&") + 1);
}

}  // namespace

bool ControllaCondizioneSingola(const std::string& condition, const NamedMembers* object)
{
    return Evaluate(condition, object).value_or(false);
}

bool ControllaCondizione(std::string condition, const NamedMembers* object)
{
    condition = "|" + Normalised(std::move(condition));
    bool result = false, readable = true;
    for (std::size_t sign = 0, next; sign != condition.npos; sign = next) {
        next = condition.find_first_of("|&", sign + 1);
        Answer answer = Evaluate(condition.substr(sign + 1, next - sign - 1), object);
        readable &= answer.has_value();
        result = condition[sign] == '|' ? result || answer == true : result && answer == true;
    }
    return readable && result;
}

}  // namespace lumidor::VespinFramework
