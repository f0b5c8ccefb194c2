// The operating system: device facts, locale, data folder, connectivity, opening addresses.
#pragma once
#include <optional>
#include <string>

namespace lumidor {

struct SystemFacts {
    std::string model, os, cpu;
    std::string gpu;  // the name of its driver; empty when unknown
    int processors = 1;
    int cpuMegahertz = 0, gpuMemoryMegabytes = 0;  // 0 when unknown
    int memoryMegabytes = 0;
    std::string languages;  // that the user reads, the best first: "nl:de:en", "de_AT.UTF-8"
    std::string country;    // of the user's locale: "US", empty when unknown
};
const SystemFacts& System();

// Whether a window could be opened.
bool HasDisplay();
void MinimizeWindow();     // nothing without one
void KeepWindowInFront();  // of all others, where the desktop allows that
// Where the user's data of this app belongs; empty when the user has no home.
std::string DataFolder();

void NameThisThread(const std::string& name);  // for debuggers, which show its first 15 letters

int FreeMemoryMegabytes();                                // -1 when unknown
bool IsNetworkReachable();                                // scripted runs are offline
void SetNetworkReachable(std::optional<bool> reachable);  // in place of the machine's answer, for tests

// Opens a page or a mail window in the user's own program. Only http, https and mailto addresses; others
// are refused with a report. Scripted runs only note the address.
bool OpenAddress(const std::string& address);
// The address last opened, for tests.
const std::string& LastOpenedAddress();

}  // namespace lumidor
