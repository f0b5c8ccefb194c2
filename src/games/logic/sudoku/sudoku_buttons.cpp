/*
 * Builds the row of four buttons and its notes badge, and later brings them in line with a round.
 * The buttons only pass taps on to the given actions; what may be tapped is asked of the round in
 * UpdateButtons, which has to run again after each change.
 */
#include "games/logic/sudoku/sudoku_buttons.h"

#include "gameframework/widgets/power_button.h"
#include "games/logic/sudoku/notes_badge.h"
#include "games/logic/sudoku/round.h"

namespace lumidor::sudoku {
namespace {

constexpr float pitch = 216;

void SetState(PowerButton& button, bool active)
{
    button.SetInactive(!active);
    button.button->interactable = active;
}

}  // namespace

SudokuButtons::SudokuButtons(const Actions& actions)
{
    // Four buttons centred on 0 stand at -324, -108, 108 and 324. Each add moves x on, so the
    // order of the calls is the order on screen.
    float x = -1.5f * pitch;
    auto add = [&](const char* label, const char* icon, const std::function<void()>& onTap) {
        auto& button = AddPowerButton(object, label, {.icon = icon, .label = label}, {.at = {x, 0}}, onTap);
        button.button->sound = {};
        x += pitch;
        return Ref(button);
    };
    undo = add("Undo", "undo", actions.undo);
    clear = add("Erase", "eraser", actions.clear);
    notes = add("Notes", "pencil", actions.notes);
    hint = add("Hint", "hint", actions.hint);
    notesActive_ = NotesBadge::AddTo(notes->object);
}

void SudokuButtons::UpdateButtons(const Round& round)
{
    SetState(*undo, round.CanUndo());
    SetState(*clear, round.CanErase());
    SetState(*notes, round.CanSolve());
    SetState(*hint, round.CanSolve());
    hint->SetNumber(0);  // each one is paid for
    notesActive_->Show(round.isInNotesMode);
}

}  // namespace lumidor::sudoku
