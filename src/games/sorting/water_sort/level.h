// A level of water sort, stored whole: its bottles, how hard it is, and the best first move.
#pragma once
#include "foundation/save/bit_stream.h"
#include "games/sorting/shared/saved_game.h"

namespace lumidor::water_sort {

constexpr int numSegments = 4;  // of every bottle

struct WaterSortLevel : sorting::LevelBase {
    static constexpr const char* gameId = "99_WATERSORT";
    static constexpr int numStored = 15919, numPerPack = 1327;
    static constexpr int mostBottles = 19;

    int N() const { return int(vals.size()) / numSegments; }  // bottles
    int NumEmpty() const;
    bool AnyBottleFull() const;  // with one colour
    bool HasSoundVals() const;
    sorting::Board OpeningBoard() const { return sorting::OpeningBoard(vals, numSegments, numSegments); }

    // As in a pack. Reading throws where the record is damaged.
    static WaterSortLevel Read(BinaryReader& reader);
    void Write(BinaryWriter& writer) const;
};

}  // namespace lumidor::water_sort
