// A window on something taller (or wider) than itself, moved by the finger, with momentum and soft ends.
#pragma once
#include "platform/base/event.h"
#include "platform/base/ref.h"
#include "platform/input/pointer.h"

namespace lumidor {

class ScrollView : public Component, public DragHandler, public PressHandler {
public:
    Ref<SceneObject> content;  // hung at the upper edge; its size says how far to scroll
    bool horizontal = false;
    bool clips = true;  // nothing of the content shows outside the view
    Event<> onScrolled;

    float Position() const;  // 1 at the top (left), 0 at the end
    void SetPosition(float position);
    Vec2 Velocity() const { return velocity_; }  // canvas pixels a second
    void StopMoving() { velocity_ = {}; }

    void OnPossibleDrag(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;
    void OnFrame() override;

private:
    float Overhang() const;  // how much longer the content is than the view
    void Place(float offset);
    Vec2 velocity_, lastDrag_;
    float offset_ = 0;
    bool dragging_ = false;
};

}  // namespace lumidor
