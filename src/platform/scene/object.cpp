/*
 * Keeps the scene tree: it makes, moves, switches and ends objects and the components on them. An
 * object's own switch `active_` is kept apart from `activeInTree_`, which also needs its parents
 * on; a change updates the flags of the whole subtree first, then runs creation hooks, then
 * activation hooks. Destroying only marks and queues, and the last hooks and the freeing come
 * later. World transforms and sizes are cached: setters mark the subtree as moved, and World works
 * them out when next asked.
 */
#include "platform/scene/object.h"

#include "platform/base/report.h"
#include "platform/scene/time.h"
#include "platform/scene/tree.h"

namespace lumidor {

SceneObject::SceneObject(std::string name, SceneObject* parent, const Place& place)
    : name(std::move(name)), parent_(parent), place_(place), active_(place.active)
{
    euler_.z = place.turn;
    scale_ = {place.scale, place.scale, place.scale};
    if (!parent) return;
    layer = parent->layer;
    parent->children_.push_back(this);
    activeInTree_ = active_ && parent->activeInTree_;
}

SceneObject::~SceneObject()
{
    while (!children_.empty()) {
        auto* child = children_.back();
        children_.pop_back();
        child->parent_ = nullptr;
        delete child;
    }
}

// --- making and ending ------------------------------------------------------------------------------

SceneObject& SceneObject::Add(std::string name, const Place& place)
{
    return *new SceneObject(std::move(name), this, place);
}

SceneObject& SceneObject::Build(std::string name, Builder builder, const Place& place)
{
    // Built switched off, so Attach holds back the creation hooks until SetActive below runs them
    // for the finished subtree. If the builder throws, the half-made tree is destroyed and the
    // exception goes on to the caller.
    Place off = place;
    off.active = false;
    SceneObject& made = Add(std::move(name), off);
    try {
        builder(made);
    } catch (...) {
        made.Destroy();
        throw;
    }
    // Stored before the switch, so that creation hooks can already Copy this object.
    made.builder_ = std::move(builder);
    made.SetActive(place.active);
    return made;
}

SceneObject& SceneObject::Copy(SceneObject* parent)
{
    if (!builder_) throw std::logic_error("only what Build made can be copied: " + Path());
    // The builder runs anew, so changes made to components or children since Build aren't carried
    // over; name, place, scale and switch are taken from this object.
    Place place = place_;
    place.active = false;
    place.turn = euler_.z;
    SceneObject& copy = (parent ? *parent : *parent_).Build(name, builder_, place);
    copy.SetScale(scale_);  // before creation hooks note it
    copy.SetActive(active_);
    return copy;
}

void SceneObject::MarkDestroyed()
{
    destroyed_ = true;
    for (auto& component : components_) component->EndLife();
    for (auto* child : children_) child->MarkDestroyed();
    EndLife();
}

void SceneObject::Destroy()
{
    if (destroyed_) return;
    MarkDestroyed();
    SceneTree::Current().destroyed_.push_back(this);
}

void SceneObject::DestroyAfter(double seconds)
{
    SceneTree::Current().endings_.push_back({this, Time::Now() + seconds});
}

void SceneObject::DeleteAllChildren()
{
    for (auto* child : std::vector(children_)) {
        child->Destroy();
        child->Detach();
    }
}

// --- components -------------------------------------------------------------------------------------

void SceneObject::Attach(std::unique_ptr<Component> component, unsigned hooks)
{
    component->hooks_ = hooks;
    // Without an OnStart of its own a component counts as started and never enters the start
    // queue.
    component->started_ = !(hooks & Start);
    auto& tree = SceneTree::Current();
    if (hooks & Frame) tree.frameHooks_.push_back(component.get());
    if (hooks & Physics) tree.physicsHooks_.push_back(component.get());
    if (hooks & Late) tree.lateHooks_.push_back(component.get());
    components_.push_back(std::move(component));
    if (!activeInTree_) return;
    Create();
    SwitchLive();
}

void SceneObject::RemoveComponent(Component& component)
{
    // Marked dead first, so that SwitchLive takes it for inactive and runs OnDeactivated. The
    // memory stays until FreeComponent, so a component can destroy itself from its own hook.
    component.dead_ = true;
    component.EndLife();
    SwitchLive();
    SceneTree::Current().deadComponents_.push_back(&component);
}

void SceneObject::FreeComponent(Component& component)
{
    if (component.created_) Guarded("OnTeardown", [&] { component.OnTeardown(); });
    component.StopAllRoutines();
    std::erase_if(components_, [&](auto& each) { return each.get() == &component; });
}

// --- the tree ---------------------------------------------------------------------------------------

SceneObject& SceneObject::Root()
{
    return parent_ ? parent_->Root() : *this;
}

SceneObject* SceneObject::Child(std::string_view path) const
{
    auto slash = path.find('/');
    auto first = path.substr(0, slash);
    // "Step1/Hole" is split at the slash into "Step1" and "Hole". Only the first living child
    // named "Step1" is followed, so a "Hole" below a second one isn't found.
    for (auto* child : children_) {
        if (child->name != first || child->destroyed_) continue;
        return slash == path.npos ? child : child->Child(path.substr(slash + 1));
    }
    return nullptr;
}

SceneObject* SceneObject::FindObject(std::string_view wanted) const
{
    for (auto* child : children_) {
        if (child->name == wanted && !child->destroyed_) return child;
        // Depth first: a match deep below the first child wins over a second child of that name.
        if (auto* found = child->FindObject(wanted)) return found;
    }
    return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& other) const
{
    for (const auto* o = this; o; o = o->parent_)
        if (o == &other) return true;
    return false;
}

// Leaves `activeInTree_` as it was, so that a child from DeleteAllChildren still gets its
// OnDeactivated when it is switched off before the teardown.
void SceneObject::Detach()
{
    if (!parent_) return;
    std::erase(parent_->children_, this);
    parent_ = nullptr;
    MarkMoved();
}

void SceneObject::SetParent(SceneObject& parent, Keep keep)
{
    if (&parent == parent_) return SetLast();
    if (parent.IsBelow(*this)) throw std::logic_error("an object can't hang below itself: " + Path());
    // Read while the old parent still counts; the same world place is then expressed in the new
    // parent's space. From world x 130, a parent at x 100 without turn or scale gives local x 30.
    Transform world = World();
    if (parent_) std::erase(parent_->children_, this);
    parent_ = &parent;
    parent.children_.push_back(this);
    MarkMoved();
    if (keep == Keep::World) {
        Transform local = parent.World().Inverse() * world;
        SetLocalPosition(local.origin);
        SetEuler(local.Euler());
        SetScale(local.Scale());
    }
    // Last, as this may run hooks, which then find the object in its final place.
    RefreshActive();
}

int SceneObject::SiblingIndex() const
{
    if (!parent_) return 0;
    auto& siblings = parent_->children_;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index)
{
    if (!parent_) return;
    auto& siblings = parent_->children_;
    std::erase(siblings, this);
    // The index counts without the object itself: of A, B, C, moving A to 1 gives B, A, C. SetLast
    // relies on the clamp.
    index = std::clamp(index, 0, int(siblings.size()));
    siblings.insert(siblings.begin() + index, this);
}

std::string SceneObject::Path() const
{
    // Leaves out the root: "Hole" in "Board" below the root gives "Board/Hole".
    return parent_ && parent_->parent_ ? parent_->Path() + "/" + name : name;
}

void SceneObject::Visit(const std::function<void(SceneObject&)>& visit)
{
    visit(*this);
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->Visit(visit);
}

void SceneObject::Visit(const std::function<void(const SceneObject&)>& visit) const
{
    visit(*this);
    for (const auto* child : children_) child->Visit(visit);
}

// --- the switch -------------------------------------------------------------------------------------

void SceneObject::SetActive(bool active)
{
    if (active_ == active) return;
    active_ = active;
    RefreshActive();
}

void SceneObject::RefreshActive()
{
    // Without a parent this is false; the scene root counts as on only because App sets its flag.
    bool active = active_ && parent_ && parent_->activeInTree_;
    if (active == activeInTree_) return;
    MarkActive(active);
    if (active) Create();
    SwitchLive();
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->SwitchLiveBelow();
}

void SceneObject::MarkActive(bool active)
{
    activeInTree_ = active;
    for (auto* child : children_) child->MarkActive(active && child->active_);
}

// Hooks may add, switch and remove as they like, so lists are walked by index and flags tell what is done.
void SceneObject::Create()
{
    if (!activeInTree_) return;
    for (std::size_t i = 0; i < components_.size(); ++i) {
        auto& component = *components_[i];
        if (component.created_ || component.dead_) continue;
        // Set before the hook, since OnCreate may call With, which comes back into Create for the
        // same object.
        component.created_ = true;
        if (!Guarded(name + ": OnCreate", [&] { component.OnCreate(); }))
            SceneTree::Current().onBrokenStart(component);
    }
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->Create();
}

void SceneObject::SwitchLive()
{
    for (std::size_t i = 0; i < components_.size(); ++i) {
        auto& component = *components_[i];
        bool live = component.IsActive() && component.created_;
        if (live == component.live_) continue;
        component.live_ = live;
        if (live) {
            if (!component.started_) SceneTree::Current().toStart_.push_back(&component);
            Guarded(name + ": OnActivated", [&] { component.OnActivated(); });
        } else {
            Guarded(name + ": OnDeactivated", [&] { component.OnDeactivated(); });
        }
    }
    // A disabled component on an active object keeps its routines; only an object that is off in
    // the tree ends them.
    if (activeInTree_) return;
    for (auto& component : components_) component->StopAllRoutines();
}

void SceneObject::SwitchLiveBelow()
{
    SwitchLive();
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->SwitchLiveBelow();
}

// The last hooks before the memory is freed: first all are switched off, then all torn down.
void SceneObject::TearDown()
{
    for (std::size_t i = 0; i < components_.size(); ++i)
        if (auto& component = *components_[i]; component.created_)
            Guarded(name + ": OnTeardown", [&] { component.OnTeardown(); });
    for (std::size_t i = children_.size(); i-- > 0;) children_[i]->TearDown();
    for (auto& component : components_) component->StopAllRoutines();
}

// --- the place --------------------------------------------------------------------------------------

void SceneObject::MarkMoved()
{
    if (moved_) return;  // then all below are marked too
    moved_ = true;
    for (auto* child : children_) child->MarkMoved();
}

// Where the anchors put the pivot, from the parent's pivot.
Vec2 SceneObject::AnchorPoint() const
{
    if (!parent_ || place_.anchor == Anchors{parent_->place_.pivot}) return {};
    Vec2 size = parent_->Size(), corner = -parent_->place_.pivot * size;
    // Stretched anchors use the pivot's share between them. For a parent 200 wide with pivot 0.5
    // the corner is at -100: an anchor of 1 gives -100 + 1 * 200 = 100, and anchors from 0 to 1
    // with an own pivot of 0.5 give 0.
    Vec2 share = place_.anchor.min + (place_.anchor.max - place_.anchor.min) * place_.pivot;
    return corner + share * size;
}

void SceneObject::SetAt(Vec3 at)
{
    if (place_.at == at) return;
    place_.at = at;
    MarkMoved();
}

Vec3 SceneObject::LocalPosition() const
{
    return place_.at + Vec3(AnchorPoint());
}

void SceneObject::SetLocalPosition(Vec3 position)
{
    SetAt(position - Vec3(AnchorPoint()));
}

void SceneObject::SetPosition(Vec3 position)
{
    SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}

void SceneObject::SetEuler(Vec3 degrees)
{
    if (euler_ == degrees) return;
    euler_ = degrees;
    MarkMoved();
}

void SceneObject::SetScale(Vec3 scale)
{
    if (scale_ == scale) return;
    scale_ = scale;
    MarkMoved();
}

const Transform& SceneObject::World() const
{
    if (!moved_) return world_;
    Vec2 stretch = place_.anchor.max - place_.anchor.min;
    // `place_.size` comes on top of the stretch: anchors from 0 to 1 under a parent 1000 wide,
    // with a size of -40, give 960.
    fullSize_ = parent_ && stretch != Vec2{} ? place_.size + stretch * parent_->Size() : place_.size;
    Transform local = Transform::From(LocalPosition(), euler_, scale_);
    // Asking the parent clears its mark too, so no clean object has a moved one above it. The
    // early return in MarkMoved depends on that.
    world_ = parent_ ? parent_->World() * local : local;
    moved_ = false;
    return world_;
}

Vec2 SceneObject::Size() const
{
    World();
    return fullSize_;
}

void SceneObject::SetSize(Vec2 size)
{
    // Only the added part is stored: where -40 on a stretch of 1000 gives 960, setting 900 changes
    // it by -60 to -100.
    Vec2 change = size - Size();
    if (change == Vec2{}) return;
    place_.size += change;
    MarkMoved();
}

Rect SceneObject::LocalRect() const
{
    Vec2 size = Size(), corner = -place_.pivot * size;
    return {corner, corner + size};
}

std::array<Vec3, 4> SceneObject::WorldCorners() const
{
    Rect r = LocalRect();
    return {ToWorld({r.min.x, r.min.y}), ToWorld({r.min.x, r.max.y}), ToWorld({r.max.x, r.max.y}),
            ToWorld({r.max.x, r.min.y})};
}

Rect SceneObject::WorldRect() const
{
    auto corners = WorldCorners();
    // Starts at a corner, since starting at zero would pull the origin into the rectangle.
    Rect all{corners[0].xy(), corners[0].xy()};
    for (Vec3 c : corners) {
        all.min = {std::min(all.min.x, c.x), std::min(all.min.y, c.y)};
        all.max = {std::max(all.max.x, c.x), std::max(all.max.y, c.y)};
    }
    return all;
}

void SceneObject::SetAnchor(Anchors anchor)
{
    if (place_.anchor == anchor) return;
    place_.anchor = anchor;
    MarkMoved();
}

void SceneObject::SetPivot(Vec2 pivot)
{
    // `at` stays, so with point anchors the pivot keeps its spot and the rectangle shifts around
    // it.
    place_.pivot = pivot;
    MarkMoved();
}

}  // namespace lumidor
