// The pool table: balls that roll, meet, bounce and drop.
//
// It uses no scene, clock or randomness. The same shot always ends the same, so the tests can play it as fast
// as they like. The middle of the table is (0, 0); 43.6 canvas pixels are a unit.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "foundation/enum_names.h"
#include "platform/base/math.h"

namespace lumidor::pool {

// The numbers are part of saved games. The game racks only red and blue colours.
LUMIDOR_ENUM(BilliardType, RED, BLUE, GREEN, YELLOW, WHITE, BLACK, NONE);

struct Billiard {
    BilliardType type = BilliardType::NONE;
    Vec2 position;
    Vec2 velocity{};
    bool isScored = false;  // in a pocket
};

struct Cushion {
    Vec2 from, to;  // its middle line; the ends are round
    Vec2 normal;    // towards the cloth
};

struct Pocket {
    Vec2 position;
    float reach;  // a ball drops when its middle comes so near
    Vec2 mouth;   // through which balls come that roll along a cushion
};

// What happened during a step, in its order.
struct TableEvent {
    enum class Kind { Touch, Bounce, Drop };
    Kind kind;
    int billiard;
    int other;                // the other ball of a touch, the pocket of a drop
    float speed;              // with which they met
    Vec2 position, velocity;  // of the ball, just before
};

class Table {
public:
    static constexpr float pixel = 22 / 960.f;  // of the canvas at 9:16
    static constexpr float billardColliderRadius = 32 * pixel;
    static constexpr float cushionWidth = 14 * pixel;
    static constexpr Vec2 size{860 * pixel, 1476 * pixel};  // of the cloth, with the cushions on it
    static constexpr float stepSeconds = 0.02f;
    static constexpr float velocitaMassimaPerEntrareInBuca = 0.4f;  // only a faster ball drops

    static const std::array<Cushion, 6>& Cushions();
    static const std::array<Pocket, 6>& Pockets();

    std::vector<Billiard> billiards;  // the white one first, the black one second

    // Rolls on, by stepSeconds or a part of it. Adds what happened to `events`.
    void Step(float seconds, std::vector<TableEvent>& events);
    Table After(float seconds) const;  // a look ahead
    bool IsAtRest() const;

    // What a ball, or a ray, meets first that goes from `from` in a straight line.
    struct Hit {
        float distance;                  // that its middle goes until then
        Vec2 normal;                     // from what it meets towards it
        int billiard = -1, pocket = -1;  // both -1: a cushion
    };
    static constexpr float farAway = 60;
    std::optional<Hit> CircleCast(Vec2 from, Vec2 direction, int ignored) const;
    std::optional<Hit> Raycast(Vec2 from, Vec2 direction, int ignored, float length) const;

    // The free place nearest to a point, for a ball that comes back.
    Vec2 FreePlaceNear(Vec2 place) const;

private:
    struct Meeting {
        float time;
        int billiard, other;
        Vec2 normal;
        TableEvent::Kind kind;
    };
    std::optional<Hit> Cast(Vec2 from, Vec2 direction, int ignored, float length, float castRadius) const;
    void SlowDown(float seconds);
    void FindMeeting(int billiard, Meeting& first) const;
    void Play(const Meeting& meeting, std::vector<TableEvent>& events);
};

// For whatever reckons with the table.
constexpr float pixel = Table::pixel, radius = Table::billardColliderRadius;

}  // namespace lumidor::pool
