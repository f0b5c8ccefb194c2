// Klondike's table: foundations, waste and stock in the top row, and seven columns below.
#pragma once
#include "games/cards/klondike/round.h"
#include "games/cards/shared/solitaire/card_table.h"

namespace lumidor::klondike {

inline constexpr Tint felt = Palette::Pair(0x2F7F6B, 0x183A33);

CardTable& BuildTable(SceneObject& parent);

// Makes the camera show the table's whole width on every screen, and keeps the table at the top.
class CameraAdjuster : public Component {
public:
    float horizontalUnits1080 = 4.5f, horizontalUnits2048 = 4.8f;  // by the screen's width in pixels
    float yOffsetFor3 = 0.76f, yOffsetFor4d9 = -0.68f;             // by the camera's size

    void OnCreate() override;

private:
    void Adjust();
};

}  // namespace lumidor::klondike
