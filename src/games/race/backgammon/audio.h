// The game's sounds.
#pragma once

namespace lumidor::backgammon::BackgammonAudio {

// Being constexpr, these names have internal linkage, so several source files can include the
// header without clashing definitions at link time.
constexpr const char* PieceSelection = "piece_selection";
constexpr const char* PieceMovedToNewPilon = "piece_moved_to_new_pilon";
constexpr const char* PieceRemovedToCenter = "piece_removed_to_center";
constexpr const char* PieceClearedOffBoard = "piece_cleared_off_board";
constexpr const char* DiceRolling = "dice_rolling";

}  // namespace lumidor::backgammon::BackgammonAudio
