#include "platform/draw/renderer.h"

#include <optional>

#include "platform/base/report.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/draw_queue.h"
#include "platform/draw/graphics.h"
#include "platform/draw/png.h"
#include "platform/input/screen.h"
#include "platform/scene/app.h"

namespace lumidor {

struct Renderer::Impl {
    DrawQueue queue;
    DrawList list;
    std::optional<Graphics> graphics;  // made when something is to be drawn
};

Renderer::Renderer(bool window) : impl_(std::make_unique<Impl>())
{
    if (window) impl_->graphics.emplace(true);
}

Renderer::~Renderer() = default;

void Renderer::Draw()
{
    impl_->queue.Collect(App::Current().Scene());
    impl_->queue.Draw(impl_->list);
    impl_->graphics->Draw(impl_->list, Screen::Size());
}

void Renderer::Frame()
{
    Draw();
    impl_->graphics->Show();
}

bool Renderer::Shoot(const std::string& file)
{
    bool written = false;
    Guarded("picture " + file, [&] {
        if (!impl_->graphics) impl_->graphics.emplace(false);
        Draw();
        Vec2 size = Screen::Size();
        written = WritePng(file, int(size.x), int(size.y), impl_->graphics->Read());
        if (!written) throw std::runtime_error("can't be written");
    });
    return written;
}

int Renderer::DrawCalls() const
{
    return impl_->graphics ? impl_->graphics->DrawCalls() : 0;
}

}  // namespace lumidor
