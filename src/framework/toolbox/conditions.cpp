/*
 * Evaluates a condition given as text by cutting it at its signs and folding the results from left
 * to right. ControllaCondizione normalises the text and hands each piece to
 * ControllaCondizioneSingola, which splits it at a comparison sign for Compare or takes the truth
 * value of one member. Members are read through SendMessage, so a method named in a condition is
 * run by the check.
 */
#include "framework/toolbox/conditions.h"

#include <cctype>

#include "foundation/log/log.h"
#include "foundation/text/texts.h"

namespace lumidor::VespinFramework {
namespace {

struct Operator {
    std::string_view sign;
    bool (*holds)(const MemberValue&, const MemberValue&);
    // The ordering signs keep this default, so Compare refuses them for truth values, texts and
    // enum names.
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

bool Refuse(const std::string& why)
{
    Log::Warning(why);
    return false;
}

// Nothing for a member that isn't found.
MemberValue Read(const std::string& path, const NamedMembers* object)
{
    auto value = SendMessage(path, object);
    return value ? *value : MemberValue();
}

// A number takes the type of the left side, and is empty when it doesn't fit.
MemberValue RightValue(std::string text, const MemberValue& left, const NamedMembers* object)
{
    bool isQuoted = text.starts_with('"');
    std::erase(text, '"');
    // Comes before the test for quotes, so state=="Idle" and state==Idle both give the enum name
    // Idle.
    if (std::holds_alternative<EnumMemberName>(left)) return EnumMemberName{text};
    if (isQuoted) return text;
    if (text.empty() || (!std::isdigit(std::uint8_t(text[0])) && text[0] != '-')) return Read(text, object);
    if (text.ends_with('f')) text.pop_back();
    // The left side decides: 3 becomes an int beside an int and 3.0f beside a float, but stays
    // empty beside a text, which Compare then refuses.
    if (auto number = ParseNumber<int>(text); number && std::holds_alternative<int>(left)) return *number;
    if (auto number = ParseNumber<double>(text); number && std::holds_alternative<float>(left))
        return float(*number);
    return {};
}

bool Compare(const std::string& leftName, const Operator& op, const std::string& rightText,
             const NamedMembers* object)
{
    auto left = Read(leftName, object), right = RightValue(rightText, left, object);
    // Has to come before the operator, since variants that hold different types would be ordered
    // by the position of those types.
    if (left.index() != right.index() || left == MemberValue())  // nothing has no type
        return Refuse("Controlla condizione: " + leftName + " e " + rightText + " sono tipo diverso!");
    if (op.needsNumbers && !std::holds_alternative<int>(left) && !std::holds_alternative<float>(left))
        return Refuse("Controlla condizione: valori non supportati!");
    return op.holds(left, right);
}

std::string Normalised(std::string text)
{
    std::erase(text, ' ');
    // Leaves one character for each joining sign, as the loop in ControllaCondizione expects, and
    // drops call brackets, so that Fire() is looked up as Fire.
    for (auto [from, to] :
         {std::pair<std::string_view, std::string_view>("||", "|"), {"&&", "&"}, {"()", ""}})
        for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
            text.replace(at, from.size(), to);
    // A text of nothing but signs becomes empty here and is later refused as an empty condition.
    text.erase(0, text.find_first_not_of("|&"));
    return text.erase(text.find_last_not_of("|&") + 1);
}

}  // namespace

bool ControllaCondizioneSingola(std::string condition, const NamedMembers* object)
{
    if (condition.empty()) return Refuse("Controllo Condizione: nessuna condizione ricevuta!");
    for (auto& op : operators)
        if (auto at = condition.find(op.sign); at != condition.npos)
            return Compare(condition.substr(0, at), op, condition.substr(at + op.sign.size()), object);
    // The loop above has taken every "!=", so a "!" left here negates. A member that isn't found
    // reads as false, and its negation therefore holds.
    bool negated = std::erase(condition, '!') > 0;
    return ConvertiInBooleana(Read(condition, object)) != negated;
}

bool ControllaCondizione(std::string condition, const NamedMembers* object)
{
    // The leading "|" joins the first piece to the initial false: a||b&&c becomes |a|b&c and is
    // folded as ((false or a) or b) and c.
    condition = "|" + Normalised(std::move(condition));
    bool result = false;
    for (std::size_t sign = 0, next; sign != condition.npos; sign = next) {
        next = condition.find_first_of("|&", sign + 1);
        // Evaluated before it is joined, so a method in a later piece runs even when the result is
        // already settled.
        bool holds = ControllaCondizioneSingola(condition.substr(sign + 1, next - sign - 1), object);
        result = condition[sign] == '|' ? result || holds : result && holds;
    }
    return result;
}

}  // namespace lumidor::VespinFramework
