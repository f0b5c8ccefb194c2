// Recent values in insertion order, with a membership test in constant time.
#pragma once
#include <unordered_set>

#include "collections/deque.h"
#include "foundation/log/enforce.h"

namespace lumidor {

template<class T>
class DequeAndSet {
public:
    DequeAndSet() = default;
    explicit DequeAndSet(int capacity) : list_(capacity), set_(capacity) {}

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
    void Set(int index, T value)
    {
        set_.erase(set_.find(list_[index]));
        set_.insert(value);
        list_[index] = std::move(value);
    }
    void Clear()
    {
        list_.clear();
        set_.clear();
    }

    bool Contains(const T& value) const { return set_.contains(value); }
    int Count() const { return list_.Count(); }
    // 0 is the oldest. Throws std::out_of_range.
    const T& operator[](int index) const { return list_[index]; }
    const Deque<T>& list() const { return list_; }
    const std::unordered_multiset<T>& set() const { return set_; }
    auto begin() const { return list_.begin(); }
    auto end() const { return list_.end(); }

private:
    Deque<T> list_;
    std::unordered_multiset<T> set_;
};

template<class T>
using ListAndSet = DequeAndSet<T>;

}  // namespace lumidor
