/*
 * Shows one bolt with its nuts and plays what happens to it: laying out, lifting and lowering the
 * top nut, pouring to another bolt, undoing, revealing and closing with a lid. The pile holds the
 * logical state and is already up to date when a move is played, while nuts holds the objects on
 * the screen, lowest first, and catches up through tweens and routines. Init must come before
 * InstantiateNuts, and Free gives the nuts back to the pool. The counters and flags for pouring,
 * receiving, laying out and revealing tell which animations are still under way.
 */
#include "games/sorting/ring_sort/bolt_controller.h"

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/text/format.h"
#include "foundation/text/text_forms.h"
#include "framework/haptic.h"
#include "platform/draw/image.h"
#include "platform/sound/audio_source.h"

namespace lumidor::ring_sort {
namespace {

using sorting::Effect;

constexpr Tint steel{Color::Hex(0xFFFFFF), Color::Hex(0x9298AE)};  // darkens the pictures in dark mode
constexpr float footHeight = 4, topHeight = 34, threadPitch = 26, revealDelay = 0.15f;

SceneObject& AddSteel(SceneObject& parent, const char* picture, int order, const Place& place = {})
{
    auto& part = parent.Add(picture, place);
    part.With<Image>(picture, steel).order = order;
    return part;
}

Routine FadeOutCo(Ref<AudioSource> source)
{
    // The channel may be given to another sound meanwhile, which begins at an earlier position.
    for (double position = 0;
         source && source->IsPlaying() && source->Volume() > 0.01f && source->Position() >= position;) {
        position = source->Position();
        // From full volume it takes 21 steps of 0.8 to fall below 0.01, about 0.63 seconds.
        source->SetVolume(source->Volume() * 0.8f);
        co_await Seconds(0.03);
    }
}

}  // namespace

BoltController::BoltController(sorting::SortEffects& effects, NutPool& nutPool, const RingSortShared& shared)
    : Vessel(effects), nutPool(nutPool), shared(shared)
{
    fading = object.With<Group>();
    AddSteel(object, "foot", Foot, {.at = {0, -10}});
    AddSteel(object, "post_bottom", Post, {.at = {0, -8}, .pivot = {0.5f, 0}});
    boltSections = object.Add("Thread");
    boltTop = AddSteel(object, "post_top", Post, {.pivot = {0.5f, 1}});
    lid = AddSteel(object, "lid", Lid, {.pivot = {0.5f, 0.24f}, .active = false});
}

void BoltController::Init(sorting::Pile& newPile, const sorting::Colors& colors, float newNutHeight)
{
    // The order matters: UpdateNumBoltSections reads the pile and, through TopPosition, nutHeight.
    // The lid's scale is restored because a closing animation may have been cut short and
    // SetCleared doesn't set it.
    Reset(newPile, colors);
    nutHeight = newNutHeight;
    preSelectRotation.reset();
    lid->SetActive(false);
    lid->SetScale(1);
    UpdateNumBoltSections();
}

void BoltController::Free()
{
    while (!nuts.empty()) nutPool.Return(*RemoveLast(nuts));
    Vessel::Free();
}

// --- places -------------------------------------------------------------------------------------------

Vec2 BoltController::GetNutPosition(int slot) const
{
    // The lower face of the nut in that slot. With nutHeight 20, slot 0 is at 4 and slot 3 at 64;
    // the slot after the last nut gives the upper face of the stack.
    return {0, footHeight + nutHeight * float(slot)};
}

Vec2 BoltController::GetSelectedPoint() const
{
    constexpr float corrections[] = {0.1f, 0, -0.15f, -0.3f, 0};  // for three nuts and more
    // The table has entries for 3 to 7 nuts per bolt, and other sizes would index outside it. For
    // 4 nuts the middle of the lifted nut is 5.5 nut heights up.
    float correction = corrections[pile->numPerBottle - 3];
    // The measure is to the nut's middle, and its object stands at its lower face.
    return {0, nutHeight * (float(pile->numPerBottle) + 1.5f + correction) - Nut::height / 2};
}

Vec2 BoltController::TopPosition() const
{
    // At least one segment is counted, so a fully locked bolt has a post too. With 3 unlocked
    // segments and nutHeight 20 this is 4 + 60 + 34 = 98.
    return GetNutPosition(std::max(1, pile->numUnlockedSegments)) + Vec2{0, topHeight};
}

// Once the bolt can be used the button moves out of the way of taps on it.
Vec2 BoltController::AddIconPosition() const
{
    // Dividing by the scale keeps the 60 the same size outside the bolt: at scale 0.5 it is 120 in
    // the bolt's own units.
    float clearOfPost = TopPosition().y + 20 + 60 / object.Scale().x;
    return {
        0, pile->IsFullyLocked() ? clearOfPost : std::max(clearOfPost, GetNutPosition(pile->numPerBottle).y)};
}

Vec2 BoltController::FromOtherBolt(const BoltController& other, Vec2 point) const
{
    return object.ToLocal(other.object.ToWorld(point)).xy();
}

// A fully locked bolt still shows one section, but faintly.
void BoltController::UpdateNumBoltSections()
{
    Vec2 top = TopPosition();
    boltTop->SetAt(top);
    // A reference to the live list, so a section added in the loop can be reached by its index
    // right away. Sections are hidden and reused, not removed. With the top at 98 they stand at 78
    // and 52, and the loop ends at 26.
    auto& sections = boltSections->Children();
    for (auto* section : sections) section->SetActive(false);
    std::size_t shown = 0;
    for (float y = top.y - 20; y > threadPitch; y -= threadPitch, ++shown) {
        if (shown == sections.size()) AddSteel(*boltSections, "thread", Post, {.pivot = {0.5f, 1}});
        sections[shown]->SetAt({0, y});
        sections[shown]->SetActive(true);
    }
    fading->alpha = pile->IsFullyLocked() ? 0.6f : 1;
}

// --- laying out ---------------------------------------------------------------------------------------

void BoltController::InstantiateNuts(bool instant, bool playSpinDownSound)
{
    // Appends to nuts, so the list must be empty. Without instant, the nuts wait inactive at the
    // selected point until LayOutCo shows them one by one.
    for (int slot = 0; slot < pile->NumberOfColorsInBottle(); ++slot) {
        Nut& nut = nutPool.Take(object);
        nut.object.SetActive(instant);
        nut.SetColor(ColorOf(ShownColorId(slot)), ShownColorId(slot));
        nut.MoveTo(instant ? GetNutPosition(slot) : GetSelectedPoint(), {.postTop = TopPosition().y});
        // Each comes up behind the one before it.
        if (!instant) nut.object.SetAt(nut.object.At() + Vec3{0, 0, 0.005f + 0.0005f * float(slot)});
        nuts.push_back(nut);
    }
    if (!instant) return void(StartRoutine(LayOutCo(playSpinDownSound)));
    if (pile->IsFullWithOneColor()) SetCleared();
}

Routine BoltController::LayOutCo(bool playSpinDownSound)
{
    // Stays set until the lid has closed on a bolt that starts out full, not just until the last
    // nut has appeared. The nuts overlap: each waits for the delay, not for the one before to
    // arrive.
    stillInstantiating = true;
    for (int slot = 0; slot < int(nuts.size()); ++slot) {
        Nut* nut = nuts[slot].get();
        nut->object.SetActive(true);
        bool isHeard = playSpinDownSound && (slot == 0 || shared.playSpinDownSoundForAllNuts);
        nut->Show().SetOnComplete([this, nut, slot, isHeard] { ScrewDown(*nut, slot, isHeard); });
        co_await Seconds(shared.nutsInitialDelayPerNut);
    }
    if (pile->IsFullWithOneColor()) {
        co_await Seconds(0.14);
        co_await ClearAnimation();
    }
    stillInstantiating = false;
}

// A nut fades out the sound of the one before it, or else its own when it arrives.
void BoltController::ScrewDown(Nut& nut, int slot, bool playSpinDownSound)
{
    Tween descent = nut.MoveTo(GetNutPosition(slot), {.spinDist = GetSpinAmount(slot) + 60,
                                                      .moveDuration = shared.nutsInitialMoveDuration,
                                                      .postTop = TopPosition().y});
    if (!playSpinDownSound) return;
    bool fadesPrevious = slot > 0 && shared.fadeOutPreviousSoundsWhenMultipleSpindDown;
    // Letting go of the earlier sound keeps PlaySpinSound from fading it, so it goes on until its
    // own nut arrives. Otherwise spinSound is kept, and PlaySpinSound fades it.
    if (!fadesPrevious) spinSound = {};
    PlaySpinSound(shared.SpinDownSound(), shared.spinDownSoundPitch);
    // The sound is captured by value, as spinSound may belong to a later nut by then. If nothing
    // was played it is empty, and FadeOutCo ends at once.
    if (!fadesPrevious) descent.SetOnComplete([this, sound = spinSound] { StartRoutine(FadeOutCo(sound)); });
}

bool BoltController::CheckNutsMatchColors() const
{
    // Counts are compared first, because the loop uses one index for both sides. Hidden colours
    // are the lowest: with 2 hidden, slots 0 and 1 must look hidden and the others must not.
    if (int(nuts.size()) != pile->NumberOfColorsInBottle())
        return Enforce::Fail(Format("CheckNutsMatchColors() - count mismatch, this:{0}", *this));
    for (int slot = 0; slot < int(nuts.size()); ++slot) {
        if (nuts[slot]->IsHidden() != (slot < pile->numberOfColorsHidden))
            return Enforce::Fail(
                Format("CheckNutsMatchColors() - hidden mismatch @{0}, this:{1}", slot, *this));
        if (nuts[slot]->ColorIndex() != ShownColorId(slot))
            return Enforce::Fail(
                Format("CheckNutsMatchColors() - colorIndex mismatch @{0}, this:{1}", slot, *this));
    }
    return true;
}

std::string BoltController::ToString() const
{
    auto shown = Map(nuts, [](auto& nut, int) { return nut->ColorIndex(); });
    return Format(
        "[id:{0}, colors:{1}, nColors:{2}, nuts:{3} ({4}), nHidden:{5}, nUnlocked:{6}, npb:{7}, top:{8}]",
        pile->id, AsString2(pile->bottleColorIds), pile->NumberOfColorsInBottle(), nuts.size(),
        AsString2(shown), pile->numberOfColorsHidden, pile->numUnlockedSegments, pile->numPerBottle,
        pile->TopColorId());
}

// --- selecting ----------------------------------------------------------------------------------------

void BoltController::Select()
{
    if (!Enforce::True(CanSelectOrUnselect())) return;
    PlaySpinSound(shared.SpinUpSound(), shared.spinUpSoundPitch + shared.tuning.SpinPitchAdj);
    Nut* nut = nuts.back().get();
    // Kept for Unselect, which needs it to turn the nut back to where it was.
    preSelectRotation = nut->Yaw();
    Nut::Motion lift{.spinDist = -GetSpinAmount(int(nuts.size()) - 1),
                     .moveDuration = shared.nutsSelectionDuration,
                     .targetBaseSpin = 0,  // it ends with a corner towards the player
                     .postTop = TopPosition().y};
    // The tween is kept so that PlayPour can cancel a lift that is still running before the nut
    // flies off.
    selectTween = nut->MoveTo(GetSelectedPoint(), lift).SetOnComplete([this, nut] {
        nut->StartPendolos();
        FadeOutSound();
    });
}

// A lift that was cut short unwinds exactly what it has turned.
void BoltController::Unselect()
{
    if (!Enforce::False(nuts.empty())) return;
    PlaySpinSound(shared.SpinDownSound(), shared.spinDownSoundPitch + shared.tuning.SpinPitchAdj);
    Nut& nut = *nuts.back();
    int slot = int(nuts.size()) - 1;
    // If the nut stood at 30 and is now at -60, it turns by 90. Without a remembered rotation the
    // full amount for the slot is used.
    float spin = preSelectRotation ? *preSelectRotation - nut.Yaw() : GetSpinAmount(slot);
    preSelectRotation.reset();
    selectTween = nut.MoveTo(GetNutPosition(slot), {.spinDist = spin,
                                                    .moveDuration = shared.nutsSelectionDuration,
                                                    .postTop = TopPosition().y})
                      .SetOnComplete([this] {
                          AudioManager::Play(shared.landingSoundOnUnselect);
                          FadeOutSound();
                      });
}

// --- moving nuts --------------------------------------------------------------------------------------

void BoltController::PlayPour(Vessel& dst, const sorting::Move& move)
{
    selectTween.Cancel();
    MoveNuts(static_cast<BoltController&>(dst), move, false);
}

void BoltController::PlayUndo(Vessel& dst, const sorting::Move& move)
{
    // Played on the bolt that gave the nuts, with dst being the one that received them, so they
    // travel from dst to here. The closing routine is stopped first, or it would go on moving the
    // lid of a bolt that is no longer full.
    auto& giver = static_cast<BoltController&>(dst);
    giver.closingLid.Stop();
    giver.lid->SetActive(false);
    giver.MoveNuts(*this, move, true);
}

// The nuts belong to the destination at once; the top one becomes the lowest of them.
void BoltController::MoveNuts(BoltController& dst, const sorting::Move& move, bool isUndo)
{
    // Counters and not flags, since several pours can overlap on one bolt. They are taken back by
    // the last nut to arrive, so a move must have at least one nut.
    ++pouring;
    ++dst.receivingPour;
    float distance = Distance(object.At(), dst.object.At());
    // Made before the loop, while dst.nuts still has its old size. If dst holds 1 nut and gets 2,
    // firstSlot is 1 and they land in slots 1 and 2.
    Flight flight{dst, move, isUndo, int(dst.nuts.size()),
                  sorting::GetAdjustedTime(shared.timeToMove, shared.targetMoveSpeed, distance)};
    for (int order = 0; order < move.amount; ++order) {
        CheckTopColor(dst.pile->TopColorId(), order, move, isUndo);
        dst.nuts.push_back(RemoveLast(nuts));
        // From here on the nut's position is in the space of dst, which is why FlyCo converts this
        // bolt's points with FromOtherBolt.
        dst.nuts.back()->object.SetParent(dst.object);
        StartRoutine(FlyCo(dst.nuts.back(), order, flight));
    }
}

void BoltController::CheckTopColor(int color, int order, const sorting::Move& move, bool isUndo) const
{
    // Compares the top nut here with the top colour of dst's pile, which works because the pile
    // already contains the move. It must run before the nut is taken off the list.
    Enforce::Equal(nuts.back()->ColorIndex(), color, [&] {
        return Format("topColor mismatch for i:{0} - numToMove:{1}, isUndo:{2}, this:{3}, bottleColorIds:{4}",
                      order, move.amount, isUndo, *this, AsString2(pile->bottleColorIds));
    });
}

// The flight is taken by value because the routine outlives the call to MoveNuts. It goes up this
// bolt, across, and down the other, waiting for each part to end.
Routine BoltController::FlyCo(Ref<Nut> nut, int order, Flight flight)
{
    BoltController& dst = *flight.dst;
    Tween motion;
    auto hasArrived = [&motion] { return !motion.IsPlaying(); };
    float delay = shared.nutPourStagger * float(order);
    // The first nut has been lifted by Select, so the others have to rise by themselves. In an
    // undo none of them rises here, and the stagger is spent before the flight across.
    if (order > 0 && !flight.isUndo) {
        Nut::Motion rise{.spinDist = -GetSpinAmount(order),
                         .moveDuration = shared.nutsSelectionDuration,
                         .initialDelay = delay - (0.06f + 0.01f * float(order)),
                         .postTop = dst.FromOtherBolt(*this, TopPosition()).y};
        motion = nut->MoveTo(dst.FromOtherBolt(*this, GetSelectedPoint()), rise);
        co_await Until(hasArrived);
        delay = 0;
    }
    Nut::Motion fly{.moveDuration = flight.seconds, .initialDelay = delay};
    motion = nut->MoveTo(dst.GetSelectedPoint(), fly).SetCurve(shared.movementSpeedCurve);
    co_await Until(hasArrived);

    int slot = flight.firstSlot + order;
    if (order == 0 || shared.playSpinDownSoundForAllNuts)
        PlaySpinSound(shared.SpinDownSound(), shared.spinDownSoundPitch);
    motion = nut->MoveTo(dst.GetNutPosition(slot), {.spinDist = GetSpinAmount(slot),
                                                    .moveDuration = shared.nutPourDuration,
                                                    .postTop = dst.TopPosition().y});
    co_await Until(hasArrived);
    if (!flight.isUndo) AudioManager::Play(shared.landingSound);
    // Later nuts start later, so the one with the highest order finishes the move, and the
    // completion runs once.
    if (order == flight.move.amount - 1) OnMoveComplete(flight);
}

void BoltController::OnMoveComplete(const Flight& flight)
{
    BoltController& dst = *flight.dst;
    FadeOutSound();
    --pouring;
    --dst.receivingPour;
    // One slot above the last nut, which is its upper face: with firstSlot 1 and 2 nuts, slot 3.
    dst.PlayEffect(Effect::Landing, dst.GetNutPosition(flight.firstSlot + flight.move.amount),
                   dst.TopColor());
    // While another pour to the same bolt is in the air the lid must wait, though the pile is
    // already full; that pour's own completion closes it.
    if (dst.pile->IsFullWithOneColor() && !dst.IsReceiving()) dst.OnFilled();
    if (flight.isUndo) return dst.UpdateHiddenness();
    // A pour uncovers nuts on the giving bolt, so that is the one updated, after a short delay. An
    // undo updates the bolt that got its nuts back, at once.
    stillUnhiding = flight.move.amountRevealed > 0;
    if (stillUnhiding)
        GameTween::DelayedCall(
            *this, [this] { UpdateHiddenness(); }, revealDelay);
}

void BoltController::OnFilled()
{
    PlayEffect(Effect::Filled, TopPosition(), TopColor(),
               shared.fillEffectStartLifetimeBySize[pile->numPerBottle - 3]);
    // Kept so that PlayUndo can stop the lid while it is still closing.
    closingLid = StartRoutine(ClearAnimation());
    GameTween::DelayedCall(*this, Haptic::MediumFeedback, shared.filledEffectHapticDelay);
    AudioManager::PlayLater(*this, shared.filledEffectSoundDelay,
                            {sorting::filledSound, shared.tuning.FillVolAdj});
}

void BoltController::SetCleared()
{
    lid->SetAt(GetNutPosition(pile->numPerBottle));
    lid->SetActive(true);
}

Routine BoltController::ClearAnimation()
{
    Vec2 closed = GetNutPosition(pile->numPerBottle);
    // An earlier tween on the lid would fight the new ones. The lid grows for 0.25 seconds and
    // starts down after 0.2, so the two overlap briefly, and it lands 0.45 seconds after the
    // start.
    GameTween::Cancel(lid);
    lid->SetAt(GetSelectedPoint());
    lid->SetScale(0);
    lid->SetActive(true);
    GameTween::Scale(lid, 1, 0.25f).SetCurve(Ease::OutQuad);
    co_await Seconds(0.2);
    GameTween::Move(lid, closed, 0.25f).SetLocalCoordinate().SetCurve(Ease::BackIn);
    co_await Seconds(0.25);
    PlayEffect(Effect::Landing, closed, Palette::softInk);
}

// Hiding again, after an undo, is silent.
void BoltController::UpdateHiddenness()
{
    bool revealedAny = false;
    for (int slot = 0; slot < int(nuts.size()); ++slot) {
        int colorId = ShownColorId(slot);
        if (nuts[slot]->ColorIndex() == colorId) continue;
        nuts[slot]->SetColor(ColorOf(colorId), colorId);
        // Asked after SetColor, so it is the new state: a nut that has just become hidden gets no
        // effect. Several revealed nuts share one sound.
        if (nuts[slot]->IsHidden()) continue;
        PlayEffect(Effect::Reveal, GetNutPosition(slot) + Vec2{0, nutHeight / 3}, ColorOf(colorId));
        revealedAny = true;
    }
    if (revealedAny) AudioManager::Play(shared.unhideSound);
    stillUnhiding = false;
}

void BoltController::UpdateColors(const sorting::Colors& colors)
{
    // The base class goes first, because ColorOf must already give the new colours. The indices
    // stay, so hidden nuts remain hidden.
    Vessel::UpdateColors(colors);
    for (auto& nut : nuts) nut->SetColor(ColorOf(nut->ColorIndex()), nut->ColorIndex());
}

// --- sound --------------------------------------------------------------------------------------------

void BoltController::PlaySpinSound(const AudioClipWithVolume& sound, float pitch)
{
    // This also empties spinSound, so if Play gives no source, no old sound is left in it.
    FadeOutSound();
    if (auto* source = AudioManager::Play(sound, {.pitch = pitch})) spinSound = *source;
}

void BoltController::FadeOutSound()
{
    // Emptying spinSound while handing it over keeps a second call from starting another fade on
    // the same source.
    if (spinSound) StartRoutine(FadeOutCo(std::exchange(spinSound, {})));
}

}  // namespace lumidor::ring_sort
