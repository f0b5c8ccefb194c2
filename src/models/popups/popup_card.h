// The card that a popup shows, in the app's look: centred over a dimmed background, and as high as its
// content in the player's language.
//
//     AskRestartPopupView::AskRestartPopupView()
//     {
//         PopupCard card(*this, {.badge = "restart", .accent = Palette::azure});
//         card.Title("Restart the game?");
//         card.Text("If you restart now, it will count as a loss!");
//         card.Buttons({{.text = "Cancel", .onTap = [this] { ClosePressed(); }, .kind = ButtonKind::Quiet},
//                       {.text = "Restart", .onTap = [this] { Restart(); }}});
//     }
//
// Each call adds below what is there; all texts are English keys. What the calls return may be changed, moved
// or switched off later: the rest closes up.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "framework/button.h"
#include "framework/transition.h"
#include "models/popups/popup_view.h"
#include "ui/localized_text.h"

namespace lumidor {

enum class ButtonKind { GoOn, Quiet, Plain };  // primary; grey; text only

struct ButtonLook {
    std::string text;
    std::function<void()> onTap;
    ButtonKind kind = ButtonKind::GoOn;
    std::optional<Tint> accent;  // of a primary button: the card's colour, or leaf outside cards
    std::string icon;            // on a white disc at its left end
    std::string smallText;       // a second line
};

// A round-ended button of that look, also outside popups. Its text is the child "Text".
WButton& AddButton(SceneObject& parent, ButtonLook look, const Place& place);
// Gives a primary button another colour, on which its texts stay readable.
void PaintButton(WButton& button, Tint accent);
// A disc with an icon, as in the top bars of screens.
SceneObject& AddIconDisc(SceneObject& parent, const std::string& name, const std::string& icon,
                         const Place& place);
template<class Button = WButton>
Button& AddRoundButton(SceneObject& parent, const std::string& name, const std::string& icon,
                       const Place& place, std::function<void()> onTap = {})
{
    return AddIconDisc(parent, name, icon, place).With<Button>(std::move(onTap));
}

// The cards' transition, with its sounds.
WTransition::Look CardMotion();

struct PopupCardLook {
    std::string badge;  // icon of the disc on the upper edge; none when empty
    Tint accent = Palette::leaf;
    bool cross = false;      // a button in the corner that closes it
    bool backCloses = true;  // so does the back key
};

class PopupCard {
public:
    static constexpr float width = 900, margin = 56, inner = width - 2 * margin;

    explicit PopupCard(PopupView& popup, const PopupCardLook& look = {});
    // On an object that fills the screen and that its owner shows and hides, without the manager.
    PopupCard(SceneObject& screen, const PopupCardLook& look);

    LocalizedRichText& Title(const std::string& text, float size = 80);
    LocalizedRichText& Text(const std::string& text, float size = 48);
    WButton& Button(ButtonLook look);                              // as wide as the card
    std::vector<WButton*> Buttons(std::vector<ButtonLook> looks);  // side by side
    // Room for anything else, `inner` wide; a panel has a background.
    SceneObject& Row(const std::string& name, float height);
    SceneObject& Panel(const std::string& name, float height);
    // Sets the distance to what follows, where the usual one doesn't suit.
    void Gap(float height) { gap_ = height; }

    SceneObject& Object() const { return *card_; }

private:
    SceneObject& Add(const std::string& name, float height, float gap);
    LocalizedRichText& AddText(const std::string& name, const std::string& text, const TextStyle& style);
    std::vector<WButton*> AddButtons(std::vector<ButtonLook> looks, float height);

    Tint accent_;
    Ref<SceneObject> card_, foot_;
    std::optional<float> gap_;
    bool isBelowTitle_ = false;
};

}  // namespace lumidor
