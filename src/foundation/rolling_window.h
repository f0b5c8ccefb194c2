// A rolling window over the last N items of a stream, and a rolling average.
#pragma once
#include <deque>
#include <optional>
#include <utility>
#include <vector>

#include "foundation/log/enforce.h"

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
    void JustAdd(T item) { Add(std::move(item)); }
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
    // Returns the value that left the window; 0 while it fills.
    double Add(double value)
    {
        double popped = window_.Add(value).value_or(0);
        total_ += value - popped;
        return popped;
    }
    int Count() const { return window_.Count(); }
    int WindowSize() const { return window_.WindowSize(); }
    // Both give -1 when it is empty; Average also reports that.
    double GetAverage() const { return Count() == 0 ? -1 : total_ / Count(); }
    double Average() const { return Enforce::GreaterThan(Count(), 0) ? GetAverage() : -1; }

private:
    RollingWindow<double> window_;
    double total_ = 0;
};
using LastNAverage = RollingAverage;

// For each element, the mean of the window that ends with it.
template<class Sequence>
std::vector<double> RollingAverageOf(const Sequence& sequence, int windowSize)
{
    RollingAverage window(windowSize);
    std::vector<double> means;
    for (double value : sequence) {
        window.Add(value);
        means.push_back(window.Average());
    }
    return means;
}

}  // namespace lumidor
