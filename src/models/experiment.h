// An A/B experiment in one line: its index, what an unset value means, and what each variant means.
//
//     constexpr Experiment fallSpeed{FallSpeed, 0.25f, {0.18f, 0.2f, 0.22f, 0.25f, 0.28f}};
//     constexpr NumberExperiment curve{Curve, 12};  // its variants are computed with, not looked up
//     const ExperimentSet experiments{fallSpeed, curve, undo.Retired()};
//     const ExperimentSet many({{Speed, 5}, {Curve, 12}}, {{Undo, 3}});  // plain numbers, then retired ones
//
//     InitAbSettings(experiments);
//     float speed = fallSpeed.In(values);  // plain numbers: rules and searches need no store
#pragma once
#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/enum_names.h"
#include "foundation/log/enforce.h"
#include "foundation/text/format.h"

namespace lumidor {

// A plain number, or a member of a game's own enumeration.
struct ExperimentIndex {
    int value;              // stored: never renumbered
    std::string_view name;  // empty without LUMIDOR_ENUM

    template<class Index>
    constexpr ExperimentIndex(Index index) : value(int(index))
    {
        if constexpr (NamedEnum<Index>)
            for (auto& member : enumMembers<Index>)
                if (member.value == value) name = member.name;
    }
    int In(std::span<const int> values) const { return value < int(values.size()) ? values[value] : -1; }
};

template<class T, std::size_t count>
struct Experiment {
    ExperimentIndex index;
    T ifUnset;
    std::array<T, count> variants;
    std::string_view complaint;  // {0} is the value, {1} and {2} are the index and its name
    bool isRetired = false;

    constexpr Experiment(ExperimentIndex index, T ifUnset, const T (&variants)[count],
                         std::string_view complaint = "Unexpected abVal for {2}: {0}")
        : index(index), ifUnset(ifUnset), variants(std::to_array(variants)), complaint(complaint)
    {}
    constexpr Experiment Retired() const  // no longer drawn; players keep theirs
    {
        auto retired = *this;
        retired.isRetired = true;
        return retired;
    }
    static constexpr int Count() { return int(count); }

    // A value beyond the variants is reported, and counts as unset.
    T In(std::span<const int> values,
         const char* caller = std::source_location::current().function_name()) const
    {
        return Of(index.In(values), caller);
    }
    T Of(int value, const char* caller = std::source_location::current().function_name()) const
    {
        if (value >= 0 && value < Count()) return variants[value];
        if (value != -1) Enforce::Fail(Format(complaint, value, index.value, index.name), caller);
        return ifUnset;
    }
};

struct NumberExperiment {
    ExperimentIndex index;
    int count;
    bool isRetired = false;

    constexpr NumberExperiment(ExperimentIndex index, int count) : index(index), count(count) {}
    constexpr NumberExperiment Retired() const
    {
        auto retired = *this;
        retired.isRetired = true;
        return retired;
    }
    constexpr int Count() const { return count; }

    int In(std::span<const int> values) const { return index.In(values); }  // -1: unset
};

// What AbSettings needs to know of all the experiments of a game.
struct ExperimentSet {
    std::vector<int> ranges, deprecated;

    explicit ExperimentSet(const auto&... experiments) { (Add(experiments), ...); }
    ExperimentSet(std::initializer_list<NumberExperiment> drawn,
                  std::initializer_list<NumberExperiment> retired, const auto&... others)
        : ExperimentSet(others...)
    {
        for (auto& experiment : drawn) Add(experiment);
        for (auto& experiment : retired) Add(experiment.Retired());
    }

private:
    void Add(const auto& experiment)
    {
        int index = experiment.index.value;
        if (experiment.isRetired) deprecated.push_back(index);
        if (int(ranges.size()) <= index) ranges.resize(index + 1, 1);
        ranges[index] = experiment.Count();
    }
};

}  // namespace lumidor
