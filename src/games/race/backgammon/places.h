// The pieces, and the three kinds of places that hold them: points, the bar and the trays.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "gameframework/player.h"

namespace lumidor::backgammon {

constexpr int piecesPerSide = 15;
constexpr Player sides[] = {Player::RED, Player::BLUE};

struct BackgammonPiece {
    Player PiecePlayer = Player::RED;
    int PieceIndex = 0;
    friend bool operator==(const BackgammonPiece&, const BackgammonPiece&) = default;
};
using Pieces = std::vector<BackgammonPiece>;

// A point.
struct BackgammonPilon {
    Pieces PiecesOnPilon;  // from the bottom up

    friend bool operator==(const BackgammonPilon&, const BackgammonPilon&) = default;
    bool IsPilonEmpty() const { return PiecesOnPilon.empty(); }
    int NumberOfPieces() const { return int(PiecesOnPilon.size()); }
    bool Holds(Player player) const { return !IsPilonEmpty() && PlayerOnPilon() == player; }
    // These two need a piece.
    Player PlayerOnPilon() const { return PiecesOnPilon.front().PiecePlayer; }
    BackgammonPiece PieceOnTop() const { return PiecesOnPilon.back(); }

    void AddPiece(BackgammonPiece piece) { PiecesOnPilon.push_back(piece); }
    void RemovePiece(BackgammonPiece piece) { std::erase(PiecesOnPilon, piece); }
};

// The bar.
struct BackgammonBoardCenter {
    Pieces pieces;  // of both sides, in the order in which they were hit

    int NumberOfPieces(Player player) const;
    bool PlayerHasPieceOnCenter(Player player) const { return NumberOfPieces(player) > 0; }
    std::optional<BackgammonPiece> GetPieceOnCenter(Player player) const;  // the one that was hit first
    std::vector<int> GetAllPiecesIndexOnCenter(Player player) const;

    void AddPiece(BackgammonPiece piece) { pieces.push_back(piece); }
    void RemovePiece(BackgammonPiece piece) { std::erase(pieces, piece); }
};

// One side's tray. It knows its pieces by their indexes.
struct BackgammonBoardSlot {
    std::array<std::optional<int>, piecesPerSide> slotsWithPieces;  // by place

    int NumberOfPieces() const;
    bool SlotIsCompleted() const { return NumberOfPieces() == piecesPerSide; }
    std::optional<int> PlaceOf(int pieceIndex) const;

    void AddPieceToSlot(int pieceIndex);  // at the first free place
    void RemovePieceFromSlot(int pieceIndex);
};

}  // namespace lumidor::backgammon
