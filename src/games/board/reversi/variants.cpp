#include "games/board/reversi/variants.h"

namespace lumidor::reversi {
namespace {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, SearchDepth, HardBestMoveProb, MediumReduction, EasyReduction, EasyDifficulty);

// On Easy, Medium and Hard.
constexpr Experiment<std::array<int, 3>, 5> searchDepth{
    AbIndexes::SearchDepth, {1, 2, 3}, {{1, 2, 4}, {1, 2, 4}, {1, 2, 4}, {1, 2, 3}, {2, 3, 4}}};

constexpr Experiment<float, 10> hardBestMoveProb{AbIndexes::HardBestMoveProb,
                                                 0.96,
                                                 {1, 0.98, 0.96, 0.96, 0.96, 0.94, 0.92, 0.9, 0.88, 0.86},
                                                 "Unexpected abVal for HardBestMoveProb: {0}"};
constexpr float reductions[] = {0.03, 0.06, 0.09, 0.12, 0.15, 0.18, 0.21,
                                0.21, 0.21, 0.21, 0.24, 0.27, 0.3,  0.33};
constexpr auto complaint = "Unexpected abVal for GetBestMoveProb({1}): {0}";
constexpr Experiment mediumReduction{AbIndexes::MediumReduction, 0.21f, reductions, complaint};
constexpr Experiment easyReduction{AbIndexes::EasyReduction, 0.21f, reductions, complaint};

constexpr NumberExperiment easyMode{AbIndexes::EasyDifficulty, 12};

// One step down in difficulty.
float GetBestMoveProb(float baseProb, const Experiment<float, 14>& reduction, std::span<const int> values)
{
    return baseProb - reduction.In(values);
}

float MediumBestMoveProb(std::span<const int> values)
{
    return GetBestMoveProb(hardBestMoveProb.In(values), mediumReduction, values);
}

float EasyBestMoveProb(std::span<const int> values)
{
    return GetBestMoveProb(MediumBestMoveProb(values), easyReduction, values);
}

}  // namespace

const ExperimentSet Variants::experiments{searchDepth.Retired(), hardBestMoveProb, mediumReduction,
                                          easyReduction.Retired(), easyMode};

int Variants::SearchDepth(Difficulty difficulty) const
{
    auto depths = searchDepth.In(values);
    return int(difficulty) < std::ssize(depths) ? depths[int(difficulty)] : 3;
}

float Variants::BestMoveProb(Difficulty difficulty) const
{
    if (difficulty == Difficulty::Easy) return EasyBestMoveProb(values);
    if (difficulty == Difficulty::Medium) return MediumBestMoveProb(values);
    if (difficulty != Difficulty::Hard) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return hardBestMoveProb.In(values);
}

int Variants::EasyDifficulty(Difficulty difficulty) const
{
    return difficulty == Difficulty::Easy ? easyMode.In(values) : -1;
}

}  // namespace lumidor::reversi
