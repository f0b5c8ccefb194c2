/*
 * Plays two scripted pages in a small drawn jar without physics: tweens move the fruit pictures.
 * Each page's Start callback lays out the fruits, then Drop queues a finger gesture together with
 * the matching Aim and Fall, and the second page ends with Merge. The fruits are placed in jar
 * units under a node scaled by unit, while the finger is placed in canvas pixels.
 */
#include "games/arcade/fruit_merge/tutorial.h"

#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/fruit_merge/fruit.h"
#include "games/arcade/fruit_merge/jar_view.h"
#include "games/arcade/fruit_merge/merge_effects.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float unit = 48;  // canvas pixels
constexpr float width = 14, floorY = -7, dangerY = 4.6f, waitingY = dangerY + 1;
constexpr float aimSeconds = 0.7f, fallSeconds = 0.6f;

float Radius(int kind)
{
    return kinds[kind].modelSize / 88;
}

// Fruits that follow a script instead of the physics.
class Demonstration : public Component {
public:
    Ref<MergeEffects> effects;

    // Clears the last scene first, so a page can start again. target_ ends up as the last entry of
    // lying, so the fruit to merge with must be listed last.
    void Start(int waiting, const std::vector<std::pair<int, float>>& lying)
    {
        object.DeleteAllChildren();
        for (auto [kind, x] : lying) target_ = Add(kind, {x, floorY + Radius(kind)});
        kind_ = waiting;
        fruit_ = Add(waiting, {0, waitingY});
    }
    void Aim(float x)
    {
        GameTween::MoveX(fruit_, x, aimSeconds).SetLocalCoordinate().SetCurve(Ease::InOutCubic);
    }
    // onto is the height of the surface, so the centre stops one radius above it.
    void Fall(float onto)
    {
        GameTween::MoveY(fruit_, onto + Radius(kind_), fallSeconds)
            .SetLocalCoordinate()
            .SetCurve(Ease::InCubic);
    }
    // With the last of the lying fruits.
    void Merge()
    {
        int next = kind_ + 1;
        // Taken before target_ is destroyed. The larger fruit rests on the floor at the same x.
        Vec2 at{target_->At().x, floorY + Radius(next)};
        target_->Destroy();
        fruit_->Destroy();
        GameTween::Scale(Add(next, at), 1.f, 0.15f).SetFrom(0);
        effects->Play(next, at, Radius(next));
    }

private:
    SceneObject& Add(int kind, Vec2 at) { return AddFruitPicture(object, kind, 2 * Radius(kind), at); }

    Ref<SceneObject> fruit_, target_;
    int kind_ = 0;
};

// The waits equal the tween times, so finger and fruit travel together and the next step comes
// after the landing. x and onto are copied into the callbacks, which run later.
TutorialBuilder& Drop(TutorialBuilder& tutorial, Demonstration& fruits, float x, float onto)
{
    auto finger = [](float at) { return TutorialBuilder::boardAt + Vec2{at, 1} * unit; };
    return tutorial.Wait(0.3)
        .Press(finger(0))
        .Call([&fruits, x] { fruits.Aim(x); })
        .MoveTo(finger(x), aimSeconds)
        .Wait(0.2)
        .Lift()
        .Call([&fruits, onto] { fruits.Fall(onto); })
        .Wait(fallSeconds);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& small = area.Add("Small", {.at = TutorialBuilder::boardAt, .scale = unit});
    DrawJar(small, width, floorY, dangerY);
    auto& fruits = small.Add("Fruits").With<Demonstration>();
    fruits.effects = small.Add("Effects").With<MergeEffects>();
    TutorialBuilder tutorial(area);

    tutorial.Page("Aim and let go!", "Keep the fruits below the line.").Start([&fruits] {
        fruits.Start(3, {{6, -4.5f}, {1, -1.2f}});
    });
    Drop(tutorial, fruits, 3.5f, floorY).Wait(0.6);
    tutorial.Page("Two of a kind merge.", "Larger fruits score more.").Start([&fruits] {
        fruits.Start(4, {{6, 4.5f}, {2, 0.8f}, {4, -3.5f}});
    });
    // floorY + 2 * Radius(4) is the top of the kind 4 lying at x -3.5, so the falling one stops
    // there and the two become kind 5.
    Drop(tutorial, fruits, -3.5f, floorY + 2 * Radius(4)).Call([&fruits] { fruits.Merge(); }).Wait(1);
}

}  // namespace lumidor::fruit_merge
