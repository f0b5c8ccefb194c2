// A running mean that forgets: each sample weighs less with every one that follows.
#pragma once
#include <cmath>

namespace lumidor {

class WeightedAverage {
public:
    // What is left of the weight of all earlier samples when one is added: 1 gives the plain mean.
    explicit WeightedAverage(float mul) : mul_(mul) {}
    static WeightedAverage FromNumIterationsToHalf(int samples)
    {
        return WeightedAverage(float(std::pow(0.5, 1.0 / samples)));
    }

    void Add(float value)
    {
        sum_ = sum_ * mul_ + value;
        weight_ = weight_ * mul_ + 1;
    }
    bool HaveAverage() const { return weight_ > 0; }
    float Average() const { return sum_ / weight_; }
    void Reset() { sum_ = weight_ = 0; }

private:
    float mul_, sum_ = 0, weight_ = 0;
};

}  // namespace lumidor
