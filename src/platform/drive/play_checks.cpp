/*
 * Judges a play by the errors it logs and the names it looks for: Note sorts each report as it
 * comes, CheckLog throws the first surprise, and CheckEnd throws for expectations that proved
 * nothing.
 */
#include "platform/drive/play_checks.h"

#include <stdexcept>
#include <utility>

namespace lumidor {

void PlayChecks::Note(const Report& report)
{
    if (report.level < ReportLevel::Error) return;
    bool isExpected = errorsAreExcused_;
    // The loop doesn't stop at a match, since one report may fulfil several announced parts.
    for (auto& [part, hasCome] : announced_)
        if (report.text.find(part) != std::string::npos) isExpected = hasCome = true;
    if (!isExpected && firstError_.empty()) firstError_ = "an error was logged: " + report.text;
}

void PlayChecks::CheckLog()
{
    if (!firstError_.empty()) throw std::runtime_error(std::exchange(firstError_, {}));
}

void PlayChecks::CheckEnd() const
{
    for (auto& [part, hasCome] : announced_)
        if (!hasCome) throw std::runtime_error("the error \"" + part + "\" never came");
    for (auto& name : absent_)
        if (!seen_.contains(name))
            throw std::runtime_error("`expect-not " + name + "` needs an `expect` or `tap` of the same name");
}

}  // namespace lumidor
