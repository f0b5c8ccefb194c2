"""Writes the words that levels are made of, a file for each language, the most common first:

    python3 list_words.py FOLDER

word_sources.py names the packages that it needs.
"""
import pathlib
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[2] / "shared" / "making"))
from word_sources import LANGUAGES

# Short words come up in level after level, and nothing but their letters hints at them: these are too odd for that.
UNFAIR_HERE = {
    "en": "nil din tempos borne",
    "de": "run tropf lord sud lot pik kap abi bon ohm stare etats huene christ schilde moden radien",
    "fr": "val prisee romane trema mat bit ban lin cor rit far suc gui eus sas dot nes dimes cors",
    "es": "ano anos grupa hiladas velados fundo mirto sor pos vid san can res loa pin tez",
    "it": "neo une talea terso casino ire pio bug ori fin fasci ceca casati valsi mire",
    "pt": "cimo ocaso regia ria lia uno cre poe cantao",
}

folder = pathlib.Path(sys.argv[1])
folder.mkdir(parents=True, exist_ok=True)
for language in LANGUAGES:
    unfair = UNFAIR_HERE[language.code].split()
    words = [word for word in language.known_words(3, 7, inflected=True) if word not in unfair]
    (folder / f"{language.code}.txt").write_text("\n".join(words).upper() + "\n")
