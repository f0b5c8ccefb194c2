#!/usr/bin/env python3
"""Fails when a file includes a folder above its own or a game includes another family, and where a toolbox/
folder, which holds parts for games to come, is used by what runs or lacks a header that nothing uses.

Usage: check_layers.py LAYER,LAYER... FOLDER...
The layers go from the lowest to the highest; the folders are src or lie below it.
"""
import pathlib
import re
import sys

INCLUDE = re.compile(r'^\s*#\s*include\s+"([^"]+)"', re.MULTILINE)
SRC = pathlib.Path("src")
# The engine's folders have an order like the layers above them.
ENGINE = ["platform/" + folder for folder in
          "base os store scene sound motion draw input physics widgets toolbox app drive".split()]


def rank(parts, layers):
    """The layer's height; games stand above all layers, main.cpp above the games."""
    for name in ("/".join(parts[:2]), parts[0]):
        if name in layers:
            return layers.index(name)
    return len(layers) if parts[0] == "games" else len(layers) + 1


def runs(parts):
    """Whether the app or a level maker may need the file."""
    return not {"toolbox", "tests", "bench"} & set(parts) and parts[:2] != ("games", "dev")


def main():
    layers, folders = ENGINE + sys.argv[1].split(","), map(pathlib.Path, sys.argv[2:])
    faults, needed, headers = [], set(), []
    for file in sorted(file for folder in folders for kind in ("*.h", "*.cpp") for file in folder.rglob(kind)):
        here = file.relative_to(SRC).parts
        if file.suffix == ".h" and runs(here) and file.name != "game.h":  # which the generated list of games includes
            headers.append(file)
        for name in INCLUDE.findall(file.read_text(encoding="utf-8")):
            there = pathlib.PurePosixPath(name).parts
            if len(there) == 1 or (there[0] not in layers and there[0] != "games"):
                continue
            game = here[0] == "games" == there[0]
            if rank(there, layers) > rank(here, layers):
                faults.append(f"{file}: includes {name}, which stands above it")
            elif game and here[1] != there[1]:
                faults.append(f"{file}: includes {name} of another family")
            elif game and len(there) > 3 and len(here) > 3 and there[2] not in (here[2], "shared"):
                faults.append(f"{file}: includes {name} of another game")
            elif runs(here) and "toolbox" in there:
                faults.append(f"{file}: includes {name}; what runs stands outside a toolbox")
            if runs(here) and SRC / name != file.with_suffix(".h"):
                needed.add(SRC / name)
    if SRC in map(pathlib.Path, sys.argv[2:]):  # with a few games only, nothing may use what all of them need
        faults += [f"{header}: nothing that runs includes it; its place is a toolbox"
                   for header in headers if header not in needed]
    print("\n".join(faults), file=sys.stderr)
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
