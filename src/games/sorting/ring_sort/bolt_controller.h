// A bolt on the screen: its post, its nuts, and the lid that closes it when it is done.
#pragma once
#include "games/sorting/ring_sort/nut.h"
#include "games/sorting/ring_sort/settings.h"
#include "games/sorting/shared/vessel.h"
#include "platform/draw/canvas.h"

namespace lumidor::ring_sort {

class BoltController : public sorting::Vessel {
public:
    BoltController(sorting::SortEffects& effects, NutPool& nutPool, const RingSortShared& shared = {});
    void Init(sorting::Pile& newPile, const sorting::Colors& colors,
              float newNutHeight = RingSortShared::nutHeight);
    void Free() override;  // its nuts go back to their pool

    // Puts the nuts of its pile on, at once or one after the other.
    void InstantiateNuts(bool instant, bool playSpinDownSound);
    // Whether every nut matches its slot of the pile; reports the first that doesn't.
    bool CheckNutsMatchColors() const;

    bool IsBusy() const override { return Vessel::IsBusy() || (!nuts.empty() && nuts.back()->IsHidden()); }
    void Select() override;
    void Unselect() override;
    void UpdateColors(const sorting::Colors& colors) override;
    Vec2 AddIconPosition() const override;
    std::string ToString() const override;

    // From its foot.
    Vec2 GetNutPosition(int slot) const;
    Vec2 GetSelectedPoint() const;

    std::vector<Ref<Nut>> nuts;  // from the bottom up

private:
    // Nuts on their way from this bolt to another.
    struct Flight {
        Ref<BoltController> dst;
        sorting::Move move;
        bool isUndo = false;
        int firstSlot = 0;  // on the destination
        float seconds = 0;
    };

    void PlayPour(Vessel& dst, const sorting::Move& move) override;
    void PlayUndo(Vessel& dst, const sorting::Move& move) override;
    void UpdateLock(bool) override { UpdateNumBoltSections(); }
    void UpdateHiddenness() override;
    Vec2 TopPosition() const override;

    void UpdateNumBoltSections();
    Routine LayOutCo(bool playSpinDownSound);
    void ScrewDown(Nut& nut, int slot, bool playSpinDownSound);
    void MoveNuts(BoltController& dst, const sorting::Move& move, bool isUndo);
    Routine FlyCo(Ref<Nut> nut, int order, Flight flight);
    void OnMoveComplete(const Flight& flight);
    void OnFilled();
    Routine ClearAnimation();
    void SetCleared();  // the lid is closed at once
    void CheckTopColor(int color, int order, const sorting::Move& move, bool isUndo) const;
    void PlaySpinSound(const AudioClipWithVolume& sound, float pitch);
    void FadeOutSound();

    float GetSpinAmount(int slot) const { return float(pile->numPerBottle - slot + 1) * 60; }
    Vec2 FromOtherBolt(const BoltController& other, Vec2 point) const;

    NutPool& nutPool;
    RingSortShared shared;
    float nutHeight = RingSortShared::nutHeight;
    Ref<SceneObject> lid, boltTop, boltSections;
    Ref<Group> fading;
    RoutineHandle closingLid;
    Ref<AudioSource> spinSound;
    std::optional<float> preSelectRotation;
};

}  // namespace lumidor::ring_sort
