/*
 * Stores the results of every puzzle played and the statistics of each theme, shared by all
 * difficulties. Load prefers the packed Base64 text and falls back on the older JSON key. Add
 * records a result and marks the state as unsaved, and Save writes only when that mark is set. The
 * packed text has no field names or separators, so the serializer and the deserializer must agree
 * on every width and on the order of the fields.
 */
#include "games/chess/chess_puzzles/state_shared.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/base64_record.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr const char* storageId = "chess_puzz_shared";
constexpr const char *packedKey = "allSolvedPuzzles64", *olderKey = "allSolvedPuzzles",
                     *themesKey = "themeStats";

// These widths are the stored format: changing one makes existing texts unreadable. A value has to
// fit its width, so ids stay below 2^30 and hints below 64.
constexpr int countBits = 30, idBits = 30, resultCountBits = 24, timeBits = 41, hintBits = 6;
// Thirty bits can hold 1,073,741,823, so a count above this limit is a sign of damage and is
// refused before the loop starts.
constexpr int mostPuzzles = 100'000'000;

struct PuzzleResultWithId {
    std::uint32_t id = 0;
    std::int64_t time = 0;
    bool succ = false;
    int hints = 0;
    LUMIDOR_RECORD(id, time, succ, hints)

    std::string ToString() const { return Format("[id:{0} time:{1}ms succ:{2}]", id, time, succ); }
};

struct Feedback {
    std::vector<PuzzleResultWithId> recents, rest;
    int elo = 0, level = 0;
    // Wider than an id, so that -1 can mean no puzzle without clashing with a real one.
    std::int64_t curPuzzId = -1, curPuzzTime = 0;
    int curPuzzHintsUsed = 0;
    bool failedAlready = false, finishedAlready = false;
    LUMIDOR_RECORD(recents, rest, elo, level, curPuzzId, curPuzzTime, curPuzzHintsUsed, failedAlready,
                   finishedAlready)
};

PuzzleResultWithId WithId(std::uint32_t id, const PuzzleResult& result)
{
    return {id, result.timeTakenMs, result.succeeded, result.hintsUsed};
}

}  // namespace

void ThemeStats::Add(const PuzzleResult& result, int targetTime)
{
    float time = float(result.timeTakenMs);
    // Each hint lengthens the time: 30,000 ms with one hint becomes 45,010. Against a target of
    // 60,000 that is 0.75, and the half point per hint makes it 1.25. The cap of 4 applies before
    // those half points are added.
    for (int hint = 0; hint < result.hintsUsed; ++hint) time = time * 1.5f + 10;
    totalTime += std::min(4.f, time / float(targetTime)) + 0.5f * float(result.hintsUsed);
    ++count;
    nFails += !result.succeeded;
}

StateShared StateShared::Load()
{
    DisposableTimer timer("StateShared");
    Model model(storageId);
    std::string packed = model.GetString(packedKey, "");
    auto results = DeserializeAllSolvedPuzzles(packed);
    // An empty text means that nothing was packed yet, which is not an error.
    if (!packed.empty()) Enforce::True(results.has_value(), "Error deserializing allSolvedPuzzles");
    // Results taken from the older key count as unsaved, so the next Save writes them in packed
    // form even if no puzzle was added.
    bool isSaved = results.has_value();
    if (!results) results = model.TryGet<ResultsById>(olderKey);

    StateShared shared{.allSolvedPuzzles = results.value_or(ResultsById()), .isSaved = isSaved};
    if (auto stats = model.TryGet<decltype(themeStats)>(themesKey)) shared.themeStats = *stats;
    // Sums and counts can't be negative, so such an entry starts afresh while the other themes
    // keep theirs.
    for (ThemeStats& stats : shared.themeStats)
        if (stats.totalTime < 0 || stats.count < 0 || stats.nFails < 0) stats = {};
    return shared;
}

void StateShared::Save()
{
    // Sets the mark and tests its former value in one step; a state without news returns before
    // the costly packing.
    if (std::exchange(isSaved, true)) return;
    Model model(storageId);
    model.SetString(packedKey, SerializeAllSolvedPuzzles(allSolvedPuzzles));
    model.Set(themesKey, themeStats);
    model.Save();
}

void StateShared::Add(const PuzzleCompact& puzzle, const PuzzleResult& result, int targetTime)
{
    isSaved = false;
    allSolvedPuzzles[puzzle.id].push_back(result);
    for (int theme = 0; theme < 64; ++theme)
        if (puzzle.HasTheme(theme)) themeStats[theme].Add(result, targetTime);
}

// An unknown id gives an empty span and adds no entry to the map. The span points into the stored
// vector, so another Add for the same id may invalidate it.
std::span<const PuzzleResult> StateShared::ResultsOf(std::uint32_t id) const
{
    auto found = allSolvedPuzzles.find(id);
    return found == allSolvedPuzzles.end() ? std::span<const PuzzleResult>() : found->second;
}

std::string SerializeAllSolvedPuzzles(const ResultsById& allSolvedPuzzles)
{
    Base64Writer writer;
    writer.Add(allSolvedPuzzles.size(), countBits);
    for (auto& [id, results] : allSolvedPuzzles) {
        writer.Add(id, idBits);
        writer.Add(results.size(), resultCountBits);
        for (auto& result : results) {
            writer.Add(result.timeTakenMs, timeBits);
            writer.Add(result.succeeded);
            writer.Add(result.hintsUsed, hintBits);
        }
    }
    return writer.OutputToString();
}

std::optional<ResultsById> DeserializeAllSolvedPuzzles(const std::string& text)
{
    // Returns nothing without logging, unlike the failures below.
    if (text.empty()) return {};
    ResultsById all;
    try {
        Base64Reader reader(text);
        int count = reader.ReadInt(countBits);
        if (count > mostPuzzles) {
            Log::Error(Format("DeserializeAllSolvedPuzzles - nPuzzles way too high: {0}", count));
            return {};
        }
        for (; count > 0; --count) {
            std::uint32_t id = reader.ReadUInt(idBits);
            std::vector<PuzzleResult> results;
            // The braces evaluate from left to right, so time, success and hints are read in the
            // order they were written.
            for (int left = reader.ReadInt(resultCountBits); left > 0; --left)
                results.push_back({reader.ReadLong(timeBits), reader.ReadBool(), reader.ReadInt(hintBits)});
            all[id] = std::move(results);
        }
        return all;
    } catch (...) {
        // What was read so far is discarded and serves only for the count in the log. Load then
        // tries the older key.
        Log::Exception();
        Log::Error(
            Format("DeserializeAllSolvedPuzzles - Error deserializing allSolvedPuzzles - numRead before "
                   "failing:{0}",
                   all.size()));
        return {};
    }
}

std::string DescribeFeedback(const StateForDiff& state, const StateShared& shared)
{
    Feedback feedback{.elo = int(state.userRating),
                      .level = state.level,
                      .curPuzzId = state.puzzle ? std::int64_t(state.puzzle->id) : -1,
                      .curPuzzTime = state.timeSoFarOnThisPuzzleMs,
                      .curPuzzHintsUsed = state.numHintsUsedThisPuzzle,
                      .failedAlready = state.failedAlready,
                      .finishedAlready = state.finishedAlready};
    for (auto& recent : state.recentPuzzles) feedback.recents.push_back(WithId(recent.puzzle->id, recent));
    for (auto& [id, results] : shared.allSolvedPuzzles) {
        // A puzzle among the recent ones is left out of the rest altogether, including its earlier
        // results.
        if (std::ranges::count(feedback.recents, id, &PuzzleResultWithId::id) > 0) continue;
        for (auto& result : results) feedback.rest.push_back(WithId(id, result));
    }
    return ToJson(feedback);
}

}  // namespace lumidor::chess_puzzles
