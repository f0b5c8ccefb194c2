/*
 * Builds one cell out of stacked faces and switches its look by shrinking, showing or flashing
 * them. The constructor makes the parts that the kind of cell needs and brings a restored digit
 * straight to its solved look; later changes arrive through the setters, mostly animated. The view
 * keeps its own copy of the cell, taken at construction, and afterwards reads from it just whether
 * it is a target and whether it is correct. Solving a digit on the board therefore changes nothing
 * here until SetMarked or SetErase is called.
 */
#include "games/numbers/number_sums/cell_view.h"

#include "framework/tween/tween.h"
#include "platform/draw/canvas.h"
#include "platform/scene/object.h"

namespace lumidor::number_sums {
namespace {

constexpr Tint addendBackground = Palette::Pair(0xF4F1EA, 0x383C50),
               sumBackground = Palette::Pair(0xD0E9EF, 0x24505E);
constexpr Tint targetInk = Palette::Pair(0x1A6171, 0xBFE8F2);
constexpr float corner = 0.2f;  // of the side
constexpr float solveDuration = 0.22f, sumDisapearDelay = 0.2f, sumDisapearDuration = 0.5f;
constexpr float wrongActionShowDuration = 0.5f, wrongActionScaleFactor = 1.3f;

void Vanish(SceneObject& part, bool animated)
{
    if (!animated) return part.SetActive(false);
    // The part stays active until it has shrunk, or the animation would not be seen. It is held by
    // reference and has to live that long.
    GameTween::Scale(part, 0, solveDuration).SetCurve(Ease::InCubic).SetOnComplete([&part] {
        part.SetActive(false);
    });
}

}  // namespace

CellVisualsController::CellVisualsController(const NumberCell& cell, float size) : cell_(cell)
{
    object.SetSize({size, size});
    background_ = AddFace("Ground", cell.isSum ? sumBackground : addendBackground, size * corner);
    // A digit to be erased gets no ring, so SetMarked may be called for correct digits alone.
    if (cell.isCorrect) {
        ring_ = AddFace("Ring", Palette::teal.WithAlpha(0.15f), size);
        ring_->object.Add("Rim", {.size = object.Size()}).With<Shape>(Palette::teal, size).outline =
            size * 0.07f;
        ring_->object.SetActive(false);
    }
    TextStyle style{
        .size = size * 0.56f, .tint = cell.isSum ? targetInk : Palette::ink, .weight = Weight::Bold};
    label_ = object.Add("Value", {.size = {size, size}}).With<Text>(std::to_string(cell.value), style);
    if (cell.isSum) {
        // A quarter of the cell, but at least 32: a cell of 100 gets 32, one of 160 gets 40.
        style.size = std::max(32.f, size * 0.25f);
        miniSumLabel_ =
            object.Add("MiniSum", {.at = {0, -size * 0.28f}, .size = {size, size / 2}}).With<Text>("", style);
        miniSumLabel_->alpha = 0.7f;
    }
    // Comes last, because both calls hide or show the parts made above.
    if (cell.IsMarked()) SetMarked(false);
    if (cell.IsErased()) SetErase(false);
}

Shape& CellVisualsController::AddFace(const char* name, Tint tint, float radius)
{
    return object.Add(name, {.size = object.Size()}).With<Shape>(tint, radius);
}

void CellVisualsController::SetErase(bool animated, bool isFixing)
{
    DisableHighlight();
    // The second call leaves isFixing at false, so the mistake is shown once and the normal
    // erasing follows.
    if (animated && isFixing) return PerfornWrongActionAnimation([this] { SetErase(true); });
    Vanish(background_->object, animated);
    Vanish(label_->object, animated);
}

void CellVisualsController::SetMarked(bool animated, bool isFixing)
{
    DisableHighlight();
    if (animated && isFixing) return PerfornWrongActionAnimation([this] { SetMarked(true); });
    // The ground goes but the label stays, so the number is still readable inside the ring.
    // Erasing takes both away.
    Vanish(background_->object, animated);
    ring_->object.SetActive(true);
    if (animated) GameTween::Scale(ring_->object, 1, solveDuration).SetFrom(0.4f).SetCurve(Ease::BackOut);
}

void CellVisualsController::SetMiniSum(std::optional<int> sum)
{
    // For targets only, as other cells have no such label. The optional is tested and not the
    // number, so a sum of 0 is shown; without a sum the target moves back to the middle.
    miniSumLabel_->Set(sum ? std::to_string(*sum) : "");
    label_->object.SetAt({0, sum ? object.Size().y * 0.12f : 0});
}

void CellVisualsController::DisableHighlight()
{
    if (highlight_) highlight_->object.Destroy();
}

void CellVisualsController::EnableHighlight()
{
    // Otherwise a second call would overwrite the reference and leave the first face pulsing for
    // good.
    DisableHighlight();
    float size = object.Size().x;
    highlight_ = AddFace("Highlight", cell_.isCorrect ? Palette::teal : Palette::coral,
                         cell_.isCorrect ? size : size * corner);
    highlight_->outline = size * 0.05f;
    GameTween::Scale(highlight_->object, 0.86f, 0.5f).SetCurve(Ease::InOutSine).SetLoops(-1, true);
}

void CellVisualsController::PerfornWrongActionAnimation(std::function<void()> onComplete)
{
    Flash(Palette::coral, wrongActionScaleFactor, wrongActionShowDuration, 0);
    // Waits as long as the flash lasts, so the correction starts when it has faded.
    if (onComplete) GameTween::DelayedCall(object, std::move(onComplete), wrongActionShowDuration);
}

void CellVisualsController::PerfornLineCompleteFX(float delay)
{
    Flash(Palette::teal.WithAlpha(0.45f), 1.12f, 0.45f, delay);
    if (cell_.isSum) PerfornSumComplete(true, delay);
}

void CellVisualsController::PerfornSumComplete(bool animated, float delay)
{
    if (!animated) return object.SetActive(false);
    // The group fades all parts of the target as one. With no delay it begins at 0.2 s and ends at
    // 0.7 s, so the flash is seen before the target is gone.
    GameTween::Alpha(object.With<Group>(), 0, sumDisapearDuration).SetDelay(delay + sumDisapearDelay);
}

void CellVisualsController::Flash(Tint tint, float growth, float seconds, float delay)
{
    // The face is made when the delay is over; made earlier, it would cover the cell while the
    // wave is still on its way. Every flash has a face of its own, so a row's and a column's wave
    // can overlap on a digit.
    auto flash = [this, tint, growth, seconds] {
        auto& face = AddFace("Flash", tint, object.Size().x * corner);
        GameTween::Alpha(face, 0, seconds).SetCurve(Ease::Linear);
        GameTween::Scale(face.object, growth, seconds).SetCurve(Ease::Linear);
        face.object.DestroyAfter(seconds);
    };
    GameTween::DelayedCall(object, flash, delay);
}

}  // namespace lumidor::number_sums
