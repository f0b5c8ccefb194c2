// The cards: four colours with numbers and actions, and two kinds of wild card.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "collections/result.h"
#include "foundation/enum_names.h"

namespace lumidor {
class BinaryReader;
class BinaryWriter;
}  // namespace lumidor

namespace lumidor::card_party {

// Saved games hold these values.
LUMIDOR_ENUM(CpSuit, Red, Yellow, Green, Blue, Wild);
LUMIDOR_ENUM(CpRank, Zero, One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Skip, DrawTwo, Reverse, Wild,
             DrawFour);

inline constexpr CpSuit playingSuits[] = {CpSuit::Red, CpSuit::Yellow, CpSuit::Green, CpSuit::Blue};

struct CpCard {
    static constexpr int ActionPointValue = 20, WildPointValue = 50;
    static constexpr int NullCardIdValue = 255, NullSuitBinaryValue = 255, MaxCardListReadLength = 1024;

    std::uint8_t Id = 0;  // its place in the unshuffled deck
    CpSuit Suit = CpSuit::Red;
    CpRank Rank = CpRank::Zero;

    bool IsWild() const { return Suit == CpSuit::Wild; }
    int Points() const;  // they only decide who deals
    bool operator==(const CpCard& other) const { return Id == other.Id; }
    std::string ToString() const;  // "RedSkip(19)"
    std::string Name() const;  // for scripts: "R7", "GS" skip, "BD" draw, "YR" reverse, "WW", "WF" draw four

    // --- the saved form, see saved_game.h ---------------------------------------------------------------
    static bool ValidateSuit(CpSuit suit) { return suit <= CpSuit::Wild; }
    static bool ValidateRank(CpRank rank) { return rank <= CpRank::DrawFour; }
    static void Write(CpCard card, BinaryWriter& writer);
    static void WriteNullable(std::optional<CpCard> card, BinaryWriter& writer);
    static void WriteList(std::span<const CpCard> cards, BinaryWriter& writer);
    static void WriteSuit(CpSuit suit, BinaryWriter& writer);
    static void WriteNullableSuit(std::optional<CpSuit> suit, BinaryWriter& writer);
    static Result<CpCard> Read(BinaryReader& reader);
    static Result<std::optional<CpCard>> ReadNullable(BinaryReader& reader);
    static Result<std::vector<CpCard>> ReadList(BinaryReader& reader);
    static Result<CpSuit> ReadSuit(BinaryReader& reader);
    static Result<std::optional<CpSuit>> ReadNullableSuit(BinaryReader& reader);
};

using CpCards = std::vector<CpCard>;

}  // namespace lumidor::card_party
