/*
 * Runs a game from loading to loss, turning touches into chains, merges and refills. The board is
 * changed first and the view is then told what to show. Touches count only in WaitingInput;
 * SpawnBlocks is a coroutine that holds SpawningBlocks until the board has settled, then hands
 * over to input or to Lose. New, loaded and undone games all pass through GenerateGrid and then
 * SpawnBlocks. A merge is saved before its gaps are refilled, which works because resuming a board
 * refills it anyway.
 */
#include "games/numbers/merge_2248/controller.h"

#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "framework/haptic.h"
#include "framework/tween/anim_utils.h"
#include "gameframework/widgets/power_button.h"
#include "games/numbers/merge_2248/variants.h"
#include "games/numbers/shared/powers.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "models/minigame_settings.h"
#include "ui/sound_ascender.h"

namespace lumidor::merge_2248 {
namespace {

constexpr float touchRadius = 70;        // leaves room to pass diagonally between two tiles
constexpr float roomAboveButton = 1175;  // from the point about which the board grows; canvas pixels
constexpr float firstFillDelay = 0.3f, secondsAfterMerge = 0.5f, secondsBeforeSweep = 0.9f,
                secondsAfterSweep = 0.6f;
constexpr float secondsBeforeResult = 1.5f, longestWaitOfUndo = 3;
constexpr const char *pianoSound = "note_piano_c", *newHighSound = "record", *eliminationSound = "sweep";
constexpr int undoing = 2;  // a reason to block input

}  // namespace

void Z248Controller::OnStart()
{
    DisposableTimer timer("Z248Controller.Start()");
    LevelControllerExt::OnStart();
    // Comes before any board is made, since GetSettings reads these values.
    InitSettings();
    ConnectSequencer();
    ActivateRestartButton();
    gameState_.emplace("2248", difficultySetting, [](Difficulty) { return StateForDiff(); });
    // A finished, missing or damaged game ends up here as a new one.
    if (!LoadState()) StartNewGame(false);
    KeepSavedBy([this] { SaveState(); });
    // The first refill may already have found the loaded board stuck, and then there is nothing to
    // continue.
    if (board_.score > 0 && state_ != State::Lose) OnDidLoad();
    RegisterDebugOptions();
}

void Z248Controller::RegisterDebugOptions()
{
    DebugOptions::CreateCategory("Testing Settings");
    DebugOptions::CreateCategory("Actions").AddFromMethod([this] {
        // The factor applies to values, so every power rises by one. The tiles on screen don't
        // follow by themselves, hence the rebuild.
        board_.MultiplyAllBlocksBy(2);
        GenerateGrid();
    });
}

void Z248Controller::InitSettings()
{
    InitAbSettings(experiments);
    abSettings()->OverrideValue(ExtraHardCopy, MinigameSettings::Instance().Z248EnableXHardAbValue());
    abSettings()->ReduceRange(DoublingHint, 7, 10, AbSettings::UserSet::OnlyNewUsers);
    undoButton->object.SetActive(allowUndo.In(abSettings()->Values()));
}

Settings Z248Controller::GetSettings() const
{
    auto& values = abSettings()->Values();
    bool isExtraHard = difficultySetting == Difficulty::ExtraHard;
    Settings settings{.rows = SelectByDifficulty(7, 6, 5, 5),
                      .lowestProbInc = (isExtraHard ? lowestProbIncExtraHard : lowestProbInc).In(values),
                      .reRandomizeProbStart = reRandomizeProbStart.In(values),
                      .reRandomizeProb = reRandomizeProb.In(values),
                      .lateProgressionSpeed = lateProgressionSpeed.In(values)};
    // The first eight variants are all combinations of three choices.
    int variant = abSettings()->TryGetAbSetting(ExtraHardVariant).value_or(4);
    // Bit 0 picks the range, bit 1 the rows and bit 2 which of the two is halved. The default 4
    // gives range 8, 6 rows and halvesHigh; 3 gives range 7, 5 rows and halvesMinimum. From 8 on,
    // the settings above stand, with 5 rows.
    if (isExtraHard && variant < 8) {
        settings.range = variant & 1 ? 7 : 8;
        settings.rows = variant & 2 ? 5 : 6;
        settings.halvesHigh = variant & 4;
        settings.halvesMinimum = !settings.halvesHigh;
    }
    return settings;
}

// --- games ------------------------------------------------------------------------------------------

bool Z248Controller::LoadState()
{
    const StateForDiff saved = gameState_->CurState();
    // A fresh record counts as finished by default, so a difficulty that was never played also
    // leaves here.
    if (saved.gameIsFinished) return false;
    return Guarded("Loading the game", [&] {
        Board board = saved.ToBoard(GetSettings());
        // Has a guard of its own, so that a damaged undo is dropped while the game itself still
        // loads.
        if (saved.prev && !saved.prev->empty())
            Guarded("Loading the undo",
                    [&] { beforeLastMerge_ = FromJson<StateForDiff>(*saved.prev).ToBoard(GetSettings()); });
        // Set before Resume, which shows the number on the button. A record without the number
        // gets one undo, and a negative number counts as none.
        numUndosRemaining_ = std::max(0, saved.numUndosRemaining.value_or(1));
        Resume(board);
    });
}

void Z248Controller::SaveState()
{
    DisposableTimer timer("SaveState(2248) #STATE");
    auto& state = gameState_->CurState();
    // A lost game is stored as a default record, whose gameIsFinished is true, so LoadState will
    // refuse it.
    state = state_ == State::Lose ? StateForDiff{.numUndosRemaining = 1}
                                  : StateForDiff::Of(board_, numUndosRemaining_);
    // The inner record gets no prev of its own, so undo reaches back one merge and the save can't
    // grow with each move.
    if (beforeLastMerge_) state.prev = ToJson(StateForDiff::Of(*beforeLastMerge_, numUndosRemaining_));
    gameState_->SaveState();
}

void Z248Controller::StartNewGame(bool isRestart)
{
    board_ = Board(GetSettings());
    beforeLastMerge_.reset();
    numUndosRemaining_ = 1;
    GenerateGrid();
    StartRoutine(SpawnBlocks(0, isRestart));
}

// Serves both loading and undo. It leaves beforeLastMerge_ alone, as LoadState has filled it by
// now and DoUndoRoutine has emptied it.
void Z248Controller::Resume(const Board& board)
{
    board_ = board;
    GenerateGrid();
    StartRoutine(SpawnBlocks(0, false));
}

void Z248Controller::GenerateGrid()
{
    DisposableTimer timer("GenerateGrid()");
    blockSequencer->Reset();
    view->Show(board_);
    // Limits the growth so that the board's lower edge stays within 1175 of the room's point. With
    // 6 rows the board is 6 * 196 + 20 = 1196 high and centred 520 below that point, so its edge
    // is at 598 + 520 = 1118 and the limit is about 1.05. Needs the size that Show has just set.
    room->most = roomAboveButton / (view->object.Size().y / 2 - view->object.At().y);
    SetScore(board_.score);
    UpdateUndoButton();
}

// --- chains -----------------------------------------------------------------------------------------

void Z248Controller::ConnectSequencer()
{
    blockSequencer->getCenterPos = [this](Vec2i cell) { return view->WorldPlaceOf(cell); };
    blockSequencer->isTouching = [this](Vec2i cell, Vec2 world, float) { return IsTouching(cell, world); };
    blockSequencer->onSelected = [this](Vec2i cell) { OnSelected(cell); };
    blockSequencer->onDeselected = [this](Vec2i, bool isTouchEnd) {
        // When the touch ends, OnTouchEnded deals with the whole chain, so the single tiles play
        // no notes.
        if (!isTouchEnd) OnChainChanged();
    };
    blockSequencer->onTouchEnded = [this] { OnTouchEnded(); };
}

void Z248Controller::OnFrame()
{
    // Checked in every state. The record is switched before the restart, so that the new game is
    // saved under the new difficulty and the old one is kept.
    if (CheckForDifficultyChange()) {
        Log::Warning("Restarting, as difficulty was changed!");
        gameState_->UpdateDifficulty(difficultySetting);
        return DoRestart();
    }
    if (state_ != State::WaitingInput) return;
    if (canTap()) {
        blockSequencer->CheckTouches(board_.Tiles(), {.allowStartWithNonTouchDown = true});
        // The state is checked again because CheckTouches may just have ended a chain and begun a
        // refill.
        ShowInterstitialMaybe(state_ == State::WaitingInput && SelectedBlocks().empty());
    } else if (blockSequencer->InDrag()) {
        // Input was blocked in the middle of a drag, so the chain is dropped without a merge.
        blockSequencer->Reset();
        view->ShowChain(board_, {});
    }
}

bool Z248Controller::IsTouching(Vec2i cell, Vec2 world) const
{
    // Measured in the view's own space, so the room's growth doesn't matter. On a diagonal between
    // two tiles the finger passes the neighbours' centres at pitch / √2, about 119 for the narrow
    // pitch of 168, well outside the radius of 70.
    return Distance(view->object.ToLocal(world).xy(), view->PlaceOf(cell)) < touchRadius &&
           board_.CanJoin(SelectedBlocks(), cell);
}

void Z248Controller::OnSelected(Vec2i cell)
{
    AnimUtils::QuickBulge(view->At(cell).object, {.bulgeAmount = 1.25f});
    if (trulyLightHaptic.In(abSettings()->Values()))
        Haptic::TrulyLightFeedback();
    else
        Haptic::LightFeedback();
    OnChainChanged();
}

void Z248Controller::OnChainChanged()
{
    // The first tile plays step 0 and each further one the next step; taking a tile back plays the
    // lower note again.
    PlayNote(int(SelectedBlocks().size()) - 1);
    view->ShowChain(board_, SelectedBlocks());
    if (SelectedBlocks().size() > 1) dragToast_.OnCorrectEvent();
}

void Z248Controller::PlayNote(int step)
{
    PlayAudio(pianoSound, {.pitch = SoundAscender::GetPitch(step), .volume = 0.5f});
}

void Z248Controller::OnTouchEnded()
{
    // Refers to the sequencer's own list, so the sequencer must not be reset before ShowMerge has
    // read the chain.
    const Chain& chain = SelectedBlocks();
    view->ShowChain(board_, {});
    if (chain.size() < 2) return ConsiderDragHint();

    // Both this and the undo copy need the board as it was, since Merge changes the chain's cells.
    CheckToastMetrics(chain);
    NoteStateForUndo();
    board_.Merge(chain);
    view->ShowMerge(board_, chain);
    for (int step : {0, 2, 4}) PlayNote(step);
    DoAfterDelay(0.45f, Haptic::MediumFeedback);
    SetScore(board_.score);
    UpdateUndoButton();
    Save();
    StartRoutine(SpawnBlocks(secondsAfterMerge, false));
}

// Refills the board, and again whenever a new high has swept the smallest tiles away.
Routine Z248Controller::SpawnBlocks(float delay, bool isStart)
{
    state_ = State::SpawningBlocks;
    if (delay > 0) co_await Seconds{delay};
    for (;;) {
        // Only a new game starts with an empty board.
        float fillDelay = board_.Tiles().empty() ? firstFillDelay : 0;
        float seconds =
            view->ShowFalls(board_, board_.SpawnBlocksInternal(Random::Current(), isStart), fillDelay);
        // The board is already full in memory while the tiles still fall, so a loss is known at
        // once, and GameFinishedSingle gets a delay to let them land.
        if (board_.AreWeStuck()) {
            Lose();
            co_return;
        }
        Save();
        co_await Seconds{seconds};
        // CheckForNewHigh stands first so that a new high is always celebrated. The second test
        // catches a loaded board whose minimum had risen before its small tiles were swept.
        if (!CheckForNewHigh() && !board_.HasBlocksBelowMinimum()) break;
        co_await Seconds{secondsBeforeSweep};
        // The board forgets the tiles and returns their cells, which the view then clears; the
        // next round fills the gaps.
        view->Remove(board_.RemoveBlocksWithValue(), PowerTile::Effect::Elimination);
        PlayAudio(eliminationSound);
        co_await Seconds{secondsAfterSweep};
    }
    state_ = State::WaitingInput;
}

bool Z248Controller::CheckForNewHigh()
{
    // Read before the check, which may raise it.
    int minBefore = board_.minPower;
    auto high = board_.CheckForNewHigh();
    if (!high) return false;
    view->At(high->cell).Play(PowerTile::Effect::NewHigh);
    Haptic::MediumFeedback();
    PlayAudio(newHighSound, {}, 0.2f);
    DoAfterDelay(0.1f, [this] { view->UpdateHighestMarkings(board_); });
    if (high->raisedMinimum)
        Log::Info(Format("minBlockNumber increased! [newHigh:{0}, minBlockNum:{1}, prevMinBlockNum:{2}]",
                         ValueOf(board_.highestPower), ValueOf(board_.minPower), ValueOf(minBefore)));
    // A new high alone doesn't prompt a sweep: reaching 2048 leaves the minimum at 2, while 4096
    // raises it to 4.
    return high->raisedMinimum;
}

void Z248Controller::Lose()
{
    state_ = State::Lose;
    // An undo still waiting for the refill finds nothing to restore, and the finished record is
    // saved without prev.
    beforeLastMerge_.reset();
    UpdateUndoButton();
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, secondsBeforeResult);
}

// --- hints ------------------------------------------------------------------------------------------

void Z248Controller::ConsiderDragHint()
{
    auto variation = abSettings()->GetToastVariation(DragHint, dragToast_.NumShows());
    if (variation.applyHardLimit && dragToast_.NumShows() >= variation.hardLimit) return;
    dragToast_.OnConfusedInputEvent({.waitExtraNEventsBeforeConsider = variation.waitExtraNEvents});
}

// Players with high scores get hints later.
float Z248Controller::GetScoreInc() const
{
    // Up to 1000 points this is 0, at 10000 it is 1 and at 100000 it is 2. Just above 1000 the
    // logarithm is nearly 0, so 0.01 is the least.
    return board_.score <= 1000 ? 0 : std::max(float(std::log10(board_.score / 1000)), 0.01f);
}

void Z248Controller::CheckToastMetrics(const Chain& chain)
{
    float scoreInc = GetScoreInc();
    int diagonals = 0;
    for (int i = 1; i < std::ssize(chain); ++i)
        diagonals += chain[i].x != chain[i - 1].x && chain[i].y != chain[i - 1].y;
    numDiagonalConnectionsMadeThisSession_ += diagonals;
    if (diagonals > 0)
        canSwipeDiagonallyToast_.OnCorrectEvent();
    else
        canSwipeDiagonallyToast_.CallOnConfusedAfter(scoreInc + 3 * numDiagonalConnectionsMadeThisSession_ +
                                                     3);

    auto& toast = canDoubleNumberToast_;
    // Along a chain values stay equal or double, so a last tile that differs from the first proves
    // that the player has doubled.
    if (board_[chain.back()] != board_[chain.front()]) return toast.OnCorrectEvent();
    auto [base, maxShows] = doublingHint.In(abSettings()->Values());
    if (toast.NumShows() < maxShows)
        toast.CallOnConfusedAfter(scoreInc + base + base * toast.NumCorrectThisSession());
}

// --- undo -------------------------------------------------------------------------------------------

void Z248Controller::OnUndoButtonTapped()
{
    if (!canTap() || blockSequencer->InDrag() || !CanUndo()) return;
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp = [this](auto onGaveUndo) { StartRoutine(DoUndoRoutine(onGaveUndo)); },
                          .freeUses = &numUndosRemaining_});
}

Routine Z248Controller::DoUndoRoutine(PowerUpUse::Consume onGaveUndo)
{
    // Keeps a new chain from starting while the undo waits for the refill.
    Block(undoing);
    auto hasSettled = [this] { return state_ != State::SpawningBlocks; };
    co_await Until(hasSettled, longestWaitOfUndo);
    // Comes before the checks, so that input is free again whichever way the routine ends.
    Unblock(undoing);
    if (!hasSettled()) {
        Log::Warning("gameState still not waitingInput, rather SpawningBlocks after 3s, so aborting undo!");
        co_return;
    }
    if (!CanUndo()) co_return;  // the refill lost the game
    // Empties the copy before the board is rebuilt, so Resume already shows the button as inactive
    // and the same merge can't be undone twice.
    Resume(*std::exchange(beforeLastMerge_, {}));
    // Called only once the board is back, so an undo that gave up above costs nothing.
    onGaveUndo();
}

void Z248Controller::UpdateUndoButton()
{
    undoButton->SetNumber(numUndosRemaining_);
    undoButton->SetInactive(!CanUndo());
}

std::string Z248Controller::DescribeState()
{
    return Format("score {0}, free undos {1}\n{2}", board_.score, numUndosRemaining_, board_.ToString());
}

}  // namespace lumidor::merge_2248
