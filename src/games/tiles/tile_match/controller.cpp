/*
 * Takes one level from loading to its result. OnStart blocks input, loads the level and connects
 * the callbacks; Initialize then starts the routine that flies the tiles in and lifts the block.
 * From there the touch handler is fed with each frame, and the level reports back through two
 * events: cleared, which moves the player's number on, and finished, which ends the game or opens
 * the game over view. The developers' shortcuts go through the same two steps. Nearly everything
 * reads the loaded level, so LoadLevel has to come before it.
 */
#include "games/tiles/tile_match/controller.h"

#include "foundation/text/text_forms.h"
#include "gameframework/host/game_view.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/caption_text.h"
#include "games/tiles/tile_match/model/level_loader.h"
#include "games/tiles/tile_match/view/power_actions.h"
#include "models/debug_options.h"
#include "platform/draw/camera.h"

namespace lumidor::tile_match {
namespace {

constexpr int tilesFlyingIn = 1;  // a reason why the game takes no input

}  // namespace

void TapMatchController::OnStart()
{
    LevelControllerExt::OnStart();
    // Lifted at the end of PlayLevelCo.
    Block(tilesFlyingIn);
    gameView()->PlaceUIExitAtBottom();
    gameView()->PlaceUIScoreAtBottom();
    ShowBannerAd();
    GrantPowers();
    // A player who is still at 0 moves on before the number is used for the caption, the
    // statistics and loading.
    if (TapMatchUser::currentLevelNumberUncapped() == 0) TapMatchUser::IncreaseLevelNumber();
    // Kept apart from the user's number, which OnLevelCleared raises while the caption still has
    // to name the level just played. It is uncapped, though LoadLevel takes the capped one, so the
    // caption can count on past the last level.
    shownLevelNumber_ = TapMatchUser::currentLevelNumberUncapped();
    NoteLevelInStatistics();
    DebugOptions::CreateCategory("Tap Match").AddFromMethod([this] { FinishLevelFast(); });
    LoadLevel();
    UpdateScore();

    for (auto& view : powerViews) {
        // All powers appear together, from the level of the first power's lesson on.
        view->object.SetActive(levelView().level().number >= int(TutorialLevel::BackPower));
        view->UpdateState();
    }
    levelTouchHandler_.emplace(*stackController);
    stackController->TilesSolved.Add(*this, [this] { UpdateScore(); });
    tutorialsView->OnShowScore.Add(*this, [this](bool show) {
        showsScore_ = show;
        UpdateScore();
    });
    tutorialsView->OnBeforePlay();
}

// All that the difficulty changes: how many of the powers have a free use.
void TapMatchController::GrantPowers()
{
    // In the order of powerViews, and with an entry for each of them. On Medium the first two
    // powers have a free use and the third is set to zero; on Easy all three have one, on Hard
    // only the first. A stock above zero isn't topped up.
    constexpr Difficulty hardestWithFreeUse[] = {Difficulty::Hard, Difficulty::Medium, Difficulty::Easy};
    for (int i = 0; i < int(powerViews.size()); ++i) {
        auto& power = powerViews[i]->power;
        if (difficultySetting > hardestWithFreeUse[i])
            power.ResetToZero();
        else if (power.amount() == 0)
            power.Increase(1);
    }
}

void TapMatchController::LoadLevel()
{
    auto& loader = LevelLoader2::Instance();
    int number = TapMatchUser::currentLevelNumberCapped();
    auto& tileSetView = TileSetsView::GetTileSetView(loader.FindConfig(number));
    object.Find<Camera>()->background = tileSetView.background;
    // Kept after loading, because Reshuffle deals with it again.
    levelInitializer_.emplace(tileSetView.tileSet());
    levelView().Initialize(loader.LoadLevelOrNextBest(number, *levelInitializer_), tileSetView);
    // The callbacks belong to this level object, so they can be added only once the view has been
    // given its level.
    levelView().level().OnCleared.Add(*this, [this] { OnLevelCleared(); });
    levelView().level().OnFinished.Add(*this, [this] { OnLevelFinished(); });
}

// The levels are the same at every difficulty.
void TapMatchController::NoteLevelInStatistics()
{
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard})
        Statistics::NoteLevel(TapMatchUser::GAME_ID, difficulty, TapMatchUser::currentLevelNumberUncapped());
}

void TapMatchController::Initialize()
{
    LevelControllerExt::Initialize();
    StartRoutine(PlayLevelCo());
}

Routine TapMatchController::PlayLevelCo()
{
    ++levelView().level().levelProgress().startedCount;
    co_await levelView().AddTileViewsCo(true);
    co_await levelView().PlayCo();
    Unblock(tilesFlyingIn);
}

void TapMatchController::OnFrame()
{
    // The handler is called on blocked frames too and told of the block, rather than skipped.
    if (levelTouchHandler_) levelTouchHandler_->Process(!canTap() || levelView().inputBlocked());
}

bool TapMatchController::GameHasDoneSomething()
{
    // Without the initializer no level has been loaded yet, and there would be none to ask.
    return levelInitializer_ && levelView().level().HasBegun();
}

bool TapMatchController::Reshuffle()
{
    return ReshufflePowerController::PerformReshuffle(levelView(), *levelInitializer_);
}

void TapMatchController::UpdateScore()
{
    int tilesLeft = levelView().level().TilesLeft();
    scores().Set(Player::RED, tilesLeft);
    SetCaption({"Level {0}", shownLevelNumber_},
               showsScore_ ? CaptionText{"{0} tiles", tilesLeft} : CaptionText::Plain(""));
}

// The last tiles still fly.
void TapMatchController::OnLevelCleared()
{
    NoteWin();
    // A jump replaces the usual step: with a target of 40 the player's number becomes 40, not one
    // more than before. The exchange puts -1 back, so the target counts once.
    if (debugTargetLevel_ >= 1)
        TapMatchUser::ForceSetLevelNumber(std::exchange(debugTargetLevel_, -1));
    else
        TapMatchUser::IncreaseLevelNumber();
    // Comes after the change, so that the new number is noted.
    NoteLevelInStatistics();
}

void TapMatchController::OnLevelFinished()
{
    auto& level = levelView().level();
    level.levelProgress().LevelFinished(level);
    // A full stack doesn't end the game yet, as the player may still go on from the game over
    // view. Any other reason counts as a win.
    if (level.finishReason == tile_match::Level::FinishReason::StackIsFull) {
        // The exchange returns the old value, so the user is saved only at the first loss.
        if (TapMatchUser user; !std::exchange(user.hasEverLost, true)) user.Save();
        return gameOver->Open();
    }
    GameFinishedSingle(GameFinishedState::SINGLE_WIN, levelFinishDelay_);
}

void TapMatchController::FinishLevelFast()
{
    // The delay is dropped before the finish is triggered, since OnLevelFinished passes it on.
    // Clearing is called by hand because tiles may still be left on the board.
    levelFinishDelay_ = 0;
    OnLevelCleared();
    levelView().level().TriggerFinished(tile_match::Level::FinishReason::Success);
}

void TapMatchController::JumpToLevelFast(int levelToGo)
{
    // Must be set before finishing, which uses it up. Targets below 1 count as none and lead to
    // the next level.
    debugTargetLevel_ = levelToGo;
    FinishLevelFast();
}

std::string TapMatchController::DescribeState()
{
    if (!levelInitializer_) return "loading";
    auto& level = levelView().level();
    auto iconOf = [](Tile* tile) { return std::to_string(tile->iconNumber); };
    auto stockOf = [](auto& view) {
        return Format("{0} {1}", view->power.shortType(), view->power.amount());
    };
    return Format("level {0}, tiles {1}, {2}\nstack [{3}]\nfree {4}", shownLevelNumber_, level.TilesLeft(),
                  Join(powerViews, stockOf), Join(level.stack.tiles(), iconOf, " "),
                  Join(
                      level.accessibleTiles, [](Tile* tile) { return tile->ToString(); }, " "));
}

}  // namespace lumidor::tile_match
