// Makes all 48 level files, in half a minute:
//
//     python3 src/games/words/word_connect/making/list_words.py /tmp/words
//     make_word_connect_levels /tmp/words src/games/words/word_connect/levels
//
// The same words make the same files.
#include <filesystem>
#include <fstream>

#include "foundation/save/brotli.h"
#include "games/words/shared/language_code.h"
#include "games/words/word_connect/level_list.h"
#include "games/words/word_connect/level_sets.h"
#include "games/words/word_connect/making/level_check.h"
#include "games/words/word_connect/making/level_generator.h"

namespace lumidor::word_connect {
namespace {

using std::filesystem::path;

// Keeps the order of the file, which matters: the generator takes a word's index as its rarity, so
// common words must come first. A file that can't be opened also ends in the exception, as nothing
// is read from it.
WordList ReadWords(const path& file)
{
    std::ifstream stream(file);
    WordList words;
    for (std::string word; stream >> word;) words.push_back(word);
    if (words.empty()) throw std::runtime_error("No words in " + file.string());
    return words;
}

// Every level as the game will lay it out.
void Check(const LevelList& list)
{
    for (int level = 0; level < int(list.levels.size()); ++level) {
        // These levels lie within the list, so LayOut gives the layout of the first round. Layouts
        // of later rounds are judged during play.
        Crossword crossword = list.LayOut(level);
        auto fault = FindFault(list.levels[level], crossword.AsString(), crossword.GetLetters());
        if (!fault.empty()) throw std::logic_error(Format("Level {0}: {1}", level, fault));
    }
}

void MakeFiles(const path& wordsFolder, const path& levelsFolder, Language language)
{
    // Shared by all files of a language, because finding the circles compares the words with one
    // another.
    LevelGenerator generator(ReadWords(wordsFolder / Format("{0}.txt", words::CodeOf(language))));
    int seed = 0;
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        for (auto& postfix : PostfixesOf(language)) {
            // The seed counts on through difficulties and postfixes: with six English postfixes,
            // the first Medium file gets 7. A postfix added to the list therefore changes the
            // files of the later difficulties too.
            LevelList list{generator.MakeLevels(difficulty, ++seed)};
            // Comes before saving, so a faulty list throws and is not written. Files finished
            // earlier stay.
            Check(list);
            auto file = levelsFolder / (LevelFileName(language, difficulty, postfix) + ".bytes");
            SaveToBrotliFile(file.string(), ToJson(list.levels));
            std::puts(file.c_str());
        }
    }
}

}  // namespace
}  // namespace lumidor::word_connect

int main(int argc, char** argv)
{
    if (argc != 3) {
        std::fputs("Usage: make_word_connect_levels WORDS_FOLDER LEVELS_FOLDER\n", stderr);
        return 2;
    }
    for (auto language : lumidor::EnumValues<lumidor::Language>())
        lumidor::word_connect::MakeFiles(argv[1], argv[2], language);
}
