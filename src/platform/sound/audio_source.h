// A place where one clip plays at a time. It falls silent when its object is switched off or destroyed.
//
//     auto& beep = object.With<AudioSource>("beep");
//     beep.SetPitch(1.5f);
//     beep.Play();
#pragma once
#include <string>

#include "platform/scene/component.h"
#include "platform/sound/mixer.h"

namespace lumidor {

class AudioSource : public Component {
public:
    std::string clip;  // by name; a change is heard with the next Play

    explicit AudioSource(std::string clip = {}) : clip(std::move(clip)) {}
    ~AudioSource() override;

    void Play();  // from the beginning; what this source still played stops
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;   // not while paused
    double Position() const;  // seconds into the clip, 0 when nothing plays
    void SetPosition(double seconds);

    float Volume() const { return options_.volume; }
    void SetVolume(float volume);
    float Pitch() const { return options_.pitch; }
    void SetPitch(float pitch);
    void SetLoop(bool loop);

    void OnDeactivated() override { Stop(); }

private:
    PlayOptions options_;
    Mixer::Voice voice_ = 0;
};

}  // namespace lumidor
