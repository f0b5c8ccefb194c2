// The arithmetic of a flick: which disc a touch means, how hard it flies, and how far the view widens.
#pragma once
#include <optional>

#include "games/arcade/disc_soccer/pitch.h"

namespace lumidor::disc_soccer {

constexpr float distanceIgnore = 1.15f;  // a drag no longer than this shoots nothing
constexpr float maxDragDistance = 4.2f, maxFrontLength = 5;
constexpr float originalCameraSize = 960 * pixel;

// The nearest disc within reach, unless another one is about as near.
std::optional<int> PickDisc(std::span<const Vec2> discs, Vec2 touch);

// Where a finger counts as being. At first it is forgiven half of what it missed the disc's centre by.
Vec2 DragPoint(Vec2 finger, Vec2 fingerStart, Vec2 disc, float distanceDragged);

float ThrowShare(float dragLength);  // of the greatest force; 0 for no shot

float CalculateDistanceToScreenEdge(Vec2 point, Vec2 screen);  // as a share of the screen's mean side
// The view widens with the drag, and much more where the finger runs out of screen.
float CameraSize(float dragLength, float distanceToEdge, float zoomMax);

}  // namespace lumidor::disc_soccer
