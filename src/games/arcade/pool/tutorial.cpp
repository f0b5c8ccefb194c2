#include "games/arcade/pool/tutorial.h"

#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/pool/aim_view.h"
#include "games/arcade/pool/table_view.h"
#include "models/minigame_settings.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor::pool {
namespace {

constexpr float tableHeight = 1600, margin = 20;  // with its frame, in canvas pixels; around it
constexpr float unit = (TutorialBuilder::boardSize.y - 2 * margin) / tableHeight / Table::pixel;
constexpr double pullSeconds = 0.8;
constexpr int upperLeft = 0, upperRight = 1;  // pockets

// A table that plays one shot of RED by itself.
class Demonstration : public Component {
public:
    Demonstration()
    {
        object.With<SortingGroup>();
        tableView_ = object.Add("Table").With<TableView>(bool(MinigameSettings::Instance().PoolUseNewStyle));
        aimView_ = object.Add("Aim").With<AimView>();
    }
    void Start(const Round& round)
    {
        round_ = round;
        tableView_->Show(round_.table);
        aimView_->ClearDraggingVisuals();
        aimView_->PutInputFeedbackAt(round_.billiardWhite().position);
        aimView_->AnimateInputFeedback();
    }
    void PullBack(Vec2 pull)
    {
        Vec2 white = round_.billiardWhite().position;
        Vec2 direction = pull.Normalized();
        aimView_->HideInputFeedback();
        aimView_->AimTrajectorytLine(white, white + direction * *FreeDistance(round_.table, direction),
                                     false);
        if (MinigameSettings::Instance().PoolUseGuideline)
            aimView_->ShowGuide(FirstHitPrediction(round_.table, direction, GuideType::TargetLine));
        GameTween::Value(*this, Vec2{}, pull, float(pullSeconds))
            .SetCurve(Ease::InOutCubic)
            .SetOnUpdate([this, white](Vec2 now) { aimView_->AimInputLine(white, white - now); });
    }
    void Shoot(Vec2 pull)
    {
        aimView_->ClearDraggingVisuals();
        round_.ShootBilliardWhite(ShotVelocity(pull));
    }
    void OnFrame() override
    {
        if (round_.table.IsAtRest()) return;
        for (auto& event : round_.Step(Time::Delta()))
            if (event.kind == TableEvent::Kind::Drop)
                tableView_->BilliardInPocket(event.billiard, event.other);
        tableView_->RollOn(round_.table);
    }

private:
    Round round_;
    Ref<TableView> tableView_;
    Ref<AimView> aimView_;
};

// The last of the balls goes into the pocket.
void Play(TutorialBuilder& tutorial, Demonstration& table, const std::vector<Billiard>& billiards, int pocket)
{
    Round round = Round::RetoreGameState(Player::RED, billiards);
    Vec2 white = round.billiardWhite().position, target = billiards.back().position;
    Vec2 contact =
        target - (Table::Pockets()[pocket].mouth - target).Normalized() * (2 * Table::billardColliderRadius);
    Vec2 pull = (contact - white).Normalized() * 6;
    auto place = [](Vec2 onTable) { return TutorialBuilder::boardAt + onTable * unit; };
    tutorial.Start([&table, round] { table.Start(round); })
        .Wait(0.4)
        .Press(place(white))
        .Call([&table, pull] { table.PullBack(pull); })
        .MoveTo(place(white - pull), pullSeconds)
        .Wait(0.3)
        .Call([&table, pull] { table.Shoot(pull); })
        .Lift()
        .Wait(1.8);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    using enum BilliardType;
    auto& table = area.Add("Small", {.at = TutorialBuilder::boardAt, .scale = unit}).With<Demonstration>();
    TutorialBuilder tutorial(area);

    tutorial.Page("Pull back and let go!", "Pull farther to shoot harder.");
    Play(tutorial, table, {{WHITE, {0, -3}}, {BLACK, {-6, 11}}, {BLUE, {-4, 2}}, {RED, {3, 6}}}, upperRight);
    tutorial.Page("Pot the balls of your colour.", "Whoever pots one shoots again.");
    Play(tutorial, table,
         {{WHITE, {3, -3}}, {BLACK, {5, -9}}, {BLUE, {1, 12}}, {RED, {6, 3}}, {RED, {-4, 8}}}, upperLeft);
    tutorial.Page("The black ball comes last.", "Pot it too early and you lose!");
    Play(tutorial, table, {{WHITE, {-3, -3}}, {BLUE, {-6, 3}}, {BLUE, {7, -4}}, {BLACK, {3, 7}}}, upperRight);
}

}  // namespace lumidor::pool
