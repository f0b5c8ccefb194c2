// A piece on the screen. Its place is in squares of the board.
#pragma once
#include "gameframework/player.h"
#include "games/chess/shared/engine/piece.h"
#include "platform/draw/image.h"
#include "platform/scene/object.h"

namespace lumidor::chess {

// Pawn, rook, knight, bishop, queen, king.
LUMIDOR_ENUM(TipoPezzo, Pedone, Torre, Cavallo, Alfiere, Regina, Re);

class Chess2Piece : public Component {
public:
    static constexpr int restingOrder = 20, raisedOrder = 30;
    static constexpr float fadeSeconds = 0.25f;  // until a piece that dies is gone

    Player player = Player::RED;
    TipoPezzo tipoPezzo = TipoPezzo::Pedone;  // its kind

    Chess2Piece();  // built on its object

    void Initialize(Piece piece);
    void Promote();
    void Die(bool withExplosion);
    void Flip(Player towards);  // turns to face that player's side of the device
    void SetRaised(bool raised);
    void SetLifted(bool lifted);    // larger and above the finger that drags it, which would hide it
    void ResetPosition(Vec2 home);  // at once, at rest
    std::string ToString() const;

private:
    void ShowKind();

    bool isUpright_ = true;  // for RED
    SortingGroup& sorting_;
    SceneObject& sprite_;
    Image &spriteRendererOmbra_, &edge_, &spriteRenderer_, &trim_;  // the trim: base and collar
};

}  // namespace lumidor::chess
