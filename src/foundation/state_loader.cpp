/*
 * Stores a game as one or two texts under two keys and passes them to the caller's deserializers
 * when loading. Failures there are logged and come back as false.
 */
#include "foundation/state_loader.h"

#include "foundation/log.h"

namespace lumidor {

void StateLoader::SaveState(const Serializer& serializeState, bool gameIsFinished,
                            const Serializer& serializeState2)
{
    // The serializers aren't called for a finished game.
    if (gameIsFinished) return ClearState();
    // Both texts first, so that a failure never leaves a new board beside an old history.
    std::string first = serializeState(), second = serializeState2 ? serializeState2() : "";
    state_.SetString(firstKey, first);
    if (serializeState2) state_.SetString(secondKey, second);
}

bool StateLoader::LoadState(const Deserializer& deserializeState, const Deserializer& deserializeState2)
{
    // Tested first, so that having nothing to load returns false without an error in the log.
    if (IsEmpty(firstKey) || !Load(firstKey, deserializeState)) return false;
    // When the second text fails, the first deserializer has already run, so false doesn't mean
    // that the caller's state is untouched.
    return !deserializeState2 || Load(secondKey, deserializeState2);
}

void StateLoader::ClearState()
{
    state_.SetString(firstKey, "");
    state_.SetString(secondKey, "");
}

bool StateLoader::Load(const char* key, const Deserializer& deserialize) const
{
    try {
        if (deserialize(state_.GetString(key, ""))) return true;
        Log::Error("DeserializeState returned false");
    } catch (...) {
        Log::Error("Error deserializing state");
        Log::Exception();
    }
    return false;
}

}  // namespace lumidor
