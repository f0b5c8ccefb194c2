#!/usr/bin/env python3
"""Joins the texts.tsv tables of all folders into the one table that the app reads.

Usage: join_texts.py RESULT TABLE...

Fails, naming file and line, on a missing translation, on one whose placeholders differ from the English text's,
and on a text that two tables translate differently.
"""
import collections
import pathlib
import re
import sys

LANGUAGES = ["English", "Portuguese", "German", "Italian", "Spanish", "French"]
# {0} and {0:N1} are filled in by the app, ** and <...> set words off.
PLACEHOLDER = re.compile(r"\{\d[^}]*\}|\*\*|<[^<>]+>")
# French sets a space before these signs and within its quotes, where no line may break.
FRENCH_SPACE = re.compile(r" (?=[!?:;»])|(?<=«) ")


def placeholders(text):
    return collections.Counter(PLACEHOLDER.findall(text))


def faults(texts):
    """What is wrong with one line of a table."""
    if len(texts) != len(LANGUAGES):
        yield f"has {len(texts)} columns instead of {len(LANGUAGES)}"
        return
    for language, text in zip(LANGUAGES, texts):
        if not text.strip():
            yield f"the {language} text is empty"
        elif placeholders(text) != placeholders(texts[0]):
            yield f"the placeholders in {language} differ from the English ones: {text}"


def join(tables):
    """All lines by their English text, and a message for each fault."""
    joined, messages = {}, []
    for table in tables:
        lines = pathlib.Path(table).read_text(encoding="utf-8").splitlines()
        if not lines or lines[0].split("\t") != LANGUAGES:
            messages.append(f"{table}:1: the first line must name the columns: {', '.join(LANGUAGES)}")
        for number, line in enumerate(lines[1:], 2):
            texts, place = line.split("\t"), f"{table}:{number}"
            messages += [f"{place}: {fault}" for fault in faults(texts)]
            known, where = joined.setdefault(texts[0], (line, place))
            if known != line:
                messages.append(f"{place}: translated differently in {where}: {texts[0]}")
    return joined, messages


def with_french_spaces(line):
    *others, french = line.split("\t")
    return "\t".join([*others, FRENCH_SPACE.sub("\u00a0", french)])


def main():
    result, *tables = sys.argv[1:]
    joined, messages = join(tables)
    if messages:
        sys.exit("\n".join(messages))
    lines = ["\t".join(LANGUAGES), *(with_french_spaces(joined[key][0]) for key in sorted(joined))]
    pathlib.Path(result).parent.mkdir(parents=True, exist_ok=True)
    pathlib.Path(result).write_text("\n".join(lines) + "\n", encoding="utf-8")


if __name__ == "__main__":
    main()
