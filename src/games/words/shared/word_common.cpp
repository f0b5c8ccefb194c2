/*
 * Picks a secret word by weighted random draws from a list that starts with the common words, and
 * remembers what it picked. The member SelectWord hands the remembered words to the static one,
 * which draws up to 31 times and then searches the list from the front. Only a word that was found
 * is remembered and saved. Words are normalized before they are tested, compared or stored, so
 * blanks and small letters in a list make no difference.
 */
#include "games/words/shared/word_common.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "foundation/text/texts.h"

namespace lumidor::words {
namespace {

constexpr auto RECENT_WORDS_PREF = "recentWords";
constexpr int window = 60;
// Recent words are refused by the first ten draws only: the list may hold no others.
constexpr int drawsWithoutRecent = 10, maxDraws = 31;

// The list is cut into `count` equal portions, of which the first five are drawn from with these weights.
struct Portions {
    std::array<float, 5> weights;
    int count = 5;
};

Portions PortionsFor(Difficulty difficulty, int extraEasiness)
{
    // The two weights left out are zero, so only the first three portions are drawn from. More
    // portions make these smaller: of 1050 words the first 630 are used at extraEasiness 0, and
    // the first 450 at 2.
    if (difficulty == Difficulty::Easy) return {{0.4f, 0.35f, 0.25f}, 5 + std::max(extraEasiness, 0)};
    // The first step of extraEasiness only brings in these weights; portions are added from the
    // second on.
    if (difficulty == Difficulty::Medium)
        return {{0.3f, 0.25f, 0.2f, 0.15f, 0.1f}, 5 + std::max(extraEasiness - 1, 0)};

    Portions hard{{0.1f, 0.15f, 0.22f, 0.25f, 0.28f}};
    if (difficulty == Difficulty::Hard && extraEasiness > 0)
        for (float& weight : hard.weights) weight = Lerp(weight, 0.2f, extraEasiness / 5.f);
    return hard;
}

int DrawPortion(const Portions& portions)
{
    auto& weights = portions.weights;
    std::array<float, 5> upTo;
    std::partial_sum(weights.begin(), weights.end(), upTo.begin());
    float drawn = Random::Current().Float(0, upTo.back());
    // For an easy game the sums are 0.4, 0.75, 1, 1, 1, so 0.5 gives portion 1. Among equal sums
    // the first is taken, which keeps portions of weight zero out.
    return int(std::ranges::lower_bound(upTo, drawn) - upTo.begin());
}

const std::string& DrawWord(const WordCommon::Words& solutions, Difficulty difficulty, int extraEasiness)
{
    int count = int(solutions.size());
    if (difficulty == Difficulty::Medium && extraEasiness == 0) return solutions[GetRandomIndex(solutions)];

    auto portions = PortionsFor(difficulty, extraEasiness);
    // Rounded up, so that the portions cover the whole list: 1052 words make five of 211, reaching
    // to 1055. The last may thus run past the end, and the index is cut back below. `count` must
    // not be 0.
    int size = (count + portions.count - 1) / portions.count, start = DrawPortion(portions) * size;
    return solutions[std::min(Random::Current().Int(start, start + size), count - 1)];
}

std::string Normalized(std::string_view word)
{
    return ToUpperSafe(Trimmed(word));
}

}  // namespace

WordCommon::WordCommon(const std::string& key)
    : model_("WordCommon_" + key),
      recentWords_(window, model_.TryGet<Words>(RECENT_WORDS_PREF).value_or(Words()))
{}

std::optional<std::string> WordCommon::SelectWord(const Words& solutions, Difficulty difficulty,
                                                  const Condition& wordIsOk, int extraEasiness)
{
    auto word = SelectWord(solutions, difficulty, wordIsOk, extraEasiness, recentWords_.ToArray());
    if (!word) return {};
    recentWords_.Add(*word);
    model_.Set(RECENT_WORDS_PREF, recentWords_.ToArray());
    return word;
}

std::optional<std::string> WordCommon::SelectWord(const Words& solutions, Difficulty difficulty,
                                                  const Condition& wordIsOk, int extraEasiness,
                                                  const Words& recentWords)
{
    PrefixedLogWithTimer log("SelectWord");
    for (int draw = 0; draw < maxDraws && !solutions.empty(); ++draw) {
        // A word that is refused uses up a draw too, so the ten draws that keep recent words away
        // include unacceptable ones.
        auto word = Normalized(DrawWord(solutions, difficulty, extraEasiness));
        if (!wordIsOk(word)) {
            log.Warning("Word from file is wrong length: '" + word + "'");
            continue;
        }
        bool isRecent = std::ranges::find(recentWords, word) != recentWords.end();
        if (!isRecent || draw >= drawsWithoutRecent) return word;
    }
    Log::Error("Something messed-up with word dictionary - not finding 'ok' words!?");
    // Takes the first acceptable word from the front, whatever the difficulty and even if it is
    // recent. An empty list comes here directly and gives nothing.
    for (auto& solution : solutions)
        if (auto word = Normalized(solution); wordIsOk(word)) return word;
    return {};
}

}  // namespace lumidor::words
