/*
 * Turns a round into a bit-packed text and back. The text carries no field names, so writer and
 * reader must go through the same order with the same widths: piles, history, then counters and
 * flags. Loading fills a new round made for the given rules, and has a copy of it checked and
 * undone to its start before the round is returned.
 */
#include "games/cards/freecell/saved_game.h"

#include "games/cards/shared/solitaire/table_record.h"

namespace lumidor::freecell {
namespace {

// Eighteen bits hold up to 262,143, well above the 9,999 moves that are kept. Texts saved with one
// width can't be read with another.
constexpr int moveCountBits = 18, counterBits = 30, timeBits = 60, levelBits = 18;
constexpr std::size_t maxSavedMoves = 9999;

// Takes the round by value, since undoing the history uses it up. Undo throws where a move doesn't
// fit, so a broken history ends the loading.
void Check(Round round)
{
    round.table.CheckAllCardsGood();
    for (auto& cell : round.FreePiles())
        Require(cell.cards.size() <= (round.IsLockedRequiringRV(cell.id) ? 0u : 1u),
                "A free cell has too many cards");
    while (!round.lastMoves.empty()) round.Undo();
}

}  // namespace

std::string SerializeState(const Round& round)
{
    Base64Writer writer;
    for (auto& pile : round.table.AllPiles()) {
        SerializePile(writer, pile.id);
        SerializeCards(writer, pile.cards, Faces::AllUp);
    }
    auto moves = std::span(round.lastMoves).last(std::min(round.lastMoves.size(), maxSavedMoves));
    writer.Add(moves.size(), moveCountBits);
    for (auto& move : moves) {
        SerializeCards(writer, move.movedCards, Faces::AllUp);
        SerializePile(writer, move.sourcePile);
        SerializePile(writer, move.destinationPile);
    }
    writer.Add(round.haveUnlockedExtraFreePile);
    writer.Add(round.numMoves, counterBits);
    writer.Add(round.numUndos, counterBits);
    writer.Add(round.timeSoFarOnThisPuzzleMs, timeBits);
    // The shift stores -1, for no level, as 0, and level 617 as 618.
    writer.Add(round.loadedLevel + 1, levelBits);
    writer.Add(round.loadedLevelWasFullyRandom);
    writer.Add(round.wasJustUndone);  // in the last character's spare bits: a text without it reads as false
    return writer.OutputToString();
}

Round DeserializeState(const std::string& text, Rules rules)
{
    Base64Reader reader(text);
    Round round(rules);
    // Rules with another number of cells have other piles, so a text saved under them fails at the
    // first id that differs.
    for (auto& pile : round.table.AllPiles()) {
        Require(DeserializePile(reader, round.table) == pile.id, "DeserializeCards - Pile mismatch");
        pile.cards = DeserializeCards(reader, Faces::AllUp);
    }
    std::size_t numSavedMoves = reader.ReadUInt(moveCountBits);
    // Must come before the resize, as damaged bits could ask for 262,143 moves.
    Require(numSavedMoves <= maxSavedMoves, "The history is too long");
    round.lastMoves.resize(numSavedMoves);
    for (auto& move : round.lastMoves) {
        move.movedCards = DeserializeCards(reader, Faces::AllUp);
        move.sourcePile = DeserializePile(reader, round.table);
        move.destinationPile = DeserializePile(reader, round.table);
    }
    round.haveUnlockedExtraFreePile = reader.ReadBool();
    round.numMoves = reader.ReadInt(counterBits);
    round.numUndos = reader.ReadInt(counterBits);
    round.timeSoFarOnThisPuzzleMs = reader.ReadLong(timeBits);
    round.loadedLevel = reader.ReadInt(levelBits) - 1;
    round.loadedLevelWasFullyRandom = reader.ReadBool();
    round.wasJustUndone = reader.ReadBool();
    Check(round);
    return round;
}

}  // namespace lumidor::freecell
