// A game's saved state, one for each difficulty, or for each difficulty and language.
//
//     GameState<Progress> state("hangman", difficulty, [](Difficulty d) { return Progress(d); });
//     state.CurState().level++;
//     state.SaveState();
//
// Changing the difficulty brings up what was saved for it, or a fresh state. What isn't saved before is lost.
#pragma once
#include <functional>
#include <string>

#include "foundation/difficulty.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/model.h"
#include "foundation/text/language.h"
#include "foundation/text/texts.h"
#include "platform/base/report.h"

namespace lumidor {

template<class T>
class GameState {
public:
    GameState(std::string gameName, Difficulty difficulty, std::function<T(Difficulty)> createDefault)
        : createDefaultD_(std::move(createDefault)), model_(std::move(gameName))
    {
        UpdateDifficulty(difficulty);
    }
    GameState(std::string gameName, Difficulty difficulty, Language language,
              std::function<T(Difficulty, Language)> createDefault)
        : createDefaultDL_(std::move(createDefault)), model_(std::move(gameName))
    {
        UpdateDifficultyAndLang(difficulty, language);
    }

    T& CurState() { return curState_; }
    const T& CurState() const { return curState_; }

    // Nothing happens when it is the same as before.
    void UpdateDifficulty(Difficulty difficulty)
    {
        Update(GetKey(difficulty), [&] { return createDefaultD_(difficulty); });
    }
    void UpdateDifficultyAndLang(Difficulty difficulty, Language language)
    {
        Update(GetKey(difficulty, language), [&] { return createDefaultDL_(difficulty, language); });
    }
    // A fresh state. The saved one stays until the next SaveState.
    void ResetProgressForCurrentDiff(Difficulty difficulty) { curState_ = createDefaultD_(difficulty); }
    void ResetProgressForCurrentDiffAndLang(Difficulty difficulty, Language language)
    {
        curState_ = createDefaultDL_(difficulty, language);
    }
    void SaveState()
    {
        PrefixedLogWithTimer log("SaveState()");
        model_.Set(key_, curState_);
        model_.Save();
    }

    static std::string GetKey(Difficulty difficulty) { return ToLowerSafe(EnumName(difficulty)); }
    static std::string GetKey(Difficulty difficulty, Language language)
    {
        return GetKey(difficulty) + "_" + ToLowerSafe(EnumName(language));
    }

private:
    template<class F>
    void Update(std::string key, F createDefault)
    {
        if (key == key_) return;
        key_ = std::move(key);
        if (!TryLoadState()) curState_ = createDefault();
    }
    bool TryLoadState()
    {
        PrefixedLogWithTimer log("LoadState(#LOAD)");
        auto json = model_.TryGet<Json>(key_);
        if (!json) return false;
        if (json->IsNull()) return log.Error("state null after deserializing?"), false;
        return Guarded("error loading state file", [&] { curState_ = json->template To<T>(); });
    }

    T curState_{};
    std::string key_;
    std::function<T(Difficulty)> createDefaultD_;
    std::function<T(Difficulty, Language)> createDefaultDL_;
    Model model_;
};

}  // namespace lumidor
