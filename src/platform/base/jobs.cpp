/*
 * Runs queued work on a pool of threads and gives the answers later on the thread that calls
 * HandOver. A job sits in two lists: `waiting` until a worker takes it, and `jobs` until its
 * answer is handed over or everything is stopped. One lock guards both lists and the finished
 * flags. Dropping a job only sets its flag: a worker skips it if it has not begun, and running
 * work has to ask ShouldStop.
 */
#include "platform/base/jobs.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "platform/base/clock.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

struct Job {
    Jobs::Id id;
    Tracked::Life owner;
    std::function<void()> work, done, onFailure;
    // Atomic, because ShouldStop and the worker read it without the pool's lock.
    std::atomic<bool> dropped = false;
    bool finished = false, failed = false;
};
using JobPtr = std::shared_ptr<Job>;

// The job that this thread is working for; null outside jobs, where ShouldStop is therefore false.
thread_local Job* ownJob = nullptr;

// Threads start with the first job and end with the program.
class Pool {
public:
    static Pool& Get()
    {
        static Pool pool;
        return pool;
    }
    // Workers leave only when `waiting` is empty, so the jobs still queued are marked first and
    // then taken without being run. Work in progress is waited for.
    ~Pool()
    {
        {
            std::lock_guard guard(lock);
            for (auto& job : jobs) job->dropped = true;
            ends = true;
        }
        wake.notify_all();
        for (auto& thread : threads) thread.join();
    }
    void Add(JobPtr job)
    {
        {
            std::lock_guard guard(lock);
            jobs.push_back(job);
            waiting.push_back(std::move(job));
            if (threads.empty())
                for (unsigned i = 0; i < std::max(2u, std::thread::hardware_concurrency() - 1); ++i)
                    threads.emplace_back([this] { Work(); });
        }
        wake.notify_one();
    }

    std::mutex lock;
    std::condition_variable wake, finished;
    // A job stays here while it runs, which is how Drop and IsRunning can still find it.
    std::vector<JobPtr> jobs;  // all whose answer was not given yet, in the order in which they were started
    std::deque<JobPtr> waiting;

private:
    void Work()
    {
        std::unique_lock guard(lock);
        for (;;) {
            wake.wait(guard, [this] { return ends || !waiting.empty(); });
            if (waiting.empty()) return;
            auto job = std::move(waiting.front());
            waiting.pop_front();
            guard.unlock();
            ownJob = job.get();
            // `failed` is written without the lock, but before `finished` is set under it.
            // HandOver looks at `finished` first, under the same lock, and so sees the right
            // value.
            if (!job->dropped) job->failed = !Guarded("background job", job->work);
            ownJob = nullptr;
            guard.lock();
            job->finished = true;
            finished.notify_all();
        }
    }

    std::vector<std::thread> threads;
    bool ends = false;
};

template<class F>
void ForEachJob(F&& f)
{
    auto& pool = Pool::Get();
    std::lock_guard guard(pool.lock);
    for (auto& job : pool.jobs) f(*job);
}

}  // namespace

Jobs::Id Jobs::Start(Tracked::Life owner, std::function<void()> work, std::function<void()> done,
                     std::function<void()> failed)
{
    static Id lastId = 0;
    auto job = std::make_shared<Job>();
    job->id = ++lastId;
    job->owner = owner;
    job->work = std::move(work);
    job->done = std::move(done);
    job->onFailure = std::move(failed);
    Pool::Get().Add(job);
    return job->id;
}

void Jobs::ForEach(int count, const std::function<void(int)>& step, int threads)
{
    if (threads <= 0) threads = int(std::thread::hardware_concurrency());
    if (Clock::IsSetByHand()) threads = 1;

    std::atomic<int> next = 0;
    std::atomic_flag failed;
    std::exception_ptr failure;
    // The caller's job is captured here because `ownJob` differs for each thread; the helpers
    // would otherwise not notice that the job was dropped.
    auto work = [&, job = ownJob] {
        ownJob = job;
        try {
            // Each index goes to one thread, as `next++` is atomic. The stop checks come first, so
            // no index is taken and then left undone.
            for (int index; !failed.test() && !ShouldStop() && (index = next++) < count;) step(index);
        } catch (...) {
            // Only the first thread to set the flag writes `failure`, so the pointer needs no
            // lock.
            if (!failed.test_and_set()) failure = std::current_exception();
        }
    };
    {
        // The helpers are joined at the end of this block, before `failure` is read and the locals
        // they refer to go away.
        std::vector<std::jthread> helpers;
        for (int i = 1; i < std::min(threads, count); ++i) helpers.emplace_back(work);
        work();
    }
    if (failure) std::rethrow_exception(failure);
}

void Jobs::Drop(Id id)
{
    ForEachJob([&](Job& job) {
        if (job.id == id) job.dropped = true;
    });
}

void Jobs::DropOf(const Tracked& owner)
{
    ForEachJob([&](Job& job) {
        if (job.owner == owner.life()) job.dropped = true;
    });
}

bool Jobs::IsRunning(Id id)
{
    bool runs = false;
    ForEachJob([&](Job& job) { runs |= job.id == id && !job.dropped; });
    return runs;
}

bool Jobs::ShouldStop()
{
    return ownJob && ownJob->dropped;
}

void Jobs::HandOver()
{
    auto& pool = Pool::Get();
    std::vector<JobPtr> ready;
    {
        std::lock_guard guard(pool.lock);
        if (pool.jobs.empty()) return;
        for (auto& job : pool.jobs) {
            if (!job->owner.Lasts()) job->dropped = true;
            if (job->finished) ready.push_back(job);
        }
        std::erase_if(pool.jobs, [](auto& job) { return job->finished; });
    }
    // The answers run after the lock is released, as one may start or drop jobs, which takes the
    // lock again. The owner is checked once more because an earlier answer may have ended it.
    for (auto& job : ready) {
        auto& answer = job->failed ? job->onFailure : job->done;
        if (answer && !job->dropped && job->owner.Lasts()) Guarded("answer of a background job", answer);
    }
}

void Jobs::WaitForAll()
{
    auto& pool = Pool::Get();
    std::unique_lock guard(pool.lock);
    pool.finished.wait(guard, [&] {
        return std::all_of(pool.jobs.begin(), pool.jobs.end(), [](auto& job) { return job->finished; });
    });
}

void Jobs::StopAll()
{
    ForEachJob([](Job& job) { job.dropped = true; });
    WaitForAll();
    std::lock_guard guard(Pool::Get().lock);
    Pool::Get().jobs.clear();
}

}  // namespace lumidor
