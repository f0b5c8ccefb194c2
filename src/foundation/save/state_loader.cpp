/*
 * Saves and restores a game as one or two texts in state_, made and read by the caller's
 * functions. Saving a finished game clears the slot without calling the serializers. On loading, a
 * deserializer that throws or refuses is logged and becomes false.
 */
#include "foundation/save/state_loader.h"

#include "foundation/text/format.h"

namespace lumidor {

void StateLoader::SaveState(const Serializer& serializeState, bool gameIsFinished,
                            const Serializer& serializeState2)
{
    PrefixedLogWithTimer log(Format("SaveState({0}) #STATE", modelKey_));
    log.Info("Saving state...");
    if (gameIsFinished) return ClearState();
    // Both texts first, so that a failure never leaves a new board beside an old history.
    std::string first = serializeState(), second = serializeState2 ? serializeState2() : "";
    state_.SetString(STATE_KEY, first);
    if (serializeState2) state_.SetString(STATE_KEY2, second);
}

bool StateLoader::LoadState(const Deserializer& deserializeState, const Deserializer& deserializeState2)
{
    PrefixedLogWithTimer log(Format("LoadState({0}) #STATE", modelKey_));
    // Checking for emptiness first lets a slot without a game return false with no error logged.
    if (IsEmpty(STATE_KEY) || !Load(STATE_KEY, deserializeState, log)) return false;
    // By now the first deserializer has run, so a false from here doesn't mean the caller's game
    // is unchanged.
    return !deserializeState2 || Load(STATE_KEY2, deserializeState2, log);
}

// Overwrites the keys instead of removing them, which is why CheckIfAnyPreviousSaveStateExists
// still finds STATE_KEY afterwards.
void StateLoader::ClearState()
{
    state_.SetString(STATE_KEY, "");
    state_.SetString(STATE_KEY2, "");
}

bool StateLoader::Load(const char* key, const Deserializer& deserialize, const PrefixedLog& log) const
{
    try {
        if (deserialize(state_.GetString(key, ""))) return true;
        log.Error("DeserializeState returned false");
    } catch (...) {
        log.Error("Error deserializing state");
        Log::Exception();
    }
    return false;
}

}  // namespace lumidor
