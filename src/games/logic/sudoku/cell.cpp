#include "games/logic/sudoku/cell.h"

#include "framework/tween/tween.h"
#include "platform/draw/image.h"

namespace lumidor::sudoku {
namespace {

constexpr float face = 102, corner = 14;
constexpr float digitSize = 60, noteSize = 32, notePitch = 32;
constexpr float colorTime = 0.12f, popTime = 0.22f, leaveTime = 0.12f, flashTime = 0.45f;

// How strongly the background is tinted, by CellState. A wrong digit shows wherever the selection is.
constexpr float strength[] = {0, 0.1f, 0.24f, 0.38f}, strengthWhenWrong[] = {0.14f, 0.2f, 0.3f, 0.42f};

constexpr Tint wrongDigit = Palette::Pair(0xD9383C, 0xFF8587);

void StopScaling(SceneObject& part)
{
    for (auto kind : {TweenKind::Scale, TweenKind::Punch}) GameTween::Cancel(part, kind);
}

void PopIn(SceneObject& part)
{
    part.SetActive(true);
    StopScaling(part);
    GameTween::Scale(part, 1, popTime).SetFrom(0.4f).SetCurve(Ease::OutBack(3));
}

void Leave(SceneObject& part)
{
    StopScaling(part);
    GameTween::Scale(part, 0, leaveTime).SetCurve(Ease::InCubic).SetOnComplete([&part] {
        part.SetActive(false);
    });
}

}  // namespace

Cell::Cell()
    : background_(
          object.Add("Background", {.size = {face, face}}).With<Shape>(Palette::plum.WithAlpha(0), corner)),
      valueText_(object.Add("Value", {.size = {face, face}, .active = false})
                     .With<Text>("", TextStyle{.size = digitSize, .weight = Weight::Bold}))
{
    object.SetSize({pitch, pitch});
    backgroundColor_ = background_.tint;
}

void Cell::Show(const Square& square, CellState state, int focusedDigit)
{
    ShowColors(square, state);
    ShowValue(square.value);
    Tint noteTint = state == CellState::Selected ? Palette::ink : Palette::softInk;
    for (int digit = 1; digit <= size; ++digit)
        ShowNote(digit, square.notes[digit], digit == focusedDigit, noteTint);
}

void Cell::ShowColors(const Square& square, CellState state)
{
    bool wrong = square.IsWrong();
    ShowWrongMark(wrong);
    valueText_.tint = wrong ? wrongDigit : square.isGiven ? Palette::ink : ownDigit;
    auto alpha = (wrong ? strengthWhenWrong : strength)[int(state)];
    Tint color = (wrong ? Palette::coral : Palette::plum).WithAlpha(alpha);
    if (color == backgroundColor_) return;
    backgroundColor_ = color;
    GameTween::Cancel(background_, TweenKind::Color);
    if (state == CellState::Selected)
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
    if (value == std::exchange(shown_.value, value)) return;
    if (value == 0) return Leave(valueText_.object);
    valueText_.Set(std::to_string(value));
    PopIn(valueText_.object);
}

void Cell::ShowNote(int digit, bool show, bool focused, Tint usualTint)
{
    auto*& note = notes_[digit];
    if (!note) {
        if (!show) return;
        Vec2 at{float((digit - 1) % boxSize - 1), float(1 - (digit - 1) / boxSize)};
        note = &object.Add("Note", {.at = at * notePitch, .size = {notePitch, notePitch}, .active = false})
                    .With<Text>(std::to_string(digit), TextStyle{.size = noteSize});
    }
    note->style.weight = focused ? Weight::Bold : Weight::Medium;
    note->tint = focused ? ownDigit : usualTint;
    if (show == shown_.notes[digit]) return;
    shown_.notes[digit] = show;
    if (show)
        PopIn(note->object);
    else
        Leave(note->object);
}

void Cell::Appear(float delay)
{
    if (shown_.value == 0) return;
    StopScaling(valueText_.object);
    valueText_.object.SetScale(0);
    GameTween::Scale(valueText_.object, 1, popTime).SetCurve(Ease::OutBack(3)).SetDelay(delay);
}

void Cell::Shake()
{
    GameTween::Cancel(valueText_.object, TweenKind::Jump);
    valueText_.object.SetAt({});
    GameTween::Jiggle(valueText_.object, {12, 0, 0}, 0.4f, 4).SetLocalCoordinate();
}

void Cell::Flash()
{
    if (shown_.value == 0) return;
    StopScaling(valueText_.object);
    GameTween::Punch(valueText_.object, 1.35f, 1, flashTime);
    GameTween::Cancel(background_, TweenKind::Color);
    background_.tint = Palette::plum.WithAlpha(0.6f);
    GameTween::Color(background_, backgroundColor_, flashTime).SetCurve(Ease::OutQuad);
}

}  // namespace lumidor::sudoku
