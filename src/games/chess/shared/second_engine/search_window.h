// The scores between which a search is interested. White raises the floor, Black lowers the ceiling.
#pragma once
#include "games/chess/shared/second_engine/piece.h"

namespace lumidor::chess::second {

struct SearchWindow {
    int Floor, Ceiling;

    static const SearchWindow Infinite;

    SearchWindow LowerBound() const { return {Floor, Floor + 1}; }
    SearchWindow UpperBound() const { return {Ceiling - 1, Ceiling}; }

    // "Low" is bad and "high" is good for that colour.
    SearchWindow GetLowerBound(Color color) const
    {
        return color == Color::White ? LowerBound() : UpperBound();
    }
    SearchWindow GetUpperBound(Color color) const { return GetLowerBound(Flip(color)); }
    bool FailHigh(int score, Color color) const
    {
        return color == Color::White ? Ceiling <= score : Floor >= score;
    }
    bool FailLow(int score, Color color) const { return FailHigh(score, Flip(color)); }
    bool CanFailHigh(Color color) const { return GetScore(Flip(color)) != Infinite.GetScore(Flip(color)); }
    int GetScore(Color color) const { return color == Color::White ? Floor : Ceiling; }

    // Narrows the window to a better score, and tells whether it has closed.
    bool Cut(int score, Color color)
    {
        if (FailLow(score, color)) return false;
        (color == Color::White ? Floor : Ceiling) = score;
        return Floor >= Ceiling;
    }
};

constexpr SearchWindow SearchWindow::Infinite{-32768, 32767};

}  // namespace lumidor::chess::second
