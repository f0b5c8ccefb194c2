/*
 * Holds the effects of one row or column: a frame that previews it, and a flash with sparks for
 * when it is filled. They are built once and start invisible, so showing one means setting its
 * tint and turning it up or playing it. ShowPreview holds until it is called again, while the
 * flash of ShowOnce fades by itself.
 */
#include "games/blocks/block_burst/view/grid_fx_controller.h"

#include "framework/audio_manager.h"
#include "framework/tween/tween.h"
#include "games/blocks/block_burst/view/look.h"

namespace lumidor::block_burst {
namespace {

constexpr float cellCorner = 26, flashSeconds = 0.4f;

Shape& AddBar(SceneObject& line, const char* name)
{
    auto& bar =
        line.Add(name, {.size = {4, 4}, .anchor = Anchors::Fill}).With<Shape>(Palette::white, cellCorner);
    bar.alpha = 0;
    return bar;
}

}  // namespace

// The sparks take their area from object.Size(), so the object must have its size before this
// component is added.
GridFXController::GridFXController()
    : frame_(AddBar(object, "Preview")),
      flash_(AddBar(object, "Flash")),
      sparks_(object.Add("Sparks", {.active = false})
                  .With<Particles>(Burst{.count = 36,
                                         .picture = "signs/square",
                                         .seconds = 0.7f,
                                         .size = 30,
                                         .sizeSpread = 14,
                                         .speed = 380,
                                         .gravity = -1100,
                                         .spin = 360,
                                         .area = object.Size()}))
{
    object.With<SortingGroup>(effectsOrder);
    frame_.outline = 7;
    // Set while the sparks are still inactive, so that activating them does not fire a burst.
    sparks_.playsAtOnce = false;
    sparks_.object.SetActive(true);
}

void GridFXController::ShowPreview(std::optional<Tint> color)
{
    frame_.alpha = color ? 1 : 0;
    if (color) frame_.tint = *color;
}

void GridFXController::ShowOnce(Tint color, float delay, const char* lineCompleteSound)
{
    // Captures by value, as it runs after the delay, when the arguments are gone. The sound is
    // only a pointer, so its text must outlive the delay.
    auto show = [this, color, lineCompleteSound] {
        if (lineCompleteSound) AudioManager::Play(lineCompleteSound);
        sparks_.tint = color;
        sparks_.Play();
        flash_.tint = color.Shaded(-0.6f);
        // Ends at alpha 0, the state AddBar left the flash in, so the next ShowOnce needs no
        // clean-up.
        GameTween::Alpha(flash_, 0, flashSeconds).SetFrom(0.7f).SetCurve(Ease::OutQuad);
    };
    GameTween::DelayedCall(*this, show, delay);
}

}  // namespace lumidor::block_burst
