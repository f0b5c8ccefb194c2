// A queue that is open at both ends: undo histories, recent choices, pools.
//
// It is a std::deque whose removals hand over the element, and whose access is checked.
#pragma once
#include <deque>
#include <initializer_list>

#include "collections/list_extensions.h"

namespace lumidor {

template<class T>
class Deque : public std::deque<T> {
public:
    Deque() = default;
    Deque(std::initializer_list<T> items) : std::deque<T>(items) {}

    int Count() const { return int(this->size()); }

    // Counted from the front. Throws std::out_of_range.
    T& operator[](int index) { return this->at(index); }
    const T& operator[](int index) const { return this->at(index); }

    void AddToBack(T item) { this->push_back(std::move(item)); }
    void AddToFront(T item) { this->push_front(std::move(item)); }
    // These throw std::logic_error when there is nothing to remove.
    T RemoveFromBack() { return RemoveLast(*this); }
    T RemoveFromFront() { return RemoveFirst(*this); }

    // Removes the first item that equals this one, and tells whether there was one.
    bool Remove(const T& item)
    {
        auto found = std::find(this->begin(), this->end(), item);
        if (found == this->end()) return false;
        this->erase(found);
        return true;
    }
};

}  // namespace lumidor
