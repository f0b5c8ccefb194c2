// A long list whose entries come in equal buckets, each when it is first needed.
//
// The owner supplies the buckets; the list itself loads nothing.
#pragma once
#include <optional>
#include <vector>

#include "foundation/log/enforce.h"

namespace lumidor {

template<class T>
class BucketedList {
public:
    BucketedList() = default;
    BucketedList(int nBuckets, int numPerBucket, int count)
        : count_(count), numPerBucket_(numPerBucket), buckets_(nBuckets)
    {}

    int Count() const { return count_; }  // with those that aren't loaded yet
    void SetCount(int count) { count_ = count; }
    int NumPerBucket() const { return numPerBucket_; }

    void SetListForBucket(int bucket, std::vector<T> list) { buckets_.at(bucket) = std::move(list); }
    bool LoadedBucket(int bucket) const { return buckets_.at(bucket).has_value(); }
    bool Have(int index) const { return LoadedBucket(index / numPerBucket_); }

    // Null while its bucket isn't loaded.
    const T* TryGet(int index) const
    {
        if (!Enforce::InRange(index, 0, count_) || !Have(index)) return nullptr;
        return &buckets_[index / numPerBucket_]->at(index % numPerBucket_);
    }
    // An empty value, with a report, where there is none.
    const T& operator[](int index) const
    {
        static const T none{};
        if (!Enforce::InRange(index, 0, count_)) return none;
        auto* entry = TryGet(index);
        return Enforce::NotNull(entry) ? *entry : none;
    }

private:
    int count_ = 0, numPerBucket_ = 1;
    std::vector<std::optional<std::vector<T>>> buckets_;
};

}  // namespace lumidor
