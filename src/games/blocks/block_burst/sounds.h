// The sounds of block burst.
#pragma once

namespace lumidor::block_burst {

// These are pointers to literals, so == on two of them would compare addresses, not text.
constexpr auto grabPieceSound = "pickup", dropPiece = "drop", lineSound = "line", comboSound = "combo";
constexpr auto introAnimationAudioClip = "intro", endGameSound = "game_over",
               endGameCellPopAudio = "square_pop";
constexpr auto undoButtonAudioClip = "undo", refreshButtonAudioClip = "whoosh";
// The button shares its clip with grabPieceSound.
constexpr auto hammerButtonAudioClip = "pickup", hammeringAudioClip = "hammering";

}  // namespace lumidor::block_burst
