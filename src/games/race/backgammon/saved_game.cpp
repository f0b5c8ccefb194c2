/*
 * Packs a position and the plays of its turn into Base64 text and reads them back. Nothing in the
 * text names a field, so writer and reader have to agree on order and width, and a change to one
 * side needs the same change to the other. Reading fills the points, the bar and the dice, then
 * checks the position as a whole. Only then are the plays read, and they are tested by taking them
 * back one by one on a copy of the board.
 */
#include "games/race/backgammon/saved_game.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::backgammon {
namespace {

// These widths are part of the saved format: changing one shifts whatever follows it in texts
// already saved. Four bits hold 0 to 15, enough for a count of fifteen pieces; three hold 0 to 7,
// enough for a die or for the four plays of a double.
constexpr int playerBits = 3, pilonBits = 5, pieceBits = 4, dieBits = 3, countBits = 3, signedPilonBits = 6;

void WritePieces(Base64Writer& writer, const std::vector<int>& piecesIndex)
{
    writer.Add(piecesIndex.size(), pieceBits);
    for (int index : piecesIndex) writer.Add(index, pieceBits);
}

std::vector<int> ReadPieces(Base64Reader& reader)
{
    // The count comes from the text, but its four bits limit the vector to 15 entries.
    std::vector<int> piecesIndex(reader.ReadInt(pieceBits));
    for (int& index : piecesIndex) {
        index = reader.ReadInt(pieceBits);
        // Four bits can also give 15, one more than the highest index of a side with fifteen
        // pieces.
        Require(Enforce::LessThanOrEqual(index, piecesPerSide - 1));
    }
    return piecesIndex;
}

Player ReadPlayer(Base64Reader& reader)
{
    auto player = Player(reader.ReadInt(playerBits));
    // Three bits can hold values that are no side at all, so the cast is checked before the player
    // is used.
    Require(Enforce::True(player == Player::RED || player == Player::BLUE));
    return player;
}

// An occupied point.
struct PilonState {
    int pillonIndex;
    Player player;
    std::vector<int> piecesIndex;  // from the bottom up

    void SerializeState(Base64Writer& writer) const
    {
        writer.Add(pillonIndex, pilonBits);
        writer.Add(player, playerBits);
        WritePieces(writer, piecesIndex);
    }
    static PilonState DeserializeState(Base64Reader& reader)
    {
        // Initializers in braces run from left to right, which keeps the reads in the order of
        // `SerializeState`. Arguments of an ordinary call would have no such order.
        PilonState state{reader.ReadInt(pilonBits), ReadPlayer(reader), ReadPieces(reader)};
        // Five bits reach 31, beyond the last point. `DeserializeState` uses the value as an index
        // into `Pilons`, so it has to be refused here.
        Require(Enforce::LessThanOrEqual(state.pillonIndex, numberOfPilons - 1));
        return state;
    }
};

std::vector<PilonState> GetPilonStates(const BackgammonBoard& board)
{
    std::vector<PilonState> pilonStates;
    for (int index = 0; index < numberOfPilons; ++index) {
        auto& pilon = board.Pilons[index];
        // Empty points are left out; a point's own index is saved with it, so the gaps need no
        // entry.
        if (pilon.IsPilonEmpty()) continue;
        pilonStates.push_back({index, pilon.PlayerOnPilon(), {}});
        for (auto piece : pilon.PiecesOnPilon) pilonStates.back().piecesIndex.push_back(piece.PieceIndex);
    }
    return pilonStates;
}

DicesState ReadDice(Base64Reader& reader)
{
    DicesState dice{reader.ReadInt(dieBits), reader.ReadInt(dieBits)};
    Require(Enforce::LessThanOrEqual(dice.dice1Value, 6) && Enforce::LessThanOrEqual(dice.dice2Value, 6));
    // `ReadBool` stands first in the condition so that the bit is consumed even when the mark
    // doesn't count; otherwise the fields after it would be read from the wrong place. Without a
    // double, marks 1 and 2 name their die and later ones are ignored. With a double, a set mark
    // is passed on as a use of die 1, whatever its position.
    for (int marker = 1; marker <= usesOfADouble; ++marker)
        if (reader.ReadBool() && (dice.IsBonusRoll() || marker <= 2))
            dice.SetDiceUsage(dice.IsBonusRoll() ? 1 : marker, true);
    // Without a roll the marks mean nothing, so a fresh state replaces whatever was read.
    return dice.RollPerformed() ? dice : DicesState();
}

// A play of this turn. Its origin, its destination and its three flags also follow from its steps.
struct UndoPlayDataState {
    int pieceIndex;
    Player piecePlayer;
    int originPilonIndex, destinyPilonIndex, diceIndex;
    bool playOnClearMode, pieceWasOnCenter, pieceWasCleared;
    std::vector<int> pilonStepsIndexes;
    std::vector<UndoPiecesRemovedData> piecesRemoved;

    static UndoPlayDataState Of(const BackgammonPlayData& play)
    {
        return {.pieceIndex = play.pieceTarget.PieceIndex,
                .piecePlayer = play.pieceTarget.PiecePlayer,
                .originPilonIndex = play.pilonOrigin(),
                .destinyPilonIndex = play.pilonDestiny(),
                .diceIndex = play.diceIndex,
                .playOnClearMode = play.playOnClearMode(),
                .pieceWasOnCenter = play.pilonOrigin() == noPilon,
                .pieceWasCleared = play.playOnClearMode(),
                .pilonStepsIndexes = play.pilonSteps,
                .piecesRemoved = play.piecesRemoved};
    }
    // Takes only the piece, the die, the steps and the hits. The origin, the destination and the
    // flags are read to keep the bits aligned, but a saved value that contradicts the steps has no
    // effect.
    BackgammonPlayData GetPlayData() const
    {
        return {.pieceTarget = {piecePlayer, pieceIndex},
                .diceIndex = diceIndex,
                .pilonSteps = pilonStepsIndexes,
                .piecesRemoved = piecesRemoved};
    }

    void SerializeState(Base64Writer& writer) const
    {
        writer.Add(pieceIndex, pieceBits);
        writer.Add(piecePlayer, playerBits);
        // The origin is `noPilon` for a piece that enters from the bar, so origin, destination and
        // steps use the signed width, while a hit lies on a real point and doesn't need it.
        writer.AddSigned(originPilonIndex, signedPilonBits);
        writer.AddSigned(destinyPilonIndex, signedPilonBits);
        writer.Add(diceIndex, countBits);
        for (bool flag : {playOnClearMode, pieceWasOnCenter, pieceWasCleared}) writer.Add(flag);
        writer.Add(pilonStepsIndexes.size(), countBits);
        for (int pilon : pilonStepsIndexes) writer.AddSigned(pilon, signedPilonBits);
        writer.Add(piecesRemoved.size(), countBits);
        for (auto hit : piecesRemoved) {
            writer.Add(hit.pilonIndex, pilonBits);
            writer.Add(hit.pieceIndex, pieceBits);
        }
    }
    static UndoPlayDataState DeserializeState(Base64Reader& reader)
    {
        // Nothing is refused here, not even an unknown player: a damaged play must not cost the
        // whole position. `CanBeUndone` judges the result later.
        UndoPlayDataState state{.pieceIndex = reader.ReadInt(pieceBits),
                                .piecePlayer = Player(reader.ReadInt(playerBits)),
                                .originPilonIndex = reader.ReadSignedInt(signedPilonBits),
                                .destinyPilonIndex = reader.ReadSignedInt(signedPilonBits),
                                .diceIndex = reader.ReadInt(countBits),
                                .playOnClearMode = reader.ReadBool(),
                                .pieceWasOnCenter = reader.ReadBool(),
                                .pieceWasCleared = reader.ReadBool()};
        state.pilonStepsIndexes.resize(reader.ReadInt(countBits));
        for (int& pilon : state.pilonStepsIndexes) pilon = reader.ReadSignedInt(signedPilonBits);
        state.piecesRemoved.resize(reader.ReadInt(countBits));
        for (auto& hit : state.piecesRemoved) hit = {reader.ReadInt(pilonBits), reader.ReadInt(pieceBits)};
        return state;
    }
};

// Whether the play's pieces lie where it would have left them.
bool HasLeft(const BackgammonPlayData& play, const BackgammonBoard& board)
{
    auto& steps = play.pilonSteps;
    // The later lines call `steps.back()`, so an empty list has to leave first.
    if (steps.empty() || play.pieceTarget.PiecePlayer != board.currentPlayer) return false;
    // A leading `noPilon` is skipped only when a landing follows: {noPilon, 2} checks just the 2,
    // while a lone `noPilon` fails. This also makes the last step a valid index into `Pilons`.
    if (!std::all_of(steps.begin() + (steps.size() > 1 && steps[0] == noPilon), steps.end(),
                     IsPilonIndexValid))
        return false;
    if (play.playOnClearMode())
        return board.SlotOf(board.currentPlayer).PlaceOf(play.pieceTarget.PieceIndex).has_value();

    // A hit piece belongs to the opponent and has to lie on the bar exactly once, so both a
    // missing and a doubled piece fail.
    auto isOnBar = [&](auto& hit) {
        return std::ranges::count(
                   board.boardCenter.pieces,
                   BackgammonPiece{PlayerMethods::Invert(board.currentPlayer), hit.pieceIndex}) == 1;
    };
    return std::ranges::count(board.Pilons[steps.back()].PiecesOnPilon, play.pieceTarget) == 1 &&
           std::ranges::all_of(play.piecesRemoved, isOnBar);
}

// Whether undoing each play leads to a position that offers it.
bool CanBeUndone(Plays plays, BackgammonBoard board)
{
    // Goes from the newest play to the oldest, since a play fits only the position left by those
    // before it. Both parameters are copies, so the caller's plays and board stay as they are. An
    // empty list passes.
    for (; !plays.empty(); plays.pop_back()) {
        auto& play = plays.back();
        // Tested before `Undo`, which then only gets a play whose pieces are where it left them.
        if (!HasLeft(play, board)) return false;
        board.Undo(play);
        auto isSame = [&](auto& other) {
            return other.diceIndex == play.diceIndex && other.pilonSteps == play.pilonSteps;
        };
        if (!board.IsValidState() || std::ranges::none_of(board.AllPlays(), isSame)) return false;
    }
    return true;
}

}  // namespace

std::string SerializeState(const LoadedBackgammonState& state)
{
    auto& board = state.board;
    Base64Writer writer;
    writer.Add(state.hasPerformedMoves);
    writer.Add(board.currentPlayer, playerBits);
    auto pilonStates = GetPilonStates(board);
    writer.Add(pilonStates.size(), pilonBits);
    for (auto& pilonState : pilonStates) pilonState.SerializeState(writer);
    for (Player side : sides) WritePieces(writer, board.boardCenter.GetAllPiecesIndexOnCenter(side));
    for (int value : {board.dice.dice1Value, board.dice.dice2Value}) writer.Add(value, dieBits);
    // `ReadDice` reads `usesOfADouble` marks, so this array must have that length.
    for (bool used : board.dice.used) writer.Add(used);
    writer.Add(state.undoPlaysMade.size(), countBits);
    for (auto& play : state.undoPlaysMade) UndoPlayDataState::Of(play).SerializeState(writer);
    return writer.OutputToString();
}

LoadedBackgammonState DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    LoadedBackgammonState state{.hasPerformedMoves = reader.ReadBool()};
    auto& board = state.board;
    board.currentPlayer = ReadPlayer(reader);
    for (int count = reader.ReadInt(pilonBits); count > 0; --count) {
        auto [pillonIndex, player, piecesIndex] = PilonState::DeserializeState(reader);
        // The pieces were saved from the bottom up, and adding them in that order restores the
        // stack.
        for (int index : piecesIndex) board.Pilons[pillonIndex].AddPiece({player, index});
    }
    for (Player side : sides)
        for (int index : ReadPieces(reader)) board.boardCenter.AddPiece({side, index});
    board.dice = ReadDice(reader);
    // The text doesn't hold the pieces borne off. The slots are filled once the points and the bar
    // are complete, and `HasLeft` looks there for a piece that a play has cleared.
    board.FillSlots();
    // A side without pieces has already won, so such a position is refused as well.
    Require(board.IsValidState() && !board.IsBoardEmptyByPlayer(Player::RED) &&
            !board.IsBoardEmptyByPlayer(Player::BLUE));

    for (int count = reader.ReadInt(countBits); count > 0; --count)
        state.undoPlaysMade.push_back(UndoPlayDataState::DeserializeState(reader).GetPlayData());
    // One play that doesn't fit drops the whole list, because the older plays can only be reached
    // by undoing the newer ones.
    if (!Enforce::True(CanBeUndone(state.undoPlaysMade, board), "The saved plays don't fit the position"))
        state.undoPlaysMade.clear();
    return state;
}

}  // namespace lumidor::backgammon
