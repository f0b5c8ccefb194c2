/*
 * Shows one memory card and moves it by tweens. The card remembers its place on the table when it
 * is built, is then moved out, and flies back to that place in JoinTable. Flips are drawn by
 * ShowFlip from a single share between 0 and 1, and PutBack uses the same method to jump to the
 * end state. Two flags, for the side shown and for a running flip, decide whether the card can be
 * turned.
 */
#include "games/arcade/card_pairs/card_view.h"

#include "framework/tween/tween.h"
#include "gameframework/widgets/pieces.h"
#include "games/arcade/card_pairs/table.h"
#include "platform/base/palette.h"
#include "platform/draw/screen.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::card_pairs {
namespace {

constexpr float cardFlipScale = 1.2f, scaleAfterMatch = 1.5f;
constexpr float corner = 30, liftDistance = 20, beyondScreen = 1800;
constexpr Vec2 shadowOffset{0, -10}, shadowOffsetAtFlipLimit{14, -36};
const Ease &cardEnterCurve = Ease::OutCubic, &curveToGoMiddle = Ease::OutCubic,
           &curveToLeaveScreen = Ease::InCubic;
// A pair meets at the first two, and leaves towards its winner.
constexpr Vec2 leftPoint{-180, 0}, rightPoint{180, 0};
constexpr Vec2 redLeavePoint{0, -beyondScreen}, blueLeavePoint{0, beyondScreen};

enum Order { Lying, Lifted, Leaving };

Vec2 AnyDirection()
{
    return Vec2{1, 0}.Rotated(Random::Effects().Float(0, 360));
}

// In a window that is wider than the screen, a card from the side would be cut off at the screen's edge:
// there all come from above and below.
Vec2 AnyPlaceBeyondScreen()
{
    Vec2 place = AnyDirection() * beyondScreen;
    if (Screen::Offset().x <= 0) return place;
    float outerColumn = 1.5f * MemoryCard::pitch.x;
    // The limit is 1.5 * 248 = 372, so a place of {1559, 900} becomes {372, 1800}: the full
    // distance now lies in y alone.
    return {std::clamp(place.x, -outerColumn, outerColumn), std::copysign(beyondScreen, place.y)};
}

}  // namespace

// The object must already stand at its place on the table here, because originalPosition_ is read
// once and is the goal of the deal and the base of each flip.
MemoryCard::MemoryCard(int picture)
    : originalPosition_(object.At().xy()),
      sortingGroup_(object.With<SortingGroup>()),
      shadow_(object.Add("Shadow", {.at = shadowOffset, .size = size})),
      front_(object.Add("Front", {.size = size, .active = false})),
      back_(object.Add("Back", {.size = size}))
{
    object.tag = "FaceDown";
    shadow_.With<Shape>(Color{0, 0, 0, 0.16f}, corner);
    front_.With<Shape>(Palette::white, corner);
    front_.Add("Picture", {.size = {200, 200}})
        .With<Image>(std::string("card_pairs/") + pictureNames[picture]);
    DrawAsCardBack(back_, Palette::plum);
}

void MemoryCard::OnPointerDown(const PointerEvent&)
{
    if (onTap) onTap();
}

void MemoryCard::MoveOut(bool toMiddle)
{
    object.SetAt(toMiddle ? Vec2{} : AnyPlaceBeyondScreen());
}

void MemoryCard::JoinTable(float angle)
{
    GameTween::Move(object, originalPosition_, cardTripTime).SetLocalCoordinate().SetCurve(cardEnterCurve);
    GameTween::RotateZ(object, angle, cardTripTime);
    // The shadow is a child and turns with the card, so its offset is turned the other way. At 180
    // degrees {0, -10} becomes {0, 10} within the card, which still falls downwards on the table.
    shadow_.SetAt(shadowOffset.Rotated(-angle));
    if (angle > 90) back_.SetTurn(180);  // its darker edge stays below
}

void MemoryCard::Flip(bool faceUp)
{
    // Keeps CanBeTurned false until the tween completes, as turnedBack_ itself changes only
    // halfway through.
    animating_ = true;
    object.tag = faceUp ? "FaceUp" : "FaceDown";
    sortingGroup_.order = Lifted;
    // Chosen once for the whole flip, so that the card returns along the line on which it rose.
    Vec2 lift = AnyDirection() * liftDistance;
    GameTween::Value(object, 0.f, 1.f, cardFlipTime)
        .SetCurve(Ease::Linear)
        .SetOnUpdate([this, faceUp, lift](float share) { ShowFlip(faceUp, lift, share); })
        .SetOnComplete([this] {
            animating_ = false;
            sortingGroup_.order = Lying;
        });
}

// The card is highest, and seen from its edge, in the middle of the flip.
void MemoryCard::ShowFlip(bool faceUp, Vec2 lift, float share)
{
    // Rises from 0 to 1 and falls again: a share of 0.25 gives height 0.5 and scale 1.1, 0.5 gives
    // 1 and 1.2, and 0.75 is like 0.25.
    float height = 1 - std::abs(2 * share - 1);
    // At 0.5 the cosine below makes the sides as thin as a line, so the exchange of front and back
    // isn't seen.
    if (share >= 0.5f) SetFaceUp(faceUp);
    object.SetAt(originalPosition_ + lift * height);
    object.SetScale(Lerp(1, cardFlipScale, height));
    shadow_.SetAt(Lerp(shadowOffset, shadowOffsetAtFlipLimit, height).Rotated(-object.Turn()));
    for (auto* side : {&shadow_, &front_, &back_}) side->SetScale(Vec3{std::abs(std::cos(share * pi)), 1, 1});
}

void MemoryCard::SetFaceUp(bool faceUp)
{
    turnedBack_ = !faceUp;
    front_.SetActive(faceUp);
    back_.SetActive(!faceUp);
}

void MemoryCard::LeaveTable(bool left, Player winner)
{
    bool isRed = winner == Player::RED;
    Vec2 meetingPoint = left ? leftPoint : rightPoint, leavePoint = isRed ? redLeavePoint : blueLeavePoint;
    sortingGroup_.order = Leaving;
    GameTween::Scale(object, scaleAfterMatch, timeToGoMiddle).SetCurve(curveToGoMiddle);
    // The picture ends upright for the winner's end of the screen: 0 degrees for red, who is at
    // negative y, and 180 for blue.
    GameTween::RotateZ(object, isRed ? 0 : 180, timeToGoMiddle).SetCurve(curveToGoMiddle);
    GameTween::Move(object, meetingPoint, timeToGoMiddle).SetLocalCoordinate().SetCurve(curveToGoMiddle);
    // The delay equals the length of the first move, so the two follow each other and the card is
    // switched off after 0.45 + 0.45 = 0.9 seconds.
    GameTween::Move(object, leavePoint, timeToLeaveScreen)
        .SetLocalCoordinate()
        .SetDelay(timeToGoMiddle)
        .SetCurve(curveToLeaveScreen)
        .SetOnComplete([this] { object.SetActive(false); });
}

void MemoryCard::PutBack()
{
    // Comes first, so that no running tween moves the card again after it has been put back.
    GameTween::Cancel(object);
    animating_ = false;
    // A share of 1 is the end of a flip: height 0, scale 1, full width and the original place.
    ShowFlip(false, {}, 1);
}

}  // namespace lumidor::card_pairs
