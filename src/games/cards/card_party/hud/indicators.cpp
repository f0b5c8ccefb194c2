/*
 * Turns a marker to the player on turn and shows a ring of arrows for the direction of play. The
 * marker hangs off centre on an object that is rotated as a whole, so seats become angles and a
 * move becomes a signed number of degrees added to the old seat's angle. The arrows are two
 * groups, one mirrored; showing one fades the other out and switches it off by a routine.
 */
#include "games/cards/card_party/hud/indicators.h"

#include "foundation/scene_util.h"
#include "games/cards/card_party/core/saved_game.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"

namespace lumidor::card_party {
namespace {

constexpr float markerRadius = 328, arrowRadius = 270;

SceneObject& AddArrows(SceneObject& parent, std::string name, float mirror)
{
    auto& group = parent.Add(std::move(name), {.active = false});
    for (float turn : {0.f, 180.f}) {
        auto& side = group.Add("Side", {.turn = turn});
        // A mirror of -1 flips the arc top to bottom, which makes the same picture point the other
        // way round.
        side.SetScale({1, mirror, 1});
        auto& arrow = side.Add("Arrow", {.at = {-arrowRadius, 0}, .size = {100, 360}});
        arrow.With<Image>("party/arc");
        arrow.With<WTransition>(Looks::Fade(0.25f)).onEnable = true;
    }
    return group;
}

}  // namespace

// --- the turn marker ----------------------------------------------------------------------------------

CardPartyPlayerTurnIndicator::CardPartyPlayerTurnIndicator()
    : transition_(object.With<WTransition>(Looks::Fade()))
{
    object.Add("Marker", {.at = {0, markerRadius}, .size = {80, 51}})
        .With<Image>("party/marker", Palette::honey);
}

void CardPartyPlayerTurnIndicator::FirstTurnShowAt(CpPlayerId player, CpPlayDirection direction)
{
    ShowAt(player);
    // A full turn ends at the same seat: clockwise from 180 it runs to -180.
    TurnBy(360 * RotationDirectionFor(direction));
}

void CardPartyPlayerTurnIndicator::MoveTo(CpPlayerId player, CpPlayDirection direction)
{
    // TurnBy starts from currentPlayer_, so the new player is stored only afterwards.
    TurnBy(DeltaRotationFor(currentPlayer_, player, direction));
    currentPlayer_ = player;
}

void CardPartyPlayerTurnIndicator::ShowAt(CpPlayerId player)
{
    GameTween::Cancel(TweenId);
    currentPlayer_ = player;
    object.SetTurn(RotationFor(player));
    // Does not play the entry again for a marker that is already up.
    if (!object.IsActiveSelf() || transition_.isDisappearing) transition_.Appear();
}

void CardPartyPlayerTurnIndicator::Hide()
{
    GameTween::Cancel(TweenId);
    transition_.Disappear();
}

// Not a rotation tween, which would take the shorter way.
void CardPartyPlayerTurnIndicator::TurnBy(float degrees)
{
    GameTween::Cancel(TweenId);
    // Taken from the seat and not from the object's present angle, so after a turn cut short the
    // next one starts at the seat it was heading for.
    float from = RotationFor(currentPlayer_);
    GameTween::Value(*this, from, from + degrees, moveDuration_)
        .SetCurve(moveCurve_)
        .SetId(TweenId)
        .SetOnUpdate([this](float angle) { object.SetTurn(angle); });
}

float CardPartyPlayerTurnIndicator::RotationFor(CpPlayerId player)
{
    // Seats 0, 1 and 2 give 180, 90 and 0; any other index gives 270.
    return player.Index >= 0 && player.Index <= 2 ? 180 - 90 * player.Index : 270;
}

float CardPartyPlayerTurnIndicator::DeltaRotationFor(CpPlayerId from, CpPlayerId to,
                                                     CpPlayDirection direction)
{
    auto isSeat = [](CpPlayerId id) { return id.Index >= 0 && id.Index < numSeats; };
    // Unknown seats or directions turn nothing.
    if (!isSeat(from) || !isSeat(to) || direction > CpPlayDirection::CounterClockwise) return 0;
    // Adding numSeats keeps the remainder from going negative. With four seats, clockwise from 3
    // to 0 gives (-3 + 4) % 4 = 1 and so -90, from 270 to 180; counter-clockwise from 0 to 1 gives
    // 3 and so 270.
    int way = RotationDirectionFor(direction),
        seatsPassed = (way * (from.Index - to.Index) + numSeats) % numSeats;
    return 90 * way * seatsPassed;
}

int CardPartyPlayerTurnIndicator::RotationDirectionFor(CpPlayDirection direction)
{
    return direction == CpPlayDirection::CounterClockwise ? 1 : -1;
}

// --- the arrows ---------------------------------------------------------------------------------------

CardPartyPlayDirectionIndicator::CardPartyPlayDirectionIndicator()
    : cwGroup_(AddArrows(object, "Clockwise", 1)),
      ccwGroup_(AddArrows(object, "CounterClockwise", -1)),
      cwSubTransitions_(cwGroup_.FindAll<WTransition>()),
      ccwSubTransitions_(ccwGroup_.FindAll<WTransition>())
{}

void CardPartyPlayDirectionIndicator::ShowDirection(CpPlayDirection direction)
{
    StopAllRoutines();  // one of them may be about to switch this group off
    bool isClockwise = direction == CpPlayDirection::Clockwise;
    (isClockwise ? cwGroup_ : ccwGroup_).SetActive(true);
    // Arrows already up are left alone, so showing the same direction again does not restart them.
    for (auto* arrow : isClockwise ? cwSubTransitions_ : ccwSubTransitions_)
        if (!arrow->object.IsActiveSelf() || arrow->isDisappearing) arrow->Appear();
    HideGroup(isClockwise ? ccwGroup_ : cwGroup_, isClockwise ? ccwSubTransitions_ : cwSubTransitions_);
}

void CardPartyPlayDirectionIndicator::HideGroup(SceneObject& group,
                                                const std::vector<WTransition*>& subTransitions)
{
    if (!group.IsActiveSelf()) return;
    float seconds = 0;
    for (auto* arrow : subTransitions) {
        arrow->Disappear();
        seconds = std::max(seconds, arrow->exitAnimation.TotalAnimationTime());
    }
    // The group goes off only when its slowest arrow has faded; ShowDirection stops this if the
    // direction turns back first.
    DoAfterDelay(
        *this, seconds, [&group] { group.SetActive(false); }, true);
}

void CardPartyPlayDirectionIndicator::Hide()
{
    cwGroup_.SetActive(false);
    ccwGroup_.SetActive(false);
}

}  // namespace lumidor::card_party
