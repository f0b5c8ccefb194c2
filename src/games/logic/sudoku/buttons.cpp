/*
 * Creates the undo, erase, notes and hint buttons in a row, each wired to the action it was given.
 * Nothing here changes the game: UpdateButtons reads a Round and greys out whatever it doesn't
 * allow at the moment. It has to run again after each change of the round.
 */
#include "games/logic/sudoku/buttons.h"

#include "gameframework/widgets/power_button.h"
#include "games/logic/sudoku/notes_badge.h"
#include "games/logic/sudoku/round.h"
#include "platform/input/shortcut.h"

namespace lumidor::sudoku {
namespace {

constexpr float pitch = 216;

void SetState(PowerButton& button, bool active)
{
    // The look and the response to taps are switched together, so a greyed button can't be
    // pressed.
    button.SetInactive(!active);
    button.button->interactable = active;
}

}  // namespace

SudokuButtons::SudokuButtons(const Actions& actions)
{
    // Centres four buttons on the origin: x runs through -324, -108, 108 and 324.
    float x = -1.5f * pitch;
    auto add = [&](const char* label, const char* icon, const std::function<void()>& onTap) {
        auto& button = AddPowerButton(object, label, {.icon = icon, .label = label}, {.at = {x, 0}}, onTap);
        button.button->sound = {};
        x += pitch;
        return Ref(button);
    };
    undo = add("Undo", "undo", actions.undo);
    clear = add("Erase", "eraser", actions.clear);
    clear->button->object.With<Shortcut>(Shortcut::backspace);
    notes = add("Notes", "pencil", actions.notes);
    notes->button->lockButtonDuration = 0.25f;  // a double-click switches them once
    hint = add("Hint", "hint", actions.hint);
    notesActive_ = NotesBadge::AddTo(notes->object);
}

void SudokuButtons::UpdateButtons(const Round& round)
{
    // Comes before the early return, so the badge shows the mode even when no square is selected.
    ActivateNotes(round.isInNotesMode);
    if (!round.selected) return DisableAll();
    // The argument is inverted: true means there is nothing to solve, and greys the hint.
    SetHint(!round.CanSolve());
    SetNotes(round.CanSolve());
    SetUndo(round.CanUndo());
    SetClear(round.CanErase());
}

void SudokuButtons::DisableAll()
{
    SetHint(true);
    SetNotes(false);
    SetUndo(false);
    SetClear(false);
}

void SudokuButtons::SetHint(bool hasCorrectValue)
{
    SetState(*hint, !hasCorrectValue);
    // Each one is paid for. While the button is greyed, it names no price.
    hint->SetNumber(0);
    if (hasCorrectValue) hint->valueToken->SetActive(false);
}

void SudokuButtons::SetNotes(bool state)
{
    SetState(*notes, state);
}

void SudokuButtons::SetUndo(bool state)
{
    SetState(*undo, state);
}

void SudokuButtons::SetClear(bool state)
{
    SetState(*clear, state);
}

void SudokuButtons::ActivateNotes(bool state)
{
    notesActive_->Show(state);
}

}  // namespace lumidor::sudoku
