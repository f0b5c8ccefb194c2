// Components that raise an event when their object starts, is switched on, or comes into view.
//
// An event is raised only when it has a persistent listener.
#pragma once
#include <string>

#include "framework/wrapped_event.h"
#include "platform/scene/component.h"

namespace lumidor {

class EventoTrigger : public Component {
public:
    bool onStart = true, onEnable = false;
    std::string sendMessage;  // a path for VespinFramework::SendMessage, called first; empty for none
    WrappedEvent evento;

    void ChiamaEvento();
    void OnStart() override;
    void OnActivated() override;
};

// Visible means that the object's graphic is on and lies in the view of some camera.
class VisibileCallback : public Component {
public:
    WrappedEvent eventoOnVisible, eventoOnInvisible;

    void OnLateFrame() override { SetVisible(IsInView()); }
    void OnDeactivated() override { SetVisible(false); }

private:
    bool IsInView() const;
    void SetVisible(bool visible);
    bool visible_ = false;
};

}  // namespace lumidor
