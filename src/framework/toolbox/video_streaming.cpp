/*
 * Takes a video from preparation to display, keeping a thumbnail up meanwhile. OnActivated puts up
 * the thumbnail and calls Play on the next frame. Play starts the routine PlayVideoCo, whose
 * handle blocks further calls until it ends.
 */
#include "framework/toolbox/video_streaming.h"

#include "foundation/log/log.h"
#include "framework/toolbox/scene_tools.h"
#include "platform/sound/audio_source.h"

namespace lumidor {

void VideoStreaming::OnActivated()
{
    if (!onStart) return;
    ApplicaThumbnail();
    VespinFramework::InvokeNextFrame(*this, [this] { Play(); });
}

void VideoStreaming::ApplicaThumbnail(std::shared_ptr<const Texture> other)
{
    (thumbnailRawImage ? thumbnailRawImage : rawImage)->texture = other ? other : thumbnail;
    ShowThumbnailImage(true);
}

void VideoStreaming::ShowThumbnailImage(bool shown)
{
    // Without a separate thumbnail image, rawImage carries both pictures and has to stay enabled.
    rawImage->SetEnabled(!thumbnailRawImage || !shown);
    if (thumbnailRawImage) thumbnailRawImage->SetEnabled(shown);
}

void VideoStreaming::Play(std::function<void()> callback)
{
    if (!isInizializzando()) preparing_ = StartRoutine(PlayVideoCo(std::move(callback)));
}

Routine VideoStreaming::PlayVideoCo(std::function<void()> callback)
{
    using State = VideoPlayer::State;
    ShowThumbnailImage(true);
    videoPlayer->Prepare();
    co_await Until([this] { return videoPlayer->GetState() != State::Preparing; },
                   timeOutRichiestaConnessione);
    // A timeout arrives here still in Preparing, so it ends like a failure: the thumbnail stays
    // and the callback is not called.
    if (videoPlayer->GetState() != State::Prepared) {
        Log::Warning("VideoStreaming: the video could not be prepared");
        co_return;
    }
    videoPlayer->Play();
    inizializzato = true;
    if (usaAudio && audioSource) audioSource->Play();
    eventoOnPlay.Invoke();
    // Playback already runs behind the thumbnail during this wait; the video's texture is put in
    // last.
    if (delay != 0) co_await RealSeconds(delay);
    if (callback) callback();
    ShowThumbnailImage(false);
    rawImage->texture = videoPlayer->Output();
}

}  // namespace lumidor
