// The last so many items of a stream, and their average.
#pragma once
#include <deque>
#include <optional>
#include <utility>
#include <vector>

namespace lumidor {

template<class T>
class RollingWindow {
public:
    // May start with more items than it later holds, oldest first; then it stays that long.
    explicit RollingWindow(int windowSize, const std::vector<T>& initial = {})
        : queue_(initial.begin(), initial.end()), windowSize_(windowSize)
    {}

    // Returns the oldest item when it had to leave for this one.
    std::optional<T> Add(T item)
    {
        std::optional<T> popped;
        if (Count() >= windowSize_ && Count() > 0) {
            popped = std::move(queue_.front());
            queue_.pop_front();
        }
        queue_.push_back(std::move(item));
        return popped;
    }
    void Clear() { queue_.clear(); }

    int Count() const { return int(queue_.size()); }
    int WindowSize() const { return windowSize_; }
    std::vector<T> ToArray() const { return {queue_.begin(), queue_.end()}; }  // oldest first

private:
    std::deque<T> queue_;
    int windowSize_;
};

class RollingAverage {
public:
    explicit RollingAverage(int windowSize, const std::vector<double>& initial = {})
        : window_(windowSize, initial)
    {
        for (double value : initial) total_ += value;
    }
    void Add(double value) { total_ += value - window_.Add(value).value_or(0); }
    int Count() const { return window_.Count(); }
    double GetAverage() const { return Count() == 0 ? -1 : total_ / Count(); }  // -1 when empty

private:
    RollingWindow<double> window_;
    double total_ = 0;
};

}  // namespace lumidor
