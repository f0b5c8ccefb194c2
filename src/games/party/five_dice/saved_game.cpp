/*
 * Packs a game into a stream of bits written as Base64 text, and reads it back. The stream has no
 * labels, so writer and reader must agree on the order and width of the fields; row numbers, dice
 * positions and counts are stored as checks on that. DeserializeState tests values while reading,
 * then the state as a whole with IsValidState.
 */
#include "games/party/five_dice/saved_game.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::five_dice {
namespace {

// Two bits hold 0 to 3, enough for the rolls left; seven hold 0 to 127, enough for the 50 points
// of the best box. Other widths would make existing saves unreadable.
constexpr int smallBits = 2, numberBits = 7;
constexpr int mostFreeRolls = (1 << smallBits) - 1, mostPoints = 50;

// max is the largest value allowed, such as 6 for a die, so the check gets max + 1 as the open end
// of its range.
int ReadBetween(Base64Reader& reader, int bits, int min, int max)
{
    int value = reader.ReadInt(bits);
    Require(Enforce::InRange(value, min, max + 1, {}, "DeserializeState"));
    return value;
}

Player ReadPlayer(Base64Reader& reader, int bits)
{
    return Player(ReadBetween(reader, bits, int(Player::RED), int(Player::BLUE)));
}

// One row as it is stored. A box filled with 0 points differs from an open one, hence the flags.
struct LoadedRowState {
    Score score;
    int bluePoints;
    bool isBlueUsed;
    int redPoints;
    bool isRedUsed;

    static LoadedRowState Of(const YazyGameState& state, Score box)
    {
        auto &blue = state.blue[box], &red = state.red[box];
        return {box, blue.value_or(0), blue.has_value(), red.value_or(0), red.has_value()};
    }
    static LoadedRowState Read(Base64Reader& reader)
    {
        auto points = [&] { return ReadBetween(reader, numberBits, 0, mostPoints); };
        // Items in braces are evaluated from left to right, which keeps the reads in the order of
        // SerializeState. Arguments in parentheses would not promise that.
        return {Score(ReadBetween(reader, numberBits, 0, numBoxes - 1)), points(), reader.ReadBool(),
                points(), reader.ReadBool()};
    }
    void SerializeState(Base64Writer& writer) const
    {
        writer.Add(score, numberBits);
        writer.Add(bluePoints, numberBits);
        writer.Add(isBlueUsed);
        writer.Add(redPoints, numberBits);
        writer.Add(isRedUsed);
    }
};

struct LoadedRolledDice {
    Player player;
    int dicePosition, diceValue;

    static LoadedRolledDice Read(Base64Reader& reader)
    {
        return {ReadPlayer(reader, numberBits), reader.ReadInt(numberBits),
                ReadBetween(reader, numberBits, 1, numFaces)};
    }
    void SerializeState(Base64Writer& writer) const
    {
        for (int field : {int(player), dicePosition, diceValue}) writer.Add(field, numberBits);
    }
};

void ReadBoxes(Base64Reader& reader, YazyGameState& state)
{
    Require(reader.ReadInt(numberBits) == numBoxes, "The card lacks rows");
    for (Score box : EnumValues<Score>()) {
        auto row = LoadedRowState::Read(reader);
        Require(row.score == box, "The rows are out of order");
        // An unused box is left empty, so that OpenBoxes still lists it.
        if (row.isBlueUsed) state.AddScoreToPlayer(box, Player::BLUE, row.bluePoints);
        if (row.isRedUsed) state.AddScoreToPlayer(box, Player::RED, row.redPoints);
    }
}

std::optional<Dice> ReadDice(Base64Reader& reader)
{
    int count = reader.ReadInt(numberBits);
    // Legal, since a game may be saved before its first roll.
    if (count == 0) return {};
    Require(count == numDice, "The dice are not five");
    Dice dice;
    for (int i = 0; i < numDice; ++i) {
        auto die = LoadedRolledDice::Read(reader);
        Require(die.dicePosition == i, "The dice are out of order");
        dice[i] = die.diceValue;
    }
    return dice;
}

bool IsValidState(const YazyGameState& state)
{
    auto open = [&](Player side) { return int(state.ColumnOf(side).OpenBoxes().size()); };
    // A game starts with 13 to 13; once RED has filled a box, BLUE is on turn with 13 to 12. A
    // finished game is refused, because the side on turn has 0.
    int own = open(state.currentPlayer), other = open(PlayerMethods::Invert(state.currentPlayer));
    return Enforce::True(own > 0, "the side on turn has an open box") &&
           Enforce::True(own == other || own == other + 1, "the sides have taken turns") &&
           Enforce::True(!state.HasRolledOnTurn() || state.rolledDices, "a roll has its dice") &&
           Enforce::True(state.turns == 0 || !(state.isPlayingBonusRoll || state.hasRolledOnBonusRoll),
                         "the bonus roll follows the last roll");
}

}  // namespace

std::string SerializeState(const YazyGameState& state)
{
    Base64Writer writer;
    writer.Add(state.currentPlayer, smallBits);
    writer.Add(false);  // "played on turn": choosing a box has always passed the turn already
    writer.Add(state.HasRolledOnTurn());
    writer.Add(state.turns, smallBits);
    writer.Add(state.isPlayingBonusRoll);
    writer.Add(state.hasRolledOnBonusRoll);
    // A larger count would not fit into two bits, so 5 free rolls are saved as 3.
    writer.Add(std::min(state.numOfBonusRolls, mostFreeRolls), smallBits);
    writer.Add(state.isFirstTurn);
    writer.Add(numBoxes, numberBits);
    for (Score box : EnumValues<Score>()) LoadedRowState::Of(state, box).SerializeState(writer);
    // The last dice stay on record when the turn passes.
    Player roller =
        state.HasRolledOnTurn() ? state.currentPlayer : PlayerMethods::Invert(state.currentPlayer);
    int count = state.rolledDices ? numDice : 0;
    writer.Add(count, numberBits);
    for (int i = 0; i < count; ++i)
        LoadedRolledDice{roller, i, (*state.rolledDices)[i]}.SerializeState(writer);
    return writer.OutputToString();
}

YazyGameState DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    YazyGameState state;
    state.currentPlayer = ReadPlayer(reader, smallBits);
    // Read and dropped to keep the fields after it in step.
    reader.ReadBool();  // "played on turn"
    bool hasRolledOnTurn = reader.ReadBool();
    state.turns = reader.ReadInt(smallBits);
    // The flag repeats what turns says: false at 3, true from 0 to 2.
    Require(hasRolledOnTurn == state.HasRolledOnTurn(), "A roll is not counted");
    state.isPlayingBonusRoll = reader.ReadBool();
    state.hasRolledOnBonusRoll = reader.ReadBool();
    state.numOfBonusRolls = reader.ReadInt(smallBits);
    state.isFirstTurn = reader.ReadBool();
    ReadBoxes(reader, state);
    state.rolledDices = ReadDice(reader);
    Require(IsValidState(state));
    // Roll leaves all dice held after the bonus roll, and this restores that. In other cases the
    // holds start empty.
    if (state.hasRolledOnBonusRoll) state.holds = allHeld;
    return state;
}

}  // namespace lumidor::five_dice
