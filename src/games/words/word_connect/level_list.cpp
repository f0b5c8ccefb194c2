/*
 * Reads the word lists and turns a level's number into a crossword. Load tries the wanted file and
 * then the others of the language, and keeps the sample words if none can be read, so a list has
 * at least one level. LayOut plays the list through once, then goes back to earlier levels with
 * another layout.
 */
#include "games/words/word_connect/level_list.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/texts.h"
#include "games/words/shared/language_code.h"
#include "games/words/word_connect/level_sets.h"
#include "platform/base/report.h"

namespace lumidor::word_connect {
namespace {

LevelList ReadLevels(const std::string& name)
{
    auto levels = LoadFromJsonFile<std::vector<WordList>>(name, true);
    // One unplayable level rejects the whole file, and the exception sends Load on to the next.
    // Emptiness is tested apart, since all_of is true for an empty list.
    if (levels.empty() || !std::ranges::all_of(levels, IsPlayable))
        throw std::runtime_error(name + " has a level that can't be played");
    return {std::move(levels)};
}

// The board shrinks to fit its room. At this size a tile has 68 pixels.
bool IsReadable(const Crossword& crossword)
{
    return crossword.grid.width <= 13 && crossword.grid.height <= 11;
}

}  // namespace

std::string LevelFileName(Language language, Difficulty difficulty, const std::string& postfix)
{
    return Format("75_WORDFINDER/{0}_levels_{1}{2}", words::CodeOf(language),
                  ToLowerSafe(EnumName(difficulty)), postfix);
}

// The first word of each set contains the letters of the other two.
WordList SampleWords(Language language)
{
    switch (language) {
        case Language::German: return {"REIS", "EIS", "SIE"};
        case Language::French: return {"AMIE", "AMI", "MAI"};
        case Language::Italian: return {"AMORE", "MARE", "RAMO"};
        case Language::Spanish:
        case Language::Portuguese: return {"AMOR", "MAR", "RAMO"};
        case Language::English: break;
    }
    return {"TEAM", "TEA", "MAT"};
}

LevelList LevelList::Load(Language language, Difficulty difficulty, const std::string& postfix)
{
    // The wanted postfix is removed and put in front, so it is tried first and only once. It
    // needn't be in the list: an older one is tried all the same.
    auto postfixes = PostfixesOf(language);
    std::erase(postfixes, postfix);
    postfixes.insert(postfixes.begin(), postfix);

    LevelList list{{SampleWords(language)}};
    for (auto& each : postfixes)
        if (Guarded("error loading levels",
                    [&] { list = ReadLevels(LevelFileName(language, difficulty, each)); }))
            break;
    return list;
}

Crossword LevelList::LayOut(int level) const
{
    int count = int(levels.size());
    // The second argument is the same for every level here, while a repeated level passes its own
    // number and so can come out differently each round.
    if (level < count) return Crossword::CreateCrossword(levels[level], count);

    int repeated = Repeated(level);
    Log::Warning(
        Format("Passed end of levels, so cycling back through previously solved levels - "
               "level:{0} --> l:{1} (levelsSz:{2})",
               level, repeated, count));
    // A short list may not reach that far. With the sample level alone, level 7 becomes 257, and
    // 257 % 1 = 0.
    if (!Enforce::LessThan(repeated, count)) repeated %= count;
    // Only a level's first layout was checked when the file was made. It stands in for a new one that is bad.
    Crossword fresh = Crossword::CreateCrossword(levels[repeated], level);
    // The recursion ends after one step, because `repeated` is now below the count.
    return fresh.IsSound() && IsReadable(fresh) ? fresh : LayOut(repeated);
}

}  // namespace lumidor::word_connect
