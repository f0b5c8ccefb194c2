// When a game is saved. The game only defines the format.
#include "gameframework/controller/level_controller_state.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

// An empty reader stays empty; any other counts as having accepted the text. The result refers to
// read, so it may be used only while form still holds it, as in the load call of KeepSaved.
StateLoader::Deserializer Accepting(const std::function<void(const std::string&)>& read)
{
    if (!read) return {};
    return [&read](const std::string& text) {
        read(text);
        return true;
    };
}

}  // namespace

bool LevelControllerExt::KeepSaved(SavedForm form)
{
    auto& slot = state_->slot.emplace(form.key);
    bool resumed = form.extra.load(slot, Accepting(form.read), Accepting(form.read2));
    // A decided game keeps the position before its last move until the result counts.
    auto isAtRest = [this, isAtRest = std::move(form.isAtRest)] {
        return !IsDecided() && (!isAtRest || isAtRest());
    };
    // A finished game is written even when it is not at rest. Otherwise a position in motion is
    // skipped, only the extras are saved, and the save is asked for again once the game is at
    // rest.
    state_->save = [this, &slot, isAtRest, form = std::move(form)] {
        bool isOver = ResultCounts() || (form.isOver && form.isOver());
        bool canWrite = isOver || isAtRest();
        if (canWrite) slot.SaveState(form.write, isOver, form.write2);
        form.extra.save(slot);
        if (!canWrite) SaveOnce(isAtRest);
    };
    SaveSoon();
    return resumed;
}

void LevelControllerExt::KeepSavedBy(std::function<void()> save)
{
    state_->save = std::move(save);
    SaveSoon();
}

void LevelControllerExt::Save()
{
    if (state_->save && !didShutdown_) Guarded("Saving the game", state_->save);
}

void LevelControllerExt::SaveSoon()
{
    SaveOnce([] { return true; });
}

void LevelControllerExt::SaveOnce(std::function<bool()> isReady)
{
    if (!object.IsActive()) return;
    // A later request replaces the pending one, so several in a frame write once. Replacing a wait
    // for rest loses nothing, as the save set by KeepSaved checks for rest again itself.
    state_->saving.Stop();
    state_->saving = HostSteps().StartRoutine(SaveCo(std::move(isReady)));
}

Routine LevelControllerExt::SaveCo(std::function<bool()> isReady)
{
    co_await Until(isReady);
    co_await EndOfFrame();
    Save();
}

}  // namespace lumidor
