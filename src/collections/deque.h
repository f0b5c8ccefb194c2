// A double-ended queue: undo histories, recent choices, pools.
//
// It is a std::deque whose removals return the element, and whose indices are checked.
#pragma once
#include <deque>
#include <initializer_list>
#include <vector>

#include "collections/list_extensions.h"

namespace lumidor {

template<class T>
class Deque : public std::deque<T> {
public:
    static constexpr int DefaultCapacity = 8;

    Deque() = default;
    Deque(std::initializer_list<T> items) : std::deque<T>(items) {}
    // Empty. Write Deque<int>(128), not Deque<int>{128}, which holds one element.
    explicit Deque(int capacity) : capacity_(capacity)
    {
        if (capacity < 0) throw std::out_of_range("Capacity may not be negative.");
    }

    int Count() const { return int(this->size()); }
    // Nominal, since a std::deque grows without moving: the given capacity, doubled until the elements fit.
    int Capacity() const
    {
        int capacity = capacity_;
        while (capacity < Count()) capacity = std::max(1, capacity * 2);
        return capacity;
    }

    // Counted from the front. These throw std::out_of_range.
    T& operator[](int index) { return this->at(index); }
    const T& operator[](int index) const { return this->at(index); }
    void Insert(int index, T item) { this->insert(Position(index, 0), std::move(item)); }
    void RemoveAt(int index) { RemoveRange(index, 1); }
    void RemoveRange(int index, int count)
    {
        auto first = Position(index, count);
        this->erase(first, first + count);
    }

    void AddToBack(T item) { this->push_back(std::move(item)); }
    void AddToFront(T item) { this->push_front(std::move(item)); }
    // These throw std::logic_error when there is nothing to remove.
    T RemoveFromBack() { return RemoveLast(NotEmpty()); }
    T RemoveFromFront() { return RemoveFirst(NotEmpty()); }
    void Clear() { this->clear(); }

    // As a list and as a queue.
    void Add(T item) { AddToBack(std::move(item)); }
    void Enqueue(T item) { AddToBack(std::move(item)); }
    T Dequeue() { return RemoveFromFront(); }

    // Of the first element that equals this one; -1 when there is none.
    int IndexOf(const T& item) const
    {
        return lumidor::IndexOf(*this, [&](const T& each) { return each == item; });
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    bool Remove(const T& item)
    {
        int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    std::vector<T> ToArray() const { return {this->begin(), this->end()}; }

private:
    Deque& NotEmpty()
    {
        if (this->empty()) throw std::logic_error("The deque is empty.");
        return *this;
    }
    auto Position(int index, int count)
    {
        if (index < 0 || count < 0 || count > Count() - index) throw std::out_of_range("Outside the deque.");
        return this->begin() + index;
    }

    int capacity_ = DefaultCapacity;
};

}  // namespace lumidor
