#include "platform/sound/audio_device.h"

#include <SDL2/SDL_thread.h>

#include <vector>

#include "platform/base/clock.h"
#include "platform/base/report.h"
#include "platform/sound/mixer.h"

namespace lumidor {
namespace {

SDL_AudioDeviceID OpenDefault(SDL_AudioCallback fill)
{
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;  // 21 ms: waking up for them costs more than mixing them
    wanted.callback = fill;
    if (SDL_AudioInit(nullptr) != 0) return 0;
    bool hopeless = SDL_GetNumAudioDevices(0) == 0;  // trying all the same would fill the terminal
    if (auto device = hopeless ? 0 : SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0)) return device;
    SDL_AudioQuit();
    return 0;
}

using Work = std::future<SDL_AudioDeviceID>;

bool EndsWithin(std::chrono::seconds patience, const Work& work)
{
    return work.wait_for(patience) == std::future_status::ready;
}

// A sound server that hangs must not hold up the app: who waits for it is left alone.
std::vector<Work>& LeftAlone()
{
    static auto* works = new std::vector<Work>;  // the end of the process doesn't wait for them either
    return *works;
}

bool EndsSoon(Work& work)
{
    if (EndsWithin(std::chrono::seconds(1), work)) return true;
    LeftAlone().push_back(std::move(work));
    return false;
}

// SDL would take the device away from who still waits in it.
bool IsSomeoneWaiting()
{
    std::erase_if(LeftAlone(), [](auto& work) { return EndsWithin(std::chrono::seconds(0), work); });
    return !LeftAlone().empty();
}

}  // namespace

void AudioDevice::Open()
{
    if (!IsWanted()) Search();
}

void AudioDevice::Search()
{
    triedAt_ = Clock::Real();
    if (IsSomeoneWaiting()) {
        isMissing_ = true;
        return;
    }
    opening_ = std::async(std::launch::async, [fill = fill_] {
        auto device = OpenDefault(fill);
        SDL_TLSCleanup();  // SDL keeps a thread's last error until then
        return device;
    });
}

void AudioDevice::Settle()
{
    id_ = opening_.get();
    isMissing_ = !id_;
    triedAt_ = Clock::Real();
    if (id_) return SDL_PauseAudioDevice(id_, isPaused_);
    if (!std::exchange(isReported_, true))
        WriteReport(ReportLevel::Info, "No sound device; playing silently until there is one");
}

void AudioDevice::Close()
{
    if (IsOpening() && EndsSoon(opening_)) Settle();
    isMissing_ = false;
    if (!id_) return;
    auto closing = std::async(std::launch::async, [id = std::exchange(id_, 0)] {
        SDL_CloseAudioDevice(id);
        SDL_AudioQuit();
        SDL_TLSCleanup();
        return SDL_AudioDeviceID();
    });
    EndsSoon(closing);
}

void AudioDevice::SetPaused(bool paused)
{
    isPaused_ = paused;
    if (id_) SDL_PauseAudioDevice(id_, paused);
}

void AudioDevice::Watch()
{
    // A server that restarts must find the sound card free, so it gets time to come back.
    constexpr double secondsBetweenSearches = 7, usualOpening = 0.5;
    double sinceTry = Clock::Real() - triedAt_;
    if (IsOpening()) {
        if (EndsWithin(std::chrono::seconds(0), opening_))
            Settle();
        else if (sinceTry > usualOpening)
            isMissing_ = true;  // or all that was played meanwhile would sound at once
    } else if (id_ && SDL_GetAudioDeviceStatus(id_) == SDL_AUDIO_STOPPED) {
        Close();
        isMissing_ = true;
        triedAt_ = Clock::Real();
    } else if (isMissing_ && sinceTry > secondsBetweenSearches) {
        Search();
    }
}

}  // namespace lumidor
