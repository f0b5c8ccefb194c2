// The dots on the screen, with the lines between them and the boxes that have been won.
#pragma once
#include "games/board/dots_and_boxes/autoplay.h"
#include "platform/scene/component.h"

namespace lumidor {
class Shape;
}  // namespace lumidor

namespace lumidor::dots_and_boxes {

class BoardView : public Component {
public:
    BoardView();
    static Rect AreaOf(int line);                  // its touch area
    static std::optional<int> LineAt(Vec2 point);  // the nearest, where areas overlap

    void Show(const Board& board);  // as it stands, without any motion
    void Draw(const DrawnLine& drawn, Player player);
    void ChangeLinesToStatic();  // the lines so far lose their side's colour

private:
    Shape& AddLine(int line, Tint tint, float width);
    SceneObject& AddBox(int box, Player player);

    Ref<SceneObject> boxes_, lines_;
    std::array<Ref<SceneObject>, numLines> freeLines_;
    std::vector<Ref<Shape>> coloredLines_;
};

}  // namespace lumidor::dots_and_boxes
