// The game's A/B values: which deals it offers, and which hints.
#pragma once
#include "models/experiment.h"

namespace lumidor::klondike {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, OldThresholds, HelpAfterLosses, AcesToast, CantMoveToast, EasyThreshold,
             MediumThreshold, HardThreshold, CardsLook);
using enum AbIndexes;

constexpr NumberExperiment oldThresholds{OldThresholds, 12};  // a row of a table, in place of the thresholds
constexpr NumberExperiment helpAfterLosses{HelpAfterLosses, 3};  // the easiest of two or three deals
constexpr Experiment showsAcesToast{AcesToast, false, {false, true}};
constexpr Experiment showsCantMoveToast{CantMoveToast, true, {false, true}};

// The least share of won games that a deal needs.
constexpr Experiment<float, 12> easyThreshold{
    EasyThreshold, 0.1, {0.085, 0.09, 0.095, 0.1, 0.1, 0.1, 0.1, 0.1, 0.105, 0.11, 0.115, 0.12}};
constexpr Experiment<float, 11> mediumThreshold{
    MediumThreshold, 0.075, {0.055, 0.06, 0.065, 0.07, 0.075, 0.075, 0.075, 0.075, 0.075, 0.08, 0.085}};
constexpr Experiment<float, 13> hardThreshold{
    HardThreshold,
    0.025,
    {0.0175, 0.02, 0.0225, 0.025, 0.025, 0.025, 0.025, 0.025, 0.0275, 0.03, 0.0325, 0.035, 0.0375}};

constexpr NumberExperiment cardsLook{CardsLook, 5};  // a copy of the app's switch

inline const ExperimentSet experiments{
    oldThresholds.Retired(), helpAfterLosses.Retired(), showsAcesToast, showsCantMoveToast.Retired(),
    easyThreshold,           mediumThreshold,           hardThreshold,  cardsLook.Retired()};

}  // namespace lumidor::klondike
