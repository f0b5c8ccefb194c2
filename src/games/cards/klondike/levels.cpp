/*
 * Picks the next numbered deal by how often it is won. LoadRandomLevel reads the ratings for the
 * difficulty, turns the threshold into the lowest rating allowed, draws among the deals that reach
 * it and aren't recent, and notes its choice in the history. Ratings are whole numbers out of
 * `alwaysWon`, both in memory and in the file.
 */
#include "games/cards/klondike/levels.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/resource_loaders.h"

namespace lumidor::klondike {
namespace {

// The row comes from the `oldThresholds` A/B value and the column from the number of the
// difficulty, so the columns must keep the order of that enum.
constexpr float oldThresholdRows[][3] = {
    // Easy  Medium  Hard
    {0, 0, 0},
    {0.001f, 0.001f, 0.001f},
    {0.02f, 0.01f, 0.001f},
    {0.02f, 0.015f, 0.01f},
    {0.05f, 0.022f, 0.01f},
    {0.05f, 0.035f, 0.025f},
    {0.07f, 0.04f, 0.02f},
    {0.1f, 0.075f, 0.025f},
    {0.135f, 0.08f, 0.03f},
    {0.175f, 0.08f, 0.03f},
    {0.175f, 0.1f, 0.04f},
    {0.22f, 0.1f, 0.04f},
    {0.22f, 0.1f, 0.04f},
};
constexpr int defaultRow = 7;

}  // namespace

std::optional<SolitaireLevels> SolitaireLevels::Load(Difficulty difficulty)
{
    try {
        BinaryReader reader(LoadBytes(Format("58_SOLITAIRE/levels_{0}", int(difficulty))));
        SolitaireLevels loaded;
        // The file holds each rating plus one, so that `unusable` (-1) fits an unsigned 16-bit
        // number as 0 and `alwaysWon` becomes 65535, the largest there is.
        for (int left = reader.ReadInt32(); left > 0; --left)
            loaded.levels.push_back(reader.ReadUInt16() - 1);
        if (Enforce::NotEmpty(loaded.levels)) return loaded;
    } catch (...) {
        Log::Exception();
    }
    return {};
}

Bytes SolitaireLevels::Save() const
{
    BinaryWriter writer;
    writer.WriteInt32(int(levels.size()));
    for (int value : levels) writer.WriteUInt16(std::uint16_t(value + 1));
    return writer.Finish();
}

std::string SolitaireLevels::LoadedLevelSuccessPerc(int level) const
{
    return level < 0 ? "-1" : Format("{0:F3}%", levels.at(level) * 100.0 / alwaysWon);
}

float Threshold(Difficulty difficulty, std::span<const int> ab)
{
    int column = int(difficulty);
    // A value of 0 or more picks a row and overrules the newer experiments; a negative one leaves
    // the choice to them. A row outside the table gives 0.
    if (int row = oldThresholds.In(ab); row >= 0)
        return Enforce::InRange(row, 0, std::size(oldThresholdRows)) ? oldThresholdRows[row][column] : 0;
    // For Hard the usual value is 0.025. A variant of 0.0375 is 1.5 times that and 0.0125 away, so
    // it passes both limits below.
    float usual = oldThresholdRows[defaultRow][column];
    float threshold = difficulty == Difficulty::Easy     ? easyThreshold.In(ab)
                      : difficulty == Difficulty::Medium ? mediumThreshold.In(ab)
                                                         : hardThreshold.In(ab);
    // A guard against a slip in the tables: no variant is far from the usual value.
    Enforce::True(
        std::max(threshold / usual, usual / threshold) < 1.55f && std::abs(usual - threshold) < 0.04f,
        [&] { return Format("diffThresh:{0}, orig:{1}", threshold, usual); });
    return threshold;
}

std::optional<int> LoadRandomLevel(Difficulty difficulty, std::span<const int> ab,
                                   cards::DealHistory& history)
{
    PrefixedLogWithTimer log(Format("LoadRandomLevel({0})", difficulty));
    auto loaded = SolitaireLevels::Load(difficulty);
    if (!loaded) return {};
    auto& levels = loaded->levels;

    // Cut down to a whole number: 0.1 of 65534 is 6553.4, so 6553 is enough. Even a threshold of 0
    // keeps out unusable deals, as -1 is less than 0.
    int minRatio = int(Threshold(difficulty, ab) * SolitaireLevels::alwaysWon);
    auto draw = [&] {
        return cards::DrawAccepted(int(levels.size()), [&](int level) {
            return levels[level] >= minRatio && !history.IsRecent(level);
        });
    };
    int chosen = draw();
    // After a row of losses more deals are drawn and the one won most often is kept. On a tie the
    // earlier one stays.
    for (int more = history.ExtraCandidates(helpAfterLosses.In(ab)); more > 0; --more)
        if (int candidate = draw(); levels[candidate] > levels[chosen]) chosen = candidate;

    history.NoteRecentLevel(chosen);
    log.Debug([&] { return Format("deal {0}, won {1}", chosen, loaded->LoadedLevelSuccessPerc(chosen)); });
    return chosen;
}

}  // namespace lumidor::klondike
