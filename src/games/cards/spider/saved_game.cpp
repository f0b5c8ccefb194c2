/*
 * Packs a round with its whole history into bits, stores it as Base64 text in the preferences, and
 * rebuilds it from there. Fields have no names or lengths in the data, so reader and writer must
 * agree on order and widths, and the version tells which fields an older checkpoint lacks. A
 * restored round is handed out only after its cards, its rows and its moves were checked against
 * the rules. Whatever fails on the way throws, and LoadCheckPoint turns that into no saved game.
 */
#include "games/cards/spider/saved_game.h"

#include "foundation/log/timed_log.h"
#include "foundation/save/base64.h"
#include "games/cards/shared/solitaire/table_record.h"
#include "platform/store/preferences.h"

namespace lumidor::spider {
namespace {

constexpr int BinarySaveSignature = 44970, BinarySaveVersion = 3;
// The first version with each group of fields. For an older checkpoint the reader skips the group,
// and the round keeps its defaults.
constexpr int versionWithCounters = 1, versionWithRedo = 2, versionWithExtraColumn = 3;
// The widths are part of the format. Four bits hold 0 to 15, enough for the 11 columns of two
// decks and for the highest place, 10 + 2 = 12.
constexpr int counterBits = 30, pileBits = 4, indexBits = 8, stackBits = 16;
// So -2 is stored as 0, -1 as 1 and column 0 as 2.
constexpr int placeOffset = -MoveDst::Tableau;  // makes every source and destination positive
constexpr int seedLimit = 66000;

void WriteRow(BitWriter& writer, const std::vector<ClassicCards>& piles, int next)
{
    writer.WriteBits(next, pileBits);
    writer.WriteBits(int(piles.size()), pileBits);
    for (auto& pile : piles) WriteCards(writer, pile);
}

void ReadRow(BitReader& reader, std::vector<ClassicCards>& piles, int& next)
{
    next = reader.ReadBits(pileBits);
    // The row already has the size its rules give it, so a pile too many throws, and piles that
    // aren't in the data stay empty.
    for (int i = 0, count = reader.ReadBits(pileBits); i < count; ++i) piles.at(i) = ReadCards(reader);
    // Equal is allowed: the stock is then dealt out, or the foundation full.
    Require(next <= int(piles.size()), "A row has fewer piles");
}

void WriteColumns(BitWriter& writer, const std::vector<Column>& columns)
{
    writer.WriteBits(int(columns.size()), pileBits);
    for (auto& column : columns) {
        // The one added lets an index of -1 be stored as 0.
        writer.WriteBits(column.TopSequenceIndex() + 1, indexBits);
        writer.WriteBits(column.FaceUpIndex() + 1, indexBits);
        WriteCards(writer, column.Cards());
    }
}

void ReadColumns(BitReader& reader, std::vector<Column>& columns)
{
    for (int i = 0, count = reader.ReadBits(pileBits); i < count; ++i) {
        reader.ReadBits(indexBits);  // the top run follows from the rest
        int faceUpIndex = reader.ReadBits(indexBits) - 1;
        columns.at(i) = Column(ReadCards(reader), faceUpIndex);
    }
}

void WriteUndoStack(BitWriter& writer, std::span<const UndoableMove> stack)
{
    // Both stacks have their top last, so one that is too long loses the moves furthest from the
    // present: of 70000, the first 4465 go. The rest can still be undone or redone from the table
    // as it is.
    stack = stack.last(std::min<std::size_t>(stack.size(), (1 << stackBits) - 1));
    writer.WriteBits(int(stack.size()), stackBits);
    for (auto& move : stack) {
        writer.WriteBits(move.Dst + placeOffset, pileBits);
        writer.WriteBits(move.Src + placeOffset, pileBits);
        writer.WriteBit(move.SrcFlipped);
        WriteCards(writer, move.Cards);
    }
}

std::vector<UndoableMove> ReadUndoStack(BitReader& reader)
{
    std::vector<UndoableMove> stack(reader.ReadBits(stackBits));
    for (auto& move : stack) {
        move.Dst = reader.ReadBits(pileBits) - placeOffset;
        move.Src = reader.ReadBits(pileBits) - placeOffset;
        move.SrcFlipped = reader.ReadBit();
        move.Cards = ReadCards(reader);
        // A deal goes from the stock to the tableau as a whole, so either both ends say so or
        // neither: a move from the stock to column 4 is refused.
        Require(move.IsDeal() == (move.Dst == MoveDst::Tableau), "A move is of no kind");
    }
    return stack;
}

// Every card of the deck must lie in exactly one place. Sorted by deckIndex, the cards of the
// columns, stock and foundation must equal the generated deck, so a missing card shows as well as
// a double one.
void CheckCards(const Round& round)
{
    ClassicCards deck = round.ruleSet.GenerateCards(), placed;
    auto check = [&](const ClassicCards& pile) {
        for (ClassicCard card : pile)
            Require(deck.at(card.deckIndex).Info() == card.Info(), "A card is not of this deck");
    };
    auto place = [&](const ClassicCards& pile) {
        check(pile);
        placed.insert(placed.end(), pile.begin(), pile.end());
    };
    for (int i = 0; i < round.NumActiveColumns(); ++i) place(round.columns[i].Cards());
    for (auto* row : {&round.stockpile.piles, &round.foundation.completedPiles})
        std::ranges::for_each(*row, place);
    // Cards in the history are checked but not counted, because they also lie somewhere on the
    // table.
    for (auto* stack : {&round.undoStack, &round.redoStack})
        std::ranges::for_each(*stack, check, &UndoableMove::Cards);
    std::ranges::sort(placed, {}, &ClassicCard::deckIndex);
    // A locked extra column isn't among the active ones counted above, so it has to be empty.
    Require(placed == deck && (round.unlockedExtraPile || round.columns.back().Count() == 0),
            "Not every card is there once");
}

void CheckRows(const Round& round)
{
    // Dealt piles must be empty and the others not: with nextPileIdx 2, piles 0 and 1 are empty. A
    // deal puts card i on column i, so a pile can't have more cards than there are columns, the
    // extra one left out.
    for (int i = 0; auto& pile : round.stockpile.piles)
        Require(pile.empty() == (i++ < round.stockpile.nextPileIdx) &&
                    int(pile.size()) <= round.ruleSet.tableauColumnCount(),
                "The stock is out of order");
    // The size is checked too, since a complete run on top says nothing about cards below it.
    for (int i = 0; auto& pile : round.foundation.completedPiles)
        Require(i++ < round.foundation.nextEmptyPileIndex
                    ? Column(pile, 0).IsTopSequenceComplete() && pile.size() == completeRun
                    : pile.empty(),
                "The foundation is out of order");
}

// An undo turns cards over as recorded; only a redo shows whether that was right.
void CheckMoves(Round round)
{
    // Works on its own copy, whose counters change on the way. With 40 moves done and 3 to redo,
    // it redoes 3, undoes 43 and redoes 40, so each recorded move is tried in both directions, and
    // Round throws at one that doesn't fit.
    auto columns = round.columns;
    auto numDone = round.undoStack.size();
    while (round.HasRedoableMove()) round.Redo();
    while (round.HasUndoableMove()) round.Undo();
    while (round.undoStack.size() < numDone) round.Redo();
    Require(round.columns == columns, "The moves don't lead back to the table");
}

}  // namespace

// Writes the newest version. A field added here needs a higher version and a matching condition in
// RestoreFromCheckPointReader.
void SaveToCheckPointWriter(BitWriter& writer, const Round& round)
{
    writer.WriteUInt16(BinarySaveSignature);
    writer.WriteByte(BinarySaveVersion);
    writer.WriteInt32(round.currentLevelSeed);
    writer.WriteInt64(round.timeSoFarOnThisPuzzleMs);
    writer.WriteBits(round.numMoves, counterBits);
    writer.WriteBits(round.numUndos, counterBits);
    round.ruleSet.Write(writer);
    writer.WriteBit(round.unlockedExtraPile);
    writer.WriteBit(round.tableauNeedsCompletionCheck);
    writer.WriteBit(round.HasSomethingHappened);
    WriteRow(writer, round.stockpile.piles, round.stockpile.nextPileIdx);
    WriteRow(writer, round.foundation.completedPiles, round.foundation.nextEmptyPileIndex);
    WriteColumns(writer, round.columns);
    WriteUndoStack(writer, round.undoStack);
    WriteUndoStack(writer, round.redoStack);
}

Round RestoreFromCheckPointReader(BitReader& reader, bool useSingleDeck)
{
    Require(reader.ReadUInt16() == BinarySaveSignature, "Not a checkpoint of spider");
    int version = reader.ReadByte();
    Require(version <= BinarySaveVersion, "The checkpoint is of a later version");

    // The sizes of the rows and columns depend on the number of decks alone, so the suits can be
    // filled in once they are read.
    Round round({.nDecks = useSingleDeck ? 1 : 2});
    round.currentLevelSeed = reader.ReadInt32();
    Require(round.currentLevelSeed >= -1 && round.currentLevelSeed < seedLimit, "The seed is out of range");
    if (version >= versionWithCounters) {
        round.timeSoFarOnThisPuzzleMs = reader.ReadInt64();
        round.numMoves = reader.ReadBits(counterBits);
        round.numUndos = reader.ReadBits(counterBits);
    }
    auto ruleSet = SpiderRuleSet::Read(reader);
    // A checkpoint for the other number of decks would not fit the piles that were just set up.
    Require(ruleSet.nDecks == round.ruleSet.nDecks, "useSingleDeck mismatch");
    Require(ruleSet.nSuits == 1 || ruleSet.nSuits == 2, "The number of suits is out of range");
    round.ruleSet = ruleSet;
    // In older checkpoints the bit isn't there; the version is tested first so that nothing is
    // read and the next fields stay in step.
    round.unlockedExtraPile = version >= versionWithExtraColumn && reader.ReadBit();
    round.tableauNeedsCompletionCheck = reader.ReadBit();
    round.HasSomethingHappened = reader.ReadBit();
    ReadRow(reader, round.stockpile.piles, round.stockpile.nextPileIdx);
    ReadRow(reader, round.foundation.completedPiles, round.foundation.nextEmptyPileIndex);
    ReadColumns(reader, round.columns);
    round.undoStack = ReadUndoStack(reader);
    if (version >= versionWithRedo) round.redoStack = ReadUndoStack(reader);

    // The replay comes last, when the cards and rows it plays with are known to be in order.
    CheckCards(round);
    CheckRows(round);
    CheckMoves(round);
    return round;
}

// Not through BinaryCheckPoint::Create, which reports the size of a long game's history as an error.
std::string SerializeState(const Round& round)
{
    BitWriter writer;
    SaveToCheckPointWriter(writer, round);
    return Base64::Encode(writer.Finish());
}

Round DeserializeState(const std::string& text, bool useSingleDeck)
{
    BitReader reader(Base64::Decode(text));
    return RestoreFromCheckPointReader(reader, useSingleDeck);
}

// Gives none both when nothing is saved and when the saved text can't be used, for instance with
// the other number of decks. The failure is logged, and the text stays in the store.
std::optional<Round> CheckPointSaverLoader::LoadCheckPoint(bool useSingleDeck) const
{
    PrefixedLogWithTimer log("CheckPointSaverLoader.LoadCheckPoint saveKey=" + saveKey);
    auto& store = Preferences::Current();
    try {
        if (store.Has(saveKey)) return DeserializeState(store.GetText(saveKey), useSingleDeck);
    } catch (...) {
        Log::Exception();
    }
    return {};
}

// Nothing is caught here, unlike in LoadCheckPoint, so a failure to save reaches the caller.
void CheckPointSaverLoader::SaveCheckPoint(const Round& round) const
{
    PrefixedLogWithTimer log("CheckPointSaverLoader.SaveCheckPoint saveKey=" + saveKey);
    Preferences::Current().SetText(saveKey, SerializeState(round));
}

void CheckPointSaverLoader::ClearSavedCheckPoint() const
{
    Preferences::Current().Delete(saveKey);
}

}  // namespace lumidor::spider
