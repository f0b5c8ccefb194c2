// The bytes of cards, players and a whole game.
#include "foundation/save/binary_stream.h"
#include "foundation/text/format.h"
#include "games/cards/card_party/core/saved_game.h"

namespace lumidor::card_party {
namespace {

template<class Enum>
Enum Checked(int byte, bool (*isValid)(Enum), const char* message)
{
    // The cast comes first and isValid judges its result. A byte that names no valid value throws,
    // with its number in the message.
    RefuseUnless(isValid(Enum(byte)), message, byte);
    return Enum(byte);
}

CpSuit CheckedSuit(int byte)
{
    return Checked(byte, CpCard::ValidateSuit, "Invalid suit value: {0}");
}

template<class T>
T Present(const Result<std::optional<T>>& result, const char* messageIfAbsent)
{
    // Lets the readers of required values build on the nullable ones: an error inside is rethrown,
    // and a null becomes an error with the caller's message.
    auto value = ValueOrThrow(result);
    RefuseUnless(value.has_value(), messageIfAbsent);
    return *value;
}

void Expect(std::uint32_t value, std::uint32_t expected, const char* message)
{
    // RefuseUnless passes on a single value; here the message gets both the value found and the
    // one expected.
    if (value != expected) throw CpSaveException(Format(message, value, expected));
}

CpPlayerList ReadPlayers(BinaryReader& reader)
{
    int count = reader.ReadByte();
    RefuseUnless(count >= CpPlayerList::MinPlayerCount && count <= CpPlayerList::MaxPlayerCount,
                 "Invalid player count: {0}", count);
    CpPlayerList::Builder players;
    // The position in the bytes is the player's id, because CpPlayer::Write saves none. Writing
    // the players in another order would change their seats.
    for (int i = 0; i < count; ++i)
        players.AddPlayer(ValueOrThrow(CpPlayer::Read(reader, CpPlayerId::FromIndex(i))));
    return players.Build();
}

}  // namespace

// --- cards --------------------------------------------------------------------------------------------

void CpCard::Write(CpCard card, BinaryWriter& writer)
{
    // A card takes three bytes: id, suit and rank. The id has to lead, since ReadNullable tells a
    // null card by the first byte alone.
    writer.WriteByte(card.Id);
    WriteSuit(card.Suit, writer);
    writer.WriteByte(std::uint8_t(card.Rank));
}

void CpCard::WriteNullable(std::optional<CpCard> card, BinaryWriter& writer)
{
    // A null card is this one byte, with no suit or rank after it. NullCardIdValue must therefore
    // never be the id of a real card.
    if (!card) return writer.WriteByte(NullCardIdValue);
    Write(*card, writer);
}

void CpCard::WriteList(std::span<const CpCard> cards, BinaryWriter& writer)
{
    writer.WriteInt32(int(cards.size()));
    for (CpCard card : cards) Write(card, writer);
}

void CpCard::WriteSuit(CpSuit suit, BinaryWriter& writer)
{
    writer.WriteByte(std::uint8_t(suit));
}

void CpCard::WriteNullableSuit(std::optional<CpSuit> suit, BinaryWriter& writer)
{
    // Null and the real suits share one byte, so NullSuitBinaryValue must differ from the number
    // of every suit.
    writer.WriteByte(suit ? int(*suit) : NullSuitBinaryValue);
}

Result<CpCard> CpCard::Read(BinaryReader& reader)
{
    return Catching([&] { return Present(ReadNullable(reader), "Id cannot be null"); });
}

Result<std::optional<CpCard>> CpCard::ReadNullable(BinaryReader& reader)
{
    // The return type is spelled out because the lambda also returns {}, from which no type can be
    // deduced.
    return Catching([&]() -> std::optional<CpCard> {
        std::uint8_t id = reader.ReadByte();
        // Stops after one byte, just as WriteNullable does for null. Reading on would swallow the
        // field that follows.
        if (id == NullCardIdValue) return {};
        // The braces fix the order of the two reads, suit before rank. As arguments of a plain
        // function call they could be read in either order.
        return CpCard{id, CheckedSuit(reader.ReadByte()),
                      Checked(reader.ReadByte(), ValidateRank, "Invalid rank value: {0}")};
    });
}

Result<CpCards> CpCard::ReadList(BinaryReader& reader)
{
    return Catching([&] {
        int count = reader.ReadInt32();
        // The limit is tested before the list is made, because the count sets its size. A count of
        // 0 is valid and gives an empty list.
        RefuseUnless(count >= 0 && count <= MaxCardListReadLength, "Invalid card count: {0}", count);
        CpCards cards(count);
        // A list has no gaps: a null card, though readable, is refused here.
        for (auto& card : cards) card = Present(ReadNullable(reader), "Invalid null card value");
        return cards;
    });
}

Result<CpSuit> CpCard::ReadSuit(BinaryReader& reader)
{
    return Catching([&] { return Present(ReadNullableSuit(reader), "Invalid null suit value"); });
}

Result<std::optional<CpSuit>> CpCard::ReadNullableSuit(BinaryReader& reader)
{
    return Catching([&]() -> std::optional<CpSuit> {
        int byte = reader.ReadByte();
        if (byte == NullSuitBinaryValue) return {};
        return CheckedSuit(byte);
    });
}

// --- players ------------------------------------------------------------------------------------------

void CpPlayer::Write(BinaryWriter& writer) const
{
    // Kind, name and hand must stay in the order in which CpPlayer::Read takes them.
    writer.WriteByte(std::uint8_t(Kind));
    writer.WriteText(Name);
    CpCard::WriteList(Hand, writer);
}

void CpPlayer::WriteId(CpPlayerId id, BinaryWriter& writer)
{
    writer.WriteByte(id.Index);
}

void CpPlayer::WriteNullableId(std::optional<CpPlayerId> id, BinaryWriter& writer)
{
    writer.WriteByte(id ? id->Index : NullIdBinaryValue);
}

Result<CpPlayer> CpPlayer::Read(BinaryReader& reader, CpPlayerId id)
{
    return Catching([&] {
        CpPlayer player{.Id = id,
                        .Kind = Checked(reader.ReadByte(), ValidateKind, "Invalid kind value: {0}")};
        player.Name = reader.ReadText();
        player.Hand = ValueOrThrow(CpCard::ReadList(reader));
        return player;
    });
}

Result<CpPlayerId> CpPlayer::ReadId(BinaryReader& reader)
{
    return Catching([&] {
        int index = reader.ReadByte();
        RefuseUnless(index < CpPlayerList::MaxPlayerCount, "Invalid player id: {0}", index);
        return CpPlayerId::FromIndex(index);
    });
}

Result<std::optional<CpPlayerId>> CpPlayer::ReadNullableId(BinaryReader& reader)
{
    return Catching([&]() -> std::optional<CpPlayerId> {
        int index = reader.ReadByte();
        // Null has to be recognised before the range check, which would otherwise treat its value
        // as an index.
        if (index == NullIdBinaryValue) return {};
        RefuseUnless(index < CpPlayerList::MaxPlayerCount, "Invalid id value: {0}", index);
        return CpPlayerId::FromIndex(index);
    });
}

// --- the game -----------------------------------------------------------------------------------------

void CpGame::Write(BinaryWriter& writer) const
{
    // Signature and version lead, so that Read can refuse other data before it interprets a field.
    // The rest follows the order of Read. A change of layout needs a new BinaryVersion, since Read
    // accepts exactly one.
    writer.WriteUInt32(BinarySignature);
    writer.WriteUInt16(BinaryVersion);
    writer.WriteByte(players_.Count());
    for (auto& player : players_) player.Write(writer);
    writer.WriteByte(std::uint8_t(state_));
    writer.WriteByte(std::uint8_t(playDirection_));
    // Players are saved by id, as a pointer means nothing in another run; a null pointer is saved
    // as the null id.
    CpPlayer::WriteNullableId(IdOf(currentPlayer_), writer);
    CpPlayer::WriteNullableId(IdOf(vulnerablePlayer_), writer);
    CpCard::WriteNullable(discardOrKeepCard_, writer);
    CpCard::WriteList(discardPile_, writer);
    CpCard::WriteList(drawPile_, writer);
    CpCard::WriteNullableSuit(currentWildSuit_, writer);
}

Result<std::shared_ptr<CpGame>> CpGame::Read(BinaryReader& reader)
{
    return Catching([&] {
        Expect(reader.ReadUInt32(), BinarySignature, "Invalid signature: {0} (expected: {1}");
        Expect(reader.ReadUInt16(), BinaryVersion, "Unknown version: {0} (expected: {1}");
        CpPlayerList players = ReadPlayers(reader);
        // The fields are collected here and the game is made only after the last read. An error on
        // the way leaves no half-filled game behind.
        Position position;
        position.state = Checked(reader.ReadByte(), ValidateState, "Invalid game state: {0}");
        position.playDirection =
            Checked(reader.ReadByte(), ValidatePlayDirection, "Invalid play direction: {0}");
        // The position holds ids rather than pointers, as the player list is still to be moved
        // into the game.
        position.currentPlayer = ValueOrThrow(CpPlayer::ReadNullableId(reader));
        position.vulnerablePlayer = ValueOrThrow(CpPlayer::ReadNullableId(reader));
        position.discardOrKeepCard = ValueOrThrow(CpCard::ReadNullable(reader));
        position.discardPile = ValueOrThrow(CpCard::ReadList(reader));
        position.drawPile = ValueOrThrow(CpCard::ReadList(reader));
        position.currentWildSuit = ValueOrThrow(CpCard::ReadNullableSuit(reader));
        return std::make_shared<CpGame>(std::move(players), std::move(position));
    });
}

}  // namespace lumidor::card_party
