// Who won a game for two, against the computer or between friends, or which place one of four has reached.
//
// Each is built below an object that fills the screen. The host switches that on and off; what the players
// choose goes to the functions given at the start.
#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <optional>

#include "foundation/time/timers.h"
#include "gameframework/player.h"
#include "platform/scene/component.h"

namespace lumidor {

class LocalizedRichText;
class ResultScreen;
class Text;
class WButton;

struct ResultButtons {
    std::function<void()> playAgain, home, statistics;
};

class TwoPlayerResult : public Component {
public:
    Tint background;

    void SetButtonsVisible(bool visible);
    void SetStatsButtonVisible(bool visible);
    // The final score, in games that keep one. Hidden until then.
    void ShowScores(std::int64_t red, std::int64_t blue);
    void HideScores();

protected:
    void AddScores(ResultScreen& screen, std::optional<Player> winner);
    void AddButtons(ResultScreen& screen, const ResultButtons& buttons);

private:
    std::function<void()> Debounced(const char* name, std::function<void()> onPress);

    TimerExAppPauses sinceShown_;
    TimerExAppPauses victoryButtonTimer_;  // since any of the buttons was pressed
    Ref<SceneObject> scores_, upper_;
    Ref<Text> scoreText_;
    Ref<WButton> playAgainButton_, homeButton_, statsButton_;
};

// Won against the computer.
class Victory : public TwoPlayerResult {
public:
    explicit Victory(const ResultButtons& buttons);
    void SetPosition(int position);  // 1 to 3

private:
    std::array<Ref<SceneObject>, 3> places_;
    Ref<LocalizedRichText> title_;
};

class DefeatOrDraw : public TwoPlayerResult {
public:
    enum class Kind { Defeat, Draw };
    DefeatOrDraw(Kind kind, const ResultButtons& buttons);
    void SetLastOfFour(bool isLastOfFour);  // of a defeat

private:
    Ref<LocalizedRichText> title_;
};

// One of two friends has won.
class FriendVictory : public TwoPlayerResult {
public:
    FriendVictory(Player winner, const ResultButtons& buttons);
    void SetTitle(const char* whoWins);

private:
    Ref<LocalizedRichText> title_;
};

}  // namespace lumidor
