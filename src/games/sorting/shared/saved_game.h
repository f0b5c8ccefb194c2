// What ring sort and water sort keep for each difficulty: the player's progress and the level in play.
//
// It is stored as JSON; the level, the piles and the moves are packed into `stateBase64`.
#pragma once
#include "foundation/difficulty.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/binary_stream.h"
#include "foundation/time/date_time.h"
#include "gameframework/widgets/powerup_count_handler.h"
#include "games/sorting/shared/behaviour.h"
#include "games/sorting/shared/pile.h"

namespace lumidor::sorting {

// How free hints come.
struct Settings {
    int startNumHints = 2;
    int extraHintEveryInitial = 4, extraHintEveryMax = 6;  // levels
};
const Settings& GetSettings(Difficulty difficulty);

// What both kinds of level have.
struct LevelBase {
    std::uint16_t id = 0;  // its place in the store
    Bytes vals;            // for each bottle a block of slots from the top down: 0 empty, else colour + 1
    float difficulty = 0;
    Half percentSolvable;      // the share of random games that solve it; 0 where unknown
    int solutionMinDepth = 0;  // moves + 1; 0 where unknown
    int bestFirstMoveFrom = 0, bestFirstMoveTo = 0;
};

// The opening position: the level's bottles in reverse, so that the empty ones come last, and the locked one.
Board OpeningBoard(const Bytes& vals, int numPerSlot, int numPerBottle);

struct Progress {
    int level = 0;  // how many are solved
    PowerupCountHandler hints;
    // Of the level in play.
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int hintsUsed = 0, numMoves = 0, numUndos = 0, numUndoAlls = 0;
    int unlockedLockedBottle = 0;  // slots of the extra pile
    int hintedUpToMove = 0;        // hints before this move are paid for
    std::string stateBase64;
    DateTime time;  // of the last save

    std::vector<Move> moves;
    Board board;                                    // empty until a level is loaded or laid out
    std::optional<std::uint16_t> levelIdToRestart;  // set where only the level's id could be read

    explicit Progress(const Settings& settings = {})
        : hints(settings.startNumHints, settings.extraHintEveryInitial)
    {}

    bool AlreadyHintedPastThisPoint() const { return int(moves.size()) < hintedUpToMove; }
    void ResetCounters();  // for a new level
    // Counts a solved level; true when it earns a hint.
    bool GoNextLevel(const HintGifts& gifts, const Settings& settings);
};

// --- the parts of the packed text. Reading throws std::runtime_error where it is damaged ---------------

void CheckCounters(const Progress& progress);  // those that are kept even when the packed text is damaged

void WriteLevelHead(Base64Writer& writer, const LevelBase& level);
void ReadLevelHead(Base64Reader& reader, LevelBase& level);
void WriteVals(Base64Writer& writer, const Bytes& vals);
Bytes ReadVals(Base64Reader& reader);

void WritePosition(Base64Writer& writer, const Progress& progress);
// Sets board and moves, if undoing the moves leads back to the colours of `opening`.
void ReadPosition(Base64Reader& reader, const Board& opening, Progress& progress);

}  // namespace lumidor::sorting
