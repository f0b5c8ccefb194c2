// The game's own variants, and what they do to the strength of the computer player.
#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "gameframework/controller/level_controller_state.h"
#include "models/ab_settings.h"
#include "models/experiment.h"
#include "models/minigame_settings.h"
#include "models/remote_config.h"

namespace lumidor {
namespace {

// Stands for a variant without a usable value; StepsFrom() counts it as no steps.
constexpr int unset = -1;

// Variants around the middle ones, which change nothing: each further one counts a step more.
int StepsFrom(int variant, int firstNeutral, int lastNeutral)
{
    // At most one of the two terms differs from 0. With 4 to 6 neutral, variant 2 gives -2, 5
    // gives 0 and 9 gives 3.
    if (variant == unset) return 0;
    return std::min(variant - firstNeutral, 0) + std::max(variant - lastNeutral, 0);
}

}  // namespace

int LevelControllerExt::DifficultyIndex(int choices) const
{
    switch (difficultySetting) {
        case Difficulty::Easy: return 0;
        case Difficulty::Medium: return 1;
        case Difficulty::Hard: return 2;
        // Has an index of its own only where there are four choices; otherwise it ends in the
        // failure below, like Online, and counts as medium.
        case Difficulty::ExtraHard:
            if (choices == 4) return 3;
            break;
        case Difficulty::Online: break;
    }
    Enforce::Fail(Format("Unexpected difficultySetting:{0}", EnumName(difficultySetting)));
    return 1;
}

void LevelControllerExt::InitAbSettings(const ExperimentSet& experiments, const AbOptions& options)
{
    // Without a game view the id is empty, and the first argument below consists of the postfix
    // and "_ab" alone.
    std::string id = gameView() ? gameView()->gameId() : std::string();
    abSettings_ = std::make_unique<AbSettings>(
        id + options.keyPostfix + "_ab", id, experiments.ranges,
        AbSettings::Options{.deprecated = experiments.deprecated,
                            .randomizeIfNothingSaved = options.randomizeIfNothingSaved,
                            .serverOverrides = LumidorRemoteConfig::instance().abSettingsServerOverrides});
}

int LevelControllerExt::GetAbSetting(int index) const
{
    if (!Enforce::True(abSettings_ != nullptr, "GetAbSetting - InitAbSettings was not called")) return unset;
    return abSettings_->GetAbSetting(index);
}

std::optional<int> LevelControllerExt::TryGetAbSetting(int index) const
{
    if (!Enforce::True(abSettings_ != nullptr, "TryGetAbSetting - InitAbSettings was not called")) return {};
    return abSettings_->TryGetAbSetting(index);
}

void LevelControllerExt::EnableAbTestingDifficultyRange(std::pair<int, int> easy, std::pair<int, int> medium,
                                                        std::pair<int, int> hard)
{
    // In each pair the first number is the index of the setting for the interval's width, the
    // second that of the setting for its position.
    state_->difficultyVariants = {{easy, medium, hard}};
}

std::pair<int, int> LevelControllerExt::DiffRangeIndexes() const
{
    // ExtraHard has index 3 and shares the pair of Hard. EnableAbTestingDifficultyRange() must
    // have been called before, as value() throws on an empty optional.
    return state_->difficultyVariants.value()[std::min(DifficultyIndex(4), 2)];
}

void LevelControllerExt::SetDiffRange(int value)
{
    // An interval that is already cached stays in use until ResetCachedDifficultyInterval() is
    // called; the same holds for SetDiffStart().
    if (abSettings_) abSettings_->OverrideValue(DiffRangeIndexes().first, value);
}

void LevelControllerExt::SetDiffStart(int value)
{
    if (abSettings_) abSettings_->OverrideValue(DiffRangeIndexes().second, value);
}

void LevelControllerExt::ResetCachedDifficultyInterval()
{
    state_->difficultyCached.reset();
}

Vec2 LevelControllerExt::GetDifficultyInterval()
{
    auto& cached = state_->difficultyCached;
    if (cached) return *cached;
    Vec2 usual = LevelController::GetDifficultyInterval();
    // Returned without being cached, so variants enabled later still take effect.
    if (!state_->difficultyVariants) return usual;

    int range = DiffRange(), start = DiffStart();
    auto outOfRange = [](const char* name, int value) {
        return Format("GetDifficultyInterval() - {0} value of {1} out of range", name, value);
    };
    // A value that fails the check is treated as unset and leaves its side of the sum unchanged.
    if (!Enforce::InRange(range, unset, 11, outOfRange("abValRange", range))) range = unset;
    if (!Enforce::InRange(start, unset, 9, outOfRange("abValStart", start))) start = unset;
    // Lower variants make the interval narrower, higher ones wider; others move it down or up.
    float narrower = -0.02f * float(StepsFrom(range, 4, 6));
    float higher = 0.03f * float(StepsFrom(start, 3, 5));
    // With a usual interval of 0.4 to 0.6, range 8 is two steps wider (-0.04) and start 1 two
    // steps lower (-0.06), which gives 0.30 to 0.58.
    Vec2 changed{std::clamp(usual.x + narrower + higher, 0.f, 1.f),
                 std::clamp(usual.y - narrower + higher, 0.f, 1.f)};
    // Clamping can squeeze the ends together: 0.95 to 1 moved up by 0.09 becomes 1 to 1. The usual
    // interval is then cached instead, so the check is not repeated on each call.
    cached = Enforce::GreaterThan(changed.y, changed.x + 0.01f) ? changed : usual;
    return *cached;
}

bool LevelControllerExt::PendingProgressReset(bool resetIfTrue)
{
    auto* info = GetGameInfo();
    if (!Enforce::True(info != nullptr, "PendingProgressReset() - gameInfo null!?")) return false;
    // What is pending is kept per game and difficulty, so the answer concerns the current
    // difficulty only.
    if (!MinigameSettings::Instance().HasPendingProgressReset(info->id, difficultySetting, resetIfTrue))
        return false;
    Log::Info("PendingProgressReset() - resetting pendingProgress, and returning true!");
    return true;
}

}  // namespace lumidor
