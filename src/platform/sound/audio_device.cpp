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

// A sound server that hangs must not hold up the app: who waits for it is left alone until the process ends.
bool EndsSoon(std::future<SDL_AudioDeviceID>& work)
{
    static auto* leftAlone = new std::vector<std::future<SDL_AudioDeviceID>>;
    if (work.wait_for(std::chrono::seconds(1)) == std::future_status::ready) return true;
    leftAlone->push_back(std::move(work));
    return false;
}

}  // namespace

void AudioDevice::Open()
{
    if (!IsWanted()) Search();
}

void AudioDevice::Search()
{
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
    missedAt_ = Clock::Real();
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
    constexpr double secondsBetweenSearches = 7;
    if (IsOpening()) {
        if (opening_.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Settle();
    } else if (id_ && SDL_GetAudioDeviceStatus(id_) == SDL_AUDIO_STOPPED) {
        Close();
        isMissing_ = true;
        missedAt_ = Clock::Real();
    } else if (isMissing_ && Clock::Real() - missedAt_ > secondsBetweenSearches) {
        Search();
    }
}

}  // namespace lumidor
