/*
 * Turns one finger's touch or an arrow key into a step along one axis. GetSwipe fetches the touch
 * from the drag manager and passes it to Judge, which looks for a swipe first and for a tap only
 * when there is none. Both work on `movement`, which Begin resets at each press and Judge extends
 * to the current position. Swipes and taps also feed a running ratio, and through it the player's
 * recent habits shift the limits for the next gesture.
 */
#include "ui/touch/swipe_detector.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "foundation/log/log.h"
#include "foundation/text/text_forms.h"
#include "platform/base/clock.h"
#include "platform/draw/screen.h"

namespace lumidor {

namespace {

constexpr Vec2i none{};
constexpr float shorterSide = 1242;
constexpr float swipeDistanceThreshold = 40;

constexpr std::pair<Key, Vec2i> arrowKeys[] = {
    {Key::Left, {-1, 0}}, {Key::Right, {1, 0}}, {Key::Up, {0, 1}}, {Key::Down, {0, -1}}};

// The more slanted a swipe is, the further it has to go.
constexpr struct {
    // With a threshold of 50, a first swipe with a ratio of 2.5 has to go more than 50, while one
    // with 1.5 first fits the tier of 1.45 and has to go more than 66.
    float first, later;  // times the threshold: the first swipe of a touch, and further ones
    float ratio;         // way along the direction to way across it: more than this
} tiers[] = {
    {1, 1, 2.3f},           {1.07f, 1.089f, 2.1f}, {1.14f, 1.173f, 1.85f}, {1.24f, 1.293f, 1.6f},
    {1.32f, 1.389f, 1.45f}, {1.47f, 1.569f, 1.4f}, {1.7f, 1.845f, 1.35f},
};

// A player who has only swiped lately doesn't mean a tap near the last swipe: the finger just touched down
// there.
constexpr struct {
    float ratio, distance;  // more swipes than this, and nearer than that
} strayTaps[] = {
    {0.88f, 80}, {0.9f, 90}, {0.92f, 100}, {0.94f, 110}, {0.955f, 120}, {0.97f, 130}, {0.98f, 140},
};

Vec2i LeftOrRight(float x)
{
    return {x < 0 ? -1 : 1, 0};
}
Vec2i DownOrUp(float y)
{
    return {0, y < 0 ? -1 : 1};
}

// A way exactly along the axis gets a ratio that passes every tier. A finger that hasn't moved
// gets it on both axes, so only the distance keeps it from being a swipe.
float Ratio(float along, float across)
{
    return across == 0 ? 10'000 : std::abs(along / across);
}

// Makes the shorter side 1242 units long, so that distances mean the same at every resolution: a
// screen 828 pixels wide gives 1.5.
float VirtualScale()
{
    return shorterSide / std::min(Screen::Size().x, Screen::Size().y);
}

void CheckBounds(Vec2 touch, Vec2 position)
{
    float ratio = VirtualScale();
    auto check = [&](const char* axis, const char* side, float inside, float length) {
        if (inside <= length * ratio) return;
        Log::Warning(
            Format("{0} out of bounds!? t.pos:{1}, ti.pos:{2}, screen{3}:{4}, virtualScreen{3}:{5}, "
                   "ratio:{6}",
                   axis, AsString(touch), AsString(position), side, length, length * ratio, ratio));
    };
    check("x", "W", position.x, Screen::Size().x);
    check("y", "H", position.y, Screen::Size().y);
}

}  // namespace

SwipeDetector::SwipeDetector()
{
    // Starts the average at 0.5, so that neither swipes nor taps are favoured before the player
    // has made any.
    for (int i = 0; i < 16; ++i) recentSwipeRatio.Add(0.5f);
}

Vec2i SwipeDetector::GetSwipe(AllowedPlanes allowedPlanes, bool lowerThreshold, Direction incThreshForDir1,
                              Direction incThreshForDir2, const std::function<void()>& onDiagonalSwipe)
{
    Touch touch;
    // Taken from the queue even when the touch yields a direction too; that one then wins and the
    // arrow is dropped.
    Vec2i arrow = TakeArrow();
    if (!dragManager.GetTouch(touch)) return arrow;
    Vec2 position = touch.position * VirtualScale();
    if (touch.phase == TouchPhase::Began) {
        CheckBounds(touch.position, position);  // not later: a mouse may be pulled out of the window
        Begin(position);
    }
    Vec2i direction =
        Judge(touch.phase, position, {allowedPlanes, lowerThreshold, incThreshForDir1, incThreshForDir2});
    // Counted after Judge, which therefore sees only the number of earlier swipes in this touch.
    if (direction != none)
        ++alreadySwipedN;
    else if (touch.phase == TouchPhase::Ended && onDiagonalSwipe && IsDiagonal())
        onDiagonalSwipe();
    return direction != none ? direction : arrow;
}

void SwipeDetector::EndAnyDrag()
{
    dragManager.EndAnyDrag();
    arrows.clear();
}

void SwipeDetector::KeepLatestArrow()
{
    dragManager.EndAnyDrag();
    // Collected first, so that a key pressed in this very frame is the one that stays.
    CollectArrows();
    if (arrows.size() > 1) arrows = {arrows.back()};
}

void SwipeDetector::CollectArrows()
{
    for (Key pressed : Input::PressedKeys())
        for (auto [key, direction] : arrowKeys)
            if (key == pressed) arrows.push_back(arrowsTurnPages ? -direction : direction);
}

// Hands out one arrow per call, so several keys pressed in one frame are answered in successive
// calls.
Vec2i SwipeDetector::TakeArrow()
{
    CollectArrows();
    if (arrows.empty()) return none;
    Vec2i first = arrows.front();
    arrows.erase(arrows.begin());
    return first;
}

void SwipeDetector::Begin(Vec2 position)
{
    // Saved before it is overwritten, because IsStrayTap measures a tap against the touch before
    // it.
    previous = movement;
    movement.from = movement.to = {position, Clock::Real()};
    alreadySwipedN = 0;
    touchPositions.clear();
}

Vec2i SwipeDetector::Judge(TouchPhase phase, Vec2 position, const Request& request)
{
    // A pure tap is answered at the press, when Begin has just set both ends of the movement to
    // the same place.
    if (swipeType == SwipeType::Tap) return phase == TouchPhase::Began ? CheckTap(request.planes) : none;
    bool isFingerDown = phase == TouchPhase::Moved;
    if (isFingerDown ? detectSwipeOnlyAfterRelease : phase != TouchPhase::Ended) return none;

    movement.to = {position, Clock::Real()};
    if (Vec2i swipe = FindSwipe(request, isFingerDown); swipe != none) {
        recentSwipeRatio.Add(1);
        // The way already used must not count again towards the next swipe of the same touch.
        touchPositions.clear();
        prevPrevSwipeTime = std::exchange(previousSwipeTime, movement.to.time);
        return swipe;
    }
    if (isFingerDown || (alreadySwipedN && !requireFingerUpBetweenSwipes)) return none;
    Vec2i tap = CheckTap(request.planes);
    if (tap == none) return none;
    // Asked before the tap is added, so that it doesn't lower the ratio it is measured by. A stray
    // tap is added too, so a player who goes on tapping brings the ratio down until taps are
    // accepted again.
    bool isStray = IsStrayTap(tap, request);
    recentSwipeRatio.Add(0);
    return isStray ? none : tap;
}

Vec2i SwipeDetector::FindSwipe(const Request& request, bool isFingerDown)
{
    if (!requireFingerUpBetweenSwipes) {
        // It may have begun anywhere on the way, the shortest first.
        for (auto start = touchPositions.rbegin(); start != touchPositions.rend(); ++start) {
            Movement since{*start, movement.to};
            // The positions before this one are older still, so none of them can be in time.
            if (since.Seconds() > swipeTimeThreshold) break;
            Vec2i swipe = CheckSwipe(since, request, isFingerDown);
            if (swipe == none) continue;
            movement = since;
            return swipe;
        }
        // Added after the search, so that a position is never compared with itself.
        touchPositions.push_back(movement.to);
    }
    // The start of the touch isn't in touchPositions and is tried here, but only for the first
    // swipe: later, the way from there would include the one already reported.
    return alreadySwipedN ? none : CheckSwipe(movement, request, isFingerDown);
}

// The parameter hides the member of the same name, which QuickRepetition reads. That works because
// both end at the same point, which Judge has to set beforehand.
Vec2i SwipeDetector::CheckSwipe(const Movement& movement, const Request& request, bool isFingerDown) const
{
    if (movement.Seconds() > swipeTimeThreshold) return none;
    Vec2 way = movement.Way();
    float alongX = Ratio(way.x, way.y), alongY = Ratio(way.y, way.x);
    float threshold = SwipeDistance(request, isFingerDown);
    if ((alongX > 1.1f && request.Raises(LeftOrRight(way.x))) ||
        (alongY > 1.1f && request.Raises(DownOrUp(way.y))))
        threshold *= 1.36f;

    auto isSwipe = [&](float distance, float ratio) {
        // Further swipes have to be a little straighter: a ratio of 1.65 counts as about 1.59,
        // misses the tier of 1.6 and falls to the one of 1.45.
        if (alreadySwipedN && ratio > 1) ratio = (ratio - 1) * 0.95f + 0.975f;
        return std::any_of(std::begin(tiers), std::end(tiers), [&](auto& tier) {
            float least = threshold * (alreadySwipedN ? tier.later : tier.first);
            return std::abs(distance) > least && ratio > tier.ratio;
        });
    };
    if (isSwipe(way.x, alongX)) return LeftOrRight(way.x);
    if (isSwipe(way.y, alongY)) return DownOrUp(way.y);
    return none;
}

float SwipeDetector::SwipeDistance(const Request& request, bool isFingerDown) const
{
    // With as many swipes as taps lately, SwipeOrTap makes 41.6 into 45.76. A further swipe of the
    // touch needs 57.2, and a lowered threshold brings that to about 38.3.
    float distance = swipeDistanceThreshold * 1.04f;
    if (swipeType == SwipeType::SwipeOrTap) distance *= (1 - recentSwipeRatio.Average()) * 0.2f + 1;
    if (alreadySwipedN) distance *= 1.25f;
    if (isFingerDown && beforeFingerUpIncreaseThresholdIfAllowing)
        distance *= increaseThresholdAsNotTouchUpAmount;
    if (request.lowerThreshold) distance *= 0.67f;
    return distance * QuickRepetition();
}

// The factor on the distance for a swipe that closely follows others, since the hand is still moving.
float SwipeDetector::QuickRepetition() const
{
    // A swipe 0.07 s after the last one needs 1.24 times the way. If two came before it in this
    // touch, the earlier 0.3 s ago, the factors 1.459 and 1.31 join in and make it about 2.37.
    if (!previousSwipeTime) return 1;
    float factor = 1, since = float(movement.to.time - *previousSwipeTime);
    if (prevPrevSwipeTime && alreadySwipedN > 1) {
        float sinceTwo = float(movement.to.time - *prevPrevSwipeTime);
        if (sinceTwo < 0.5f && since < 0.25f) factor *= (0.25f - since) * 2.55f + 1;
        if (sinceTwo < 0.3333f && since < 0.17f) factor *= (0.17f - since) * 2.9f + 1.02f;
    }
    if (since < 0.17f) factor *= (0.17f - since) * 2.4f + 1;
    return factor;
}

// A way of (30, 28) is diagonal with ratios of 1.07 and 0.93, one of (30, 20) isn't with 1.5. A
// finger that stayed put isn't either, as Ratio then gives 10,000.
bool SwipeDetector::IsDiagonal() const
{
    Vec2 way = movement.Way();
    return !alreadySwipedN && movement.Seconds() <= swipeTimeThreshold && Ratio(way.x, way.y) < 1.2f &&
           Ratio(way.y, way.x) < 1.2f;
}

Vec2i SwipeDetector::CheckTap(AllowedPlanes planes) const
{
    if (swipeType == SwipeType::Swipe) return none;
    if (previousSwipeTime && movement.to.time - *previousSwipeTime < 0.15) return none;
    if (swipeType == SwipeType::SwipeOrTap) {
        // The more the player taps, the more generous the limits: 36 units and 0.25 s after
        // nothing but swipes, 52 units and 0.4 s after nothing but taps.
        float taps = 1 - recentSwipeRatio.Average();
        float distance = swipeDistanceThreshold * (taps * 0.4f + 0.9f), seconds = 0.25f * (taps * 0.6f + 1);
        Vec2 way = movement.Way();
        if (std::abs(way.x) >= distance || std::abs(way.y) >= distance || movement.Seconds() >= seconds)
            return none;
    }
    Vec2 screen = Screen::Size() * VirtualScale();
    // The start weighs twice as much as the end, so a finger that slips from 300 to 330 counts as
    // 310.
    Vec2 fromCentre = (movement.from.pos * 2 + movement.to.pos) / 3 - screen / 2;
    if (tapControlsAlwaysLeadToChangeInDirection && planes != AllowedPlanes::Both)
        return planes == AllowedPlanes::Vertical ? DownOrUp(fromCentre.y) : LeftOrRight(fromCentre.x);

    // Shortens the longer side to the mean of both, so 1242 by 2688 counts as 1242 by 1965. A tap
    // 200 beside and 300 above the centre then has shares of 0.161 and 0.153 and goes sideways.
    auto& longer = screen.x > screen.y ? screen.x : screen.y;
    longer = (screen.x + screen.y) / 2;
    Vec2 share = fromCentre / screen;
    float x = std::abs(share.x), y = std::abs(share.y);
    if (x < 0.1f && y < 0.1f) return none;
    return x > y ? LeftOrRight(share.x) : DownOrUp(share.y);
}

bool SwipeDetector::IsStrayTap(Vec2i direction, const Request& request) const
{
    float ratio = recentSwipeRatio.Average();
    if (ratio > 0.85f && request.Raises(direction)) return true;
    // The distance runs to the middle of the touch before and counts for three quarters: a tap 100
    // away counts as 75, which is stray once the ratio is above 0.88.
    float distance = 0.75f * Distance(movement.to.pos, (previous.from.pos + previous.to.pos) / 2);
    return std::any_of(std::begin(strayTaps), std::end(strayTaps),
                       [&](auto& stray) { return ratio > stray.ratio && distance < stray.distance; });
}

}  // namespace lumidor
