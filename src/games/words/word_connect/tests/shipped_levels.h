// The level files that a new player can get.
#pragma once
#include "games/words/word_connect/level_list.h"
#include "games/words/word_connect/level_sets.h"

namespace lumidor::word_connect {

// Calls visit(name, list) for each.
template<class F>
void ForEachLevelFile(F visit)
{
    for (auto language : EnumValues<Language>())
        for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard})
            for (auto& postfix : PostfixesOf(language))
                visit(LevelFileName(language, difficulty, postfix),
                      LevelList::Load(language, difficulty, postfix));
}

}  // namespace lumidor::word_connect
