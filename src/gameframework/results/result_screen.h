// What the results of games are built from: a background that hides the game, and the parts of their common
// look.
//
// Heights are canvas pixels from the top of the 1080 x 1920 part that every screen shows.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "framework/button.h"
#include "gameframework/player.h"
#include "ui/localized_text.h"

namespace lumidor {

class ResultScreen {
public:
    // Fills the object, and fades in whenever that is switched on. In the paper colour, or the winner's.
    explicit ResultScreen(SceneObject& screen, std::optional<Player> winner = {});

    SceneObject& Add(const std::string& name, float fromTop, Vec2 size);
    LocalizedRichText& Title(const std::string& text, float fromTop);
    LocalizedRichText& Subtitle(const std::string& text, float fromTop);
    SceneObject& Card(const std::string& name, float fromTop, Vec2 size);
    WButton& MainButton(const std::string& text, float fromTop, std::function<void()> onTap);
    WButton& HomeButton(float fromTop, std::function<void()> onTap);
    WButton& StatisticsButton(std::function<void()> onTap);  // in the upper right corner
    void Confetti();
    // Holds everything but cards and buttons.
    SceneObject& Upper() const { return *upper_; }
    Tint Background() const { return winner_ ? PlayerMethods::GetBackgroundColor(*winner_) : Palette::paper; }

private:
    std::optional<Player> winner_;
    Tint ink_ = Palette::ink, softInk_ = Palette::softInk;
    Ref<SceneObject> safe_, middle_, upper_;
};

// Makes a part grow into its place whenever it is switched on.
void PopsUp(SceneObject& part, float delay = 0.1f);

}  // namespace lumidor
