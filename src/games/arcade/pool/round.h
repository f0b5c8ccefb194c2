// A game of pool: who is to shoot, what a shot scores, and who wins.
//
// RED and BLUE own the balls of their colour. A player who pots an own ball, touches an own ball first and
// keeps the white ball on the table shoots again. The black ball comes last: potted after all of one's own it
// wins the game, earlier or together with the white one it loses it.
#pragma once
#include "gameframework/player.h"
#include "games/arcade/pool/billiard_layout.h"

namespace lumidor::pool {

class Round {
public:
    static constexpr int scoreToCompleteFor2Players = billiardsOfEach;
    static constexpr int white = 0, black = 1;  // their places among the balls

    Table table;
    Player currentPlayerTurn = Player::RED;
    int numberOfMoves = 0;  // since the game began or was resumed

    static Round ConfigureNewGameBilliards(Player starting, Random& random);
    // As it was left between two shots. The scores follow from the balls on the table.
    static Round RetoreGameState(Player currentPlayer, const std::vector<Billiard>& billiards);

    bool HasBegun() const;  // a ball has left the rack
    int Score(Player player) const { return scores_[player == Player::RED ? 0 : 1]; }
    // The black ball is the one to pot.
    bool IsAtBlack(Player player) const { return Score(player) >= scoreToCompleteFor2Players; }
    const Billiard& billiardWhite() const { return table.billiards[white]; }
    const Billiard& billiardBlack() const { return table.billiards[black]; }
    std::vector<Billiard> billiardsRed() const { return OnTable(BilliardType::RED); }
    std::vector<Billiard> billiardsBlue() const { return OnTable(BilliardType::BLUE); }

    void ShootBilliardWhite(Vec2 velocity) { table.billiards[white].velocity = velocity; }
    // Rolls on and tells what happened, in its order.
    const std::vector<TableEvent>& Step(float seconds = Table::stepSeconds);

    struct ShotEnd {
        bool keepsTurn = false;
        std::optional<Player> winner;
    };
    // The black ball has dropped, and its shooter is about to lose for it.
    bool BlackCameTooEarly() const { return shot_.gameAboutToFinish && !shot_.blackWasDue; }
    // When all balls rest: says whose turn it is and puts a potted white ball back.
    ShotEnd PlayerMoveCompleted();

private:
    // What happened in the running shot.
    struct Shot {
        std::optional<BilliardType> firstBilliardHit;
        bool hitWrongBilliardFirst = false, scoredWrongBilliard = false, scoredBilliardWhite = false;
        int redBilliardsScored = 0, blueBilliardsScored = 0;
        bool gameAboutToFinish = false, blackWasDue = false;  // the black ball has dropped
        bool IsFoul() const { return hitWrongBilliardFirst || scoredWrongBilliard || scoredBilliardWhite; }
    };
    std::vector<Billiard> OnTable(BilliardType type) const;
    int& ScoreOf(Player player) { return scores_[player == Player::RED ? 0 : 1]; }

    void OnFirstBilliardHit(BilliardType type);
    void BilliardInPocket(BilliardType type);
    void BilliardWhiteInPocket() { shot_.scoredBilliardWhite = true; }
    void BilliardBlackInPocket();
    void BilliardIncreaseScore(Player player);
    Player EndGame();
    Player BilliardBlackLostGame();
    void ResetBilliardWhite();
    void ChangeTurn() { currentPlayerTurn = PlayerMethods::Invert(currentPlayerTurn); }

    std::array<int, 2> scores_{};
    Shot shot_;
    std::vector<TableEvent> events_;
};

BilliardType ColourOf(Player player);

}  // namespace lumidor::pool
