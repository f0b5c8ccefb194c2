/*
 * Moves a disc by simple physics, one frame at a time. OnFrame lets it fall and hands each touch
 * of the floor to Land, which turns the speed round or switches the component off. FallThrough
 * switches it on again above a lower floor.
 */
#include "games/board/four_in_a_row/pin.h"

#include <utility>

#include "framework/tween/tween.h"
#include "platform/draw/image.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor::four_in_a_row {
namespace {

constexpr float pinSpeed = 60 * pitch;  // gained in each second of the fall
constexpr float pinBounciness = 0.25f;
constexpr float slowestBounce = 1.5f * pitch;  // a second

}  // namespace

const char* PictureOf(Player player)
{
    return player == Player::RED ? "red_disc" : "blue_disc";
}

Connect4Pin::Connect4Pin(Player player, float restsAt) : floor_(restsAt)
{
    object.With<Image>(PictureOf(player));
}

void Connect4Pin::OnFrame()
{
    float seconds = Time::Delta();
    float y = object.At().y + (speed_ - pinSpeed * seconds / 2) * seconds;
    speed_ -= pinSpeed * seconds;
    object.SetAt({object.At().x, std::max(y, floor_)});
    if (y <= floor_) Land();
}

void Connect4Pin::Land()
{
    speed_ *= -pinBounciness;
    // A landing slower than 816 pixels a second is the last, as a quarter of that is below
    // slowestBounce (204).
    if (speed_ < slowestBounce) SetEnabled(false);
    if (!std::exchange(hasCollided_, true) && AudioPlayAction) AudioPlayAction();
}

void Connect4Pin::FallThrough()
{
    floor_ -= 20 * pitch;
    speed_ = 0;
    SetEnabled(true);
    // The fade ends after 0.7 s, when the disc has fallen about 15 of the 20 cells, so it is gone
    // before it could land again.
    GameTween::Alpha(object, 0, 0.25f).SetDelay(0.45f);
}

}  // namespace lumidor::four_in_a_row
