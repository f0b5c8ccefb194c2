/*
 * Loads an opening book from a binary stream into an ordered map, finds positions in it by hash,
 * and draws a move by weight. The constructor and Save share one layout and must change together:
 * an eight-byte key, a one-byte move count, then from, to and a four-byte weight for each move.
 */
#include "games/chess/shared/engine/opening_database.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::chess {

void MoveCompact::SetUci(std::string_view text)
{
    std::tie(from, to) = ConvertAlgebraicNotationToFromAndToSquares(text);
}

std::optional<MoveCompact> PositionCompact::Pick(double draw) const
{
    // Sums in 64 bits, as the 32-bit weights could overflow together.
    std::int64_t total = 0, runningTotal = 0;
    for (auto& move : moves) total += move.pop;
    for (auto& move : moves) {
        runningTotal += move.pop;
        // With weights 3 and 1, a draw of 0.5 gives 2 <= 3 and takes the first move; 0.8 gives 3.2
        // and takes the second. An empty list falls through to the warning.
        if (draw * double(total) <= double(runningTotal)) return move;
    }
    Log::Warning(Format("Error picking random move - runningTotal:{0}, total:{1}", runningTotal, total));
    return {};
}

std::string OpeningDatabase::ResourceName(Difficulty difficulty)
{
    return Format("66_CHESS2/openings_compact_{0}",
                  difficulty == Difficulty::ExtraHard ? Difficulty::Hard : difficulty);
}

OpeningDatabase::OpeningDatabase(BitReader& reader)
{
    while (!reader.Finished()) {
        auto [entry, isNew] = AllPositions.try_emplace(reader.ReadUInt64());
        if (!isNew) throw std::runtime_error("The opening book has a position twice");
        for (int count = reader.ReadByte(); count > 0; --count) {
            // The braces guarantee evaluation from left to right, so the three reads follow the
            // stream's order.
            MoveCompact move{reader.ReadByte(), reader.ReadByte(), reader.ReadInt32()};
            if (move.from > H8 || move.to > H8) throw std::runtime_error("A book move leaves the board");
            entry->second.moves.push_back(move);
        }
    }
}

Bytes OpeningDatabase::Save() const
{
    BinaryWriter writer;
    // The map is sorted by key, so equal books give equal bytes.
    for (auto& [key, position] : AllPositions) {
        writer.WriteUInt64(key);
        writer.WriteByte(std::uint8_t(position.moves.size()));
        for (auto& move : position.moves) {
            writer.WriteByte(move.from);
            writer.WriteByte(move.to);
            writer.WriteInt32(move.pop);
        }
    }
    return writer.Finish();
}

const PositionCompact* OpeningDatabase::Find(std::uint64_t key) const
{
    auto found = AllPositions.find(key);
    return found == AllPositions.end() ? nullptr : &found->second;
}

}  // namespace lumidor::chess
