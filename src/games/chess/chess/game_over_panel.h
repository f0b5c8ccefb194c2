// Tells how the game has ended, beside the board, so that the last position can be looked at.
#pragma once
#include <functional>
#include <optional>

#include "gameframework/player.h"
#include "platform/scene/component.h"

namespace lumidor {
class Text;
}

namespace lumidor::chess {

class GameOverPanel : public Component {
public:
    explicit GameOverPanel(std::function<void()> onContinue);  // built on an object around the board's centre

    // English keys, on the winner's colour. Upside down it lies above the board, for who sits there.
    void Show(const char* title, const char* result, std::optional<Player> winner, bool upsideDown = false);
    void Hide();
    bool IsShown() const;

private:
    SceneObject& card_;
    Text &title_, &result_;
};

}  // namespace lumidor::chess
