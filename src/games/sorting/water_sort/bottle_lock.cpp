/*
 * Builds and animates the plates that stand for locked segments. For unlocking step by step there
 * is a plate behind the glass, lined by segment; for unlocking at once, a cover before it. Show
 * sets the state without animation and stores which kind is in use, and PlayUnlock picks its
 * animation by that, so Show has to come first. Parts vanish by fading their Group and being
 * deactivated, and Restore brings them back.
 */
#include "games/sorting/water_sort/bottle_lock.h"

#include "framework/tween/tween.h"
#include "games/sorting/shared/colors.h"
#include "games/sorting/water_sort/glass.h"
#include "games/sorting/water_sort/level.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::water_sort {
namespace {

constexpr int behindTheGlass = -1, beforeTheGlass = 1;
constexpr float iconTime = 0.35f, flashTime = 0.5f, coverFadeDelay = 1, coverFadeTime = 1;
constexpr Tint lockColor = Palette::Pair(0xDDD8CC, 0x343849),
               lockLineColor = Palette::Pair(0xCBC5B6, 0x4C526A);

SceneObject& AddPlate(SceneObject& parent, const char* name, Tint color, int order)
{
    // The pivot at the bottom middle makes the plate stand on the bottle's foot. Restore and
    // FadeAway need the Group that is added below.
    auto& plate = parent.Add(name, {.size = {Glass::width, Glass(numSegments).Height()}, .pivot = {0.5f, 0}});
    plate.With<SortingGroup>(order);
    plate.With<Group>();
    plate.With<Shape>(color, 44.f);
    return plate;
}

SceneObject& AddLockIcon(SceneObject& plate, const char* name)
{
    // In a glass of 4 segments this is 3.6 segment heights above the inner floor.
    Vec2 inTopSegment{0, Glass::wall + (numSegments - 0.4f) * Glass::segmentHeight};
    auto& icon = plate.Add(name, {.at = inTopSegment, .size = {52, 52}, .anchor = Anchors::Bottom});
    icon.With<Group>();
    icon.With<Image>("shell/lock", Palette::softInk);
    return icon;
}

// Takes back all that a fade or the icon's effect leaves behind: inactive, scaled to 1.8 and with
// an alpha of 0.
void Restore(SceneObject& part, bool shown)
{
    part.SetActive(shown);
    part.SetScale(1);
    part.Get<Group>()->alpha = 1;
}

void FadeAway(SceneObject& part, float seconds, float delay = 0)
{
    GameTween::Alpha(*part.Get<Group>(), 0, seconds).SetDelay(delay).SetOnComplete([&part] {
        part.SetActive(false);
    });
}

void PlayIconDisappearEffect(SceneObject& icon)
{
    GameTween::Scale(icon, 1.8f, iconTime).SetCurve(Ease::OutQuad);
    FadeAway(icon, iconTime);
}

}  // namespace

BottleLock::BottleLock()
{
    lockedContentSegmentsParent = AddPlate(object, "LockedSegments", lockColor, behindTheGlass);
    // From 1, as lines stand between segments and none is needed at the floor.
    for (int i = 1; i < numSegments; ++i) {
        Place place{
            .at = {0, Glass::wall + i * Glass::segmentHeight}, .size = {82, 6}, .anchor = Anchors::Bottom};
        lockedContentSegmentsParent->Add("Line", place).With<Shape>(lockLineColor, 3.f);
    }
    fill1LockIcon = AddLockIcon(*lockedContentSegmentsParent, "SegmentsLockIcon");
    lockedContent = AddPlate(object, "LockedCover", lockColor, beforeTheGlass);
    lockIcon = AddLockIcon(*lockedContent, "CoverLockIcon");
    unlockEffect = AddPlate(object, "UnlockFlash", Palette::honey, beforeTheGlass);
}

void BottleLock::Show(int numUnlocked, bool partialUnlock)
{
    partialUnlock_ = partialUnlock;
    // At most one of the two plates shows: the cover while nothing is open and unlocking goes at
    // once, the lined plate while some segments are still locked, and neither when all are open.
    bool isCovered = numUnlocked == 0 && !partialUnlock;
    SetShowingPartialUnlock(numUnlocked < numSegments && !isCovered);
    Restore(*fill1LockIcon, numUnlocked == 0);
    Restore(*lockedContent, isCovered);
    Restore(*lockIcon, true);
    unlockEffect->SetActive(false);
}

void BottleLock::PlayUnlock(int numUnlocked)
{
    SetShowingPartialUnlock(numUnlocked < numSegments);
    if (partialUnlock_) {
        // Only the newest segment flashes: with 3 open, the one from 2 to 3.
        Flash(numUnlocked - 1, numUnlocked);
        if (numUnlocked == 1) PlayIconDisappearEffect(*fill1LockIcon);
    } else {
        Flash(0, numSegments);
        PlayIconDisappearEffect(*lockIcon);
        // The icon is gone after 0.35 seconds; the cover stays for a second and then fades.
        FadeAway(*lockedContent, coverFadeTime, coverFadeDelay);
    }
}

void BottleLock::Flash(int firstSegment, int endSegment)
{
    float bottom = float(firstSegment) * Glass::segmentHeight;
    GameTween::Cancel(unlockEffect);
    unlockEffect->SetAt({0, bottom});
    // Up to the top of a glass of `endSegment` segments, so the flash also covers what that glass
    // has above its last segment.
    unlockEffect->SetSize({Glass::width, Glass(endSegment).Height() - bottom});
    Restore(*unlockEffect, true);
    FadeAway(*unlockEffect, flashTime);
}

}  // namespace lumidor::water_sort
