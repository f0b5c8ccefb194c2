// Iteration over boards: all places row by row, or those around one. Shared by Grid2D and FlexGrid.
//
// Nothing is collected in advance: each step reads the board's current state. A board has
// InBounds(place) and EntryAt(place), which makes the record that the walk yields.
#pragma once
#include <iterator>
#include <span>

#include "platform/base/math.h"

namespace lumidor {

// The eight neighbours of a place, row by row.
inline constexpr Vec2i stepsAround[] = {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}};

template<class Board>
class WalkOverAll {
public:
    explicit WalkOverAll(const Board& board) : board_(&board) {}

    class Iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = decltype(std::declval<const Board&>().EntryAt({}));

        Iterator() = default;
        explicit Iterator(const Board& board) : board_(&board) {}
        value_type operator*() const { return board_->EntryAt(place_); }
        Iterator& operator++()
        {
            ++place_.x;
            if (!board_->InBounds(place_)) place_ = {0, place_.y + 1};
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return !board_->InBounds(place_); }

    private:
        const Board* board_ = nullptr;
        Vec2i place_;
    };
    Iterator begin() const { return Iterator(*board_); }
    std::default_sentinel_t end() const { return {}; }

private:
    const Board* board_;
};

template<class Board>
class WalkAround {
public:
    WalkAround(const Board& board, Vec2i centre, std::span<const Vec2i> steps)
        : board_(&board), centre_(centre), steps_(steps)
    {}

    class Iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = decltype(std::declval<const Board&>().EntryAt({}));

        Iterator() = default;
        explicit Iterator(const WalkAround& walk) : walk_(walk) { SkipOutside(); }
        value_type operator*() const { return walk_.board_->EntryAt(Place()); }
        Iterator& operator++()
        {
            walk_.steps_ = walk_.steps_.subspan(1);
            SkipOutside();
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return walk_.steps_.empty(); }

    private:
        Vec2i Place() const { return walk_.centre_ + walk_.steps_.front(); }
        void SkipOutside()
        {
            while (!walk_.steps_.empty() && !walk_.board_->InBounds(Place()))
                walk_.steps_ = walk_.steps_.subspan(1);
        }
        WalkAround walk_;
    };
    Iterator begin() const { return Iterator(*this); }
    std::default_sentinel_t end() const { return {}; }

private:
    WalkAround() = default;

    const Board* board_ = nullptr;
    Vec2i centre_;
    std::span<const Vec2i> steps_;
};

}  // namespace lumidor
