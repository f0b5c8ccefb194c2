/*
 * Picks BLUE's roll and piece for a turn. If every piece is in the yard or finished, only the
 * chance of a six matters. Otherwise TryRoll() rolls, ranks the possible moves by score and may
 * reject a roll that is too good, once at most. The difficulty and the experiment variants set the
 * odds, and all chance comes from the Random passed in. The round is only read: the new count of
 * turns without a six goes back in the BotMove.
 */
#include "games/race/ludo/computer_player.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/random_pick.h"

namespace lumidor::ludo {
namespace {

struct Strength {
    float choiceOdds, choiceOddsOneToWin;  // of taking the best move that is left; the second is added
    float sixRerollOdds, olderWinRerollOdds;
};
// Indexed by Level(), from the weakest to the strongest.
constexpr Strength strengths[] = {
    {0.45f, -0.01f, 0.3f, 0.3f}, {0.675f, 0, 0.15f, 0.15f}, {0.9f, 0.01f, 0, 0.05f}};

// At least one BLUE piece must be in the yard.
Piece AnyLocked(const Round& round, Random& random)
{
    return GetRandomElement(round.board.Locked(Player::BLUE), random);
}

BotMove Unlocking(const Round& round, Random& random)
{
    return {six, AnyLocked(round, random), round.turnsWithout6Blue};
}

}  // namespace

int ComputerPlayer::Level() const
{
    if (odds_.difficulty <= Difficulty::Hard) return int(odds_.difficulty);
    Enforce::Fail(Format("Unexpected difficultySetting: {0}", odds_.difficulty));
    // Keeps the index within the tables should Fail() return.
    return int(Difficulty::Hard);
}

// --- the roll ---------------------------------------------------------------------------------------

BotMove ComputerPlayer::GetBotMoveFixed(const Round& round, Random& random) const
{
    if (round.board.AllLockedOrFinished(Player::BLUE)) return RollWhenBlocked(round, random);
    if (auto move = TryRoll(round, true, random)) return *move;
    // With mayRollAgain false, TryRoll() has no path that returns none, so value() always finds a
    // move.
    return TryRoll(round, false, random).value();
}

BotMove ComputerPlayer::RollWhenBlocked(const Round& round, Random& random) const
{
    float chance = odds_.ChanceOf6WhenBlocked(round);
    if (odds_.difficulty == Difficulty::Hard) chance += DiceOdds::GetTurnsWithout6Adj(round);
    bool isSix = random.Value() < chance;
    // The upper bound of Int() is exclusive, so a miss gives 1 to 5. A count of 2 becomes 3 after
    // a miss and 0 after a six.
    return {isSix ? six : random.Int(1, six), AnyLocked(round, random),
            isSix ? 0 : round.turnsWithout6Blue + 1};
}

// None: the roll was too good.
std::optional<BotMove> ComputerPlayer::TryRoll(const Round& round, bool mayRollAgain, Random& random) const
{
    if (odds_.ApplyOddsOf6Both(round, random)) return Unlocking(round, random);
    int roll = random.Int(1, six + 1);
    // The second roll may be a six again. At the lowest level this cuts the chance of a six from
    // 1/6 to 1/8.
    if (roll == six && round.sequenceOf6 <= 1 && random.Value() < strengths[Level()].sixRerollOdds)
        roll = random.Int(1, six + 1);

    auto movable = round.board.Movable(Player::BLUE, roll);
    if (movable.empty()) return BotMove{roll, {}, round.turnsWithout6Blue};
    // Only yard pieces can move, so scoring them is pointless and any will do. Unlocking() reports
    // a six whatever was rolled, which relies on a six being the only roll that brings a piece
    // out.
    if (movable == round.board.Locked(Player::BLUE)) return Unlocking(round, random);

    // A capture is judged by the best move, but a win, further down, by the move really chosen.
    if (mayRollAgain && GetBotMoveFixedInternal(round, roll, true, random).isTaking &&
        random.Value() < odds_.variants.WorseRollOdds(Level()))
        return {};
    MoveInf move = GetBotMoveFixedInternal(round, roll, false, random);
    if (mayRollAgain && move.isWinning && random.Value() < WorseRollOddsWin(round)) return {};
    return BotMove{roll, move.piece, round.turnsWithout6Blue};
}

float ComputerPlayer::WorseRollOddsWin(const Round& round) const
{
    auto odds = odds_.variants.WorseRollOddsWin(Level());
    bool doWorseRollOddsWinNewWay = odds.has_value();
    if (!doWorseRollOddsWinNewWay) return strengths[Level()].olderWinRerollOdds;
    // Counted before the move: when four are needed, three must be home already. When one is
    // enough, any arrival ends the game.
    bool endsTheGame =
        !odds_.requireFourToEndToWin || round.board.NumFinished(Player::BLUE) == piecesPerSide - 1;
    return endsTheGame || odds_.variants.WorseRollOddsApplyToAnyPieceToEnd() ? *odds : 0;
}

// --- the piece --------------------------------------------------------------------------------------

MoveInf ComputerPlayer::GetBotMoveFixedInternal(const Round& round, int roll, bool justTakeBestMove,
                                                Random& random) const
{
    Enforce::Equal(round.currentPlayer, Player::BLUE, "GetBotMoveFixedInternal() #BOT_LOGIC");
    std::vector<MoveInf> moves;
    for (Piece piece : round.board.Movable(Player::BLUE, roll))
        moves.push_back(ScoreMove(round, piece, roll, odds_.requireFourToEndToWin));
    std::ranges::stable_sort(moves, std::greater(), &MoveInf::value);

    // Each move is taken with the same odds, or else passed over for the next. At 0.45 the best is
    // taken 45% of the time and the second 24.75%; the last gets whatever remains. Equal scores
    // keep the order of Movable().
    int chosen = 0;
    while (!justTakeBestMove && chosen + 1 < std::ssize(moves) && random.Value() >= ChoiceOdds()) ++chosen;
    return moves.at(chosen);
}

int ComputerPlayer::BestChoiceOddsAbVal() const
{
    return bestChoiceOdds[Level()].In(odds_.variants.values);
}

float ComputerPlayer::ChoiceOdds() const
{
    auto& strength = strengths[Level()];
    float odds = strength.choiceOdds;
    // Variant 4 is neutral and each step is worth 0.025, so variant 6 lifts 0.675 to 0.725. A
    // negative value means that no variant applies.
    if (int variant = BestChoiceOddsAbVal(); variant >= 0) odds += (variant - 4) * 0.025f;
    if (odds_.requireFourToEndToWin) return odds;
    odds += strength.choiceOddsOneToWin;
    if (int variant = bestChoiceOddsOneToWin[Level()].In(odds_.variants.values); variant >= 0)
        odds += (variant - 2) * 0.01f;
    return odds;
}

}  // namespace lumidor::ludo
