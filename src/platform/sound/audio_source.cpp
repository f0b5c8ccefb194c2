/*
 * Plays one clip through a mixer voice and passes changes on to it. The options are kept here as
 * well, so they can be set while nothing plays and hold for the next Play.
 */
#include "platform/sound/audio_source.h"

namespace lumidor {

AudioSource::~AudioSource()
{
    Stop();
}

void AudioSource::Play()
{
    Stop();
    if (IsActive()) voice_ = Mixer::Play(clip, options_);
}

void AudioSource::Stop()
{
    // Forgets the voice as it stops it, so stopping again does nothing: the mixer finds no voice
    // 0.
    Mixer::Stop(std::exchange(voice_, 0));
}

void AudioSource::Pause()
{
    Mixer::SetPaused(voice_, true);
}

void AudioSource::Resume()
{
    Mixer::SetPaused(voice_, false);
}

bool AudioSource::IsPlaying() const
{
    return Mixer::IsPlaying(voice_);
}

double AudioSource::Position() const
{
    return Mixer::Position(voice_);
}

void AudioSource::SetPosition(double seconds)
{
    Mixer::SetPosition(voice_, seconds);
}

void AudioSource::SetVolume(float volume)
{
    options_.volume = volume;
    Mixer::SetVolume(voice_, volume);
}

void AudioSource::SetPitch(float pitch)
{
    options_.pitch = pitch;
    Mixer::SetPitch(voice_, pitch);
}

void AudioSource::SetLoop(bool loop)
{
    options_.loop = loop;
    Mixer::SetLoop(voice_, loop);
}

}  // namespace lumidor
