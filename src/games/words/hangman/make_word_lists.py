#!/usr/bin/env python3
"""Makes hangman's word list for each language, the most common word first.

It lacks the words of making/*.txt: "that" and "with" are fine in a crossword, but no fun as the only word. The
family's word_sources.py tells what to install.
"""
import pathlib
import sys

GAME = pathlib.Path(__file__).resolve().parent
sys.dont_write_bytecode = True
sys.path.insert(0, str(GAME.parent / "shared/making"))
from word_sources import LANGUAGES, read_words, save_packed

SHORTEST, LONGEST = 4, 8
MOST_REPEATS = 3  # a hint never shows a letter that occurs more often


def main():
    for language in LANGUAGES:
        dull = read_words(GAME / "making" / f"{language.code}.txt")
        words = [word for word in language.known_words(SHORTEST, LONGEST)
                 if word not in dull and max(map(word.count, word)) <= MOST_REPEATS]
        save_packed(GAME / f"levels/76_HANGMAN/{language.code}_common.bytes", words)
        print(f"{language.code}: {len(words)} words")


if __name__ == "__main__":
    main()
