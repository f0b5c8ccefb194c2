#include "games/race/ludo/computer_player.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/random_pick.h"

namespace lumidor::ludo {
namespace {

struct Strength {
    float choiceOdds, choiceOddsOneToWin;  // of taking the best move that is left; the second is added
    float sixRerollOdds, olderWinRerollOdds;
    std::vector<float> worseRollOdds, worseRollOddsWin;  // by A/B value
    const char* complaint;
};
const Strength strengths[] = {
    {0.45f,
     -0.01f,
     0.3f,
     0.3f,
     {0, 0, 0, 0.04f, 0.08f, 0.12f, 0.16f, 0.2f, 0.24f, 0.28f, 0.32f},
     {0, 0, 0, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f, 0.3f, 0.3f, 0.35f, 0.4f},
     "Unexpected abVal for WorseRollOddsEasy: {0}"},
    {0.675f,
     0,
     0.15f,
     0.15f,
     {0, 0, 0, 0.03f, 0.06f, 0.09f, 0.12f, 0.15f, 0.18f, 0.21f, 0.24f},
     {0, 0, 0, 0.03f, 0.06f, 0.09f, 0.12f, 0.15f, 0.15f, 0.18f, 0.21f, 0.24f, 0.27f},
     "Unexpected abVal for WorseRollOddsMedium: {0}"},
    {0.9f,
     0.01f,
     0,
     0.05f,
     {0, 0, 0, 0.02f, 0.04f, 0.06f, 0.08f, 0.1f, 0.12f, 0.14f, 0.16f},
     {0, 0, 0, 0.02f, 0.04f, 0.05f, 0.05f, 0.06f, 0.08f, 0.1f, 0.12f, 0.14f, 0.16f, 0.18f},
     "Unexpected abVal for WorseRollOddsHard: {0}"},
};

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
    return int(Difficulty::Hard);
}

// --- the roll ---------------------------------------------------------------------------------------

BotMove ComputerPlayer::GetBotMoveFixed(const Round& round, Random& random) const
{
    if (round.board.AllLockedOrFinished(Player::BLUE)) return RollWhenBlocked(round, random);
    if (auto move = TryRoll(round, true, random)) return *move;
    return TryRoll(round, false, random).value();
}

BotMove ComputerPlayer::RollWhenBlocked(const Round& round, Random& random) const
{
    float chance = odds_.ChanceOf6WhenBlocked(round);
    if (odds_.difficulty == Difficulty::Hard) chance += DiceOdds::GetTurnsWithout6Adj(round);
    bool isSix = random.Value() < chance;
    return {isSix ? six : random.Int(1, six), AnyLocked(round, random),
            isSix ? 0 : round.turnsWithout6Blue + 1};
}

// None: the roll was too good.
std::optional<BotMove> ComputerPlayer::TryRoll(const Round& round, bool mayRollAgain, Random& random) const
{
    if (odds_.ApplyOddsOf6Both(round, random)) return Unlocking(round, random);
    int roll = random.Int(1, six + 1);
    if (roll == six && round.sequenceOf6 <= 1 && random.Value() < strengths[Level()].sixRerollOdds)
        roll = random.Int(1, six + 1);

    auto movable = round.board.Movable(Player::BLUE, roll);
    if (movable.empty()) return BotMove{roll, {}, round.turnsWithout6Blue};
    if (movable == round.board.Locked(Player::BLUE)) return Unlocking(round, random);

    if (mayRollAgain && GetBotMoveFixedInternal(round, roll, true, random).isTaking &&
        random.Value() < WorseRollOdds())
        return {};
    MoveInf move = GetBotMoveFixedInternal(round, roll, false, random);
    if (mayRollAgain && move.isWinning && random.Value() < WorseRollOddsWin(round)) return {};
    return BotMove{roll, move.piece, round.turnsWithout6Blue};
}

float ComputerPlayer::WorseRollOdds() const
{
    auto& strength = strengths[Level()];
    return odds_.variants.Lookup(WorseRollOfCapture + Level(), strength.worseRollOdds, 0, strength.complaint);
}

float ComputerPlayer::WorseRollOddsWin(const Round& round) const
{
    auto& strength = strengths[Level()];
    bool doWorseRollOddsWinNewWay = odds_.variants.Get(WorseRollOfWin + Level()) > 1;
    if (!doWorseRollOddsWinNewWay) return strength.olderWinRerollOdds;
    bool endsTheGame =
        !odds_.requireFourToEndToWin || round.board.NumFinished(Player::BLUE) == piecesPerSide - 1;
    if (!endsTheGame && odds_.variants.Get(WorseRollOddsApplyToAnyPieceToEnd) != 1) return 0;
    return odds_.variants.Lookup(WorseRollOfWin + Level(), strength.worseRollOddsWin, 0, strength.complaint);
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

    int chosen = 0;
    while (!justTakeBestMove && chosen + 1 < std::ssize(moves) && random.Value() >= ChoiceOdds()) ++chosen;
    return moves.at(chosen);
}

std::optional<int> ComputerPlayer::BestChoiceOddsAbVal() const
{
    return odds_.variants.Below(BestChoiceOddsAbIdx + Level(), 8);
}

float ComputerPlayer::ChoiceOdds() const
{
    auto& strength = strengths[Level()];
    float odds = strength.choiceOdds + (BestChoiceOddsAbVal().value_or(4) - 4) * 0.025f;
    if (odds_.requireFourToEndToWin) return odds;
    return odds + strength.choiceOddsOneToWin +
           (odds_.variants.Below(BestChoiceOddsOneToWin + Level(), 5).value_or(2) - 2) * 0.01f;
}

}  // namespace lumidor::ludo
