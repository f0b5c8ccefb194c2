// Collects the errors that are logged while it lives. Whatever a test has not taken from it fails that test.
#pragma once
#include <gmock/gmock.h>

#include <mutex>

#include "platform/base/report.h"

namespace lumidor::sorting {

class Errors {
public:
    Errors() { SetReportFilter(ReportLevel::Error); }
    ~Errors()
    {
        stop_();
        SetReportFilter(ReportLevel::Info);
        EXPECT_EQ(lines_, "");
    }
    std::string Take()
    {
        std::lock_guard guard(lock_);
        return std::exchange(lines_, {});
    }

private:
    std::mutex lock_;
    std::string lines_;
    std::function<void()> stop_ = ListenToReports([this](const Report& report) {
        std::lock_guard guard(lock_);
        if (report.level >= ReportLevel::Error) lines_ += report.text + "\n";
    });
};

}  // namespace lumidor::sorting
