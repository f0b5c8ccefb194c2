// An object pool, so that cards, tiles and effects are built only once.
//
//     Pool<Card> cards{*this, BuildCard};                     // a member of the component that owns them
//     Card& card = cards.Instantiate({.at = pile.Position()});
//     cards.Destroy(card);                                    // hidden, and the first to be taken next
//
// Returning an object ends its GameTweens. It is reused as it was left: reset it after taking it, or in
// `doIfReusing`.
#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <stdexcept>
#include <vector>

#include "foundation/log/enforce.h"
#include "framework/rotation.h"
#include "framework/tween/tween.h"

namespace lumidor {

struct PoolPlace {
    std::optional<Vec3> at;         // in the world; otherwise it stays where it was made or left
    bool useLocalPos = false;       // `at` counts from the parent
    SceneObject* parent = nullptr;  // the pool's own parent when none is given
    float autoDestroyAfter = -1;    // comes back by itself after so many seconds of game time
    std::optional<Vec3> rotation;   // angles in the world
};

template<class T>
class Pool {
public:
    // The objects are children of the owner, or of `parent`. The pool must not outlive the owner.
    Pool(Component& owner, SceneObject::Builder builder, SceneObject* parent = nullptr)
        : owner_(owner), parent_(parent ? *parent : owner.object)
    {
        make_ = [builder = std::move(builder)](SceneObject& below) -> SceneObject& {
            return below.Build("Pooled", builder, {.active = false});
        };
    }
    // More of the kind of this object, which must have been made with Build.
    Pool(Component& owner, T& original, SceneObject* parent = nullptr)
        : owner_(owner), parent_(parent ? *parent : owner.object)
    {
        make_ = [original = Ref<T>(original)](SceneObject& below) -> SceneObject& {
            if (!original) throw std::logic_error("the pool's original is gone");
            return original->object.Copy(&below);
        };
    }
    Pool(const Pool&) = delete;

    T& Instantiate(const PoolPlace& place = PoolPlace(), const std::function<void(T&)>& doIfReusing = {})
    {
        T* reused = TakeFree();
        T& item = reused ? *reused : Make(place.parent ? *place.parent : parent_);
        SceneObject& object = item.object;
        if (place.parent && object.Parent() != place.parent) object.SetParent(*place.parent);
        if (place.at && place.useLocalPos) object.SetAt(*place.at);
        if (place.at && !place.useLocalPos) object.SetPosition(*place.at);
        if (place.rotation) SetWorldEuler(object, *place.rotation);
        object.SetActive(true);
        if (reused && doIfReusing) doIfReusing(item);
        if (place.autoDestroyAfter > -1) {
            Enforce::GreaterThan(place.autoDestroyAfter, 0);
            Destroy(item, place.autoDestroyAfter);
        }
        return item;
    }

    // Makes one free object, unless there are so many in all. Once a frame, it spreads the cost of many.
    void GrowTowards(int size)
    {
        if (int(entries_.size()) < size) Destroy(Make(parent_));
    }

    void Destroy(T& item)
    {
        Entry* entry = Find(item);
        if (!entry || entry->state == State::Free) return;
        GameTween::CancelBelow(item.object);
        item.object.SetActive(false);
        entry->state = State::Free;
        free_.push_back(Ref<T>(item));
    }
    // Later, unless it was returned and taken again by then.
    void Destroy(T& item, float delay)
    {
        Entry* entry = Find(item);
        if (!entry) return;
        auto giveBack = [this, owner = Ref(owner_), item = Ref<T>(item), take = entry->take] {
            Entry* now = owner && item ? Find(*item) : nullptr;
            if (now && now->take == take) Destroy(*item);
        };
        // Not a routine: the object comes back also when the owner's round ends meanwhile.
        VespinTween::DelayedCall(owner_, giveBack, delay);
    }
    // Hidden now, but taken again only after the delay.
    void DestroyAndReturnAfterDelay(T& item, float delay)
    {
        Entry* entry = Find(item);
        if (!entry || entry->state == State::Free) return;
        item.object.SetActive(false);
        entry->state = State::Unlisted;
        Destroy(item, delay);
    }
    void DestroyAllActive()
    {
        for (T* item : AllActive()) Destroy(*item);
    }
    // Destroys all free objects. The others no longer count as active, but may still be returned.
    void TrulyDestroyAll()
    {
        for (auto& entry : entries_) entry.state = State::Unlisted;
        for (auto& item : free_)
            if (item) item->object.Destroy();
        free_.clear();
    }
    std::vector<T*> AllActive() const
    {
        std::vector<T*> active;
        for (auto& entry : entries_)
            if (entry.item && entry.state == State::Out) active.push_back(entry.item.get());
        return active;
    }

private:
    enum class State { Out, Unlisted, Free };  // Unlisted: out too, but not in AllActive
    struct Entry {
        Ref<T> item;
        State state = State::Out;
        int take = 0;  // counts how often it was taken
    };

    Entry* Find(const T& item)
    {
        auto found =
            std::find_if(entries_.begin(), entries_.end(), [&](auto& entry) { return entry.item == &item; });
        return found == entries_.end() ? nullptr : &*found;
    }
    T* TakeFree()
    {
        while (!free_.empty()) {
            Ref<T> last = free_.back();
            free_.pop_back();
            if (!last) continue;  // destroyed from outside
            Entry& entry = *Find(*last);
            entry.state = State::Out;
            ++entry.take;
            return last.get();
        }
        return nullptr;
    }
    T& Make(SceneObject& parent)
    {
        std::erase_if(entries_, [](auto& entry) { return !entry.item; });
        T* made = make_(parent).template Get<T>();
        if (!made) throw std::logic_error("the pool's builder makes objects of another kind");
        entries_.push_back({*made});
        return *made;
    }

    Component& owner_;
    SceneObject& parent_;
    std::function<SceneObject&(SceneObject&)> make_;
    std::vector<Entry> entries_;  // in the order in which they were made
    std::vector<Ref<T>> free_;    // the last one returned is taken first
};

}  // namespace lumidor
