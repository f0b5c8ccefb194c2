// The platform's own log: a line with its level, handed to listeners. Warnings and worse are also written to
// standard error, and in development builds everything.
//
// The app's code uses `Log` of the foundation, which ends here.
#pragma once
#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace lumidor {

enum class ReportLevel { Info, Warning, Error, Exception };

struct Report {
    ReportLevel level;
    std::string text;
    std::string trace;  // for errors and exceptions, where one is known
};

// Writes a line. May be called from any thread.
void WriteReport(ReportLevel level, std::string_view text, std::string_view trace = {});

// Reports below this level are dropped. Info by default.
void SetReportFilter(ReportLevel lowest);

// Called for every written line, on the thread that wrote it. Returns a function that ends the listening.
std::function<void()> ListenToReports(std::function<void(const Report&)> listener);

// What an exception says, also when it is none of the standard ones.
std::string Describe(std::exception_ptr exception);

// Of the exception that is being handled.
void ReportException(std::string_view place);

// The stack trace, a line for each caller: the name where it is known, and the place for addr2line.
std::string StackTrace();

// Runs a callback of the app; an exception is reported with the place's name and ends only this call.
// Returns whether it ran without throwing.
template<class F>
bool Guarded(std::string_view place, F&& function)
{
    try {
        function();
        return true;
    } catch (...) {
        ReportException(place);
        return false;
    }
}

}  // namespace lumidor
