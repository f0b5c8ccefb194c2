/*
 * Starts or resumes a game, passes taps to the table and stores progress. Initialize reads the
 * saved checkpoint and hands it to the game controller, whose events then lead back here to save,
 * to note the place and to finish. The save is deleted when a game ends or restarts, so neither
 * can be resumed. reportCheckpoint_ is kept apart from the save and serves the error reports.
 */
#include "games/cards/card_party/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "framework/tween/tween.h"
#include "games/cards/card_party/core/error_sink.h"
#include "games/cards/card_party/variants.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "platform/input/pointer.h"
#include "platform/input/touch.h"
#include "platform/store/preferences.h"

namespace lumidor::card_party {
namespace {

int PlaceOfThePerson(const CpGame& game)
{
    // The person is the player with index 0. If no rank is found and the check lets the call go
    // on, first place is the answer.
    auto place = game.FindCurrentRank(CpPlayerId::FromIndex(0));
    Enforce::True(place.has_value());
    return place.value_or(1);
}

}  // namespace

void CardPartyOfflineController::OnCreate()
{
    LevelControllerExt::OnCreate();
    // The hook is global and holds this, so OnTeardown has to put the plain logger back before the
    // controller goes away.
    CardParty::ReportError = [this](std::string_view message) { ReportError(message); };
}

void CardPartyOfflineController::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings();
    // The variant is looked up whenever an AI is made, so an override from SetAbAiConfig counts
    // for those made after it.
    gameController_.CreateAi = [this](Difficulty difficulty) { return CreateAbConfiguredAi(difficulty); };
    gameController_.GameOver.Add(*this, [this](GameOverArgs args) { OnGameComplete(args); });
    gameController_.CheckPointReached.Add(*this, [this] { OnCheckPointReached(); });
    gameController_.Progressed.Add(*this, [this] { OnProgress(); });
    DebugOptions::CreateCategory("Card Party Debug");
    ActivateRestartButton();
}

void CardPartyOfflineController::OnTeardown()
{
    LevelControllerExt::OnTeardown();
    CardParty::ReportError = Log::Error;
}

void CardPartyOfflineController::Initialize()
{
    PrefixedLogWithTimer log("CardPartyOfflineController.Initialize()", {.logTimeTakenAsInfo = true});
    LevelControllerExt::Initialize();
    // Has to be asked before LoadCheckPoint, which deletes the old key.
    bool isUnderOldKey = Preferences::Current().Has(OldSaveKey);
    reportCheckpoint_ = LoadCheckPoint();
    log.Info(Format("Was check point loaded? {0}", reportCheckpoint_.has_value()));
    if (!reportCheckpoint_) {
        gameController_.Play(difficultySetting);
    } else if (gameController_.Play(difficultySetting, *reportCheckpoint_)) {
        // Marking the game as changed lets the callback below store it under the new key even if
        // the person does nothing.
        gameController_.HasSomethingHappened |= isUnderOldKey;  // it isn't stored anywhere now
        OnDidLoad();
    } else {
        // A checkpoint that Play turned down would only mislead later error reports.
        reportCheckpoint_.reset();
    }
    KeepSavedBy([this] {
        // An untouched new game is not written.
        if (gameController_.HasSomethingHappened) SaveCheckPoint();
    });
}

void CardPartyOfflineController::OnFrame()
{
    gameController_.HasFocus = canTap();
    auto* touch = Input::Find(0);
    // Only the moment a finger goes down counts, and not when it lands on a widget, which would
    // otherwise pass the tap on to the table.
    if (canTap() && touch && touch->phase == TouchPhase::Began && !Pointer::IsOverWidget(touch->position))
        gameController_.UserClick(touch->position);
}

void CardPartyOfflineController::Restart()
{
    // Deleted first, so that the old game can't come back if the app closes before the new one is
    // saved.
    SaveCheckPoint(std::nullopt);
    gameController_.Play(difficultySetting);
}

void CardPartyOfflineController::GameIsAboutToExit()
{
    // Both routines and tweens are stopped, as either could still act on the table during the
    // exit.
    gameController_.StopAllRoutines();
    GameTween::CancelBelow(object);
}

// The place counts with the last card, which the table shows only after all before it.
void CardPartyOfflineController::OnProgress()
{
    auto& game = *gameController_.Game();
    // The game's state may already be over while the table is still showing earlier moves, so the
    // place is noted here and not in OnGameComplete.
    if (game.State() == CpGameState::GameOver) NotePosition(PlaceOfThePerson(game));
    Save();
}

void CardPartyOfflineController::OnGameComplete(const GameOverArgs& args)
{
    GameFinishedInPosition(PlaceOfThePerson(args.Game), 0);
    // A finished game must not be resumed at the next start.
    SaveCheckPoint(std::nullopt);
}

std::string CardPartyOfflineController::DescribeState()
{
    auto* game = gameController_.Game();
    if (!game) return "no game yet";
    std::string text = game->ToString();
    // These events are listed because the game's own text is ahead of what the table has shown.
    for (auto& event : gameController_.EventLog()) text += "\nWaiting: " + event.ToString();
    return text;
}

void CardPartyOfflineController::ReportError(std::string_view message) const
{
    Log::Error(Format("{0}; version: {1}; difficulty: {2}; checkPoint: {3}", message, Version,
                      difficultySetting, reportCheckpoint_ ? reportCheckpoint_->ToBase64String() : ""));
}

// --- the A/B variant ----------------------------------------------------------------------------------

void CardPartyOfflineController::InitAbSettings()
{
    LevelControllerExt::InitAbSettings(experiments);
    DebugOptions::CreateCategory("CardParty ABSettings");
}

CardPartyAbAiConfig CardPartyOfflineController::AbAiConfig() const
{
    return aiConfig.In(abSettings()->Values());
}

void CardPartyOfflineController::SetAbAiConfig(CardPartyAbAiConfig config)
{
    // A value out of range leaves the settings as they are.
    if (Enforce::InRange(int(config), 0, aiConfig.Count()))
        abSettings()->OverrideValue(AbAiConfigIndex, int(config));
}

// --- the saved game -----------------------------------------------------------------------------------

std::string CardPartyOfflineController::SaveKey() const
{
    return Format("CardParty.Save.{0}", difficultySetting);
}

std::optional<BinaryCheckPoint> CardPartyOfflineController::LoadCheckPoint()
{
    PrefixedLogWithTimer log("CardPartyOfflineController.LoadCheckPoint()");
    auto& store = Preferences::Current();
    // The old key wins over the one for this difficulty, so the old save goes to whichever
    // difficulty is opened first.
    std::string key = store.Has(OldSaveKey) ? OldSaveKey : SaveKey();
    if (!store.Has(key)) return {};
    std::string text = store.GetText(key);
    // Deleted before decoding, so an unreadable old save is tried only once. From here until the
    // next save the game exists only in memory.
    if (key == OldSaveKey) store.Delete(key);
    try {
        return BinaryCheckPoint::FromBase64String(text);
    } catch (const std::invalid_argument&) {
        // Text that can't be decoded is logged and treated like no save, which makes Initialize
        // start a new game.
        Log::Exception();
        return {};
    }
}

void CardPartyOfflineController::SaveCheckPoint()
{
    PrefixedLogWithTimer log("CardPartyOfflineController.SaveCheckpoint()");
    SaveCheckPoint(gameController_.CreateCheckPoint());
}

void CardPartyOfflineController::SaveCheckPoint(const std::optional<BinaryCheckPoint>& checkPoint)
{
    // No checkpoint means that the entry for this difficulty is removed.
    auto& store = Preferences::Current();
    if (checkPoint)
        store.SetText(SaveKey(), checkPoint->ToBase64String());
    else
        store.Delete(SaveKey());
    store.FlushSoon();
}

}  // namespace lumidor::card_party
