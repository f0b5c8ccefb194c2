// Builds a game's tutorial: pages with a line or two, a small real board, and a finger that
// shows what to do. Each page plays again and again until the player turns it.
//
//     void BuildTutorial(SceneObject& area)
//     {
//         auto& board = AddSmallBoard(area, {.at = TutorialBuilder::boardAt});
//         TutorialBuilder tutorial(area);
//         tutorial.Page("Two equal tiles become one.", "Swipe to push them together.")
//             .Start([&board] { board.Show("8 . . 8"); })
//             .Press({-200, 200}).MoveTo({200, 200}, 0.4)
//             .Call([&board] { board.Slide(Direction::Right); })
//             .Lift();
//         tutorial.Page(...);
//     }
//
// The game's description names the function as `tutorial`, and the number of its pages.
#pragma once
#include <functional>
#include <string>

#include "platform/base/math.h"
#include "platform/base/palette.h"
#include "platform/base/ref.h"

namespace lumidor {

class SceneObject;
class Timeline;

class TutorialBuilder {
public:
    // Canvas pixels, around the middle of the area. Below the board stand the texts.
    static constexpr Vec2 areaSize{880, 980}, boardAt{0, 103}, boardSize{774, 774};
    static constexpr float boardScale = 0.774f;  // makes a board of 1,000 pixels fit
    // What every picture lies on. Without one of the game's own colour it is paper.
    static constexpr Vec2 groundSize{840, 840};
    static SceneObject& AddGround(SceneObject& area, Tint tint = Palette::paper);

    explicit TutorialBuilder(SceneObject& area);

    // The next page. Texts are English keys.
    TutorialBuilder& Page(const std::string& headline, const std::string& text = {});
    // Puts the board as it is at first. Called whenever the page begins anew; what still moves has been
    // stopped.
    TutorialBuilder& Start(std::function<void()> setUp);

    TutorialBuilder& Call(std::function<void()> action);
    TutorialBuilder& Wait(double seconds);
    // The finger comes with a press and goes with a lift. In the area's pixels.
    TutorialBuilder& Press(Vec2 at);
    TutorialBuilder& MoveTo(Vec2 at, double seconds = 0.5);
    TutorialBuilder& Lift();
    TutorialBuilder& Tap(Vec2 at) { return Press(at).Lift(); }

private:
    void AddSignal(double time, std::function<void()> call);
    TutorialBuilder& Play(double seconds, std::function<void(float share)> show);

    SceneObject& area_;
    Timeline& timeline_;
    Ref<SceneObject> finger_;
    Vec2 fingerAt_, pressedAt_;
    double start_ = 0, now_ = 0;  // of the last page
    std::size_t goingBack_ = 0;   // the signal at its end
};

}  // namespace lumidor
