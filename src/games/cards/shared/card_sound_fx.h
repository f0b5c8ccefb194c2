// The sounds of cards. Many cards that move together are heard as a quick run instead of one loud chord.
#pragma once
#include "framework/transition.h"

namespace lumidor::cards {

class CardSoundFx : public Component {
public:
    using Sfx = WTransition::SoundParameters;

    Sfx cardMoveSfx{.sound = {"card_move"}, .randomPitch = 0.08f};
    Sfx cardJiggleSfx{.sound = {"card_refused"}};
    Sfx cardFlipSfx{.sound = {"card_flip"}, .randomPitch = 0.05f};
    Sfx cardMoveToTargetSfx{.sound = {"card_home"}};
    Sfx cardUndoSfx{.sound = {"card_undo"}, .randomPitch = 0.08f};
    int maxConcurrentSounds = 12;              // that can wait
    float concurrentSoundDelay = 0.05f;        // between two of a run
    float concurrentSoundVolumeWeight = 0.8f;  // of all but the first

    // Sounds that are added to a run under way sound like the rest of it.
    void PlayCardMoveSfx(int nCards) { PlayCardMovingSfx(cardMoveSfx, nCards); }
    void PlayCardMoveToTargetSfx(int nCards) { PlayCardMovingSfx(cardMoveToTargetSfx, nCards); }
    void PlayCardUndoSfx(int nCards) { PlayCardMovingSfx(cardUndoSfx, nCards); }
    void PlayJiggleSfx() const { PlayCardSfx(cardJiggleSfx); }
    void PlayCardFlipSfx() const { PlayCardSfx(cardFlipSfx); }
    void Stop();  // drops the sounds that wait

    static void PlayCardSfx(const Sfx& sfx, float volumeWeight = 1);

private:
    void PlayCardMovingSfx(const Sfx& sfx, int nCards);
    Routine PlayMoveSfxCo(Sfx sfx);

    int nQueuedMoveSfx = 0;
    RoutineHandle moveSfxRoutine;
};

}  // namespace lumidor::cards
