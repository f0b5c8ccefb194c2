/*
 * Saves a game as JSON, with the level and position packed into one base64 string inside it.
 * Reading takes the parts in the order they were written.
 */
#include "games/sorting/water_sort/saved_game.h"

#include "foundation/save/json.h"
#include "foundation/save/require.h"
#include "platform/base/report.h"

namespace lumidor::water_sort {

// Taken by value, so the packed string is set only on the copy.
std::string SerializeState(StateForDiff state)
{
    Base64Writer writer;
    WriteLevelHead(writer, state.currentLevel);
    sorting::WriteVals(writer, state.currentLevel.vals);
    WritePosition(writer, state);
    state.stateBase64 = writer.OutputToString();
    return ToJson(state);
}

StateForDiff DeserializeState(const std::string& text)
{
    auto state = FromJson(text, StateForDiff());
    CheckCounters(state);
    Guarded("DeserializeState", [&] {
        Base64Reader reader(state.stateBase64);
        WaterSortLevel& level = state.currentLevel;
        ReadLevelHead(reader, level);
        // Set before the rest is read and cleared at the end, so a failure in between leaves the
        // id of the level to restart.
        state.levelIdToRestart = level.id;
        level.vals = sorting::ReadVals(reader);
        Require(level.HasSoundVals(), "Impossible level");
        ReadPosition(reader, level.OpeningBoard(), state);
        state.levelIdToRestart.reset();
    });
    return state;
}

}  // namespace lumidor::water_sort
