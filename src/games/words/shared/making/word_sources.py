"""Where the word games' level makers get their words. All sources are Debian's:

    apt-get install onboard-data brotli \\
        wamerican wbritish wngerman wfrench wspanish witalian wportuguese wbrazilian \\
        hunspell-es hunspell-it hunspell-tools \\
        lttoolbox apertium-eng-spa apertium-fra-cat apertium-spa-cat apertium-cat-ita apertium-por-cat trans-de-en

The first has the word counts, the second and third line are the spelling dictionaries, and the last the grammars.
What they yield was read through, and is corrected by three lists for each language:

    left_out/   names, slurs and obscenities, which no game shows or accepts
    unfair/     words that a game accepts but never asks for: too rare, foreign, or no pleasure to find
    picked/     everyday words that the counts, which come from an encyclopedia, rank too low

All words are given as they are typed: in the letters a to z.
"""
import collections
import dataclasses
import functools
import pathlib
import re
import subprocess
import unicodedata
import zlib

from grammar import Analyser, GermanDictionary

HERE = pathlib.Path(__file__).parent
ROMAN_NUMBER = re.compile(r"m{0,4}(cm|cd|d?c{0,3})(xc|xl|l?x{0,3})(ix|iv|v?i{0,3})")
PLAYABLE = re.compile("[a-z]{3,8}")
# What has been read through: all short words, and so many of the most common longer ones.
SHORT = 5
LONGER_WORDS = 2500


def read_words(file):
    return set(file.read_text("utf-8").split())


def read_counts(model):
    """The counts of single words in one of the on-screen keyboard's language models."""
    text = pathlib.Path(f"/usr/share/onboard/models/{model}.lm").read_text("utf-8")
    return {word: int(count) for count, word in re.findall(r"^(\d+) ([^\W\d_]+)$", text, re.MULTILINE)}


@dataclasses.dataclass
class Language:
    code: str
    file_code: str  # in the names of word guess's files
    models: list  # the word counts, of each country whose players should know a word
    grammar: object
    word_lists: list
    affixes: str = ""  # a dictionary with affixes, where the lists lack the words' forms

    def typed(self, word):
        word = word.lower().replace("ß", "ss").replace("œ", "oe").replace("æ", "ae")
        if self.code == "de":
            word = word.replace("ä", "ae").replace("ö", "oe").replace("ü", "ue")
        return "".join(c for c in unicodedata.normalize("NFD", word) if not unicodedata.combining(c))

    def entries(self):
        """Each word of the dictionaries as it is spelt there. One by one: the Italian forms fill gigabytes."""
        for name in self.word_lists:
            yield from pathlib.Path("/usr/share/dict", name).read_text("utf-8").split()
        if self.affixes:
            stem = f"/usr/share/hunspell/{self.affixes}"
            with subprocess.Popen(["unmunch", stem + ".dic", stem + ".aff"], stdout=subprocess.PIPE,
                                  stderr=subprocess.DEVNULL, encoding="utf-8") as forms:
                for line in forms.stdout:
                    yield from line.split()
            if forms.returncode:
                raise subprocess.CalledProcessError(forms.returncode, forms.args)

    def dictionary(self, shortest, longest):
        """All words of these lengths but names and Roman numbers, with those that are left out."""
        # Only names begin with a capital letter, but in German every noun does.
        forms = {self.typed(word) for word in self.entries()
                 if len(word) <= longest and (self.code == "de" or word.islower())}
        fits = re.compile(f"[a-z]{{{shortest},{longest}}}")
        return {form for form in forms if fits.fullmatch(form) and not ROMAN_NUMBER.fullmatch(form)}

    def listed(self, folder):
        return read_words(HERE / folder / f"{self.code}.txt")

    def left_out(self):
        """Words that no game shows or accepts."""
        return self.listed("left_out")

    def ranked(self, words):
        """The words, the most common first. Those without a count follow in an order that looks like none."""
        return sorted(words, key=lambda word: (-self._commonness[word], zlib.crc32(word.encode()), word))

    def known_words(self, shortest, longest, inflected=False):
        """The words of these lengths (3 to 8) that people know, the most common first: dictionary forms, and with
        `inflected` their everyday plurals and verb forms as well."""
        barred = self.left_out() | self.listed("unfair")
        words = (self._common_forms() | self.listed("picked")) - barred
        if inflected:
            words |= {self.typed(form) for form, bases in self._readings.items()
                      if form not in bases and self._is_playable(form) and words & set(map(self.typed, bases))}
        return self.ranked(word for word in words - barred if shortest <= len(word) <= longest)

    def _common_forms(self):
        forms = {self.typed(word) for word, bases in self._readings.items()
                 if word in bases and self._is_playable(word)}
        short = {form for form in forms if len(form) <= SHORT}
        return short | set(self.ranked(forms - short)[:LONGER_WORDS])

    def _is_playable(self, word):
        # Without its tilde, ñ is another letter and often makes another word.
        return "ñ" not in word and PLAYABLE.fullmatch(self.typed(word))

    @functools.cached_property
    def _counts(self):
        """For each word as it is spelt, its share of the text in the country that uses it least."""
        models = [read_counts(model) for model in self.models]
        totals = [sum(model.values()) for model in models]
        return {word: min(model.get(word, 0) / total for model, total in zip(models, totals))
                for word in models[0] if self.code == "de" or word.islower()}

    @functools.cached_property
    def _readings(self):
        return self.grammar.readings([word for word, count in self._counts.items() if count])

    @functools.cached_property
    def _commonness(self):
        """For each word as it is typed. A dictionary form also counts half for the forms that can only be its own."""
        commonness = collections.Counter()
        for word, count in self._counts.items():
            commonness[self.typed(word)] += count
            bases = self._readings.get(word, ())
            if len(bases) == 1 and word not in bases:
                commonness[self.typed(*bases)] += count / 2
        return commonness


LANGUAGES = [
    Language("en", "en", ["en_US", "en_GB"], Analyser("apertium-eng-spa/eng-spa"),
             ["american-english", "british-english"]),
    Language("de", "deSimplified", ["de_DE"], GermanDictionary(), ["ngerman"]),
    Language("fr", "frSimplified", ["fr_FR"], Analyser("apertium-fra-cat/fra-cat"), ["french"]),
    Language("es", "esSimplified", ["es_ES"], Analyser("apertium-spa-cat/spa-cat"), ["spanish"], "es_ES"),
    Language("it", "itSimplified", ["it_IT"], Analyser("apertium-cat-ita/ita-cat"), ["italian"], "it_IT"),
    Language("pt", "ptSimplified", ["pt_BR", "pt_PT"], Analyser("apertium-por-cat/por-cat"),
             ["portuguese", "brazilian"]),
]


def save_packed(file, lines):
    """Writes a level file: the lines, packed with Brotli."""
    packed = subprocess.run(["brotli", "--best", "-c"], input="\n".join(lines).encode(), stdout=subprocess.PIPE,
                            check=True)
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_bytes(packed.stdout)
