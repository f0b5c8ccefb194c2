/*
 * Builds the rack once and deals balls into it at random. CreateLayout lists the places, a few of
 * them fixed to one type; ConfigureBilliardsInLayout shuffles a copy of them and gives each ball a
 * place fixed to its type, or else a free one. The shared layout itself stays unchanged.
 */
#include "games/arcade/pool/billiard_layout.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/random_pick.h"

namespace lumidor::pool {
namespace {

using Positions = std::vector<BilliardLayoutPosition>;

// Returns the first match or the end. Asked for NONE, it finds a place that is still free for
// either colour.
auto FindFixed(const Positions& positions, BilliardType type)
{
    return std::ranges::find(positions, type, &BilliardLayoutPosition::fixedBilliard);
}

// A triangle with its tip towards the white ball.
BilliardLayout CreateLayout()
{
    using enum BilliardType;
    // Fifteen places for 7 red, 7 blue and the black ball. Three are fixed, so 12 are free, and
    // each colour fills its fixed corner and six of these. Changing a row or billiardsOfEach must
    // keep this sum.
    const std::vector<BilliardType> rows[] = {
        {NONE}, {NONE, NONE}, {NONE, BLACK, NONE}, {NONE, NONE, NONE, NONE}, {RED, NONE, NONE, NONE, BLUE}};
    constexpr Vec2 white{0, -Table::size.y / 4}, tip{0, Table::size.y / 4 - 2};

    Positions positions{{white, WHITE}};
    for (std::size_t row = 0; row < std::size(rows); ++row)
        for (std::size_t i = 0; i <= row; ++i) {
            // In units of a ball's diameter. Row 4 begins at x = -2, y = 3.46; neighbours, in a
            // row or between rows, lie exactly one diameter apart and so touch.
            Vec2 place{float(i) - float(row) / 2, float(row) * std::sqrt(0.75f)};
            positions.push_back({tip + place * (2 * Table::billardColliderRadius), rows[row][i]});
        }
    return {positions, billiardsOfEach, billiardsOfEach};
}

}  // namespace

std::vector<Billiard> BilliardLayout::ConfigureBilliardsInLayout(Random& random) const
{
    Positions left = layoutPositions;
    // FindFixed takes the first match, so the shuffled order is what makes the choice of free
    // places random.
    Shuffle(left, random);
    std::vector<Billiard> billiards;
    auto place = [&](BilliardType type) {
        auto spot = FindFixed(left, type);
        if (spot == left.end()) spot = FindFixed(left, BilliardType::NONE);
        if (spot == left.end()) throw std::logic_error("The rack has too few places");
        billiards.push_back({type, spot->position});
        // A place is used once. The spot is read before this, since erasing invalidates it.
        left.erase(spot);
    };
    place(BilliardType::WHITE);
    place(BilliardType::BLACK);
    for (int i = 0; i < numberOfRedBilliards; ++i) place(BilliardType::RED);
    for (int i = 0; i < numberOfBlueBilliards; ++i) place(BilliardType::BLUE);
    return billiards;
}

Vec2 BilliardLayout::GetLayoutPosition(BilliardType type) const
{
    auto spot = FindFixed(layoutPositions, type);
    return spot == layoutPositions.end() ? Vec2{} : spot->position;
}

const BilliardLayout& layoutFor2Players()
{
    static const BilliardLayout layout = CreateLayout();
    return layout;
}

}  // namespace lumidor::pool
