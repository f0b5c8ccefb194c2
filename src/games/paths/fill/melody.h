// The tune that a growing line plays: which one a level gets, and its pitches.
#pragma once
#include <span>
#include <vector>

#include "foundation/enum_names.h"

namespace lumidor {
class Random;
}

namespace lumidor::fill {

// The numbers are saved. `Random` means that none was chosen yet.
LUMIDOR_ENUM(Melody, ScaleAscending, ScaleAscendingAndDescending, TollerPreludeAlwaysForward, Pentatonic,
             Pentatonic2, Pentatonic3, Pentatonic4, NonPentatonic, Random);
const char* ShortName(Melody melody);  // for logs

struct MelodyRules {
    std::span<const Melody> melodies;  // to draw from
    int changesEvery = 1;              // levels
    bool avoidLastTwo = true;
    bool resetPos = false;  // the prelude starts anew at every level
};

// Saved with the level, so that a resumed game goes on with the same tune.
struct Tune {
    Melody melodyThisLevel = Melody::Random, prevMelody = Melody::Random;
    int melodyPosition = 0;  // the prelude's next note
    int levelsWithCurrentMelody = 0;

    void PickMelody(const MelodyRules& rules, Random& random);
    // For the line's cell of that index. The prelude moves on with every note, also when the line shrinks.
    float NextPitch(int note, int presentCells);
    std::vector<float> ChordPitches(int currentNote) const;
};

}  // namespace lumidor::fill
