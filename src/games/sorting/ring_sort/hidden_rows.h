// In how many rows a level stands, and in which of them it hides its nuts. The same level number always hides
// the same rows.
#pragma once
#include "games/sorting/ring_sort/saved_game.h"

namespace lumidor::ring_sort {

int NumRows(int numBolts, int numPerBottle);

// Hides all but the top nuts of `state.board`. With `chanceOfOpenRows` some rows may stay open; a result like
// the last level's is drawn once more, so that the two kinds tend to alternate.
void HideNuts(StateForDiff& state, Difficulty difficulty, std::optional<float> chanceOfOpenRows,
              bool isUndoingAll);

}  // namespace lumidor::ring_sort
