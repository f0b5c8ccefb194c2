/*
 * Runs the fruit game around the pile: touches become drops, merges become score and sounds, and
 * the state is saved as it changes. Frames handle input, physics steps move the pile and end the
 * game when it is overfull, and late frames keep the view clear of a banner. These paths share a
 * few flags, such as physicsDisabled_ and sweeping_, which Restart clears together. OnStart has to
 * build the pile before it draws the jar from the pile's settings or reads a save into it.
 */
#include "games/arcade/fruit_merge/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "games/arcade/fruit_merge/jar.h"
#include "games/arcade/fruit_merge/jar_view.h"
#include "games/arcade/fruit_merge/variants.h"
#include "models/ab_settings.h"
#include "platform/draw/screen.h"
#include "platform/scene/time.h"
#include "ui/toast_hint.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::fruit_merge {

void WatermelonGame::OnStart()
{
    DisposableTimer timer("Watermelon.OnStart()");
    LevelControllerExt::OnStart();
    ToastHint::waitBeforeSetNotShowing = 1.2f;  // so that the tap that closes a hint drops no fruit
    CreateToasts();
    ActivateRestartButton();
    pile->Build(DoAbSettingsInit());
    pile->onMerge = [this](const Merge& merge) { OnMerge(merge); };
    DrawJar(*scenery, jar::width, jar::bottomY, pile->settings.OutOfBoundsTopY());
    DrawPreviewPlate(*scenery, pile->settings.numPreviewFruits);
    DrawEvolutionBar(*scenery);

    // The difficulty is part of the key, so each has its own saved game. What persistentInfo_
    // holds, such as the sweeps left, is not reset by Restart and carries over to the next game.
    bool resumed = KeepSaved({
        .key = Format("watermelon_{0}", difficultySetting),
        .write = [this] { return SerializeState(); },
        .read = [this](auto& text) { DeserializeState(text); },
        .extra = &persistentInfo_,
    });
    // A save may hold a count below zero; the rest of the game can count on 0 or more.
    persistentInfo_.numSweepsRemaining = std::max(0, persistentInfo_.numSweepsRemaining);
    if (!resumed) return Restart();
    UpdateButtons();
    // A resumed game with moves in it stands still until OnResumeYes sets the physics going; one
    // without moves has nothing to wait for.
    physicsDisabled_ = pile->numMoves > 0;
    if (physicsDisabled_) OnDidLoad();
}

Settings WatermelonGame::DoAbSettingsInit()
{
    InitAbSettings(Variants::experiments);
    // The range has to be narrowed before the values are read below, or the settings would still
    // come from the wider one.
    abSettings()->ReduceRange(AbIndexes::Celebrations, 1, 4, AbSettings::UserSet::AllUsersWithValueSet);
    return Variants{abSettings()->Values()}.ApplyAbSettings(difficultySetting);
}

void WatermelonGame::SetDoSecondaryMergeEffect(int variant)
{
    // The pile's settings were worked out once in OnStart, so a change has to go both to the A/B
    // value and to the running pile.
    abSettings()->OverrideValue(AbIndexes::SecondaryMergeEffect, variant);
    pile->settings.doSecondaryMergeEffect = variant > 0;
}

void WatermelonGame::Restart()
{
    physicsDisabled_ = justDropped_ = doingUndo_ = sweeping_ = awaitingBuyTokens_ = false;
    extra_ = {};
    numWatermelonsCreated_ = 0;
    // Without this an undo could lead back into the game before.
    fullHistory_.clear();
    timeSoFarOnThisGame_.Reset();
    // A finger still down from the last game must not drop a fruit into the new one.
    dragManager_.EndAnyDrag();
    dropper->InitNewGame();
    SetScore(0);
    boardFull->FadeOut();
    watermelonCreated->FadeOut();
    UpdateButtons();
    sweepSuggestToast_->OnLevelStartForStuckConsideration();
}

void WatermelonGame::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    physicsDisabled_ = false;
}

// --- room for a banner ------------------------------------------------------------------------------

void WatermelonGame::OnLateFrame()
{
    // The banner's share of the screen depends on the screen's size, so a new size needs a new
    // layout even at the same height.
    if (bannerHeight_ > 0 && Screen::Size() != adjustedForScreen_) AdjustForBanner(bannerHeight_, true);
}

void WatermelonGame::AdjustForBanner(float height, bool gameScalerChanged)
{
    if (height == bannerHeight_ && !gameScalerChanged) return;
    PrefixedLog(Format("Watermelon.AdjustForBanner({0}) #BANNER", height)).Debug([&] {
        return Format("was {0}", bannerHeight_);
    });
    bannerHeight_ = height;
    adjustedForScreen_ = Screen::Size();
    // Each layout starts from the unshifted view, because DoAdjustments measures its free space
    // there; otherwise shifts would add up. A height of 0 stops here, with the view back to
    // normal.
    MoveThingsUpBy(0, jar::cameraSize);
    if (height > 0) DoAdjustments(height);
}

// Free space above and below is used first; then the camera draws back.
void WatermelonGame::DoAdjustments(float height)
{
    constexpr float minSpaceAtTop = 1, minSpaceAtBottom = 0.25f;
    float half = mainCamera->ShownSize(), share = height / Screen::Size().y, needed = 2 * half * share;
    float top = std::max(
        0.f, CloseButtonWorldPosBottomY() - jar::previewY - jar::previewPlateHeight / 2 - minSpaceAtTop);
    float bottom = std::max(0.f, jar::evolutionBarY - jar::evolutionBarHeight / 2 + half - minSpaceAtBottom);
    // Say half is 10 and the banner takes a tenth of the screen: needed is 2. With 1 free at the
    // top and 0.5 at the bottom, used is 1.5, extra is 0.5 * 1.13 / 2, about 0.28, and shift is
    // 0.28 + 1 = 1.28.
    float used = std::min(top + bottom, needed);
    float extra = (needed - used) * (share * 1.3f + 1) / 2;
    // Only the top's part of the used space needs a shift, as the bottom's already lies where the
    // banner goes. The check on used avoids dividing 0 by 0 when nothing is free.
    float shift = extra + (used > 0 ? used * top / (top + bottom) : 0);
    PrefixedLog(Format("Watermelon.DoAdjustments({0}) #BANNER", height)).Debug([&] {
        return Format("shift {0}, extra {1}", shift, extra);
    });
    MoveThingsUpBy(shift, jar::cameraSize * (half + extra) / half);
}

// The view moves rather than the jar, which the physics would notice.
void WatermelonGame::MoveThingsUpBy(float off, float cameraSize)
{
    mainCamera->size = cameraSize;
    // Lowering the camera makes everything appear higher. The canvases are fitted after that, and
    // the buttons come last, so that they end up level with the preview in the new view.
    mainCamera->object.SetAt({0, -off, mainCamera->object.At().z});
    Canvas::FitAll();
    for (auto& button : {undoButton, sweepButton})
        button->object.SetPosition({button->object.Position().x, jar::previewY, button->object.Position().z});
}

// --- aiming and dropping ----------------------------------------------------------------------------

void WatermelonGame::OnFrame()
{
    // Ending the drag here keeps a finger that was held down meanwhile from dropping a fruit once
    // input is allowed again.
    if (!CanTakeInput() || ToastIsShowing()) return dragManager_.EndAnyDrag();
    dragManager_.CheckForTouch2([this](const Touch& touch) { return Aim(touch); }, true);
    SuggestSweep();
}

// Follows one touch and drops the fruit when it lifts; false means that the touch is not taken.
// The jar's bounds count only for starting a drag, so a finger may then wander off sideways, but
// not up past the close button's lower edge.
bool WatermelonGame::Aim(const Touch& touch)
{
    if (touch.phase == TouchPhase::Canceled ||
        TouchExtensions::IsOver(touch, undoButton, sweepButton, reportIssueButton))
        return false;
    Vec2 at = mainCamera->ScreenToWorld(touch.position).xy();
    if (at.y > CloseButtonWorldPosBottomY()) return false;
    if (!dragManager_.AlreadyDragging() && !CanStartDrag(touch, at)) return false;
    dropper->SetDropFruitPos(at.x);
    if (touch.IsOver()) DropFruit(at.x);
    return true;
}

bool WatermelonGame::CanStartDrag(const Touch& touch, Vec2 at) const
{
    // A finger that lands up to 1.5 outside the jar is taken to mean it. One that slides in from
    // elsewhere has to come within 0.5 first.
    float margin = touch.phase == TouchPhase::Began ? 1.5f : 0.5f;
    return at.x >= jar::minX - margin && at.x <= jar::maxX + margin &&
           at.y >= mainCamera->Shown().min.y + 0.5f;
}

void WatermelonGame::DropFruit(float touchXPos)
{
    // The history takes the state before the drop, which is what an undo goes back to; the save at
    // the end then holds both.
    AddToHistory(touchXPos);
    dropper->DropFruit(touchXPos);
    justDropped_ = true;
    DoAfterDelay(pile->settings.minTimeBetweenMoves, [this] { justDropped_ = false; });
    PlayAudio("drop", {.volume = 0.7f});
    PlayAudio("new_fruit", {.volume = 0.7f}, 0.25f);
    sweepSuggestToast_->OnCorrectInputForStuckConsideration();
    Save();
}

// --- what the pile does -----------------------------------------------------------------------------

void WatermelonGame::OnPhysicsStep()
{
    // The pile has to be held on every step, not just once, for as long as the game is stopped.
    if (physicsDisabled_ || IsHeldByApp()) return pile->StandStill();
    pile->Step(sweeping_ || awaitingBuyTokens_ || doingUndo_);
    if (pile->IsOverfull()) return EndGame();
    SaveMotion();
}

// Once a second, until the save holds the pile exactly as it has come to lie.
void WatermelonGame::SaveMotion()
{
    // Adds up the physics steps until a second is full.
    if ((timeSinceMotionCheck_ += Time::physicsStep) < 1) return;
    timeSinceMotionCheck_ = 0;
    auto motion = pile->Motion();
    // The exchange keeps the new motion and gives back the last one. While the pile moves they
    // differ and the game is saved; once two in a row are equal, nothing more is written.
    if (motion != std::exchange(savedMotion_, motion)) Save();
}

void WatermelonGame::OnMerge(const Merge& merge)
{
    // The pile keeps the true score, and the shown one catches up by the difference: from 120 to
    // 130 adds 10.
    IncreaseScore(double(pile->score - GetScore()));
    PlayAudio("fruit_merge");
    if (merge.isNewHigh) PlayAudio("new_high", {}, 0.12f);
    // A merge may leave no new fruit, so made is checked before its index is read.
    if (!merge.made || merge.made->index != watermelon) return;
    // This has to come before the count goes up, because the first watermelon is recognised by a
    // count of 0.
    ConsiderCelebration();
    ++numWatermelonsCreated_;
}

void WatermelonGame::ConsiderCelebration()
{
    Celebration when = pile->settings.celebration;
    bool isWanted = when == Celebration::EveryWatermelon ||
                    (when == Celebration::FirstWatermelon && numWatermelonsCreated_ == 0);
    // The new watermelon may itself be among these, so one is allowed; a second on the board means
    // no celebration. There is also none within 20 seconds of the last.
    auto onBoard = std::ranges::count(pile->allBalls, watermelon, [](auto& fruit) { return fruit->index; });
    if (!isWanted || onBoard > 1 || timeSinceCelebration_.IsStartedAndTimeSinceLessThan(20)) return;
    timeSinceCelebration_.Reset();
    DoAfterDelay(0.7f, [this] {
        watermelonCreated->PopUp(Palette::leaf, 1.4f);
        watermelonCreated->FadeOut(1.3f);
    });
}

void WatermelonGame::EndGame()
{
    Log::Info("#END_CHECK - game over!");
    // From now on OnPhysicsStep returns early, so an overfull pile does not end the game again on
    // the next step.
    physicsDisabled_ = true;
    pile->StandStill();
    boardFull->PopUp(Palette::coralGround.light, 1.4f);
    Haptic::HeavyFeedback();
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, 3);
}

// --- saving and telling -----------------------------------------------------------------------------

std::string WatermelonGame::SerializeState()
{
    if (!dropper) return lastSerialized_;  // the scene is being torn down
    DisposableTimer timer("Watermelon.SerializeState()");
    extra_.timeSoFarOnThisGame = float(timeSoFarOnThisGame_.Seconds());
    SaveStateInf saved{.mainState = SerializeStateCore(dropper->Capture()),
                       .extraState = SerializeStateExtra(extra_),
                       .numWatermelonsCreated = numWatermelonsCreated_};
    // Only the last two states are saved, so a resumed game can be undone by two moves at most.
    if (fullHistory_.size() >= 1) saved.prevState = fullHistory_.end()[-1];
    if (fullHistory_.size() >= 2) saved.prevPrevState = fullHistory_.end()[-2];
    return lastSerialized_ = ToJson(saved);
}

void WatermelonGame::DeserializeState(const std::string& text)
{
    auto saved = FromJson<SaveStateInf>(text);
    // The parsing comes before the running game is changed, so a save that fails to parse leaves
    // that game as it was.
    Position position = DeserializeStateCore(saved.mainState);
    std::deque<StateInf> history;
    // The older state goes in first, so the newest ends up at the back, where SerializeState looks
    // for it. A save from early in a game may lack one or both.
    for (auto& earlier : {saved.prevPrevState, saved.prevState}) {
        if (!earlier) continue;
        DeserializeStateCore(earlier->state);  // damage shows now, rather than in a paid undo
        history.push_back(*earlier);
    }
    extra_ = DeserializeStateExtra(saved.extraState);
    fullHistory_ = std::move(history);
    numWatermelonsCreated_ = saved.numWatermelonsCreated;
    timeSoFarOnThisGame_.SetSeconds(extra_.timeSoFarOnThisGame);
    dropper->Restore(position);
    pile->HoldIfAsleep();
    // The score is set rather than raised, and only after Restore has given the pile its saved
    // one.
    SetScore(pile->score);
}

void WatermelonGame::OnReportIssueButtonClick()
{
    std::string fruits;
    for (auto& fruit : pile->allBalls) fruits += "\n  " + fruit->ToString();
    PrefixedLog log("OnReportIssueButtonClick()");
    log.Info("allBalls:" + fruits);
    log.Info(Format("abSettings: {0}", *abSettings()));
    log.Info("state: " + SerializeState());
}

void WatermelonGame::FillTrackingInf(Json& inf)
{
    // The tracking can be asked for while there is no pile; the number of moves is then left out.
    if (pile) inf.Set("num_moves", pile->numMoves);
    inf.Set("num_undos", extra_.numUndos);
    inf.Set("num_hints_used", extra_.numSweeps);
    inf.Set("play_time_total", float(timeSoFarOnThisGame_.Seconds()));
}

// Needs the scene to be standing, as it captures the position from dropper. The fruit in hand
// comes first after "coming", then the previews in order, then a line for each fruit in the jar
// with its place to two decimals.
std::string WatermelonGame::DescribeState()
{
    Position position = dropper->Capture();
    std::string text =
        Format("score {0}, moves {1}, fruits {2}, undos {3}, sweeps {4}\ncoming {5}", pile->score,
               pile->numMoves, pile->allBalls.size(), extra_.numUndosRemaining,
               persistentInfo_.numSweepsRemaining, kinds[position.currentFruit.state.index].name);
    for (auto& fruit : position.nextPreviewFruits) text += Format(" {0}", kinds[fruit.state.index].name);
    for (auto& fruit : position.allBalls)
        text += Format("\n{0} at {1:F2} {2:F2}", kinds[fruit.state.index].name, fruit.pos.x, fruit.pos.y);
    return text;
}

}  // namespace lumidor::fruit_merge
