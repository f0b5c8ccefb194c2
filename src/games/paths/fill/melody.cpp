/*
 * Decides which melody a level gets and turns positions on the line into pitches. PickMelody has
 * to run before the first NextPitch of a new game, since a Tune starts as Random, which has no
 * notes. Most melodies depend only on the note's index, but the prelude keeps its own position,
 * which NextPitch advances and ChordPitches leaves alone.
 */
#include "games/paths/fill/melody.h"

#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "foundation/text/format.h"
#include "ui/sound_ascender.h"

namespace lumidor::fill {
namespace {

constexpr Melody toller = Melody::TollerPreludeAlwaysForward, one = Melody::Pentatonic,
                 three = Melody::Pentatonic3, four = Melody::Pentatonic4, non = Melody::NonPentatonic;

// A long scale starts lower, so that its end is still pleasant.
float LoweringFor(int presentCells)
{
    return presentCells < 30 ? 1 : presentCells <= 36 ? 0.9f : presentCells <= 43 ? 0.8f : 0.7f;
}

}  // namespace

const char* ShortName(Melody melody)
{
    // Must follow the order of the enum. A number outside it, even a negative one, gives "?".
    constexpr const char* names[] = {"scaleAsc", "scaleAscDesc", "toller",  "pent", "pent2",
                                     "pent3",    "pent4",        "nonPent", "rand"};
    return std::size_t(melody) < std::size(names) ? names[int(melody)] : "?";
}

void Tune::PickMelody(const MelodyRules& rules, Random& random)
{
    Melody old = melodyThisLevel;
    auto isFresh = [&] {
        return melodyThisLevel != old && !(rules.avoidLastTwo && melodyThisLevel == prevMelody);
    };
    // With changesEvery at 3, a new melody starts at count 0, stays for two more calls and is
    // redrawn at the next. ScaleAscending and Random are redrawn at once.
    if (levelsWithCurrentMelody + 1 >= rules.changesEvery || old == Melody::ScaleAscending ||
        old == Melody::Random) {
        // The limit ends the search when nothing is fresh, as with two melodies that were both
        // just played; the last draw then stands, even if it repeats.
        int maxDraws = rules.melodies.size() < 2 ? 1 : 41;
        for (int i = 0; i < maxDraws && !isFresh(); ++i)
            melodyThisLevel = GetRandomElement(rules.melodies, random);
    }
    if (old != toller || melodyThisLevel != toller || rules.resetPos) melodyPosition = 0;
    if (melodyThisLevel == old) {
        ++levelsWithCurrentMelody;
    } else {
        levelsWithCurrentMelody = 0;
        prevMelody = old;
    }
}

float Tune::NextPitch(int note, int presentCells)
{
    if (melodyThisLevel == Melody::ScaleAscending)
        return SoundAscender::GetPitch(note) * LoweringFor(presentCells);
    if (melodyThisLevel == Melody::ScaleAscendingAndDescending)
        return SoundAscender::GetPitchWithReversal(note);
    if (melodyThisLevel == toller) return SoundAscender::GetTollerPitch(melodyPosition++);
    // The five melodies from Pentatonic to NonPentatonic must stay adjacent in the enum: their
    // distance from the first, 0 to 4, selects the variant.
    if (melodyThisLevel >= one && melodyThisLevel <= non)
        return SoundAscender::GetPentatonicPitch(note, int(melodyThisLevel) - int(one));
    Log::Error(Format("Unexpected melody:{0}", melodyThisLevel));
    return SoundAscender::GetPentatonicPitch(note, 2);
}

std::vector<float> Tune::ChordPitches(int currentNote) const
{
    std::vector<float> pitches;
    if (melodyThisLevel >= one && melodyThisLevel <= four) {
        pitches.push_back(melodyThisLevel >= three ? 0.5f : 0.74913824f);
        // The chord changes every four notes: note 10 rounds down to 8 and gives 10, 11, 12 and
        // 13.
        for (int step : {2, 3, 4, 5})
            pitches.push_back(SoundAscender::GetPentatonicPitch(currentNote / 4 * 4 + step, 1));
    } else if (melodyThisLevel == toller) {
        for (int step : {0, 2, 3, 4})
            pitches.push_back(SoundAscender::GetTollerPitch(currentNote / 8 * 8 + step));
    } else {
        // The same chord at any note, for the two scales and also for NonPentatonic.
        for (int step : {0, 2, 4}) pitches.push_back(SoundAscender::GetPitch(step) * 1.1224555f);
    }
    return pitches;
}

}  // namespace lumidor::fill
