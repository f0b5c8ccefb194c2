/*
 * Plays by painting: the frame after Prepare settles success or failure, Play paints time 0, and
 * later frames add unscaled time.
 */
#include "platform/toolbox/video_player.h"

#include "platform/scene/time.h"

namespace lumidor {

void PaintedVideoPlayer::Play()
{
    playing_ = state_ == State::Prepared;
    if (playing_) paint_(*output_, seconds_ = 0);
}

void PaintedVideoPlayer::OnFrame()
{
    if (state_ == State::Preparing) state_ = paint_ ? State::Prepared : State::Failed;
    if (playing_) paint_(*output_, seconds_ += Time::UnscaledDelta());
}

}  // namespace lumidor
