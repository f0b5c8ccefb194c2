/*
 * Describes each effect as a burst of particles and attaches it to a scene object. Scatter gives
 * the common base, Upwards changes its spread, lifetime and drag, and BurstOf adjusts the result
 * for the effect asked for. AddEffect leaves the particles on a switched-off child for the caller
 * to control; PlayEffect builds on it for a one-off that starts at once.
 */
#include "games/party/naval_battle/view/effects.h"

#include "platform/base/palette.h"
#include "platform/scene/object.h"

namespace lumidor::naval_battle {
namespace {

constexpr int effectOrder = 20;
constexpr Tint flame = Color::Hex(0xF58A3C), smoke = Color::Hex(0x6A6E8C, 0.55f),
               spray = Color::Hex(0x82ACEB);

// Drops that fly apart and slow down.
Burst Scatter(int count, float size, float speed, std::vector<Tint> tints)
{
    return {.count = count,
            .picture = "confetti/dot",
            .tints = std::move(tints),
            .seconds = 0.45f,
            .secondsSpread = 0.15f,
            .size = size,
            .sizeSpread = size / 3,
            .speed = speed,
            .speedSpread = speed / 2,
            .gravity = 0,
            .drag = 4};
}

// The lifetime spread from Scatter stays, so a shot's 0.25 seconds still vary by 0.15.
Burst Upwards(Burst burst, float spread, float seconds)
{
    burst.spread = spread;
    burst.seconds = seconds;
    burst.drag = 1;
    return burst;
}

Burst BurstOf(Effect effect)
{
    using namespace Palette;
    switch (effect) {
        case Effect::Shoot: return Upwards(Scatter(8, 24, 200, {white, honey}), 80, 0.25f);
        case Effect::Miss: return Scatter(14, 16, 300, {white, spray, azure});
        case Effect::Hit: return Scatter(18, 22, 420, {honey, flame, coral});
        case Effect::Smoke: return Upwards(Scatter(6, 36, 70, {smoke}), 90, 1.1f);
        case Effect::Sink: return Scatter(8, 16, 220, {white, spray});
        case Effect::Uncover: return Scatter(6, 14, 200, {white, honey});
        case Effect::Fire: {
            // A count of 0 leaves out the opening burst; the rate set below supplies the flames
            // instead.
            Burst fire = Upwards(Scatter(0, 13, 60, {honey, flame}), 40, 0.55f);
            fire.rate = 7;
            fire.area = {44, 10};
            return fire;
        }
        case Effect::Win: {
            Burst stars = Upwards(Scatter(60, 36, 1100, {honey, white, leaf, plum}), 80, 1.4f);
            stars.picture = "confetti/star";
            stars.gravity = -900;
            return stars;
        }
    }
    // Reached only by a value outside the enumeration, as each enumerator returns above.
    return {};
}

}  // namespace

Particles& AddEffect(SceneObject& parent, Effect effect, Place place)
{
    place.active = false;
    auto& particles = parent.Add("Effect", place).With<Particles>(BurstOf(effect));
    particles.order = effectOrder;
    return particles;
}

void PlayEffect(SceneObject& parent, Effect effect, const Place& place)
{
    auto& particles = AddEffect(parent, effect, place);
    // Set before the object is switched on, so that the particles already know to remove it when
    // they end.
    particles.endsObject = true;
    particles.object.SetActive(true);
}

}  // namespace lumidor::naval_battle
