/*
 * Plays effects on a fixed set of sources, made once on the manager's own object. The static calls
 * turn away an empty clip or a missing app, then hand over to the single instance, which picks a
 * channel, applies the factors of clip and options, and starts it. A null result means that
 * nothing was started, so callers check it before use.
 */
#include "framework/audio_manager.h"

#include "foundation/log/enforce.h"
#include "foundation/scene_util.h"
#include "platform/base/random.h"

namespace lumidor {

void AudioManager::OnCreate()
{
    Singleton::OnCreate();
    for (int i = 0; i < numeroCanali; ++i) canali_.push_back(&object.With<AudioSource>());
}

AudioSource* AudioManager::Play(const AudioClipWithVolume& clip, const SoundOptions& options,
                                const char* caller)
{
    if (!clip) {
        Log::Error(Format("AudioClip null - no sound for you! - caller: {0}", MemberName(caller)));
        return nullptr;
    }
    if (!App::Exists()) return nullptr;
    return Instance().PlayOnChannel(clip, options);
}

AudioSource* AudioManager::PlayWithRandomPitch(const AudioClipWithVolume& clip)
{
    return Play(clip, {.randomPitch = 0.1f});
}

AudioSource* AudioManager::PlayAny(const std::vector<AudioClipWithVolume>& clips, const SoundOptions& options)
{
    if (clips.empty()) return nullptr;
    return Play(clips[Random::Effects().Int(0, int(clips.size()))], options);
}

void AudioManager::PlayLater(Component& owner, float delay, AudioClipWithVolume clip,
                             const SoundOptions& options)
{
    // The clip and the options are held by value, since the caller's own may be gone when the
    // delay ends.
    DoAfterDelay(
        owner, delay, [clip = std::move(clip), options] { Play(clip, options, "PlayAudio"); }, true);
}

AudioSource* AudioManager::PlayOnChannel(const AudioClipWithVolume& clip, const SoundOptions& options)
{
    // A channel out of range is moved to the nearest one: 20 becomes 15.
    AudioSource* channel = canali_[std::clamp(options.channel, 0, numeroCanali - 1)];
    // Asked of the requested channel before another may be chosen, or a silent one would get round
    // the wait.
    if (options.waitForComplete && channel->IsPlaying()) return nullptr;
    auto plays = [](AudioSource* each) { return each->IsPlaying(); };
    if (limitaSuoniContemporanei &&
        std::count_if(canali_.begin(), canali_.end(), plays) >= maxSuoniContemporanei)
        return nullptr;
    if (options.playOnEmptyChannel) {
        auto silent = std::find_if_not(canali_.begin(), canali_.end(), plays);
        // With the limit off and every channel busy, the requested one is taken over.
        if (silent != canali_.end()) channel = *silent;
    }
    float spread = Random::Effects().Float(-options.randomPitch, options.randomPitch);
    channel->clip = clip.audioClip;
    // The spread is added after the factors: a pitch of 1.2 with 0.1 gives 1.1 to 1.3.
    channel->SetPitch(clip.pitch * options.pitch + spread);
    channel->SetVolume(clip.volume * options.volume);
    channel->Play();
    return channel;
}

bool AudioManager::IsChannelPlaying(int channel)
{
    if (channel < 0 || channel >= numeroCanali) {
        Log::Warning(Format("AUDIO MANAGER: Non esiste il canale numero {0}", channel));
        return false;
    }
    return Instance().canali_[channel]->IsPlaying();
}

}  // namespace lumidor
