/*
 * Rebuilds levels from a few stored numbers, varies them for the player, and converts them to and
 * from bits and text. Read fills in only parameters and a seed; GenerateValsFromSeed then deals
 * the nuts into `vals`, and Shuffle may permute colours and bolts after that. `vals` holds one
 * block of NumPerSlot() bytes per bolt, with 0 for an empty slot and colour + 1 for a nut. Since
 * boards are not stored, any change to the number or order of random draws changes the boards that
 * existing seeds give.
 */
#include "games/sorting/ring_sort/level.h"

#include <numeric>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"
#include "foundation/save/require.h"
#include "foundation/text/text_forms.h"
#include "games/sorting/ring_sort/bolt_lists.h"

namespace lumidor::ring_sort {
namespace {

using sorting::StateP2_32Bit;

constexpr int mostAttempts = 500;

// The end is exclusive, and a range that ends before it starts is empty: Numbers(4, 3) gives
// nothing, which PermuteColours relies on when there are few colours.
std::vector<int> Numbers(int from, int toExclusive)
{
    std::vector<int> numbers(std::max(0, toExclusive - from));
    std::iota(numbers.begin(), numbers.end(), from);
    return numbers;
}

// Puts one nut after the other of a random colour on a random bolt.
StateP2_32Bit Deal(const RingSortLevel& level, SeededRandom& random)
{
    StateP2_32Bit state(level.n, level.numPerBottle);
    std::vector<int> colors = Numbers(0, level.NumColours()), bolts = Numbers(0, level.NumNonEmpty()), stock;
    // With 4 nuts per bolt, 3 colours and 1 of them doubled, the stock is 8, 4 and 4: 16 nuts,
    // enough for exactly 4 bolts.
    for (int color : colors) stock.push_back(level.numPerBottle * (color < level.numColoursWithTwo ? 2 : 1));
    while (!colors.empty() && !bolts.empty()) {
        // The colour is drawn before the bolt; the other way round, the same seed would deal
        // another board.
        int color = GetRandomElement(colors, random);
        int bolt = GetRandomElement(bolts, random);
        state.AddColor(bolt, color);
        // std::erase keeps the remaining entries in order. Swapping in the last one instead would
        // be faster but would change what later draws pick.
        if (--stock[color] == 0) std::erase(colors, color);
        if (state.IsFull(bolt)) std::erase(bolts, bolt);
    }
    // Both lists should run out with the same nut. If one has entries left, the counts don't fit
    // together; this is logged and the unfinished deal is returned all the same.
    if (colors.empty() != bolts.empty())
        Log::Error("ERROR - colorsRemaining:" + AsString2(colors) + ", tubesRemaining:" + AsString2(bolts) +
                   ", colors:" + AsString2(stock));
    return state;
}

Bytes ValsOf(const StateP2_32Bit& state, int numPerSlot)
{
    Bytes vals;
    for (int i = 0; i < state.N; ++i)
        for (int slot = 0; slot < numPerSlot; ++slot) vals.push_back(std::uint8_t(state.GetVal(i, slot)));
    return vals;
}

// A line for each bolt: what the level holds, if anything, beside what was generated.
std::string ComparisonDump(const RingSortLevel& level, const Bytes& generated)
{
    auto slots = [block = level.NumPerSlot()](const Bytes& vals, int bolt) {
        std::string text;
        for (int i = bolt * block; i < std::min((bolt + 1) * block, int(vals.size())); ++i)
            text += std::to_string(vals[i]) + ",";
        return text;
    };
    std::string dump;
    for (int bolt = 0; bolt < level.n; ++bolt) {
        dump += Format("idx:{0} -", bolt);
        if (!level.vals.empty()) dump += " Stored: " + slots(level.vals, bolt);
        dump += " Generated: " + slots(generated, bolt) + "\n";
    }
    return dump + "\n";
}

bool HasFinishedBolt(const RingSortLevel& level, const StateP2_32Bit& state)
{
    // Goes on after the first find, so that each finished bolt gets its own warning.
    bool found = false;
    for (int i = 0; i < state.N; ++i) {
        if (!state.IsFullWithAllSameColor(i)) continue;
        found = true;
        Log::Warning(Format("Tube #{0} is full with same color!? Bottles:\n{1}", i,
                            ComparisonDump(level, ValsOf(state, level.NumPerSlot()))));
    }
    return found;
}

// The first four colours, which are the easiest to tell apart, only change places among themselves.
std::vector<int> PermuteColours(int count, SeededRandom& random)
{
    std::vector<int> colors = Numbers(0, std::min(count, 2)), later = Numbers(4, count);
    if (random.NextDouble() < 0.666) Shuffle(colors, random);
    // Colours 2 and 3 join one at a time, each with an even chance of a shuffle among those
    // present, so at least half the time colour 3 keeps its number. In the result, the entry at
    // index i is the new number of colour i.
    for (int color : Numbers(2, std::min(count, 4))) {
        colors.push_back(color);
        if (random.NextDouble() < 0.5) Shuffle(colors, random);
    }
    Shuffle(later, random);
    colors.insert(colors.end(), later.begin(), later.end());
    return colors;
}

void PermuteBolts(RingSortLevel& level, SeededRandom& random)
{
    // Takes the first `numEmpty` bolts to be the empty ones and leaves them in place; only the
    // filled ones behind them trade places.
    std::vector<int> places = Numbers(level.numEmpty, level.n);
    Shuffle(places, random);
    // Reads from a copy, because a block written early may be the source of a later one.
    Bytes before = level.vals;
    int block = level.NumPerSlot();
    for (int i = level.numEmpty; i < level.n; ++i) {
        for (int slot = 0; slot < level.numPerBottle; ++slot) {
            auto value = before[i * block + slot];
            Enforce::True(value > 0,
                          [&] { return Format("bolt #{0} unexpectedly empty at slot {1}", i, slot); });
            level.vals[places[i - level.numEmpty] * block + slot] = value;
        }
    }
    // The suggested first move has to follow its bolt. With 2 empty bolts and places {4, 2, 3},
    // bolt 2 moves to place 4, so a move from 2 becomes one from 4.
    if (int& from = level.bestFirstMoveFrom; from >= level.numEmpty && from < level.n)
        from = places[from - level.numEmpty];
}

}  // namespace

bool RingSortLevel::HasSoundParameters() const
{
    // Five bits hold an `n` of up to 31, but three bits plus 3 can give 10 nuts per bolt, so the
    // limit of 7 does reject some records.
    return (numEmpty == 1 || numEmpty == 2) && numPerBottle >= 3 && numPerBottle <= 7 && n <= 31 &&
           NumColours() >= 2 && NumColours() <= sorting::Pile::maxColors && numColoursWithTwo <= NumColours();
}

void RingSortLevel::GenerateValsFromSeed()
{
    DisposableTimer timer("GenerateValsFromSeed()");
    // Existing seeds give their boards only with exactly these factors. With the largest values
    // Read accepts, the sum is about 87 million, well within an int.
    int derivedSeed = n * 20000 + seed + numEmpty * 700000 + numPerBottle * 1400000 +
                      numColoursWithTwo * 11000000 - 2120000;
    SeededRandom random(derivedSeed);
    // Attempts go on drawing from the same generator, so each deals differently while the sequence
    // as a whole stays repeatable.
    for (int attempt = 0; attempt < mostAttempts; ++attempt) {
        StateP2_32Bit state = Deal(*this, random);
        if (HasFinishedBolt(*this, state)) continue;
        state.Sort();
        Bytes generated = ValsOf(state, NumPerSlot());
        // Values that are present and not shuffled should equal what the seed gives. A difference
        // is logged, and the generated ones replace them.
        if (!vals.empty() && !shuffledAlready && vals != generated)
            Log::Error("Mismatch - bottles:\n" + ComparisonDump(*this, generated));
        vals = std::move(generated);
        return;
    }
    Log::Error("Failed to generate level after 500 retries. Shouldn't be possible!");
}

void RingSortLevel::Shuffle(Difficulty difficultySetting, int levelN, int shuffleAbVal)
{
    // With 0 the flag isn't touched, so a later call may still shuffle; otherwise the first call
    // sets it and further calls do nothing, since a second pass would permute the board again.
    if (shuffleAbVal == 0 || std::exchange(shuffledAlready, true)) return;
    SeededRandom random(int(difficultySetting) + levelN * 123);
    // 1 changes only colours, 2 only the order of bolts, and other values both.
    if (shuffleAbVal != 2) {
        std::vector<int> colors = PermuteColours(NumColours(), random);
        for (auto& value : vals)
            if (value != 0 && Enforce::LessThan(value - 1, colors.size()))
                value = std::uint8_t(colors[value - 1] + 1);
    }
    if (shuffleAbVal != 1) PermuteBolts(*this, random);
}

solver_new3::State RingSortLevel::ToSolverNew3State() const
{
    return sorting::ToSolverState<solver_new3::State>(OpeningBoard());
}

RingSortLevel RingSortLevel::Read(BitReader& reader)
{
    // Must take the fields in the order and widths that Write uses: 22 bits, a flush, then seed
    // and difficulty. `vals` stays empty until GenerateValsFromSeed.
    RingSortLevel level;
    level.n = reader.ReadBits(5);
    level.numColoursWithTwo = reader.ReadBits(3);
    level.numPerBottle = reader.ReadBits(3) + 3;
    level.numEmpty = reader.ReadBit() ? 1 : 2;
    level.bestFirstMoveFrom = reader.ReadBits(5);
    level.bestFirstMoveTo = reader.ReadBits(5);
    reader.Flush();
    level.seed = reader.ReadUInt16();
    level.difficulty = reader.ReadFloat();
    Require(level.HasSoundParameters(), "Impossible level");
    return level;
}

void RingSortLevel::Write(BitWriter& writer) const
{
    writer.WriteBits(n, 5);
    writer.WriteBits(numColoursWithTwo, 3);
    writer.WriteBits(numPerBottle - 3, 3);
    // One bit tells 1 empty bolt from 2, so any other number would come back as 2.
    writer.WriteBit(numEmpty == 1);
    writer.WriteBits(bestFirstMoveFrom, 5);
    writer.WriteBits(bestFirstMoveTo, 5);
    writer.Flush();
    writer.WriteUInt16(seed);
    writer.WriteFloat(difficulty);
}

std::string RingSortLevel::ToString() const
{
    return Format("[id:{0}, seed:{1}, n:{2}, npb:{3}, ncwt:{4}, ne:{5}, diff:{6}, shuffled:{7}]", id, seed, n,
                  numPerBottle, numColoursWithTwo, numEmpty, difficulty, shuffledAlready);
}

std::string RingSortLevel::ToStringWithVals() const
{
    std::string text = Format(
        "id:{0}, seed:{1}, n:{2}, npb:{3}, ncwt:{4}, ne:{5}, solutionMinDepth:{6}, diff:{7}, shuffled:{8}:",
        id, seed, n, numPerBottle, numColoursWithTwo, numEmpty, solutionMinDepth, difficulty,
        shuffledAlready);
    // Blocks hold a bolt from the top down and the text lists it from the bottom up, hence the
    // reversal: 0, 0, 1, 3 becomes "[3,1,_,_]". The loop needs the size of `vals` to be a multiple
    // of NumPerSlot().
    for (auto block = vals.begin(); block != vals.end(); block += NumPerSlot())
        text += "\n   " +
                WriteBoltList({std::reverse_iterator(block + numPerBottle), std::reverse_iterator(block)});
    return text;
}

RingSortLevel RingSortLevel::ParseFromString(std::string_view stateString, bool readSolutionMinDepth)
{
    constexpr std::string_view depthLabel = "solutionMinDepth:";
    RingSortLevel level;
    auto depthAt = stateString.find(depthLabel);
    // std::stoi stops at the first character that isn't a digit, so the rest of the line does no
    // harm, but it throws if no number follows the label.
    if (readSolutionMinDepth && Enforce::NotEqual(depthAt, stateString.npos))
        level.solutionMinDepth = std::stoi(std::string(stateString.substr(depthAt + depthLabel.size())));
    // Brackets around anything else would count as a bolt, so the text of ToStringWithVals can be
    // read here but that of ToString can't. Seed and difficulty are not read back.
    auto bolts = ReadBoltLists(stateString);
    level.n = int(bolts.size());
    // The first bolt sets the size for all of them; at() throws if the text holds none.
    level.numPerBottle = int(bolts.at(0).size());
    level.numEmpty = int(std::ranges::count(bolts, std::vector(level.numPerBottle, 0)));
    for (auto& slots : bolts) {
        auto block = level.vals.size();
        level.vals.insert(level.vals.end(), slots.rbegin(), slots.rend());
        // Fills the block up with zeros to NumPerSlot() bytes, so that the next bolt starts where
        // the other methods look for it.
        level.vals.resize(block + level.NumPerSlot());
    }
    return level;
}

}  // namespace lumidor::ring_sort
