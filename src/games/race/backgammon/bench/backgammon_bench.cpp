// The computer's speed, and how often it beats a player who moves at random, or itself at Easy.
#include <benchmark/benchmark.h>

#include <algorithm>

#include "games/race/backgammon/tests/match.h"

namespace lumidor::backgammon {
namespace {

// In the middle of its range, as at an even score.
BackgammonCPU Usual(Difficulty difficulty)
{
    constexpr float values[] = {0.25f, 0.625f, 0.875f};
    return {difficulty, values[int(difficulty)]};
}

// The position with the colours exchanged, and BLUE to move.
BackgammonBoard FromTheOtherSide(BackgammonBoard board)
{
    auto exchange = [](Pieces& pieces) {
        for (auto& piece : pieces) piece.PiecePlayer = PlayerMethods::Invert(piece.PiecePlayer);
    };
    std::ranges::reverse(board.Pilons);
    for (auto& pilon : board.Pilons) exchange(pilon.PiecesOnPilon);
    exchange(board.boardCenter.pieces);
    board.FillSlots();
    return board;
}

// The computer's ties are made for BLUE, so the board is turned after each turn.
bool FirstWins(BackgammonCPU first, BackgammonCPU second, Random& random)
{
    auto board = BackgammonBoard::Opening();
    board.currentPlayer = Player::BLUE;
    for (bool isFirst = true;; isFirst = !isFirst, board = FromTheOtherSide(board)) {
        board.dice = DicesState::Rolled(random);
        while (auto play = (isFirst ? first : second).SelectPlayForCPU(board, random)) board.Apply(*play);
        if (board.IsBoardEmptyByPlayer(Player::BLUE)) return isFirst;
    }
}

void Choice(benchmark::State& state)
{
    auto board = BackgammonBoard::Opening();
    board.currentPlayer = Player::BLUE;
    board.dice = {1, 1};
    Random random(1);
    for (auto _ : state)
        benchmark::DoNotOptimize(BackgammonCPU{Difficulty::Hard, 1}.SelectPlayForCPU(board, random));
}
BENCHMARK(Choice)->Unit(benchmark::kMicrosecond);

void WinsAgainstChance(benchmark::State& state)
{
    auto cpu = Usual(Difficulty(state.range()));
    Random random(1);
    for (auto _ : state) state.counters["wins"] += PlayAgainstChance(cpu, random) == Player::BLUE;
}
BENCHMARK(WinsAgainstChance)->DenseRange(0, 2)->Iterations(500)->Unit(benchmark::kMillisecond);

void WinsAgainstEasy(benchmark::State& state)
{
    auto cpu = Usual(Difficulty(state.range())), easy = Usual(Difficulty::Easy);
    Random random(1);
    bool begins = false;
    for (auto _ : state) {
        begins = !begins;
        state.counters["wins"] += begins ? FirstWins(cpu, easy, random) : !FirstWins(easy, cpu, random);
    }
}
BENCHMARK(WinsAgainstEasy)->DenseRange(0, 2)->Iterations(500)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumidor::backgammon
