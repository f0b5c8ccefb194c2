// Reads fields and calls methods by name. C++ has no reflection, so a class lists what may be reached:
//
//     struct Ship : Component, NamedMembers {
//         int lives = 3;
//         Ship() : NamedMembers("Ship")
//         {
//             Expose("lives", lives);
//             Expose("Fire", [this] { Fire(); });
//         }
//     };
//     VespinFramework::SendMessage<int>("lives", &ship);
//     VespinFramework::SendMessage("Ship.Fire");   // on the first active Ship of the scene
//
// Every failure is a warning and an empty result.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <variant>

#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "platform/scene/object.h"

namespace lumidor {

class NamedMembers;

struct EnumMemberName {
    std::string name;
    const std::string& ToString() const { return name; }
    friend auto operator<=>(const EnumMemberName&, const EnumMemberName&) = default;
};
// Nothing, a plain value, or an object. A path can go on from one that has named members itself.
using MemberValue = std::variant<std::monostate, bool, int, float, std::string, EnumMemberName, SceneObject*,
                                 const NamedMembers*>;

class NamedMembers {
public:
    NamedMembers(const NamedMembers&) = delete;  // the table points into the object
    virtual ~NamedMembers() = default;

    const std::string& TypeName() const { return typeName_; }
    std::optional<MemberValue> PrendiValore(const std::string& name) const;

protected:
    explicit NamedMembers(std::string typeName);

    // A field, which is read anew each time, or a function without arguments.
    template<class T>
    void Expose(std::string name, T&& member)
    {
        static_assert(std::invocable<T> || std::is_lvalue_reference_v<T>, "a field, not a temporary");
        auto& read = members_[std::move(name)];
        if constexpr (!std::invocable<T>)
            read = [&member] { return ValueOf(member); };
        else if constexpr (std::is_void_v<std::invoke_result_t<T>>)
            read = [member] { return member(), MemberValue(); };
        else
            read = [member] { return ValueOf(member()); };
    }

private:
    template<class T>
    static MemberValue ValueOf(const T& value)
    {
        if constexpr (NamedEnum<T>)
            return EnumMemberName{EnumName(value)};
        else if constexpr (std::derived_from<T, NamedMembers>)
            return &value;
        else if constexpr (requires { value.get(); })
            return ValueOf(value.get());
        else if constexpr (std::is_pointer_v<T>)
            return value ? MemberValue(value) : MemberValue();
        else
            return value;
    }

    std::string typeName_;
    std::map<std::string, std::function<MemberValue()>> members_;
};

namespace VespinFramework {

// A path of names joined by ".". It starts at the recipient, or at an object of the type that it names first.
// Nothing when the path can't be followed.
std::optional<MemberValue> SendMessage(const std::string& path, const NamedMembers* recipient = nullptr);

// Numbers and truth values convert among each other and from texts, and all plain values to texts. The type's
// default, with a warning, for any other mismatch.
void WarnNotConverted(const MemberValue& value, const std::string& name);
template<class T>
T ConvertiGeneric(const MemberValue& value, const std::string& name = {})
{
    auto convert = [&]<class Held>(const Held& held) {
        if constexpr (std::is_same_v<Held, T> || (std::is_arithmetic_v<Held> && std::is_arithmetic_v<T>)) {
            return T(held);
        } else if constexpr (std::is_same_v<T, std::string> && !std::is_pointer_v<Held> &&
                             !std::is_same_v<Held, std::monostate>) {
            return TextOf(held);
        } else {
            if constexpr (std::is_same_v<Held, std::string> && std::is_same_v<T, bool>) {
                std::string word = ToLowerSafe(held);
                if (word == "true" || word == "false") return word == "true";
            } else if constexpr (std::is_same_v<Held, std::string> && std::is_arithmetic_v<T>) {
                if (auto number = ParseNumber<T>(held)) return *number;
            }
            if (!std::is_same_v<Held, std::monostate> || !std::is_pointer_v<T>) WarnNotConverted(value, name);
            return T();
        }
    };
    return std::visit(convert, value);
}

template<class T>
T SendMessage(const std::string& path, const NamedMembers* recipient = nullptr)
{
    auto value = SendMessage(path, recipient);
    return value ? ConvertiGeneric<T>(*value, path.substr(path.rfind('.') + 1)) : T();
}

// False for nothing, 0 and the empty text.
bool ConvertiInBooleana(const MemberValue& value);

}  // namespace VespinFramework
}  // namespace lumidor
