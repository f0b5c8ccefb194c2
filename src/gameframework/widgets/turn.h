// Tells whose turn it is. Comes when its object is switched on, and goes by itself a moment later.
#pragma once
#include "gameframework/player.h"
#include "platform/scene/component.h"

namespace lumidor {

class Group;
class Text;

class Turn : public Component {
public:
    Ref<Group> canvasGroup;  // while it is touchable, no touch passes through to the game

    struct Look {
        const char* text;  // "Your turn!"
        Player player = Player::RED;
        bool isSmall = false;             // only a line below the top bar, not in the middle of the game
        Ref<SceneObject> inPlaceOf = {};  // what is hidden meanwhile
    };
    explicit Turn(const Look& look);  // built below its object, which fills the screen

    void OnActivated() override;
    void OnFrame() override;
    void OnDeactivated() override;

private:
    Routine GoCo();
    Ref<SceneObject> sign_, inPlaceOf_;
    Ref<Text> text_;
};

}  // namespace lumidor
