/*
 * Draws one piece as four tinted pictures, shadow, edge, body and trim, on a sprite below the
 * piece's own object. The object carries the place on the board, while turning, lifting and fading
 * act on the sprite and so leave that place alone. Pieces are pooled: the constructor builds the
 * layers once, Initialize prepares them for each use, and Die starts the fade that ends it.
 */
#include "games/chess/shared/view/chess_piece.h"

#include "foundation/text/format.h"
#include "framework/transition.h"
#include "gameframework/effects/vfx_manager.h"
#include "games/chess/shared/engine/chess_engine.h"

namespace lumidor::chess {
namespace {

constexpr Vec2 pictureSize{1.05f, 1.05f}, shadowOffset{-0.015f, -0.05f};
constexpr float flipSeconds = 0.2f;
constexpr float liftSeconds = 0.12f, liftedScale = 1.5f, liftedBy = 0.45f;

struct PieceColor {
    Tint body, trim, edge;
};
constexpr PieceColor redPieceColor{Color::Hex(0xFFFFFF), Color::Hex(0xCFC9DF), Color::Hex(0x5E6388)};
// The edge is fully transparent, so dark pieces show none.
constexpr PieceColor bluePieceColor{Color::Hex(0x2B2D42), Color::Hex(0x4C4F6B), Color{0, 0, 0, 0}};
constexpr Tint shadowColor = Color::Hex(0x1E1636, 0.34f);

constexpr const char* spritePezzi[] = {"pawn", "rook", "knight", "bishop", "queen", "king"};  // by TipoPezzo

const PieceColor& GetPieceColor(Player player)
{
    return player == Player::RED ? redPieceColor : bluePieceColor;
}

TipoPezzo TipoOf(Kind kind)
{
    using enum TipoPezzo;
    // Indexed by the numeric value of Kind, so the order here has to follow that enum.
    constexpr TipoPezzo byKind[] = {Pedone, Re, Regina, Torre, Alfiere, Cavallo, Pedone};
    return byKind[kind];
}

// The new piece is there before the old one has gone, so that rebuilding the board leaves most of it still.
WTransition::Look CrossFade()
{
    auto look = Looks::Fade(0.12f);
    // The old piece starts to fade after 0.06 seconds and takes 0.12 more, so the pool must not
    // take it back before 0.18.
    look.exit.opacity->parameters.delay = 0.06f;
    return look;
}

Image& AddLayer(SceneObject& sprite, const char* name, Tint tint = {})
{
    // The pawn is a placeholder until ShowKind sets the real picture.
    return sprite.Add(name, {.size = pictureSize}).With<Image>(spritePezzi[0], tint);
}

}  // namespace

Chess2Piece::Chess2Piece()
    : sorting_(object.With<SortingGroup>(restingOrder)),
      sprite_(object.Add("Sprite")),
      spriteRendererOmbra_(AddLayer(sprite_, "Shadow", shadowColor)),
      edge_(AddLayer(sprite_, "Edge")),
      spriteRenderer_(AddLayer(sprite_, "Body")),
      trim_(AddLayer(sprite_, "Trim"))
{
    sprite_.With<WTransition>(CrossFade());
}

void Chess2Piece::Initialize(Piece piece)
{
    player = PlayerOf(piece.GetSide());
    tipoPezzo = TipoOf(piece.GetKind());
    auto& color = GetPieceColor(player);
    spriteRenderer_.tint = color.body;
    trim_.tint = color.trim;
    edge_.tint = color.edge;
    ShowKind();

    // From here on, whatever the last use left behind is undone, such as a lifted sprite at 1.5
    // times its size or a half turn.
    object.SetScale(1);
    SetRaised(false);
    isUpright_ = true;
    sprite_.SetTurn(0);
    sprite_.SetAt({});
    sprite_.SetScale(1);
    spriteRendererOmbra_.object.SetAt(shadowOffset);
    Appear(sprite_);
}

void Chess2Piece::ShowKind()
{
    // A queen needs the pictures "queen", "queen_trim" and "queen_edge"; the shadow is the body's
    // picture in another tint.
    spriteRenderer_.picture = spriteRendererOmbra_.picture = spritePezzi[int(tipoPezzo)];
    trim_.picture = spriteRenderer_.picture + "_trim";
    edge_.picture = spriteRenderer_.picture + "_edge";
}

void Chess2Piece::Promote()
{
    tipoPezzo = TipoPezzo::Regina;
    ShowKind();
    GameTween::Punch(object);
}

void Chess2Piece::Die(bool withExplosion)
{
    // Below the resting pieces, so that the capturing one is drawn over it.
    sorting_.order = restingOrder - 1;
    if (withExplosion)
        VFXManager::Esplosione(*object.Parent(),
                               {.tipo = TipoImpatto::RadialePiccolo, .at = object.Position()});
    Disappear(sprite_);
}

void Chess2Piece::Flip(Player towards)
{
    isUpright_ = towards == Player::RED;
    GameTween::RotateZ(sprite_, isUpright_ ? 0 : 180, flipSeconds);
    // On the screen the shadow stays where it was.
    GameTween::Move(spriteRendererOmbra_.object, shadowOffset * (isUpright_ ? 1.f : -1.f), flipSeconds)
        .SetLocalCoordinate();
}

void Chess2Piece::SetRaised(bool raised)
{
    sorting_.order = raised ? raisedOrder : restingOrder;
}

void Chess2Piece::SetLifted(bool lifted)
{
    // Measured in the object's space, which does not turn with the sprite, hence the sign for
    // turned pieces.
    Vec2 offset{0, isUpright_ ? liftedBy : -liftedBy};  // away from the player
    GameTween::Move(sprite_, lifted ? offset : Vec2(), liftSeconds).SetLocalCoordinate();
    GameTween::Scale(sprite_, lifted ? liftedScale : 1, liftSeconds);
}

void Chess2Piece::ResetPosition(Vec2 home)
{
    // Cancelled first, or a running move would carry the piece away from home again. A punch
    // stopped midway leaves an odd scale, which the next line resets.
    GameTween::Cancel(object);
    object.SetScale(1);
    object.SetAt(home);
}

std::string Chess2Piece::ToString() const
{
    return Format("(piece:{0}, player:{1} @ {2})", tipoPezzo, player, object.At().xy());
}

}  // namespace lumidor::chess
