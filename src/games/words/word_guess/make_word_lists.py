#!/usr/bin/env python3
"""Makes the word lists of word_guess, two for each language: the secret words, the most common first, and all
words that count as a guess.

The secret words are those that people know. The guesses come from the spelling dictionaries and from making/*.txt,
which has the everyday words that they lack. The family's word_sources.py tells what to install.
"""
import pathlib
import sys

GAME = pathlib.Path(__file__).resolve().parent
sys.dont_write_bytecode = True
sys.path.insert(0, str(GAME.parent / "shared/making"))
from word_sources import LANGUAGES, read_words, save_packed

LEVELS = GAME / "levels/74_WORDGUESS"
LENGTH = 5
MENU_WORDS = {"brunk", "brunt", "flemo", "travy"}  # open the game's hidden menus, and so are no guesses


def main():
    for language in LANGUAGES:
        secret = [word for word in language.known_words(LENGTH, LENGTH) if word not in MENU_WORDS]
        guesses = language.dictionary(LENGTH, LENGTH) | read_words(GAME / "making" / f"{language.code}.txt")
        guesses |= set(language.known_words(LENGTH, LENGTH, inflected=True))
        guesses -= language.left_out() | MENU_WORDS
        save_packed(LEVELS / f"{language.file_code}_wordguess_common.bytes", secret)
        save_packed(LEVELS / f"{language.file_code}_wordguess_all.bytes", sorted(guesses))
        print(f"{language.code}: {len(secret)} secret words, {len(guesses)} guesses")


if __name__ == "__main__":
    main()
