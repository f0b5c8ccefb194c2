// A game's statistics for one difficulty.
#pragma once
#include <functional>

#include "foundation/difficulty.h"
#include "shell/menu/menu_screen.h"

namespace lumidor {

// Opened through the static Open, which fills it for one game and difficulty; the rows are made
// anew each time.
class StatisticsPopupView : public MenuScreenPopupView {
public:
    StatisticsPopupView();
    static void Open(const GameInfo& gameInfo, Difficulty difficulty, std::function<void()> onCloseCallback);
    using MenuScreenPopupView::Open;

    void CloseStarted() override;

private:
    void Show(const GameInfo& gameInfo, Difficulty difficulty);

    Ref<GameHead> head_;
    // The card itself; Show empties and refills it.
    Ref<SceneObject> rows_;
    Ref<WButton> okButton_;
    // May be empty. Runs when closing starts, and is dropped then.
    std::function<void()> onCloseCallback_;
};

}  // namespace lumidor
