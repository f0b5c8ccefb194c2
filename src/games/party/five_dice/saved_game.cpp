#include "games/party/five_dice/saved_game.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"

namespace lumidor::five_dice {
namespace {

constexpr int smallBits = 2, numberBits = 7;
constexpr int mostFreeRolls = (1 << smallBits) - 1, mostPoints = 50;
constexpr Player columnOrder[] = {Player::BLUE, Player::RED};

void Require(bool condition, const char* fact)
{
    if (!Enforce::True(condition, fact, "DeserializeState"))
        throw std::runtime_error("The saved game is damaged");
}

int ReadBetween(Base64Reader& reader, int bits, int min, int max)
{
    int value = reader.ReadInt(bits);
    Require(value >= min && value <= max, "a number lies in its range");
    return value;
}

Player ReadPlayer(Base64Reader& reader, int bits)
{
    return Player(ReadBetween(reader, bits, int(Player::RED), int(Player::BLUE)));
}

void ReadBoxes(Base64Reader& reader, YazyGameState& state)
{
    Require(reader.ReadInt(numberBits) == numBoxes, "the card has all its rows");
    for (Score box : EnumValues<Score>()) {
        Require(reader.ReadInt(numberBits) == int(box), "the rows are in order");
        for (Player side : columnOrder) {
            int points = ReadBetween(reader, numberBits, 0, mostPoints);
            if (reader.ReadBool()) state.ColumnOf(side)[box] = points;
        }
    }
}

std::optional<Dice> ReadDice(Base64Reader& reader)
{
    int count = reader.ReadInt(numberBits);
    if (count == 0) return {};
    Require(count == numDice, "there are five dice");
    Dice dice;
    for (int i = 0; i < numDice; ++i) {
        ReadPlayer(reader, numberBits);
        Require(reader.ReadInt(numberBits) == i, "the dice are in order");
        dice[i] = ReadBetween(reader, numberBits, 1, numFaces);
    }
    return dice;
}

void RequirePlayable(const YazyGameState& state)
{
    auto open = [&](Player side) { return int(state.ColumnOf(side).OpenBoxes().size()); };
    int own = open(state.currentPlayer), other = open(PlayerMethods::Invert(state.currentPlayer));
    Require(own > 0, "the side on turn has an open box");
    Require(own == other || own == other + 1, "the sides have taken turns");
    Require(!state.HasRolledOnTurn() || state.rolledDices, "a roll has its dice");
    Require(state.turns == 0 || !(state.isPlayingBonusRoll || state.hasRolledOnBonusRoll),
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
    writer.Add(std::min(state.numOfBonusRolls, mostFreeRolls), smallBits);
    writer.Add(state.isFirstTurn);
    writer.Add(numBoxes, numberBits);
    for (Score box : EnumValues<Score>()) {
        writer.Add(box, numberBits);
        for (Player side : columnOrder) {
            writer.Add(state.ColumnOf(side)[box].value_or(0), numberBits);
            writer.Add(state.ColumnOf(side)[box].has_value());
        }
    }
    int count = state.rolledDices ? numDice : 0;
    writer.Add(count, numberBits);
    for (int i = 0; i < count; ++i)
        for (int field : {int(state.currentPlayer), i, (*state.rolledDices)[i]})
            writer.Add(field, numberBits);
    return writer.OutputToString();
}

YazyGameState DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    YazyGameState state;
    state.currentPlayer = ReadPlayer(reader, smallBits);
    reader.ReadBool();  // "played on turn"
    bool hasRolledOnTurn = reader.ReadBool();
    state.turns = reader.ReadInt(smallBits);
    Require(hasRolledOnTurn == state.HasRolledOnTurn(), "a roll is counted");
    state.isPlayingBonusRoll = reader.ReadBool();
    state.hasRolledOnBonusRoll = reader.ReadBool();
    state.numOfBonusRolls = reader.ReadInt(smallBits);
    state.isFirstTurn = reader.ReadBool();
    ReadBoxes(reader, state);
    state.rolledDices = ReadDice(reader);
    RequirePlayable(state);
    if (state.hasRolledOnBonusRoll) state.holds = allHeld;
    return state;
}

}  // namespace lumidor::five_dice
