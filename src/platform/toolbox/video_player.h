// What plays a video. None of our libraries decodes one, so the only player is a stand-in.
#pragma once
#include <functional>
#include <memory>

#include "platform/draw/texture.h"
#include "platform/scene/component.h"

namespace lumidor {

class VideoPlayer : public Component {
public:
    enum class State { Idle, Preparing, Prepared, Failed };

    virtual void Prepare() = 0;
    virtual State GetState() const = 0;
    virtual void Play() = 0;                                    // from the beginning, once it is prepared
    virtual std::shared_ptr<const Texture> Output() const = 0;  // always holds the current frame
};

// Its frames are painted by a function. Without one, preparing fails.
class PaintedVideoPlayer : public VideoPlayer {
public:
    using Painter = std::function<void(Texture& frame, float seconds)>;

    PaintedVideoPlayer(int width, int height, Painter paint)
        : output_(std::make_shared<Texture>(width, height)), paint_(std::move(paint))
    {}
    void Prepare() override { state_ = State::Preparing; }
    State GetState() const override { return state_; }
    void Play() override;
    std::shared_ptr<const Texture> Output() const override { return output_; }
    void OnFrame() override;

private:
    std::shared_ptr<Texture> output_;
    Painter paint_;
    State state_ = State::Idle;
    float seconds_ = 0;
    bool playing_ = false;
};

}  // namespace lumidor
