/*
 * Packs a round into text and reads it back. The bits carry no names or positions, so writer and
 * reader must go through the same fields in the same order and widths; a change on one side alone
 * makes everything after it unreadable. Reading fills an empty round first, then sets which way
 * the cards outside the columns face, and at last checks both the position and the one that an
 * undo would lead to.
 */
#include "games/cards/klondike/saved_game.h"

#include "games/cards/shared/solitaire/table_record.h"

namespace lumidor::klondike {
namespace {

// Two bits hold exactly the four move types, and also the 1 to 3 cards of a draw. Another move
// type would need a wider field, and older saves could no longer be read.
constexpr int drawsBits = 8, moveTypeBits = 2, numDealtBits = 2, counterBits = 30, levelBits = 18;

struct PileRecord {
    PileId pile;
    int drawsToRestore = 0;  // the big pile's
};

void WritePile(Base64Writer& writer, const Round& round, PileId pile)
{
    // This bit says that a pile follows. WriteMove puts a false in its place when a move has no
    // piles.
    writer.Add(true);
    SerializePile(writer, pile);
    if (pile.IsBigPile()) writer.Add(round.numDealt, drawsBits);
}

std::optional<PileRecord> ReadPile(Base64Reader& reader, const Round& round)
{
    if (!reader.ReadBool()) return {};
    PileId pile = DeserializePile(reader, round.table);
    // The count follows the big pile wherever it is named, also inside the last move. ReadMove has
    // no use for it, but it must be read to reach the next field.
    return PileRecord{pile, pile.IsBigPile() ? reader.ReadInt(drawsBits) : 0};
}

void WriteMove(Base64Writer& writer, const Round& round, const RecordedMove& move)
{
    writer.Add(move.moveType, moveTypeBits);
    // A draw is complete with its count: no cards or piles follow, and ReadMove returns at the
    // same point.
    if (move.moveType == MoveType::DealCardsFixed) return writer.Add(move.numCardsDealt, numDealtBits);
    SerializeCards(writer, move.movedCards, Faces::Saved);
    SerializeCards(writer, move.revealedCards, Faces::Saved);
    for (PileId pile : {move.sourcePile, move.destinationPile}) {
        if (move.moveType == MoveType::NormalMove)
            WritePile(writer, round, pile);
        else
            writer.Add(false);
    }
}

RecordedMove ReadMove(Base64Reader& reader, const Round& round)
{
    RecordedMove move{.moveType = MoveType(reader.ReadInt(moveTypeBits))};
    if (move.moveType == MoveType::DealCardsFixed) {
        move.numCardsDealt = reader.ReadInt(numDealtBits);
        // PressStock records a draw only if it took at least one card, so 0 can't come from a real
        // game.
        Require(move.numCardsDealt > 0, "The last draw had no cards");
        return move;
    }
    move.movedCards = DeserializeCards(reader, Faces::Saved);
    move.revealedCards = DeserializeCards(reader, Faces::Saved);
    for (PileId* pile : {&move.sourcePile, &move.destinationPile}) {
        auto record = ReadPile(reader, round);
        Require(record || move.moveType != MoveType::NormalMove, "The last move lacks a pile");
        if (record) *pile = record->pile;
    }
    return move;
}

// Each column must be empty or end in a face-up run in the right order, with any hidden cards
// below it.
void CheckPosition(const Round& round)
{
    round.table.CheckAllCardsGood();
    for (auto& column : round.table.GamePiles()) {
        auto open = std::span(column.cards).subspan(column.GetUnrevealedCount());
        Require(open.empty() == column.cards.empty() && IsInOrder(open) &&
                    std::ranges::all_of(open, &CardInfo::isRevealed),
                "A column is out of order");
    }
}

// Works on a copy, so the undo that it tries out leaves the loaded round as it was. Draws need no
// test, because Undo stops by itself when the waste is empty.
void CheckLastMove(Round round)
{
    if (!round.lastMove || round.lastMove->moveType != MoveType::NormalMove) return;
    auto& move = *round.lastMove;
    // These conditions come before Undo, which takes cards from the ends of the piles without
    // looking whether they are the right ones.
    Require(move.sourcePile != move.destinationPile && !move.destinationPile.IsBigPile() &&
                round.table[move.destinationPile].EndsWith(move.movedCards) &&
                (move.sourcePile.IsGamePile() || move.movedCards.size() == 1) &&
                (move.revealedCards.empty() ||
                 (move.sourcePile.IsGamePile() && round.table[move.sourcePile].EndsWith(move.revealedCards))),
            "The last move doesn't fit the table");
    round.Undo();
    CheckPosition(round);
}

// Outside the columns, where a card lies decides which way it faces.
void TurnCards(Round& round)
{
    CardList& cards = round.table[bigPile].cards;
    Require(round.numDealt <= int(cards.size()), "The waste has more cards than there are");
    // Uses the index alone: with `numDealt` at 3 the cards 0 to 2 are face up and the rest face
    // down, whatever the text said.
    for (int i = 0; i < int(cards.size()); ++i) cards[i].isRevealed = i < round.numDealt;
    for (auto& pile : round.table.AllPiles().first(numSuits))
        for (CardInfo& card : pile.cards) card.isRevealed = true;
}

}  // namespace

std::string SerializeState(const Round& round)
{
    Base64Writer writer;
    for (auto& pile : round.table.AllPiles()) {
        WritePile(writer, round, pile.id);
        SerializeCards(writer, pile.cards, Faces::Saved);
    }
    writer.Add(round.lastMove.has_value());
    if (round.lastMove) WriteMove(writer, round, *round.lastMove);
    writer.Add(round.numMoves, counterBits);
    writer.Add(round.numUndosRemaining, counterBits);
    // Shifted by one, so that -1, a deal without a number, is stored as 0; reading takes the one
    // off again.
    writer.Add(round.loadedLevel + 1, levelBits);
    return writer.OutputToString();
}

Round DeserializeState(const std::string& text, Difficulty difficulty)
{
    Base64Reader reader(text);
    Round round(difficulty);
    for (auto& pile : round.table.AllPiles()) {
        auto record = ReadPile(reader, round);
        // The piles were written in the order of AllPiles, so any other pile at this point means
        // the text is damaged.
        Require(record && record->pile == pile.id, "DeserializeCards - Pile mismatch");
        if (pile.id.IsBigPile()) round.numDealt = record->drawsToRestore;
        pile.cards = DeserializeCards(reader, Faces::Saved);
    }
    if (reader.ReadBool()) round.lastMove = ReadMove(reader, round);
    round.numMoves = reader.ReadInt(counterBits);
    round.numUndosRemaining = reader.ReadInt(counterBits);
    round.loadedLevel = reader.ReadInt(levelBits) - 1;

    TurnCards(round);
    CheckPosition(round);
    CheckLastMove(round);
    return round;
}

}  // namespace lumidor::klondike
