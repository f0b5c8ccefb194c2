/*
 * Shows one board cell or hand slot of the hexagon game: a plate, perhaps a lock, the stack of
 * pieces and a count over it. The constructor copies the stack and builds the child objects, and
 * the state then changes through small setters whose results are picked up by the next drawing.
 * The tile itself draws the pieces while its nested plate calls back into DrawPlate, so the two
 * can have different drawing orders. OnFrame keeps the label above the stack and a token lock in
 * step with the token count. The gliding offset landing_ is shared by the pieces and the label.
 */
#include "games/sorting/hexagon_sort/tile.h"

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "gameframework/tokens/token_manager.h"
#include "games/sorting/shared/colors.h"
#include "platform/draw/image.h"
#include "platform/scene/time.h"

namespace lumidor::hexagon_sort {
namespace {

using Palette::Pair;

constexpr Tint placebleColor = Palette::emptyCell, selectedColor = Pair(0xFBDC9C, 0xB98A35);
constexpr Tint lockedColor = Pair(0xEAE5DA, 0x282B3C), edgeColor = Pair(0xC4BBA9, 0x101119),
               lockInk = Pair(0x666980, 0xA9ACBF);
constexpr float plateRadius = 0.532f, selectedRadius = 0.64f, plateDepth = 0.1f;
constexpr float shakingAnimationTime = 0.3f, shakingIntensity = 0.2f, shakingVibrato = 30;  // swings a second
constexpr float labelFadeTime = 0.12f, landingTime = 0.16f;
constexpr int labelAboveTop = 2;  // pieces

}  // namespace

// A graphic has one order, so the plate needs its own: with Plates below Stacks, the plate of one
// cell can't cover the stack of another. It sits on body_, and therefore shakes together with the
// lock while the pieces, drawn by the tile, stay still.
class HexagonSortTile::Plate : public Graphic {
public:
    explicit Plate(const HexagonSortTile& tile) : tile_(tile) { order = Plates; }
    void Draw(DrawList& list) override { tile_.DrawPlate(list); }
    Rect Bounds() const override { return tile_.Bounds(); }

private:
    const HexagonSortTile& tile_;
};

// body_ must exist before the lock is set up, as BuildLock hangs the lock on it, and stackText
// before the closing UpdateStackAmount, which fades the first count in.
HexagonSortTile::HexagonSortTile(const Projection& view, const HexagonSortStack& stack)
    : pieces(stack.Stack), AmountToUnlock(stack.AmountToUnlock), view_(view), status_(stack.Status)
{
    order = Stacks;
    body_ = object.Add("Plate");
    if (!IsHand()) body_->With<Plate>(*this);
    if (status_ == TileState::LockedScore) SetupAsScoreLocked(stack.AmountToUnlock);
    if (status_ == TileState::LockedRv) SetupAsRVLocked();
    // The digits hang below the label, in the middle of the top piece.
    label_ = object.Add("Label");
    // The label floats labelAboveTop pieces over the top one, and this offset takes the same
    // height back. With 5 pieces the label is at level 7 and the digits are at level 5.
    stackText = label_->Add("Count", {.at = -Projection().Project(StackPosition(labelAboveTop))})
                    .With<Text>("", TextStyle{.size = 58, .weight = Weight::Bold});
    stackText->order = Labels;
    stackText->alpha = 0;
    UpdateStackAmount(false);
}

std::string HexagonSortTile::ToString() const
{
    return Format("[{0} pos:{1}, h:{2}]", object.name, gridPos, IsHand());
}

// --- locks --------------------------------------------------------------------------------------------

// The text stands above the icon, where a stack on the cell in front is least likely to cover it.
void HexagonSortTile::BuildLock(float textSize)
{
    lockContainer = body_->Add("Lock");
    lockContainer->With<SortingGroup>(Locks);
    lockContainer->Add("Icon", {.at = {0, -26}, .size = {46, 46}}).With<Image>("shell/lock", lockInk);
    TextStyle style{.size = textSize, .tint = lockInk, .weight = Weight::Bold};
    unlockText = lockContainer->Add("Text", {.at = {0, 26}}).With<LocalizedRichText>("", style);
}

void HexagonSortTile::SetupAsScoreLocked(int score)
{
    BuildLock(44);
    UpdateScoreToUnlock(std::to_string(score));
}

void HexagonSortTile::UpdateScoreToUnlock(const std::string& text)
{
    unlockText->SetText(text);
}

void HexagonSortTile::SetupAsRVLocked()
{
    BuildLock(35);
    lockContainer->Add("Cost", {.at = {32, -32}, .size = {38, 38}}).With<Image>("shell/token");
    UpdateRVLocked();
}

void HexagonSortTile::UpdateRVLocked()
{
    // The amount is remembered so that OnFrame can tell when it changes and call this again. With
    // 0 tokens the lock shows the video icon, "Free!" and no cost; from 1 token on it shows the
    // lock, "Unlock!" and the cost.
    lastTokenAmount = TokenManager::Instance().TokenCount();
    bool hasToken = lastTokenAmount >= 1;
    lockContainer->Child("Icon")->Get<Image>()->picture = hasToken ? "shell/lock" : "shell/video";
    lockContainer->Child("Cost")->SetActive(hasToken);
    unlockText->Set(hasToken ? "Unlock!" : "Free!");
}

void HexagonSortTile::Unlock(std::function<void()> onOpen)
{
    // The status changes before the shake, so an empty cell already counts as free while its lock
    // is still shaking. The lock goes when the shake ends, and onOpen runs after that.
    status_ = TileState::Placeble;
    DoUnlockAnimation([this, onOpen = std::move(onOpen)] {
        lockContainer->Destroy();
        onOpen();
    });
}

void HexagonSortTile::DoUnlockAnimation(std::function<void()> onComplete)
{
    // At 30 swings a second, 0.3 seconds give 9 swings. The delayed call takes the same time, so
    // onComplete comes as the shaking ends.
    GameTween::Shake(body_, shakingAnimationTime, shakingIntensity * unit, {.swing = 1 / shakingVibrato});
    GameTween::DelayedCall(*this, std::move(onComplete), shakingAnimationTime);
}

// Its rim lies over the cells around it, where the stack that is held above it can't hide it.
void HexagonSortTile::SetSelected(bool selected)
{
    // Meant for board cells: a hand slot is built without a Plate whose order could be changed.
    isSelected_ = selected;
    body_->Get<Plate>()->order = selected ? SelectedPlate : Plates;
}

// --- the stack ----------------------------------------------------------------------------------------

Vec2 HexagonSortTile::TopPosition() const
{
    return view_.Project(StackPosition(int(pieces.size())));
}

void HexagonSortTile::Land(Vec2 from)
{
    // Set at once, so the stack doesn't show at its final place before the tween's first update.
    // From {2, 0}, the offset is {1, 0} when left is 0.5.
    landing_ = from;
    GameTween::Value(*this, 1, 0, landingTime).SetCurve(Ease::OutQuad).SetOnUpdate([this, from](float left) {
        landing_ = from * left;
    });
}

void HexagonSortTile::SetGrabbed(bool grabbed)
{
    isGrabbed_ = grabbed;
    UpdateStackAmount(true);
}

void HexagonSortTile::UpdateStackAmount(bool showImmediate)
{
    // A fade still running would go on changing the alpha set below, so it is cancelled first. The
    // early return for an empty stack also protects pieces.back().
    GameTween::Cancel(stackText->object);
    if (pieces.empty() || isGrabbed_) {
        stackText->alpha = 0;
        return;
    }
    stackText->Set(std::to_string(GetTopSequence(pieces)));
    stackText->tint =
        sorting::Luminance(ColorOf(pieces.back()).light) < 0.62f ? Palette::white : Palette::darkInk;
    if (showImmediate)
        stackText->alpha = 1;
    else
        GameTween::Alpha(*stackText, 1, labelFadeTime);
}

void HexagonSortTile::SetActiveStackAmount(bool active)
{
    if (active) return UpdateStackAmount(false);
    GameTween::Cancel(stackText->object);
    if (stackText->alpha > 0) GameTween::Alpha(*stackText, 0, labelFadeTime);
}

void HexagonSortTile::OnFrame()
{
    Vec3 above = StackPosition(int(pieces.size()) + labelAboveTop) + Vec3(landing_);
    if (Vec3 at = view_.Project(above); at != label_->At()) label_->SetAt(at);
    if (status_ == TileState::LockedRv && lastTokenAmount != TokenManager::Instance().TokenCount())
        UpdateRVLocked();
}

// --- drawing ------------------------------------------------------------------------------------------

void HexagonSortTile::DrawPlate(DrawList& list) const
{
    // Selection outranks the lock. The colour depends on lockContainer and not on status_, so an
    // opening cell keeps its locked look until the shake is over.
    Tint color = isSelected_ ? selectedColor : lockContainer || isGrabbed_ ? lockedColor : placebleColor;
    if (isSelected_) painter_.DrawHexagon(list, view_, {}, selectedRadius, Palette::honey.In(list.dark));
    painter_.DrawHexagon(list, view_, {{0, 0, -plateDepth}}, plateRadius, edgeColor.In(list.dark));
    painter_.DrawHexagon(list, view_, {}, plateRadius, color.In(list.dark));
}

void HexagonSortTile::Draw(DrawList& list)
{
    if (isGrabbed_) return;
    // Drawn from the bottom up, so that higher pieces cover lower ones. Piece i stands at level i
    // + 1, which puts the top one at level size(), as in TopPosition.
    for (int count = int(pieces.size()), i = 0; i < count; ++i) {
        HexagonPainter::Pose pose{StackPosition(i + 1) + Vec3(landing_)};
        if (isOffered_ && i == count - 1) {
            // Swings between 0.54 and 0.57 about once a second, since 6 radians a second make a
            // full turn in 1.05 seconds. Drawn just before the top piece, it lies under that piece
            // and over the rest.
            float pulse = 0.555f + 0.015f * float(std::sin(6 * Time::Now()));
            painter_.DrawHexagon(list, view_, pose, pulse, Palette::ink.In(list.dark));
        }
        painter_.DrawPiece(list, view_, pose, pieces[i], i == count - 1);
    }
}

}  // namespace lumidor::hexagon_sort
