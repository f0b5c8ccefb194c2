#include "platform/draw/renderer.h"

#include <cstring>
#include <optional>

#include "platform/base/report.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/draw_queue.h"
#include "platform/draw/graphics.h"
#include "platform/draw/png.h"
#include "platform/draw/screen.h"
#include "platform/draw/texture.h"
#include "platform/scene/tree.h"

namespace lumidor {
namespace {

// A hash of everything that is drawn.
class Fingerprint {
public:
    template<class T>
    void Add(const T* values, std::size_t count)
    {
        auto* bytes = reinterpret_cast<const unsigned char*>(values);
        for (std::size_t left = count * sizeof(T); left > 0;) {
            std::uint64_t word = 0;
            std::size_t size = std::min(left, sizeof word);
            std::memcpy(&word, bytes, size);
            print_ = (print_ ^ word) * 0x9E3779B97F4A7C15;
            print_ ^= print_ >> 29;
            bytes += size;
            left -= size;
        }
    }
    std::uint64_t Value() const { return print_; }

private:
    std::uint64_t print_ = 1;
};

std::uint64_t PrintOf(const DrawList& list, Vec2 size, float scale)
{
    Fingerprint print;
    print.Add(list.corners.data(), list.corners.size());
    print.Add(list.clips.data(), list.clips.size());
    for (auto& view : list.views) {
        print.Add(view.projection.data(), view.projection.size());
        print.Add(&view.viewport, 1);
        print.Add(&view.background, 1);
    }
    for (auto& batch : list.batches) {
        std::size_t marks[] = {batch.first, std::size_t(batch.view), std::size_t(batch.clip), batch.solid};
        print.Add(marks, std::size(marks));
    }
    print.Add(&size, 1);
    print.Add(&scale, 1);
    return print.Value();
}

}  // namespace

struct Renderer::Impl {
    DrawQueue queue;
    DrawList list;
    std::uint64_t shown = 0;           // the fingerprint of what stands in the window; 0: nothing of ours
    std::optional<Graphics> graphics;  // made when something is to be drawn

    // A sheet that fills up with the pictures of earlier frames leaves some out. The second time it is empty.
    void Fill(const std::function<void()>& drawList)
    {
        drawList();
        if (list.sheet.IsFull()) drawList();
    }
};

Renderer::Renderer(bool window) : impl_(std::make_unique<Impl>())
{
    if (window) impl_->graphics.emplace(true);
}

Renderer::~Renderer() = default;

void Renderer::Collect()
{
    impl_->queue.Collect(SceneTree::Current().root);
    impl_->Fill([this] { impl_->queue.Draw(impl_->list); });
}

bool Renderer::Frame()
{
    Collect();
    // A screen that stands still is not drawn again: that saves most of the power a quiet game needs.
    auto print = PrintOf(impl_->list, Screen::Size(), scale);
    if (print == impl_->shown && impl_->list.sheet.arrivals.empty()) return false;
    impl_->shown = print;
    impl_->graphics->Show(impl_->list, Screen::Size(), scale);
    return true;
}

void Renderer::Refresh()
{
    impl_->shown = 0;
}

bool Renderer::Shoot(const std::string& file)
{
    return Guarded("picture " + file, [&] {
        if (!impl_->graphics) impl_->graphics.emplace(false);
        Collect();
        int width = int(Screen::Size().x), height = int(Screen::Size().y);
        impl_->graphics->Keep(impl_->list, Screen::Size());
        Texture picture(width, height);
        impl_->graphics->Read(picture);
        WritePng(file, picture);
    });
}

void Renderer::Capture(const Camera& camera, Texture& into)
{
    if (!impl_->graphics) impl_->graphics.emplace(false);
    impl_->queue.Collect(SceneTree::Current().root);
    impl_->Fill([&] { impl_->queue.DrawAlone(camera, float(into.Height()), impl_->list); });
    impl_->graphics->Keep(impl_->list, {float(into.Width()), float(into.Height())}, 0);
    impl_->graphics->Read(into);
    Refresh();  // changed textures have been uploaded, and the window has not shown them yet
}

int Renderer::DrawCalls() const
{
    return impl_->graphics ? impl_->graphics->DrawCalls() : 0;
}

}  // namespace lumidor
