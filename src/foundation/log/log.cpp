/*
 * Brings log lines to the main thread and delivers them there, first to the platform's report,
 * then to the listeners. Info, Warning, Error and the header's Debug pass through Write, which
 * fixes the text and, for errors, the stack trace before Deliver gets them. Exceptions go the same
 * way to a list of their own.
 */
#include "foundation/log/log.h"

#include <atomic>
#include <cstdio>

#include "foundation/thread_util.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

std::atomic<bool> isOutputEnabled = true;

// Listeners and the filter belong to the main thread. Without a dispatcher the line is written on the calling
// thread, under a lock.
void OnMainThread(const std::function<void()>& delivery)
{
    if (ThreadUtil::IsInitialized()) return ThreadUtil::RunOnMainThread(delivery);
    static auto* lock = new std::recursive_mutex;  // a listener may itself log
    std::lock_guard guard(*lock);
    delivery();
}

void Deliver(Log::Type type, const std::string& message, const std::string& trace)
{
    Guarded("log", [&] {
        // Opens the filter for this one line. Closing it below sets Warning whatever was set
        // before, so an Info line turns filtering on even without Initialize.
        if (type == Log::Type::Info) Log::FilterLogging(false);
        auto level = type == Log::Type::Error     ? ReportLevel::Error
                     : type == Log::Type::Warning ? ReportLevel::Warning
                                                  : ReportLevel::Info;
        if (isOutputEnabled) WriteReport(level, message, trace);
        if (type == Log::Type::Info) Log::FilterLogging(true);
        Log::MessageAppender()(type, message);
    });
}

}  // namespace

void Log::Info(std::string_view message)
{
    Write(Type::Info, message);
}

void Log::Warning(std::string_view message)
{
    Write(Type::Warning, message);
}

void Log::Error(std::string_view message)
{
    Write(Type::Error, message);
}

void Log::Write(Type type, std::string_view message)
{
    // Taken here because on the main thread the stack would no longer show the caller.
    auto trace = type == Type::Error ? StackTrace() : "";
    // The view may not outlive this call, so the delivery owns a copy of the text.
    OnMainThread([type, text = std::string(message), trace] { Deliver(type, text, trace); });
}

void Log::Exception(std::exception_ptr exception)
{
    // The captured pointer keeps the exception alive until delivery.
    OnMainThread([exception] {
        if (isOutputEnabled) WriteReport(ReportLevel::Exception, Describe(exception));
        Guarded("log", [&] { ExceptionAppender()(exception); });
    });
}

void Log::Initialize()
{
    FilterLogging(true);
}

void Log::FilterLogging(bool filter)
{
    SetReportFilter(filter ? ReportLevel::Warning : ReportLevel::Info);
}

void Log::SetOutputEnabled(bool enabled)
{
    isOutputEnabled = enabled;
}

void Log::EnsureLogFileFlushed()
{
    std::fflush(stderr);
}

LogListeners<Log::Type, const std::string&>& Log::MessageAppender()
{
    static auto* listeners = new LogListeners<Type, const std::string&>;
    return *listeners;
}

LogListeners<std::exception_ptr>& Log::ExceptionAppender()
{
    static auto* listeners = new LogListeners<std::exception_ptr>;
    return *listeners;
}

}  // namespace lumidor
