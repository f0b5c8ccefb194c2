/*
 * Builds, checks and restores crosswords. The list of words is the source and the letter grid
 * follows from it, so adding, cropping and flipping change both together. A layout grows on a
 * large grid through TryToPlace, which lets CheckFits judge each possible crossing, and is then
 * cropped to its letters. A loaded crossword brings just its words: IsSound judges them on a grid
 * of its own, and SetupFollowingLoad writes them into a new one.
 */
#include "games/words/word_connect/crossword.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/random_pick.h"

namespace lumidor::word_connect {
namespace {

constexpr int fewestLetters = 2, mostLetters = 10;  // that a circle has room for

bool IsLetter(char cell)
{
    return cell > ' ';
}

Vec2i Transposed(Vec2i v)
{
    return {v.y, v.x};
}

// The first of the longest.
std::string LongestOf(const WordList& words)
{
    return words.empty() ? "" : *std::ranges::max_element(words, {}, &std::string::size);
}

// A short word whose every letter is crossed passes CheckFits for crossings alone, so that once in some
// thousand layouts a longer word is laid over it.
bool LiesOver(const WordPlacement& word, const WordPlacement& other)
{
    // Tests just whether the other word starts on this one. That is enough because IsSound asks in
    // both orders, and of two words that overlap in one line, one starts on the other: CAT across
    // at (2,3) covers (3,3), where an AT would begin. The addresses tell a word from itself, so
    // both must come from the same list.
    return &word != &other && word.dir == other.dir &&
           std::ranges::count(word.AllLetters(), other.pos, &LetterAndPos::pos) > 0;
}

}  // namespace

std::vector<LetterAndPos> WordPlacement::AllLetters() const
{
    std::vector<LetterAndPos> letters;
    for (int i = 0; i < int(word.size()); ++i) letters.push_back({word[i], pos + dir * i});
    return letters;
}

std::string WordPlacement::ToString() const
{
    return Format("[{0},pos:[{1},{2}],dir:[{3},{4}]]", word, pos.x, pos.y, dir.x, dir.y);
}

// --- placing words ----------------------------------------------------------------------------------

void Crossword::AddWord(WordPlacement placement)
{
    PlaceWord(placement);
    words.push_back(std::move(placement));
}

void Crossword::PlaceWord(const WordPlacement& placement)
{
    auto& [word, pos, dir] = placement;
    for (int i = 0; i < int(word.size()); ++i) grid.Set(pos + dir * i, word[i]);
}

bool Crossword::TryToPlace(const std::string& word, SeededRandom& random)
{
    // A place that crosses two words is listed twice, and so is drawn more often.
    std::vector<std::pair<Vec2i, Vec2i>> places;
    int length = int(word.size());
    // The order of these loops sets the order of the places, and so which one a seed draws;
    // another order would give other layouts.
    for (int index = 0; index < length; ++index) {
        for (auto& crossed : words) {
            for (int idx = 0; idx < int(crossed.word.size()); ++idx) {
                if (crossed.word[idx] != word[index]) continue;
                // Steps from the shared letter back to the word's first. TAR through the A of CAT,
                // which lies across at (5,5), has idx 1 and index 1: (5,5) + (1,0) - (0,1) =
                // (6,4), going down.
                Vec2i dir = Transposed(crossed.dir), start = crossed.pos + crossed.dir * idx - dir * index;
                // The cell after the last letter must be on the grid as well: on 29 columns a word
                // of 5 across starts at x = 23 at most, as 23 + 5 = 28.
                bool isInside = grid.InBounds(start) && grid.InBounds(start + dir * length);
                if (isInside && CheckFits(word, start, dir, crossed.dir)) places.emplace_back(start, dir);
            }
        }
    }
    if (places.empty()) return false;
    auto [start, dir] = GetRandomElement(places, random);
    AddWord(word, start, dir);
    return true;
}

bool Crossword::CheckFits(std::string_view word, Vec2i start, Vec2i dir, Vec2i crossDir) const
{
    auto isTaken = [this](Vec2i pos) { return IsLetter(grid.GetOrDefault(pos)); };
    int length = int(word.size());
    for (int i = 0; i < length; ++i) {
        Vec2i pos = start + dir * i;
        if (isTaken(pos) && grid.Get(pos) != word[i]) return false;
        // A new letter has no neighbours beside it; one that is there must belong to a crossing word.
        if (isTaken(pos) != (isTaken(pos + crossDir) || isTaken(pos - crossDir))) return false;
    }
    // A letter right before or after would make the word part of a longer one: CAR followed by a T
    // reads CART.
    return !isTaken(start - dir) && !isTaken(start + dir * length);
}

// --- the whole grid ---------------------------------------------------------------------------------

void Crossword::Crop()
{
    if (words.empty()) return;
    auto [first, last] = grid.GetBounds(IsLetter);
    // Both corners are inclusive, hence the + 1: letters in columns 10 to 14 make a width of 5.
    // The words move by the same offset, and writing them again fills the new grid.
    grid = Grid2D<char>(last.x - first.x + 1, last.y - first.y + 1);
    for (auto& placement : words) {
        placement.pos -= first;
        PlaceWord(placement);
    }
}

void Crossword::FlipXY()
{
    grid = grid.CloneWithFlippedXY();
    for (auto& placement : words) {
        placement.pos = Transposed(placement.pos);
        placement.dir = Transposed(placement.dir);
    }
}

Crossword Crossword::WithFlippedXY() const
{
    Crossword flipped = *this;
    flipped.FlipXY();
    return flipped;
}

void Crossword::SetupFollowingLoad()
{
    // Starts at full size because the size that the words need isn't known yet; Crop finds it.
    grid = Grid2D<char>(fullSize, fullSize);
    for (auto& placement : words) PlaceWord(placement);
    Crop();
    Log::Info("Crossword now setup following load:\n" + AsString());
}

bool Crossword::IsSound() const
{
    if (!IsPlayable(Words())) return false;
    Grid2D<char> written(fullSize, fullSize);
    for (auto& placement : words) {
        if (placement.dir != across && placement.dir != down) return false;
        // The word counts itself, so a second match is a repeat.
        if (std::ranges::count(words, placement.word, &WordPlacement::word) > 1) return false;
        for (auto [c, pos] : placement.AllLetters()) {
            if (!written.InBounds(pos) || (written.Get(pos) && written.Get(pos) != c)) return false;
            written.Set(pos, c);
        }
        if (std::ranges::any_of(words, [&](auto& other) { return LiesOver(placement, other); })) return false;
    }
    return true;
}

// --- what it holds ----------------------------------------------------------------------------------

WordList Crossword::Words() const
{
    WordList list;
    for (auto& placement : words) list.push_back(placement.word);
    return list;
}

int Crossword::NumLetters() const
{
    return int(LongestOf(Words()).size());
}

std::string Crossword::GetLetters() const
{
    // These letters are enough for all the words if IsPlayable holds, since it demands that each
    // can be spelled from the longest.
    return Shuffled(LongestOf(Words()));
}

std::vector<LetterAndPos> Crossword::AllNonEmptyCells() const
{
    std::vector<LetterAndPos> cells;
    for (auto [cell, x, y] : grid)
        if (IsLetter(cell)) cells.push_back({cell, {x, y}});
    return cells;
}

std::string Crossword::AsString() const
{
    std::string text;
    for (int y = 0; y < grid.height; ++y) {
        text += "   ";
        for (int x = 0; x < grid.width; ++x) text += IsLetter(grid.Get(x, y)) ? grid.Get(x, y) : '.';
        text += '\n';
    }
    return text;
}

bool CanBeSpelled(std::string_view word, std::string letters)
{
    for (char letter : word) {
        auto at = letters.find(letter);
        if (at == letters.npos) return false;
        // A letter is used up once taken, so NOON can't be spelled from NOOK: the second N finds
        // none left.
        letters[at] = 0;
    }
    return true;
}

bool IsPlayable(const WordList& words)
{
    std::string letters = LongestOf(words);
    auto isInAlphabet = [](char c) { return ToUpperSafe(c) >= 'A' && ToUpperSafe(c) <= 'Z'; };
    auto isOnCircle = [&](auto& word) { return word.size() >= fewestLetters && CanBeSpelled(word, letters); };
    // Checking the characters of the longest word covers the others, whose letters must all come
    // from it.
    return !words.empty() && letters.size() <= mostLetters && std::ranges::all_of(letters, isInAlphabet) &&
           std::ranges::all_of(words, isOnCircle);
}

}  // namespace lumidor::word_connect

namespace lumidor {

Json JsonConv<word_connect::WordPlacement>::WriteJson(const word_connect::WordPlacement& placement)
{
    return Json().Set("word", placement.word).Set("Pos", placement.Pos()).Set("Dir", placement.Dir());
}

word_connect::WordPlacement JsonConv<word_connect::WordPlacement>::ReadJson(const Json& json)
{
    auto *word = json.Find("word"), *pos = json.Find("Pos"), *dir = json.Find("Dir");
    // Catches missing keys alone. Whether the direction is across or down, and the word on the
    // grid, is for IsSound to tell.
    if (!word || !pos || !dir) throw JsonError("Expected a placed word, found " + json.Text());
    return {word->AsText(), pos->To<Vec2i>(), dir->To<Vec2i>()};
}

}  // namespace lumidor
