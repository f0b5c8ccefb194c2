// One square of the board as the player sees it: a digit or notes, on the colour of its state.
//
// It is told what to show, and animates the change from what it showed before.
#pragma once
#include <array>
#include <functional>
#include <optional>

#include "games/logic/sudoku/board.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/input/pointer.h"

namespace lumidor::sudoku {

struct CellState {
    bool isGiven = false, isSelected = false;
    bool isHighlighted = false;  // in the row, column or box of the selected square
    bool isFocused = false;      // shows the same digit as that one
    bool isWrong = false;
};

struct ColorScheme {
    Tint backgroundColor, numberColor;
};

class Cell : public Component, public PressHandler {
public:
    static constexpr float pitch = 108;
    static constexpr Tint ownDigit = Palette::Pair(0x8B5FD3, 0xC9AEF8);  // of the player; givens are ink

    std::function<void()> onClick;  // as soon as it is pressed

    explicit Cell(Vec2i position);
    void UpdateState(const Board& board, std::optional<Vec2i> selectedCell);
    void UpdateFinishState();    // as if nothing were selected
    void FocusNotes(int value);  // the note of this digit stands out
    void Appear(float delay);    // with its digit
    void Flash();                // for a moment, as a reward
    void Shake();                // "no"

    void OnPointerDown(const PointerEvent&) override { onClick(); }

private:
    void UpdateColor();
    void ShowWrongMark(bool show);
    void ShowValue(int value);
    void ShowNote(int digit, bool show);
    void SetNoteFocused(int digit, bool focused);

    const Vec2i position_;
    Shape& background_;
    Text& valueText_;
    // Made when they are first needed.
    SceneObject* wrongMark_ = nullptr;
    std::array<Text*, size + 1> notesText_{};  // by digit
    Information shown_;
    CellState cellState_;
    Tint backgroundColor_;
};

}  // namespace lumidor::sudoku
