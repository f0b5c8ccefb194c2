/*
 * Reads the rated deals from a resource and picks the next one to play. LoadRandomLevel loads the
 * ratings on first use, limits the draw to the easiest part of the sorted list, draws a few
 * candidates and takes the one at the rank that DrawFor gives. A number set by a developer can
 * then replace the result. levels is indexed by deal number and levelsOrdered by difficulty, so a
 * place in one is no index into the other.
 */
#include "games/cards/freecell/levels.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "foundation/save/resource_loaders.h"

namespace lumidor::freecell {
namespace {

constexpr int numForcedCandidates = 10;
constexpr float chanceOfAnyCandidate = 0.1f;

bool IsHard(Difficulty difficulty)
{
    return difficulty == Difficulty::Hard || difficulty == Difficulty::ExtraHard;
}

}  // namespace

std::string LevelInf::ToString() const
{
    return Format("[idx:{0}, diff:{1}, aceX:{2}]", index, diff, aceExposed);
}

std::optional<FreecellLevels> FreecellLevels::Load()
{
    try {
        BitReader reader(LoadBytes("93_FREECELL/levels"));
        FreecellLevels loaded;
        for (int i = 0, count = reader.ReadInt32(); i < count; ++i)
            loaded.levels.push_back({i, reader.ReadUInt16()});
        // The flags come after all the ratings and need a second pass. Save writes the same
        // layout, so the two must change together.
        for (auto& level : loaded.levels) level.aceExposed = reader.ReadBit();
        if (Enforce::NotEmpty(loaded.levels)) return loaded;
    } catch (...) {
        Log::Exception();
    }
    return {};
}

Bytes FreecellLevels::Save() const
{
    BitWriter writer;
    writer.WriteInt32(int(levels.size()));
    for (auto& level : levels) writer.WriteUInt16(level.diff);
    for (auto& level : levels) writer.WriteBit(level.aceExposed);
    return writer.Finish();
}

std::vector<LevelInf> FreecellLevels::LevelsOrdered() const
{
    auto ordered = levels;
    std::ranges::stable_sort(ordered, {}, &LevelInf::diff);
    return ordered;
}

bool LevelChooser::LoadLevelsIfNecessary()
{
    // A failed load leaves levels empty, so the next call tries again.
    if (!levels && (levels = FreecellLevels::Load())) levelsOrdered = levels->LevelsOrdered();
    return levels.has_value();
}

std::optional<LevelInf> LevelChooser::Find(int levelN)
{
    if (levelN < 0 || !LoadLevelsIfNecessary() || !Enforce::LessThan(levelN, levels->levels.size()))
        return {};
    return levels->levels[levelN];
}

int LevelChooser::PoolSize(const Player& player, int numLevels)
{
    // The factors multiply, and each product is cut to a whole number. If they were 0.5 and 0.2,
    // 9999 deals would shrink to 4999 and then to 999, the easiest ones. From the second win on,
    // only the first factor can apply.
    if (!IsHard(player.difficulty)) numLevels = int(numLevels * easierPool.In(player.ab));
    auto firstWins = firstWinsPool.In(player.ab);
    if (player.totalSuccesses < 2)
        numLevels = int(numLevels * (player.totalSuccesses == 0 ? firstWins.none : firstWins.one));
    return numLevels;
}

Draw LevelChooser::DrawFor(const Player& player) const
{
    if (forceLoadExtraEasy) return {numForcedCandidates, 0};
    if (forceLoadExtraHard) return {numForcedCandidates, numForcedCandidates - 1};

    Draw draw{3, 2};
    if (player.difficulty == Difficulty::Easy)
        draw = easyDraw.In(player.ab);
    else if (player.difficulty == Difficulty::Medium)
        draw = mediumDraw.In(player.ab);
    else if (float chance = chanceOfAFourthHardCandidate.In(player.ab); chance > 0)
        draw.count += Random::Current().Value() < chance;
    // The rank stays as it is while the count grows, which makes the deal easier: rank 2 is the
    // hardest of three candidates but only the second hardest of four.
    draw.count += history.ExtraCandidates(helpAfterLosses.In(player.ab));
    return draw;
}

std::optional<LevelChooser::Choice> LevelChooser::LoadRandomLevel(const Player& player)
{
    PrefixedLogWithTimer log(Format("LoadRandomLevel({0}) #LOAD", player.difficulty));
    if (!LoadLevelsIfNecessary()) return {};

    // The very first game begins with an ace to send home.
    auto accepts = [&](int place) {
        auto& level = levelsOrdered[place];
        return !history.IsRecent(level.index) && (level.aceExposed || !history.IsFirstTimePlayingEver());
    };
    int poolSize = PoolSize(player, int(levelsOrdered.size()));
    Draw draw = DrawFor(player);
    std::vector<LevelInf> candidates(draw.count);
    // The draw isn't told which candidates it has given already, so one deal may fill two places.
    for (auto& candidate : candidates) candidate = levelsOrdered[cards::DrawAccepted(poolSize, accepts)];
    std::ranges::stable_sort(candidates, {}, &LevelInf::diff);

    // The rank refers to the candidates from easiest to hardest, so they must be sorted by now. It
    // must also stay below draw.count.
    Choice choice{candidates[draw.rank], Random::Current().Value() < chanceOfAnyCandidate};
    if (choice.wasFullyRandom) choice.level = GetRandomElement(candidates);
    ApplyLevelNToLoad(choice);
    if (history.IsRecent(choice.level.index))
        log.Error(Format("Recent levels already contains levelN:{0}!", choice.level.index));
    history.NoteRecentLevel(choice.level.index);
    return choice;
}

void LevelChooser::ApplyLevelNToLoad(Choice& choice)
{
    // Clears the request before checking it, so that it counts for one load even when the number
    // is refused.
    auto forced = std::exchange(levelNToLoad, std::nullopt);
    if (!forced) return;
    // The cast turns a negative number into a huge one, so this check refuses it too.
    if (std::size_t(*forced) >= levels->levels.size())
        return Log::Error(
            Format("levelNToLoad ({0}) exceeds level count:{1}", *forced, levels->levels.size()));
    Log::Info(Format("Overriding chosenLevel with user-entered levelNToLoad:{0}", *forced));
    choice.level = levels->levels[*forced];
}

}  // namespace lumidor::freecell
