// A double-ended queue: undo histories, recent choices, pools.
//
// It is a std::deque whose removals return the element, and whose indices are checked.
#pragma once
#include <deque>
#include <initializer_list>
#include <vector>

#include "collections/list_extensions.h"
#include "foundation/text/format.h"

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

    // Counted from the front. These throw std::out_of_range.
    T& operator[](int index) { return this->begin()[CheckExistingIndexArgument(index)]; }
    const T& operator[](int index) const { return this->begin()[CheckExistingIndexArgument(index)]; }
    void Insert(int index, T item)
    {
        this->insert(this->begin() + CheckNewIndexArgument(index), std::move(item));
    }
    void RemoveAt(int index) { this->erase(this->begin() + CheckExistingIndexArgument(index)); }

    void AddToBack(T item) { this->push_back(std::move(item)); }
    void Add(T item) { AddToBack(std::move(item)); }
    // These throw std::logic_error when there is nothing to remove.
    T RemoveFromBack() { return RemoveLast(NotEmpty()); }
    T RemoveFromFront() { return RemoveFirst(NotEmpty()); }
    void Clear() { this->clear(); }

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

    // --- for games to come ---
    // Nominal, since a std::deque grows without moving: the given capacity, doubled until the elements fit.
    int Capacity() const
    {
        int capacity = capacity_;
        while (capacity < Count()) capacity = std::max(1, capacity * 2);
        return capacity;
    }
    void SetCapacity(int capacity)
    {
        if (capacity < Count()) throw std::out_of_range("Capacity cannot be set to a value less than Count");
        capacity_ = capacity;
    }
    template<class Sequence>
    void InsertRange(int index, const Sequence& items)
    {
        this->insert(this->begin() + CheckNewIndexArgument(index), std::begin(items), std::end(items));
    }
    void RemoveRange(int offset, int count)
    {
        CheckRangeArguments(offset, count);
        this->erase(this->begin() + offset, this->begin() + offset + count);
    }
    void AddToFront(T item) { this->push_front(std::move(item)); }
    // As a queue.
    void Enqueue(T item) { AddToBack(std::move(item)); }
    T Dequeue() { return RemoveFromFront(); }

private:
    Deque& NotEmpty()
    {
        if (this->empty()) throw std::logic_error("The deque is empty.");
        return *this;
    }
    int CheckExistingIndexArgument(int index) const
    {
        if (index < 0 || index >= Count())
            Refuse("Invalid existing index {0} for source length {1}", index, Count());
        return index;
    }

    int CheckNewIndexArgument(int index) const
    {
        if (index < 0 || index > Count())
            Refuse("Invalid new index {0} for source length {1}", index, Count());
        return index;
    }

    void CheckRangeArguments(int offset, int count) const
    {
        if (offset < 0) Refuse("Invalid offset {0}", offset);
        if (count < 0) Refuse("Invalid count {0}", count);
        if (count > Count() - offset)
            Refuse("Invalid offset ({0}) or count + ({1}) for source length {2}", offset, count, Count());
    }

    [[noreturn, gnu::cold]] static void Refuse(const char* text, auto... values)
    {
        throw std::out_of_range(Format(text, values...));
    }

    int capacity_ = DefaultCapacity;
};

}  // namespace lumidor
