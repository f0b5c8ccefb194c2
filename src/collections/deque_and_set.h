// Recent values in the order in which they were added, which also tells at once whether a value is among
// them.
#pragma once
#include <unordered_set>

#include "collections/deque.h"
#include "foundation/log/enforce.h"

namespace lumidor {

template<class T>
class DequeAndSet {
public:
    // Whether the value was not there yet. It is added in any case.
    bool Add(T value)
    {
        bool isNew = !Contains(value);
        set_.insert(value);
        list_.AddToBack(std::move(value));
        return isNew;
    }
    void RemoveFirst()
    {
        if (!Enforce::GreaterThan(Count(), 0)) return;
        set_.erase(set_.find(list_.RemoveFromFront()));
    }
    void Clear()
    {
        list_.clear();
        set_.clear();
    }

    bool Contains(const T& value) const { return set_.contains(value); }
    int Count() const { return list_.Count(); }
    const T& operator[](int index) const
    {
        return list_[index];
    }  // 0 is the oldest; throws std::out_of_range
    auto begin() const { return list_.begin(); }
    auto end() const { return list_.end(); }

private:
    Deque<T> list_;
    std::unordered_multiset<T> set_;
};

}  // namespace lumidor
