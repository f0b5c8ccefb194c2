/*
 * Checks that a card party game survives being saved, and that damaged bytes are refused. One
 * helper turns a game and its waiting events into bytes, another reads bytes back into words, or
 * into the exception's text when that fails. Both tests therefore compare plain strings: one after
 * the actions of whole games, the other after spoiling single bytes of a small position.
 */
#include "games/cards/card_party/core/saved_game.h"

#include <gmock/gmock.h>

#include "foundation/save/binary_stream.h"
#include "games/cards/card_party/core/notation.h"
#include "games/cards/card_party/tests/simple_player.h"
#include "platform/base/random.h"

namespace lumidor::card_party {
namespace {

Bytes Written(const CpGame& game, const CpEventLog& log = {})
{
    BinaryWriter writer;
    game.Write(writer);
    CpEvent::WriteLog(log, writer);
    return writer.Finish();
}

std::string Words(const CpGame& game, const CpEventLog& log)
{
    std::string words = game.ToString();
    for (auto& event : log) words += "\n" + event.ToString();
    return words;
}

// The game in words, or why it is refused.
std::string ReadBack(Bytes bytes)
try {
    BinaryReader reader(std::move(bytes));
    auto saved = ValueOrThrow(SavedGame::Read(reader));
    return Words(*saved.game, saved.eventLog);
} catch (const std::exception& error) {
    return error.what();
}

TEST(CardPartySavedGame, EveryPositionOfAGameComesBackWithItsWaitingEvents)
{
    Random::SetRunSeed(3);
    auto ai = MakeAi(CardPartyAbAiConfig::EasyAlwaysFavorUser_MinUserDiscards, Difficulty::Easy);
    for (int round = 0; round < 8; ++round) {
        auto game = NewGame();
        for (CpEventLog log; game->State() != CpGameState::GameOver; Act(*game, SimplePlayer(), *ai, log)) {
            // The log holds just what the latest action added, as it is cleared before Act runs
            // again. The position at GameOver ends the loop and isn't compared.
            ASSERT_EQ(ReadBack(Written(*game, log)), Words(*game, log));
            log.clear();
        }
    }
}

TEST(CardPartySavedGame, TheFirstBadFieldRefusesTheGame)
{
    auto game = WrittenGame{{"R1", "Y1", "G1", "B1"}, "R7"}.ToGame();
    const Bytes good = Written(*game);
    EXPECT_THAT(std::span(good).first(7), testing::ElementsAre(0xAF, 0xAA, 0xAA, 0xFA, 1, 0, 4));
    // That is 7 + 12 + 33 = 52. The offsets hold while each hand has exactly one card; a longer
    // hand would shift them.
    constexpr int state = 7 + 12 + 3 * 11;  // after the header, the person and the others
    const int end = int(good.size());
    struct Case {
        int at, byte;
        const char* refusal;
    };
    // Numbers are stored lowest byte first: a 4 in the second byte of a card count of 1 gives 1 +
    // 4 * 256 = 1025. One byte can fail at different depths: at 16, 255 can't be read as a card,
    // while 2 can but breaks the deck.
    for (auto [at, byte, refusal] : {
             Case{0, 0, "Invalid signature: 4205488640 (expected: 4205488815"},
             {4, 2, "Unknown version: 2 (expected: 1"},
             {6, 11, "Invalid player count: 11"},
             {7, 2, "Invalid kind value: 2"},
             {7, 1, "The players don't fit the table"},
             {13, 4, "Invalid card count: 1025"},
             {16, 255, "Invalid null card value"},
             {16, 2, "The cards are not those of the deck"},
             {18, 15, "Invalid rank value: 15"},
             {state, 7, "Invalid game state: 7"},
             {state, 5, "The position doesn't fit the game state"},
             {state + 1, 2, "Invalid play direction: 2"},
             {state + 2, 12, "Invalid id value: 12"},
             {state + 2, 255, "The position doesn't fit the game state"},
             {state + 2, 1, "The events don't fit the game state"},
             {end - 5, 7, "Invalid suit value: 7"},
             {end - 4, 65, "Invalid eventCount: 65"},
             {end - 4, 1, "Unable to read beyond the end of the stream."},
         }) {
        Bytes bytes = good;
        bytes[at] = byte;
        EXPECT_EQ(ReadBack(bytes), refusal);
    }
}

}  // namespace
}  // namespace lumidor::card_party
