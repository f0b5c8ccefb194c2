#include "games/arcade/pool/computer_player.h"

#include "games/arcade/pool/cue.h"

namespace lumidor::pool {
namespace {

constexpr float hardestPull = 10, widestError = 2;  // in the units of a pull
constexpr float fullEnough = 0.25f;                 // share of its speed that the white ball hands on

// The balls that the player may pot now, the nearest to the white one first.
std::vector<int> BilliardsToPot(const Round& round)
{
    auto& billiards = round.table.billiards;
    std::vector<int> targets;
    for (int i = Round::black; i < int(billiards.size()); ++i) {
        auto& billiard = billiards[i];
        if (!billiard.isScored && round.MayHitFirst(billiard.type)) targets.push_back(i);
    }
    auto distance = [&](int i) { return Distance(billiards[i].position, round.White().position); };
    std::sort(targets.begin(), targets.end(), [&](int a, int b) { return distance(a) < distance(b); });
    return targets;
}

// Sideways a pocket is hard to hit.
float Opening(const Pocket& pocket, Vec2 direction)
{
    auto sign = [](float v) { return float((v > 0) - (v < 0)); };
    return Dot(direction, Vec2{sign(pocket.position.x), sign(pocket.position.y)}.Normalized());
}

struct Shot {
    Vec2 direction;
    float ease = 0;  // how much it forgives; 0: it can't pot
};

Shot PotInto(const Round& round, int target, int pocketIndex)
{
    auto& table = round.table;
    auto& pocket = Table::Pockets()[pocketIndex];
    Vec2 from = round.White().position, ball = table.billiards[target].position;
    Vec2 way = pocket.mouth - ball, toPocket = way.Normalized();
    Vec2 toBall = ball - toPocket * (2 * Table::billiardRadius) - from, direction = toBall.Normalized();

    float fullness = Dot(direction, toPocket);
    if (fullness < fullEnough) return {};
    auto first = table.Cast(from, direction, Round::white);
    auto last = table.Cast(ball, toPocket, target);
    if (!first || first->billiard != target || !last || last->pocket != pocketIndex) return {};
    return {direction, fullness * Opening(pocket, toPocket) / (toBall.Length() * way.Length())};
}

// Pots, the easiest first, and behind them plain shots at each ball, the nearest first.
std::vector<Shot> FindShots(const Round& round)
{
    std::vector<Shot> shots;
    auto targets = BilliardsToPot(round);
    for (int target : targets)
        for (int pocket = 0; pocket < int(Table::Pockets().size()); ++pocket)
            if (Shot shot = PotInto(round, target, pocket); shot.ease > 0) shots.push_back(shot);
    std::sort(shots.begin(), shots.end(), [](auto& a, auto& b) { return a.ease > b.ease; });
    for (int target : targets) {
        Vec2 way = round.table.billiards[target].position - round.White().position;
        shots.push_back({way.Normalized()});
    }
    return shots;
}

enum class Outcome { LosesGame, IsFoul, IsFine };

// Simulates the shot.
Outcome Foresee(Round round, Vec2 pull)
{
    Player player = round.currentPlayerTurn;
    round.ShootBilliardWhite(ShotVelocity(pull));
    while (!round.table.IsAtRest()) round.Step();
    auto end = round.EndShot();
    if (end.winner) return end.winner == player ? Outcome::IsFine : Outcome::LosesGame;
    return end.isFoul ? Outcome::IsFoul : Outcome::IsFine;
}

// The first one without harm, else the least bad.
Vec2 ChooseWisely(const Round& round, const std::vector<Shot>& shots, float pull)
{
    Vec2 best;
    int bestOutcome = -1;
    for (auto& shot : shots) {
        auto outcome = Foresee(round, shot.direction * pull);
        if (int(outcome) > bestOutcome) best = shot.direction;
        bestOutcome = std::max(bestOutcome, int(outcome));
        if (outcome == Outcome::IsFine) break;
    }
    return best * pull;
}

}  // namespace

Vec2 ChooseShot(const Round& round, float strength, Random& random)
{
    return ChooseWisely(round, FindShots(round), hardestPull * strength) +
           random.InCircle() * (widestError * (1 - strength));
}

}  // namespace lumidor::pool
