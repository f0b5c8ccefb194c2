/*
 * Animates the board's squares and discs with tweens. A tile goes back to its plain state before
 * it is highlighted, so repeated calls start afresh. A disc changes its stored side as soon as
 * Flip is called, while its picture follows during the animation.
 */
#include "games/board/reversi/square_views.h"

#include "framework/tween/tween.h"
#include "platform/scene/object.h"

namespace lumidor::reversi {
namespace {

constexpr Tint hintColor = felt.Shaded(-0.12f), ringColor = Color::Hex(0xFFC94D);
constexpr float fadeDuration = 0.5f, scalingDuration = 0.2f, flipDuration = 0.4f;
constexpr float pulseDuration = 0.7f, secondRingOffset = 0.223f;

const char* PictureOf(ReversiPlayer up)
{
    return up == ReversiPlayer::Black ? "reversi/black" : "reversi/white";
}

}  // namespace

Tile::Tile()
{
    face_ = object.With<Shape>(felt, 12.f);
    rings_ = {object.Add("Ring1", {.size = {76, 76}, .active = false}),
              object.Add("Ring2", {.size = {28, 28}, .active = false})};
    rings_[0]->With<Shape>(ringColor, 38.f).outline = 10;
    rings_[1]->With<Shape>(ringColor, 14.f);
}

void Tile::HighlightTile()
{
    RestoreTile();
    object.tag = "Playable";
    FadeToHighlight();
    for (int i = 0; i < 2; ++i) {
        rings_[i]->SetActive(true);
        // Scale and delay are set per ring: the first pulses at once, the second 0.223 seconds
        // later.
        rings_[i]->SetScale(0.82f);
        GameTween::Scale(rings_[i], 1, pulseDuration)
            .SetDelay(i * secondRingOffset)
            .SetCurve(Ease::InOutSine)
            .SetLoops(-1, true);
    }
}

void Tile::FadeToHighlight()
{
    GameTween::Color(*face_, hintColor, fadeDuration);
}

void Tile::RestoreTile()
{
    // Cancel before resetting the tint, or a running fade would paint over it.
    GameTween::CancelBelow(object);
    object.tag.clear();
    face_->tint = felt;
    for (auto ring : rings_) ring->SetActive(false);
}

Disc::Disc(ReversiPlayer up) : up_(up)
{
    face_ = object.Add("Face").With<Image>(PictureOf(up));
}

void Disc::Spawn()
{
    object.SetScale(0);
    GameTween::Scale(object, 1, scalingDuration).SetCurve(Ease::OutQuad);
}

// It rises a little, and shows its edge half way.
void Disc::Flip(float delay)
{
    up_ = Opponent(up_);
    // The width follows the cosine and is 0 at half time, when the lift peaks at 1.22, so the
    // picture changes while the disc is edge-on. At a quarter the lift is about 1.16 and the width
    // 0.82.
    auto turn = [this](float share) {
        float lift = 1 + 0.22f * std::sin(pi * share);
        face_->object.SetScale({lift * std::abs(std::cos(pi * share)), lift, 1});
        if (share >= 0.5f) face_->picture = PictureOf(up_);
    };
    // An earlier flip would otherwise compete for the same scale and picture.
    GameTween::Cancel(face_);
    GameTween::Value(face_, 0.f, 1.f, flipDuration)
        .SetDelay(delay)
        .SetCurve(Ease::InOutSine)
        .SetOnUpdate(turn);
}

}  // namespace lumidor::reversi
