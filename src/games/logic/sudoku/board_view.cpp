/*
 * Builds the panel, its lines and one Cell per square, then passes the state of a Round on to the
 * cells. A press travels the other way, from the cell through onSelect to whoever set it. Effects
 * run on top of that state: each one flashes the cell and plays particles from the pool, alone or
 * ring by ring in a routine.
 */
#include "games/logic/sudoku/board_view.h"

#include <algorithm>
#include <cstdlib>

namespace lumidor::sudoku {
namespace {

constexpr float panelSize = 1000, panelCorner = 36, panelEdge = 10;
constexpr float lineLength = 956, thinLine = 2, thickLine = 5;
constexpr Tint thinTint = Palette::Pair(0xD6D0C3, 0x4C516B);
constexpr float dealDelay = 0.025f;          // from one diagonal to the next
constexpr float delayBetweenLayers = 0.04f;  // between the rings of a ripple

void BuildSparks(SceneObject& effect)
{
    effect.With<Particles>(Burst{.count = 7,
                                 .picture = "spark",
                                 .tints = {Palette::honey, Palette::plum, Palette::coral},
                                 .seconds = 0.5f,
                                 .size = 22,
                                 .speed = 300,
                                 .speedSpread = 120,
                                 .gravity = -500});
}

void AddLines(SceneObject& board)
{
    for (bool boxes : {false, true})
        for (int i = 1; i < size; ++i) {
            if ((i % boxSize == 0) != boxes) continue;
            float width = boxes ? thickLine : thinLine, at = (float(i) - size / 2.f) * Cell::pitch;
            Tint tint = boxes ? Palette::softInk : thinTint;
            board.Add("Column", {.at = {at, 0}, .size = {width, lineLength}}).With<Shape>(tint, width / 2);
            board.Add("Row", {.at = {0, at}, .size = {lineLength, width}}).With<Shape>(tint, width / 2);
        }
}

}  // namespace

Vec2 BoardView::PlaceOf(Vec2i at)
{
    // The middle square (4, 4) lands on the origin, and (0, 0) on (-432, -432).
    constexpr int middle = size / 2;
    return (at - Vec2i{middle, middle}) * Cell::pitch;
}

BoardView::BoardView() : particles_(*this, BuildSparks)
{
    object.SetSize({panelSize, panelSize});
    object.With<Shape>(Palette::card, panelCorner, panelEdge);
    AddLines(object);
    for (Vec2i at : allSquares) {
        cells_[at] = &object.Add(NameOf(at), {.at = PlaceOf(at)}).With<Cell>(at);
        cells_[at]->onClick = [this, at] {
            if (onSelect) onSelect(at);
        };
    }
}

void BoardView::UpdateCells(const Round& round)
{
    int digit = round.selected ? round.board[*round.selected].value : 0;
    for (Cell* cell : cells_) {
        // UpdateState goes first: it creates the note texts and sets the selection that FocusNotes
        // colours by. Digit 0 focuses no note.
        cell->UpdateState(round.board, round.selected);
        cell->FocusNotes(digit);
    }
}

void BoardView::Deal()
{
    // The wave starts at the top left, (0, 8), after 0.025 s and reaches the bottom right, (8, 0),
    // after 17 steps, 0.425 s.
    for (Vec2i at : allSquares) cells_[at]->Appear(dealDelay * float(at.x + size - at.y));
}

void BoardView::CreateParticle(Vec2i at)
{
    cells_[at]->Flash();
    particles_.PlayEffect({.at = cells_[at]->object.Position(), .autoDestroyAfter = 5});
}

void BoardView::Animate(Vec2i from, std::vector<Vec2i> squares)
{
    StartRoutine(AnimateRoutine(from, std::move(squares)));
}

// Takes the squares by value, as the routine goes on after Animate has returned.
Routine BoardView::AnimateRoutine(Vec2i from, std::vector<Vec2i> squares)
{
    auto distance = [from](Vec2i at) { return std::abs(at.x - from.x) + std::abs(at.y - from.y); };
    std::sort(squares.begin(), squares.end(), [&](Vec2i a, Vec2i b) { return distance(a) < distance(b); });
    int ring = 0;
    for (Vec2i at : squares) {
        // Waits once per step of distance, which needs the squares sorted. Distances 0, 1, 1, 3
        // start after 0, 0.04, 0.04 and 0.12 s.
        for (; ring < distance(at); ++ring) co_await Seconds(delayBetweenLayers);
        CreateParticle(at);
    }
}

}  // namespace lumidor::sudoku
