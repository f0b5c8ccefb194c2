/*
 * Tiles come from a pool and are used again and again, so Init puts back what an earlier use left
 * behind, and ShowNewHigh relies on the value that Init stored.
 */
#include "games/numbers/merge_2048/block.h"

#include <cmath>

#include "platform/draw/particles.h"
#include "platform/scene/object.h"

namespace lumidor::merge_2048 {
namespace {

const Burst newHighStars{.count = 24,
                         .picture = "spark",
                         .tints = {Palette::honey, Palette::white, Palette::coral},
                         .seconds = 0.9f,
                         .size = 44,
                         .sizeSpread = 16,
                         .speed = 620,
                         .gravity = -500,
                         .drag = 2,
                         .area = {150, 150}};

}  // namespace

Block::Block() : NumberTile(tileSize)
{
    attachedEffect_ = object.Add("NewHigh", {.active = false});
    attachedEffect_->With<Particles>(newHighStars).order = 1;  // over the tiles around
}

void Block::Init(int value)
{
    Value = value;
    Show(value);
    attachedEffect_->SetActive(false);
    // An earlier use may have ended with the tile shrunk to 0.
    object.SetScale(1);
}

void Block::ShowNewHigh()
{
    // Grows with the power of two: 64 gives 6 / 6 = 1, 2048 gives 11 / 6, about 1.83.
    attachedEffect_->SetScale(std::ilogb(Value) / 6.f);
    attachedEffect_->SetActive(true);
}

}  // namespace lumidor::merge_2048
