/*
 * Applies the rules of pool to what the table reports. Step passes the events of the rolling balls
 * into a record of the running shot and raises scores at once. When the balls rest,
 * PlayerMoveCompleted judges that record, names the winner or the next shooter, and clears it for
 * the next shot unless the game is over.
 */
#include "games/arcade/pool/round.h"

namespace lumidor::pool {

BilliardType ColourOf(Player player)
{
    return player == Player::RED ? BilliardType::RED : BilliardType::BLUE;
}

// --- beginning --------------------------------------------------------------------------------------

Round Round::ConfigureNewGameBilliards(Player starting, Random& random)
{
    return RetoreGameState(starting, layoutFor2Players().ConfigureBilliardsInLayout(random));
}

Round Round::RetoreGameState(Player currentPlayer, const std::vector<Billiard>& billiards)
{
    Round round;
    round.currentPlayerTurn = currentPlayer;
    // Sorting by type puts the white ball at index 0 and the black one at 1, where the constants
    // of Round expect them. This needs exactly one of each in the list.
    for (auto type : {BilliardType::WHITE, BilliardType::BLACK, BilliardType::RED, BilliardType::BLUE})
        for (auto& billiard : billiards)
            if (billiard.type == type) round.table.billiards.push_back(billiard);
    // A ball that is missing from the list counts as potted: with seven of each, five reds left
    // make a score of 2.
    round.ScoreOf(Player::RED) = billiardsOfEach - int(round.billiardsRed().size());
    round.ScoreOf(Player::BLUE) = billiardsOfEach - int(round.billiardsBlue().size());
    return round;
}

bool Round::HasBegun() const
{
    auto isInRack = [](const Billiard& billiard) {
        auto& places = layoutFor2Players().layoutPositions;
        return std::ranges::find(places, billiard.position, &BilliardLayoutPosition::position) !=
               places.end();
    };
    return !std::ranges::all_of(table.billiards, isInRack);
}

std::vector<Billiard> Round::OnTable(BilliardType type) const
{
    auto billiards = table.billiards;
    std::erase_if(billiards, [type](auto& billiard) { return billiard.type != type || billiard.isScored; });
    return billiards;
}

// --- a shot -----------------------------------------------------------------------------------------

const std::vector<TableEvent>& Round::Step(float seconds)
{
    // The caller gets a reference to this list, so its contents last only until the next step.
    events_.clear();
    table.Step(seconds, events_);
    for (auto& event : events_) {
        if (event.kind == TableEvent::Kind::Drop) BilliardInPocket(table.billiards[event.billiard].type);
        // Nothing else moves before the white ball has touched it.
        if (event.kind == TableEvent::Kind::Touch && !shot_.firstBilliardHit)
            OnFirstBilliardHit(table.billiards[event.other].type);
    }
    return events_;
}

void Round::OnFirstBilliardHit(BilliardType type)
{
    shot_.firstBilliardHit = type;
    // The black ball is a wrong first hit until all of the shooter's own balls are potted.
    shot_.hitWrongBilliardFirst =
        type == BilliardType::BLACK ? !IsAtBlack(currentPlayerTurn) : type != ColourOf(currentPlayerTurn);
}

void Round::BilliardInPocket(BilliardType type)
{
    if (type == BilliardType::WHITE) return BilliardWhiteInPocket();
    if (type == BilliardType::BLACK) return BilliardBlackInPocket();
    bool isRed = type == BilliardType::RED;
    ++(isRed ? shot_.redBilliardsScored : shot_.blueBilliardsScored);
    BilliardIncreaseScore(isRed ? Player::RED : Player::BLUE);
}

void Round::BilliardBlackInPocket()
{
    shot_.gameAboutToFinish = true;
    // Settled at the moment of the drop. If the last own ball fell earlier in the same shot, its
    // score already counts and the black ball is due.
    shot_.blackWasDue = IsAtBlack(currentPlayerTurn);
}

void Round::BilliardIncreaseScore(Player player)
{
    // A ball scores for the owner of its colour, even when the opponent pots it.
    ++ScoreOf(player);
    if (player != currentPlayerTurn) shot_.scoredWrongBilliard = true;
}

// --- when the balls rest ----------------------------------------------------------------------------

Round::ShotEnd Round::PlayerMoveCompleted()
{
    if (shot_.gameAboutToFinish) return {.winner = EndGame()};
    ++numberOfMoves;
    if (shot_.scoredBilliardWhite) ResetBilliardWhite();
    int ownScored = currentPlayerTurn == Player::RED ? shot_.redBilliardsScored : shot_.blueBilliardsScored;
    // A shot that touches nothing is no foul by these flags, but it pots nothing either, so the
    // turn passes.
    bool keepsTurn = !shot_.IsFoul() && ownScored > 0;
    if (!keepsTurn) ChangeTurn();
    shot_ = {};
    return {.keepsTurn = keepsTurn};
}

void Round::ResetBilliardWhite()
{
    Vec2 billiardWhiteInitialPosition = layoutFor2Players().GetLayoutPosition(BilliardType::WHITE);
    // The old white ball is still marked as potted while the place is sought, so it can't block
    // its own return.
    table.billiards[white] = {BilliardType::WHITE, table.FreePlaceNear(billiardWhiteInitialPosition)};
}

Player Round::EndGame()
{
    if (!shot_.blackWasDue || shot_.scoredBilliardWhite) return BilliardBlackLostGame();
    BilliardIncreaseScore(currentPlayerTurn);
    return currentPlayerTurn;
}

// The loser keeps nothing, so that the scores name the winner.
Player Round::BilliardBlackLostGame()
{
    Player winner = PlayerMethods::Invert(currentPlayerTurn);
    // With the loser at 0, the point added below puts the winner ahead even if neither had potted
    // a ball.
    ScoreOf(currentPlayerTurn) = 0;
    BilliardIncreaseScore(winner);
    return winner;
}

}  // namespace lumidor::pool
