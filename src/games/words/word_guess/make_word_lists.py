#!/usr/bin/env python3
"""Makes the word lists of word_guess, two for each language: the secret words, the most common first, and all
words that count as a guess.

Usage: make_word_lists.py RANKING_FOLDER

The secret words are picked by hand, in making/*.txt; their order comes from the ranking, and the guesses from the
dictionaries. The family's word_sources.py tells where to get both.
"""
import pathlib
import sys

GAME = pathlib.Path(__file__).resolve().parent
sys.dont_write_bytecode = True
sys.path.insert(0, str(GAME.parent / "shared/making"))
from word_sources import LANGUAGES, save_packed

LEVELS = GAME / "levels/74_WORDGUESS"
LENGTH = 5
MENU_WORDS = {"brunk", "brunt", "flemo", "travy"}  # open the game's hidden menus, and so are no guesses


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    for language in LANGUAGES:
        known = language.dictionary(LENGTH, LENGTH)
        never = language.left_out() | MENU_WORDS
        secret = set((GAME / "making" / f"{language.code}.txt").read_text("utf-8").split()) - never
        rank = language.ranks(sys.argv[1])
        save_packed(LEVELS / f"{language.file_code}_wordguess_common.bytes",
                    sorted(secret, key=lambda word: (rank.get(word, len(rank)), word)))
        save_packed(LEVELS / f"{language.file_code}_wordguess_all.bytes", sorted((known | secret) - never))
        print(f"{language.code}: {len(secret)} secret words of {len(known)}; in no dictionary:",
              " ".join(sorted(secret - known)) or "none")


if __name__ == "__main__":
    main()
