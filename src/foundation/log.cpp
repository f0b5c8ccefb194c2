/*
 * Writes each line to the platform's report and then hands it to the listeners. Info, Warning and
 * Error meet in Write and Deliver; exceptions take their own path to their own listeners.
 */
#include "foundation/log.h"

#include <cstdio>

#include "platform/base/report.h"

namespace lumidor {
namespace {

void Deliver(Log::Type type, const std::string& message)
{
    Guarded("log", [&] {
        // Lets this one line through a filter that otherwise stops at Warning.
        if (type == Log::Type::Info) Log::FilterLogging(false);
        auto level = type == Log::Type::Error     ? ReportLevel::Error
                     : type == Log::Type::Warning ? ReportLevel::Warning
                                                  : ReportLevel::Info;
        WriteReport(level, message);
        // Closed before the listeners run, so one that throws can't leave the filter open.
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
    Deliver(type, std::string(message));
}

void Log::Exception(std::exception_ptr exception)
{
    WriteReport(ReportLevel::Exception, Describe(exception));
    Guarded("log", [&] { ExceptionAppender()(exception); });
}

void Log::Initialize()
{
    FilterLogging(true);
}

void Log::FilterLogging(bool filter)
{
    SetReportFilter(filter ? ReportLevel::Warning : ReportLevel::Info);
}

void Log::EnsureLogFileFlushed()
{
    std::fflush(stderr);
}

LogListeners<Log::Type, const std::string&>& Log::MessageAppender()
{
    // Never deleted, so logging from destructors of static objects still finds the list.
    static auto* listeners = new LogListeners<Type, const std::string&>;
    return *listeners;
}

LogListeners<std::exception_ptr>& Log::ExceptionAppender()
{
    static auto* listeners = new LogListeners<std::exception_ptr>;
    return *listeners;
}

}  // namespace lumidor
