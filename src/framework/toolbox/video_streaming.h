// Plays a video into a RawImage, with a thumbnail until it is ready.
#pragma once
#include <functional>
#include <memory>

#include "framework/wrapped_event.h"
#include "platform/toolbox/raw_image.h"
#include "platform/toolbox/video_player.h"

namespace lumidor {

class AudioSource;

class VideoStreaming : public Component {
public:
    Ref<VideoPlayer> videoPlayer;
    Ref<RawImage> rawImage;
    Ref<RawImage> thumbnailRawImage;  // without one the thumbnail is shown in `rawImage`
    std::shared_ptr<const Texture> thumbnail;
    Ref<AudioSource> audioSource;
    bool onStart = true;                   // plays whenever it is switched on
    bool usaAudio = true;                  // starts the audio source with the video
    int timeOutRichiestaConnessione = 10;  // real seconds for preparing; after them the thumbnail stays
    float delay = 0.15f;                   // real seconds from the start of playback until the video shows
    WrappedEvent eventoOnPlay;
    bool inizializzato = false;  // it has played

    VideoStreaming(VideoPlayer& player, RawImage& image) : videoPlayer(player), rawImage(image) {}
    // Ignored while another call prepares. The callback comes when the video shows.
    void Play(std::function<void()> callback = {});
    void ApplicaThumbnail(std::shared_ptr<const Texture> other = {});
    bool isInizializzando() const { return preparing_.IsRunning(); }
    void OnActivated() override;

private:
    Routine PlayVideoCo(std::function<void()> callback);
    void ShowThumbnailImage(bool shown);
    RoutineHandle preparing_;
};

}  // namespace lumidor
