// A card about another of our games, where others would show a video. It may have to be seen for some seconds
// before it can be closed.
#pragma once
#include <functional>

#include "models/popups/popup_view.h"

namespace lumidor {

class GameHead;
class Text;

class HouseAdPopupView : public MarlowenPopupView {
public:
    // Each time about the next game, but never the one that runs.
    static void Open(int counter, std::function<void()> callback);

    HouseAdPopupView();
    void Open() override;
    void ClosePressed() override;

private:
    void ShowNextGame();
    Routine CountDownCo();

    int counter_ = 0;  // seconds left
    std::function<void()> callback_;
    std::size_t currentIndex_ = 0;
    Ref<GameHead> game_;
    Ref<Text> secondsText_;
    Ref<SceneObject> secondsTextWrapper_, closeButton_;
};

}  // namespace lumidor
