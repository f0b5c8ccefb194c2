/*
 * Builds one side's panel and switches its parts on and off. What is used while placing hangs
 * under the controls object; the two hand-over cards stand beside it, so a card stays visible
 * while the controls are hidden. ShowHandOver keeps a callback until the card's button is pressed,
 * which brings the controls back and then runs it. Taps on OK, Random and Clear go straight to the
 * functions passed in.
 */
#include "games/party/naval_battle/placement/player_container.h"

#include "games/party/naval_battle/ship.h"
#include "models/popups/popup_card.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::naval_battle {
namespace {

constexpr Vec2 trayAt{0, -325}, traySize{1000, 340};
// AddTray adds them in this order and ShipSlots is indexed by the ship's id, so reordering them
// swaps the ships' places.
constexpr Vec2 slots[fleetSize] = {{-205, 100}, {275, 100}, {-310, -8}, {40, -8}, {345, -8}};
constexpr float buttonsY = -630, bannerY = 292;
// A dragged or flying piece is drawn at 61.
constexpr int messageOrder = 100;  // above the pieces

Text& AddText(SceneObject& parent, const char* text, Vec2 at, Vec2 size, const TextStyle& style)
{
    return parent.Add("Text", {.at = at, .size = size}).With<LocalizedRichText>(text, style);
}

SceneObject& AddCard(SceneObject& parent, const char* name, Vec2 at, Vec2 size)
{
    auto& card = parent.Add(name, {.at = at, .size = size, .active = false});
    card.With<Shape>(Palette::card, 48.f, 12.f).edgeTint = Color{0, 0, 0, 0.15f};
    return card;
}

// A line across the board.
WTransition& AddBanner(SceneObject& parent, const char* text)
{
    auto& banner = parent.Add("Banner", {.at = {0, bannerY}, .size = {900, 160}, .active = false});
    banner.With<SortingGroup>(messageOrder);
    banner.With<Shape>(Palette::ink, 80.f).shadow = 24;
    AddText(banner, text, {}, {820, 100}, {.size = 56, .tint = Palette::card, .weight = Weight::Bold});
    return banner.With<WTransition>(Looks::Pop());
}

}  // namespace

BattleshipPlayerContainer::BattleshipPlayerContainer(const PlacementButtons& buttons)
{
    controls_ = object.Add("Controls", {.anchor = Anchors::Fill});
    title_ =
        AddText(*controls_, "Place your ships", {0, -120}, {620, 80}, {.size = 56, .weight = Weight::Bold})
            .object;
    title_->SetAnchor(Anchors::Top);
    AddTray();
    AddButtons(buttons);

    auto& timer = controls_->Add(
        "Timer", {.at = {-120, -120}, .size = {160, 84}, .anchor = Anchors::TopRight, .active = false});
    timer.With<Shape>(Palette::card, 42.f);
    timerText_ = timer.Add("Seconds", {.size = {140, 70}})
                     .With<Text>("", TextStyle{.size = 48, .weight = Weight::Bold, .evenDigits = true});

    timeOutMessage_ = AddBanner(*controls_, "Time is up!");
    // Has no text until SetAllSetText, which therefore has to be called before the message is
    // shown.
    allSetMessage_ = AddBanner(*controls_, "");
    botMessage_ = AddBanner(*controls_, "The bot is placing its ships").object;
    firstPlayerMessage_ = AddHandOver("players/red", "Red places first", "Blue, look away!");
    secondPlayerMessage_ = AddHandOver("players/blue", "Pass the device to Blue", "Red, look away!");
}

void BattleshipPlayerContainer::AddTray()
{
    auto& tray = AddCard(*controls_, "Tray", trayAt, traySize);
    shipsContainer_ = tray.With<WTransition>(Looks::Fade());
    for (Vec2 slot : slots) shipSlots_.push_back(tray.Add("Slot", {.at = slot}));
    trayHint_ = AddText(tray, "Drag to place, tap to turn", {0, -116}, {920, 60},
                        {.size = 38, .tint = Palette::softInk})
                    .object;
}

void BattleshipPlayerContainer::AddButtons(const PlacementButtons& buttons)
{
    buttons_ = controls_->Add("Buttons");
    // Shares the tray's centre and starts hidden. Tray and button are switched by separate calls,
    // so the caller has to hide one when it shows the other, or they overlap.
    okButton_ = AddButton(*buttons_, {.text = "OK", .onTap = buttons.ok},
                          {.at = trayAt, .size = {560, 160}, .active = false})
                    .object;

    auto addRound = [&](const char* name, const char* icon, float x, const Callback& onTap) -> WButton& {
        auto& button =
            AddRoundButton(*buttons_, name, icon, {.at = {x, buttonsY}, .size = {144, 144}}, onTap);
        auto& label = AddText(button.object, name, {0, -118}, {260, 56}, {.size = 38});
        label.object.With<TouchBlocker>();  // a tap on the word goes to the button
        return button;
    };
    randomButton_ = addRound("Random", "naval_battle/die", -135, buttons.random);
    addRound("Clear", "shell/cross", 135, buttons.clear);
}

SceneObject& BattleshipPlayerContainer::AddHandOver(const char* face, const char* title, const char* text)
{
    auto& card = AddCard(object, "HandOver", {0, 200}, {900, 800});
    card.With<SortingGroup>(messageOrder);
    card.With<WTransition>(Looks::Pop());
    card.Add("Face", {.at = {0, 230}, .size = {200, 210}}).With<Image>(face);
    AddText(card, title, {0, 40}, {800, 90}, {.size = 64, .weight = Weight::Bold});
    AddText(card, text, {0, -56}, {800, 70}, {.size = 48, .tint = Palette::softInk});
    auto skip = [this, message = Ref(card)] { SkipButtonClicked(*message); };
    AddButton(card, {.text = "Ready", .onTap = skip}, {.at = {0, -250}, .size = {788, 160}});
    return card;
}

void BattleshipPlayerContainer::SetShipsContainerEnabled(bool enabled)
{
    // A tray that is fading out counts as hidden, so enabling it in mid-fade brings it back, and a
    // repeated call doesn't start the transition again.
    bool isShown = shipsContainer_->object.IsActiveSelf() && !shipsContainer_->isDisappearing;
    if (enabled && !isShown) shipsContainer_->Appear();
    if (!enabled && isShown) shipsContainer_->Disappear();
}

void BattleshipPlayerContainer::SetTimerText(std::string text)
{
    // The text's parent is the timer's plate, so an empty string hides both. The check has to come
    // before the string is moved from.
    timerText_->object.Parent()->SetActive(!text.empty());
    timerText_->Set(std::move(text));
}

void BattleshipPlayerContainer::SetBotMessageActive(bool active)
{
    botMessage_->SetActive(active);
    // buttons_ holds OK as well as Random and Clear, so all three go while the bot places.
    for (auto forPeople : {title_, trayHint_, buttons_}) forPeople->SetActive(!active);
}

void BattleshipPlayerContainer::SetAllSetText(bool isFirstPlayer)
{
    allSetMessage_->object.Find<Text>()->Set(isFirstPlayer ? "All set! Blue is next."
                                                           : "All set! To battle!");
}

void BattleshipPlayerContainer::ShowHandOver(SceneObject& message, Callback callback)
{
    controls_->SetActive(false);
    // Both cards share this one callback. It mustn't be empty: SkipButtonClicked would return
    // early, and the card would stay up with the controls hidden.
    messageCallback_ = std::move(callback);
    Appear(message);
}

void BattleshipPlayerContainer::SkipButtonClicked(SceneObject& message)
{
    if (!messageCallback_) return;
    message.SetActive(false);
    controls_->SetActive(true);
    // Taken out before it runs, so a second tap does nothing and the callback may itself show
    // another card.
    std::exchange(messageCallback_, {})();
}

}  // namespace lumidor::naval_battle
