#include "games/arcade/pool/round.h"

#include <numeric>

namespace lumidor::pool {
namespace {

constexpr Vec2 billiardWhiteInitialPosition{0, -Table::size.y / 4};

// The rack stands with its tip towards the white ball. `?` is a ball of either colour.
constexpr std::array<std::string_view, 5> layoutPositions{"?", "??", "?8?", "????", "r???b"};
constexpr float tip = Table::size.y / 4 - 2, apart = 2 * Table::billiardRadius;

std::vector<BilliardType> ShuffledColours(Random& random)
{
    constexpr int free = Round::billiardsOfEach - 1;  // one of each has its own corner
    std::vector<BilliardType> colours(free, BilliardType::RED);
    colours.insert(colours.end(), free, BilliardType::BLUE);
    for (int i = int(colours.size()); i > 1; --i) std::swap(colours[i - 1], colours[random.Int(0, i)]);
    return colours;
}

}  // namespace

Player OwnerOf(BilliardType colour)
{
    return colour == BilliardType::RED ? Player::RED : Player::BLUE;
}

// --- beginning --------------------------------------------------------------------------------------

Round Round::Fresh(Player starting, Random& random)
{
    auto free = ShuffledColours(random);
    auto typeOf = [&](char sign) {
        if (sign == '8') return BilliardType::BLACK;
        if (sign != '?') return sign == 'r' ? BilliardType::RED : BilliardType::BLUE;
        auto colour = free.back();
        free.pop_back();
        return colour;
    };
    std::vector<Billiard> billiards{{BilliardType::WHITE, billiardWhiteInitialPosition}};
    for (std::size_t row = 0; row < layoutPositions.size(); ++row)
        for (std::size_t i = 0; i <= row; ++i) {
            Vec2 place{float(i) - float(row) / 2, float(row) * std::sqrt(0.75f)};
            billiards.push_back({typeOf(layoutPositions[row][i]), Vec2{0, tip} + place * apart});
        }
    return Resumed(starting, std::move(billiards));
}

Round Round::Resumed(Player currentPlayer, std::vector<Billiard> billiards)
{
    constexpr BilliardType order[] = {BilliardType::WHITE, BilliardType::BLACK, BilliardType::RED,
                                      BilliardType::BLUE};
    Round round;
    round.currentPlayerTurn = currentPlayer;
    round.scores_.fill(billiardsOfEach);
    for (auto type : order)
        for (auto& billiard : billiards) {
            if (billiard.type != type) continue;
            round.table.billiards.push_back(billiard);
            if (type == BilliardType::RED || type == BilliardType::BLUE) --round.ScoreOf(OwnerOf(type));
        }
    return round;
}

// --- a shot -----------------------------------------------------------------------------------------

bool Round::MayHitFirst(BilliardType type) const
{
    if (type == BilliardType::BLACK) return IsAtBlack(currentPlayerTurn);
    return OwnerOf(type) == currentPlayerTurn;
}

const std::vector<TableEvent>& Round::Step(float seconds)
{
    events_.clear();
    table.Step(seconds, events_);
    for (auto& event : events_) Note(event);
    return events_;
}

void Round::Note(const TableEvent& event)
{
    auto typeOf = [&](int billiard) { return table.billiards[billiard].type; };
    if (event.kind == TableEvent::Kind::Drop) return BilliardInPocket(typeOf(event.billiard));
    if (event.kind == TableEvent::Kind::Touch && !shot_.hasHit) {  // nothing else moves before the white ball
        shot_.hasHit = true;
        shot_.hitWrongBilliardFirst = !MayHitFirst(typeOf(event.other));
    }
}

void Round::BilliardInPocket(BilliardType type)
{
    if (type == BilliardType::WHITE) {
        shot_.scoredBilliardWhite = true;
    } else if (type == BilliardType::BLACK) {
        shot_.blackWasDue = IsAtBlack(currentPlayerTurn);
    } else {
        Player owner = OwnerOf(type);
        ++ScoreOf(owner);
        if (owner == currentPlayerTurn)
            ++shot_.ownBilliardsScored;
        else
            shot_.scoredWrongBilliard = true;
    }
}

Round::ShotEnd Round::EndShot()
{
    ShotEnd end{.isFoul = shot_.IsFoul()};
    if (shot_.blackWasDue) {
        end.winner = EndGame();
        return end;
    }
    if (shot_.scoredBilliardWhite) {
        table.billiards[white] = {BilliardType::WHITE, table.FreePlaceNear(billiardWhiteInitialPosition)};
    }
    end.keepsTurn = !end.isFoul && shot_.ownBilliardsScored > 0;
    if (!end.keepsTurn) currentPlayerTurn = PlayerMethods::Invert(currentPlayerTurn);
    shot_ = {};
    return end;
}

// A player who loses by the black ball keeps nothing, so that the scores name the winner.
Player Round::EndGame()
{
    bool wins = *shot_.blackWasDue && !shot_.scoredBilliardWhite;
    Player winner = wins ? currentPlayerTurn : PlayerMethods::Invert(currentPlayerTurn);
    if (!wins) ScoreOf(currentPlayerTurn) = 0;
    ++ScoreOf(winner);
    return winner;
}

}  // namespace lumidor::pool
