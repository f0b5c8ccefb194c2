/*
 * Keeps the started routines in a list and resumes those whose wait is over. Ending one only marks
 * its entry as stopped; Sweep frees it once no pass is under way. passes_ counts the passes,
 * because a routine may start another while it is being stepped itself. Entries are held by
 * pointer, so references to them outlast a growing list.
 */
#include "platform/scene/scheduler.h"

#include "platform/base/report.h"
#include "platform/scene/object.h"

namespace lumidor {

RoutineHandle Scheduler::Start(Component& owner, Routine routine)
{
    auto entry = std::make_unique<Entry>(++lastId_, &owner, std::move(routine));
    Entry& started = *entry;
    entries_.push_back(std::move(entry));
    ++passes_;  // keeps the entry in place while it runs
    Step(started);
    // Read before Sweep, which may free the entry. Ids begin at 1, so 0 stands for a routine that
    // ended in its first step.
    std::uint64_t id = started.stopped ? 0 : started.id;
    --passes_;
    Sweep();
    return RoutineHandle(id);
}

void Scheduler::StopOf(const Component& owner)
{
    for (auto& entry : entries_)
        if (entry->owner == &owner) entry->stopped = true;
    Sweep();
}

void Scheduler::Stop(std::uint64_t id)
{
    for (auto& entry : entries_)
        if (entry->id == id) entry->stopped = true;
    Sweep();
}

bool Scheduler::IsRunning(std::uint64_t id) const
{
    for (auto& entry : entries_)
        if (entry->id == id) return !entry->stopped;
    return false;
}

bool Scheduler::StepAll()
{
    return StepWhere(false);
}

void Scheduler::StepEndOfFrame()
{
    StepWhere(true);
}

bool Scheduler::StepWhere(bool endOfFrame)
{
    bool hasWaited = false;
    ++passes_;
    // Routines that are started meanwhile have taken their first step already.
    for (std::size_t i = 0, end = entries_.size(); i < end; ++i) {
        Entry& entry = *entries_[i];
        if (entry.stopped || entry.stepping || entry.owner->object.IsDestroyed()) continue;
        bool due = false;
        bool sound = Guarded("routine", [&] {
            auto& wait = entry.routine.Current();
            // Waits for the end of the frame are due only in that pass, all others only in the
            // other. If the condition throws, due stays false and the routine is stopped below.
            due = (wait.kind == Wait::Kind::EndOfFrame) == endOfFrame && wait.IsOver();
            hasWaited |= due && wait.kind != Wait::Kind::NextFrame;
        });
        if (!sound) entry.stopped = true;
        if (due) Step(entry);
    }
    --passes_;
    Sweep();
    return hasWaited;
}

void Scheduler::Step(Entry& entry)
{
    entry.stepping = true;
    bool goesOn = false;
    // After an exception goesOn is still false, so the routine ends like one that has finished.
    Guarded("routine", [&] { goesOn = entry.routine.Step(); });
    entry.stepping = false;
    if (!goesOn) entry.stopped = true;
}

void Scheduler::Sweep()
{
    if (passes_ > 0) return;
    // Scopes that close in a routine's end may start or stop others, so take the ended ones out first.
    std::vector<std::unique_ptr<Entry>> ended;
    for (auto& entry : entries_)
        if (entry->stopped) ended.push_back(std::move(entry));
    // Removes the emptied places before `ended` frees the routines on return, so a Start or Stop
    // from there meets no null entry.
    if (!ended.empty()) std::erase(entries_, nullptr);
}

}  // namespace lumidor
