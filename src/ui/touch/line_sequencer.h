// Lets the player draw a line through objects with one finger: on to the next one, back to undo, lift to
// finish.
//
//     auto& line = board.Add("Line").With<LineSequencer<Tile*>>(Palette::coral, 40);
//     line.isTouching = [](Tile* tile, Vec2 world, float) { return tile->Contains(world); };
//     line.getCenterPos = [](Tile* tile) { return tile->object.Position().xy(); };
//     line.onSelected = [this](Tile* tile) { PlayNote(tile); };
//
//     line.CheckTouches(tiles);   // once in every frame
//
// The game decides what may be joined (in `isTouching`) and what a finished line means (in `onTouchEnded`). T
// is anything that can be compared: a component's pointer, a cell. The callbacks may change the selection.
#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <vector>

#include "foundation/log/enforce.h"
#include "foundation/time/timers.h"
#include "platform/base/color.h"
#include "platform/scene/component.h"
#include "ui/touch/drag_tracker.h"

namespace lumidor {

class Line;

// The line as it is seen. Its joints and ends are round.
class SequencerLine : public Component {
public:
    // In the world: the objects' centres, and the finger while it is away from them.
    std::vector<Vec2> points;
    bool drawUnfinishedSegment = true;  // to the finger

    SequencerLine(Tint tint, float thickness);

    void SetLineThickness(float thickness);  // in canvas pixels
    void SetLineColour(Tint colour);
    Vec2 AdjustPoint(Vec2 world) const;  // to where lines beside this one have their points

protected:
    void Draw(std::size_t pointCount);
    Vec2 GetWorldPos(Vec2 screen) const;
    float CanvasScale() const;  // world units in a canvas pixel

private:
    Line& line_;
};

template<class T>
class LineSequencer : public SequencerLine {
public:
    // Whether the finger, at that place in the world, joins the object. Scale: world units in a canvas pixel.
    std::function<bool(const T&, Vec2 world, float scale)> isTouching;
    std::function<Vec2(const T&)> getCenterPos;  // in the world
    std::function<void(const T&)> onSelected;
    // The flag tells that the touch is over; then it comes for every object, selected or not.
    std::function<void(const T&, bool)> onDeselected;
    std::function<void(const std::vector<T>&)> onDeselectedMultiple;  // by one jump back, the last one first
    std::function<void()> onTouchEnded;                               // the selection still stands
    std::function<void()> listUpdatedMaybe;                           // the free end has moved

    bool canJumpBackToAnyPoint = false;       // not only to the object before the last
    bool clearSequenceOnTouchCancel = false;  // a cancelled touch ends with nothing selected

    std::vector<T> selectedObjs;
    std::optional<DragTracker> dragTracker;                // while a line is drawn
    TimerExcludingAppPauses timeSinceLastTouchBeginTimer;  // also of touches beside all objects

    using SequencerLine::SequencerLine;

    struct Rules {
        int maxSelectedObjs = 9999;  // from then on nothing follows the finger
        int numPermanentTiles = -1;  // so many can't be undone
        bool allowStartWithNonTouchDown = false;
    };
    // Of several objects under the finger the first one counts.
    void CheckTouches(const std::vector<T>& objs, const Rules& rules = {})
    {
        if (!dragTracker) Start(objs, rules);
        if (!dragTracker) return;
        Touch touch;
        bool isDragging = dragTracker->IsStillDragging(touch);
        // A quick finger crosses several objects in a frame, also in the one in which it lifts.
        for (Vec2 place : touch.way) Move(objs, GetWorldPos(place), rules);
        if (!isDragging) End(objs);
        Redraw();
    }

    bool InDrag() const { return dragTracker.has_value(); }

    // Forgets the line, without any callback.
    void Reset()
    {
        dragTracker.reset();
        selectedObjs.clear();
        points.clear();
        Redraw();
    }
    void SetSelectedObjs(std::vector<T> objs)
    {
        selectedObjs = std::move(objs);
        points.clear();
        for (auto& obj : selectedObjs) points.push_back(getCenterPos(obj));
    }
    void AddObjectToLine(const T& obj)
    {
        DropFreeEnd();
        selectedObjs.push_back(obj);
        points.push_back(getCenterPos(obj));
    }

    void OnAppPause(bool) override
    {
        if (dragTracker) dragTracker->GameIsAboutToPause();
    }

private:
    template<class F, class... Args>
    static void Call(const F& function, const Args&... args)
    {
        if (function) function(args...);
    }

    std::optional<T> GetObjAtPosition(const std::vector<T>& objs, Vec2 world) const
    {
        Enforce::NotEmpty(objs, "No blocks!?");
        float scale = CanvasScale();
        auto found =
            std::find_if(objs.begin(), objs.end(), [&](auto& obj) { return isTouching(obj, world, scale); });
        return found == objs.end() ? std::nullopt : std::optional(*found);
    }

    // A finger that was already down may have crossed several in this frame.
    std::optional<T> GetFirstObj(const std::vector<T>& objs, const Touch& touch) const
    {
        for (Vec2 place : touch.way.empty() ? std::vector{touch.position} : touch.way)
            if (auto obj = GetObjAtPosition(objs, GetWorldPos(place))) return obj;
        return {};
    }

    void Start(const std::vector<T>& objs, const Rules& rules)
    {
        for (auto& touch : DragTracker::GetBeganTouches(rules.allowStartWithNonTouchDown)) {
            auto obj = GetFirstObj(objs, touch);
            timeSinceLastTouchBeginTimer.Reset();
            if (!obj) continue;
            if (!Enforce::Empty(selectedObjs, "selectedObjs unexpectedly non-empty on touch begin")) return;
            SetSelectedObjs({*obj});
            Call(onSelected, *obj);
            dragTracker.emplace(touch, true, rules.allowStartWithNonTouchDown);
            return;
        }
    }

    void Move(const std::vector<T>& objs, Vec2 world, const Rules& rules)
    {
        auto obj = GetObjAtPosition(objs, world);
        DropFreeEnd();
        if (!obj) {
            if (int(selectedObjs.size()) >= rules.maxSelectedObjs) return;
            points.push_back(world);
            return Call(listUpdatedMaybe);
        }
        auto at = std::find(selectedObjs.begin(), selectedObjs.end(), *obj);
        if (at == selectedObjs.end()) {
            AddObjectToLine(*obj);
            return Call(onSelected, *obj);
        }
        GoBackTo(at - selectedObjs.begin(), rules);
    }

    void GoBackTo(std::size_t index, const Rules& rules)
    {
        std::size_t count = selectedObjs.size();
        std::size_t left = std::max(index + 1, std::size_t(std::max(rules.numPermanentTiles, 0)));
        bool isOneStep = index + 2 == count;
        if (left >= count || !(isOneStep || canJumpBackToAnyPoint)) return;
        std::vector<T> removed(selectedObjs.rbegin(), selectedObjs.rend() - std::ptrdiff_t(left));
        selectedObjs.erase(selectedObjs.begin() + std::ptrdiff_t(left), selectedObjs.end());
        DropFreeEnd();
        if (isOneStep)
            Call(onDeselected, removed[0], false);
        else
            Call(onDeselectedMultiple, removed);
    }

    void End(const std::vector<T>& objs)
    {
        bool clearsFirst = clearSequenceOnTouchCancel && dragTracker->WasCanceled();
        if (!clearsFirst) Call(onTouchEnded);
        for (auto& list : {selectedObjs, objs})
            for (auto& obj : list) Call(onDeselected, obj, true);
        selectedObjs.clear();
        points.clear();
        if (clearsFirst) Call(onTouchEnded);
        dragTracker.reset();
    }

    void DropFreeEnd() { points.resize(std::min(points.size(), selectedObjs.size())); }
    void Redraw() { Draw(drawUnfinishedSegment ? points.size() : selectedObjs.size()); }
};

}  // namespace lumidor
