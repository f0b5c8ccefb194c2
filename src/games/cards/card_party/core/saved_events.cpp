// The bytes of events: the kind, and then the fields in the order of their declaration.
#include "collections/list_extensions.h"
#include "foundation/save/binary_stream.h"
#include "games/cards/card_party/core/saved_game.h"

namespace lumidor::card_party {
namespace {

// std::visit picks the call operator by the event's type, so a new event type doesn't compile
// until it has one here. No lengths are saved with the fields: if an operator and its counterpart
// in EventReader disagree on their order, everything after it is read out of step.
class EventWriter {
public:
    explicit EventWriter(BinaryWriter& writer) : writer_(writer) {}

    void operator()(const CpWonDealerDrawEvent& e) { PutAll(e.Winner); }
    void operator()(const CpCardsDealtEvent& e)
    {
        // The count goes first because the pairs have no end mark; ReadCardsDealt loops by it.
        writer_.WriteInt32(int(e.PlayerCards.size()));
        for (auto& [player, cards] : e.PlayerCards) PutAll(player, cards);
    }
    void operator()(const CpPlayerTurnStarted& e)
    {
        // IdOf lets the previous player be null. The current player is passed as a pointer, which
        // Put dereferences.
        PutAll(e.CurrentPlayer, IdOf(e.PreviousPlayer), e.HasAnyDiscards, e.PlayDirection);
    }
    void operator()(const CpSkippedEvent& e) { PutAll(e.SkippedBy, e.Skipped); }
    void operator()(const CpReversedEvent& e) { PutAll(e.ReversedBy, e.NewPlayDirection); }
    void operator()(const CpDrewXEvent& e)
    {
        PutAll(e.DrawingPlayer, e.Instigator, e.PlayDirection, e.Cards);
    }
    void operator()(const CpDrewEvent& e) { PutAll(e.Player, e.Card, e.CanDiscard); }
    void operator()(const CpKeptEvent& e) { PutAll(e.Player, e.Card); }
    void operator()(const CpDiscardedEvent& e) { PutAll(IdOf(e.Player), e.Card); }
    void operator()(const CpSelectedSuitEvent& e) { PutAll(e.Player, e.Suit); }
    void operator()(const CpDeclaredLastCard& e) { PutAll(e.Player); }
    void operator()(const CpLostLastCardChallenge& e) { PutAll(e.Challenger, e.Loser); }
    void operator()(const CpDiscardsReclaimed& e) { PutAll(e.Reclaimed); }
    void operator()(const CpWonGameEvent& e) { PutAll(e.Winner); }

private:
    // Only for a player who is there, as the pointer is dereferenced. A field that may be null
    // goes through IdOf to the nullable overload.
    void Put(const CpPlayer* player) { CpPlayer::WriteId(player->Id, writer_); }
    void Put(std::optional<CpPlayerId> id) { CpPlayer::WriteNullableId(id, writer_); }
    void Put(CpCard card) { CpCard::Write(card, writer_); }
    void Put(const CpCards& cards) { CpCard::WriteList(cards, writer_); }
    void Put(CpSuit suit) { CpCard::WriteSuit(suit, writer_); }
    void Put(CpPlayDirection direction) { writer_.WriteByte(std::uint8_t(direction)); }
    // Pointers convert to bool, so a pointer to some unrelated type would compile and be saved as
    // a flag. Such a field needs an overload of its own.
    void Put(bool flag) { writer_.WriteBool(flag); }
    // The comma fold calls Put from left to right, so the bytes follow the order of the arguments.
    void PutAll(const auto&... fields) { (Put(fields), ...); }

    BinaryWriter& writer_;
};

// Throws. The values in braces are read from left to right.
class EventReader {
public:
    EventReader(const CpGame& game, BinaryReader& reader) : players_(game.Players()), reader_(reader) {}

    CpEvent::Details Read()
    {
        int kind = reader_.ReadByte();
        switch (CpEventKind(kind)) {
            case CpEventKind::WonDealerDraw: return ReadWonDealerDraw();
            case CpEventKind::CardsDealt: return ReadCardsDealt();
            case CpEventKind::PlayerTurnStarted: return ReadPlayerTurnStarted();
            case CpEventKind::Skipped: return ReadSkipped();
            case CpEventKind::Reversed: return ReadReversed();
            case CpEventKind::DrewX: return ReadDrewX();
            case CpEventKind::Drew: return ReadDrew();
            case CpEventKind::Kept: return ReadKept();
            case CpEventKind::Discarded: return ReadDiscarded();
            case CpEventKind::SelectedSuit: return ReadSelectedSuit();
            case CpEventKind::DeclaredLastCard: return ReadDeclaredLastCard();
            case CpEventKind::LostLastCardChallenge: return ReadLostLastCardChallenge();
            case CpEventKind::DiscardsReclaimed: return ReadDiscardsReclaimed();
            case CpEventKind::WonGame: return ReadWonGame();
        }
        // Each case returns, so only a byte without a case gets here. A new kind needs a case
        // above, or a log that holds it is refused on loading.
        throw CpSaveException("Invalid event kind: " + std::to_string(kind));
    }

private:
    // The pointer leads into the player list of the game itself. That is what lets an event's
    // player be compared with CurrentPlayer() by address.
    const CpPlayer* Player() { return &players_[ValueOrThrow(CpPlayer::ReadId(reader_))]; }
    const CpPlayer* PlayerOrNull()
    {
        // Two layers are undone here: an error in the Result throws, while an empty optional is a
        // valid answer and becomes a null pointer.
        auto id = ValueOrThrow(CpPlayer::ReadNullableId(reader_));
        return id ? &players_[*id] : nullptr;
    }
    CpCard Card() { return ValueOrThrow(CpCard::Read(reader_)); }
    CpCards Cards() { return ValueOrThrow(CpCard::ReadList(reader_)); }
    CpPlayDirection Direction() { return CpPlayDirection(reader_.ReadByte()); }

    CpWonDealerDrawEvent ReadWonDealerDraw() { return {Player()}; }
    CpCardsDealtEvent ReadCardsDealt()
    {
        int count = reader_.ReadInt32();
        // Without this a negative count would skip the loop and pass for an empty deal.
        RefuseUnless(count >= 0, "Invalid player count: {0}", count);
        CpCardsDealtEvent dealt;
        for (int i = 0; i < count; ++i) {
            auto* player = Player();
            // A negative index means that no earlier entry has this player. Ids lie below
            // MaxPlayerCount, so a count beyond that runs into a repeat at the latest and throws,
            // however large it is.
            bool isFirst = IndexOf(dealt.PlayerCards, [&](auto& entry) { return entry.first == player; }) < 0;
            RefuseUnless(isFirst, "Player{0} is dealt to twice", player->Id.Index);
            dealt.PlayerCards.emplace_back(player, Cards());
        }
        return dealt;
    }
    CpPlayerTurnStarted ReadPlayerTurnStarted()
    {
        return {Player(), PlayerOrNull(), reader_.ReadBool(), Direction()};
    }
    CpSkippedEvent ReadSkipped() { return {Player(), Player()}; }
    CpReversedEvent ReadReversed() { return {Player(), Direction()}; }
    // Both players are read by the same call, so only the order tells them apart: first the one
    // who draws, then the instigator.
    CpDrewXEvent ReadDrewX() { return {Player(), Player(), Direction(), Cards()}; }
    CpDrewEvent ReadDrew() { return {Player(), Card(), reader_.ReadBool()}; }
    CpKeptEvent ReadKept() { return {Player(), Card()}; }
    // The player may be null here, unlike in the events for drawing and keeping a card.
    CpDiscardedEvent ReadDiscarded() { return {PlayerOrNull(), Card()}; }
    CpSelectedSuitEvent ReadSelectedSuit() { return {Player(), ValueOrThrow(CpCard::ReadSuit(reader_))}; }
    CpDeclaredLastCard ReadDeclaredLastCard() { return {Player()}; }
    CpLostLastCardChallenge ReadLostLastCardChallenge() { return {Player(), Player()}; }
    CpDiscardsReclaimed ReadDiscardsReclaimed() { return {Cards()}; }
    CpWonGameEvent ReadWonGame() { return {Player()}; }

    const CpPlayerList& players_;
    BinaryReader& reader_;
};

}  // namespace

void CpEvent::Write(BinaryWriter& writer) const
{
    // Read has to know the kind before it can tell which fields follow, so this byte comes first.
    writer.WriteByte(std::uint8_t(Kind()));
    std::visit(EventWriter(writer), details);
}

void CpEvent::WriteLog(const CpEventLog& log, BinaryWriter& writer)
{
    writer.WriteInt32(int(log.size()));
    for (auto& event : log) event.Write(writer);
}

Result<CpEvent> CpEvent::Read(const CpGame& game, BinaryReader& reader)
{
    // EventReader throws, and Catching turns that into the error of the Result. The event gets the
    // address of the game and pointers to its players, so it must not be used after the game is
    // gone.
    return Catching([&] { return CpEvent{&game, EventReader(game, reader).Read()}; });
}

Result<CpEventLog> CpEvent::ReadLog(const CpGame& game, BinaryReader& reader)
{
    return Catching([&] {
        int count = reader.ReadInt32();
        // Tested before the log is made, because the count sets its size: -1, or one more than
        // MaxLogSaveLength, throws before any event is allocated.
        RefuseUnless(count >= 0 && count <= MaxLogSaveLength, "Invalid eventCount: {0}", count);
        CpEventLog log(count);
        // The first event that fails ends the loop, and its error becomes the error of the whole
        // log.
        for (auto& event : log) event = ValueOrThrow(Read(game, reader));
        return log;
    });
}

}  // namespace lumidor::card_party
