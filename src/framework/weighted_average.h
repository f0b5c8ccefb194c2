// An exponentially weighted mean: each sample weighs less with every one that follows.
#pragma once
#include <cmath>

#include "foundation/text/format.h"

namespace lumidor {

class WeightedAverage {
public:
    // What is left of the weight of all earlier samples when one is added: 1 gives the plain mean.
    explicit WeightedAverage(float mul, float initialVal = 0, int nTimesToSeedWithInitialVal = 0) : mul_(mul)
    {
        for (int i = 0; i < nTimesToSeedWithInitialVal; ++i) Add(initialVal);
    }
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
    std::string ToString() const
    {
        return Format("[av:{0}, mul:{1}]", HaveAverage() ? TextOf(Average()) : "NA", mul_);
    }

private:
    float mul_, sum_ = 0, weight_ = 0;
};

}  // namespace lumidor
