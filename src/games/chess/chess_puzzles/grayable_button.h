// A round button that fades while it has nothing to do.
#pragma once
#include "framework/button.h"

namespace lumidor::chess_puzzles {

class GrayableButton : public Component {
public:
    GrayableButton(const std::string& icon, std::function<void()> onTap);  // built on its object

    void SetActive(bool active);

private:
    SceneObject &normalBackground_, &grayBackground_, &content_;
    WButton& wButton_;
};

}  // namespace lumidor::chess_puzzles
