// A model whose listed members are its stored fields:
//
//     class SettingsModel : public RecordModel<SettingsModel> {
//     public:
//         float volume = 1;                    // the key "SettingsModel.volume"; 1 where none is stored
//         LUMIDOR_RECORD(volume)
//         std::string_view storageName() const override { return "SettingsModel"; }
//     };
#pragma once
#include "foundation/save/model.h"
#include "foundation/save/record.h"

namespace lumidor {

// T must be the deriving class itself: the casts below rely on it to reach the members that its
// LUMIDOR_RECORD lists. The type of a field then picks the Read or Write overload.
template<class T>
class RecordModel : public ModelBase {
public:
    using ModelBase::ModelBase;

    void Load() override
    {
        ForEachMember(static_cast<T&>(*this), [this](auto name, auto& field) { Read(name, field); });
    }
    void Save() override
    {
        ForEachMember(static_cast<T&>(*this), [this](auto name, auto& field) { Write(name, field); });
        // The base is called last, when the fields have been handed over.
        ModelBase::Save();
    }

private:
    // The field's present value is handed over as the fallback, so a default such as 1 for a
    // volume survives when nothing is stored.
    void Read(std::string_view name, int& field) { field = GetPrefInt(name, field); }
    void Read(std::string_view name, float& field) { field = GetPrefFloat(name, field); }
    void Read(std::string_view name, bool& field) { field = GetPrefBool(name, field); }
    void Read(std::string_view name, std::string& field) { field = GetPrefString(name, field); }
    void Read(std::string_view name, DateTime& field) { field = GetPrefDateTime(name, field); }
    // Unset is a state of its own here, so no fallback is passed.
    void Read(std::string_view name, std::optional<bool>& field) { field = GetPrefBoolNull(name); }

    void Write(std::string_view name, int field) { SetPrefInt(name, field); }
    void Write(std::string_view name, float field) { SetPrefFloat(name, field); }
    void Write(std::string_view name, bool field) { SetPrefBool(name, field); }
    void Write(std::string_view name, const std::string& field) { SetPrefString(name, field); }
    void Write(std::string_view name, DateTime field) { SetPrefDateTime(name, field); }
    void Write(std::string_view name, std::optional<bool> field)
    {
        // Nothing is written for an unset value; a value stored earlier stays.
        if (field) SetPrefBool(name, *field);
    }
};

}  // namespace lumidor
