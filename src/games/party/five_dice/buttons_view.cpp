/*
 * Builds the pills for rolling and playing, and repaints them from the game state. UpdateButtons
 * does it all in one go: which roll pill shows, then the colours, then the dots, then the widths.
 * Grey is only a colour: taps still go out through the callbacks, so the receiver has to check
 * whether the move is allowed. Each dot remembers whether its roll was left, and forgets it when
 * the buttons go away.
 */
#include "games/party/five_dice/buttons_view.h"

#include "framework/transition.h"
#include "ui/localized_text.h"

namespace lumidor::five_dice {
namespace {

constexpr float height = 156;

// Divides the frame between the two buttons.
struct YazyButtonAdjuster {
    static constexpr float frameWidth = 984, smallerWithWhenJustOneButton = 6;
    static constexpr float rollButtonPercentage = 0.63f, divisionSpacePercentage = 0.03f;
    // The gap comes off first, and the rest is shared: 984 * 0.97 = 954.48, of which the roll
    // button gets about 601 and the play button about 353.
    static constexpr float sharedWidth = frameWidth * (1 - divisionSpacePercentage);
    static constexpr float rollWidth = sharedWidth * rollButtonPercentage,
                           playWidth = sharedWidth - rollWidth;

    static Place PlayButton()
    {
        // Places are given by their centre. Half of what the button leaves free moves it flush to
        // the right edge, and the roll button mirrors this on the left.
        return {.at = {(frameWidth - playWidth) / 2, 0}, .size = {playWidth, height}};
    }
    static Place RollButton(bool isPlayButtonActive)
    {
        if (!isPlayButtonActive) return {.size = {frameWidth - smallerWithWhenJustOneButton, height}};
        return {.at = {(rollWidth - frameWidth) / 2, 0}, .size = {rollWidth, height}};
    }
};

}  // namespace

ButtonsView::ButtonsView()
{
    object.With<WTransition>(Looks::Pop());
    Place left = YazyButtonAdjuster::RollButton(true);
    roll_ = AddPill("RollButton", "Roll", left, onRoll);
    roll_.label->object.SetAt({0, 18});
    for (int i = 0; i < rollsPerTurn; ++i) {
        // The middle dot sits at 0 and the others 42 to either side, which fits three rolls per
        // turn.
        auto& dot = roll_.face->object.Add("Chance", {.at = {42.f * float(i - 1), -44}, .size = {24, 24}});
        chances_[i] = {dot.With<Shape>(Palette::white, 12.f), AddSparks(dot, {}, 0.35f)};
    }

    extraRoll_ = AddPill("ExtraRollButton", "Extra roll", left, onBonusRoll);
    extraRoll_.label->style.size = 60;
    extraRoll_.label->object.SetAt({-62, 0});
    extraRoll_.label->object.SetSize({400, height});
    bonusRollButton_ =
        AddPowerButton(extraRoll_.face->object, "BonusRoll",
                       {.icon = "refresh", .radius = 50, .face = Palette::white, .ink = Palette::darkInk},
                       {.at = {212, 0}}, [this] { onBonusRoll(); });

    play_ = AddPill("PlayButton", "Play", YazyButtonAdjuster::PlayButton(), onPlay);
}

ButtonsView::Pill ButtonsView::AddPill(const char* name, const char* text, const Place& place,
                                       const std::function<void()>& onTap)
{
    auto& pill = object.Add(name, place);
    auto& face = pill.With<Shape>(Palette::quiet, height / 2, 12.f);
    // Holds a reference to the caller's member, not a copy, so a callback set after construction
    // is the one that is called. Passing a temporary here would leave the button with a dangling
    // reference.
    pill.With<WButton>([&onTap] { onTap(); }).sound = {};
    auto& label = pill.Add("Text", {.size = {320, height}});
    return {face, label.With<LocalizedRichText>(text, TextStyle{.size = 72, .weight = Weight::Bold})};
}

void ButtonsView::Pill::HandleInteraction(Tint color, Tint ink, bool canBePressed)
{
    face->tint = canBePressed ? color : Palette::quiet;
    label->tint = canBePressed ? ink : Palette::softInk.WithAlpha(0.7f);
}

void ButtonsView::UpdateButtons(const YazyGameState& state, bool hasActiveSelection, bool isBusy)
{
    UpdateBonusRollButton(state);
    HandleRollButtonsInteraction(!isBusy && state.CanRoll());
    HandleBonusRollButtonInteraction(!isBusy && !state.AllDicesSelected());
    HandlePlayButtonsInteraction(!isBusy && hasActiveSelection);
    // Must follow the colouring of the roll pill, because the dots take their tint from its label
    // and the sparks from its face.
    UpdateChances(state.turns);
    // The play button appears with the first roll of the turn. Until a box is selected it is there
    // but grey.
    AdjustButtonSizes(state.HasRolledOnTurn());
}

// While the bonus roll is on offer, its button takes the place of the roll button.
void ButtonsView::UpdateBonusRollButton(const YazyGameState& state)
{
    roll_.face->object.SetActive(!state.OffersBonusRoll());
    extraRoll_.face->object.SetActive(state.OffersBonusRoll());
    bonusRollButton_->SetNumber(state.numOfBonusRolls);
}

void ButtonsView::HandleRollButtonsInteraction(bool canBePressed)
{
    roll_.HandleInteraction(Palette::honey, Palette::darkInk, canBePressed);
}

void ButtonsView::HandleBonusRollButtonInteraction(bool canBePressed)
{
    extraRoll_.HandleInteraction(Palette::honey, Palette::darkInk, canBePressed);
    bonusRollButton_->SetInactive(!canBePressed);
}

void ButtonsView::HandlePlayButtonsInteraction(bool canBePressed)
{
    play_.HandleInteraction(Palette::leaf, Palette::white, canBePressed);
}

void ButtonsView::AdjustButtonSizes(bool isPlayButtonActive)
{
    play_.face->object.SetActive(isPlayButtonActive);
    Place place = YazyButtonAdjuster::RollButton(isPlayButtonActive);
    roll_.face->object.SetAt(place.at);
    roll_.face->object.SetSize(place.size);
}

// A dot sparkles when it comes, and when it is used up.
void ButtonsView::UpdateChances(int rollsLeft)
{
    bool isGrey = roll_.face->tint == Palette::quiet;
    for (int i = 0; i < rollsPerTurn; ++i) {
        auto& chance = chances_[i];
        bool isLeft = i < rollsLeft;
        chance.dot->tint = roll_.label->tint.WithAlpha(isLeft ? 1 : 0.35f);
        // A hidden dot keeps its old memory, so its change sparkles once it is visible again. An
        // empty memory equals neither true nor false, so after a pause each visible dot sparkles
        // once. From 3 rolls to 2, only the last dot does.
        if (!chance.dot->object.IsActive() || chance.isLeft == isLeft) continue;
        chance.isLeft = isLeft;
        chance.sparks->tint = isGrey ? Palette::honey : Palette::white;
        chance.sparks->Play();
    }
}

void ButtonsView::DisableAllChances()
{
    // Without this, a dot whose state is the same on the next turn would come back without sparks.
    for (auto& chance : chances_) chance.isLeft.reset();
}

void ButtonsView::Appear()
{
    // The check keeps the transition from starting over when the buttons are already there. The
    // namespace is needed, since the member's own name hides the free function.
    if (!object.IsActiveSelf()) lumidor::Appear(object);
}

void ButtonsView::Disappear()
{
    DisableAllChances();
    lumidor::Disappear(object);
}

void ButtonsView::Hide()
{
    // The dots forget here too, so that the next appearance looks the same however the buttons
    // went away.
    DisableAllChances();
    object.SetActive(false);
}

}  // namespace lumidor::five_dice
