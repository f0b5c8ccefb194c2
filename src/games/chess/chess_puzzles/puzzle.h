// One puzzle, and the buckets of ten rating points in which the collection is stored.
#pragma once
#include <string>
#include <vector>

#include "foundation/bit_array.h"
#include "foundation/save/bit_stream.h"
#include "foundation/save/json.h"
#include "games/chess/chess_puzzles/themes.h"

namespace lumidor::chess_puzzles {

struct PuzzleMove {
    int from = 0, to = 0;
    LUMIDOR_RECORD(from, to)
};

struct PuzzleCompact {
    std::uint32_t id = 0;
    // Without the move counters. The side to move is the opponent, whose move comes first.
    std::string fen;
    // Pairs of squares. The sides take turns, and the last move is the player's.
    std::vector<std::uint8_t> moves;
    int rating = 0;
    std::uint64_t themes = 0;
    int pop = 0;  // popularity
    int numPlays = 0;
    LUMIDOR_RECORD(id, fen, moves, rating, themes, pop, numPlays)

    std::string Fen() const { return fen + " 0 1"; }
    void SetFen(std::string_view sixFields);
    std::vector<PuzzleMove> Moves() const;
    int MoveCount() const { return int(moves.size()) / 2; }
    bool HasTheme(int theme) const { return BitArray64{themes}[theme]; }
    // Throws std::invalid_argument unless the position is sound and the solution can be played from it.
    void CheckPlayable() const;
    std::string ToString() const;
};

struct PuzzleBucket {
    static constexpr std::string_view resource = "81_CHESSPUZZLE/puzzles";  // and "_" + rating / 10

    std::vector<PuzzleCompact> puzzles;

    PuzzleBucket() = default;
    explicit PuzzleBucket(BitReader& reader);  // throws when the bucket is damaged
    Bytes Save() const;
};

constexpr std::string_view badPuzzlesResource = "81_CHESSPUZZLE/badPuzzles";
constexpr std::string_view themesResource = "81_CHESSPUZZLE/themes";

// An entry of the list of themes: its name, and how many puzzles have it.
struct ThemeEntry {
    std::string Key;
    int Value = 0;
    LUMIDOR_RECORD(Key, Value)
};

}  // namespace lumidor::chess_puzzles

// A saved puzzle also lists its moves as pairs, for whoever reads the save. Reading ignores them.
template<>
struct lumidor::JsonConv<lumidor::chess_puzzles::PuzzleCompact> {
    static Json WriteJson(const chess_puzzles::PuzzleCompact& puzzle);
    static chess_puzzles::PuzzleCompact ReadJson(const Json& json);
};
