/*
 * Builds a name plate with a skip sign at a given spot, fills or hides it by the player's name,
 * and recolours plate and text when the turn comes or goes.
 */
#include "games/cards/card_party/hud/player_frame.h"

#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::card_party {
namespace {

constexpr Vec2 plateSize{148, 72};
constexpr Tint plateColor = Palette::Pair(0xFFFFFF, 0x383C50);

}  // namespace

CardPartyPlayerFrame::CardPartyPlayerFrame(Vec2 iconAt)
    : plate_(object.Add("Plate", {.size = plateSize}).With<Shape>(plateColor, plateSize.y / 2, 6.f)),
      playerNameText_(object.Add("Name", {.size = plateSize - Vec2{20, 0}})
                          .With<LocalizedRichText>("", TextStyle{.size = 40, .weight = Weight::Bold})),
      iconLocator_(object.Add("Icon", {.at = iconAt})),
      skipFlash_(iconLocator_.Add("SkipFlash", {.size = {150, 150}, .active = false}).With<CardPartyFlash>())
{
    // Flash tints whatever is set here to go with its disc.
    skipFlash_.sign = skipFlash_.object.Add("Sign", {.size = {120, 120}}).With<Image>("party/skip");
}

void CardPartyPlayerFrame::Init(const std::string& name)
{
    // YOU is the marker for the person's seat and is replaced by a localised text.
    if (name == "YOU")
        playerNameText_.Set(localizedYou_);
    else
        playerNameText_.SetText(name);
    // An empty name means an unused plate; CardPartyHudController::OnStart clears all frames this
    // way.
    plate_.object.SetActive(!name.empty());
    skipFlash_.object.SetActive(false);
}

void CardPartyPlayerFrame::ShowOnTurn(bool isOnTurn)
{
    constexpr float seconds = 0.2f;
    GameTween::Color(plate_, isOnTurn ? Palette::honey : plateColor, seconds);
    GameTween::Color(playerNameText_, isOnTurn ? Palette::darkInk : Palette::ink, seconds);
}

}  // namespace lumidor::card_party
