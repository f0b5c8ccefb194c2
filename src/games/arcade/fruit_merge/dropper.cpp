/*
 * Takes fruits from creation through the preview row to the waiting place, and then hands them to
 * the pile. The game logic changes hands at once, while tweens let the pictures catch up, so
 * lineXPos_ holds where the waiting fruit belongs even when it is still on its way. A new game or
 * a restored position must come first, since the other steps rely on a current fruit and a filled
 * row.
 */
#include "games/arcade/fruit_merge/dropper.h"

#include "framework/tween/tween.h"
#include "games/arcade/fruit_merge/jar.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float previewToDropPointMoveTime = 0.5f, showMovingToDropPointFrom = 0.5f;
constexpr float newPreviewFruitDelay = 0.1f, newPreviewFruitScaleInTime = 0.15f;
constexpr float shufflePreviewFruitDelay = 0.3f, shuffleTime = 0.2f;
constexpr float verticalDottedLineEndY = jar::bottomY;

// Shrinks big kinds more than small ones: index 0 gets 0.8, and index 2 gets 0.8 * 0.93 * 0.93,
// about 0.69.
float PreviewScale(const Fruit& fruit)
{
    return 0.8f * std::pow(0.93f, float(fruit.index));
}

}  // namespace

Dropper::Dropper(Pile& pile)
    : pile_(pile), verticalDottedLine_(object.Add("Guide").With<VerticalDottedLine>())
{}

// Leaves currentFruit_ unreset, so the caller has to put a new fruit there straight away, as
// InitNewGame and Restore do.
void Dropper::ClearObjects()
{
    if (currentFruit_) pile_.DestroyFruit(*currentFruit_);
    for (auto& fruit : std::exchange(nextPreviewFruits_, {})) pile_.DestroyFruit(*fruit);
    GameTween::CompleteBelow(verticalDottedLine_);
}

void Dropper::InitNewGame()
{
    ClearObjects();
    pile_.Restore({}, {});
    currentFruit_ = pile_.CreateRandomFruit({});
    SetDropFruitPos(0);
    CreateNextPreviewFruit();
}

void Dropper::Restore(const Position& position)
{
    ClearObjects();
    pile_.Restore(position.pile, position.allBalls);
    currentFruit_ = pile_.CreateFruit(position.currentFruit);
    SetDropFruitPos(position.lastDropFruitXPos);
    for (auto& record : position.nextPreviewFruits) {
        auto& fruit = pile_.CreateFruit(record);
        // The fruit isn't in the list yet, so the list's size is its own slot number.
        fruit.object.SetAt(Slot(int(nextPreviewFruits_.size())));
        fruit.picture.SetScale(PreviewScale(fruit));
        nextPreviewFruits_.push_back(fruit);
    }
}

Position Dropper::Capture() const
{
    // Saves lineXPos_ and not the fruit's own x, which may be halfway through a tween.
    Position position{.currentFruit = currentFruit_->Record(), .pile = pile_, .lastDropFruitXPos = lineXPos_};
    for (auto& fruit : nextPreviewFruits_) position.nextPreviewFruits.push_back(fruit->Record());
    for (auto& fruit : pile_.allBalls) position.allBalls.push_back(fruit->Record());
    return position;
}

Vec2 Dropper::Slot(int index) const
{
    // Centres the row on x 0: three fruits stand at -1, 0 and 1 spacings, two at -0.5 and 0.5.
    return {(index - (pile_.settings.numPreviewFruits - 1) / 2.f) * jar::previewFruitSpacing, jar::previewY};
}

// The limits depend on the current fruit's extents, so ask only after currentFruit_ has been
// replaced.
Vec2 Dropper::DropPoint(float x) const
{
    return currentFruit_->ClampedPos({x, pile_.settings.InitialFruitPosY()});
}

void Dropper::SetDropFruitPos(float touchXPos)
{
    // A move still under way would pull the fruit off the position set next.
    currentFruit_->StopTweens();
    currentFruit_->object.SetAt(DropPoint(touchXPos));
    // Takes the clamped x, so the line stays under the fruit when the touch is beyond the wall.
    lineXPos_ = currentFruit_->Pos().x;
}

void Dropper::DropFruit(float touchXPos)
{
    pile_.Drop(*currentFruit_);
    // Needs at least one preview fruit, so numPreviewFruits must not be below 1.
    currentFruit_ = nextPreviewFruits_.front();
    nextPreviewFruits_.erase(nextPreviewFruits_.begin());
    CreateNextPreviewFruit();
    BringForward(pile_.settings.recenterAfterEachDrop ? 0 : touchXPos);
    ++pile_.numMoves;
}

void Dropper::CreateNextPreviewFruit()
{
    // Adds one fruit after a drop, but the whole row in a new game.
    while (std::ssize(nextPreviewFruits_) < pile_.settings.numPreviewFruits) {
        auto& fruit = pile_.CreateRandomFruit({0, jar::previewY});
        fruit.picture.SetScale(PreviewScale(fruit));
        nextPreviewFruits_.push_back(fruit);
    }
    int last = int(nextPreviewFruits_.size()) - 1;
    // The older fruits slide one slot along after 0.3 seconds, when the newest, which grows from
    // 0.1 to 0.25, is already in place.
    for (int i = 0; i < last; ++i)
        GameTween::Move(nextPreviewFruits_[i], Slot(i), shuffleTime).SetDelay(shufflePreviewFruitDelay);
    auto& newest = *nextPreviewFruits_[last];
    newest.object.SetAt(Slot(last));
    newest.picture.SetScale(0.f);
    GameTween::Scale(newest.picture, PreviewScale(newest), newPreviewFruitScaleInTime)
        .SetDelay(newPreviewFruitDelay);
}

// Unseen for the first half of its way, so that it doesn't draw the eye from the falling fruit.
void Dropper::BringForward(float x)
{
    auto& fruit = *currentFruit_;
    // 0.25 seconds: the fade starts then and ends together with the move at 0.5.
    float unseen = previewToDropPointMoveTime * showMovingToDropPointFrom;
    fruit.StopTweens();
    fruit.SetAlpha(0);
    GameTween::Move(fruit, DropPoint(x), previewToDropPointMoveTime);
    GameTween::Scale(fruit.picture, 1.f, previewToDropPointMoveTime);
    GameTween::Alpha(fruit.picture, 1, previewToDropPointMoveTime - unseen).SetDelay(unseen);
    lineXPos_ = DropPoint(x).x;
    FadeInLine(0.25f, 0.55f);
}

// Goes after Restore, which sets the lineXPos_ it flies to.
void Dropper::FlyBack(Vec2 from, float seconds)
{
    auto& fruit = *currentFruit_;
    fruit.object.SetAt(from);
    fruit.SetAlpha(0);
    GameTween::Move(fruit, DropPoint(lineXPos_), seconds);
    GameTween::Alpha(fruit.picture, 1, seconds);
    FadeInLine(seconds);
}

void Dropper::FadeInLine(float seconds, float delay)
{
    // An earlier fade would go on writing to the same Alpha.
    GameTween::Cancel(verticalDottedLine_);
    verticalDottedLine_.Alpha = 0;
    GameTween::Value(verticalDottedLine_, 0.f, 1.f, seconds).SetDelay(delay).SetOnUpdate([this](float alpha) {
        verticalDottedLine_.Alpha = alpha;
    });
}

void Dropper::OnLateFrame()
{
    if (!currentFruit_) return;
    float startY = pile_.settings.InitialFruitPosY();
    verticalDottedLine_.DoUpdate(kinds[currentFruit_->index].dotColor, lineXPos_, startY,
                                 verticalDottedLineEndY, pile_.FruitBelow({lineXPos_, startY - 2}));
}

}  // namespace lumidor::fruit_merge
