// The slider with which a game's difficulty is chosen: three stops, or four for games with Extra Hard. It
// remembers the last choice for each game.
//
// Its handle eases from stop to stop. With it go the colour of everything in `imagesToColor`, the face, and
// the name of the difficulty, which rolls over like a counter.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "foundation/difficulty.h"
#include "platform/base/event.h"
#include "platform/draw/text.h"

namespace lumidor {

struct GameInfo;
class DifficultyFace;
class Scala;
class Shape;

class GameDifficultySlider : public Component {
public:
    static constexpr float width = 672;  // from the first stop to the last

    Event<> onSliderChanged;  // after every change of the chosen difficulty
    std::vector<Ref<Graphic>> imagesToColor;

    explicit GameDifficultySlider(float labelSize);
    void SetFace(DifficultyFace& face);
    // The name of the difficulty in large letters. Its object is as high as a line.
    void AddName(SceneObject& place, const TextStyle& style);

    void UpdateGameInfo(const GameInfo& gameInfo, bool showExtraHard);
    Difficulty DifficultySelected() const { return difficultySelected_; }
    float GetSliderTargetValue(Difficulty difficulty) const;
    void SetSliderTargetValue(Difficulty difficulty);  // the handle goes there; nothing is chosen

    // What a finger does, from 0 to 1.
    void OnSliderChanged(float value);
    void OnSliderPressed();
    void OnSliderReleased();

    void OnActivated() override;
    void OnFrame() override;

    // For text, which needs more contrast on light cards than backgrounds do.
    static Tint TextColorOf(Difficulty difficulty);

private:
    void AddRail();
    void AddStops(float labelSize);
    void AddHandle();
    void ArrangeStops();
    bool IsOffered(Difficulty difficulty) const;
    int NumStops() const { return showExtraHard_ ? 4 : 3; }
    void Choose(Difficulty difficulty);
    void Follow();
    void Show();

    Difficulty difficultySelected_ = Difficulty::Medium;
    bool showExtraHard_ = false;
    std::string difficultyKey_;
    float value_ = 0.5f;  // where the handle stands
    float sliderTargetValue_ = 0.5f;
    float lastSliderValue_ = -1;  // under the finger
    bool sliderIsPressed_ = false, sliderPosNeedsUpdate_ = false, updateSliderAnimation_ = true;

    struct Stop {
        Ref<SceneObject> object;
        Ref<Shape> dot;
        Ref<Text> label, name;  // name: the large one
    };
    std::array<Stop, 4> stops_;
    Ref<SceneObject> handle_, bar_;
    Ref<Scala> sliderHandleScale_;
    Ref<SceneObject> textRotationContainer_;
    Ref<DifficultyFace> face_;
};

}  // namespace lumidor
