// What belongs to a round and ends with it, the computer's thinking included; and whose turn it is.
#include "framework/tween/tween.h"
#include "gameframework/controller/ends_with_round.h"
#include "gameframework/controller/level_controller_state.h"
#include "gameframework/host/lumidor_game_view.h"
#include "platform/base/jobs.h"
#include "platform/draw/camera.h"

namespace lumidor {
namespace {

// Bit n of the blocking reasons stands for reason n, so this mask covers RestartPopupShowing and
// the reasons numbered above it.
constexpr std::uint64_t reasonsOfTheApp = ~std::uint64_t()
                                          << LevelControllerExt::CanTapIndex::RestartPopupShowing;

struct DropsJob {
    Jobs::Id id;
    ~DropsJob() { Jobs::Drop(id); }
};

}  // namespace

void LevelControllerExt::EndRound()
{
    for (auto* part : object.FindAll<Component>()) {
        // Host steps carry pending saves and the delayed victory screen, which have to outlast the
        // round.
        if (part == &HostSteps()) continue;
        part->StopAllRoutines();
        Jobs::DropOf(*part);
    }
    GameTween::CompleteBelow(object);
    for (auto* part : object.FindAll<EndsWithRound>()) part->OnRoundEnd();
    // Reason 0 and the app's reasons stay as they are. The shift binds before the &, so each pass
    // tests a single bit.
    for (int reason = 1; reason < CanTapIndex::RestartPopupShowing; ++reason)
        if (BlockingReasons() >> reason & 1) Unblock(reason);
}

bool LevelControllerExt::IsHeldByApp() const
{
    return BlockingReasons() & reasonsOfTheApp;
}

bool LevelControllerExt::IsBusy() const
{
    // A hold by the app hides a block of the game's own here, and before Initialize the answer is
    // false.
    return inited && !canTap() && !IsHeldByApp();
}

bool LevelControllerExt::IsAnswerDue() const
{
    return Host() && Host()->IsAnswerDue();
}

// --- turns ------------------------------------------------------------------------------------------

void LevelControllerExt::ShowTurn(Player player, float seconds)
{
    PaintBackground(player, seconds);
    if (gameView()) gameView()->ChangeTurn(player);
}

void LevelControllerExt::PaintBackground(Player player, float seconds)
{
    auto* camera = object.Find<Camera>();
    if (!camera) return;
    Tint color = PlayerMethods::GetBackgroundColor(player);
    // A fade still running would go on writing its own colour over this one.
    state_->backgroundFade.Cancel();
    if (seconds <= 0) {
        camera->background = color;
        return;
    }
    state_->backgroundFade = VespinTween::Value(*camera, camera->background, color, seconds)
                                 .SetOnUpdate([camera](const TweenValue& now) { camera->background = now; });
}

// --- the computer player ----------------------------------------------------------------------------

RoutineHandle LevelControllerExt::StartThinking(std::function<void(Random&)> search,
                                                std::function<void()> play, ThinkOptions options)
{
    StopThinking();
    // The search gets its own generator, seeded from the current one here, so its later draws
    // don't advance Random::Current.
    auto work = [search = std::move(search), random = Random(Random::Current().Bits())]() mutable {
        search(random);
    };
    return state_->thinking = StartRoutine(ThinkCo(std::move(work), std::move(play), options));
}

void LevelControllerExt::StopThinking()
{
    state_->thinking.Stop();
}

Routine LevelControllerExt::ThinkCo(std::function<void()> search, std::function<void()> play,
                                    ThinkOptions options)
{
    // Declared before job and so destroyed after it: the job is dropped while the flag its
    // callbacks write still exists.
    bool hasEnded = false;
    auto noteEnd = [&hasEnded] { hasEnded = true; };
    DropsJob job{Jobs::Run(*this, std::move(search), noteEnd, noteEnd)};
    // The job is handed over first, so search and wait overlap. With atLeast at 1, a search of 0.4
    // seconds plays after 1 second and one of 3 seconds after 3, unless the app holds the game.
    if (options.atLeast > 0) co_await Seconds(options.atLeast);
    co_await Until([this, &hasEnded] { return hasEnded && !IsHeldByApp(); });
    if (!gameWon() && !didShutdown_) play();
}

}  // namespace lumidor
