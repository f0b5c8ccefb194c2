/*
 * Sets up what the card scenes have in common: a camera fitted to the screen, the lift of the
 * layout, and helpers that add buttons, wells and particle effects. The camera component adjusts
 * itself when created and after each resize, whereas the lift is computed only when a caller asks
 * for it. Effects are added inactive and start when they are switched on.
 */
#include "games/cards/shared/solitaire/stage.h"

#include "platform/draw/screen.h"

namespace lumidor::cards {

void CameraAdjuster::OnCreate()
{
    Screen::OnResized().Add(*this, [this] { Adjust(); });
    Adjust();
}

void CameraAdjuster::Adjust()
{
    auto shareOf = [](float value, float from, float to) {
        return std::clamp((value - from) / (to - from), 0.f, 1.f);
    };
    Vec2 screen = Screen::Size();
    auto& camera = *object.Get<Camera>();
    camera.minAspect = 0;
    // The size is half the visible height, derived from the width that has to fit: at 1080 by 1920
    // pixels it is 4.5 * 1920 / 1080 / 2 = 4.
    camera.size = Lerp(horizontalUnits1080, horizontalUnits2048, shareOf(screen.x, 1080, 2048)) * screen.y /
                  screen.x / 2;
    // This needs the size just set. Size 4 is about 0.53 of the way from 3 to 4.9, which puts y
    // close to 0; beyond either end the clamped share keeps that end's offset.
    object.SetAt({0, Lerp(yOffsetFor3, yOffsetFor4d9, shareOf(camera.size, 3, 4.9f)), object.At().z});
}

GameStage MakeCardStage(SceneObject& game, Tint felt)
{
    GameStage stage = MakeStage(game, felt);
    stage.camera.object.With<CameraAdjuster>();
    return stage;
}

void AdjustYOffset(SceneObject& layout, float topPileY, float closeBottomY, float maxSpaceAtTopOfScreen)
{
    // The lift is absolute, not added to the present one, so `topPileY` has to be measured without
    // it. With the pile at 3, the button's edge at 4.5 and 0.9 allowed, the layout goes up by 0.6;
    // a negative result becomes 0.
    Vec3 at{0, std::max(0.f, closeBottomY - topPileY - maxSpaceAtTopOfScreen)};
    if (at != layout.At()) layout.SetAt(at);
}

PowerButton& AddTableButton(SceneObject& canvas, std::string name, std::string icon, bool withLabel, Vec2 at,
                            std::function<void()> onTap)
{
    // The label copies `name`, so the look has to be complete before `name` is moved into the
    // button.
    PowerButtonLook look{
        .icon = std::move(icon), .label = withLabel ? name : "", .radius = 62, .labelInk = Palette::white};
    auto& button = AddPowerButton(canvas, std::move(name), look, {.at = at, .anchor = Anchors::Bottom},
                                  std::move(onTap));
    button.inactiveLabelColor = Palette::white.WithAlpha(0.45f);
    return button;
}

Shape& AddWell(SceneObject& pile)
{
    return pile.Add("Well", {.size = cardSize}).With<Shape>(wellColor, cardRadius);
}

Particles& AddWinEffect(SceneObject& canvas)
{
    return canvas.Add("WinEffect", {.at = {0, -200}, .active = false})
        .With<Particles>(Burst{.count = 90,
                               .picture = "confetti/star",
                               .tints = {Palette::honey, Palette::coral, Palette::white, Palette::azure},
                               .seconds = 2.2f,
                               .secondsSpread = 0.5f,
                               .size = 46,
                               .sizeSpread = 16,
                               .speed = 1300,
                               .speedSpread = 500,
                               .spread = 80,
                               .area = {500, 100}});
}

Particles& AddSparks(SceneObject& parent)
{
    auto& sparks = parent.Add("Sparks", {.active = false})
                       .With<Particles>(Burst{.count = 22,
                                              .picture = "spark",
                                              .tints = {Palette::honey, Palette::white},
                                              .seconds = 0.8f,
                                              .size = 36,
                                              .speed = 320,
                                              .gravity = -250});
    sparks.order = 3000;  // above every card
    return sparks;
}

void PlayEffect(Particles& effect)
{
    // Switching off first lets an effect that is still active start again from the beginning.
    effect.object.SetActive(false);
    effect.object.SetActive(true);
}

}  // namespace lumidor::cards
