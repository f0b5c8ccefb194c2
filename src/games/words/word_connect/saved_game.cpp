/*
 * Holds the settings of the difficulties, takes a player's state from level to level, and reads
 * and writes it as JSON. Reading checks the counters and then the crossword, and a fault in either
 * clears the board.
 */
#include "games/words/word_connect/saved_game.h"

#include "foundation/log/enforce.h"
#include "foundation/save/record_json.h"

namespace lumidor::word_connect {
namespace {

constexpr Settings easySettings{.numHintsToPlaceAtStartOfEachLevel = 2};
constexpr Settings mediumSettings{.numHintsToPlaceAtStartOfEachLevel = 1};
constexpr Settings hardSettings;

constexpr int highestCount = 1'000'000'000;  // far from an overflow

}  // namespace

const Settings& GetSettings(Difficulty difficulty)
{
    if (difficulty == Difficulty::Hard) return hardSettings;
    if (difficulty == Difficulty::Medium) return mediumSettings;
    if (difficulty != Difficulty::Easy) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easySettings;
}

void StateForDiff::StartLevel(std::optional<Crossword> crossword)
{
    // Assigning only the Round part empties the found words and hints but leaves the level and the
    // free hints.
    static_cast<Round&>(*this) = {.currentLevel = std::move(crossword)};
    timeSoFarOnThisPuzzleMs = hintsUsed = 0;
}

bool StateForDiff::Advance(const Settings& settings)
{
    ++level;
    // Zero is ruled out before the division. With 4, reaching levels 4 and 8 brings a hint; with
    // -1 the remainder is 0 at each level.
    bool getsHint = settings.extraHintEvery != 0 && level % settings.extraHintEvery == 0;
    numHintsRemaining += getsHint;
    return getsHint;
}

}  // namespace lumidor::word_connect

namespace lumidor {

using word_connect::StateForDiff;

Json JsonConv<StateForDiff>::WriteJson(const StateForDiff& state)
{
    return MembersToJson(state);
}

StateForDiff JsonConv<StateForDiff>::ReadJson(const Json& json)
{
    StateForDiff state;
    bool isWhole = ReadEachMember(json, state);
    for (int* count : {&state.level, &state.numHintsRemaining}) {
        if (Enforce::InRange(*count, 0, word_connect::highestCount)) continue;
        *count = 0;
        isWhole = false;
    }
    if (isWhole && state.currentLevel)
        isWhole = Enforce::True(state.currentLevel->IsSound(), "The saved crossword is damaged");
    // Also zeroes the time and the hints used, which belong to the dropped board.
    if (!isWhole) state.StartLevel({});
    return state;
}

}  // namespace lumidor
