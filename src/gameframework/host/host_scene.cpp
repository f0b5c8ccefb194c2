// What the host shows around a game.
#include "framework/button.h"
#include "gameframework/host/confirmation_popup_view.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/results/game_over.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/results/two_player_result.h"
#include "gameframework/widgets/game_level.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/language_select.h"
#include "gameframework/widgets/rests_while.h"
#include "gameframework/widgets/turn.h"
#include "models/popups/popup_card.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/widgets/layout.h"
#include "ui/localized_text.h"
#include "ui/toast_hint.h"

namespace lumidor {
namespace {

// Builds the scene around a game in code and keeps references to its parts in ui, through which
// the host's other methods show, fill and hide them. Build() attaches the host to the scene, and
// BuildScene() then adds the top bar, turn signs, toast, results and questions in turn. That order
// matters, because later steps use parts made by earlier ones. Most parts start inactive and wait
// for a game to need them. Buttons call back into the host through lambdas that capture it, so it
// has to outlive them.
constexpr Vec2 buttonSize{104, 104};
constexpr float buttonEdge = 96, buttonLine = 120;  // of its middle, from the side and the top
constexpr float secondsToHoldExit = 1;

// Most widgets build themselves below an object that fills their parent.
template<class T, class... Args>
Ref<T> AddScreen(SceneObject& parent, const std::string& name, bool active, Args&&... args)
{
    // The arguments after the active flag are forwarded to T's constructor. The Ref returned
    // belongs to the widget, not to the object that holds it.
    return parent.Add(name, {.anchor = Anchors::Fill, .active = active}).With<T>(std::forward<Args>(args)...);
}

}  // namespace

LumidorGameView& LumidorGameView::Build(SceneObject& scene)
{
    // The host is attached first, since BuildScene() adds everything below the host's own object.
    auto& host = scene.Add("HostView").With<LumidorGameView>();
    host.BuildScene();
    return host;
}

void LumidorGameView::BuildScene()
{
    // Inactive at first, so nothing built below it shows until the host activates the container.
    auto& container = object.Add("Container", {.active = false});
    ui.container = container;
    auto& canvas = container.With<Canvas>();
    canvas.layer = SortingLayer::Popups;
    canvas.order = -1;  // below the popups of the app
    ui.uiCanvas = canvas;

    // The top bar and the turn signs stay within the safe area. Toast, results and questions are
    // added to the container itself, so a result can fill the whole screen.
    auto& safe = container.Add("SafeArea", {.anchor = Anchors::Fill});
    safe.With<SafeArea>();
    BuildTopBar(safe);
    // Needs the bar to be built already: it looks up the difficulty label inside the score against
    // the bot.
    BuildTurns(safe);
    ui.toastHint = AddToastHint(container);
    // Also relies on BuildTopBar(), which creates the close button.
    ui.toastHint->closeButton = ui.closeButton->object;
    BuildResults(container);
    BuildQuestions(container);
}

void LumidorGameView::BuildTopBar(SceneObject& safe)
{
    auto& bar = safe.Add("TopBar", {.anchor = Anchors::Fill});
    ui.topBar = bar;
    ui.gameLevel = AddScreen<GameLevel>(bar, "Level", false);
    ui.gameScore = AddScreen<GameScoreSinglePlayer>(bar, "Score", false);
    ui.gameScorePvE = AddScreen<GameScorePvE>(bar, "ScorePvE", false);
    ui.closeButton = AddRoundButton<Bottone>(
        bar, "Close", "back",
        {.at = {buttonEdge, -buttonLine}, .size = buttonSize, .anchor = Anchors::TopLeft},
        [this] { OnCloseButtonTapped(); });
    // It shrinks to a point where it can't be used, but scripts still see that nothing covers it.
    constexpr Vec3 pressed{0.94f, 0.94f, 1}, unusable{0.001f, 0.001f, 1}, rest{1, 1, 1};
    ui.closeButton->elements = {
        {.sceneObject = ui.closeButton->object, .scale = {{pressed, unusable, rest}}}};
    // Those that a game uses stand side by side, and stay when two people play.
    auto& tools = safe.Add("Tools", {.at = {buttonSize.x / 2 - buttonEdge, -buttonLine},
                                     .size = {0, buttonSize.y},
                                     .anchor = Anchors::TopRight,
                                     .pivot = {1, 0.5f}});
    // The row hangs by its right edge, 104 / 2 - 96 = -44 from the side. The outermost button's
    // middle is then 96 from the side, mirroring the close button on the left.
    tools.With<Row>(16).fits = true;
    // Shared by the tool buttons: full size but inactive, until ShowButton() or another method
    // turns one on for the game.
    constexpr Place unused{.size = buttonSize, .active = false};
    ui.pauseButton = AddRoundButton(tools, "Pause", "pause", unused);
    ui.statisticsButton = AddRoundButton(tools, "Statistics", "statistics", unused);
    ui.languageSelect = tools.Add("Language", unused).With<LanguageSelect>();
    ui.restartButton =
        AddRoundButton(tools, "Restart", "restart", unused, [this] { OnRestartButtonTapped(); });
    // Passed as a function and not as a value, so that the button can follow the game's state as
    // it changes.
    ui.restartButton->object.With<RestsWhile>([this] { return !TakesRestart(); });
    // A second button with the same icon that looks disabled but still takes taps, so the host can
    // respond to them in a handler of its own.
    ui.inactiveRestartButton = AddRoundButton(tools, "RestartInactive", "restart", unused,
                                              [this] { OnInactiveRestartButtonTapped(); });
    ui.inactiveRestartButton->object.Find<Image>()->alpha = RestsWhile::pale;

    // Two people lean on the table: an accidental touch must not end their game.
    ui.gameScorePvP = AddScreen<GameScorePvP>(safe, "ScorePvP", false);
    // A short tap goes to OnExitButtonTappedNotHeld(), which closes only if the menu's setting
    // accepts repeated taps. Holding for a second goes to the same method as the ordinary close
    // button.
    auto& exit = AddRoundButton(*ui.gameScorePvP->exitObj, "Exit", "back", {.size = buttonSize},
                                [this] { OnExitButtonTappedNotHeld(); });
    exit.longPressThreshold = secondsToHoldExit;
    exit.callback.onLongPress.AddPersistentListener([this] { OnCloseButtonTapped(); });
}

void LumidorGameView::BuildTurns(SceneObject& safe)
{
    auto add = [&](const char* name, const Turn::Look& look) {
        return AddScreen<Turn>(safe, name, false, look);
    };
    ui.turnRed = add("TurnRed", {"Your turn!", Player::RED});
    ui.turnBlue = add("TurnBlue", {"Blue's turn", Player::BLUE});
    // Found by its object name, so renaming that child of the score widget would break the lookup.
    // The small turn signs below all receive it.
    Ref<SceneObject> difficulty = ui.gameScorePvE->object.FindObject("Difficulty");
    ui.turnRedSmall = add("TurnRedSmall", {"Your turn!", Player::RED, true, difficulty});
    ui.turnBlueSmall = add("TurnBlueSmall", {"Blue's turn", Player::BLUE, true, difficulty});
    // The bot plays blue, so ChangeTurn() shows this sign in place of either blue one when playing
    // against it.
    ui.turnBot = add("TurnBot", {"Bot's turn", Player::BLUE, true, difficulty});
}

void LumidorGameView::BuildResults(SceneObject& container)
{
    // One set of callbacks serves every two-player result screen, so all of them end in the same
    // three methods.
    ResultButtons buttons{.playAgain = [this] { OnVictoryPlayAgainPressed(); },
                          .home = [this] { OnVictoryHomePressed(); },
                          .statistics = [this] { OnVictoryStatisticsPressed(); }};
    // Builds a complete set of five screens. The suffix keeps the object names of the two sets
    // apart, such as "Victory" and "VictoryOld".
    auto addScreens = [&](const std::string& suffix) {
        using Kind = DefeatOrDraw::Kind;
        // The order must match the members of VictoryScreens. Defeat and Draw have the same type,
        // as do the red and blue victories, so swapping two would compile and show the wrong
        // result.
        return VictoryScreens{
            AddScreen<lumidor::Victory>(container, "Victory" + suffix, false, buttons),
            AddScreen<DefeatOrDraw>(container, "Defeat" + suffix, false, Kind::Defeat, buttons),
            AddScreen<DefeatOrDraw>(container, "Draw" + suffix, false, Kind::Draw, buttons),
            AddScreen<FriendVictory>(container, "VictoryRed" + suffix, false, Player::RED, buttons),
            AddScreen<FriendVictory>(container, "VictoryBlue" + suffix, false, Player::BLUE, buttons)};
    };
    ui.victoryScreensWithButtons = addScreens("");
    // PrepareScreenFor() chooses between the sets by useVictoryScreensWithButtons. This set
    // appears with its buttons hidden, and the host ends the game by itself.
    ui.victoryScreensOld = addScreens("Old");
    // The three kinds are separate objects, so the words set for a failed or a solved game stay on
    // their own screen. GameOverCo() picks one.
    ui.gameOverSuccess = AddScreen<GameOver>(container, "GameOverSuccess", false, GameOver::Kind::Success);
    ui.gameOverFail = AddScreen<GameOver>(container, "GameOverFail", false, GameOver::Kind::Fail);
    ui.gameOverWithScore =
        AddScreen<GameOver>(container, "GameOverWithScore", false, GameOver::Kind::WithScore);
    // Covers the whole container against touches while active. HideResults() switches it off
    // again.
    auto& guard = container.Add("LifeGuard", {.anchor = Anchors::Fill, .active = false});
    guard.With<TouchBlocker>();
    ui.lifeGuard = guard;
    ui.gameOverExtraLife = AddScreen<GameOverExtraLife>(container, "ExtraLife", false);
}

void LumidorGameView::BuildQuestions(SceneObject& container)
{
    // The answers come as pointers to methods. They are copied into the lambdas, as this helper's
    // parameters are gone by the time a button is pressed.
    auto add = [&](const char* name, const ConfirmationPopupView::Texts& texts, auto yes, auto no) {
        return AddScreen<ConfirmationPopupView>(
            container, name, false, texts, [this, yes] { (this->*yes)(); }, [this, no] { (this->*no)(); });
    };
    using Host = LumidorGameView;
    ui.restartPopup = add("RestartPopup",
                          {.icon = "restart",
                           .title = "Restart the game?",
                           .yes = "Restart",
                           .no = "Cancel",
                           .tint = Palette::azure},
                          &Host::OnRestartYes, &Host::OnRestartNo);
    // Here "no" is the answer that gives up progress, unlike in the other two questions. That is
    // why OnBackKey() answers this one with yes and the others with no.
    ui.resumePopup = add("ResumePopup",
                         {.icon = "play",
                          .title = "Continue the previous game?",
                          .yes = "Continue",
                          .no = "Restart",
                          .tint = Palette::leaf},
                         &Host::OnResumeYes, &Host::OnResumeNo);
    ui.confirmClosePopup = add(
        "ConfirmClosePopup",
        {.icon = "home", .title = "Leave the game?", .yes = "Leave", .no = "Cancel", .tint = Palette::coral},
        &Host::OnConfirmCloseYes, &Host::OnConfirmCloseNo);

    // A notice without buttons: the player can't dismiss it, so the host has to hide it.
    auto& adBreak = container.Add("AdBreak", {.size = {700, 140}, .active = false});
    adBreak.With<Shape>(Palette::card, 70, 10);
    // With anchors that fill the card, the size is relative to it: 80 less than 700 leaves the
    // text 620 wide.
    adBreak.Add("Text", {.size = {-80, 0}, .anchor = Anchors::Fill})
        .With<LocalizedRichText>("A short break…", TextStyle{.size = 52, .weight = Weight::Bold});
    ui.adBreakPopup = adBreak;

    // The blocker fills the screen, so a touch during the pause doesn't reach the game below.
    auto& pause = container.Add("Paused", {.anchor = Anchors::Fill, .active = false});
    pause.With<TouchBlocker>();
    auto& fade = pause.With<WTransition>(Looks::Fade());
    fade.entryAnimation.opacity->parameters.duration = 0.4f;  // a double-click doesn't end it
    fade.exitAnimation.opacity->parameters.duration = 0.8f;   // time to get ready
    auto& sign = pause.Add("Sign", {.size = {260, 260}});
    sign.With<Shape>(Palette::veil, 130);
    sign.Add("Icon", {.at = {8, 0}, .size = {140, 140}}).With<Image>("play", Palette::white);
    ui.pauseSign = pause;
}

}  // namespace lumidor
