// Work in the background: searches of computer players, solvers, making of levels.
//
//     Jobs::Run(*this, [board = board] { return Search(board); }, [this](Move move) { Play(move); });
//
// A job gets a copy of what it needs and never touches the scene. Its answer is handed over on the main
// thread, in a later frame, unless the owner is gone by then or the job was dropped. Long work asks
// `Jobs::ShouldStop()` now and then. In scripted runs a frame waits for the jobs that it started, so limit a
// search by depth or positions, not by time alone.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>

#include "platform/base/ref.h"

namespace lumidor {

class Jobs {
public:
    using Id = std::uint64_t;

    // Work that throws is logged; `failed` is then called in place of `done`.
    template<class Work, class Done>
    static Id Run(const Tracked& owner, Work work, Done done, std::function<void()> failed = {})
    {
        using Result = std::invoke_result_t<Work>;
        if constexpr (std::is_void_v<Result>) {
            return Start(owner.life(), std::move(work), std::move(done), std::move(failed));
        } else {
            auto result = std::make_shared<std::optional<Result>>();
            return Start(
                owner.life(), [result, work = std::move(work)]() mutable { result->emplace(work()); },
                [result, done = std::move(done)]() mutable { done(std::move(**result)); }, std::move(failed));
        }
    }
    // A parallel loop, for a job or a level maker: calls `step` with 0 to count - 1 on up to `threads`
    // threads (0: one for each core) and returns when all are done. The steps see the caller's ShouldStop,
    // and none starts once it is true or one has thrown; the first exception is rethrown. In scripted runs
    // the steps run in order on the calling thread, so that the result repeats.
    static void ForEach(int count, const std::function<void(int)>& step, int threads = 0);
    static void Drop(Id id);  // its answer never comes; ShouldStop turns true in it
    static void DropOf(const Tracked& owner);
    static bool IsRunning(Id id);
    static bool ShouldStop();  // for the job that asks

    // Called by the app.
    static void HandOver();    // runs the callbacks of finished jobs
    static void WaitForAll();  // until no job runs
    static void StopAll();     // drops all and waits for their ends

private:
    static Id Start(Tracked::Life owner, std::function<void()> work, std::function<void()> done,
                    std::function<void()> failed);
};

}  // namespace lumidor
