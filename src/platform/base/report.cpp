/*
 * Passes a report that clears the filter to standard error, if its level is high enough, and then
 * to the listeners under one lock. ReportException turns the exception being handled into such a
 * report, and StackTrace builds its text by walking the callers.
 */
#include "platform/base/report.h"

#include <dlfcn.h>
#include <unwind.h>

#include <atomic>
#include <cstdio>
#include <list>
#include <memory>
#include <mutex>

namespace lumidor {
namespace {

using Listener = std::function<void(const Report&)>;

std::atomic<ReportLevel> lowestLevel = ReportLevel::Info;

// A player's terminal stays quiet as long as all is well; the driver's `log` tells the rest.
constexpr ReportLevel lowestWritten = LUMIDOR_DEVELOPMENT ? ReportLevel::Info : ReportLevel::Warning;

struct Listeners {
    std::recursive_mutex lock;  // a listener may itself report
    std::list<std::shared_ptr<Listener>> all;
};

Listeners& AllListeners()
{
    static auto* listeners = new Listeners;
    return *listeners;
}

}  // namespace

void WriteReport(ReportLevel level, std::string_view text, std::string_view trace)
{
    if (level < lowestLevel) return;
    constexpr const char* marks[] = {"", "warning: ", "error: ", "exception: "};
    if (level >= lowestWritten)
        std::fprintf(stderr, "%s%.*s\n", marks[int(level)], int(text.size()), text.data());

    Report report{level, std::string(text), std::string(trace)};
    auto& listeners = AllListeners();
    // Listeners run under the lock, so another thread's report waits for them. The loop goes over
    // a copy, since a listener may add or remove entries, itself included, while it runs.
    std::lock_guard guard(listeners.lock);
    for (auto& listener : std::list(listeners.all)) (*listener)(report);
}

void SetReportFilter(ReportLevel lowest)
{
    lowestLevel = lowest;
}

std::function<void()> ListenToReports(Listener listener)
{
    auto& listeners = AllListeners();
    std::lock_guard guard(listeners.lock);
    auto entry = std::make_shared<Listener>(std::move(listener));
    listeners.all.push_back(entry);
    // The shared pointer identifies the entry, as functions can't be compared. A second call finds
    // nothing to remove.
    return [entry] {
        auto& listeners = AllListeners();
        std::lock_guard guard(listeners.lock);
        listeners.all.remove(entry);
    };
}

std::string Describe(std::exception_ptr exception)
{
    if (!exception) return "no exception";
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "unknown exception";
    }
}

void ReportException(std::string_view place)
{
    WriteReport(ReportLevel::Exception, std::string(place) + ": " + Describe(std::current_exception()));
}

std::string StackTrace()
{
    std::string trace;
    auto note = [](_Unwind_Context* context, void* text) {
        Dl_info place{};
        auto address = _Unwind_GetIP(context);
        if (!address || !dladdr(reinterpret_cast<void*>(address), &place)) return _URC_NO_REASON;
        char offset[32];
        // Relative to where the module was loaded, because load addresses can change from run to
        // run while addr2line needs the place within the file.
        std::snprintf(offset, sizeof offset, "(+%#zx) ", address - std::size_t(place.dli_fbase));
        *static_cast<std::string*>(text) +=
            std::string(place.dli_fname) + offset + (place.dli_sname ? place.dli_sname : "") + "\n";
        // This code asks for the next caller, so an address without a module is skipped above and
        // the walk goes on.
        return _URC_NO_REASON;
    };
    _Unwind_Backtrace(note, &trace);
    return trace;
}

}  // namespace lumidor
