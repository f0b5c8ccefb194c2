// Checks that report and go on.
//
//     if (!Enforce::InRange(column, 0, columns)) return;
//     Enforce::Fail(Format("Unexpected piece {0}", piece));
//     Enforce::Equal(sum, 45, [&] { return "row " + Dump(row); });   // the text is made only on failure
//
// A check answers whether the fact holds; when it does not, one error line tells the values, the message and
// the caller. It never throws. Any thread may call, and a check that holds costs one comparison, so they may
// be used in solvers.
//
// SoftEnforce writes warnings instead. MAssert exists in development builds only; elsewhere its arguments
// are not even evaluated.
#pragma once
#include <algorithm>
#include <concepts>
#include <initializer_list>
#include <iterator>
#include <source_location>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "foundation/text/format.h"

namespace lumidor {

// The caller's message: a text, or a function that makes one.
class CheckMessage {
public:
    CheckMessage() = default;
    CheckMessage(std::string_view text) : text_(text) {}
    CheckMessage(const char* text) : text_(text) {}
    CheckMessage(const std::string& text) : text_(text) {}
    template<class F>
    requires std::invocable<const F&> CheckMessage(const F& make)
        : function_(&make), call_([](const void* f) { return std::string((*static_cast<const F*>(f))()); })
    {}
    std::string Text() const { return call_ ? call_(function_) : std::string(text_); }

private:
    std::string_view text_;
    const void* function_ = nullptr;
    std::string (*call_)(const void*) = nullptr;
};

// How the checks compare: integers of any type by value, C strings by content, NaN below every number.
struct CheckOrder {
    template<class T>
    static constexpr bool whole = std::integral<T> && !std::same_as<T, bool> && !std::same_as<T, char>;
    template<class A, class B>
    static constexpr bool real = std::is_arithmetic_v<A>&& std::is_arithmetic_v<B> &&
                                 (std::floating_point<A> || std::floating_point<B>);
    template<class T>
    static constexpr bool cString = std::is_convertible_v<const T&, const char*>;

    template<class A, class B>
    static bool Equal(const A& a, const B& b)
    {
        if constexpr (whole<A> && whole<B>)
            return std::cmp_equal(a, b);
        else if constexpr (real<A, B>)
            return a == b || (a != a && b != b);
        else if constexpr (cString<A> && cString<B>)
            return SameText(a, b);
        else
            return a == b;
    }
    template<class A, class B>
    static bool Less(const A& a, const B& b)
    {
        if constexpr (whole<A> && whole<B>)
            return std::cmp_less(a, b);
        else if constexpr (real<A, B>)
            return a < b || (a != a && b == b);
        else
            return a < b;
    }
    static bool SameText(const char* a, const char* b) { return a && b ? std::string_view(a) == b : a == b; }
};

enum class CheckKind { Enforce, SoftEnforce, MAssert };

// The method in which a call stands: "Fill" for "void lumidor::Board::Fill(int)::<lambda()>", which is how
// std::source_location names it.
std::string MemberName(std::string_view function);

// Writes the line of a failed check and answers false. {0} and {1} in the text are the values.
bool CheckFailed(CheckKind kind, std::string_view text, std::initializer_list<std::string> values,
                 const CheckMessage& message, const char* member, int line);

// The catalogue of checks. Leave the last two arguments alone: they name the caller.
template<CheckKind kind, class Answer = bool>
class Checks {
#define LUMIDOR_CALLER \
    const char *member = std::source_location::current().function_name(), int line = __builtin_LINE()
    using Message = const CheckMessage&;

public:
    static Answer True(bool condition, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(condition || Failed(" ('True'): ", message, member, line));
    }
    static Answer False(bool condition, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!condition || Failed(" ('False'): ", message, member, line));
    }
    static Answer Fail(Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(Failed(" ('Fail'): ", message, member, line));
    }

    // Pointers, handles, functions, optionals. A reference to a destroyed object is not null here...
    template<class T>
    static Answer NotNull(const T& value, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!IsNull(value) || Failed(" - value is null: ", message, member, line));
    }
    template<class T>
    static Answer NotNullBypassingKelvar(const T& value, Message message = {}, LUMIDOR_CALLER)
    {
        return NotNull(value, message, member, line);
    }
    template<class T>
    static Answer Null(const T& value, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(IsNull(value) || Failed(" - value is not null: ", message, member, line));
    }
    // ...but here it is.
    template<class T>
    static Answer NotNullKelvar(const T& value, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(bool(value) || Failed(" - value is null: ", message, member, line));
    }
    template<class T>
    static Answer NullKelvar(const T& value, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!value || Failed(" - value is not null: ", message, member, line));
    }

    template<class C>
    static Answer Empty(const C& values, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(IsEmpty(values) || Failed(" - collection is not empty: ", message, member, line));
    }
    template<class C>
    static Answer NotEmpty(const C& values, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!IsEmpty(values) || Failed(" - collection is empty: ", message, member, line));
    }
    // These two take a pointer, which may be null.
    template<class C>
    static Answer NullOrEmpty(const C* values, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!values || IsEmpty(*values) ||
                      Failed(" - collection is not null/empty: ", message, member, line));
    }
    template<class C>
    static Answer NotNullOrEmpty(const C* values, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer((values && !IsEmpty(*values)) ||
                      Failed(" - collection is null/empty: ", message, member, line));
    }

    template<class A, class B>
    static Answer Equal(const A& actual, const B& expected, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(CheckOrder::Equal(actual, expected) ||
                      Failed(": '{0}' should equal '{1}': ", message, member, line, actual, expected));
    }
    template<class A, class B>
    static Answer NotEqual(const A& actual, const B& expected, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!CheckOrder::Equal(actual, expected) ||
                      Failed(": '{0}' should not equal '{1}': ", message, member, line, actual, expected));
    }
    template<class A, class B>
    static Answer GreaterThan(const A& left, const B& right, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(CheckOrder::Less(right, left) ||
                      Failed(" - '{0}' should be > '{1}', but isn't: ", message, member, line, left, right));
    }
    template<class A, class B>
    static Answer GreaterThanOrEqual(const A& left, const B& right, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!CheckOrder::Less(left, right) ||
                      Failed(" - '{0}' should be >= '{1}', but isn't: ", message, member, line, left, right));
    }
    template<class A, class B>
    static Answer LessThan(const A& left, const B& right, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(CheckOrder::Less(left, right) ||
                      Failed(" - '{0}' should be < '{1}', but isn't: ", message, member, line, left, right));
    }
    template<class A, class B>
    static Answer LessThanOrEqual(const A& left, const B& right, Message message = {}, LUMIDOR_CALLER)
    {
        return Answer(!CheckOrder::Less(right, left) ||
                      Failed(" - '{0}' should be <= '{1}', but isn't: ", message, member, line, left, right));
    }
    template<class T, class A, class B>
    static Answer InRange(const T& value, const A& minInclusive, const B& maxExclusive, Message message = {},
                          LUMIDOR_CALLER)
    {
        return Answer((!CheckOrder::Less(value, minInclusive) && CheckOrder::Less(value, maxExclusive)) ||
                      Failed(" - '{0}' should be >= '{1}' and < '{2}', but isn't: ", message, member, line,
                             value, minInclusive, maxExclusive));
    }

    template<class A, class B>
    static Answer SequenceEqual(const A& expected, const B& actual, Message message = {}, LUMIDOR_CALLER)
    {
        auto same = [](auto& a, auto& b) { return CheckOrder::Equal(a, b); };
        return Answer(std::equal(std::begin(expected), std::end(expected), std::begin(actual),
                                 std::end(actual), same) ||
                      Failed(": '{0}' should equal '{1}': ", message, member, line, expected, actual));
    }
#undef LUMIDOR_CALLER

private:
    template<class T>
    static bool IsNull(const T& value)
    {
        if constexpr (requires { value.NeverSet(); })
            return value.NeverSet();
        else
            return !value;
    }
    template<class C>
    static bool IsEmpty(const C& values)
    {
        return std::begin(values) == std::end(values);
    }

    template<class... Values>
    [[gnu::cold, gnu::noinline]] static bool Failed(std::string_view text, Message message,
                                                    const char* member, int line, const Values&... values)
    {
        return CheckFailed(kind, text, {TextOf(values)...}, message, member, line);
    }
};

using Enforce = Checks<CheckKind::Enforce>;
using SoftEnforce = Checks<CheckKind::SoftEnforce>;
using MAssertChecks = Checks<CheckKind::MAssert, void>;

// A statement, as in `MAssert::Equal(a, b);`
#define MAssert !LUMIDOR_DEVELOPMENT ? void() : ::lumidor::MAssertChecks

}  // namespace lumidor
