// The computer against itself on the real pitch: who wins at which difficulty, and what a choice costs.
#include <benchmark/benchmark.h>

#include "games/arcade/disc_soccer/computer_player.h"
#include "games/arcade/disc_soccer/goal.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/physics/world.h"

namespace lumidor::disc_soccer {
namespace {

// Side 0 is at the bottom, and sees the pitch turned by half.
class Duel {
public:
    int shots = 0;

    Duel()
    {
        Clock::SetByHand();
        app_.Physics().bounceThreshold = 0.0001f;
        auto& scene = app_.Scene();
        scene.Add("Walls").With<SoccerWall>().Tune(variants_);
        for (int side : {0, 1}) {
            goals_[side] = scene.Add("Goal").With<SoccerGoal>(side == 0);
            // Keeps the first goal after a kick-off; a later signal, even from the other goal,
            // changes nothing.
            goals_[side]->onBall = [this, side] { conceder_ = conceder_.value_or(side); };
            for (int i = 0; i < discsOfEach; ++i)
                discs_[side]
                    .emplace_back(&scene.Add("Disc").With<SoccerPlayer>(PLAYERS_ORDER[side]))
                    ->Tune(variants_);
        }
        ball_ = scene.Add("Ball").With<SoccerBall>();
        ball_->Tune(variants_);
    }

    // Plays until one side has conceded three goals and returns the other. Shots alternate from
    // the given side; after a goal the side that conceded begins, even if it shot the ball in
    // itself.
    int Winner(std::array<Difficulty, 2> difficulties, int side)
    {
        std::array<int, 2> conceded{};
        do {
            KickOff();
            for (; !conceder_; side = 1 - side) Shoot(side, difficulties[side]);
            side = *conceder_;
        } while (++conceded[side] < 3);
        return 1 - side;
    }
    void KickOff()
    {
        auto& formation = Formations()[random_.Int(0, int(Formations().size()))];
        // Side 0 takes the formation as it is, side 1 turned by half, so (1, -3) becomes (-1, 3).
        for (int side : {0, 1})
            for (int i = 0; i < discsOfEach; ++i)
                discs_[side][i]->object.SetPosition(formation[i] * -Facing(side));
        ball_->object.SetPosition(Vec2{});
        // Must be cleared, or Winner's next loop would end before a shot.
        conceder_.reset();
    }
    // SoccerBot thinks as the top side, so for side 0 the ball and the discs are turned by half
    // before it plays. Its rays are turned back, as the physics world keeps the real places, and
    // so is the direction it answers with. Turning twice changes nothing, so one factor serves
    // both ways.
    Kick Choose(int side, Difficulty difficulty)
    {
        float facing = Facing(side);
        SoccerBot bot{ball_->position() * facing, PositionsOf(discs_[side]),
                      [&](Vec2 from, Vec2 direction, float length) {
                          return bool(app_.Physics().Ray(from * facing, direction * facing, length, rayMask));
                      }};
        for (Vec2& disc : bot.players) disc = disc * facing;
        Kick kick = bot.Play(difficulty, random_);
        kick.direction = kick.direction * facing;
        return kick;
    }

private:
    // As hard as the pieces are flicked for most players.
    static Variants UsualVariants()
    {
        std::vector<int> abValues(Variants::experiments.ranges.size(), -1);
        abValues[int(AbIndexes::Power)] = 4;
        return Variants(abValues);
    }
    static float Facing(int side) { return side == 0 ? -1 : 1; }

    // Runs one shot to its end: until the pieces rest or a goal falls. Discs behind a goal's edge
    // are then set on free places at once, without the carrying that the game shows.
    void Shoot(int side, Difficulty difficulty)
    {
        Kick kick = Choose(side, difficulty);
        discs_[side][kick.player]->Throw(kick.direction, kick.power * variants_.maxThrowForce);
        ++shots;
        auto pieces = app_.Scene().FindAll<SoccerPiece>();
        while (!conceder_ && !std::ranges::all_of(pieces, &SoccerPiece::IsAtRest)) app_.RunFrame(0.1);
        // A goal leaves the loop while pieces may still roll, and that motion must not reach the
        // next kick-off.
        for (auto* piece : pieces) piece->Stop();
        for (auto& goal : goals_)
            for (auto* disc : goal->GetPlayersBehindEdge(app_.Scene().FindAll<SoccerPlayer>()))
                disc->object.SetPosition(goal->GetFreePosition(pieces, random_));
    }

    App app_;
    Random random_{1};
    Variants variants_ = UsualVariants();
    std::array<Ref<SoccerGoal>, 2> goals_;
    std::array<std::vector<SoccerPlayer*>, 2> discs_;
    Ref<SoccerBall> ball_;
    std::optional<int> conceder_;
};

void Matches(benchmark::State& state, Difficulty stronger, Difficulty weaker)
{
    Duel duel;
    // Alternates who begins: the first match starts with side 1, the stronger, the second with
    // side 0. Winner returns 1 for the stronger side, so the sum counts that side's wins out of
    // 200.
    for (int match = 0; auto _ : state)
        state.counters["wonByStronger"] += duel.Winner({weaker, stronger}, ++match % 2);
    state.counters["shotsInAMatch"] = duel.shots / double(state.max_iterations);
}
BENCHMARK_CAPTURE(Matches, MediumAgainstEasy, Difficulty::Medium, Difficulty::Easy)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Matches, HardAgainstMedium, Difficulty::Hard, Difficulty::Medium)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Matches, HardAgainstEasy, Difficulty::Hard, Difficulty::Easy)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);

void ChoiceAtTheKickOff(benchmark::State& state)
{
    Duel duel;
    duel.KickOff();
    for (auto _ : state) benchmark::DoNotOptimize(duel.Choose(1, Difficulty::Hard));
}
BENCHMARK(ChoiceAtTheKickOff)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumidor::disc_soccer
