/*
 * Chooses the next deal for a difficulty from a stored list that runs from easy to hard. The
 * constructor fixes the rules and reads back the recent seeds; the list itself is loaded at the
 * first pick. BandOf cuts a stretch out of the list by difficulty, A/B values and wins, and places
 * are drawn from it at random until one has a seed that is not among the recent ones. The picked
 * seed is noted and saved at once, so a restart still knows it. Where the list can't be used, a
 * random seed takes its place.
 */
#include "games/cards/spider/seeds.h"

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/resource_loaders.h"
#include "platform/base/random.h"

namespace lumidor::spider {
namespace {

// By A/B variant.
constexpr float diffRangeMuls[] = {0.8f, 0.9f, 1, 1, 1, 1.1f, 1.2f, 1.3f, 1.4f, 1.5f, 1.75f, 2, 2.5f, 3, 4};
constexpr float diffBaseAdjs[] = {-0.4f, -0.3f, -0.2f, -0.1f, 0, 0, 0, 0.1f, 0.2f, 0.3f, 0.4f};
constexpr float rangeLimits[] = {0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.75f, 1, 1.5f, 2, 3, 4};
// The share of the band for a player with 0, 1, 2 and more wins; 0 ends a list.
constexpr float levelRanges[][5] = {
    {},
    {0.8f, 0.9f},
    {0.4f, 0.8f},
    {0.4f, 0.8f},
    {0.4f, 0.8f},
    {0.5f, 0.75f},
    {0.33f, 0.66f},
    {0.25f, 0.5f, 0.75f},
    {0.2f, 0.4f, 0.6f, 0.8f},
    {0.15f, 0.3f, 0.45f, 0.6f, 0.75f},
};

// More than 20 deals are asked for, so that an eighth of the list is at least two. The saved form
// limits the rest: 8 bits count at most 255 recent seeds, and 16 bits hold a seed up to 65535.
constexpr int minSeeds = 20, numBands = 8, maxTries = 30, winsBeforeGrowth = 5;
constexpr int maxRecentLevels = 64, recentCountBits = 8, seedBits = 16;

// `complaint` has the places for the value and the difficulty.
float Lookup(std::span<const float> table, int value, float fallback, const char* complaint,
             Difficulty difficulty)
{
    // Negative stands for no variant and is not reported; a value beyond the table is, and gets
    // the same fallback.
    if (value < 0) return fallback;
    if (value < int(table.size())) return table[value];
    Enforce::Fail(Format(complaint, value, difficulty));
    return fallback;
}

float GetDiffRangeMul(int value, Difficulty difficulty)
{
    return Lookup(diffRangeMuls, value, 1, "Unexpected value for diffRange:{0} (diff:{1})", difficulty);
}

float GetDiffBaseAdj(int value, Difficulty difficulty)
{
    return Lookup(diffBaseAdjs, value, 0, "Unexpected value for diffBaseAbVal:{0} (diff:{1})", difficulty);
}

float GetRangeLimit(int value, Difficulty difficulty)
{
    return Lookup(rangeLimits, value, 1, "Unexpected value for diffRangeExtLimit:{0} (diff:{1})", difficulty);
}

float GetLevelRanges(int value, int numWins)
{
    // The bounds come first, since the next line reads the table with both numbers. Row 7 gives
    // 0.25, 0.5 and 0.75 for 0, 1 and 2 wins; for 3 wins it holds 0, so the whole band is used.
    bool isListed = value >= 0 && value < int(std::size(levelRanges)) && numWins >= 0 &&
                    numWins < int(std::size(levelRanges[0]));
    return isListed && levelRanges[value][numWins] > 0 ? levelRanges[value][numWins] : 1;
}

}  // namespace

std::string SeedData::ToString() const
{
    return Format("SeedData {{ Seed = {0}, NDecks = {1}, NSuits = {2}, PercentWon1 = {3}, Moves = {4} }}",
                  Seed, NDecks, NSuits, PercentWon1, Moves);
}

std::string SeedFileName(SpiderRuleSet rules, bool altDiff)
{
    // The digit tells the suits, not the decks: two decks give "decks" with one suit and "decks2"
    // with two.
    return Format("decks{0}{1}{2}", rules.nSuits == 2 ? "2" : "", rules.nDecks == 1 ? "_single" : "",
                  altDiff ? "_ad1" : "");
}

std::vector<SeedData> LoadSeeds(SpiderRuleSet rules, bool altDiff)
{
    auto reader = LoadFromBrotliFileToBinaryReader("109_SPIDERSOLITAIRE/" + SeedFileName(rules, altDiff));
    std::vector<SeedData> seeds(reader.ReadUInt16());
    // A deal takes five bytes. Braces evaluate their parts from left to right, so the reads keep
    // the order in which SaveSeeds writes; decks and suits are not stored but come from the rules.
    for (auto& seed : seeds)
        seed = {reader.ReadUInt16(), rules.nDecks, rules.nSuits, reader.ReadFloatUsingTwoBytes(),
                reader.ReadByte()};
    return seeds;
}

Bytes SaveSeeds(std::span<const SeedData> seeds)
{
    BinaryWriter writer;
    writer.WriteUInt16(std::uint16_t(seeds.size()));
    for (auto& seed : seeds) {
        writer.WriteUInt16(std::uint16_t(seed.Seed));
        writer.WriteUsingTwoBytes(float(seed.PercentWon1));
        writer.WriteByte(std::uint8_t(std::min(seed.Moves, 255)));
    }
    return writer.Finish();
}

// Easy, Medium and Hard share one list and differ by their bands; ExtraHard has two suits and so a
// list of its own.
SpiderSeeds::SpiderSeeds(Difficulty difficulty, bool useSingleDeck, std::span<const int> ab)
    : difficulty_(difficulty),
      rules_{useSingleDeck ? 1 : 2, difficulty == Difficulty::ExtraHard ? 2 : 1},
      ab_(ab.begin(), ab.end()),
      recentKey_(Format("{0}_{1}", difficulty, int(useSingleDeck)))
{
    LoadRecentLevels();
}

SeedData SpiderSeeds::PickRandomSeed(int numWins)
{
    SeedData picked = PickRandomSeedInternal(numWins);
    NoteRecentLevel(picked.Seed, forceLoadWithPos != -1 || forceLoadWithSeed != -1);
    return picked;
}

SpiderSeeds::Band SpiderSeeds::BandOf(int numSeeds, int numWins) const
{
    bool isMedium = difficulty_ == Difficulty::Medium, isHard = difficulty_ == Difficulty::Hard;
    bool isExtraHard = difficulty_ == Difficulty::ExtraHard;
    int width = numSeeds / numBands;
    int lo = width * (isHard ? 6 : isMedium ? 3 : 0), hi = lo + width;
    // Moves the upper end alone and stops at the end of the list: 600 to 700 with a factor of 1.4
    // becomes 600 to 740. Later calls start from the band as it is by then, so the factors
    // multiply.
    auto stretch = [&](float factor) { hi = std::min(numSeeds, int(factor * float(hi - lo) + float(lo))); };

    stretch(GetDiffRangeMul(diffRange[isExtraHard].In(ab_), difficulty_));
    if (isMedium || isHard) {
        int variant = (isHard ? diffBaseHard : diffBaseMedium).In(ab_);
        // Counted in plain widths, so a stretched band is not shifted further. With at most 0.4
        // widths either way, `lo` stays between 2.6 and 6.4 widths, inside the list.
        int shift = int(GetDiffBaseAdj(variant, difficulty_) * float(width));
        lo += shift;
        hi = std::min(numSeeds, hi + shift);
    }
    // Variants up to 2 don't grow the band. Variant 8 gives a speed of 6, so 15 wins lengthen it
    // by 6 * 0.007 * 10 = 0.42 of itself, unless the limit is lower.
    if (int speed = diffRangeExtSpeed[isExtraHard].In(ab_) - 2; speed > 0 && numWins > winsBeforeGrowth)
        stretch(1 + std::min(speed * 0.007f * (numWins - winsBeforeGrowth),
                             GetRangeLimit(diffRangeExtLimit[isExtraHard].In(ab_), difficulty_)));
    stretch(GetLevelRanges(startEasier.In(ab_), numWins));
    return {lo, hi};
}

// Now and then a second deal is drawn, and the longer or the shorter of the two is taken.
int SpiderSeeds::PreferByMoves(int pos, Band band) const
{
    float preference = preferMoreMoves.In(ab_);
    if (preference == 0 || Random::Current().Value() >= std::abs(preference)) return pos;
    int other = Random::Current().Int(band.lo, band.hi);
    // The sign picks the direction: with -0.3, a second deal of 90 moves beats one of 120, as -30
    // * -0.3 is above 0. On a tie the first stays.
    return (loadedSeeds[other].Moves - loadedSeeds[pos].Moves) * preference > 0 ? other : pos;
}

void SpiderSeeds::LoadSeedsIfNecessary()
{
    bool altDiff = usesAltDiff.In(ab_);
    try {
        // After a failure the list is still empty, so the next pick tries to load it again.
        if (loadedSeeds.empty()) loadedSeeds = LoadSeeds(rules_, altDiff);
    } catch (const std::exception& error) {
        Log::Exception();
        Log::Error(Format("Unable to load seeds - diff:{0}, single:{1}, altDiff:{2}, error:{3}", difficulty_,
                          rules_.nDecks == 1, altDiff, error.what()));
    }
}

SeedData SpiderSeeds::PickRandomSeedInternal(int numWins)
{
    auto& random = Random::Current();
    LoadSeedsIfNecessary();
    // The fallback has 16 bits like all others, or a checkpoint would refuse it.
    if (!Enforce::GreaterThan(loadedSeeds.size(), minSeeds))
        return {random.Int(0, 1 << seedBits), rules_.nDecks, rules_.nSuits};

    Band band = BandOf(int(loadedSeeds.size()), numWins);
    int pos = random.Int(band.lo, band.hi);
    // When the tries run out, the place drawn last is played without a further check.
    for (int tries = 0; Enforce::LessThan(tries, maxTries, "Failed to pick a unique seed after 30 repeats!?");
         ++tries) {
        pos = PreferByMoves(pos, band);
        if (!Contains(recentLevels, loadedSeeds[pos].Seed)) break;
        pos = random.Int(band.lo, band.hi);
    }
    Log::Debug([&] { return Format("Playing pos {0}: {1}", pos, loadedSeeds[pos]); });
    return loadedSeeds[pos];
}

void SpiderSeeds::LoadRecentLevels()
{
    std::string text = model_.GetString(recentKey_, "");
    if (text.empty()) return;
    try {
        Base64Reader reader(text);
        for (int left = reader.ReadInt(recentCountBits); left > 0; --left)
            recentLevels.push_back(reader.ReadInt(seedBits));
    } catch (...) {
        Log::Exception();
        // Seeds read before the error are dropped too, and the next pick writes a whole new
        // record.
        recentLevels.clear();
    }
}

void SpiderSeeds::NoteRecentLevel(int seed, bool wasForced)
{
    if (!wasForced) Enforce::False(Contains(recentLevels, seed));
    recentLevels.push_back(seed);
    while (recentLevels.size() > maxRecentLevels) recentLevels.pop_front();
    Base64Writer writer;
    writer.Add(recentLevels.size(), recentCountBits);
    for (int recent : recentLevels) writer.Add(recent, seedBits);
    model_.SetString(recentKey_, writer.OutputToString());
}

}  // namespace lumidor::spider
