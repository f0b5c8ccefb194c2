/*
 * Provides what the menu's full screens share: an opaque paper with a page on it, the transitions
 * between screens, the close button, cards and the head that shows a game. A screen derives from
 * MenuScreenPopupView and puts its parts on the page. GameHead stacks its parts from the bottom up
 * and does so again in every frame.
 */
#include "shell/menu/menu_screen.h"

#include "gameframework/game_info.h"
#include "models/popups/popup_manager.h"
#include "models/popups/text_height.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"
#include "ui/localized_text.h"

namespace lumidor {

// Ground and wrapper are siblings, so that the wrapper can have a transition of its own while the
// paper stays still.
SceneObject& AddPaper(SceneObject& popup)
{
    auto& ground = popup.Add("Ground", {.anchor = Anchors::Fill});
    ground.With<Shape>(Palette::paper, 0);
    // The paper covers the whole screen, and touches beside the page's own parts must not reach
    // what lies beneath.
    ground.With<TouchBlocker>();
    auto& wrapper = popup.Add("Wrapper", {.anchor = Anchors::Fill});
    wrapper.With<Group>();
    return wrapper;
}

MenuScreenPopupView::MenuScreenPopupView()
{
    backCloses = true;
    auto& wrapper = AddPaper(object);
    // The paper covers the last screen before its own parts come: no text ever lies over another.
    constexpr float covering = 0.05f;
    auto leaving = Looks::Fade(0.15f).exit;
    // On the way out the order is reversed: the parts fade within 0.06 seconds, and the paper
    // waits just that long before its own fade of 0.15.
    leaving.opacity->parameters.delay = 0.06f;
    object.With<WTransition>(WTransition::Look{Looks::Fade(covering).entry, leaving});
    auto parts = Looks::Slide({0, -60});
    parts.entry.opacity = Looks::Fade(0.2f).entry.opacity;
    // The parts wait until the paper's entry of 0.05 seconds is over.
    parts.entry.opacity->parameters.delay = covering;
    parts.exit.opacity = Looks::Fade(0.06f).exit.opacity;
    wrapper.With<WTransition>(parts);
    page_ = wrapper.Add("Page", {.anchor = Anchors::Fill});
    page_->With<SafeArea>();
}

void MenuScreenPopupView::AddCloseButton()
{
    AddRoundButton(*page_, "Close", "cross",
                   {.at = {96, -120}, .size = {104, 104}, .anchor = Anchors::TopLeft},
                   [this] { ClosePressed(); });
}

void MenuScreenPopupView::GiveWay()
{
    PopupManager::Instance().ClosePopup(*this, true);
}

SceneObject& AddCard(SceneObject& parent, const std::string& name, const Place& place, float radius)
{
    auto& card = parent.Add(name, place);
    card.With<Shape>(Palette::card, radius, 10);
    return card;
}

// --- the head of a game's screens --------------------------------------------------------------------

namespace {

constexpr float iconSize = 156;
constexpr float titleHeight = 96, titleToIcon = 10, textToTitle = 4;
constexpr float lineHeight = 52;  // of the text, also where there is none

}  // namespace

GameHead::GameHead(float width) : width_(width)
{
    gameIcon_ = object.Add("Icon", {.size = {iconSize, iconSize}}).With<Image>("");
    gameTitle_ = object.Add("Title", {.size = {width, titleHeight}})
                     .With<LocalizedRichText>("", TextStyle{.size = 76, .weight = Weight::Bold});
    gameDescription_ =
        object.Add("Description", {.size = {width, 0}})
            .With<LocalizedRichText>("", TextStyle{.size = 42, .tint = Palette::softInk, .wraps = true});
    gameDescription_->object.With<TextHeight>(TextHeight::Lines::Balanced);
}

void GameHead::Show(const GameInfo& game)
{
    // A game may supply a function for a description that changes; the fixed one serves where
    // there is none.
    Show(game, game.currentDescription ? game.currentDescription() : game.description);
}

void GameHead::Show(const GameInfo& game, const std::string& description)
{
    gameIcon_->picture = game.gameIcon;
    gameTitle_->Set(game.title);
    gameDescription_->Set(description);
    // The parts are placed at once and not only in the next frame, because a caller may ask for
    // Height() right after this.
    OnFrame();
}

float GameHead::Height() const
{
    // The stack starts at 0, so the upper edge of the icon, its topmost part, is the whole height.
    return gameIcon_->object.At().y + iconSize / 2;
}

// The language may change what is written at any time.
void GameHead::OnFrame()
{
    // An empty description still takes 52. The title's middle is then at 52 + 4 + 48 = 104, the
    // icon's at 104 + 48 + 10 + 78 = 240, and the height is 318. A text of 156 lifts both by 104.
    float text = std::max(lineHeight, gameDescription_->Preferred(width_).y);
    gameDescription_->object.SetAt({0, text / 2});
    float title = text + textToTitle + titleHeight / 2;
    gameTitle_->object.SetAt({0, title});
    gameIcon_->object.SetAt({0, title + titleHeight / 2 + titleToIcon + iconSize / 2});
}

}  // namespace lumidor
