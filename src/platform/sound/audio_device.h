// The audio device, whose server may start late, end and come back.
#pragma once
#include <SDL2/SDL_audio.h>

#include <future>

namespace lumidor {

class AudioDevice {
public:
    explicit AudioDevice(SDL_AudioCallback fill) : fill_(fill) {}

    // In the background, since a sound server may take longer than a frame.
    void Open();
    void Close();
    void SetPaused(bool paused);
    bool IsPaused() const { return isPaused_; }
    // Called every frame: notices when the device has opened or gone, and looks for another one now and then.
    void Watch();
    bool IsWanted() const { return id_ || isMissing_ || IsOpening(); }  // from Open to Close
    bool IsOpening() const { return opening_.valid(); }
    bool IsMissing() const { return isMissing_; }  // then nobody asks for sound

private:
    void Search();
    void Settle();  // takes over the device that was opening

    SDL_AudioCallback fill_;
    std::future<SDL_AudioDeviceID> opening_;
    SDL_AudioDeviceID id_ = 0;
    bool isPaused_ = false, isMissing_ = false, isReported_ = false;
    double triedAt_ = 0;  // to open one
};

}  // namespace lumidor
