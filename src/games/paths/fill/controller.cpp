/*
 * Runs a round from the choice of a level to the closing chord. ChooseLevel fills state_.round,
 * ShowLevel puts that round on the grid, and DoLevelComplete starts the closing effects and
 * returns how many seconds they get. The round in state_ is what counts: the line is changed there
 * first, and the grid is then redrawn from it. DoAbSettingsInit has to run before anything that
 * asks variants(), which reads the settings.
 */
#include "games/paths/fill/controller.h"

#include "ui/smart_toast.h"

namespace lumidor::fill {
namespace {

// Played when no stored level can be read.
constexpr std::string_view spareLevel = "S.... ..#.. ..... .#... .....";

}  // namespace

// The note callback needs a round, but reads it only when a note is played, so the controller can
// be built without one.
FillController::FillController()
    : PathController({.game = "fill",
                      .logName = "Fill",
                      .howToDraw = "**DRAG** your finger to draw a line to fill the board!",
                      .whatHintsDo = "Need Help?\nTap the **HINT** button to be shown some correct moves!"}),
      notes_(object.Add("Notes").With<NoteQueue>(
          [this](int note) { PlayPianoSound(state_.NextPitch(note, CurrentLevel().NumEmpty())); }))
{}

FillController::Options FillController::DoAbSettingsInit()
{
    InitAbSettings(Variants::experiments);
    variants().Adjust();
    touchRules_ = variants().Touch();
    notes_.minTimeBetweenNotes = variants().MinTimeBetweenNotesAsSeconds();
    return {.hintEveryMaxAdd = variants().HintsComeMoreRarely()};
}

void FillController::CreateToasts()
{
    PathController::CreateToasts();
    notRemovingHintWhenRestartToast_ = CreateSmartToast(
        "notRemovingHintOnRestart",
        "Note - after restarting, any moves you received from a hint still remain on the board!", 8);
    notRemovingHintedMovesToast_ = CreateSmartToast(
        "notRemovingHintedMoves",
        "The moves you received from a hint can't be deleted, as they're guaranteed to be the correct moves!",
        9, {.yOffset = -150});
}

// --- levels -----------------------------------------------------------------------------------------

FillLevelLoader& FillController::LoadLevelLoader()
{
    // The loader is reused while the options stay equal. Otherwise emplace destroys the old one,
    // so don't hold on to a reference from an earlier call.
    auto options = variants().LoaderOptions();
    if (levelLoader_ && levelLoader_->options == options) return *levelLoader_;
    PrefixedLogWithTimer log("LoadLevelLoader");
    return levelLoader_.emplace(options);
}

void FillController::ChooseLevel()
{
    state_.PickMelody(variants().MelodyChoice(), Random::Current());
    PickColorSet();
    // Set before the guarded part, so that a failure in there still leaves a round that can be
    // played.
    state_.round = Round{FillLevel::Parse(spareLevel)};
    Guarded("Choosing a level", [this] {
        auto& loader = LoadLevelLoader();
        int level = paths::CycledLevel(Level(), loader.NumLevels(), variants().RepeatLast());
        state_.round = Round{loader.GetLevel(level, variants().Preferences())};
    });
}

void FillController::PickColorSet()
{
    // Taken before the loop overwrites the index. At level 0 it is -1, which no draw equals, so
    // the first draw stands. Later levels draw up to ten times to get a new colour, and the tenth
    // draw stays even if it is the old one.
    int toAvoid = Level() != 0 ? state_.colorSetIndex : -1;
    for (int draws = 0; draws < 10; ++draws) {
        state_.colorSetIndex = Random::Current().Int(0, int(std::size(colorSets)));
        if (state_.colorSetIndex != toAvoid) break;
    }
}

const ColorSet& FillController::CurrentColorSet() const
{
    // An index outside the array falls back to the first set.
    bool isValid = Enforce::InRange(state_.colorSetIndex, 0, std::size(colorSets));
    return colorSets[isValid ? state_.colorSetIndex : 0];
}

void FillController::ShowLevel()
{
    if (!Enforce::NotEqual(state_.melodyThisLevel, Melody::Random))
        state_.PickMelody(variants().MelodyChoice(), Random::Current());

    auto& round = CurrentRound();
    // LoadLevel empties the drawn line, so the round's own line, which a restored game may already
    // have, is drawn after it and the hinted moves flash last.
    grid->LoadLevel(round.level, CurrentColorSet());
    UpdateLine();
    ShowHintedMoves();
}

void FillController::ShowHintedMoves(int first)
{
    auto& round = CurrentRound();
    // hintedUpToMove is an index into the line and is included. It can lie past the line's end
    // while a hint is being given: with first = 4, a limit of 7 and 6 cells, only cells 4 and 5
    // flash.
    for (int i = first; i <= round.hintedUpToMove && i < std::ssize(round.line); ++i)
        grid->GetTile(round.line[i]).ShowWinEffect();
}

void FillController::ClearLines()
{
    auto& round = CurrentRound();
    // Asked before Restart, which changes the line that the condition looks at.
    if (round.HasHints() && !round.line.empty()) notRemovingHintWhenRestartToast_->OnConfusedInputEvent();
    round.Restart();
    UpdateLine();
}

std::string FillController::DescribeRound() const
{
    auto& round = CurrentRound();
    std::string text;
    for (auto [cell, x, y] : round.level) {
        text += Vec2i{x, y} == round.level.startSq ? 'S' : cell == CellState::Missing ? '#' : '.';
        if (x == round.level.width - 1) text += '\n';
    }
    return text + Format("line {0}\nhinted {1}, colours {2}, melody {3}",
                         round.line.empty() ? "none" : paths::NamesOf(round.line), round.hintedUpToMove,
                         state_.colorSetIndex, ShortName(state_.melodyThisLevel));
}

// --- a solved level ---------------------------------------------------------------------------------

float FillController::DoLevelComplete()
{
    StartRoutine(PlayChordRoutine());
    DoAfterDelay(0, [this] {
        PlayWinSound();
        grid->BulgeAllLinesAndDots(CurrentRound().line);
    });
    // Celebrate returns less than 1 second, so with the present constants 1.8 is the larger: 10
    // cells give 0.5 + 0.5 = 1.
    return std::max(1.8f, grid->Celebrate(CurrentRound().line) + 0.5f);
}

void FillController::PlayPianoSound(float pitch)
{
    PlayAudio(pianoSound, {.pitch = pitch, .volume = variants().Volume()});
}

Routine FillController::PlayChordRoutine()
{
    // Lets queued notes finish first, but for no more than 0.25 seconds; then the chord plays in
    // either case.
    co_await Until([this] { return notes_.IsEmpty(); }, 0.25);
    PlayChord();
}

void FillController::PlayChord()
{
    for (float pitch : state_.ChordPitches(GetCurrentNote())) PlayPianoSound(pitch);
}

}  // namespace lumidor::fill
