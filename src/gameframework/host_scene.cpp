// What the host shows around a game.
#include "framework/button.h"
#include "gameframework/confirmation_popup_view.h"
#include "gameframework/lumidor_game_view.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"
#include "ui/toast_hint.h"

namespace lumidor {
namespace {

// A button is 104 wide and the next one starts 120 further on, which leaves a gap of 16 between
// neighbours.
constexpr float buttonRadius = 52, buttonEdge = 96, buttonLine = 120;  // from the side and the top
constexpr float nextButton = 120;

template<class T = WButton>
T& AddRoundButton(SceneObject& bar, const char* name, const char* icon, const Place& place,
                  std::function<void()> onTap = {})
{
    // The size in the given place is overwritten with a square of 104, so callers choose only
    // position, anchor and whether the button starts active.
    Place disc = place;
    disc.size = Vec2{2, 2} * buttonRadius;
    auto& button = bar.Add(name, disc);
    button.With<Shape>(Palette::card, buttonRadius, 8.f);
    button.Add("Icon", {.size = {60, 60}}).With<Image>(icon, Palette::ink);
    // An empty onTap is fine for a button that gets its action later, as Pause and Statistics do
    // through ShowButton. T lets the close button be of another type than the rest.
    return button.With<T>(std::move(onTap));
}

void AddTopBar(LumidorGameView& host, SceneObject& bar)
{
    auto& ui = host.ui;
    // Slots count leftwards from the right edge: slot 0 lies at x = -96, slot 1 at -96 - 120 =
    // -216. They start inactive, so a game sees only the buttons it has activated.
    auto right = [](int i) {
        return Place{.at = {-buttonEdge - nextButton * float(i), -buttonLine},
                     .anchor = Anchors::TopRight,
                     .active = false};
    };
    ui.closeButton = AddRoundButton<Bottone>(bar, "Close", "back",
                                             {.at = {buttonEdge, -buttonLine}, .anchor = Anchors::TopLeft},
                                             [&host] { host.OnCloseButtonTapped(); });
    // Both restart buttons lie in slot 0. SetRestartButtonGreyed shows one and hides the other, so
    // they never need room side by side.
    ui.restartButton =
        AddRoundButton(bar, "Restart", "restart", right(0), [&host] { host.OnRestartButtonTapped(); });
    ui.inactiveRestartButton = AddRoundButton(bar, "RestartInactive", "restart", right(0),
                                              [&host] { host.OnInactiveRestartButtonTapped(); });
    ui.inactiveRestartButton->object.With<Group>(0.4f);
    // Pause and Statistics share slot 1, so a game should have only one of them active at a time.
    ui.pauseButton = AddRoundButton(bar, "Pause", "pause", right(1));
    ui.statisticsButton = AddRoundButton(bar, "Statistics", "statistics", right(1));
}

}  // namespace

LumidorGameView& LumidorGameView::Build(SceneObject& scene)
{
    auto& view = scene.Add("HostView");
    auto& host = view.With<LumidorGameView>();
    // Everything is hung under the component's own object, so the component has to be on it before
    // the scene can be built.
    host.BuildScene();
    return host;
}

void LumidorGameView::BuildScene()
{
    // The whole host starts hidden. What lies below keeps its own active flag, and shows only once
    // the container is active as well.
    auto& container = object.Add("Container", {.active = false});
    ui.container = container;
    auto& canvas = container.With<Canvas>();
    canvas.layer = SortingLayer::Popups;
    canvas.order = -1;  // below the popups of the app
    ui.uiCanvas = canvas;

    // Only the top bar keeps to the safe area. The toast and the popups hang directly under the
    // container, so a popup that fills its parent covers the full container.
    auto& safe = container.Add("SafeArea", {.anchor = Anchors::Fill});
    safe.With<SafeArea>();
    ui.topBar = safe.Add("TopBar", {.anchor = Anchors::Fill});
    AddTopBar(*this, *ui.topBar);
    ui.toastHint = AddToastHint(container);
    // Needs the close button that AddTopBar has just made, so this can't move above that call.
    ui.toastHint->closeButton = ui.closeButton->object;

    // Builds a hidden popup whose two answers call methods of this host. The lambdas keep a bare
    // this, so a popup must not outlive the host.
    auto question = [&](const char* name, const ConfirmationPopupView::Texts& texts, auto yes, auto no) {
        auto& popup = container.Add(name, {.anchor = Anchors::Fill, .active = false});
        return Ref(popup.With<ConfirmationPopupView>(
            texts, [this, yes] { (this->*yes)(); }, [this, no] { (this->*no)(); }));
    };
    using Host = LumidorGameView;
    // These texts are what the popup starts with; OnRestartButtonTapped adjusts them to the game
    // before each showing.
    ui.restartPopup = question("RestartPopup",
                               {.icon = "restart",
                                .title = "Restart the game?",
                                .yes = "Restart",
                                .no = "Cancel",
                                .tint = Palette::azure},
                               &Host::OnRestartYes, &Host::OnRestartNo);
    // Here No is the answer that gives something up: it starts a new game, while Yes keeps the
    // saved one. OnBackKey relies on this.
    ui.resumePopup = question("ResumePopup",
                              {.icon = "play",
                               .title = "Continue the previous game?",
                               .yes = "Continue",
                               .no = "New game",
                               .tint = Palette::leaf},
                              &Host::OnResumeYes, &Host::OnResumeNo);
    ui.confirmClosePopup = question(
        "ConfirmClosePopup",
        {.icon = "home", .title = "Leave the game?", .yes = "Leave", .no = "Cancel", .tint = Palette::coral},
        &Host::OnConfirmCloseYes, &Host::OnConfirmCloseNo);
    // The result is a question too, with Play again as Yes and Home as No. It has no title here
    // because ShowPlainResult sets one each time.
    ui.plainResult =
        question("Result", {.icon = "trophy", .yes = "Play again", .no = "Home", .tint = Palette::leaf},
                 &Host::OnVictoryPlayAgainPressed, &Host::OnVictoryHomePressed);
}

}  // namespace lumidor
