/*
 * Keeps the recent deals and the count since the last win in memory, and saves them to the model
 * with each change. The constructor reads both back, so they outlast a session.
 */
#include "games/cards/shared/solitaire/deal_history.h"

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "platform/base/random.h"

namespace lumidor::cards {

DealHistory::DealHistory(std::string storageId) : model(std::move(storageId))
{
    auto stored = model.TryGet<std::vector<int>>("recentLevels");
    // NoteRecentLevel always stores the list, so a missing one means that no deal was noted yet.
    isFirstTimePlayingEver = !stored;
    if (stored) recentLevels = *stored;
    levelsSinceSuccess = model.TryGet<int>("levelsSinceSuccess").value_or(0);
}

bool DealHistory::IsRecent(int level) const
{
    return Contains(recentLevels, level);
}

void DealHistory::NoteRecentLevel(int level)
{
    constexpr int maxRecentLevels = 50;
    // A level already in the list keeps its old place; a 51st pushes out the oldest.
    if (!IsRecent(level)) recentLevels.push_back(level);
    if (recentLevels.size() > maxRecentLevels) RemoveFirst(recentLevels);
    isFirstTimePlayingEver = false;
    model.Set("recentLevels", recentLevels);
    model.Save();
}

void DealHistory::UpdateLevelsSinceSuccess(int newValue)
{
    levelsSinceSuccess = newValue;
    model.Set("levelsSinceSuccess", levelsSinceSuccess);
    model.Save();
}

int DealHistory::ExtraCandidates(int variant) const
{
    if (levelsSinceSuccess < 3 || variant < 0 || !Enforce::InRange(variant, 0, 3)) return 0;
    // Variant 2 gives 1 extra after three levels without a win and 2 from four on; variant 1 stays
    // at 1.
    return std::min(variant, levelsSinceSuccess - 2);
}

int DrawAccepted(int count, const std::function<bool(int)>& accepts)
{
    constexpr int maxTries = 200;
    for (int tries = 0;; ++tries) {
        int drawn = Random::Current().Int(0, count);
        // Once the tries are used up, `accepts` is no longer asked, so the loop ends even if it
        // refuses everything.
        if (!Enforce::LessThan(tries, maxTries) || accepts(drawn)) return drawn;
    }
}

}  // namespace lumidor::cards
