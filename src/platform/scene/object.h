// The scene: a tree of named objects, each with a place, a switch and components.
//
// A finished screen is made by one builder function:
//
//     auto& board = parent.Build("Board", BuildBoard, {.at = {0, 60}, .size = {980, 980}});
//
// The new tree stays switched off until the builder has returned, so that creation hooks find it complete.
// `Copy` runs the builder again; nothing else is ever cloned.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/scene/component.h"
#include "platform/scene/place.h"

namespace lumidor {

class Canvas;
class Graphic;
class Group;
class Mask;
class SortingGroup;

enum class Keep { World, Local };  // which place an object keeps when its parent changes

class SceneObject final : public Tracked {
public:
    using Builder = std::function<void(SceneObject&)>;

    std::string name;
    std::string tag;
    int layer = 0;  // 0 to 31: which cameras show it and what it touches; children take it over when made

    // --- making and ending --------------------------------------------------------------------------
    SceneObject& Add(std::string name, const Place& place = {});
    SceneObject& Build(std::string name, Builder builder, const Place& place = {});
    // One more like this one, as its builder made it, with this one's own switch and size; the last child of
    // `parent`, or of the same parent. Only for objects that were made with Build.
    SceneObject& Copy(SceneObject* parent = nullptr);
    // References read as absent from now on, and no hook or routine below it runs any more, but for
    // OnDeactivated and OnTeardown at the end of the frame. Until then it stays in memory.
    void Destroy();
    void DestroyAfter(double seconds);  // of game time
    // Destroys the children and detaches them at once: the child count is 0 from now on.
    void DeleteAllChildren();
    bool IsDestroyed() const { return destroyed_; }

    // --- components ---------------------------------------------------------------------------------
    // Puts a new component on the object. Its creation hook has run when this returns, if the object is on.
    template<class T, class... Args>
    T& With(Args&&... args)
    {
        ComponentMaking making(*this);
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T& made = *component;
        Attach(std::move(component), HooksOf<T>());
        return made;
    }
    // The first component that is a T, which may also be an interface.
    template<class T>
    T* Get() const
    {
        for (auto& component : components_)
            if (auto* found = As<T>(*component)) return found;
        return nullptr;
    }
    template<class T>
    std::vector<T*> GetEach() const
    {
        std::vector<T*> all;
        for (auto& component : components_)
            if (auto* found = As<T>(*component)) all.push_back(found);
        return all;
    }
    // On this object or below it, parents first, also on objects that are switched off.
    template<class T>
    T* Find() const
    {
        if (auto* found = Get<T>()) return found;
        for (auto* child : children_)
            if (auto* found = child->template Find<T>()) return found;
        return nullptr;
    }
    enum class Inactive { Included, Skipped };
    template<class T>
    std::vector<T*> FindAll(Inactive inactive = Inactive::Included) const
    {
        std::vector<T*> all;
        Visit([&](const SceneObject& o) {
            if (inactive == Inactive::Skipped && !o.IsActive()) return;
            for (auto& component : o.components_)
                if (auto* found = As<T>(*component)) all.push_back(found);
        });
        return all;
    }
    // On this object or the nearest one above it.
    template<class T>
    T* FindAbove() const
    {
        for (const auto* o = this; o; o = o->parent_)
            if (auto* found = o->Get<T>()) return found;
        return nullptr;
    }

    // --- the tree -----------------------------------------------------------------------------------
    SceneObject* Parent() const { return parent_; }
    const std::vector<SceneObject*>& Children() const { return children_; }
    SceneObject& Root();
    // The child of that name, or of a path such as "Step1/Hole"; null when there is none.
    SceneObject* Child(std::string_view path) const;
    // The first object of that name below this one, at any depth.
    SceneObject* FindObject(std::string_view name) const;
    bool IsBelow(const SceneObject& other) const;  // or is it
    void SetParent(SceneObject& parent, Keep keep = Keep::World);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // beyond the end: last, drawn on top
    void SetLast() { SetSiblingIndex(1 << 30); }
    std::string Path() const;  // names joined by "/"
    // Calls `visit` for this object and all below it, parents first.
    void Visit(const std::function<void(SceneObject&)>& visit);
    void Visit(const std::function<void(const SceneObject&)>& visit) const;

    // --- the switch ---------------------------------------------------------------------------------
    void SetActive(bool active);  // hooks run inside this call
    bool IsActiveSelf() const { return active_; }
    bool IsActive() const { return activeInTree_; }  // with all its parents

    // --- the place ----------------------------------------------------------------------------------
    Vec3 At() const { return place_.at; }  // from the anchor
    void SetAt(Vec3 at);
    Vec3 LocalPosition() const;  // from the parent's pivot
    void SetLocalPosition(Vec3 position);
    Vec3 Position() const { return World().origin; }
    void SetPosition(Vec3 position);
    Vec3 Euler() const { return euler_; }  // local, in degrees, as they were set
    void SetEuler(Vec3 degrees);
    float Turn() const { return euler_.z; }
    void SetTurn(float degrees) { SetEuler({euler_.x, euler_.y, degrees}); }
    Vec3 Scale() const { return scale_; }
    void SetScale(Vec3 scale);
    void SetScale(float scale) { SetScale(Vec3{scale, scale, scale}); }
    const Transform& World() const;  // from local to world space
    Vec3 ToLocal(Vec3 world) const { return World().Inverse().Point(world); }
    Vec3 ToWorld(Vec3 local) const { return World().Point(local); }

    Vec2 Size() const;                         // of the rectangle, with what the anchors add
    void SetSize(Vec2 size);                   // so that Size() gives this
    Rect LocalRect() const;                    // around the pivot
    Rect WorldRect() const;                    // the upright rectangle that holds it
    std::array<Vec3, 4> WorldCorners() const;  // lower left, upper left, upper right, lower right
    Anchors Anchor() const { return place_.anchor; }
    void SetAnchor(Anchors anchor);  // keeps `at` and the added size
    Vec2 Pivot() const { return place_.pivot; }
    void SetPivot(Vec2 pivot);

    ~SceneObject() override;

private:
    friend class SceneTree;
    friend class Component;
    friend class DrawQueue;

    // The object on which a component is being made: its constructor finds it here.
    struct ComponentMaking {
        explicit ComponentMaking(SceneObject& object);
        ~ComponentMaking();
        SceneObject* before;
    };

    // Which hooks a type has of its own, so that a thousand sprites cost no empty calls; and what the drawing
    // looks for in every frame.
    enum Hook : unsigned { Frame = 1, Physics = 2, Late = 4, Start = 8, Drawn = 16, Grouping = 32 };
    template<class T>
    static constexpr unsigned HooksOf()
    {
        unsigned hooks = 0;
        if constexpr (!std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>) hooks |= Frame;
        if constexpr (!std::is_same_v<decltype(&T::OnPhysicsStep), void (Component::*)()>) hooks |= Physics;
        if constexpr (!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>) hooks |= Late;
        if constexpr (!std::is_same_v<decltype(&T::OnStart), void (Component::*)()>) hooks |= Start;
        if constexpr (std::is_base_of_v<Graphic, T>) hooks |= Drawn;
        if constexpr (std::is_base_of_v<SortingGroup, T> || std::is_base_of_v<Canvas, T> ||
                      std::is_base_of_v<Group, T> || std::is_base_of_v<Mask, T>)
            hooks |= Grouping;
        return hooks;
    }
    template<class T>
    static T* As(Component& component)
    {
        if (component.dead_) return nullptr;
        return dynamic_cast<T*>(&component);
    }

    SceneObject(std::string name, SceneObject* parent, const Place& place);
    void Attach(std::unique_ptr<Component> component, unsigned hooks);
    void RemoveComponent(Component& component);
    void FreeComponent(Component& component);
    void Create();  // runs the creation hooks that are due in the subtree
    void RefreshActive();
    void MarkActive(bool active);
    void SwitchLive();  // tells the components that went on or off
    void SwitchLiveBelow();
    void TearDown();
    void MarkMoved();
    Vec2 AnchorPoint() const;
    void Detach();
    void MarkDestroyed();

    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;  // owned; freed at the end of the frame
    std::vector<std::unique_ptr<Component>> components_;
    Builder builder_;
    Place place_;
    Vec3 euler_, scale_{1, 1, 1};
    bool active_ = true, activeInTree_ = false, destroyed_ = false;
    mutable bool moved_ = true;  // the cached world transform and size are out of date
    mutable Transform world_;
    mutable Vec2 fullSize_;
};

}  // namespace lumidor
