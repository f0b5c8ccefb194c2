// What the platform's log wrote since the object was made, as "error: text".
#pragma once
#include <string>
#include <vector>

#include "platform/base/report.h"

namespace lumidor {

class ReportLines : public std::vector<std::string> {
public:
    ReportLines()
    {
        SetReportFilter(ReportLevel::Info);
        end_ = ListenToReports([this](const Report& report) {
            constexpr const char* marks[] = {"info: ", "warning: ", "error: ", "exception: "};
            push_back(marks[int(report.level)] + report.text);
            lastTrace = report.trace;
        });
    }
    ~ReportLines() { end_(); }
    std::vector<std::string> Take()
    {
        return std::exchange(static_cast<std::vector<std::string>&>(*this), {});
    }

    std::string lastTrace;

private:
    std::function<void()> end_;
};

}  // namespace lumidor
