// The popups with the standings: during a round, after it, and at the end of the game.
#pragma once
#include "foundation/difficulty.h"
#include "gameframework/host/game_popup.h"
#include "games/cards/hearts/core/rules.h"
#include "models/popups/popup_card.h"

namespace lumidor::hearts {

// A part of a popup, on the popup's own object. It is filled from the game whenever the popup opens.
class HeartsPopupContent : public Component {
public:
    virtual void InitContent(const HsGame& game, Difficulty difficulty) = 0;
};

class HeartsTextContent : public HeartsPopupContent {
public:
    const char* textTemplate = "When any player's total is {0} or more the game ends";  // an English key

    explicit HeartsTextContent(PopupCard& card) : textLabel_(card.Text("", 40)) {}
    void InitContent(const HsGame& game, Difficulty difficulty) override;

private:
    LocalizedRichText& textLabel_;
};

class HeartsDifficultyContent : public HeartsPopupContent {
public:
    explicit HeartsDifficultyContent(PopupCard& card);
    void InitContent(const HsGame& game, Difficulty difficulty) override;

private:
    Ref<SceneObject> easyContent_, mediumContent_, hardContent_;
};

class HeartsPopup : public GamePopup {
public:
    using Action = std::function<void()>;
    float doubleTapDelay = 0.25f;  // real seconds

    // Its object fills the screen. The labels are English keys.
    HeartsPopup(const char* restartLabel, const char* nextLabel);

    // `onNext` runs once at most. Answers the seconds until the popup stands still.
    float Show(const HsGame& game, Difficulty difficulty, Action onNext, Action onRestart);
    void Close() { Hide(); }
    bool IsOpen() const { return IsActive(); }
    template<class T>
    T* GetContent() const
    {
        return object.Get<T>();
    }
    void OnNextPressed();
    void OnRestartPressed();

private:
    bool AcceptPress();

    Ref<LocalizedRichText> titleLabel_;
    std::vector<Ref<HeartsPopupContent>> contents_;
    Action onNext_, onRestart_;
    std::optional<double> timeLastActionPressed_;
};

}  // namespace lumidor::hearts
