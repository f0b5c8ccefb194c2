/*
 * Resolves paths of names to values at run time. Each NamedMembers registers its type name when
 * constructed, and SendMessage uses that set to tell a leading type from a member, then walks the
 * path with PrendiValore, each value being the owner of the next name.
 */
#include "framework/toolbox/named_members.h"

#include <set>

#include "foundation/log/log.h"
#include "foundation/text/texts.h"
#include "platform/app/app.h"

namespace lumidor {
namespace {

auto& KnownTypes()
{
    // Created at the first call, so it is ready for any NamedMembers constructed during static
    // initialisation.
    static std::set<std::string> names;
    return names;
}

std::nullopt_t Refuse(const std::string& why)
{
    Log::Warning(why);
    return std::nullopt;
}

const NamedMembers* FirstActive(const std::string& typeName)
{
    for (auto* each : App::Current().Scene().FindAll<NamedMembers>(SceneObject::Inactive::Skipped))
        if (each->TypeName() == typeName) return each;
    return nullptr;
}

}  // namespace

NamedMembers::NamedMembers(std::string typeName) : typeName_(std::move(typeName))
{
    KnownTypes().insert(typeName_);
}

std::optional<MemberValue> NamedMembers::PrendiValore(const std::string& name) const
{
    auto member = members_.find(name);
    // Calls the stored reader, so looking up an exposed method runs it.
    if (member != members_.end()) return member->second();
    return Refuse("SendMessage: non trovo nè metodi nè variabili chiamate :" + name + " in " + typeName_);
}

namespace VespinFramework {

std::optional<MemberValue> SendMessage(const std::string& path, const NamedMembers* recipient)
{
    if (path.empty()) return Refuse("SendMessage: inserisci un nome al campo da cercare!");
    auto names = Split(path, '.');
    // A single name is taken as a member even if a type is called the same. For "Ship.lives" the
    // first active Ship replaces any recipient passed in, and only "lives" is left to follow.
    if (names.size() > 1 && KnownTypes().contains(names[0])) {
        recipient = FirstActive(names[0]);
        if (!recipient) return Refuse("SendMessage: non trovo istanze di  " + names[0]);
        names.erase(names.begin());
    }
    if (!recipient && names.size() == 1) return Refuse("SendMessage: campo non trovato! " + path);
    if (!recipient)
        return Refuse("SendMessage: stai chiamando un evento di un istanza senza aver passato un object " +
                      path);

    std::optional<MemberValue> value = recipient;
    for (auto& name : names) {
        auto* owner = std::get_if<const NamedMembers*>(&*value);
        // Reached when the path goes on from a plain value, or from a null pointer, which is
        // stored as nothing.
        if (!owner) return Refuse("SendMessage: campo non trovato! " + path);
        value = (*owner)->PrendiValore(name);
        // PrendiValore has already logged the missing name.
        if (!value) break;
    }
    return value;
}

void WarnNotConverted(const MemberValue& value, const std::string& name)
{
    bool isObject = std::holds_alternative<SceneObject*>(value);
    Log::Warning((isObject ? "Send Message: sceneObject non convertito! "
                           : "Send Message: valore di ritorno errato! ") +
                 name);
}

bool ConvertiInBooleana(const MemberValue& value)
{
    // Compares with the default of the type held, so -1 and the text "false" count as true, as
    // does an enum member with a name, whatever its number.
    return std::visit([]<class Held>(const Held& held) { return held != Held(); }, value);
}

}  // namespace VespinFramework
}  // namespace lumidor
