// The board with its eight pieces and the die.
#pragma once
#include <functional>

#include "framework/effect_pool.h"
#include "games/race/ludo/board.h"

namespace lumidor {
class Die;
}  // namespace lumidor

namespace lumidor::ludo {

class BoardView : public Component {
public:
    static constexpr float moveDuration = 0.17f, moveToTableDuration = 0.35f, diceRollDuration = 0.7f;

    BoardView();

    // --- pieces ---
    void Show(const Board& board);     // at once
    void Arrange(const Board& board);  // those that share a square make room for each other
    void SetInteractable(const std::vector<Piece>& movable);
    // These two take the board before the move. On each square that the piece enters, the others make room.
    // It hops along the way, and `onStep` comes at that share of each hop.
    Routine MoveCo(Board board, Piece piece, std::vector<Slot> way, float playPoint,
                   std::function<void(Slot)> onStep);
    Routine UnlockPieceRoutine(Board board, Piece piece);
    void ReturnSpawn(Piece piece, float speed);  // takes 1 / speed seconds
    SceneObject& ObjectOf(Piece piece) { return *pieces_[piece.player == Player::BLUE][piece.index]; }

    // --- padlocks ---
    void ShowPadlocks(const Board& board);  // on the stretch of each side that can't win yet
    void Unlock(Player player);             // its padlock goes, with an effect

    // --- effects ---
    void PlayKillEffect(Slot slot, Player attacker);
    void PlayOnePieceToEndEffect(Piece piece);
    void PlayWinParticle(Piece piece);

    // --- the die ---
    Die& dice() const { return *dice_; }
    SceneObject& DicePlace(Player player) const { return *dicePlaces_[player == Player::BLUE]; }
    void ShowDice(Player player, int value);
    void HideDice();
    // Both tell who is to roll: a halo around the die, and a line around that side's yard.
    void ActivateDiceEffect() { diceEffect_->SetActive(true); }
    void DeactivateDiceEffect() { diceEffect_->SetActive(false); }
    void ActivateRing(Player player);
    void DeactivateRings();

private:
    void AddSquares();
    void AddCorners(Player player);
    void AddPadlock(Player player);
    void AddPiece(Piece piece);
    void Send(Piece piece, const Board& board, float seconds);
    Tween Enter(Board& board, Piece piece, Slot slot, float seconds);
    Tween Travel(Piece piece, Vec2 to, float scale, float seconds);

    std::array<std::array<Ref<SceneObject>, piecesPerSide>, 2> pieces_;
    std::array<Ref<SceneObject>, 2> dicePlaces_, rings_, padlocks_;
    Ref<Die> dice_;
    Ref<SceneObject> diceEffect_;
    ParticleSystemPool onePieceToEndEffectPool_, winParticles_, padlockEffect_;
};

}  // namespace lumidor::ludo
