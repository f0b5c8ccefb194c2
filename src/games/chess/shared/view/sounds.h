// The sounds of the board.
#pragma once
#include "framework/audio_manager.h"

namespace lumidor::chess {

constexpr const char* suonoSelezionato = "select";  // a piece is picked
constexpr const char* suonoMangiato = "capture";
constexpr const char* suonoPromosso = "promote";
constexpr const char* tremoloSound = "tremolo";
inline const std::vector<AudioClipWithVolume> suonoMosso = {"move_1", "move_2", "move_3"};  // a piece lands

}  // namespace lumidor::chess
