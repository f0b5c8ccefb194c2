// The save slot of a game in progress.
//
//     StateLoader slot(Format("sudoku_{0}", difficulty));
//     slot.SaveState([&] { return board.Serialize(); }, board.IsSolved());     // a finished game empties it
//     bool resumed = slot.LoadState([&](auto& text) { return board.Deserialize(text); });
//
// A second text (the moves so far) and an extra record may be stored with the game; the record outlives it.
// Loading never throws: what can't be read is logged, and the game starts anew.
#pragma once
#include <concepts>
#include <functional>
#include <string>

#include "foundation/log/timed_log.h"
#include "foundation/save/model.h"

namespace lumidor {

class StateLoader {
public:
    using Serializer = std::function<std::string()>;
    using Deserializer = std::function<bool(const std::string&)>;  // whether it accepted the text

    explicit StateLoader(std::string modelKey) : modelKey_(modelKey), state_(std::move(modelKey)) {}

    // Nothing is stored when one of the functions throws; the error reaches the caller.
    void SaveState(const Serializer& serializeState, bool gameIsFinished,
                   const Serializer& serializeState2 = {});
    // The second function is also given an empty text and decides what it means.
    bool LoadState(const Deserializer& deserializeState, const Deserializer& deserializeState2 = {});

    // The same with the extra record, which becomes T() where none can be read. An empty second text is
    // not handed on.
    template<class T>
    requires(!std::convertible_to<const T&, Serializer>) void SaveState(
        const Serializer& serializeState, bool gameIsFinished, const T& extraPersistentInfo,
        const Serializer& serializeState2 = {})
    {
        SaveState(serializeState, gameIsFinished, serializeState2);
        SaveJustExtraInfo(extraPersistentInfo);
    }
    template<class T>
    requires(!std::invocable<const T&, const std::string&>) bool LoadState(
        const Deserializer& deserializeState, T& extraPersistentInfo,
        const Deserializer& deserializeState2 = {})
    {
        bool hasSecond = deserializeState2 && !IsEmpty(STATE_KEY2);
        bool loaded = LoadState(deserializeState, hasSecond ? deserializeState2 : nullptr);
        extraPersistentInfo = LoadJustExtraInfo<T>();
        return loaded;
    }

    template<class T>
    void SaveJustExtraInfo(const T& extraPersistentInfo)
    {
        DisposableTimer timer("SaveJustExtraInfo(" + modelKey_ + ") #STATE");
        state_.Set(EXTRA_INFO_KEY, extraPersistentInfo);
    }
    template<class T>
    T LoadJustExtraInfo() const
    {
        return state_.TryGet<T>(EXTRA_INFO_KEY).value_or(T());
    }

    void ClearState();
    // Also true after a finished game.
    bool CheckIfAnyPreviousSaveStateExists() const { return state_.HasKey(STATE_KEY); }

private:
    static constexpr const char *STATE_KEY = "state", *STATE_KEY2 = "state2", *EXTRA_INFO_KEY = "state_extra";

    bool IsEmpty(const char* key) const { return state_.GetString(key, "").empty(); }
    bool Load(const char* key, const Deserializer& deserialize, const PrefixedLog& log) const;

    std::string modelKey_;
    Model state_;
};

}  // namespace lumidor
