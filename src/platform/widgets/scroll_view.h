// A window on something taller (or wider) than itself, moved by the finger, with momentum and soft ends,
// or by the wheel and the page keys.
#pragma once
#include <optional>

#include "platform/draw/canvas.h"
#include "platform/input/pointer.h"

namespace lumidor {

class ScrollView : public Mask, public DragHandler, public PressHandler {
public:
    Ref<SceneObject> content;  // a child, hung at the upper edge; its size says how far to scroll
    bool horizontal = false;

    float Position() const;  // 1 at the top (left), 0 at the end
    void SetPosition(float position);
    Vec2 Velocity() const { return velocity_; }  // canvas pixels a second
    void ScrollBy(float way);  // smoothly, and no further than its ends; positive towards the end
    void StopMoving();
    float Length() const;    // of the view
    float Overhang() const;  // how much longer the content is than the view
    // Called by the app: each turn of the wheel and each page key moves the view that it is meant for.
    static void FollowInput();

    void OnStart() override;
    void OnPossibleDrag(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;
    void OnFrame() override;
    void OnDeactivated() override;

private:
    float Along(Vec2 v) const;  // the part of a movement that scrolls; positive towards the end
    float Beyond() const;       // how far it stands outside its ends
    void Place(float offset);
    void Hang();
    Vec2 velocity_, finger_;
    float offset_ = 0, dragStart_ = 0;
    std::optional<float> goal_;  // the offset that ScrollBy is heading for
    bool dragging_ = false;
};

}  // namespace lumidor
