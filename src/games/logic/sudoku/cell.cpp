/*
 * Turns the state of one square into colours, texts and tweens. UpdateState compares what the
 * board says with what shown_ and backgroundColor_ remember, and starts an animation only for a
 * difference, so it can be called for all cells after every change. Appear, Flash and Shake add
 * movement without changing what is shown. Notes and the wrong mark are created on first use and
 * from then on only switched on and off.
 */
#include "games/logic/sudoku/cell.h"

#include "framework/tween/tween.h"
#include "platform/draw/image.h"

namespace lumidor::sudoku {
namespace {

constexpr float face = 102, corner = 14;
constexpr float digitSize = 70, noteSize = 32, notePitch = 32;
constexpr float colorTime = 0.12f, popTime = 0.22f, leaveTime = 0.12f, flashTime = 0.45f;

constexpr Tint wrongDigit = Palette::Pair(0xD9383C, 0xFF8587);
constexpr Tint noteNormal = Palette::softInk, noteOnSelected = Palette::ink, noteFocused = Cell::ownDigit;
constexpr bool focusedNoteShouldBeBold = true;

// A wrong digit shows wherever the selection is.
ColorScheme GetColorScheme(const CellState& state)
{
    constexpr float strength[] = {0, 0.1f, 0.24f, 0.38f}, strengthWhenWrong[] = {0.14f, 0.2f, 0.3f, 0.42f};
    // The strongest state wins: selected, then same digit, then same house. A wrong digit keeps a
    // tint of 0.14 even at level 0, where other squares have none.
    int level = state.isSelected ? 3 : state.isFocused ? 2 : state.isHighlighted ? 1 : 0;
    if (state.isWrong) return {Palette::coral.WithAlpha(strengthWhenWrong[level]), wrongDigit};
    constexpr float strengthInDarkMode[] = {0, 0.2f, 0.45f, 0.65f};
    Tint background = {Palette::plum.light.WithAlpha(strength[level]),
                       Palette::plum.dark.WithAlpha(strengthInDarkMode[level])};
    return {background, state.isGiven ? Palette::ink : Cell::ownDigit};
}

void StopScaling(SceneObject& part)
{
    // Both kinds drive the scale, so a leftover one would work against the next animation.
    for (auto kind : {TweenKind::Scale, TweenKind::Punch}) GameTween::Cancel(part, kind);
}

void PopIn(SceneObject& part)
{
    // Leave may have switched the part off, so it's switched on again before it grows.
    part.SetActive(true);
    StopScaling(part);
    GameTween::Scale(part, 1, popTime).SetFrom(0.4f).SetCurve(Ease::OutBack(3));
}

void Leave(SceneObject& part)
{
    StopScaling(part);
    // The part stays active until it has shrunk; switching it off at once would hide the
    // animation.
    GameTween::Scale(part, 0, leaveTime).SetCurve(Ease::InCubic).SetOnComplete([&part] {
        part.SetActive(false);
    });
}

}  // namespace

Cell::Cell(Vec2i position)
    : position_(position),
      background_(
          object.Add("Background", {.size = {face, face}}).With<Shape>(Palette::plum.WithAlpha(0), corner)),
      valueText_(object.Add("Value", {.size = {face, face}, .active = false})
                     .With<Text>("", TextStyle{.size = digitSize, .weight = Weight::Bold}))
{
    object.SetSize({pitch, pitch});
    backgroundColor_ = background_.tint;
}

void Cell::UpdateState(const Board& board, std::optional<Vec2i> selectedCell)
{
    auto& square = board[position_];
    // Starts from a fresh state, so focus and highlight from an earlier selection are gone unless
    // they're set again below.
    cellState_ = {
        .isGiven = square.isGiven, .isSelected = position_ == selectedCell, .isWrong = square.IsWrong()};
    if (selectedCell && !cellState_.isSelected) {
        // With a 5 selected, every other 5 is focused, even in the same row, where it would
        // otherwise be highlighted. The test for 0 keeps empty squares from matching an empty
        // selection.
        cellState_.isFocused = square.value != 0 && square.value == board[*selectedCell].value;
        cellState_.isHighlighted = !cellState_.isFocused && IsRelated(position_, *selectedCell);
    }
    UpdateColor();
    ShowWrongMark(cellState_.isWrong);
    ShowValue(square.value);
    for (int digit = 1; digit <= size; ++digit) ShowNote(digit, square.notes[digit]);
}

void Cell::UpdateFinishState()
{
    cellState_.isSelected = cellState_.isHighlighted = cellState_.isFocused = false;
    UpdateColor();
}

void Cell::UpdateColor()
{
    auto [color, numberColor] = GetColorScheme(cellState_);
    valueText_.tint = numberColor;
    // backgroundColor_ is the colour being faded to, not the one on screen, so a fade under way
    // isn't restarted by an update with the same target.
    if (color == backgroundColor_) return;
    backgroundColor_ = color;
    GameTween::Cancel(background_, TweenKind::Color);
    if (cellState_.isSelected)
        background_.tint = color;  // what the finger touches answers at once
    else
        GameTween::Color(background_, color, colorTime);
}

// Colour alone isn't enough for colour-blind players.
void Cell::ShowWrongMark(bool show)
{
    if (!wrongMark_) {
        if (!show) return;
        wrongMark_ = &object.Add("Wrong", {.at = {36, 36}, .size = {24, 24}});
        wrongMark_->With<Image>("cross", wrongDigit);
    }
    wrongMark_->SetActive(show);
}

void Cell::ShowValue(int value)
{
    // Stores the new value while comparing with the old one: 5 after 5 does nothing, 5 after 0
    // pops in.
    if (value == std::exchange(shown_.value, value)) return;
    // The text isn't cleared, so the old digit is still there to shrink.
    if (value == 0) return Leave(valueText_.object);
    valueText_.Set(std::to_string(value));
    PopIn(valueText_.object);
}

void Cell::ShowNote(int digit, bool show)
{
    auto*& note = notesText_[digit];
    if (!note) {
        if (!show) return;
        // Lays the notes out in three rows from the top left: 1 goes to (-1, 1), 6 to (1, 0) and 9
        // to (1, -1), in steps of notePitch.
        Vec2 at{float((digit - 1) % boxSize - 1), float(1 - (digit - 1) / boxSize)};
        note = &object.Add("Note", {.at = at * notePitch, .size = {notePitch, notePitch}, .active = false})
                    .With<Text>(std::to_string(digit), TextStyle{.size = noteSize});
    }
    if (show == shown_.notes[digit]) return;
    shown_.notes[digit] = show;
    if (show)
        PopIn(note->object);
    else
        Leave(note->object);
}

void Cell::FocusNotes(int value)
{
    for (int digit = 1; digit <= size; ++digit) SetNoteFocused(digit, digit == value);
}

void Cell::SetNoteFocused(int digit, bool focused)
{
    Text* note = notesText_[digit];
    if (!note) return;
    note->style.weight = focused && focusedNoteShouldBeBold ? Weight::Bold : Weight::Medium;
    note->tint = focused ? noteFocused : cellState_.isSelected ? noteOnSelected : noteNormal;
}

void Cell::Appear(float delay)
{
    // Relies on an earlier UpdateState to have filled shown_. Without a digit there is nothing to
    // bring in.
    if (shown_.value == 0) return;
    StopScaling(valueText_.object);
    // Set at once, so the digit is hidden while its delay runs.
    valueText_.object.SetScale(0);
    GameTween::Scale(valueText_.object, 1, popTime).SetCurve(Ease::OutBack(3)).SetDelay(delay);
}

void Cell::Shake()
{
    GameTween::Jiggle(valueText_.object, {12, 0, 0}, 0.4f, 4);
}

void Cell::Flash()
{
    if (shown_.value == 0) return;
    StopScaling(valueText_.object);
    GameTween::Punch(valueText_.object, 1.35f, 1, flashTime);
    GameTween::Cancel(background_, TweenKind::Color);
    background_.tint = Palette::plum.WithAlpha(0.6f);
    // Fades back to the remembered target, so a colour change that the flash cut short still
    // arrives.
    GameTween::Color(background_, backgroundColor_, flashTime).SetCurve(Ease::OutQuad);
}

}  // namespace lumidor::sudoku
