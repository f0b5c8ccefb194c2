// A list for the inner loops of solvers: clearing costs nothing and keeps the memory.
#pragma once
#include <algorithm>
#include <vector>

namespace lumidor {

template<class T>
class FastList {
public:
    explicit FastList(int capacity) : items_(capacity) {}

    int Count() const { return count_; }
    int Capacity() const { return int(items_.size()); }
    void Add(T item)
    {
        if (count_ == Capacity()) items_.resize(std::max(1, 2 * count_));
        items_[count_++] = std::move(item);
    }
    void Clear() { count_ = 0; }
    // Beyond Count it gives what was there before, and beyond the capacity it throws std::out_of_range.
    const T& operator[](int index) const { return items_.at(index); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.begin() + count_; }

private:
    std::vector<T> items_;
    int count_ = 0;
};

}  // namespace lumidor
