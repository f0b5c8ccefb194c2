// A level of ring sort: a few numbers and a seed, from which its nuts are dealt.
#pragma once
#include "foundation/save/bit_stream.h"
#include "games/sorting/ring_sort/solvers/state.h"
#include "games/sorting/shared/saved_game.h"
#include "games/sorting/shared/solvers/packed_state.h"

namespace lumidor::ring_sort {

struct RingSortLevel : sorting::LevelBase {
    static constexpr const char* gameId = "118_RINGSORT";
    static constexpr int numStored = 34961, numPerPack = 1749;

    int n = 0;  // bolts; the empty ones come first
    int numEmpty = 2, numPerBottle = 4;
    int numColoursWithTwo = 0;  // colours that fill two bolts
    std::uint16_t seed = 0;
    bool shuffledAlready = false;
    Half totalNodes, totalActualNodes;  // of a search for its solution; the packs don't hold them

    int NumPerSlot() const { return numPerBottle <= 4 ? 4 : 8; }  // the size of a bolt's block in `vals`
    int NumNonEmpty() const { return n - numEmpty; }
    int NumNuts() const { return NumNonEmpty() * numPerBottle; }
    int NumColours() const { return NumNonEmpty() - numColoursWithTwo; }
    bool HasSoundParameters() const;

    // Fills `vals`. The stored levels depend on every draw that it makes. Reports unshuffled contents that it
    // would change.
    void GenerateValsFromSeed();
    // Lets a level look different each time that it comes. `shuffleAbVal` 0 changes nothing, 1 the colours, 2
    // the order of the bolts, any other both.
    void Shuffle(Difficulty difficultySetting, int levelN, int shuffleAbVal);

    sorting::Board OpeningBoard() const { return sorting::OpeningBoard(vals, NumPerSlot(), numPerBottle); }
    solver_new3::State ToSolverNew3State() const;  // in the order of the screen

    // As in a pack. Reading throws where the record is damaged.
    static RingSortLevel Read(BitReader& reader);
    void Write(BitWriter& writer) const;

    std::string ToString() const;
    std::string ToStringWithVals() const;
    static RingSortLevel ParseFromString(std::string_view stateString, bool readSolutionMinDepth);
};

}  // namespace lumidor::ring_sort
