// Shows the board and plays what happens on it.
#pragma once
#include "games/numbers/number_sums/cell_view.h"

namespace lumidor::number_sums {

enum class MiniSums { Hidden, Up, Down };  // below a target: nothing, what is circled, or what is missing

enum class LineCompleteAnimationType { EndToSumCell, TouchedCellToBothEnds };

class NumberCellsGridController : public Component {
public:
    static constexpr float side = 1000;
    static constexpr float timeBetweenCellsCompleteFX = 0.15f, cellHadToBeFixedLineColFXDelay = 0.5f;
    MiniSums miniSums = MiniSums::Up;
    LineCompleteAnimationType lineCompleteAnimationType = LineCompleteAnimationType::TouchedCellToBothEnds;
    bool sumAlwaysGoesLast = false;
    bool rowColHighlightPulsingEnabled = true;  // otherwise the coach's bar only fades in

    NumberCellsGridController();

    void Show(const NumberSums& board);
    void CellEventHappened(const NumberSums& board, Vec2i at);  // with the lines that it completes
    float Celebrate(const NumberSums& board);                   // returns how long it takes
    // The digits that a piece of advice is about, and a bar along their line.
    void Highlight(const std::vector<Vec2i>& digits, bool isRow);
    void ClearHighlights();

    CellVisualsController& At(Vec2i at) { return *cells_[at.y * size_ + at.x]; }
    Vec2 PlaceOf(Vec2i at) const;
    Vec2i PositionAt(Vec3 world) const;  // may lie outside the board

private:
    void SetMiniSumsAfterLoadState(const NumberSums& board);
    void UpdateTarget(const NumberSums& board, Vec2i at, bool isRow);
    void CheckForLineOrColCompletion(const NumberSums& board, Vec2i at);
    void PlayLineComplete(const NumberSums& board, Vec2i at, bool isRow);
    void SetGridRowHighlight(int row);
    void SetGridColHighlight(int col);
    void ShowBar(Vec2 at, Vec2 size);
    void Pulse(Graphic& bar) const;
    float Pitch() const;

    int size_ = 1;
    SceneObject& numberCellsHolder_;
    std::vector<Ref<CellVisualsController>> cells_;
    Ref<SceneObject> bar_;
};

}  // namespace lumidor::number_sums
