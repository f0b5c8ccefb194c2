// The two sounds of dots and boxes, each at the pitch of the side that moves.
#pragma once
#include "framework/audio_manager.h"
#include "gameframework/player.h"

namespace lumidor::dots_and_boxes {

struct DotsBoxesAudio {
    AudioClipWithVolume lineCompletedSFX = "line", boxCompletedSFX = "box";
    float redLineSoundPitch = 1, redBoxSoundPitch = 1, blueLineSoundPitch = 0.84f, blueBoxSoundPitch = 0.84f;

    void PlayLineSFX(Player player) const
    {
        AudioManager::Play(lineCompletedSFX,
                           {.pitch = player == Player::RED ? redLineSoundPitch : blueLineSoundPitch});
    }
    void PlayBoxSFX(Player player) const
    {
        AudioManager::Play(boxCompletedSFX,
                           {.pitch = player == Player::RED ? redBoxSoundPitch : blueBoxSoundPitch});
    }
};

}  // namespace lumidor::dots_and_boxes
