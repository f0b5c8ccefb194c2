// The registry of the app's models: one of each for the whole run, made and loaded when first asked for.
//
//     Container::GetInstance<SettingsModel>().volume = 0.5f;
//     Container::RegisterSingleton<RateApp, LumidorRateApp>();   // at the start: who stands in for RateApp
//
// They belong to the app that runs: another one in the same process begins with none. Any thread may ask. A
// model may ask for others while it loads, and for itself.
#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <type_traits>
#include <typeindex>
#include <unordered_map>

#include "platform/base/ref.h"

namespace lumidor {

class Container {
public:
    // Throws when a stand-in is registered already.
    template<class Requested, std::derived_from<Requested> Implementation>
    static void RegisterSingleton()
    {
        std::lock_guard guard(lock_);
        ForgetThoseOfAnEarlierApp();
        auto find = []() -> void* { return static_cast<Requested*>(&GetInstance<Implementation>()); };
        if (!standIns_.emplace(typeid(Requested), find).second)
            throw std::logic_error(std::string("Registered twice: ") + typeid(Requested).name());
    }

    // The registered stand-in, or else one of this very class. Throws when there can't be one.
    template<class T>
    static T& GetInstance()
    {
        std::lock_guard guard(lock_);
        ForgetThoseOfAnEarlierApp();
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

    // Forgets everything, as the end of the app does. For tests.
    static void Clear();

private:
    static void ForgetThoseOfAnEarlierApp();

    static inline Tracked::Life app_;
    static inline std::recursive_mutex lock_;
    static inline std::unordered_map<std::type_index, void* (*)()> standIns_;
    static inline std::unordered_map<std::type_index, std::shared_ptr<void>> instances_;
};

}  // namespace lumidor
