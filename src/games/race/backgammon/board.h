// The rules: 24 points ("pilons"), the bar ("center") and two trays ("slots"), and the plays that a roll
// allows.
//
// RED moves from point 0 towards 23, BLUE the other way. No rule forces a player to use both dice, or the
// larger one.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "games/race/backgammon/dice.h"
#include "games/race/backgammon/places.h"

namespace lumidor::backgammon {

constexpr int numberOfPilons = 24;
constexpr int noPilon = -1;  // in a play: the bar as its origin, the tray as its destination

constexpr bool IsPilonIndexValid(int index)
{
    return index >= 0 && index < numberOfPilons;
}

// A piece that a play has hit, and where.
struct UndoPiecesRemovedData {
    int pilonIndex, pieceIndex;
};

struct BackgammonPlayData {
    BackgammonPiece pieceTarget;
    int diceIndex = 1;
    std::vector<int> pilonSteps;  // the origin, then every landing
    int pilonDestinyIndex = 0;    // of a bear-off: where it would land if the board went on
    std::vector<UndoPiecesRemovedData> piecesRemoved;  // filled while the play is carried out

    bool playOnClearMode() const { return pilonSteps.size() == 1; }  // it bears the piece off
    int pilonOrigin() const { return pilonSteps.front(); }
    int pilonDestiny() const { return playOnClearMode() ? noPilon : pilonSteps.back(); }
    int NumSteps() const { return int(pilonSteps.size()) - 1; }
};
using Plays = std::vector<BackgammonPlayData>;

class BackgammonBoard {
public:
    std::array<BackgammonPilon, numberOfPilons> Pilons;
    BackgammonBoardCenter boardCenter;
    Player currentPlayer = Player::RED;
    DicesState dice;

    struct Stack {
        int pilon, count;  // RED's pieces above 0, BLUE's below
    };
    // What no stack has lies in the trays. A stack at noPilon lies on the bar.
    static BackgammonBoard Of(const std::vector<Stack>& stacks);
    static BackgammonBoard Opening();
    void FillSlots();  // with the pieces that lie nowhere else

    // --- what stands where ---
    const BackgammonBoardSlot& SlotOf(Player player) const { return boardSlots_[player == Player::BLUE]; }
    bool IsBoardEmptyByPlayer(Player player) const { return SlotOf(player).SlotIsCompleted(); }
    bool MustEnter() const { return boardCenter.PlayerHasPieceOnCenter(currentPlayer); }
    std::vector<int> PilonsForCurrentPlayer() const;  // in board order
    bool IsPilonAvailableForMovement(int pilon) const;
    bool IsPilonAvailableForStealing(int pilon) const;
    bool IsValidState() const;  // no piece lies twice, and no point holds both sides
    std::string ToString() const;

    // --- the plays of the side to move ---
    Plays LoadPlaysForPilon(int pilonIndex) const;  // of its top piece; noPilon for the bar
    std::vector<int> GetPilonsAvailableForSelection() const;
    Plays AllPlays() const;  // only those from the bar, while a piece is there

    // A play is carried out step by step, from 1 to its NumSteps, and taken back in the other order. Both
    // give the piece that the step hits.
    std::optional<BackgammonPiece> Step(BackgammonPlayData& play, int step);
    std::optional<BackgammonPiece> StepBack(const BackgammonPlayData& play, int step);
    // A bear-off, and its undo.
    void AddPieceToSlot(BackgammonPiece piece);
    void RemovePieceFromSlot(BackgammonPiece piece, int toPilon) { Put(piece, toPilon); }
    // A whole play at once, with its dice.
    void Apply(BackgammonPlayData& play);
    void Undo(const BackgammonPlayData& play);
    void ChangeTurn();

private:
    int boardPlayDirection() const { return currentPlayer == Player::RED ? 1 : -1; }
    bool IsBoardReadyToClearForPlayer() const;
    bool CanClearLowerValues(int pilonIndex) const;
    bool CanBearOff(int pilonIndex, int die) const;
    int Landing(int pilonIndex, int pips) const;
    BackgammonPlayData MakePlay(int diceIndex, std::vector<int> steps) const;
    BackgammonPlayData MakeBearOff(int diceIndex, int pilonIndex, int die) const;
    bool MayCombine(int pilonIndex) const;
    Plays CalculatePlaysForPieceOnCenter() const { return LoadPlaysForPilon(noPilon); }
    Plays CalculatePlaysNormal() const;
    Plays LoadPlaysNormalMode(int pilonIndex) const;
    Plays LoadPlaysDoubledMode(int pilonIndex) const;
    Plays LoadBearingOffNormalMode(int pilonIndex) const;
    Plays LoadBearingOffDoubleMode(int pilonIndex) const;

    void RemovePiece(BackgammonPiece piece);     // from wherever it lies
    void Put(BackgammonPiece piece, int pilon);  // noPilon for the bar

    std::array<BackgammonBoardSlot, 2> boardSlots_;
};

}  // namespace lumidor::backgammon
