/*
 * Turns moments in an object's life into events: EventoTrigger sends its message and then raises
 * its event, and VisibileCallback tests the view in each late frame and reports only changes.
 */
#include "framework/toolbox/event_sources.h"

#include "framework/toolbox/named_members.h"
#include "platform/draw/camera.h"
#include "platform/draw/graphic.h"
#include "platform/draw/screen.h"

namespace lumidor {
namespace {

void Raise(WrappedEvent& event)
{
    if (event.GetPersistentEventCount() > 0) event.Invoke();
}

}  // namespace

void EventoTrigger::ChiamaEvento()
{
    if (!sendMessage.empty()) VespinFramework::SendMessage(sendMessage);
    Raise(evento);
}

void EventoTrigger::OnStart()
{
    if (onStart) ChiamaEvento();
}

void EventoTrigger::OnActivated()
{
    if (onEnable) ChiamaEvento();
}

bool VisibileCallback::IsInView() const
{
    auto* graphic = object.Get<Graphic>();
    if (!graphic || !graphic->IsActive()) return false;
    std::vector<Camera*> cameras;
    Camera::CollectActive(cameras);
    return std::ranges::any_of(cameras, [&](Camera* camera) {
        // The viewport is given in shares of the screen, so it is scaled to pixels before the
        // overlap test.
        Rect view{camera->viewport.min * Screen::Size(), camera->viewport.max * Screen::Size()};
        return (camera->layers >> object.layer & 1) && camera->OnScreen(object.WorldCorners()).Overlaps(view);
    });
}

void VisibileCallback::SetVisible(bool visible)
{
    // As visible_ starts as false, an object that starts out of view raises nothing until it has
    // been seen.
    if (std::exchange(visible_, visible) != visible) Raise(visible ? eventoOnVisible : eventoOnInvisible);
}

}  // namespace lumidor
