// An opening book: positions by their hash, each with the moves played there and how popular they are.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/save/bit_stream.h"
#include "games/chess/shared/engine/notation.h"

namespace lumidor::chess {

struct MoveCompact {
    std::uint8_t from = 0, to = 0;
    std::int32_t pop = 0;  // its weight in the draw

    std::string uci() const { return ConvertMoveToAlgebraicNotation(from, to); }
    void SetUci(std::string_view text);
};

struct PositionCompact {
    std::vector<MoveCompact> moves;

    // The move on which a draw from [0, 1) falls. Warns when there is none.
    std::optional<MoveCompact> Pick(double draw) const;
};

struct OpeningDatabase {
    std::map<std::uint64_t, PositionCompact> AllPositions;

    static std::string ResourceName(Difficulty difficulty);  // Extra Hard shares the book of Hard

    OpeningDatabase() = default;
    explicit OpeningDatabase(BitReader& reader);  // throws when the book is damaged
    Bytes Save() const;

    const PositionCompact* Find(std::uint64_t key) const;
};

}  // namespace lumidor::chess
