/*
 * Works out the shape of the pitch and the places on it. The outline and the formations follow
 * from constants, while the two Draw functions take their chance from the Random that is passed
 * in. Both of those limit their tries and then return the last or the best draw, so a caller gets
 * an answer even where no draw fits.
 */
#include "games/arcade/disc_soccer/pitch.h"

#include <limits>

#include "foundation/log/log.h"

namespace lumidor::disc_soccer {

std::vector<Vec2> WallOutline()
{
    std::vector<Vec2> quarter;  // the upper right one, anticlockwise
    Vec2 cornerCentre = halfPitch - Vec2{cornerRadius, cornerRadius};
    for (float degrees : {0.f, 30.f, 60.f, 90.f})
        quarter.push_back(cornerCentre + Vec2{cornerRadius, 0}.Rotated(degrees));
    quarter.push_back({halfGoalWidth, halfPitch.y});
    quarter.push_back({halfGoalWidth, halfPitch.y + goalDepth});

    std::vector<Vec2> outline;
    // Mirroring on one axis reverses the sense of rotation, so the quarter is turned round after
    // each pass to keep the line running anticlockwise. Six points a quarter make 24 in all.
    for (Vec2 mirror : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{-1, -1}, Vec2{1, -1}}) {
        for (Vec2 point : quarter) outline.push_back(point * mirror);
        std::reverse(quarter.begin(), quarter.end());
    }
    return outline;
}

// Each has a disc between the centre spot and the goal, so that a kick-off can't go straight in.
std::span<const Formation> Formations()
{
    static constexpr Formation formations[] = {
        {{{0, -8.4f}, {-3.6f, -5.8f}, {3.6f, -5.8f}, {-1.7f, -2.8f}, {1.7f, -2.8f}}},
        {{{0, -8.4f}, {-2.2f, -6.2f}, {2.2f, -6.2f}, {-4.2f, -2.6f}, {4.2f, -2.6f}}},
        {{{0, -8.4f}, {0, -5.8f}, {-3.8f, -4.2f}, {3.8f, -4.2f}, {0, -3.2f}}},
        {{{-1.4f, -8.2f}, {1.4f, -8.2f}, {-4.2f, -4.4f}, {4.2f, -4.4f}, {0, -3.2f}}},
        {{{0, -8.4f}, {-3.2f, -7.4f}, {3.2f, -7.4f}, {-1.4f, -4}, {1.4f, -4}}},
        {{{-2, -7.8f}, {2, -7.8f}, {0, -5.4f}, {-2.8f, -2.6f}, {2.8f, -2.6f}}},
    };
    return formations;
}

int DrawFormation(int count, int previous, int disabled, Random& random)
{
    constexpr int mostRedraws = 62;
    int index = random.Int(0, count);
    // The limit is needed because a count of two with both excluded would never end. The index
    // that is returned then may be an excluded one.
    for (int redraws = 1; index == previous || index == disabled; ++redraws) {
        index = random.Int(0, count);
        if (redraws == mostRedraws) {
            Log::Error("Failed to find a different formation after 60 repeats!?");
            break;
        }
    }
    return index;
}

Vec2 DrawFreePosition(Rect area, std::span<const Circle> taken, Random& random)
{
    constexpr int mostTries = 200;
    constexpr float margin = 0.01f, endless = std::numeric_limits<float>::infinity();
    Vec2 best;
    float mostRoom = -endless;
    for (int i = 0; i < mostTries && mostRoom <= discRadius + margin; ++i) {
        Vec2 place{random.Float(area.min.x, area.max.x), random.Float(area.min.y, area.max.y)};
        // Room is the distance to the nearest rim, negative inside a piece. A disc of radius 0.8
        // at a distance of 1.7 leaves 0.9, more than the 0.81 needed, which ends the search. With
        // nothing taken, the first place wins.
        float room = endless;
        for (auto& [centre, radius] : taken) room = std::min(room, Distance(place, centre) - radius);
        if (room <= mostRoom) continue;
        mostRoom = room;
        best = place;
    }
    return best;
}

}  // namespace lumidor::disc_soccer
