// A list for the inner loops of solvers: clearing keeps its memory, and indices are not checked.
#pragma once
#include <vector>

namespace lumidor {

template<class T>
class FastList : public std::vector<T> {
public:
    FastList() = default;
    explicit FastList(int capacity) { this->reserve(capacity); }

    int Count() const { return int(this->size()); }
    int Capacity() const { return int(this->capacity()); }
    void Add(T item) { this->push_back(std::move(item)); }
    void Clear() { this->clear(); }
};

}  // namespace lumidor
