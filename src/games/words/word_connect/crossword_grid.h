// Shows a crossword as tiles, as large as its parent's rectangle allows.
#pragma once
#include <functional>

#include "collections/flex_grid.h"
#include "framework/effect_pool.h"
#include "games/words/word_connect/crossword.h"
#include "games/words/word_connect/tile.h"

namespace lumidor::word_connect {

class CrosswordGrid : public FlexGrid<Tile> {
public:
    CrosswordGrid();

    void LoadCrossword(const Crossword& crossword);  // with all its letters hidden
    void PlaceLetter(LetterAndPos letter, float delay = 0, std::function<void()> onLanded = {});
    void AnimateRepeatedWord(const WordPlacement& placement);
    void PlayCompletionEffect();

    void OnFrame() override { Fit(); }

private:
    void Fit();

    std::optional<Vec2> origTileScale_;
    ParticleSystemPool completionEffects_;
};

}  // namespace lumidor::word_connect
