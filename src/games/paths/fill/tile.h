// One cell of the board: its background, its dot, and its effects.
#pragma once
#include "framework/transition.h"
#include "games/paths/fill/colors.h"
#include "platform/draw/shape.h"

namespace lumidor::fill {

class FillTile : public Component {
public:
    Shape& background;
    Shape& circle;       // the dot of the start, and of the end once the level is solved
    Shape& innerCircle;  // in the start's dot, once the level is solved

    FillTile();
    void Init(Vec2i gridPos, bool isMissing, bool hasDot, const ColorSet& colors);

    void SetHighlighted(bool animate);  // with the hover effect
    void SetUnhighlighted();            // the start stays highlighted
    void ShowWinEffect();  // a flash that stays as a deeper tone, on hinted cells and a solved level
    void ShowInnerCircle();
    void DoEndTileEffect();

private:
    Shape& AddSquare(std::string name);
    void HideStarAndWinEffect();

    Shape &winEffect_, &hoverEffect_;
    WTransition& starEffect_;
    const ColorSet* colors_ = colorSets;
    bool isDot_ = false;
};

}  // namespace lumidor::fill
