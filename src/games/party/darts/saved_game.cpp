/*
 * Packs a round into a short text and reads it back. The text doesn't describe its own layout, so
 * both directions must keep the same order and widths: last thrower, RED's rest, BLUE's rest.
 */
#include "games/party/darts/saved_game.h"

#include <stdexcept>

#include "foundation/log/enforce.h"

namespace lumidor::darts {
namespace {

// 9 bits hold up to 511, enough for 301.
constexpr int playerBits = 2, restBits = 9;

struct DartsLoadedGameState {
    int currentPlayer, redPlayerScore, bluePlayerScore;

    // A rest of 0 is refused, so a round already won can't be loaded.
    bool IsValidState() const
    {
        return Enforce::True(currentPlayer == 1 || currentPlayer == 2) &&
               Enforce::InRange(redPlayerScore, 1, Round::targetScore + 1) &&
               Enforce::InRange(bluePlayerScore, 1, Round::targetScore + 1);
    }
};

}  // namespace

std::string SerializeState(const Round& round, Base64ReusableWriter& stateWriter)
{
    auto& writer = stateWriter.GetAndResetWriter();
    // Throws when nobody has thrown yet.
    writer.Add(round.lastThrower.value(), playerBits);
    writer.Add(round.redRest, restBits);
    writer.Add(round.blueRest, restBits);
    return writer.OutputToString();
}

Round DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    DartsLoadedGameState loadedState{reader.ReadInt(playerBits), reader.ReadInt(restBits),
                                     reader.ReadInt(restBits)};
    if (!loadedState.IsValidState()) throw std::runtime_error("The saved game of darts is damaged");
    return {loadedState.redPlayerScore, loadedState.bluePlayerScore, Player(loadedState.currentPlayer)};
}

}  // namespace lumidor::darts
