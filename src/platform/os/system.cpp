/*
 * Answers questions about the machine from environment variables, /proc, /sys and system calls,
 * and reaches the desktop through SDL and xdg-open. The device facts are gathered at the first
 * call of System and then kept, while free memory and network state are read anew each time. The
 * last address and the pretended network state are plain variables shared by their setters and
 * getters without a lock, so those calls belong on one thread.
 */
#include "platform/os/system.h"

#include <fcntl.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <pthread.h>
#include <SDL.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "platform/base/clock.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

std::string lastAddress;
// While empty, the machine itself is asked.
std::optional<bool> pretendedNetwork;

// What stands behind `name` and the sign in the first such line of a file; empty when there is none.
std::string Entry(const char* path, std::string_view name, char sign)
{
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (!line.starts_with(name)) continue;
        auto from = line.find(sign);
        if (from == line.npos) continue;
        // `PRETTY_NAME="Some OS"` has its sign at index 11; the blank and quote skipping moves on
        // to 13, and the closing quote is cut off as well, which leaves `Some OS`.
        from = line.find_first_not_of(" \t\"", from + 1);
        if (from == line.npos) return {};
        return line.substr(from, line.find_last_not_of(" \t\"") + 1 - from);
    }
    return {};
}

std::string FirstLine(const char* path)
{
    std::string line;
    // Leading blanks and empty lines are skipped. A file that can't be opened leaves the line
    // empty, which callers take as unknown.
    std::getline(std::ifstream(path) >> std::ws, line);
    return line;
}

// "de_AT.UTF-8" from the variable that counts.
std::string Locale()
{
    // The order is that of precedence. A variable that is set but empty counts as unset, so the
    // next one is tried.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return {};
}

SystemFacts FindOut()
{
    SystemFacts facts;
    facts.model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    if (facts.model.empty()) facts.model = "PC";
    facts.os = Entry("/etc/os-release", "PRETTY_NAME", '=');
    if (utsname names; facts.os.empty() && uname(&names) == 0) facts.os = names.sysname;
    facts.cpu = Entry("/proc/cpuinfo", "model name", ':');
    // atoi stops at the decimal point, so "2400.125" becomes 2400, and an empty entry becomes 0,
    // the mark for unknown.
    facts.cpuMegahertz = std::atoi(Entry("/proc/cpuinfo", "cpu MHz", ':').c_str());
    facts.gpu = Entry("/sys/class/drm/card0/device/uevent", "DRIVER", '=');
    // The file counts bytes: 8589934592 >> 20 gives 8192.
    facts.gpuMemoryMegabytes =
        int(std::atoll(FirstLine("/sys/class/drm/card0/device/mem_info_vram_total").c_str()) >> 20);
    // The library may answer 0 when it can't tell.
    facts.processors = std::max(1, int(std::thread::hardware_concurrency()));
    // Dividing before multiplying keeps the product small: 4194304 pages of 4096 bytes give 4096 *
    // 4096 / 1024 = 16384.
    facts.memoryMegabytes = int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024);

    std::string locale = Locale();
    // "C", "POSIX" and "C.UTF-8" name no language. They lead to "en" without a country, even if
    // LANGUAGE is set.
    bool named = locale.size() >= 2 && locale != "POSIX" && !locale.starts_with("C.");
    const char* preferred = std::getenv("LANGUAGE");
    facts.languages = !named ? "en" : preferred && *preferred ? preferred : locale;
    // "de_AT.UTF-8" gives "AT". A language code of three letters fails the test for '_' and leaves
    // the country empty.
    if (named && locale.size() >= 5 && locale[2] == '_') facts.country = locale.substr(3, 2);
    return facts;
}

bool IsAllowed(const std::string& address)
{
    bool plain =
        std::none_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; });
    // Without a colon, npos + 1 wraps to 0, so the scheme is empty and the address is refused.
    std::string scheme = address.substr(0, address.find(':') + 1);
    std::transform(scheme.begin(), scheme.end(), scheme.begin(),
                   [](unsigned char c) { return char(std::tolower(c)); });
    return plain && (scheme == "http:" || scheme == "https:" || scheme == "mailto:");
}

// Starts a program with this argument, and lets it run on its own.
bool Start(const char* program, const std::string& argument)
{
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // The program gets none of the app's own streams, so its output can't mix with ours.
    for (int stream : {0, 1, 2}) posix_spawn_file_actions_addopen(&actions, stream, "/dev/null", O_RDWR, 0);
    // The argument array needs writable characters, hence these copies.
    std::string words[] = {program, argument};
    char* arguments[] = {words[0].data(), words[1].data(), nullptr};
    pid_t process;
    int trouble = posix_spawnp(&process, program, &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    // A child that has ended stays a zombie until someone waits for it; the detached thread does
    // so without holding up the caller. True means that the program was started, not that it
    // succeeded.
    if (trouble == 0) std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return trouble == 0;
}

SDL_Window* OwnWindow()
{
    return SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GL_GetCurrentWindow() : nullptr;
}

}  // namespace

const SystemFacts& System()
{
    static const SystemFacts facts = FindOut();
    return facts;
}

bool HasDisplay()
{
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
}

std::string DataFolder()
{
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data) return std::string(data) + "/lumidor";
    const char* home = std::getenv("HOME");
    return home && *home ? std::string(home) + "/.local/share/lumidor" : "";
}

void NameThisThread(const std::string& name)
{
    constexpr std::size_t longest = 15;  // that the system takes
    // A longer name would be rejected as a whole instead of being shortened.
    pthread_setname_np(pthread_self(), name.substr(0, longest).c_str());
}

int FreeMemoryMegabytes()
{
    std::string kilobytes = Entry("/proc/meminfo", "MemAvailable", ':');
    return kilobytes.empty() ? -1 : std::atoi(kilobytes.c_str()) / 1024;
}

void SetNetworkReachable(std::optional<bool> reachable)
{
    pretendedNetwork = reachable;
}

bool IsNetworkReachable()
{
    // This comes before the check for scripted runs, so a test can pretend to be online in one.
    if (pretendedNetwork) return *pretendedNetwork;
    ifaddrs* all = nullptr;
    if (Clock::IsSetByHand() || getifaddrs(&all) != 0) return false;
    bool reachable = false;
    for (auto* each = all; each; each = each->ifa_next) {
        bool runs = (each->ifa_flags & IFF_UP) && (each->ifa_flags & IFF_RUNNING);
        // An interface may come without an address, so the pointer is checked before its family is
        // read. Having an address doesn't prove that any server can be reached.
        bool leadsOut = !(each->ifa_flags & IFF_LOOPBACK) && each->ifa_addr &&
                        (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
        reachable |= runs && leadsOut;
    }
    freeifaddrs(all);
    return reachable;
}

bool OpenAddress(const std::string& address)
{
    if (!IsAllowed(address)) {
        WriteReport(ReportLevel::Error, "Refused to open " + address);
        return false;
    }
    // Noted before the start is tried, so it stays even when that fails; a refused address leaves
    // the former one in place.
    lastAddress = address;
    if (Clock::IsSetByHand() || Start("xdg-open", address)) return true;
    WriteReport(ReportLevel::Error, "Can't open " + address + ": no program xdg-open");
    return false;
}

const std::string& LastOpenedAddress()
{
    return lastAddress;
}

void MinimizeWindow()
{
    if (auto* window = OwnWindow()) SDL_MinimizeWindow(window);
}

void KeepWindowInFront()
{
    if (auto* window = OwnWindow()) SDL_SetWindowAlwaysOnTop(window, SDL_TRUE);
}

}  // namespace lumidor
