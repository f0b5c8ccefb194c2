#include "games/race/backgammon/saved_game.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::backgammon {
namespace {

constexpr int playerBits = 3, pilonBits = 5, pieceBits = 4, dieBits = 3, countBits = 3, signedPilonBits = 6;

void WritePieces(Base64Writer& writer, Pieces pieces, Player player)
{
    std::erase_if(pieces, [&](auto& piece) { return piece.PiecePlayer != player; });
    writer.Add(pieces.size(), pieceBits);
    for (auto& piece : pieces) writer.Add(piece.PieceIndex, pieceBits);
}

void ReadPieces(Base64Reader& reader, Player player, Pieces& onto)
{
    for (int count = reader.ReadInt(pieceBits); count > 0; --count) {
        onto.push_back({player, reader.ReadInt(pieceBits)});
        Require(Enforce::LessThanOrEqual(onto.back().PieceIndex, piecesPerSide - 1));
    }
}

Player ReadPlayer(Base64Reader& reader)
{
    auto player = Player(reader.ReadInt(playerBits));
    Require(Enforce::True(player == Player::RED || player == Player::BLUE));
    return player;
}

DicesState ReadDice(Base64Reader& reader)
{
    DicesState dice{reader.ReadInt(dieBits), reader.ReadInt(dieBits)};
    Require(Enforce::LessThanOrEqual(dice.dice1Value, 6) && Enforce::LessThanOrEqual(dice.dice2Value, 6));
    for (int marker = 1; marker <= usesOfADouble; ++marker)
        if (reader.ReadBool() && (dice.IsBonusRoll() || marker <= 2))
            dice.SetDiceUsage(dice.IsBonusRoll() ? 1 : marker, true);
    return dice.RollPerformed() ? dice : DicesState();
}

void WritePlay(Base64Writer& writer, const BackgammonPlayData& play)
{
    writer.Add(play.pieceTarget.PieceIndex, pieceBits);
    writer.Add(play.pieceTarget.PiecePlayer, playerBits);
    writer.AddSigned(play.pilonOrigin(), signedPilonBits);
    writer.AddSigned(play.pilonDestiny(), signedPilonBits);
    writer.Add(play.diceIndex, countBits);
    bool pieceWasOnCenter = play.pilonOrigin() == noPilon, pieceWasCleared = play.playOnClearMode();
    for (bool flag : {play.playOnClearMode(), pieceWasOnCenter, pieceWasCleared}) writer.Add(flag);
    writer.Add(play.pilonSteps.size(), countBits);
    for (int pilon : play.pilonSteps) writer.AddSigned(pilon, signedPilonBits);
    writer.Add(play.piecesRemoved.size(), countBits);
    for (auto [pilonIndex, pieceIndex] : play.piecesRemoved) {
        writer.Add(pilonIndex, pilonBits);
        writer.Add(pieceIndex, pieceBits);
    }
}

// Skips the origin, the destination and the three flags: they follow from the steps.
BackgammonPlayData ReadPlay(Base64Reader& reader)
{
    BackgammonPlayData play;
    play.pieceTarget.PieceIndex = reader.ReadInt(pieceBits);
    play.pieceTarget.PiecePlayer = Player(reader.ReadInt(playerBits));
    reader.ReadInt(2 * signedPilonBits);
    play.diceIndex = reader.ReadInt(countBits);
    reader.ReadInt(3);
    play.pilonSteps.resize(reader.ReadInt(countBits));
    for (int& pilon : play.pilonSteps) pilon = reader.ReadSignedInt(signedPilonBits);
    play.piecesRemoved.resize(reader.ReadInt(countBits));
    for (auto& hit : play.piecesRemoved) hit = {reader.ReadInt(pilonBits), reader.ReadInt(pieceBits)};
    return play;
}

// Whether the play's pieces lie where it would have left them.
bool HasLeft(const BackgammonPlayData& play, const BackgammonBoard& board)
{
    auto& steps = play.pilonSteps;
    if (steps.empty() || play.pieceTarget.PiecePlayer != board.currentPlayer) return false;
    if (!std::all_of(steps.begin() + (steps.size() > 1 && steps[0] == noPilon), steps.end(),
                     IsPilonIndexValid))
        return false;
    if (play.playOnClearMode())
        return std::ranges::count(board.SlotOf(board.currentPlayer),
                                  std::optional(play.pieceTarget.PieceIndex)) == 1;

    auto isOnBar = [&](auto& hit) {
        return std::ranges::count(board.center, BackgammonPiece{PlayerMethods::Invert(board.currentPlayer),
                                                                hit.pieceIndex}) == 1;
    };
    return std::ranges::count(board.Pilons[steps.back()], play.pieceTarget) == 1 &&
           std::ranges::all_of(play.piecesRemoved, isOnBar);
}

// Whether undoing each play leads to a position that offers it.
bool CanBeUndone(Plays plays, BackgammonBoard board)
{
    for (; !plays.empty(); plays.pop_back()) {
        auto& play = plays.back();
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
    writer.Add(std::ranges::count_if(board.Pilons, [](auto& pieces) { return !pieces.empty(); }), pilonBits);
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        auto& pieces = board.Pilons[pilon];
        if (pieces.empty()) continue;
        writer.Add(pilon, pilonBits);
        writer.Add(pieces.front().PiecePlayer, playerBits);
        WritePieces(writer, pieces, pieces.front().PiecePlayer);
    }
    for (Player side : {Player::RED, Player::BLUE}) WritePieces(writer, board.center, side);
    for (int value : {board.dice.dice1Value, board.dice.dice2Value}) writer.Add(value, dieBits);
    for (bool used : board.dice.used) writer.Add(used);
    writer.Add(state.undoPlaysMade.size(), countBits);
    for (auto& play : state.undoPlaysMade) WritePlay(writer, play);
    return writer.OutputToString();
}

LoadedBackgammonState DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    LoadedBackgammonState state{.hasPerformedMoves = reader.ReadBool()};
    auto& board = state.board;
    board.currentPlayer = ReadPlayer(reader);
    for (int count = reader.ReadInt(pilonBits); count > 0; --count) {
        int pilon = reader.ReadInt(pilonBits);
        Require(Enforce::LessThanOrEqual(pilon, numberOfPilons - 1));
        ReadPieces(reader, ReadPlayer(reader), board.Pilons[pilon]);
    }
    for (Player side : {Player::RED, Player::BLUE}) ReadPieces(reader, side, board.center);
    board.dice = ReadDice(reader);
    board.FillSlots();
    Require(board.IsValidState() && !board.IsBoardEmptyByPlayer(Player::RED) &&
            !board.IsBoardEmptyByPlayer(Player::BLUE));

    for (int count = reader.ReadInt(countBits); count > 0; --count)
        state.undoPlaysMade.push_back(ReadPlay(reader));
    if (!Enforce::True(CanBeUndone(state.undoPlaysMade, board), "The saved plays don't fit the position"))
        state.undoPlaysMade.clear();
    return state;
}

}  // namespace lumidor::backgammon
