// A timeline with markers: steps of a tutorial, each with things to happen at its moments.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/scene/component.h"

namespace lumidor {

struct Film {
    struct Marker {
        double time;
        std::string name;
    };
    // Called once each time playback passes its moment; it may jump elsewhere. One that stands exactly
    // where playback is set is called, so a jump back stands a little before the next marker.
    struct Signal {
        double time;
        std::function<void()> call;
    };
    // Called every frame while playback is within it, with the share that has passed; the last time
    // with 1.
    struct Span {
        double from, to;
        std::function<void(float share)> show;
    };
    double seconds = 0;
    std::vector<Marker> markers;
    std::vector<Signal> signals;
    std::vector<Span> spans;
};

class Timeline : public Component {
public:
    Film film;
    bool loops = false;

    explicit Timeline(Film film = {}) : film(std::move(film)) {}
    void Play() { playing_ = true; }
    void Pause() { playing_ = false; }
    bool IsPlaying() const { return playing_; }
    double TimeAt() const { return time_; }
    void SetTime(double time);  // signals in between are not called
    void Evaluate();            // shows the spans as they are at this moment
    void OnFrame() override;

private:
    void CallSignals(double from, double to, bool ends);
    double time_ = 0;
    bool playing_ = false, jumped_ = false;
};

}  // namespace lumidor
