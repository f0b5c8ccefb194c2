/*
 * Turns the scene tree into a flat list of graphics in drawing order, then replays it for each
 * camera into a DrawList. Collect walks the tree and files an entry for each graphic, sorting
 * group and canvas; the latter two open a family of their own, which is sorted apart and put in as
 * one block. Flatten then writes the items. Items and clips hold plain pointers into the scene, so
 * Collect has to run again once objects are gone before Draw or DrawAlone is called.
 */
#include "platform/draw/draw_queue.h"

#include "platform/base/report.h"
#include "platform/draw/canvas.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/graphic.h"
#include "platform/draw/screen.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

constexpr float faintest = 1 / 512.f;  // alpha below which nothing is left to see

}  // namespace

void DrawQueue::Collect(SceneObject& root)
{
    entries_.clear();
    items_.clear();
    clips_.clear();
    families_.assign(1, 0);
    Visit(root, {});

    // Families end up in one piece each. `place` is different for each entry, so equal keys keep
    // the order of the tree although std::sort alone doesn't promise that.
    std::sort(entries_.begin(), entries_.end(), [](const Entry& a, const Entry& b) {
        if (a.family != b.family) return a.family < b.family;
        if (a.key != b.key) return a.key < b.key;
        return a.place < b.place;
    });
    // Going backwards, the last value written for a family is its first entry. A family without
    // entries keeps 0; entry 0 belongs to the outermost family, so Flatten stops there at once.
    for (std::size_t i = entries_.size(); i-- > 0;) families_[entries_[i].family] = i;
    if (!entries_.empty()) Flatten(0);
}

void DrawQueue::Visit(SceneObject& object, Around around)
{
    if (!object.active_ || object.destroyed_) return;
    // Own z counts in the scale of the objects above: with a scale of 2 there, a z of 3 adds 6.
    // The own scale only affects children, so it is multiplied in afterwards.
    around.depth += object.place_.at.z * around.depthScale;
    around.depthScale *= object.scale_.z;
    int ownClip = around.clip;  // a mask cuts off what lies below it, not its own background
    for (auto& component : object.components_)
        if (component->hooks_ & SceneObject::Grouping && component->live_) Enter(*component, around);
    if (around.alpha < faintest) return;

    for (auto& component : object.components_) {
        if (!(component->hooks_ & SceneObject::Drawn) || !component->live_) continue;
        auto* graphic = static_cast<Graphic*>(component.get());
        Item item{graphic, around.camera, around.alpha, ownClip};
        Add(around.family, {graphic->layer, graphic->order, around.depth}, item);
    }
    // `around` is passed by value, so what a child changes reaches its own subtree but not its
    // siblings.
    for (auto* child : object.children_) Visit(*child, around);
}

void DrawQueue::Enter(Component& component, Around& around)
{
    if (auto* fading = dynamic_cast<Group*>(&component)) {
        around.alpha = fading->alpha * (fading->fadesAlone ? 1 : around.alpha);
    } else if (auto* group = dynamic_cast<SortingGroup*>(&component)) {
        StartFamily({group->layer, group->order, around.depth}, around);
    } else if (auto* canvas = dynamic_cast<Canvas*>(&component)) {
        StartFamily({canvas->layer, canvas->order, around.depth}, around);
        around.camera = canvas->View();
        if (canvas->fillsWindow) around.clip = DrawList::wholeWindow;
    } else if (dynamic_cast<Mask*>(&component)) {
        clips_.push_back({&component.object, around.clip});
        around.clip = int(clips_.size()) - 1;
    }
}

void DrawQueue::StartFamily(SortKey key, Around& around)
{
    int inner = int(families_.size());
    families_.push_back(0);
    // The entry for the whole group goes into the outer family, so this has to happen before
    // `around` switches to the inner one.
    Add(around.family, key, {}, inner);
    around.family = inner;
}

void DrawQueue::Add(int family, SortKey key, const Item& item, int inner)
{
    entries_.push_back({family, inner, key, int(entries_.size()), item});
}

void DrawQueue::Flatten(int family)
{
    const SortKey* last = nullptr;
    for (auto i = families_[family]; i < entries_.size() && entries_[i].family == family; ++i) {
        auto& entry = entries_[i];
        if (entry.inner >= 0) {
            Flatten(entry.inner);
            // The group's items came in between, so the next graphic starts a new level even if
            // its layer and order equal those before the group.
            last = nullptr;
            continue;
        }
        // Depth is not compared: graphics that differ only in depth share a level, and solids
        // among them can share a slice in DrawList::SolidQuad.
        if (!last || last->layer != entry.key.layer || last->order != entry.key.order) ++level_;
        last = &entry.key;
        items_.push_back(entry.item);
        items_.back().level = level_;
    }
}

void DrawQueue::Draw(DrawList& list)
{
    list.Clear();
    list.dark = Graphic::darkMode;
    Camera::CollectActive(cameras_);
    for (auto* camera : cameras_) {
        list.pixel = camera->PixelSize();
        list.Start(
            {camera->Projection(), camera->viewport, camera->clears, camera->background.In(list.dark)});
        DrawItems(*camera, list);
    }
}

void DrawQueue::DrawAlone(const Camera& camera, float height, DrawList& list)
{
    list.Clear();
    list.dark = Graphic::darkMode;
    // World units for one pixel of the picture: the height the camera shows, divided by the
    // picture's. With 0.01 a pixel on a screen 1000 high and a picture of 500, that is 0.01 * 1000
    // / 500 = 0.02.
    list.pixel = camera.PixelSize() * camera.viewport.Height() * Screen::Size().y / height;
    list.Start({camera.Projection(), {{0, 0}, {1, 1}}, false, {}});
    DrawItems(camera, list);
}

void DrawQueue::DrawItems(const Camera& camera, DrawList& list)
{
    // The same mask covers a different rectangle for each camera, so each adds its own set behind
    // those already there. With 3 in the list, clip 1 of the queue becomes clip 4.
    int firstClip = int(list.clips.size());
    for (auto& clip : clips_) {
        Rect shown = camera.OnScreen(clip.mask->WorldCorners());
        // Visit enters outer masks before inner ones, so the outer rectangle is already in the
        // list, itself cut by those around it.
        if (clip.outer >= 0) shown = shown.Common(list.clips[firstClip + clip.outer]);
        list.clips.push_back(shown);
    }
    for (auto& item : items_) {
        auto& object = item.graphic->object;
        // Widgets show only in their canvas's camera, whatever its layers. For the rest the bit of
        // the object's layer decides: layer 3 needs the bit of value 8.
        if (item.camera ? item.camera != &camera : !(camera.layers >> object.layer & 1)) continue;
        bool goesOn = camera.fillsWindow && !item.camera && item.clip == -1;
        list.Cut(goesOn ? DrawList::pastScreen : item.clip < 0 ? item.clip : firstClip + item.clip);
        list.alpha = item.alpha;
        list.level = item.level;
        list.world = object.World();
        Guarded("drawing", [&] { item.graphic->Draw(list); });
    }
}

}  // namespace lumidor
