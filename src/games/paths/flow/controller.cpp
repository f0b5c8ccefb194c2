/*
 * Takes a level from choice to completion. ChooseLevel puts a fresh Round into state_, ShowLevel
 * fits the touch rules and the grid to it, and from then on the round is changed first and the
 * grid redrawn from it. A hint follows the same order, with a short pause before the redraw.
 */
#include "games/paths/flow/controller.h"

#include "ui/smart_toast.h"

namespace lumidor::flow {
namespace {

// Played when no stored level can be read.
constexpr std::string_view spareLevel = "AaaaB CccAb EDcCb eddDB eeeeE";

}  // namespace

Flow::Flow()
    : PathController(
          {.game = "flow",
           .logName = "Flow",
           .howToDraw = "**DRAG** your finger to create a line to connect two dots of the same colour!",
           .whatHintsDo = "Need Help?\nTap the **HINT** button to be shown one correct line!"})
{}

Flow::Options Flow::DoAbSettingsInit()
{
    // Has to run before the first variants() call, which dereferences abSettings().
    InitAbSettings(Variants::experiments);
    variants().Adjust();
    return {.showRestartButton = variants().ShowRestartButton(),
            .greyRestartButton = variants().GreyRestartButton(),
            .showRestartToastOnStart = variants().ShowRestartToastOnStart(),
            .hintEveryMaxAdd = variants().HintsComeMoreRarely()};
}

void Flow::CreateToasts()
{
    PathController::CreateToasts();
    dotDifferentColorToast_ =
        CreateSmartToast("wrongColor", "Connect the two dots of the **SAME COLOUR**!", 6);
}

// --- levels -----------------------------------------------------------------------------------------

FlowLevelLoader& Flow::LoadLevelLoader()
{
    auto options = variants().LoaderOptions(reportedBadAbValue_);
    // The loader is reused while its options are the same. Otherwise emplace destroys the old one,
    // so don't hold on to a level reference from GetLevel across this call.
    if (levelLoader_ && levelLoader_->options == options) return *levelLoader_;
    PrefixedLogWithTimer log("LoadLevelLoader");
    return levelLoader_.emplace(options);
}

void Flow::SetDifficultyCurve(int curve)
{
    if (variants().SetDifficultyCurve(curve)) ResetProgress(false);
}

void Flow::ChooseLevel()
{
    // The spare is in place before the guarded block and is replaced only by that block's last
    // line, once the chosen level has passed IsSound. If the block ends early, the spare is
    // played.
    FlowLevel level = FlowLevel::Parse(spareLevel);
    Guarded("Choosing a level", [&] {
        auto& loader = LoadLevelLoader();
        auto& chosen =
            loader.GetLevel(variants().CycledLevel(Level(), loader.NumLevels()), variants().Preferences());
        if (Enforce::True(chosen.IsSound())) level = chosen;
    });
    // `level` is a copy by now, so shuffling leaves the loader's own level as it was.
    if (variants().ShufflesColors()) level.ShuffleColors(Random::Current());
    state_.round = Round{std::move(level)};
}

void Flow::ShowLevel()
{
    // The margin depends on the board's width, so the rules are set again for each level.
    touchRules_ = {variants().OverwriteMargin(CurrentLevel().width())};
    grid->LoadLevel(CurrentRound());
    // A restored round can hold joined lines already. They settle the advice toast without the
    // chord, the bulge or the haptic tap.
    for (auto& line : CurrentRound().lines) CheckForLineComplete(line.tiles, false);
}

// Hinted lines go too, and their hints are not given back.
void Flow::ClearLines()
{
    CurrentRound().lines.clear();
    grid->UpdateLines(CurrentRound());
}

std::string Flow::DescribeRound() const
{
    auto& round = CurrentRound();
    std::string text = round.level.Rows() + Format("lines {0}", round.lines.size());
    // Colour 0 is written as A, colour 1 as B, and so on.
    for (auto& [tiles, cameFromHint] : round.lines)
        text += Format("\n{0} {1}{2}", char('A' + round.ColourOf(tiles)), paths::NamesOf(tiles),
                       cameFromHint ? " hinted" : "");
    return text;
}

void Flow::OnReportIssueClick()
{
    PrefixedLog("OnReportIssueClick")
        .Info(Format("Flow feedback info: Level:{0}\n{1}", Level(), CurrentLevel().ToString()));
}

// --- hints, and a solved level ----------------------------------------------------------------------

void Flow::GiveHint(PowerUpUse::Consume onGaveHint)
{
    // A hint is counted and consumed only once it has been placed, so a failed try costs the
    // player nothing.
    if (!PlaceARandomHint()) return;
    ++state_.hintsUsed;
    onGaveHint();
}

bool Flow::PlaceARandomHint()
{
    Path hint = CurrentRound().ChooseHint(variants().Get(AbIndexes::HintChoice), Random::Current());
    if (hint.empty()) {
        PrefixedLog("PlaceARandomHint").Error("No candidates found to give a hint!?");
        return false;
    }
    CurrentRound().PlaceHint(hint);

    // The dots bulge first; then the line appears.
    CheckForLineComplete(hint);
    // For 0.1 s the round already holds the hinted line while the grid doesn't show it. The block
    // covers that gap, and OnLinesChanged waits until the line is drawn.
    Block(GivingHint);
    DoAfterDelay(0.1f, [this] {
        Unblock(GivingHint);
        grid->UpdateLines(CurrentRound(), true);
        OnLinesChanged();
    });
    return true;
}

float Flow::DoLevelComplete()
{
    // The wait lets the chord and bulge of the last line come before the win sound.
    DoAfterDelay(0.4f, [this] {
        PlayWinSound();
        grid->BulgeAllLinesAndDots(CurrentLevel());
    });
    return 2.2f;
}

}  // namespace lumidor::flow
