/*
 * Packs a game into base64 text as unnamed fields, so reading has to follow the order of writing.
 * Level number, id and hash come first: `ReadHeader` stops after them and so still works on a text
 * whose later part is lost.
 */
#include "games/numbers/number_sums/saved_game.h"

#include <algorithm>

namespace lumidor::number_sums {
namespace {

constexpr int hintsUsedBits = 7;

SavedGame ReadWhichLevel(Base64Reader& reader)
{
    // Initialisers in braces run from left to right, which keeps these reads in the stream's
    // order.
    return {.currentLevel = reader.ReadInt(16),
            .currentLevelId = reader.ReadInt(16),
            .currentLevelHash = reader.ReadSignedLong(65)};
}

}  // namespace

std::string SavedGame::Serialize() const
{
    Base64Writer writer;
    writer.Add(currentLevel, 16);
    writer.Add(currentLevelId, 16);
    writer.AddSignedLong(currentLevelHash, 64);
    writer.Add(timeSoFarOnThisPuzzleMs, 64);
    // Capped to fit its 7 bits: 200 hints are stored as 127.
    writer.Add(std::min(hintsUsedOnThisPuzzle, (1 << hintsUsedBits) - 1), hintsUsedBits);
    board.SaveState(writer);
    // Two bits hold 0 to 3, so `maxLives` can't grow without a wider field.
    writer.Add(lives, 2);
    writer.Add(hintsRemaining, 20);
    return writer.OutputToString();
}

SavedGame SavedGame::Deserialize(const std::string& text)
{
    Base64Reader reader(text);
    SavedGame game = ReadWhichLevel(reader);
    game.timeSoFarOnThisPuzzleMs = reader.ReadLong(64);
    game.hintsUsedOnThisPuzzle = reader.ReadInt(hintsUsedBits);
    game.board = NumberSums::LoadState(reader);
    game.lives = reader.ReadInt(2);
    game.hintsRemaining = reader.ReadInt(20);
    return game;
}

SavedGame SavedGame::ReadHeader(const std::string& text)
{
    Base64Reader reader(text);
    return ReadWhichLevel(reader);
}

}  // namespace lumidor::number_sums
