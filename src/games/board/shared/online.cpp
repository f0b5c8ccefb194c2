#include "games/board/shared/online.h"

namespace lumidor::board {

void SetOnlineValues(LevelController& game)
{
    game.difficultyInvervalOnline = {0.4f, 0.8f};
    game.turnDuration = 15;
}

void StartTurnTimer(LevelController& game, Player player)
{
    if (!game.playingOnlineMode()) return;
    game.gameView()->StartTurnTimer(player, game.turnDuration, [game = Ref(game)] {
        if (game) game->TurnTimerCompleted();
    });
}

}  // namespace lumidor::board
