#include "games/words/word_connect/making/level_generator.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <set>

#include "foundation/random_pick.h"
#include "games/words/word_connect/crossword_generator.h"
#include "games/words/word_connect/making/level_check.h"

namespace lumidor::word_connect {
namespace {

// From the first level to the last.
struct Course {
    double firstLetters, lastLetters, firstWords, lastWords;
    double rarityCost;  // how strongly common words are preferred
    int choices;        // circles that are compared for each level
};
constexpr Course easy{4, 5.3, 3, 5.2, 1.6, 60}, medium{5, 6.2, 5, 7.2, 1, 30}, hard{6, 7.2, 7, 9.6, 0.5, 12};

constexpr int longestCircle = 7;  // with more keys a straight line would touch those between its ends
constexpr int fewestWords = 3;
// Words that seldom fit together would be slow to lay out, and might fail under the seed of a later round.
constexpr int mostAttempts = 100;

}  // namespace

class LevelGenerator::File {
public:
    File(const LevelGenerator& source, const Course& course, int seed)
        : words_(source.words_), course_(course), random_(seed), lastUse_(words_.size(), -levelsPerFile)
    {
        for (auto& circle : source.circles_) unused_.push_back(&circle);
    }

    std::vector<WordList> Make()
    {
        std::vector<WordList> levels;
        for (; level_ < levelsPerFile; ++level_) levels.push_back(NextLevel());
        return levels;
    }

private:
    struct Choice {
        const Circle* circle;
        std::vector<int> words;
        double cost = 0;
    };

    // Where a language runs out of circles, the level gets more letters, and failing that fewer words.
    WordList NextLevel()
    {
        int letters = std::min(Drawn(course_.firstLetters, course_.lastLetters), longestCircle);
        for (int count = Drawn(course_.firstWords, course_.lastWords); count >= fewestWords; --count)
            for (int more : {0, 1, -1})
                if (auto level = TryLevel(letters + more, count)) return *level;
        throw std::runtime_error(Format("No circle is left for level {0}", level_));
    }

    // Rises quickly at first, and varies from level to level.
    int Drawn(double first, double last)
    {
        return int(std::lerp(first, last, std::sqrt(double(level_) / levelsPerFile)) + random_.NextDouble());
    }

    std::optional<WordList> TryLevel(int letters, int count)
    {
        std::vector<Choice> choices;
        for (auto* circle : Shuffled(unused_, random_)) {
            if (int(words_[circle->longest].size()) != letters || int(circle->words.size()) < count) continue;
            choices.push_back(Choose(*circle, count));
            if (int(choices.size()) == course_.choices) break;
        }
        if (int(choices.size()) * 2 < course_.choices) return {};  // only poor ones are left
        std::ranges::stable_sort(choices, {}, &Choice::cost);
        for (auto& choice : choices) {
            WordList level;
            for (int word : choice.words) level.push_back(words_[word]);
            if (!LaysOutWell(level)) continue;
            std::erase(unused_, choice.circle);
            for (int word : choice.words) lastUse_[word] = level_;
            return level;
        }
        return {};
    }

    Choice Choose(const Circle& circle, int count)
    {
        std::vector<std::pair<double, int>> others;
        for (int word : circle.words)
            if (word != circle.longest) others.emplace_back(CostOf(word), word);
        std::ranges::sort(others);

        Choice choice{&circle, {circle.longest}, CostOf(circle.longest)};
        for (auto [cost, word] : std::span(others).first(count - 1)) {
            choice.words.push_back(word);
            choice.cost += cost;
        }
        return choice;
    }

    // Low for a word that is common, long, and has not been seen for a while.
    double CostOf(int word)
    {
        double rarity = std::sqrt(word / 500.0), staleness = 40.0 / (level_ - lastUse_[word] + 3);
        return course_.rarityCost * rarity + staleness - 0.6 * double(words_[word].size()) +
               random_.NextDouble();
    }

    // A layout may be too large, and once in some thousand a word lies inside a longer one.
    static bool LaysOutWell(const WordList& level)
    {
        Layouts layouts = FindLayouts(level, levelsPerFile);
        return layouts.attempts <= mostAttempts &&
               FindFault(level, layouts.Best().AsString(), level[0]).empty();
    }

    const WordList& words_;
    const Course& course_;
    SeededRandom random_;
    std::vector<int> lastUse_;  // the level, for each word
    std::vector<const Circle*> unused_;
    int level_ = 0;
};

LevelGenerator::LevelGenerator(WordList words) : words_(std::move(words))
{
    std::set<std::string> seen;
    for (int longest = 0; longest < int(words_.size()); ++longest) {
        std::string letters = words_[longest];
        std::ranges::sort(letters);
        if (letters.size() > longestCircle || !seen.insert(letters).second) continue;
        Circle circle{longest, {}};
        for (int word = 0; word < int(words_.size()); ++word)
            if (CanBeSpelled(words_[word], letters)) circle.words.push_back(word);
        if (circle.words.size() >= fewestWords) circles_.push_back(std::move(circle));
    }
}

std::vector<WordList> LevelGenerator::MakeLevels(Difficulty difficulty, int seed) const
{
    auto& course = difficulty == Difficulty::Easy ? easy : difficulty == Difficulty::Medium ? medium : hard;
    return File(*this, course, seed).Make();
}

}  // namespace lumidor::word_connect
