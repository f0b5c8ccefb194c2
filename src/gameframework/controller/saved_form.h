// How a game in progress is written to its slot and read back. See LevelControllerExt::KeepSaved.
#pragma once
#include <functional>
#include <string>

#include "foundation/save/state_loader.h"

namespace lumidor {

// A record that is stored with the game and outlives it, such as statistics or free hints: `.extra =
// &record_`.
struct SavedExtra {
    using Reader = const StateLoader::Deserializer&;

    SavedExtra() = default;
    template<class T>
    SavedExtra(T* record)
        : save([record](StateLoader& slot) { slot.SaveJustExtraInfo(*record); }),
          load([record](StateLoader& slot, Reader first, Reader second) {
              return slot.LoadState(first, *record, second);
          })
    {}

    std::function<void(StateLoader&)> save = [](StateLoader&) {};
    std::function<bool(StateLoader&, Reader, Reader)> load =
        [](StateLoader& slot, Reader first, Reader second) { return slot.LoadState(first, second); };
};

struct SavedForm {
    std::string key;
    std::function<std::string()> write;
    // Reads into a temporary and applies it when it is whole. Throws when the text is damaged.
    std::function<void(const std::string&)> read;
    // There is nothing to come back to, so the slot is emptied. A finished game needs no such function.
    std::function<bool()> isOver;
    // While this is false the position can't be written: the slot keeps the last one, and saving waits.
    std::function<bool()> isAtRest;
    // A second text, such as the moves so far. It is read after the first.
    std::function<std::string()> write2;
    std::function<void(const std::string&)> read2;
    SavedExtra extra;
};

}  // namespace lumidor
