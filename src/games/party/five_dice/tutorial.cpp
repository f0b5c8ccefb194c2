/*
 * Builds three pages that play one turn on a small, untouchable table: roll, hold the fives, roll
 * again and fill the full house. A game state is advanced while the pages are built, and the
 * queued steps keep copies of it for later playback. The order of state changes and queued calls
 * is therefore what makes each picture match its moment.
 */
#include "games/party/five_dice/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/party/five_dice/table_view.h"
#include "models/minigame_settings.h"

namespace lumidor::five_dice {
namespace {

constexpr float scale = 0.475f;

void ShowTable(TableView& table, const YazyGameState& state, std::optional<Score> selected = {})
{
    table.card.Show(state, selected, MinigameSettings::Instance().YazyPreviewScores);
    table.dice.Show(state);
    table.buttons.UpdateButtons(state, selected.has_value(), false);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    TutorialBuilder::AddGround(area, PlayerMethods::GetBackgroundColor(Player::RED));
    auto& table = area.Add("Table", {.at = TutorialBuilder::boardAt, .scale = scale}).With<TableView>();
    table.object.With<SortingGroup>();  // keeps the dice below the hand
    table.object.With<Group>().touchable = false;
    table.buttons.object.SetActive(true);
    table.dice.animation = quickFlight;
    TutorialBuilder tutorial(area);
    YazyGameState state;

    auto show = [&](std::optional<Score> selected = {}) {
        // The state is copied when show is called, not when the step plays. Captured by reference,
        // it would be gone by then, since it is local to the build.
        return [&table, state, selected] { ShowTable(table, state, selected); };
    };
    auto tap = [&](SceneObject& target, std::function<void()> effect) {
        tutorial.Wait(0.4).Press(area.ToLocal(target.Position()).xy()).Call(std::move(effect)).Lift();
    };
    auto roll = [&](Dice drawn) {
        // The state must roll before the lambda below copies it, or the animation would show the
        // dice of the previous roll.
        state.Roll(drawn, false);
        tap(*table.object.FindObject("RollButton"),
            [&table, state] { table.dice.Roll(*state.rolledDices, state.holds); });
        tutorial.Wait(diceRollDuration).Call(show()).Wait(1);
    };

    tutorial.Page("Roll the five dice.", "You have three rolls in each turn.").Start(show());
    roll({5, 3, 5, 5, 1});

    tutorial.Page("Tap dice to hold them.", "Only the others are rolled again.").Start(show());
    // These are the places of the three fives in 5, 3, 5, 5, 1. Each bit is set before show takes
    // its copy, so the holds appear one tap at a time.
    for (int die : {0, 2, 3}) {
        state.holds |= 1 << die;
        tap(table.dice.PlaceOf(die), show());
    }
    // The draw repeats the held fives and brings two twos, which makes the full house needed on
    // the last page.
    roll({5, 2, 5, 5, 2});

    tutorial
        .Page("Choose a box and tap Play.",
              MinigameSettings::Instance().YazyPreviewScores
                  ? "Each box is filled once. Most points win."
                  : "Tap a box to see its points. Each is filled once. Most points win.")
        .Start(show());
    auto& cell = table.card.Cell(Player::RED, Score::FULLHOUSE).object;
    tap(cell, show(Score::FULLHOUSE));
    tap(*table.object.FindObject("PlayButton"), [&table, &cell] { table.dice.MoveDicesToTarget(cell); });
    // The choice comes after the tap on the box was queued, so that step still shows the box as
    // selected, and only the last one shows it filled.
    state.Choose(Score::FULLHOUSE);
    // The wait covers the flight and the landing, so the points don't appear while dice are still
    // in the air.
    tutorial.Wait(quickFlight.durationDiceToTarget + quickFlight.SecondsOfLanding()).Call(show()).Wait(1);
}

}  // namespace lumidor::five_dice
