// A dart's way: into the hand, two taps to aim it, and the throw. And the detail view, which interrupts it.
#include "framework/transition.h"
#include "games/party/darts/controller.h"
#include "games/party/darts/sounds.h"
#include "platform/draw/image.h"
#include "platform/input/double_click.h"

namespace lumidor::darts {
namespace {

constexpr int maxDartsOnBoard = 2;  // with the one in hand
// In seconds.
constexpr float cameraReturn = 0.5f, dartArrival = 0.5f;
constexpr float doubleTapGuard = 0.1f, delayAfterLock = 0.15f, windUp = 0.2f;

// Starts at 0, reaches 7 halfway and is back at 0 at the end, so it leaves the landing point
// unchanged.
Curve VerticalThrowCurve()
{
    return Curve::Through({{0, 0}, {0.5f, 7}, {1, 0}});
}

}  // namespace

// --- a new dart -------------------------------------------------------------------------------------

void ControllerDarts::SetupNewDart()
{
    camera->SetCameraFOV(aimingFov, cameraReturn, Ease::Smooth);
    sight->horizontalSlider->ResetSlider();
    sight->verticalSlider->ResetSlider();
    // Makes room for the dart that ReadyDart will add. The first two darts of a game hide nothing;
    // the third finds two here and removes the older.
    if (int(darts_.size()) >= maxDartsOnBoard) HideOldestDart();
    // The steps are chained: the camera arrives, ReadyDart brings the dart in, and StartAiming
    // follows when that is done. If the camera is in place already, ReadyDart runs within this
    // call.
    camera->MoveCamera(
        throwerPosition, cameraReturn, 0, [this] { ReadyDart(); }, Ease::Smooth);
}

void ControllerDarts::HideOldestDart()
{
    // The deque must not be empty; both callers check its size first.
    darts_.front()->Hide();
    darts_.pop_front();
    dartShadow->SetActive(false);
}

void ControllerDarts::ReadyDart()
{
    // Clearing firstPlayer_ also tells Initialize that the game is under way.
    if (!std::exchange(firstPlayer_, false)) PlayAudio(DartsSounds::PlayerTurnStarts);
    Vec3 hand = (IsBotsTurn() ? botDartSpawnPoint : dartSpawnPoint)->Position();
    // The dart comes from the camera's own depth, at the hand's x and y.
    Vec3 belowCamera{hand.x, hand.y, throwerPosition.z};
    currentDart_ = object.Build("Dart", dartTemplate, {.at = belowCamera}).Get<Dart>();
    currentDart_->SetColor(PlayerMethods::GetColor(currentPlayer_));
    darts_.push_back(currentDart_);
    sight->aimHelper->SetActive(true);
    botsTurnText->SetActive(IsBotsTurn());

    // This curve runs from 1 to 0, so the dart ends where the tween starts.
    GameTween::Move(*currentDart_, belowCamera, dartArrival)
        .SetFrom(hand)
        .SetCurve(CurvaAnimazione::LogaritmicaInversa());
    After(dartArrival, [this] { StartAiming(); });
}

void ControllerDarts::StartAiming()
{
    StopAllRoutines();
    for (auto& slider : {sight->horizontalSlider, sight->verticalSlider})
        slider->SetSpeed(IsBotsTurn() ? botsSlidersSpeed : slidersSpeed);
    sight->Show(currentPlayer_);
    sight->horizontalSlider->StartMoving();
    Unblock(noDartIsReady);
    touchArea->AttivaInterazione();
    HighlightPlays();
    // The bot starts after the horizontal slider, whose direction it will read.
    if (IsBotsTurn())
        bot->Play(round_.Rest(currentPlayer_));
    else
        Appear(*zoomInButton);
}

void ControllerDarts::HighlightPlays()
{
    target->HighlightPlays(round_.Rest(currentPlayer_));
}

// --- aiming -----------------------------------------------------------------------------------------

void ControllerDarts::OnFrame()
{
    // currentDart_ is empty from the throw until the next dart is built, so a flying dart keeps
    // its own course.
    if (currentDart_) currentDart_->TurnTowards(target->GetTargetPoint(sight->Aim()));
}

void ControllerDarts::OnInputDirection()
{
    // The area is off for 0.1 seconds after a tap, so that a quick double tap does not lock both
    // sliders.
    touchArea->DisattivaInterazione();
    DoAfterDelay(doubleTapGuard, [this] { touchArea->AttivaInterazione(); });
    // Touches do nothing in the bot's turn; its own taps go straight to the overload below.
    if (!IsBotsTurn()) OnInputDirection(currentPlayer_);
}

void ControllerDarts::OnInputDirection(Player player)
{
    // The bot is let through even when canTap() is false. The first accepted tap locks x and the
    // second y; further ones do nothing until ThrowDart clears both.
    if ((!canTap() && !IsBotsTurn()) || zoomedIn_ || !currentDart_ || player != currentPlayer_) return;
    if (!x_)
        LockHorizontal();
    else if (!y_)
        LockVertical();
}

float ControllerDarts::Lock(DartsSlider& slider)
{
    PlayAudio(DartsSounds::ReticleLockIn);
    slider.StopMoving();
    slider.PlayPressEffect();
    return slider.Value();
}

void ControllerDarts::LockHorizontal()
{
    x_ = Lock(*sight->horizontalSlider);
    // The detail view may open during this pause. The vertical slider then stays off, and closing
    // the view starts it.
    After(delayAfterLock, [this] {
        sight->horizontalSlider->SetEnabled(false);
        sight->verticalSlider->SetDirection(-1);
        RunNextSlider(!zoomedIn_);
    });
}

void ControllerDarts::LockVertical()
{
    // From here on y_ keeps the detail view shut and RunNextSlider idle.
    y_ = Lock(*sight->verticalSlider);
    After(delayAfterLock, [this] {
        sight->verticalSlider->SetEnabled(false);
        // This change starts 0.15 seconds after the tap and ends at 0.3, before the throw at 0.35
        // begins its own.
        camera->SetCameraFOV(preThrowFOV, delayAfterLock, CurvaAnimazione::Logaritmica());
    });
    After(delayAfterLock + windUp, [this] {
        sight->HideSliders();
        ThrowDart();
    });
}

// The one that is still to be locked, if any.
void ControllerDarts::RunNextSlider(bool run)
{
    if (y_) return;
    auto& slider = x_ ? *sight->verticalSlider : *sight->horizontalSlider;
    slider.SetEnabled(run);
    if (run)
        slider.StartMoving();
    else
        slider.StopMoving();
}

void ControllerDarts::ThrowDart()
{
    // Both values must be locked. The aim is copied into the callback, since x_ and y_ are cleared
    // below, well before the dart lands.
    Vec2 aim{*x_, *y_};
    Vec3 landing = target->GetTargetPoint(aim);
    currentDart_->ThrowAnimation(landing, VerticalThrowCurve());
    camera->FollowThrow(landing, [this, aim] { OnDartLanded(aim); });
    PlayAudio(DartsSounds::DartLaunch, {.volume = 0.7f});
    PlayAudio(DartsSounds::DartTravel);

    // The dart is no longer in hand, but darts_ still holds it, so it stays on the board until it
    // is the oldest and has to go.
    currentDart_ = {};
    x_ = y_ = std::nullopt;
    // Counted at the throw, so OnDartLanded already finds this dart included.
    ++dartsThrownCount_;
    sight->aimHelper->SetActive(false);
    botsTurnText->SetActive(false);
    target->StopHighlights();
    Disappear(*zoomInButton);
    dartShadow->SetPosition(landing);
    dartShadow->SetActive(true);
}

// --- the detail view --------------------------------------------------------------------------------

void ControllerDarts::ZoomButtonClicked()
{
    EndDoubleClick();  // it would change nothing
    if (zoomedIn_)
        ZoomOutButtonClicked();
    else
        ZoomInButtonClicked();
}

// Once both sliders are locked the dart is as good as thrown, so the view is never open at a throw.
void ControllerDarts::ZoomInButtonClicked()
{
    if (!canTap() || IsBotsTurn() || !currentDart_ || y_) return;
    SetZoomedIn(true);
    // Stops whichever slider is due; an x that is already locked is kept for when the view closes.
    RunNextSlider(false);
}

bool ControllerDarts::ZoomOutButtonClicked()
{
    // False tells OnBackKey that there was no view to close. ChangePlayer relies on this being
    // harmless when nothing is open.
    if (!zoomedIn_ || IsBotsTurn()) return false;
    SetZoomedIn(false);
    RunNextSlider(true);
    HighlightPlays();
    return true;
}

void ControllerDarts::SetZoomedIn(bool zoomedIn)
{
    // Changes the flag and the looks but leaves the sliders to the callers, so Restart can close
    // the view without setting one in motion.
    zoomedIn_ = zoomedIn;
    target->ShowDetails(zoomedIn);
    sight->aimHelper->SetActive(!zoomedIn);
    zoomInButton->object.Find<Image>()->picture = zoomedIn ? "cross" : "search";
}

}  // namespace lumidor::darts
