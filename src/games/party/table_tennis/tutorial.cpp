/*
 * Shows how to play by running real matches on a small board. Each page scripts a start and then
 * movements of the hands; on every frame these go through a MatchClock as if they were fingers,
 * and the match and its view do the rest. The ball is thus never animated: where it goes follows
 * from the scripted swings.
 */
#include "games/party/table_tennis/tutorial.h"

#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/party/table_tennis/match_clock.h"
#include "games/party/table_tennis/table_view.h"
#include "platform/scene/time.h"

namespace lumidor::table_tennis {
namespace {

constexpr float unit = 21;  // pixels, so that the table and both paddles fit the board

// A match in which the tutorial moves both hands.
class Demonstration : public Component {
public:
    Vec3 red, blue;  // the hands

    void Start(Vec3 redAt, Vec3 blueAt)
    {
        // Builds a new match in place, as a Match can't be copied.
        match_.emplace();
        // Forgets the hands' earlier positions too. Otherwise the jump to the new start would
        // count as a swing.
        clock_ = {};
        // The paddles are put under the hands, since they would otherwise ease over from their
        // usual places.
        red = match_->racchettaRossa.position = redAt;
        blue = match_->racchettaBlu.position = blueAt;
        match_->pallina.Servizio(Player::RED);
        view_.Reset(*match_);
    }

    void Move(Vec3& hand, Vec3 to, float seconds)
    {
        // The tween writes into the member itself, red or blue, which OnFrame reads.
        GameTween::Value(object, hand, to, seconds).SetCurve(Ease::InOutCubic).SetOnUpdate([&hand](Vec3 now) {
            hand = now;
        });
    }

    void OnFrame() override
    {
        // Nothing to show until the first Start.
        if (!match_) return;
        clock_.Advance(Time::Delta(), red, blue, [this](auto redGrip, auto blueGrip) {
            view_.NoteStep(*match_, match_->Step(redGrip, blueGrip, 0, Random::Effects()));
        });
        view_.Show(clock_.ShareOfNextStep());
    }

private:
    TableView& view_ = object.With<TableView>();
    std::optional<Match> match_;
    MatchClock clock_;
};

void Serve(TutorialBuilder& tutorial, Ref<Demonstration> show, Vec3 from, Vec3 to, Vec3 opponent)
{
    constexpr float seconds = 0.6f;
    // The demonstration is scaled by unit, but the pictured finger is placed in pixels: {-4, 1,
    // -15} lies 84 to the left of boardAt and 315 below it.
    auto place = [](Vec3 point) { return TutorialBuilder::boardAt + ToScene(point).xy() * unit; };
    tutorial.Start([=] { show->Start(from, opponent); }).Wait(0.4).Press(place(from));
    // Hand and pictured finger set out together and take equally long. Lift concerns the picture
    // only; the hand goes on holding the paddle where it stopped.
    tutorial.Call([=] { show->Move(show->red, to, seconds); }).MoveTo(place(to), seconds).Lift().Wait(1.8);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    TutorialBuilder::AddGround(area, floorColor);
    Ref show = area.Add("Small", {.at = TutorialBuilder::boardAt, .scale = unit}).With<Demonstration>();
    TutorialBuilder tutorial(area);

    tutorial.Page("Drag your bat into the ball!", "It has to bounce once before you return it.");
    Serve(tutorial, show, {0, 1, -15}, {0, 1, -9}, {-5, 1, 15});

    tutorial.Page("Swing sideways to aim.", "A faster swing hits harder.");
    // The hand moves 6 to the right and 6 forwards on one curve, so the aim is the same all along:
    // 1 / sqrt(2), about 0.7 to the right.
    Serve(tutorial, show, {-4, 1, -15}, {2, 1, -9}, {-2, 1, 15});

    tutorial.Page("Two players, one keyboard?", "Red: arrow keys. Blue: W, A, S, D.");
    tutorial.Start([=] { show->Start({0, 1, -15}, {-6, 1, 15}); }).Wait(0.5);
    tutorial.Call([=] { show->Move(show->red, {0, 1, -11}, 0.4f); }).Wait(0.4);
    // RED's swing was straight along x = 0, and BLUE now comes over from x = -6 into the ball's
    // way.
    tutorial.Call([=] { show->Move(show->blue, {0, 1, 14}, 0.5f); }).Wait(5);
}

}  // namespace lumidor::table_tennis
