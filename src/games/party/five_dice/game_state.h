// Both columns of the card, and the turn under way.
#pragma once
#include <optional>
#include <string>

#include "gameframework/player.h"
#include "games/party/five_dice/scoring.h"

namespace lumidor::five_dice {

constexpr Player sides[] = {Player::RED, Player::BLUE};

// One side's boxes.
struct Column {
    std::array<std::optional<int>, numBoxes> points;  // nothing while a box is open

    std::optional<int>& operator[](Score box) { return points[int(box)]; }
    const std::optional<int>& operator[](Score box) const { return points[int(box)]; }
    std::vector<Score> OpenBoxes() const;  // in the order of the rows
    bool IsFull() const { return OpenBoxes().empty(); }
    int UpperSum() const;
    bool HasBonus() const { return UpperSum() >= pointsForBonus; }
    int Total() const;  // with the bonus
};

struct YazyGameState {
    Player currentPlayer = Player::RED;
    Column red, blue;
    std::optional<Dice> rolledDices;  // the last ones, of whichever side
    Holds holds = 0;
    int turns = rollsPerTurn;         // rolls left
    bool isPlayingBonusRoll = false;  // the three rolls are used up, and a fourth is on offer or taken
    bool hasRolledOnBonusRoll = false;
    int numOfBonusRolls = 1;  // free ones
    bool isFirstTurn = true;  // nothing has happened yet

    Column& ColumnOf(Player side) { return side == Player::RED ? red : blue; }
    const Column& ColumnOf(Player side) const { return side == Player::RED ? red : blue; }
    bool HasRolledOnTurn() const { return turns < rollsPerTurn; }
    bool IsOver() const { return red.IsFull() && blue.IsFull(); }

    bool AllDicesSelected() const { return holds == allHeld; }
    bool CanHold() const { return HasRolledOnTurn() && !hasRolledOnBonusRoll; }
    bool CanRoll() const { return turns > 0 && !AllDicesSelected(); }
    bool OffersBonusRoll() const { return isPlayingBonusRoll && !hasRolledOnBonusRoll; }
    bool CanChoose(Score box) const { return HasRolledOnTurn() && !ColumnOf(currentPlayer)[box]; }

    // The dice that aren't held take the drawn values.
    void Roll(const Dice& drawn, bool mayGetBonusRoll);
    void GrantBonusRoll();
    // Writes the dice into an open box of the side on turn, and passes the turn. Gives the points.
    int Choose(Score box);
    void AddScoreToPlayer(Score box, Player player, int points) { ColumnOf(player)[box] = points; }
    void PrepareNewRoundState();

    std::string ToString() const;
};

}  // namespace lumidor::five_dice
