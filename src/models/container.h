// Where the app's models are found: one of each for the whole run, made and loaded when first asked for.
//
//     Container::GetInstance<SettingsModel>().volume = 0.5f;
//     Container::RegisterSingleton<RateApp, LumidorRateApp>();   // at the start: who stands in for RateApp
//
// Any thread may ask. A model may ask for others while it loads, and for itself.
#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <type_traits>
#include <typeindex>
#include <unordered_map>

namespace lumidor {

class Container {
public:
    // Throws when somebody stands in already.
    template<class Requested, std::derived_from<Requested> Implementation>
    static void RegisterSingleton()
    {
        std::lock_guard guard(lock_);
        auto find = []() -> void* { return static_cast<Requested*>(&GetInstance<Implementation>()); };
        if (!standIns_.emplace(typeid(Requested), find).second)
            throw std::logic_error(std::string("Registered twice: ") + typeid(Requested).name());
    }

    // The registered stand-in, or else one of this very class. Throws when there can't be one.
    template<class T>
    static T& GetInstance()
    {
        std::lock_guard guard(lock_);
        if (auto standIn = standIns_.find(typeid(T)); standIn != standIns_.end())
            return *static_cast<T*>(standIn->second());
        if constexpr (std::is_abstract_v<T>) {
            throw std::logic_error(std::string("Not registered: ") + typeid(T).name());
        } else {
            auto& instance = instances_[typeid(T)];
            if (!instance) {
                auto made = std::make_shared<T>();
                instance = made;
                if constexpr (requires { made->Load(); }) made->Load();
            }
            return *static_cast<T*>(instance.get());
        }
    }

    // Forgets everything, as the end of the program does. For tests, which begin anew with other preferences.
    static void Clear()
    {
        std::lock_guard guard(lock_);
        standIns_.clear();
        instances_.clear();
    }

private:
    static inline std::recursive_mutex lock_;
    static inline std::unordered_map<std::type_index, void* (*)()> standIns_;
    static inline std::unordered_map<std::type_index, std::shared_ptr<void>> instances_;
};

}  // namespace lumidor
