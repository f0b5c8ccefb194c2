#!/usr/bin/env python3
"""Has an outside engine replay the games of make_chess_matches. Needs Debian's stockfish.

    check_games.py games.txt

It stops reading a game at the first illegal move, so it reaches our last position only if all are legal.
"""
import subprocess
import sys

games = [line.strip().split("; ") for line in open(sys.argv[1])]
script = "".join(f"position startpos moves {moves}\nd\n" for moves, _ in games)
answer = subprocess.run(["/usr/games/stockfish"], input=script, capture_output=True, text=True).stdout
reached = [line.split()[1:4] for line in answer.splitlines() if line.startswith("Fen:")]
agreed = sum(theirs == ours.split()[:3] for theirs, (_, ours) in zip(reached, games))
print(f"{agreed} of {len(games)} games with {sum(len(moves.split()) for moves, _ in games)} moves are legal")
sys.exit(agreed != len(games))
