#include "games/numbers/number_drop/variants.h"

#include "gameframework/controller/level_controller_ext.h"
#include "models/by_variant.h"

namespace lumidor::number_drop {
namespace {

constexpr int never = 1 << 30;

Settings RulesOf(const LevelControllerExt& game, bool autoFall)
{
    using enum ProgressionType;
    auto ab = [&game](Experiment index) { return game.GetAbSetting(index); };
    auto redrawChance = [](int variant) {
        return ByVariant(variant, {0, 0, 0, 0, 0.06, 0.12, 0.18, 0.24, 0.3, 0.36, 0.42}, 0.f,
                         "Invalid abVal for ReRandomizeProb: {0}");
    };
    return {
        .rows = game.SelectByDifficulty(8, 7, 6) - (ab(OneLessRowWhenNotFalling) == 1 && !autoFall),
        .autoFall = autoFall,
        .onlyEndWhenNoMergePossible = ByVariant(ab(OnlyEndWhenNoMergePossible), {false, !autoFall, true},
                                                true, "Invalid abVal for OnlyEndWhenNoMergePossible: {0}"),
        .progressionType = ByVariant(ab(Progression), {None, IncreaseMinAndMax, JustIncreaseMax},
                                     JustIncreaseMax, "Invalid abVal for ProgType: {0}", None),
        .fasterProgress2x = ab(FasterProgress) > 1,
        .fasterProgress2xLater = ab(FasterProgress) == 1 || ab(FasterProgress) == 4,
        // This one shares its variant with the speed of the animations.
        .lateProgressionSpeed =
            ByVariant(ab(AnimationSpeed), {2.0, 2.1, 2.2, 2.3, 2.4, 2.4, 2.4, 2.4, 2.5, 2.6, 2.7, 2.8}, 2.4,
                      "Unexpected abVal for lateProgressionSpeed: {0}"),
        .reRandomizeProb = redrawChance(ab(ReRandomizeProb)),
        .reRandomizeProb2 = redrawChance(ab(ReRandomizeProb2)),
        .lastRoundOfSmallRange = ByVariant(ab(ExtraRange), {never, never, 5, 9, 13, 17, 21, -1, -1}, 5,
                                           "Unexpected abVal for extraRange: {0}", never),
        .MinHighestBlockPower = ab(ExtraRange) >= 7 ? 6 : 5,
    };
}

}  // namespace

Tuning Tuning::Of(const LevelControllerExt& game, bool autoFall)
{
    auto ab = [&game](Experiment index) { return game.GetAbSetting(index); };
    float fallSpeed =
        ByVariant(ab(FallSpeed), {0.18, 0.2, 0.22, 0.235, 0.25, 0.25, 0.25, 0.25, 0.265, 0.28, 0.3}, 0.25f,
                  "Invalid abVal for FallSpeed: {0}");
    return {
        .rules = RulesOf(game, autoFall),
        .fallSpeed = autoFall ? fallSpeed : 0,
        .animationSpeedFactor = ByVariant(ab(AnimationSpeed), {0.85, 0.9, 0.95, 1, 1, 1, 1.05, 1.1, 1.15},
                                          1.f, "Invalid abVal for AnimationSpeedFactor: {0}"),
        .minPowerToHighlight = ByVariant(ab(MinPowerToHighlight), {never, 9, 10, 10, 10, 10, 11}, 10,
                                         "Invalid abVal for MinPowerToHighlight: {0}"),
        .allowUndos = ab(Undos) != 0,
        .freeUndoEachGame = ab(Undos) != 0 && ab(Undos) != 1,
    };
}

}  // namespace lumidor::number_drop
