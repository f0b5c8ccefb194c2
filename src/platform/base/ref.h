// Weak references, which know when their target is destroyed.
//
// Objects and components are destroyed while tweens, routines and other objects still point to them. A
// Ref then reads as absent, and `->` or `*` on it throws, which ends only that step. It is a plain slot and
// generation number beside the pointer, so it may be copied freely, also into routines and callbacks. Main
// thread only.
#pragma once
#include <cstddef>
#include <cstdint>
#include <source_location>
#include <type_traits>

namespace lumidor {

// Gives a type an entry in the table of live objects.
class Tracked {
public:
    Tracked();
    Tracked(const Tracked&) : Tracked() {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked();

    struct Life {
        std::uint32_t slot = 0, generation = 0;  // generation 0 never lived
        bool Lasts() const;
        friend bool operator==(Life, Life) = default;
    };
    Life life() const { return life_; }

protected:
    // Ends the life early: references read as absent although the memory is not freed yet.
    void EndLife();

private:
    Life life_;
};

[[noreturn]] void ThrowAbsentRef(const char* accessor);

template<class T>
class Ref {
public:
    constexpr Ref() = default;
    constexpr Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target)
    {
        if (!target) return;
        if constexpr (std::is_base_of_v<Tracked, T>)
            life_ = target->life();
        else
            life_ = dynamic_cast<const Tracked*>(target)->life();  // an interface of a component
    }
    Ref(T& target) : Ref(&target) {}
    template<class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.get()))
    {}

    // The target, or null once it is destroyed.
    T* get() const { return life_.Lasts() ? target_ : nullptr; }
    T* operator->() const
    {
        if (!life_.Lasts()) ThrowAbsentRef(std::source_location::current().function_name());  // names T
        return target_;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return life_.Lasts(); }
    // Nothing was ever set: a destroyed target still answers false.
    bool NeverSet() const { return life_.generation == 0; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    T* target_ = nullptr;
    Tracked::Life life_;
};

}  // namespace lumidor
