#include "games/numbers/number_sums/saved_game.h"

namespace lumidor::number_sums {

std::string SavedGame::Serialize() const
{
    Base64Writer writer;
    writer.Add(currentLevel, 16);
    writer.Add(currentLevelId, 16);
    writer.AddSignedLong(currentLevelHash, 64);
    writer.Add(timeSoFarOnThisPuzzleMs, 64);
    writer.Add(hintsUsedOnThisPuzzle, 7);
    board.SaveState(writer);
    writer.Add(lives, 2);
    writer.Add(hintsRemaining, 20);
    return writer.OutputToString();
}

SavedGame SavedGame::Deserialize(const std::string& text)
{
    Base64Reader reader(text);
    return {.currentLevel = reader.ReadInt(16),
            .currentLevelId = reader.ReadInt(16),
            .currentLevelHash = reader.ReadSignedLong(65),
            .timeSoFarOnThisPuzzleMs = reader.ReadLong(64),
            .hintsUsedOnThisPuzzle = reader.ReadInt(7),
            .board = NumberSums::LoadState(reader),
            .lives = reader.ReadInt(2),
            .hintsRemaining = reader.ReadInt(20)};
}

}  // namespace lumidor::number_sums
