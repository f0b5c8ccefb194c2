/*
 * Brings the cloud services up once and passes the log on to them. Initialize keeps each caller's
 * callback and starts Check; if something is missing, one fix and a second check follow before
 * Finish settles on Ready or Failed. That state also steers the log: Forward queues lines until it
 * is settled, then hands them to Send or, after a failure, drops them. Answers from the services
 * pass through OnceSettled, so the steps that change the state run on the main thread.
 */
#include "services/cloud_services_wrapper.h"

#include "foundation/text/format.h"
#include "foundation/thread_util.h"
#include "models/container.h"
#include "services/desktop_cloud_services.h"
#include "services/tracking.h"

namespace lumidor {
namespace {

constexpr const char* INITIALIZE_COUNT_PREF = "initializeCount";
constexpr std::size_t longestQueue = 500;
constexpr double patienceWithTrackers = 300;  // seconds

std::string TimeOfDay(DateTime time)
{
    auto parts = time.Parts();
    return Format("{0:D2}:{1:D2}:{2:D2}", parts.hour, parts.minute, parts.second);
}

void TellWhetherReady(const std::function<void(bool)>& callback, bool ready)
{
    if (callback) Guarded("CloudServicesWrapper", [&] { callback(ready); });
}

// The key is taken by value because the routine goes on after Finish, whose own key is only a
// reference, has returned.
Routine TellInstallStateCo(std::string key, int initializeCount)
{
    co_await SharedTracking::WaitForInitializedCo(patienceWithTrackers);
    SharedTracking::TrackCloudServicesInstallState(key, initializeCount);
}

}  // namespace

CloudServicesWrapper& CloudServicesWrapper::instance()
{
    return Container::GetInstance<CloudServicesWrapper>();
}

// `make` is read here and nowhere later, so setting it after the first instance() changes nothing.
CloudServicesWrapper::CloudServicesWrapper()
    : services_(make ? make() : std::make_unique<DesktopCloudServices>())
{}

CloudServicesWrapper::~CloudServicesWrapper()
{
    if (endListening_) endListening_();
}

// --- bringing them up ------------------------------------------------------------------------------

void CloudServicesWrapper::Initialize(std::function<void(bool ready)> callback)
{
    if (state_.IsIn(State::Ready, State::Failed)) return TellWhetherReady(callback, ready());
    // Kept before the state is looked at, so that a caller who comes during the check is answered
    // by Finish too.
    waiting_.push_back(std::move(callback));
    if (!state_.IsIn(State::Blank) || !state_.Transition(State::Blank, State::Checking)) return;
    // Counted once for each initialisation, not for each caller, and before the check, so that a
    // start which never finishes counts as well.
    SetPrefInt(INITIALIZE_COUNT_PREF, GetPrefInt(INITIALIZE_COUNT_PREF, 0) + 1);
    Save();
    Check();
}

void CloudServicesWrapper::Check()
{
    Log::Info(state_.IsIn(State::Checking) ? "CloudServicesWrapper: CheckDependencies "
                                           : "CloudServicesWrapper: CheckDependencies  again");
    services_->CheckDependencies(
        [this](const std::string& missing) { OnceSettled([this, missing] { OnChecked(missing); }); });
}

// An empty `missing` means that all is there. Checking leads to Ready or to a fix, Checking2 to
// Ready or Failed, so there is at most one fix.
void CloudServicesWrapper::OnChecked(const std::string& missing)
{
    // Has to be read before the transitions below change the state.
    bool isFirst = state_.IsIn(State::Checking);
    if (missing.empty()) {
        state_.Transition(state_.state(), State::GetReference);
        return Finish(true, isFirst ? "OK" : "Fixed");
    }
    if (!isFirst) {
        Log::Error("Could not resolve all CloudServices dependencies: " + missing);
        return Finish(false, "Failed");
    }
    state_.Transition(State::Checking, State::Fixing);
    Log::Info("CloudServicesWrapper: FixDepenencies");
    services_->FixDependencies([this] {
        OnceSettled([this] {
            // Checking2 is what makes OnChecked give up next time instead of fixing again.
            state_.Transition(State::Fixing, State::Checking2);
            Check();
        });
    });
}

void CloudServicesWrapper::OnceSettled(std::function<void()> step)
{
    ThreadUtil::RunOnMainThread([this, step] { ThreadUtil::CallLater(services_->SecondsToSettle(), step); });
}

void CloudServicesWrapper::Finish(bool success, const std::string& key)
{
    // The state changes first: from here on Forward no longer queues, and a callback that calls
    // Initialize again is answered at once.
    state_.Transition(state_.state(), success ? State::Ready : State::Failed);
    std::unique_lock guard(lock_);
    // The queue is taken out under the lock but sent without it, so threads that log don't wait
    // for the services. After a failure the lines taken out are discarded.
    auto queued = std::exchange(messageQueue_, {});
    guard.unlock();
    if (success)
        for (auto& [report, time] : queued) Send(report, " (queued at " + TimeOfDay(time) + ")");

    Log::Info("CloudServicesWrapper ready: " + key);
    for (auto& callback : std::exchange(waiting_, {})) TellWhetherReady(callback, success);
    ThreadUtil::StartRoutine(TellInstallStateCo(key, GetPrefInt(INITIALIZE_COUNT_PREF, 0)));
}

// --- the log ---------------------------------------------------------------------------------------

void CloudServicesWrapper::EarlyInitializeLog()
{
    if (!endListening_) endListening_ = ListenToReports([this](const Report& report) { Forward(report); });
}

void CloudServicesWrapper::Forward(Report report)
{
    if (state_.IsIn(State::Failed)) return;
    // A touch screen that loses fingers would report this in every frame.
    if (report.level == ReportLevel::Error && report.text == "Out of free touches!") {
        // exchange returns the old value, so just the first such report gets past, even if two
        // threads bring one together.
        if (outOfFreeTouchesLogged_.exchange(true)) return;
        report.text += " (LOGGED ONLY ONCE!)";
    }
    // Lines logged after an app has ended must not reach that app's services.
    if (ready())
        return ThreadUtil::RunOnMainThread([self = Ref(*this), report] {
            if (self) self->Send(report);
        });
    std::lock_guard guard(lock_);
    messageQueue_.push_back({report, DateTime::Now()});
    // With 500 lines waiting, the next one makes 501 and the oldest goes.
    if (messageQueue_.size() > longestQueue) messageQueue_.pop_front();
}

void CloudServicesWrapper::Send(const Report& report, const std::string& remark)
{
    if (std::exchange(isSending_, true)) return;  // a failure logs a line, which would fail too
    Guarded("CloudServicesWrapper", [&] {
        std::string text = report.text + (report.trace.empty() ? "" : "\n" + report.trace);
        // An Error goes out twice, as a line and as an exception; an Exception only as the latter,
        // and lower levels only as a line. The remark with the queueing time joins the line alone.
        if (report.level != ReportLevel::Exception) services_->ReportLine(text + remark);
        if (report.level >= ReportLevel::Error) services_->ReportException(text);
    });
    isSending_ = false;
}

}  // namespace lumidor
