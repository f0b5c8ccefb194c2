// A game of pool: who is to shoot, what a shot scores, and who wins.
//
// RED and BLUE own the balls of their colour. A player who pots an own ball, touches an own ball first and
// keeps the white ball on the table shoots again. The black ball comes last: potted after all of one's own it
// wins the game, earlier or together with the white one it loses it.
#pragma once
#include "gameframework/player.h"
#include "games/arcade/pool/table.h"
#include "platform/base/random.h"

namespace lumidor::pool {

class Round {
public:
    static constexpr int billiardsOfEach = 7;
    static constexpr int scoreToCompleteFor2Players = billiardsOfEach;
    static constexpr int white = 0, black = 1;  // their places among the balls

    Table table;
    Player currentPlayerTurn = Player::RED;

    static Round Fresh(Player starting, Random& random);
    // As it was left between two shots. The scores follow from the balls on the table.
    static Round Resumed(Player currentPlayer, std::vector<Billiard> billiards);

    int Score(Player player) const { return scores_[player == Player::RED ? 0 : 1]; }
    // The black ball is the one to pot.
    bool IsAtBlack(Player player) const { return Score(player) >= scoreToCompleteFor2Players; }
    bool MayHitFirst(BilliardType type) const;
    const Billiard& White() const { return table.billiards[white]; }

    void ShootBilliardWhite(Vec2 velocity) { table.billiards[white].velocity = velocity; }
    // Rolls on and tells what happened, in its order.
    const std::vector<TableEvent>& Step(float seconds = Table::stepSeconds);

    struct ShotEnd {
        bool isFoul = false, keepsTurn = false;
        std::optional<Player> winner;
    };
    // When all balls rest: says whose turn it is and puts a potted white ball back.
    ShotEnd EndShot();

private:
    // What happened in the running shot.
    struct Shot {
        bool hasHit = false;
        bool hitWrongBilliardFirst = false, scoredWrongBilliard = false, scoredBilliardWhite = false;
        int ownBilliardsScored = 0;
        std::optional<bool> blackWasDue;  // set when the black ball has dropped
        bool IsFoul() const { return hitWrongBilliardFirst || scoredWrongBilliard || scoredBilliardWhite; }
    };
    void Note(const TableEvent& event);
    void BilliardInPocket(BilliardType type);
    Player EndGame();
    int& ScoreOf(Player player) { return scores_[player == Player::RED ? 0 : 1]; }

    std::array<int, 2> scores_{};
    Shot shot_;
    std::vector<TableEvent> events_;
};

Player OwnerOf(BilliardType colour);  // of a red or blue ball

}  // namespace lumidor::pool
