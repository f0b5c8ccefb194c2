/*
 * Builds the signs for taken hearts and the queen out of stacked child objects, and chooses how a
 * player's name gets onto a label.
 */
#include "games/cards/hearts/hud/point_signs.h"

#include "games/cards/shared/card_face.h"

namespace lumidor::hearts {

void DrawAsQueen(SceneObject& object)
{
    // The parts are shares of the object's size, so that must be set beforehand: a width of 92
    // gives a disc of 84.64 and a spade of 55.2.
    Vec2 size = object.Size();
    object.Add("Rim", {.size = size}).With<Shape>(Palette::white, size.x);
    object.Add("Disc", {.size = size * 0.92f}).With<Shape>(Palette::darkInk, size.x);
    object.Add("Spade", {.size = size * 0.6f})
        .With<Image>(cards::SuitPicture(cards::Suit::SPADES), Palette::white);
}

WTransition& AddQueenFrame(SceneObject& parent, Vec2 at)
{
    auto& frame = parent.Add("QueenTaken", {.at = at, .size = queenFrameSize, .active = false});
    DrawAsQueen(frame);
    return frame.With<WTransition>(Looks::Pop());
}

WTransition& AddHeartsFrame(SceneObject& parent, Vec2 at)
{
    auto& frame = parent.Add("HeartsTaken", {.at = at, .size = heartsFrameSize, .active = false});
    frame.Add("Heart", {.at = {-26, 0}, .size = {48, 48}})
        .With<Image>(cards::SuitPicture(cards::Suit::HEARTS), Palette::coral);
    frame.Add("Count", {.at = {28, 0}, .size = {54, 52}})
        .With<Text>("", TextStyle{.size = 42, .tint = Palette::coral, .weight = Weight::Bold});
    return frame.With<WTransition>(Looks::Pop());
}

void ShowPlayerName(LocalizedRichText& label, const std::string& name)
{
    constexpr const char* playerNameLocalized = "You";
    // The match is exact, so only "YOU" in capitals takes the translated way; another name is
    // shown as it is.
    if (name == "YOU")
        label.Set(playerNameLocalized);
    else
        label.SetText(name);
}

}  // namespace lumidor::hearts
