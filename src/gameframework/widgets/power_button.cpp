/*
 * Runs a round button for a helper such as undo, which is paid for with free uses or with tokens,
 * or costs nothing. The game reports its free uses through `SetNumber`, or picks one of the two
 * free modes; `UpdateNumberOrToken` turns uses and token balance into badges. `OnFrame` redraws
 * them when the balance or the offer changes elsewhere. Separately, the locked, inactive and
 * processing flags meet in `ShowPicture`, which chooses the icon. `AddPowerButton` assembles the
 * standard look by filling the public parts, many of which the methods accept as missing.
 */
#include "gameframework/widgets/power_button.h"

#include "foundation/log/enforce.h"
#include "framework/behaviours/looping_animation.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/tokens/token_manager.h"
#include "gameframework/widgets/rests_while.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

// Stands in for the number of free uses in the free modes. As no real count is negative, the next
// `SetNumber` sees a change and redraws, even with 0.
constexpr int alwaysFree = -9999;
constexpr float badgeHeight = 48;
constexpr bool ShowTokensAndFreeTogether = true;  // otherwise free uses hide the tokens
// A double-click takes one use, and doesn't open the offer after the last. Where uses cost nothing and never
// run out, each tap counts.
constexpr float pauseAfterFreeRedo = 0.25f, pauseAfterPaying = 0.4f;
constexpr double secondsAfterPopups = 0.25, secondsOfEffect = 5;

void Show(const Ref<SceneObject>& part, bool show)
{
    if (part) part->SetActive(show);
}

void Write(const Ref<Text>& text, std::string_view format, int number)
{
    if (text) text->Set(Format(format, number));
}

// A long number turns its round badge into a pill.
void FitBadge(const Ref<SceneObject>& badge, const Ref<Text>& number)
{
    // A number 20 wide keeps the round 48; one 50 wide gives 64.
    if (badge && number) badge->SetSize({std::max(badgeHeight, number->Preferred().x + 14), badgeHeight});
}

}  // namespace

bool PowerButton::ShowingTokensPopup()
{
    // Without a game menu the tokens popup counts as offered.
    return !GameMenu::instance || GameMenu::instance->ShowingTokensPopup();
}

void PowerButton::SetNumber(int number, bool doIncreaseAnimation, bool updateEvenIfNoChangeInNumber)
{
    // Reset before the early return, so that the button follows the balance again after a free
    // mode even if nothing is redrawn.
    canDoThingsForFree_ = false;
    bool changed = number != numberOfFreeHintsAvailable_ ||
                   lastNumTokens_ != TokenManager::Instance().TokenCount() ||
                   (lastShowingTokensPopup_ && *lastShowingTokensPopup_ != ShowingTokensPopup());
    if (!changed && !updateEvenIfNoChangeInNumber) return;
    numberOfFreeHintsAvailable_ = number;
    UpdateNumberOrToken(doIncreaseAnimation);
}

// Draws the badges from the stored uses and the current balance, or from the numbers passed in. A
// passed `numFree` isn't stored, but the tokens drawn are kept in `lastNumTokens_`, so
// `CaresForBalance` can notice when they differ from the real balance.
void PowerButton::UpdateNumberOrToken(bool doIncreaseAnimation, std::optional<int> numFree,
                                      std::optional<int> numTokens)
{
    int uses = numFree.value_or(numberOfFreeHintsAvailable_);
    int tokens = numTokens.value_or(TokenManager::Instance().TokenCount());
    // A negative number is reported and drawn as 0.
    if (!Enforce::GreaterThanOrEqual(uses, 0, "UpdateNumberOrToken() - number (free) is below 0!?")) uses = 0;
    if (!Enforce::GreaterThanOrEqual(tokens, 0, "UpdateNumberOrToken() - tokens is below 0!?")) tokens = 0;
    int previous = std::exchange(lastNumTokens_, tokens);

    Show(free, false);
    // With 2 uses and 5 tokens the token badge shows 5 and "+2" beside it; with 2 uses and no
    // tokens the plain badge shows 2; with neither, an add badge takes over.
    bool showsTokens = tokens > 0 && (uses == 0 || ShowTokensAndFreeTogether);
    Show(value, !showsTokens && uses > 0);
    Show(valueToken, showsTokens);
    Show(valueTokenFree, showsTokens && uses > 0);
    Write(valueText, "{0}", uses);
    Write(valueTokenText, "{0}", tokens);
    Write(valueTokenFreeText, "+{0}", uses);
    FitBadge(value, valueText);
    FitBadge(valueTokenFree, valueTokenFreeText);
    UpdateAddButton(tokens == 0 && uses == 0);
    // Set on each redraw, because the free modes shorten this pause.
    if (button) button->lockButtonDuration = pauseAfterPaying;

    // A balance going from 3 to 5 plays the effect. A negative earlier balance doesn't count as
    // growth.
    if (doIncreaseAnimation || (previous >= 0 && tokens > previous)) PlayIncreaseAnimation();
}

void PowerButton::UpdateAddButton(bool show)
{
    bool tokensOffered = ShowingTokensPopup();
    // Noted even when no add badge shows, so that `CaresForBalance` compares with the offer at the
    // last redraw.
    lastShowingTokensPopup_ = tokensOffered;
    Show(add, show && tokensOffered && !isInactive_);
    Show(addWithVideo, show && !tokensOffered && !isInactive_);
}

void PowerButton::PlayIncreaseAnimation()
{
    if (!timeSinceIncreaseAnimationPlay_.IsNotStartedOrTimeSince(2)) return;
    timeSinceIncreaseAnimationPlay_.Reset();
    // This timer belongs to the token manager and is shared by the buttons: when several grow
    // together, each plays its own effect but the sound comes once in 1.5 seconds.
    auto& lastSound = TokenManager::Instance().lastIncreaseSound;
    if (powerIncreaseSound && lastSound.IsNotStartedOrTimeSince(1.5)) {
        lastSound.Reset();
        AudioManager::Play(powerIncreaseSound);
    }
    if (!powerIncreaseAnimation) return;
    auto& effect = *powerIncreaseAnimation;
    // Off and on again, so that an effect still active from last time starts anew.
    effect.SetActive(false);
    effect.SetActive(true);
    // The effect may replay after 2 seconds but is hidden after 5. If it played at 0 and again at
    // 3 seconds, the first call would hide the second effect at 5, after just 2 seconds.
    VespinTween::Cancel(effect);
    VespinTween::DelayedCall(
        effect, [&effect] { effect.SetActive(false); }, secondsOfEffect)
        .SetIgnoreTimeScale();
}

void PowerButton::SetNoNumberAsAlwaysCanDoForFree()
{
    // In the standard look the "+" badge is a child of `valueToken` and disappears with it.
    for (auto& badge : {add, addWithVideo, value, valueToken}) Show(badge, false);
    numberOfFreeHintsAvailable_ = alwaysFree;
    canDoThingsForFree_ = true;
    if (button) button->lockButtonDuration = 0;
}

void PowerButton::SetCanRedoForFree()
{
    SetNoNumberAsAlwaysCanDoForFree();
    // Must follow the call above, which sets the pause to 0.
    if (button) button->lockButtonDuration = pauseAfterFreeRedo;
    Show(free, true);
}

void PowerButton::SetInactive(bool value)
{
    if (isInactive_ == value) return;
    isInactive_ = value;
    if (Enforce::NotNullKelvar(inactive, "SetInactive() - no overlay")) ShowPicture();
    if (label) {
        // Taken at the first change, before the label is greyed, so that the label can get its own
        // colour back.
        if (!origLabelColor_) origLabelColor_ = label->tint;
        label->tint = value ? inactiveLabelColor : *origLabelColor_;
    }
    if (!canDoThingsForFree_) UpdateNumberOrToken();
}

void PowerButton::SetLocked(bool isLocked)
{
    isLocked_ = isLocked;
    ShowPicture();
}

void PowerButton::SetProcessing(bool areProcessing)
{
    // Leaves before the flag is set: without a spinner, `ShowPicture` would hide the other
    // pictures and leave the face empty.
    if (!Enforce::NotNullKelvar(processing, "SetProcessing() - no spinner")) return;
    isProcessing_ = areProcessing;
    ShowPicture();
    if (areProcessing)
        processing->Appear();
    else
        processing->Disappear();
}

// One at a time: the button's face may be translucent.
void PowerButton::ShowPicture()
{
    // Processing goes before inactive, inactive before locked, and locked before the plain icon.
    // The flags are kept apart, so a locked button that was also inactive shows its lock again
    // once it is active.
    Show(inactive, isInactive_ && !isProcessing_);
    Show(locked, isLocked_ && !isInactive_ && !isProcessing_);
    Show(available, !isLocked_ && !isInactive_ && !isProcessing_);
}

bool PowerButton::IsResting() const
{
    auto* game = object.FindAbove<LevelControllerExt>();
    // An inactive button has its own faded picture and doesn't rest as well. Outside a level there
    // is no game to wait for.
    if (!game || isInactive_) return false;
    return (game->IsBusy() && !worksWhileBusy) || (restsWhile && restsWhile());
}

// --- following the balance ----------------------------------------------------------------------------

bool PowerButton::CaresForBalance()
{
    // Runs every frame, so the cheap comparisons come first and the search up the tree is done
    // just once, after the first difference; its result is then kept.
    if (canDoThingsForFree_ || forceTreatAsNonInGameToken) return false;
    bool sameOffer = !lastShowingTokensPopup_ || *lastShowingTokensPopup_ == ShowingTokensPopup();
    if (sameOffer && lastNumTokens_ == TokenManager::Instance().TokenCount()) return false;
    if (!isInGame_) isInGame_ = object.FindAbove<LevelControllerExt>() != nullptr;
    return *isInGame_;
}

// A balance that grew in a popup shows a moment after that has closed, when the player looks here again.
void PowerButton::OnFrame()
{
    if (!CaresForBalance()) return;
    // The timer starts over in each frame with an open popup, so the redraw comes 0.25 seconds
    // after the last one closes. If it never started, the redraw comes at once.
    // `UpdateNumberOrToken` then notes balance and offer, which ends the difference.
    if (PopupManager::Exists() && PopupManager::Instance().HasOpenPopups()) updateTokenWaitTimer_.Reset();
    if (updateTokenWaitTimer_.IsNotStartedOrTimeSince(secondsAfterPopups)) UpdateNumberOrToken();
}

// --- the standard look --------------------------------------------------------------------------------

namespace {

SceneObject& AddBadge(SceneObject& face, const char* name, Vec2 at, float width, Tint tint)
{
    auto& badge = face.Add(name, {.at = at, .size = {width, badgeHeight}, .active = false});
    badge.With<Shape>(tint, badgeHeight / 2);
    return badge;
}

Text& AddNumber(SceneObject& badge, float left = 0)
{
    // `left` keeps room for an icon: with 40 in a badge 84 wide, the number is centred in the 44
    // to the right of it.
    return badge.Add("Number", {.at = {left / 2, 0}, .size = {-left, 0}, .anchor = Anchors::Fill})
        .With<Text>("", TextStyle{.size = 32, .tint = Palette::white, .weight = Weight::Bold});
}

void AddIcon(SceneObject& badge, const char* icon, float x, float size)
{
    badge.Add(icon, {.at = {x, 0}, .size = {size, size}}).With<Image>(icon, Palette::white);
}

void AddBadges(PowerButton& button, float radius)
{
    auto& face = button.object;
    // For a radius of 100 this is 78.6 to the right and up, 111 from the middle, so the badge sits
    // on the rim. The badges here share the place, which works because the methods above show one
    // of them at a time.
    Vec2 corner = Vec2{0.786f, 0.786f} * radius;

    button.value = AddBadge(face, "FreeUses", corner, badgeHeight, Palette::coral);
    button.valueText = AddNumber(*button.value);

    button.valueToken = AddBadge(face, "Tokens", corner, 84, Palette::card);
    button.valueToken->Add("Token", {.at = {24, 0}, .size = {40, 42}, .anchor = Anchors::Left})
        .With<Image>("token");
    button.valueTokenText = AddNumber(*button.valueToken, 40);
    button.valueTokenText->tint = Palette::ink;
    // Hangs from the token badge's lower edge, overlapping it by 6, and is hidden together with
    // it.
    button.valueTokenFree =
        AddBadge(*button.valueToken, "FreeUsesToo", {14, -badgeHeight + 6}, badgeHeight, Palette::coral);
    button.valueTokenFreeText = AddNumber(*button.valueTokenFree);

    button.add = AddBadge(face, "Add", corner, badgeHeight, Palette::leaf);
    AddIcon(*button.add, "plus", 0, 30);
    button.addWithVideo = AddBadge(face, "AddWithVideo", corner, 78, Palette::leaf);
    AddIcon(*button.addWithVideo, "plus", -17, 26);
    AddIcon(*button.addWithVideo, "video", 15, 34);
    button.free = AddBadge(face, "Free", corner, badgeHeight, Palette::leaf);
    AddIcon(*button.free, "gift", 0, 34);
}

}  // namespace

PowerButton& AddPowerButton(SceneObject& parent, std::string name, const PowerButtonLook& look,
                            const Place& place, std::function<void()> onTap)
{
    float radius = look.radius;
    Place disc = place;
    // The radius of the look decides the size; one given in `place` is replaced.
    disc.size = Vec2{2, 2} * radius;
    Vec2 iconSize = disc.size * 0.52f;
    auto& face = parent.Add(std::move(name), disc);
    face.With<Shape>(look.face, radius, 8);
    auto& button = face.With<PowerButton>();
    button.button = face.With<WButton>();
    if (onTap) button.button->callback.onTap.AddPersistentListener(std::move(onTap));
    button.button->sound.onTap = {};  // what it does has a sound of its own
    button.button->lockButtonAfterInteraction = true;
    // No pause until a redraw or a free mode sets one.
    button.button->lockButtonDuration = 0;
    face.With<RestsWhile>([&button] { return button.IsResting(); });
    if (look.icon == "undo") face.With<Shortcut>(Shortcut::undo);

    // The three pictures share one place. Just this one starts active, which fits a button that is
    // neither locked, inactive nor processing.
    button.available = face.Add("Icon", {.size = iconSize});
    button.available->With<Image>(look.icon, look.ink);
    button.locked = face.Add("Lock", {.size = iconSize, .active = false});
    button.locked->With<Image>("lock", Palette::softInk);
    button.inactive = face.Add("Inactive", {.size = iconSize, .active = false});
    button.inactive->With<Image>(look.icon, look.ink.WithAlpha(0.3f));
    if (!look.label.empty()) {
        auto& label = face.Add("Label", {.at = {0, -radius - 44}, .size = {206, 50}});
        label.With<TouchBlocker>();  // a tap on the word goes to the button
        button.label =
            label.With<LocalizedRichText>(look.label, TextStyle{.size = 34, .tint = look.labelInk});
    }

    auto& spinner = face.Add("Processing", {.size = iconSize, .active = false});
    spinner.With<Image>("spinner", Palette::softInk);
    spinner.With<Rotazione>(Vec3{0, 0, -3.6f});
    button.processing = spinner.With<WTransition>(Looks::Fade());

    AddBadges(button, radius);
    // Starts inactive; `PlayIncreaseAnimation` plays the burst by switching the object on.
    button.powerIncreaseAnimation = face.Add("Increase", {.active = false});
    button.powerIncreaseAnimation->With<Particles>(Burst{.count = 14,
                                                         .picture = "spark",
                                                         .tints = {Palette::honey, Palette::coral},
                                                         .size = 30,
                                                         .speed = 420,
                                                         .gravity = -600});
    return button;
}

}  // namespace lumidor
