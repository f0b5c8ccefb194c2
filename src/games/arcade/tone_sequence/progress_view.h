// Above the tiles: whose turn it is, and a dot for each step of the sequence.
#pragma once
#include "ui/localized_text.h"

namespace lumidor::tone_sequence {

class ProgressView : public Component {
public:
    ProgressView();

    void ShowListening(int steps) { Show("Listen…", steps, -1); }
    void ShowAnswering(int steps, int next) { Show("Your turn!", steps, next); }
    void PulseForScore();
    void FlashForMistake(const char* heading);

private:
    void Show(const char* heading, int steps, int next);
    void Flash(Tint tint, float backAfter);

    LocalizedRichText& heading_;
    SceneObject& dots_;
};

}  // namespace lumidor::tone_sequence
