/*
 * Plays the tutorial's three pages as scripted steps on a scaled-down board: a throw, a look at
 * the rings, and a winning throw. The steps are lambdas queued on the builder, and they capture
 * the small board and the numbers by value, so they don't lean on the locals here. A page begins
 * by putting the board into a known state, because all pages share one board, sight and dart.
 */
#include "games/party/darts/tutorial.h"

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/party/darts/board_view.h"
#include "games/party/darts/round.h"
#include "games/party/darts/sight.h"
#include "platform/draw/image.h"
#include "platform/draw/text.h"

namespace lumidor::darts {
namespace {

constexpr Vec2 fingerAt{250, -170};

struct SmallBoard {
    Ref<BoardView> board;
    Ref<Sight> sight;
    Ref<SceneObject> dart;
    Ref<Text> rest;

    void Show(int points) const
    {
        // Undoes what an earlier page left behind, such as the details of the second page and the
        // dart of the first.
        board->ShowDetails(false);
        board->HighlightPlays(points);
        rest->Set(Format("{0}", points));
        dart->SetActive(false);
    }
};

SmallBoard AddSmallBoard(SceneObject& area)
{
    auto& ground = TutorialBuilder::AddGround(area, PlayerMethods::GetBackgroundColor(Player::RED));
    auto& rest = ground.Add("Rest", {.at = {-300, 335}, .size = {140, 70}})
                     .With<Text>("", TextStyle{.size = 60, .weight = Weight::Bold});
    auto& wall = ground.Add("Wall", {.at = {-10, 20}, .scale = 0.68f});
    wall.With<SortingGroup>();
    // The pivot in the middle of the dart's top edge brings that point to the aim, not the centre
    // of the picture.
    SmallBoard small{wall.Add("Board").With<BoardView>(), wall.Add("Sight").With<Sight>(),
                     wall.Add("Dart", {.turn = 24, .pivot = {0.5f, 1}}), rest};
    small.dart->With<Image>("darts/dart").order = 2;
    return small;
}

// The slider sweeps to the value, and the finger stops it there.
void Stop(TutorialBuilder& tutorial, Ref<DartsSlider> slider, float from, float to)
{
    constexpr float approach = 0.3f;  // of the finger
    // A slider covers one unit in a second. From -1 to -0.46 takes 0.54 s, and the finger starts
    // after 0.24 s to arrive at the end. The lower limit keeps the wait from becoming negative.
    float seconds = std::max(approach, std::abs(to - from));
    tutorial.Call([=] {
        slider->SetEnabled(true);
        GameTween::Value(*slider, from, to, seconds).SetOnUpdate([=](float value) {
            slider->SetValue(value);
        });
    });
    tutorial.Wait(seconds - approach).Press(fingerAt);
    tutorial.Call([=] { slider->PlayPressEffect(); }).Lift().Call([=] { slider->SetEnabled(false); });
}

void Throw(TutorialBuilder& tutorial, SmallBoard small, int rest, Vec2 aim)
{
    tutorial.Start([=] {
        small.Show(rest);
        small.sight->Show(Player::RED);
    });
    Stop(tutorial.Wait(0.4), small.sight->horizontalSlider, -1, aim.x);
    Stop(tutorial, small.sight->verticalSlider, 0, aim.y);
    tutorial.Call([=] {
        small.sight->aimHelper->SetActive(false);
        small.dart->SetAt({0, -300});
        small.dart->SetActive(true);
        GameTween::Move(*small.dart, aim * targetRadius, 0.2f).SetLocalCoordinate();
    });
    // The wait equals the flight time, so the rest changes as the dart lands.
    tutorial.Wait(0.2).Call([=] { small.rest->Set(Format("{0}", rest - small.board->GetScore(aim, true))); });
    tutorial.Wait(1.6);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    SmallBoard small = AddSmallBoard(area);
    TutorialBuilder tutorial(area);

    tutorial.Page("Tap twice to aim!", "Each tap stops one slider.");
    Throw(tutorial, small, Round::targetScore, {-0.46f, -0.62f});

    tutorial.Page("The rings count double and triple.", "The centre is worth 25 or 50.").Start([=] {
        small.Show(Round::targetScore);
        small.board->ShowDetails(true);
        small.sight->HideSliders();
        small.sight->aimHelper->SetActive(false);
    });
    tutorial.Wait(8);

    tutorial.Page("Reach exactly 0 to win!", "An overshoot doesn't count.");
    // The aim lies in the single 17, about 0.8 radii out, which takes 17 to exactly 0.
    Throw(tutorial, small, 17, {0.25f, -0.76f});
}

}  // namespace lumidor::darts
