#!/usr/bin/env python3
"""Asks an outside engine whether each solution move is clearly the best. Needs Debian's stockfish.

    make_chess_puzzles_levels FOLDER WORKFILE > puzzles.txt
    check_puzzles.py puzzles.txt [SAMPLE]

A line is "id;rating;FEN;moves;themes". The puzzles that fail are printed: their ids belong in badPuzzles.json.
"""
import random
import subprocess
import sys

DEPTH, CLEAR_MARGIN, MATE = 12, 100, 100000

engine = subprocess.Popen(["/usr/games/stockfish"], stdin=subprocess.PIPE, stdout=subprocess.PIPE, text=True)


def best_two(fen, moves, only=""):
    """The best moves with their scores, the better first."""
    print(f"setoption name MultiPV value 2\nposition fen {fen} moves {' '.join(moves)}\n"
          f"go depth {DEPTH} {only and 'searchmoves ' + only}", file=engine.stdin, flush=True)
    lines = {}
    while not (words := engine.stdout.readline().split())[:1] == ["bestmove"]:
        if "multipv" in words:
            kind, value = words[words.index("score") + 1], int(words[words.index("score") + 2])
            score = value if kind == "cp" else (MATE if value > 0 else -MATE) - value
            lines[words[words.index("multipv") + 1]] = (words[words.index("pv") + 1], score)
    return [lines[rank] for rank in sorted(lines)]


def is_clearly_best(fen, moves, move):
    (best, score), *others = best_two(fen, moves)
    others = [other for other in others if other[0][:4] != move[:4]]  # the game promotes to queens only
    if score > MATE - 100:
        return best == move or best_two(fen, moves, move)[0][1] >= score
    return best[:4] == move[:4] and all(score - other >= CLEAR_MARGIN for _, other in others)


def main():
    puzzles = open(sys.argv[1]).read().splitlines()
    sample = random.Random(1).sample(puzzles, min(int(sys.argv[2]) if sys.argv[2:] else 500, len(puzzles)))
    verdicts = []
    for puzzle in sample:
        fen, line = puzzle.split(";")[2:4]
        moves = line.split()
        for at in range(1, len(moves), 2):
            verdicts.append(is_clearly_best(fen, moves[:at], moves[at]))
            if not verdicts[-1]:
                print(puzzle, f"move {at}:", best_two(fen, moves[:at]), flush=True)
    print(f"{sum(verdicts)} of {len(verdicts)} moves in {len(sample)} puzzles are clearly the best")


main()
