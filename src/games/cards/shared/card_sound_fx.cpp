/*
 * Plays card sounds, and spreads those of many cards into a run by counting them in
 * `nQueuedMoveSfx`, which one routine works off.
 */
#include "games/cards/shared/card_sound_fx.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::cards {

void CardSoundFx::PlayCardSfx(const Sfx& sfx, float volumeWeight)
{
    if (sfx.sound.empty()) return Log::Warning("Can't play card SFX is no Sfx settings");
    AudioManager::PlayAny(
        sfx.sound, {.pitch = sfx.pitch, .randomPitch = sfx.randomPitch, .volume = sfx.volume * volumeWeight});
}

void CardSoundFx::PlayCardMovingSfx(const Sfx& sfx, int nCards)
{
    if (nCards < 1) return Log::Warning(Format("PlayCardMoveSfx called with nCards = {0}", nCards));
    nQueuedMoveSfx = std::min(nQueuedMoveSfx + nCards, maxConcurrentSounds);
    if (!moveSfxRoutine.IsRunning()) moveSfxRoutine = StartRoutine(PlayMoveSfxCo(sfx));
}

// Takes a copy of `sfx`, as it runs on after its caller returns. Three cards sound at weights 1,
// 0.8 and 0.8.
Routine CardSoundFx::PlayMoveSfxCo(Sfx sfx)
{
    for (float weight = 1; nQueuedMoveSfx > 0; --nQueuedMoveSfx, weight = concurrentSoundVolumeWeight) {
        PlayCardSfx(sfx, weight);
        co_await Seconds(concurrentSoundDelay);
    }
}

void CardSoundFx::Stop()
{
    moveSfxRoutine.Stop();
    // Cleared here, since the stopped routine no longer counts it down.
    nQueuedMoveSfx = 0;
}

}  // namespace lumidor::cards
