// One square of the board as the player sees it: a digit or notes, on the colour of its state.
//
// It is told what to show, and animates the change from what it showed before.
#pragma once
#include <array>
#include <functional>

#include "games/logic/sudoku/board.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/input/pointer.h"

namespace lumidor::sudoku {

// How a square relates to the selected one.
enum class CellState { Plain, Highlighted, Focused, Selected };  // Focused: shows the same digit

class Cell : public Component, public PressHandler {
public:
    static constexpr float pitch = 108;
    static constexpr Tint ownDigit = Palette::Pair(0x8B5FD3, 0xA886E4);  // of the player; givens are ink

    std::function<void()> onClick;  // as soon as it is pressed

    Cell();
    // Notes equal to `focusedDigit` stand out.
    void Show(const Square& square, CellState state, int focusedDigit);
    void Appear(float delay);  // with its digit
    void Flash();              // for a moment, as a reward
    void Shake();              // "no"

    void OnPointerDown(const PointerEvent&) override { onClick(); }

private:
    void ShowColors(const Square& square, CellState state);
    void ShowWrongMark(bool show);
    void ShowValue(int value);
    void ShowNote(int digit, bool show, bool focused, Tint usualTint);

    Shape& background_;
    Text& valueText_;
    // Made when they are first needed.
    SceneObject* wrongMark_ = nullptr;
    std::array<Text*, size + 1> notes_{};  // by digit
    Content shown_;
    Tint backgroundColor_;
};

}  // namespace lumidor::sudoku
