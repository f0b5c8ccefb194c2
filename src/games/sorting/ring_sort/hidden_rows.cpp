/*
 * Decides in how many rows the bolts stand and which rows keep their nuts visible, then hides the
 * colours of the piles in the others. Draws are seeded by level number and difficulty, so a level
 * dealt again opens the same rows.
 */
#include "games/sorting/ring_sort/hidden_rows.h"

#include "collections/list_extensions.h"
#include "foundation/seeded_random.h"
#include "games/sorting/shared/rows.h"

namespace lumidor::ring_sort {
namespace {

constexpr int useThreeRowsFromN = 11, useFourRowsFromN = 19;

bool DrawNotAll(const StateForDiff& state, Difficulty difficulty, float chance)
{
    SeededRandom random(state.level + int(difficulty) * 1234567);
    bool notAll = chance > random.NextDouble();
    // On the first level there is no earlier result, so nothing matches and the first draw stands.
    // With a chance of 0.5, an open result follows another only if both draws agree, which is
    // 0.25.
    return state.didNotAllPreviously == notAll ? chance > random.NextDouble() : notAll;
}

std::vector<int> DrawOpenRows(const StateForDiff& state, Difficulty difficulty, int rows)
{
    SeededRandom random(state.level + int(difficulty) * 2234567);
    if (rows == 4) return random.NextDouble() < 0.5 ? std::vector{2, 3} : std::vector{0, 1};
    if (rows == 3) return random.NextDouble() < 0.5 ? std::vector{1, 2} : std::vector{0};
    // With 7 filled bolts on a board of 9, 7 - 4 = 3 count for the lower row and one of the two
    // rows opens; with 3 on a board of 5, 3 - 2 = 1 and both stay hidden.
    int filledInLowerRow = state.currentLevel.NumNonEmpty() - int(state.board.size()) / 2;
    return filledInLowerRow >= 2 ? std::vector{random.Next(2)} : std::vector<int>{};
}

}  // namespace

int NumRows(int numBolts, int numPerBottle)
{
    if (numPerBottle == 3 && numBolts >= useFourRowsFromN) return 4;
    return numBolts < useThreeRowsFromN ? 2 : 3;
}

void HideNuts(StateForDiff& state, Difficulty difficulty, std::optional<float> chanceOfOpenRows,
              bool isUndoingAll)
{
    int count = int(state.board.size()), rows = NumRows(count, state.currentLevel.numPerBottle);
    std::vector<int> openRows;
    if (chanceOfOpenRows) {
        // Undoing all keeps the earlier result. A new draw would compare the level with itself and
        // could turn out differently.
        if (!isUndoingAll || !state.didNotAllPreviously)
            state.didNotAllPreviously = DrawNotAll(state, difficulty, *chanceOfOpenRows);
        if (*state.didNotAllPreviously) openRows = DrawOpenRows(state, difficulty, rows);
    }
    auto places = sorting::DivideIntoRows(count, rows);
    for (auto& pile : state.board)
        if (!Contains(openRows, places[pile.id].row)) pile.HideColors();
}

}  // namespace lumidor::ring_sort
