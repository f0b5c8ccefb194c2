// Short bursts of small shapes.
#pragma once
#include <string>
#include <vector>

#include "platform/draw/graphic.h"
#include "platform/draw/pictures.h"

namespace lumidor {

struct Burst {
    int count = 16;
    std::string picture;      // a soft disc when empty
    std::vector<Tint> tints;  // one is drawn for each particle; the component's tint when empty
    float seconds = 0.6f, secondsSpread = 0.2f;
    float size = 24, sizeSpread = 8;  // in local units
    float speed = 500, speedSpread = 200;
    float direction = 90, spread = 360;  // degrees
    float gravity = -900;
    float drag = 1;    // share of the speed lost in a second
    float spin = 180;  // degrees a second, either way
    Vec2 area{0, 0};   // where they start, around the object
    float rate = 0;    // above 0: goes on with so many a second instead of one burst
};

class Particles : public Graphic {
public:
    Burst burst;
    bool playsAtOnce = true;  // when the object is switched on
    bool endsObject = false;  // destroys its object when the last particle has gone

    explicit Particles(Burst burst, Tint tint = {}) : Graphic(tint), burst(std::move(burst)) {}
    void Play();
    void Stop(bool clear = false);        // no new ones; with `clear` none at all
    void Clear() { particles_.clear(); }  // removes the live ones; emission goes on
    bool IsPlaying() const;
    void OnActivated() override;
    void OnFrame() override;
    void Draw(DrawList& list) override;

private:
    struct Particle {
        Vec2 at, speed;
        float turn, spin, size, age, life;
        int tint;  // of the burst's, or -1
    };
    void Emit();
    std::vector<Particle> particles_;
    float due_ = 0;
    bool emitting_ = false;
    PictureFinder picture_;
};

}  // namespace lumidor
