// The computer's speed, and how often it beats a player who moves at random, or itself at Easy.
#include <benchmark/benchmark.h>

#include "games/race/ludo/tests/match.h"

namespace lumidor::ludo {
namespace {

// The position with the colours exchanged, at the start of BLUE's turn.
Round FromTheOtherSide(const Round& round)
{
    Round turned{.currentPlayer = Player::BLUE,
                 .turnsWithout6Red = round.turnsWithout6Blue,
                 .turnsWithout6Blue = round.turnsWithout6Red};
    for (Player side : sides) {
        Player other = PlayerMethods::Invert(side);
        for (Piece piece : GetPieces(side))
            if (Square square = round.board.SlotOf(piece))
                turned.board.SetSlot({other, piece.index}, Slot::OnPath(other, square->GetIdx(side)));
    }
    return turned;
}

// The computer plays only BLUE, so the board is turned after each turn.
bool FirstWins(const DiceOdds& first, const DiceOdds& second, Random& random)
{
    Round round{.currentPlayer = Player::BLUE};
    for (bool isFirst = true;; isFirst = !isFirst, round = FromTheOtherSide(round)) {
        ComputerPlayer computer(isFirst ? first : second);
        for (bool rollsAgain = true; rollsAgain;) {
            auto piece = RollForComputer(computer, round, random);
            if (!piece || round.IsThirdSix()) break;
            round.NotePieceSelected(piece);
            rollsAgain = round.MovePiece();
            if (round.HasWon(Player::BLUE, first.requireFourToEndToWin)) return isFirst;
        }
    }
}

void Decision(benchmark::State& state)
{
    Round round{Board::Of({5, 20, 33, 47}, {2, 12, 30, 44}), Player::BLUE};
    ComputerPlayer computer({});
    Random random(1);
    for (auto _ : state) benchmark::DoNotOptimize(computer.GetBotMoveFixed(round, random));
}
BENCHMARK(Decision)->Unit(benchmark::kMicrosecond);

// By difficulty, and with one or four to win.
void WinsAgainstChance(benchmark::State& state)
{
    DiceOdds odds{.difficulty = Difficulty(state.range(0)), .requireFourToEndToWin = state.range(1) == 1};
    Random random(1);
    for (auto _ : state) state.counters["wins"] += PlayAgainstChance(odds, random) == Player::BLUE;
}
BENCHMARK(WinsAgainstChance)
    ->ArgsProduct({{0, 1, 2}, {0, 1}})
    ->Iterations(500)
    ->Unit(benchmark::kMillisecond);

void WinsAgainstEasy(benchmark::State& state)
{
    DiceOdds easy{.difficulty = Difficulty::Easy, .requireFourToEndToWin = state.range(1) == 1}, odds = easy;
    odds.difficulty = Difficulty(state.range(0));
    Random random(1);
    bool begins = false;
    for (auto _ : state) {
        begins = !begins;
        state.counters["wins"] += begins ? FirstWins(odds, easy, random) : !FirstWins(easy, odds, random);
    }
}
BENCHMARK(WinsAgainstEasy)->ArgsProduct({{0, 1, 2}, {0, 1}})->Iterations(500)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumidor::ludo
