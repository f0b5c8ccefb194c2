// Tells in which of four directions a finger swiped, or which side of the screen it tapped.
//
//     Vec2i direction = swipeDetector.GetSwipe();   // once in every frame; {0, 0} for none
//
// An arrow key counts as a swipe in its direction.
//
// Distances are the same on every screen. The detector learns: the more the player has swiped lately, the
// more a touch must look like a tap to count as one, and swipes in quick succession have to be longer.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "framework/weighted_average.h"
#include "platform/scene/component.h"
#include "ui/touch/drag_manager.h"

namespace lumidor {

enum class SwipeType {
    Swipe,
    Tap,  // each touch at once, towards the side on which it lands
    SwipeOrTap,
};

class SwipeDetector : public Component {
public:
    enum class AllowedPlanes { Horizontal, Vertical, Both };  // what taps may mean
    using Direction = std::optional<Vec2i>;

    bool detectSwipeOnlyAfterRelease = false;
    SwipeType swipeType = SwipeType::Swipe;
    bool requireFingerUpBetweenSwipes = true;                // otherwise one touch can swipe again and again
    bool beforeFingerUpIncreaseThresholdIfAllowing = false;  // while the finger is down...
    float increaseThresholdAsNotTouchUpAmount = 1.25f;       // ...it has to go so much further
    bool tapControlsAlwaysLeadToChangeInDirection = true;    // otherwise taps in the middle mean nothing
    float swipeTimeThreshold = 0.3f;                         // seconds; slower movements are no swipes
    bool arrowsTurnPages = false;  // the right arrow pulls the next page in: a swipe to the left

    SwipeDetector();

    // `lowerThreshold` when it is urgent. The two directions, which would be bad moves, need
    // longer swipes. `onDiagonalSwipe` is called for diagonal swipes.
    Vec2i GetSwipe(AllowedPlanes allowedPlanes = AllowedPlanes::Both, bool lowerThreshold = false,
                   Direction incThreshForDir1 = {}, Direction incThreshForDir2 = {},
                   const std::function<void()>& onDiagonalSwipe = {});
    void EndAnyDrag();  // nothing more comes of the current touch
    // The same, in place of GetSwipe while a move plays. The last arrow key of that time is told afterwards.
    void KeepLatestArrow();

    void OnAppPause(bool) override { dragManager.GameIsAboutToPause(); }

private:
    // Positions are in units of which the shorter side of the screen has 1242.
    struct PosAndTime {
        Vec2 pos;
        double time = 0;
    };
    struct Movement {
        PosAndTime from, to;
        Vec2 Way() const { return to.pos - from.pos; }
        double Seconds() const { return to.time - from.time; }
    };
    struct Request {
        AllowedPlanes planes;
        bool lowerThreshold;
        Direction raised1, raised2;
        bool Raises(Vec2i direction) const { return raised1 == direction || raised2 == direction; }
    };

    void CollectArrows();
    Vec2i TakeArrow();
    void Begin(Vec2 position);
    Vec2i Judge(TouchPhase phase, Vec2 position, const Request& request);
    Vec2i FindSwipe(const Request& request, bool isFingerDown);
    Vec2i CheckSwipe(const Movement& movement, const Request& request, bool isFingerDown) const;
    float SwipeDistance(const Request& request, bool isFingerDown) const;
    float QuickRepetition() const;
    bool IsDiagonal() const;
    Vec2i CheckTap(AllowedPlanes planes) const;
    bool IsStrayTap(Vec2i direction, const Request& request) const;

    DragManager dragManager;
    std::vector<Vec2i> arrows;               // that went down together: one is told in each frame
    Movement movement, previous;             // of this touch and of the one before
    int alreadySwipedN = 0;                  // during the current touch
    std::vector<PosAndTime> touchPositions;  // where a further swipe of this touch may have started
    std::optional<double> previousSwipeTime, prevPrevSwipeTime;
    WeightedAverage recentSwipeRatio{0.82f};  // of the touches that meant something: 1 when all were swipes
};

}  // namespace lumidor
