/*
 * Drives one looping AudioSource by fading its volume. Play, Stop, Pausa and Riprendi all end in
 * FadeTo, which cancels the fade before it together with whatever that fade was to do at its end.
 * Stopping and pausing happen at that end, so the music still counts as playing while it fades
 * out. A change of the maximum volume has a tween of its own, which gives way to each new fade.
 */
#include "ui/music_manager.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/sound/audio_source.h"
#include "platform/sound/sounds.h"

namespace lumidor {

void MusicManager::OnCreate()
{
    SingletonIstanziabile::OnCreate();
    audioSource_ = &object.With<AudioSource>();
    audioSource_->SetLoop(true);
    // The first Play fades in from silence.
    audioSource_->SetVolume(0);
}

void MusicManager::Play(const std::string& nomeTraccia, float durataFadeIn, Callback callbackCompletata)
{
    // An unknown track leaves the current music and its fade alone. The callback still comes, so a
    // caller that waits for it goes on.
    if (!Sounds::Has(nomeTraccia)) {
        Log::Warning(Format("MUSIC MANAGER: Traccia non trovata: {0}", nomeTraccia));
        if (callbackCompletata) callbackCompletata();
        return;
    }
    fade_.Cancel();
    audioSource_->clip = nomeTraccia;
    audioSource_->Play();
    SetIsPlaying(true);
    FadeTo(volumeMassimo, durataFadeIn, std::move(callbackCompletata));
}

void MusicManager::Stop(float durataFadeOut, Callback callbackCompletata)
{
    // The callback comes last, when the clip is cleared and the flags are set. CambiaTraccia
    // starts the next track from it, which would otherwise be undone here.
    auto stop = [this, done = std::move(callbackCompletata)] {
        audioSource_->Stop();
        audioSource_->clip.clear();
        SetIsPlaying(false);
        if (done) done();
    };
    // Without a fade the volume stays, as the next track's fade starts from there.
    FadeTo(durataFadeOut > 0 ? 0 : audioSource_->Volume(), durataFadeOut, stop);
}

void MusicManager::Pausa(float durataFade, Callback callbackCompletata)
{
    auto pause = [this, done = std::move(callbackCompletata)] {
        audioSource_->Pause();
        SetIsPlaying(false);
        if (done) done();
    };
    FadeTo(durataFade > 0 ? 0 : audioSource_->Volume(), durataFade, pause);
}

void MusicManager::Riprendi(float durataFade, Callback callbackCompletata)
{
    audioSource_->Resume();
    SetIsPlaying(true);
    FadeTo(durataFade > 0 ? volumeMassimo : audioSource_->Volume(), durataFade,
           std::move(callbackCompletata));
}

void MusicManager::TogglePausa(float durataFade, Callback callbackCompletata)
{
    if (isPaused)
        Riprendi(durataFade, std::move(callbackCompletata));
    else
        Pausa(durataFade, std::move(callbackCompletata));
}

void MusicManager::CambiaTraccia(const std::string& nomeTraccia, float durataFadeOut, float durataFadeIn,
                                 Callback callbackCompletata)
{
    auto play = [this, nomeTraccia, durataFadeIn, done = std::move(callbackCompletata)] {
        Play(nomeTraccia, durataFadeIn, done);
    };
    // The clip is empty before the first track and after a finished Stop. A paused track still has
    // its clip and goes through Stop.
    if (audioSource_->clip.empty())
        play();
    else
        Stop(durataFadeOut, play);
}

void MusicManager::ImpostaVolumeMassimo(float volume, float durata, Callback callbackCompletata)
{
    volumeMassimo = volume;
    // A running fade keeps the target it started with, and the callback then comes at once.
    if (isPlaying && !isAzioneInCorso())
        volumeFade_ = Fade(volume, durata, std::move(callbackCompletata));
    else if (callbackCompletata)
        callbackCompletata();
}

// Only a tween that runs is stored. CambiaTraccia("B", 0, 1) stops at once, and within that call
// Play puts its fade of one second in fade_; the empty tween of the outer call must not replace
// it.
void MusicManager::FadeTo(float volume, float seconds, Callback then)
{
    fade_.Cancel();
    // An instant change calls `then` here, which may start the next fade.
    if (Tween fade = Fade(volume, seconds, std::move(then)); fade.IsTweening()) fade_ = fade;
}

Tween MusicManager::Fade(float volume, float seconds, Callback then)
{
    // Two tweens must not pull at the same volume.
    volumeFade_.Cancel();
    if (seconds > 0)
        return VespinTween::Volume(*audioSource_, volume, seconds).SetIgnoreTimeScale().SetOnComplete(then);
    audioSource_->SetVolume(volume);
    if (then) then();
    return {};
}

void MusicManager::SetIsPlaying(bool playing)
{
    isPlaying = playing;
    isPaused = !playing;
}

}  // namespace lumidor
