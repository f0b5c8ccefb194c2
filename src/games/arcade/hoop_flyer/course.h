// Decides where the next hoop hangs, what is special about it, and when the walls close in.
#pragma once
#include <optional>

#include "games/arcade/hoop_flyer/settings.h"
#include "platform/base/math.h"
#include "platform/base/random.h"

namespace lumidor::hoop_flyer {

constexpr int numHoops = 3;  // on the field at a time

struct HoopPlan {
    enum class Kind { Plain, Shield, Hazard, Inverted };
    struct Movement {
        Vec2 to;      // from the hoop's place, and back
        float start;  // share of the way
        float speed;
        bool isHorizontal;
    };

    Vec2 at;
    float scale = 1, angle = 0;
    Kind kind = Kind::Plain;
    std::optional<Movement> movement;
    bool closesWalls = false;  // they begin to as this hoop is placed
};

class Course {
public:
    Course(HoopFlyerSettings settings, Random& random) : configs(std::move(settings)), random_(random) {}

    void Start(float ballX, bool extraLife);
    HoopPlan Next(bool ballHasShield);
    float Now(const Curve& curve) const { return curve.At(float(spawnCount_)); }
    int SpawnCount() const { return spawnCount_; }

    // Told by the walls.
    void OnWallsOpening() { enableShrinkingWallsLimits_ = false; }
    void OnWallsOpen() { shrinkingWallsCooldown_ = int(Now(configs.ShrinkingWallsCooldown)); }

    const HoopFlyerSettings configs;

private:
    bool TryToShrinkingWalls();  // whether they close now
    void AddFeatures(HoopPlan& plan, bool ballHasShield);
    void AddMovement(HoopPlan& plan);
    Vec2 HeightRange() const;
    bool Roll(const Curve& chance) { return random_.Value() < Now(chance) / 100; }
    bool Occurs(int startIn, const Curve& chance) { return spawnCount_ > startIn && Roll(chance); }
    float Between(const Curve& min, const Curve& max) { return random_.Float(Now(min), Now(max)); }

    Random& random_;
    HoopFlyerStartInGroup startInSetting_{};
    float nextHoopPosX_ = 0;
    int spawnCount_ = 0;
    int shieldCooldown_ = 0, hazardCooldown_ = 0;  // these two outlast a run
    int shrinkingWallsCooldown_ = 0, shrinkingWallsStartCooldown_ = 0;
    bool isFirst_ = true, enableShrinkingWallsLimits_ = false, wasLastMovingHoop_ = false;
};

}  // namespace lumidor::hoop_flyer
