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
    std::vector<std::uint8_t> rows;
};

Renderer::Renderer(bool window) : impl_(std::make_unique<Impl>())
{
    if (window) impl_->graphics.emplace(true);
}

Renderer::~Renderer() = default;

void Renderer::Collect()
{
    impl_->queue.Collect(App::Current().Scene());
    impl_->queue.Draw(impl_->list);
}

void Renderer::Frame()
{
    Collect();
    impl_->graphics->Show(impl_->list, Screen::Size(), scale);
}

bool Renderer::Shoot(const std::string& file)
{
    return Guarded("picture " + file, [&] {
        if (!impl_->graphics) impl_->graphics.emplace(false);
        Collect();
        int width = int(Screen::Size().x), height = int(Screen::Size().y);
        impl_->graphics->Keep(impl_->list, Screen::Size());
        PngWriter png(file, width, height);
        constexpr int strip = 64;
        for (int row = 0; row < height; row += strip) {
            impl_->graphics->Read(row, std::min(strip, height - row), impl_->rows);
            png.Add(impl_->rows);
        }
        if (!png.Finish()) throw std::runtime_error("can't be written");
    });
}

int Renderer::DrawCalls() const
{
    return impl_->graphics ? impl_->graphics->DrawCalls() : 0;
}

}  // namespace lumidor
