// The move generator. The order of its lists decides the computer's ties.
#include "games/race/backgammon/board.h"

namespace lumidor::backgammon {
namespace {

// In pips to the exit: points 18 to 23 for RED, 0 to 5 for BLUE.
constexpr int homeQuarter = 6;

// The pips that take a piece off the board.
int PilonClearIndex(int pilon, Player player)
{
    if (pilon == noPilon) return numberOfPilons + 1;
    return player == Player::RED ? numberOfPilons - pilon : pilon + 1;
}

}  // namespace

bool BackgammonBoard::IsPilonAvailableForMovement(int pilon) const
{
    // The index is tested first because Landing can give one beyond the last point, which must not
    // be read. A lone piece of the other side does not block.
    return IsPilonIndexValid(pilon) &&
           (Pilons[pilon].NumberOfPieces() <= 1 || Pilons[pilon].Holds(currentPlayer));
}

bool BackgammonBoard::IsPilonAvailableForStealing(int pilon) const
{
    return Pilons[pilon].NumberOfPieces() == 1 && !Pilons[pilon].Holds(currentPlayer);
}

// Looks at the points only. It can be true with a piece on the bar, whose distance of 25 is more
// than a die, so that piece still gets only entering moves.
bool BackgammonBoard::IsBoardReadyToClearForPlayer() const
{
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (Pilons[pilon].Holds(currentPlayer) && PilonClearIndex(pilon, currentPlayer) > homeQuarter)
            return false;
    return true;
}

// Looks for own pieces farther from the exit, but only within the home quarter, so it relies on
// IsBoardReadyToClearForPlayer for the rest. For RED on 20 it checks 19 and 18 and stops at 17,
// seven pips out.
bool BackgammonBoard::CanClearLowerValues(int pilonIndex) const
{
    for (int behind = pilonIndex - boardPlayDirection();
         PilonClearIndex(behind, currentPlayer) <= homeQuarter; behind -= boardPlayDirection())
        if (Pilons[behind].Holds(currentPlayer)) return false;
    return true;
}

bool BackgammonBoard::CanBearOff(int pilonIndex, int die) const
{
    // RED on 20 needs 4 pips: a 4 will do, a 6 only if 18 and 19 hold no RED piece.
    int distance = PilonClearIndex(pilonIndex, currentPlayer);
    return distance == die || (distance < die && CanClearLowerValues(pilonIndex));
}

int BackgammonBoard::Landing(int pilonIndex, int pips) const
{
    // BLUE travels downwards and enters from 24, so a 3 takes it to 21.
    if (pilonIndex == noPilon && currentPlayer == Player::BLUE) pilonIndex = numberOfPilons;
    return pilonIndex + boardPlayDirection() * pips;
}

// While a second piece waits on the bar, the first may only enter.
bool BackgammonBoard::MayCombine(int pilonIndex) const
{
    return pilonIndex != noPilon || boardCenter.NumberOfPieces(currentPlayer) == 1;
}

BackgammonPlayData BackgammonBoard::MakePlay(int diceIndex, std::vector<int> steps) const
{
    // The player must have a piece at the first step. It is looked up before steps is moved away.
    auto piece = steps.front() == noPilon ? boardCenter.GetPieceOnCenter(currentPlayer).value()
                                          : Pilons[steps.front()].PieceOnTop();
    return {.pieceTarget = piece, .diceIndex = diceIndex, .pilonSteps = std::move(steps)};
}

BackgammonPlayData BackgammonBoard::MakeBearOff(int diceIndex, int pilonIndex, int die) const
{
    auto play = MakePlay(diceIndex, {pilonIndex});
    // Lies off the board: RED on 22 with a 4 gets 26.
    play.pilonDestinyIndex = Landing(pilonIndex, die);
    return play;
}

Plays BackgammonBoard::LoadPlaysNormalMode(int pilonIndex) const
{
    int first = Landing(pilonIndex, dice.dice1Value), second = Landing(pilonIndex, dice.dice2Value);
    int sum = Landing(pilonIndex, dice.diceSumResult());
    bool reachesFirst = !dice.dice1Used() && IsPilonAvailableForMovement(first);
    bool reachesSecond = !dice.dice2Used() && IsPilonAvailableForMovement(second);

    Plays plays;
    if (reachesFirst) plays.push_back(MakePlay(1, {pilonIndex, first}));
    if (reachesSecond) plays.push_back(MakePlay(2, {pilonIndex, second}));
    // The sum needs both dice and a free stop on the way; if neither stop is free, plays is still
    // empty here.
    if (plays.empty() || dice.dice1Used() || dice.dice2Used() || !IsPilonAvailableForMovement(sum) ||
        !MayCombine(pilonIndex))
        return plays;

    // Of two routes, the one with a hit.
    bool takesSecond = !reachesFirst || (reachesSecond && IsPilonAvailableForStealing(second) &&
                                         !IsPilonAvailableForStealing(first));
    // RED on 0 with 3 and 5 gets the steps 0, 3, 8. It gets 0, 5, 8 if 3 is blocked, or if 5 is a
    // hit and 3 is not.
    plays.push_back(MakePlay(bothDice, {pilonIndex, takesSecond ? second : first, sum}));
    return plays;
}

Plays BackgammonBoard::LoadPlaysDoubledMode(int pilonIndex) const
{
    Plays plays;
    std::vector steps{pilonIndex};
    // Each round goes one use further, and uses becomes the diceIndex of the play. A blocked point
    // ends the loop, since longer plays would have to stop there too. With one use spent, at most
    // three plays come out.
    for (int uses = 1; uses <= usesOfADouble - dice.DiceBonusUsage(); ++uses) {
        steps.push_back(Landing(pilonIndex, uses * dice.dice1Value));
        if (!IsPilonAvailableForMovement(steps.back()) || (uses > 1 && !MayCombine(pilonIndex))) break;
        plays.push_back(MakePlay(uses, steps));
    }
    return plays;
}

Plays BackgammonBoard::LoadBearingOffNormalMode(int pilonIndex) const
{
    Plays plays = LoadPlaysNormalMode(pilonIndex);
    if (!dice.dice1Used() && CanBearOff(pilonIndex, dice.dice1Value))
        plays.push_back(MakeBearOff(1, pilonIndex, dice.dice1Value));
    if (!dice.dice2Used() && CanBearOff(pilonIndex, dice.dice2Value))
        plays.push_back(MakeBearOff(2, pilonIndex, dice.dice2Value));
    return plays;
}

Plays BackgammonBoard::LoadBearingOffDoubleMode(int pilonIndex) const
{
    // No other play is lost: the exit is at most one die away, so a move would end off the board.
    if (!dice.AllDicesUsed() && CanBearOff(pilonIndex, dice.dice1Value))
        return {MakeBearOff(1, pilonIndex, dice.dice1Value)};
    return LoadPlaysDoubledMode(pilonIndex);
}

Plays BackgammonBoard::LoadPlaysForPilon(int pilonIndex) const
{
    bool hasPiece = pilonIndex == noPilon ? MustEnter() : Pilons[pilonIndex].Holds(currentPlayer);
    if (!hasPiece || !dice.RollPerformed()) return {};
    if (IsBoardReadyToClearForPlayer())
        return dice.IsBonusRoll() ? LoadBearingOffDoubleMode(pilonIndex)
                                  : LoadBearingOffNormalMode(pilonIndex);
    return dice.IsBonusRoll() ? LoadPlaysDoubledMode(pilonIndex) : LoadPlaysNormalMode(pilonIndex);
}

std::vector<int> BackgammonBoard::GetPilonsAvailableForSelection() const
{
    auto pilons = PilonsForCurrentPlayer();
    std::erase_if(pilons, [this](int pilon) { return LoadPlaysForPilon(pilon).empty(); });
    return pilons;
}

Plays BackgammonBoard::AllPlays() const
{
    return MustEnter() ? CalculatePlaysForPieceOnCenter() : CalculatePlaysNormal();
}

Plays BackgammonBoard::CalculatePlaysNormal() const
{
    Plays plays;
    // Keeps the order of the points and, within a point, that of LoadPlaysForPilon.
    for (int pilon : PilonsForCurrentPlayer())
        for (auto& play : LoadPlaysForPilon(pilon)) plays.push_back(std::move(play));
    return plays;
}

}  // namespace lumidor::backgammon
