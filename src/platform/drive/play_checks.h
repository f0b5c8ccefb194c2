// What a play has to meet beyond its single commands.
#pragma once
#include <map>
#include <set>
#include <string>

#include "platform/base/report.h"

namespace lumidor {

class PlayChecks {
public:
    void Note(const Report& report);
    void AnnounceError(const std::string& part) { announced_.emplace(part, false); }
    void ExcuseErrors() { errorsAreExcused_ = true; }  // damaged data is refused with logged errors
    void NoteSeen(const std::string& name) { seen_.insert(name); }
    void NoteAbsent(const std::string& name) { absent_.insert(name); }

    // Throws the first error that was logged without being announced, and forgets it.
    void CheckLog();
    // Throws for what could never have failed: an announced error that didn't come, or a name that was only
    // ever expected to be absent, and may be mistyped.
    void CheckEnd() const;

private:
    std::map<std::string, bool> announced_;  // whether it has come
    std::set<std::string> seen_, absent_;
    std::string firstError_;
    bool errorsAreExcused_ = false;
};

}  // namespace lumidor
