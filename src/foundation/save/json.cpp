/*
 * Turns JSON text into a tree of Json values and back. Parse lets nlohmann's SAX parser drive a
 * JsonBuilder, which puts each value straight into its place in the tree; Text walks the tree with
 * a JsonPrinter. The accessors check which kind a value holds and go through Refuse to throw a
 * JsonError when it doesn't fit. Objects are plain lists of members, so a name can occur twice,
 * and Find and Put both take the last one.
 */
#include "foundation/save/json.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

namespace lumidor {
namespace {

constexpr std::size_t deepest = 200;  // levels; a damaged text must not exhaust the stack

template<class Number>
void AppendNumber(std::string& text, Number value)
{
    if constexpr (std::is_floating_point_v<Number>) {
        // JSON has no such numbers. As texts they come back, and the rest of the record isn't lost.
        if (std::isnan(value)) return void(text += "\"NaN\"");
        if (std::isinf(value)) return void(text += value > 0 ? "\"Infinity\"" : "\"-Infinity\"");
    }
    char digits[40];
    // Without a precision, to_chars writes the shortest digits that read back as the same number
    // of that type. A float 0.1 therefore gives "0.1", where its value as a double would give
    // 0.10000000149011612.
    std::string_view written(digits, std::to_chars(digits, std::end(digits), value).ptr - digits);
    text += written;
    // Keeps a real number real: 3.0 is written as "3" above, and without the ".0" it would be
    // parsed as a whole number.
    if (std::is_floating_point_v<Number> && written.find_first_of(".e") == written.npos) text += ".0";
}

void AppendText(std::string& text, std::string_view value)
{
    text += '"';
    for (char c : value) {
        switch (c) {
            case '"': text += "\\\""; break;
            case '\\': text += "\\\\"; break;
            case '\b': text += "\\b"; break;
            case '\f': text += "\\f"; break;
            case '\n': text += "\\n"; break;
            case '\r': text += "\\r"; break;
            case '\t': text += "\\t"; break;
            default:
                // Where char is signed, the bytes of UTF-8 letters beyond ASCII are negative.
                // Without the cast they would count as control characters.
                if (static_cast<unsigned char>(c) < ' ') {
                    constexpr char hex[] = "0123456789abcdef";
                    text += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
                } else {
                    text += c;
                }
        }
    }
    text += '"';
}

}  // namespace

// Appends a value and all that is in it.
class JsonPrinter {
public:
    JsonPrinter(std::string& text, JsonStyle style) : text_(text), indented_(style == JsonStyle::Indented) {}

    void Print(const Json& json)
    {
        // The overloads of Append choose by kind. The one for bool isn't a template and so wins
        // over the one for numbers.
        std::visit([this](auto& value) { Append(value); }, json.value_);
    }

private:
    void Append(std::monostate) { text_ += "null"; }
    void Append(bool value) { text_ += value ? "true" : "false"; }
    void Append(const std::string& value) { AppendText(text_, value); }
    template<class Number>
    void Append(Number value)
    {
        AppendNumber(text_, value);
    }
    void Append(const Json::List& list)
    {
        AppendItems('[', list, ']', [this](const Json& item) { Print(item); });
    }
    void Append(const Json::Object& object)
    {
        AppendItems('{', object, '}', [this](const Json::Member& member) {
            AppendText(text_, member.name);
            text_ += indented_ ? ": " : ":";
            Print(member.value);
        });
    }
    template<class Items, class F>
    void AppendItems(char open, const Items& items, char close, F&& append)
    {
        text_ += open;
        ++level_;
        bool first = true;
        for (auto& item : items) {
            // Skipped before the comma is written, so a member that is left out leaves no stray
            // comma behind.
            if (IsLeftOut(item)) continue;
            if (!std::exchange(first, false)) text_ += ',';
            BreakLine();
            append(item);
        }
        --level_;
        // An empty list or object stays on one line, as [] or {}. The level is already lowered, so
        // the closing bracket lines up with the line that opened it.
        if (!first) BreakLine();
        text_ += close;
    }
    // A null in a list is kept even when indented, because leaving it out would move the items
    // behind it.
    bool IsLeftOut(const Json&) const { return false; }
    bool IsLeftOut(const Json::Member& member) const { return indented_ && member.value.IsNull(); }
    void BreakLine()
    {
        if (indented_) text_.append("\n").append(2 * level_, ' ');
    }

    std::string& text_;
    bool indented_;
    std::size_t level_ = 0;
};

// Builds the value from the parser's SAX events.
class JsonBuilder {
public:
    Json root;
    std::string fault;

    bool null() { return Add(Json()); }
    bool boolean(bool value) { return Add(Json(value)); }
    bool number_integer(std::int64_t value) { return Add(Json(value)); }
    // The parser reports 5 as unsigned too. Of stores whatever fits as a signed number, which
    // AsWhole looks for, and keeps only larger ones, from 2^63 on, unsigned.
    bool number_unsigned(std::uint64_t value) { return Add(Json::Of(value)); }
    bool number_float(double value, const std::string&) { return Add(Json(value)); }
    bool string(std::string& value) { return Add(Json(std::move(value))); }
    bool binary(nlohmann::json::binary_t&) { return false; }
    bool start_object(std::size_t) { return Open(Json(Json::Object())); }
    // The name arrives before its value and waits in name_ until Place uses it for the new member.
    bool key(std::string& name)
    {
        name_ = std::move(name);
        return true;
    }
    bool end_object() { return Close(); }
    bool start_array(std::size_t) { return Open(Json(Json::List())); }
    bool end_array() { return Close(); }
    // Returning false stops the parser, and Parse then throws with the fault kept here.
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error)
    {
        fault = error.what();
        return false;
    }

private:
    // The place where the next value belongs. Only the innermost open value grows, so the others stay put.
    Json& Place()
    {
        if (open_.empty()) return root;
        auto& parent = open_.back()->value_;
        // A new null is appended, which the caller overwrites with the value.
        if (auto* list = std::get_if<Json::List>(&parent)) return list->emplace_back();
        return std::get<Json::Object>(parent).emplace_back(Json::Member{std::move(name_), {}}).value;
    }
    bool Add(Json value)
    {
        Place() = std::move(value);
        return true;
    }
    bool Open(Json value)
    {
        // 200 lists or objects may be open at once; the next one is refused before it gets a
        // place. Printing and destroying the tree recurse once or more per level.
        if (open_.size() == deepest) {
            fault = "nested too deeply";
            return false;
        }
        // The value is moved in first and its address taken from the tree, since the parameter is
        // gone after this call while later events still fill the list or object.
        Json& place = Place();
        place = std::move(value);
        open_.push_back(&place);
        return true;
    }
    bool Close()
    {
        open_.pop_back();
        return true;
    }

    // The lists and objects still open, outermost first. They point into root, which must not be
    // moved before parsing ends.
    std::vector<Json*> open_;
    std::string name_;
};

Json::Json() = default;
Json::Json(bool value) : value_(value) {}
Json::Json(std::int64_t value) : value_(value) {}
Json::Json(std::uint64_t value) : value_(value) {}
Json::Json(float value) : value_(value) {}
Json::Json(double value) : value_(value) {}
Json::Json(std::string value) : value_(std::move(value)) {}
Json::Json(List value) : value_(std::move(value)) {}
Json::Json(Object value) : value_(std::move(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

Json Json::Parse(std::string_view text)
{
    JsonBuilder builder;
    if (!nlohmann::json::sax_parse(text, &builder)) throw JsonError("Damaged JSON: " + builder.fault);
    // root is a member, so without the move the whole tree would be copied.
    return std::move(builder.root);
}

std::string Json::Text(JsonStyle style) const
{
    std::string text;
    JsonPrinter(text, style).Print(*this);
    return text;
}

namespace {

[[noreturn]] void Refuse(const Json& json, std::string_view expected)
{
    // Only the first 100 bytes are quoted, so that a large record doesn't fill the message.
    throw JsonError("Expected " + std::string(expected) + ", found " + json.Text().substr(0, 100));
}

}  // namespace

template<class T>
const T& Json::As(std::string_view expected) const
{
    auto* value = std::get_if<T>(&value_);
    if (!value) Refuse(*this, expected);
    return *value;
}

bool Json::IsNull() const
{
    return std::holds_alternative<std::monostate>(value_);
}

bool Json::IsText() const
{
    return std::holds_alternative<std::string>(value_);
}

const Json::List& Json::AsList() const
{
    return As<List>("a list");
}

const Json::Object& Json::AsObject() const
{
    return As<Object>("an object");
}

const std::string& Json::AsText() const
{
    return As<std::string>("a text");
}

bool Json::AsBool() const
{
    return As<bool>("true or false");
}

double Json::AsNumber() const
{
    // Each kind of number is converted to double, so whole numbers beyond 2^53 may lose their last
    // digits. A bool is refused, although C++ counts it as arithmetic.
    return std::visit(
        [this](auto& value) -> double {
            using T = std::remove_cvref_t<decltype(value)>;
            if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) return double(value);
            if constexpr (std::is_same_v<T, std::string>) {
                // The three texts that AppendNumber writes for numbers JSON can't express.
                if (value == "NaN") return std::numeric_limits<double>::quiet_NaN();
                if (value == "Infinity") return std::numeric_limits<double>::infinity();
                if (value == "-Infinity") return -std::numeric_limits<double>::infinity();
            }
            Refuse(*this, "a number");
        },
        value_);
}

// Accepts a stored double if it has no fraction: 3.0 gives 3, while 3.5 is refused. The limit of
// 2^63 comes before the cast, which would be undefined beyond it, and NaN fails the same
// comparison. With the bounds -128 and 127, a 300 is refused rather than cut to 8 bits.
std::int64_t Json::AsWhole(std::int64_t min, std::int64_t max) const
{
    std::int64_t whole = 0;
    if (auto* value = std::get_if<std::int64_t>(&value_))
        whole = *value;
    else if (auto* real = std::get_if<double>(&value_);
             real && std::abs(*real) < 0x1p63 && std::trunc(*real) == *real)
        whole = std::int64_t(*real);
    else
        Refuse(*this, "a whole number");
    if (whole < min || whole > max) Refuse(*this, "a smaller number");
    return whole;
}

std::uint64_t Json::AsUnsigned() const
{
    if (auto* value = std::get_if<std::uint64_t>(&value_)) return *value;
    // Smaller numbers are normally stored signed; the minimum of 0 refuses negative ones instead
    // of letting them wrap around.
    return std::uint64_t(AsWhole(0, std::numeric_limits<std::int64_t>::max()));
}

const Json* Json::Find(std::string_view name) const
{
    auto* object = std::get_if<Object>(&value_);
    // Anything but an object simply has no members here, whereas AsObject would throw.
    if (!object) return nullptr;
    // Where a name comes twice, the last one counts.
    auto it =
        std::find_if(object->rbegin(), object->rend(), [&](auto& member) { return member.name == name; });
    return it == object->rend() ? nullptr : &it->value;
}

Json& Json::Put(std::string_view name, Json value)
{
    if (IsNull()) value_ = Object();
    // Called only for its check: a list, text or number throws here instead of being overwritten.
    AsObject();
    // Overwrites the same member that Find returns, so a later Find sees the new value even if the
    // name occurs twice. The const_cast is allowed because this object itself isn't const here.
    if (auto* present = const_cast<Json*>(Find(name)))
        *present = std::move(value);
    else
        std::get<Object>(value_).push_back({std::string(name), std::move(value)});
    return *this;
}

}  // namespace lumidor
