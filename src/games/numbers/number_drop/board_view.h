// Shows the columns, the block in flight and the next one, and plays what happens to them.
#pragma once
#include <map>

#include "games/numbers/number_drop/round.h"
#include "games/numbers/shared/power_tile.h"

namespace lumidor::number_drop {

using namespace numbers;

// The refs point at children of this component's object. Show deletes those and builds new ones,
// so a block got from At must not be kept across a Show.
class BoardView : public Component {
public:
    static constexpr float pitch = 168;
    static constexpr float previewToDropPointMoveTime = 0.5f;
    // Multiplies the times of pulls, merges and falls: 0.5 plays them twice as fast. Flight,
    // landing and warning ignore it.
    float animationTimeFactor = 1;

    void Show(const Round& round);
    void OnFrame() override;

    void ShowNewDrop(const Round& round);
    void ShowFlight(const Round& round);
    void ShowGhost(const Round& round);  // where it would land
    void HideGhost();
    void EnableTrail();
    void FlashFrame();  // it can't go there
    void ShowLanding(Vec2i cell);

    void ShowPull(const Merge& merge);
    void ShowMerged(const Merge& merge, int power);
    void ShowFalls(const std::vector<Fall>& falls);
    void ShowSweep(const Round& round, const std::vector<Vec2i>& cells);
    void MarkHighest(int power);
    void UpdateTopWarning(const Round& round);
    void ShowGameOver();

    // Only for a cell that holds a block: for an unknown cell, Slot adds an empty ref, which this
    // would dereference.
    PowerTile& At(Vec2i cell) { return *Slot(cell); }
    Vec2 PlaceOf(int column, float row) const;
    Vec2 PlaceOf(Vec2i cell) const { return PlaceOf(cell.x, float(cell.y)); }
    int ClosestColumn(Vec3 world) const;
    Rect FrameInWorld() const;

private:
    // OnFrame indexes its tables with these, so order and count must match there.
    enum class Warning { Off, Pulsing, GameOver };

    Ref<PowerTile>& Slot(Vec2i cell) { return blocks_[{cell.x, cell.y}]; }
    void BuildFrame();
    void BuildTopWarning();
    PowerTile& CreateBlock(Vec2 at, int power);
    void ShowPreview(const Round& round, bool instant);

    int rows_ = 0;
    std::map<std::pair<int, int>, Ref<PowerTile>> blocks_;
    // ShowLanding hands inFlight_ over to blocks_ and leaves it empty until the next drop.
    Ref<PowerTile> inFlight_, preview_, ghostBlock_;
    Ref<Shape> frame_, edge_, lane_, topWarningTopBar_;
    Ref<Graphic> topWarningGradient_;
    Warning warning_ = Warning::Off;
    float warningSeconds_ = 0;
};

}  // namespace lumidor::number_drop
