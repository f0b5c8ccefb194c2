#include "games/party/five_dice/buttons_view.h"

#include "ui/localized_text.h"

namespace lumidor::five_dice {
namespace {

constexpr float height = 156, frameWidth = 984, rollWidth = 600, playWidth = 356;
constexpr float rollX = (rollWidth - frameWidth) / 2, playX = (frameWidth - playWidth) / 2;

}  // namespace

ButtonsView::ButtonsView()
{
    Place left{.at = {rollX, 0}, .size = {rollWidth, height}};
    roll_ = AddPill("RollButton", "Roll", left, onRoll);
    roll_.label->object.SetAt({-70, 0});
    for (int i = 0; i < rollsPerTurn; ++i)
        chances_[i] = roll_.face->object.Add("Chance", {.at = {120 + 42.f * i, 0}, .size = {28, 28}})
                          .With<Shape>(Palette::white, 14.f);

    extraRoll_ = AddPill("ExtraRollButton", "Extra roll", left, onBonusRoll);
    extraRoll_.label->style.size = 60;
    extraRoll_.label->object.SetAt({-62, 0});
    extraRoll_.label->object.SetSize({400, height});
    bonusRollButton_ = AddPowerButton(extraRoll_.face->object, "BonusRoll", {.icon = "refresh", .radius = 50},
                                      {.at = {212, 0}}, [this] { onBonusRoll(); });

    play_ = AddPill("PlayButton", "Play", {.at = {playX, 0}, .size = {playWidth, height}}, onPlay);
}

ButtonsView::Pill ButtonsView::AddPill(const char* name, const char* text, const Place& place,
                                       const std::function<void()>& onTap)
{
    auto& pill = object.Add(name, place);
    auto& face = pill.With<Shape>(Palette::quiet, height / 2, 12.f);
    pill.With<WButton>([&onTap] { onTap(); }).sound = {};
    auto& label = pill.Add("Text", {.size = {320, height}});
    return {face, label.With<LocalizedRichText>(text, TextStyle{.size = 72, .weight = Weight::Bold})};
}

void ButtonsView::Pill::Show(Tint color, bool canBePressed)
{
    face->tint = canBePressed ? color : Palette::quiet;
    label->tint = canBePressed ? Palette::white : Palette::softInk.WithAlpha(0.7f);
}

void ButtonsView::Show(const YazyGameState& state, bool hasSelection, bool isBusy)
{
    Tint color = PlayerMethods::GetColor(state.currentPlayer).Shaded(0.4f);
    bool hasPlayButton = state.HasRolledOnTurn(), canRollExtra = !isBusy && state.holds != allHeld;

    auto& roll = roll_.face->object;
    roll.SetActive(!state.OffersBonusRoll());
    roll.SetAt({hasPlayButton ? rollX : 0, 0});
    roll.SetSize({hasPlayButton ? rollWidth : frameWidth, height});
    roll_.Show(color, !isBusy && state.CanRoll());
    for (int i = 0; i < rollsPerTurn; ++i)
        chances_[i]->tint = roll_.label->tint.WithAlpha(i < state.turns ? 1 : 0.35f);

    extraRoll_.face->object.SetActive(state.OffersBonusRoll());
    extraRoll_.Show(color, canRollExtra);
    bonusRollButton_->SetInactive(!canRollExtra);
    bonusRollButton_->SetNumber(state.numOfBonusRolls);

    play_.face->object.SetActive(hasPlayButton);
    play_.Show(Palette::leaf, !isBusy && hasSelection);
}

}  // namespace lumidor::five_dice
