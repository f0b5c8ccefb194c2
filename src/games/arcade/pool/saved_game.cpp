/*
 * Packs a resting table into text and rebuilds a round from it. Writer and reader must keep the
 * same order and widths: the player, the number of balls, then the type and position of each.
 * Speeds and potted balls are not written, and the scores are worked out again from the balls that
 * remain.
 */
#include "games/arcade/pool/saved_game.h"

#include <stdexcept>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"

namespace lumidor::pool {
namespace {

// Five bits count up to 31, enough for the 16 balls of a full table.
constexpr int playerBits = 2, countBits = 5, typeBits = 3;

using BilliardBallData = Billiard;  // type and position are saved

struct BilliardLoadedData {
    Player currentPlayer;
    std::vector<BilliardBallData> billiardBallsData;

    bool IsValidData() const;
};

// The round relies on these checks: it finds the white and black balls by fixed index, and more
// than seven balls of a colour would make a negative score.
bool BilliardLoadedData::IsValidData() const
{
    auto count = [&](BilliardType type) {
        return std::ranges::count(billiardBallsData, type, &BilliardBallData::type);
    };
    bool hasWhite = count(BilliardType::WHITE) == 1, hasBlack = count(BilliardType::BLACK) == 1;
    // Positions are counted from the middle of the table.
    auto isOnTable = [](auto& ball) { return Rect::Around({}, Table::size).Contains(ball.position); };
    return Enforce::True(currentPlayer == Player::RED || currentPlayer == Player::BLUE) &&
           Enforce::True(
               hasWhite && hasBlack,
               [&] { return Format("Has white true? {0} and has black true? {1}", hasWhite, hasBlack); }) &&
           Enforce::LessThanOrEqual(count(BilliardType::RED), billiardsOfEach) &&
           Enforce::LessThanOrEqual(count(BilliardType::BLUE), billiardsOfEach) &&
           Enforce::True(std::ranges::all_of(billiardBallsData, isOnTable), "A ball lies off the table");
}

}  // namespace

std::string SerializeState(const Round& round)
{
    // Collected first, because their number stands before them in the text.
    std::vector<Billiard> onTable;
    for (auto& billiard : round.table.billiards)
        if (!billiard.isScored) onTable.push_back(billiard);

    Base64Writer writer;
    writer.Add(round.currentPlayerTurn, playerBits);
    writer.Add(onTable.size(), countBits);
    for (auto& billiard : onTable) {
        writer.Add(billiard.type, typeBits);
        writer.Add(billiard.position);
    }
    return writer.OutputToString();
}

Round DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    // The number is cast unchecked, so the player may be neither RED nor BLUE until IsValidData
    // has looked.
    BilliardLoadedData loadedData{Player(reader.ReadInt(playerBits)), {}};
    loadedData.billiardBallsData.resize(reader.ReadUInt(countBits));
    for (auto& billiard : loadedData.billiardBallsData) {
        billiard.type = BilliardType(reader.ReadInt(typeBits));
        billiard.position = reader.ReadVector2();
    }
    if (!loadedData.IsValidData()) throw std::runtime_error("The saved table is damaged");
    return Round::RetoreGameState(loadedData.currentPlayer, loadedData.billiardBallsData);
}

}  // namespace lumidor::pool
