// Named animation clips: curves that move, turn, scale and fade an object and what is below it.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/motion/curve.h"
#include "platform/scene/component.h"

namespace lumidor {

struct Clip {
    struct Track {
        std::string path;                              // of the object, below the animator's; empty: itself
        std::function<void(SceneObject&, float)> set;  // e.g. [](auto& o, float v) { o.SetTurn(v); }
        Curve curve;
        std::string property;  // tracks of two clips with the same path and property blend in a cross-fade
    };
    float seconds = 1;
    bool loops = false;
    std::vector<Track> tracks;
};

class Animator : public Component {
public:
    std::map<std::string, Clip> clips;
    float speed = 1;  // 0 holds the clip: it is then shown by SetProgress

    explicit Animator(std::map<std::string, Clip> clips = {}) : clips(std::move(clips)) {}
    bool Play(const std::string& clip, float from = 0);  // from its start, also when it is running
    // The same, and for that share of its length it starts from the values that the last clip showed.
    bool CrossFade(const std::string& clip, float share);
    const std::string& Current() const { return current_; }
    float Progress() const { return progress_; }  // goes on counting past 1
    void SetProgress(float progress);
    void OnFrame() override;

private:
    void Show();
    std::string current_;
    float progress_ = 0, fadeShare_ = 0;
    std::map<std::pair<std::string, std::string>, float> shown_, fadeFrom_;  // by path and property
};

}  // namespace lumidor
