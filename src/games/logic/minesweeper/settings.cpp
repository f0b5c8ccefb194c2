/*
 * Maps a difficulty to one of four constant boards that live as long as the program, so a caller
 * may keep the reference. A difficulty without a board goes to Enforce::Fail, with the easy board
 * as the return value.
 */
#include "games/logic/minesweeper/settings.h"

#include "foundation/log/enforce.h"

namespace lumidor::minesweeper {

const Settings& GetSettings(Difficulty difficulty)
{
    static constexpr Settings easySettings{8, 9, 120, 8}, mediumSettings{9, 10, 108, 14},
        hardSettings{9, 10, 108, 19}, extraHardSettings{10, 15, 78, 19};
    switch (difficulty) {
        case Difficulty::Easy: return easySettings;
        case Difficulty::Medium: return mediumSettings;
        case Difficulty::Hard: return hardSettings;
        case Difficulty::Online: return extraHardSettings;
        case Difficulty::ExtraHard: break;
    }
    Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return easySettings;
}

}  // namespace lumidor::minesweeper
