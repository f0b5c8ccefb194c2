// The four round buttons below the board.
#pragma once
#include <functional>

#include "platform/scene/component.h"

namespace lumidor {
class PowerButton;
}

namespace lumidor::sudoku {

class NotesBadge;
class Round;

class SudokuButtons : public Component {
public:
    struct Actions {
        std::function<void()> undo, clear, notes, hint;
    };
    explicit SudokuButtons(const Actions& actions);

    Ref<PowerButton> undo, clear, notes, hint;
    void UpdateButtons(const Round& round);
    // Greys all four buttons, but leaves the notes badge as it was.
    void DisableAll();

private:
    // True greys the hint, the reverse of the three setters below, where true enables the button.
    void SetHint(bool hasCorrectValue);
    void SetNotes(bool state);
    void SetUndo(bool state);
    void SetClear(bool state);
    void ActivateNotes(bool state);

    Ref<NotesBadge> notesActive_;
};

}  // namespace lumidor::sudoku
