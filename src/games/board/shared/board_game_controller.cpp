#include "games/board/shared/board_game_controller.h"

#include "foundation/text/format.h"

namespace lumidor::board {

void BoardGameController::OnStart()
{
    LevelControllerExt::OnStart();
    if (isVsComputer) ActivateRestartButton();
    MakeChangeTurnNotBlockInput();  // a move may be made while the sign still shows
}

std::string BoardGameController::SlotKey(std::string_view game) const
{
    return Format("{0}_{1}", game, isVsComputer ? EnumName(difficultySetting) : "2p");
}

Routine BoardGameController::ReadyCo()
{
    co_await Until([this] { return inited && !IsHeldByApp(); });
}

GameInfo TwoPlayerGameInfo()
{
    GameInfo info;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.redPiece = "red_disc";
    info.bluePiece = "blue_disc";
    info.usesSmallerYourTurnIndicators = true;
    return info;
}

}  // namespace lumidor::board
