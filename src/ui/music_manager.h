// The music player: one looping track at a time, with fades that continue at time scale 0.
//
//     MusicManager::Instance().Play("Music/MainMenu", 1);
//     MusicManager::Instance().Stop(0.5f);
//
// Each call takes over from the one before, wherever its fade was.
#pragma once
#include <functional>
#include <string>

#include "framework/singleton.h"
#include "framework/tween/tween.h"

namespace lumidor {

class AudioSource;

class MusicManager : public SingletonIstanziabile<MusicManager> {
public:
    static constexpr char objectName[] = "MusicManager";
    using Callback = std::function<void()>;

    float volumeMassimo = 1;  // at which fades arrive
    bool isPlaying = false;
    bool isPaused = false;  // also after Stop

    // Fades are in real seconds. The callback comes at their end; never if another call takes over.
    void Play(const std::string& nomeTraccia, float durataFadeIn = 0, Callback callbackCompletata = {});
    void Stop(float durataFadeOut = 0, Callback callbackCompletata = {});
    void Pausa(float durataFade = 0, Callback callbackCompletata = {});
    void Riprendi(float durataFade = 0, Callback callbackCompletata = {});
    void TogglePausa(float durataFade = 0, Callback callbackCompletata = {});
    // Fades the current track out before the new one comes.
    void CambiaTraccia(const std::string& nomeTraccia, float durataFadeOut = 0, float durataFadeIn = 0,
                       Callback callbackCompletata = {});
    // Applies at once while music plays without a fade, otherwise with the next fade.
    void ImpostaVolumeMassimo(float volume, float durata = 0, Callback callbackCompletata = {});

    bool isAzioneInCorso() const { return fade_.IsTweening(); }  // a play, stop, pause or resume is fading
    void FermaRoutineMultimedia() { fade_.Cancel(); }            // stops it at its current volume

    void OnCreate() override;

private:
    void FadeTo(float volume, float seconds, Callback then);
    Tween Fade(float volume, float seconds, Callback then);
    void SetIsPlaying(bool playing);

    AudioSource* audioSource_ = nullptr;
    Tween fade_;        // of playing, stopping, pausing and resuming
    Tween volumeFade_;  // of ImpostaVolumeMassimo
};

}  // namespace lumidor
