// Paints a bottle with its liquid. The glass tilts; the object doesn't, and the liquid stays level.
#pragma once
#include <array>

#include "games/sorting/shared/colors.h"
#include "games/sorting/shared/drawing.h"
#include "games/sorting/water_sort/glass.h"
#include "games/sorting/water_sort/hide_element.h"
#include "games/sorting/water_sort/level.h"
#include "platform/draw/graphic.h"

namespace lumidor::water_sort {

class BottleView : public Graphic {
public:
    struct Segment {
        int colorId = 0;
        Tint color;
        HideElement hideElement;
    };
    struct Pose {
        int size = numSegments;  // of the glass
        float fillAmount = 0;    // segments
        float angle = 0;
        friend bool operator==(const Pose&, const Pose&) = default;
    };

    Pose pose;
    std::array<Segment, numSegments> segments;  // from the bottom up; those above the fill are left over
    float streamLength = 0;                     // of what falls from its lip
    Tint streamColor;
    float liquidAlpha = 1;

    Glass Shape() const { return Glass(pose.size); }
    void Draw(DrawList& list) override;
    Rect Bounds() const override { return {{-600, -600}, {600, 700}}; }

private:
    void UpdateOutlines();
    void DrawLiquid(DrawList& list) const;
    Color ShownColor(int segment, bool dark) const;
    void DrawSurface(DrawList& list) const;

    std::optional<Pose> outlinedPose_;
    Outline wall_, rim_, inside_, shine_;
    std::vector<Outline> bands_;
    float level_ = 0;
    std::array<sorting::SignPainter, numSegments> signs_;
};

}  // namespace lumidor::water_sort
