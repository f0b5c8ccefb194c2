/*
 * Lays out the surroundings of the two boards and shows or hides them through transitions.
 * Positions derive from the boards' offsets, scaled from units to canvas pixels. Both arrays are
 * indexed by side, 0 or 1, and 1 minus the index gives the opponent.
 */
#include "games/party/naval_battle/view/game_ui.h"

#include "platform/draw/shape.h"

namespace lumidor::naval_battle {
namespace {

constexpr float panelMargin = 24, rowDistance = 56;  // from a board's outer cells

}  // namespace

Vec2 BetweenTheBoards(const BattleshipDifficultySettings& boards)
{
    return Lerp(boards.GetOffset(0), boards.GetOffset(1), 0.5f) * pixelsPerUnit;
}

BattleshipGameUI::BattleshipGameUI(const BattleshipDifficultySettings& boards)
{
    auto& separator = object.Add("Separator", {.at = BetweenTheBoards(boards), .active = false});
    for (float x : {-270.f, 270.f})
        separator.Add("Waves", {.at = {x, 0}})
            .With<Image>("naval_battle/waves", Palette::ink.WithAlpha(0.35f));
    separator_ = separator.With<WTransition>(Looks::Pop(0.35f));

    Vec2 size = boards.BoardSize * (boards.CellSize * pixelsPerUnit);
    for (int side : {0, 1}) {
        Vec2 own = boards.GetOffset(side) * pixelsPerUnit,
             target = boards.GetOffset(1 - side) * pixelsPerUnit;
        auto& panel =
            object.Add("Panel", {.at = target, .size = size + Vec2{2, 2} * panelMargin, .active = false});
        panel.With<Shape>(Palette::honey, 38.f);
        playerPanels_[side] = panel.With<WTransition>(Looks::Fade());

        // The row lies beyond its own board, away from the other. With boards at (0, -500) and (0,
        // 500), each 800 high, the first row sits 400 + 56 past its board's centre, at (0, -956).
        // The two offsets must differ, or there is no direction.
        Vec2 outwards = (own - target).Normalized() * (size.y / 2 + rowDistance);
        rows_[side] = object.Add("Fleet", {.at = own + outwards}).With<UIGameplayPlayerContainer>();
    }
}

void BattleshipGameUI::ChangePlayer(Player player)
{
    int side = GetPlayerIndex(player);
    playerPanels_[side]->Appear();
    playerPanels_[1 - side]->Disappear();
}

void BattleshipGameUI::HidePanels()
{
    for (auto panel : playerPanels_) panel->Disappear();
}

void BattleshipGameUI::SetSeparatorEnabled(bool enabled, bool animated)
{
    if (!animated)
        separator_->object.SetActive(enabled);
    else if (enabled)
        separator_->Appear();
    else
        separator_->Disappear();
}

}  // namespace lumidor::naval_battle
