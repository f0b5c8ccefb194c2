// The game's own variants, and what they do to the strength of the computer player.
#include "foundation/enforce.h"
#include "foundation/format.h"
#include "gameframework/level_controller_state.h"

namespace lumidor {

// Maps the difficulty to an index for choosing among three or four values, and keeps the index
// pairs for the computer's strength. The difficulty interval itself comes from the base class.
int LevelControllerExt::DifficultyIndex(int choices) const
{
    switch (difficultySetting) {
        case Difficulty::Easy: return 0;
        case Difficulty::Medium: return 1;
        case Difficulty::Hard: return 2;
        case Difficulty::ExtraHard:
            // ExtraHard has an index only among four choices. With three it reaches the failure
            // below, and if that returns, index 1 picks the medium value.
            if (choices == 4) return 3;
            break;
        case Difficulty::Online: break;
    }
    Enforce::Fail(Format("Unexpected difficultySetting:{0}", EnumName(difficultySetting)));
    return 1;
}

void LevelControllerExt::InitAbSettings(std::vector<int>, const AbOptions&) {}

int LevelControllerExt::GetAbSetting(int) const
{
    // The header's value for unset, which DiffRange and DiffStart pass on.
    return -1;
}

std::optional<int> LevelControllerExt::TryGetAbSetting(int) const
{
    return {};
}

void LevelControllerExt::EnableAbTestingDifficultyRange(std::pair<int, int> easy, std::pair<int, int> medium,
                                                        std::pair<int, int> hard)
{
    state_->abTestingDifficultyRange = true;
    // Slots follow DifficultyIndex: 0 easy, 1 medium, 2 hard.
    state_->rangeIndexes[0] = easy;
    state_->rangeIndexes[1] = medium;
    state_->rangeIndexes[2] = hard;
}

void LevelControllerExt::ResetCachedDifficultyInterval()
{
    state_->difficultyCached.reset();
}

Vec2 LevelControllerExt::GetDifficultyInterval()
{
    return LevelController::GetDifficultyInterval();
}

bool LevelControllerExt::PendingProgressReset(bool)
{
    return false;
}

}  // namespace lumidor
