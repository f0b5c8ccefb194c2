"""Tells the dictionary form of a word from its everyday inflections, and both from names and rare forms.

Each grammar has `readings(words)`, which gives for every word that it knows the set of dictionary forms that the
word can stand for. A word is a dictionary form if it is in its own set.
"""
import collections
import dataclasses
import pathlib
import re
import subprocess


@dataclasses.dataclass
class Analyser:
    """A grammar that asks one of Apertium's lexicons, which answers `^houses/house<n><pl>/house<vblex><pri>…$`."""
    lexicon: str

    # Names, abbreviations, forms with a pronoun attached, and the tenses and persons that one seldom meets.
    UNWANTED = re.compile(r"[+#]|<(np|acr|abbr|ifi|pis|prs|fts|fti|cni|imp|infps|pmp|sup|p2)>")
    INFLECTED = re.compile(r"<(pl|pp|ger|pprs|pri|pii|past|comp)>|<adj>.*<f>")
    # The English lexicon has most participles once more as nouns or adjectives.
    PARTICIPLE = re.compile(r"^(?=.*<pprs>)|<past>.*ed<adj>|ed<adj>.*<past>")

    def readings(self, words):
        answer = subprocess.run(["lt-proc", f"/usr/share/apertium/{self.lexicon}.automorf.bin"], check=True,
                                input=" ;\n".join(words) + " ;\n", stdout=subprocess.PIPE, encoding="utf-8").stdout
        readings = collections.defaultdict(set)
        for word, analyses in re.findall(r"^\^(\w+)/([^$*]+)\$ ", answer, re.MULTILINE):
            for analysis in analyses.split("/"):
                if self.UNWANTED.search(analysis):
                    continue
                base = analysis.partition("<")[0]
                if not self.INFLECTED.search(analysis):
                    readings[word].add(word)
                elif base != word:
                    readings[word].add(base)
            if self.PARTICIPLE.search(analyses):
                readings[word].discard(word)
        return readings


class GermanDictionary:
    """A grammar that reads a German-English dictionary, whose entries begin `Haus {n} | Häuser {pl} | …` or
    `gehen {vi} | gehend | gegangen | er/sie geht | …`. Names have no gender there, or are marked as places."""

    FILE = pathlib.Path("/usr/share/trans/de-en")
    HEADWORD = re.compile(r"(?:(?:sich|etw\.|jdn\.|jdm\.|jdn\./etw\.) )*(\w+)(?: \([^)]*\))? "
                          r"\{(?:m|f|n|m,n|m,f|adj|adv|vt|vi|vr|prp|conj|pron|num)\b")
    INFLECTION = re.compile(r"(\w+) \{pl\}|(?:ich/)?er/sie(?:/es)? (\w+)$")
    UNWANTED = re.compile(r"\[(geogr\.|obs\.|veraltet|vulg\.|Schw\.|Ös\.)\]")

    def readings(self, words):
        readings = collections.defaultdict(set)
        for line in self.FILE.read_text("utf-8").splitlines():
            heads, *others = (part.split("; ") for part in line.partition(" :: ")[0].split(" | "))
            for place, head in enumerate(heads):
                if self.UNWANTED.search(head) or not (base := self.HEADWORD.match(head)):
                    continue
                readings[base[1]].add(base[1])
                for forms in others[:4]:
                    if len(forms) == len(heads) and (form := self.INFLECTION.match(forms[place])):
                        readings[form[1] or form[2]].add(base[1])
        return {word: readings[word] for word in words if word in readings}
