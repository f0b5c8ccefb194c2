// The guesses, row by row. Letters pop in, turn over one after the other, and jump when the word is found.
#pragma once
#include <vector>

#include "framework/effect_pool.h"
#include "games/words/word_guess/tile.h"

namespace lumidor::word_guess {

class Board : public Component {
public:
    // When each mark of the last guess is seen. Those of the final guess come faster: the result follows.
    static float ShowIfCorrectDelay(const Round& round, int column);

    explicit Board(int rows = numRows);

    void Show(const Round& round);  // as it stands, without any motion
    void Type(const Round& round);  // its last letter
    void Delete(const Round& round);
    // The row that was submitted last. `onShown` comes for each column when its mark is seen.
    void ShowMarks(const Round& round, const Marks& marks, std::function<void(int column)> onShown);
    void PointOut(const Round& round, LetterState state);  // letters of the last guess with this mark
    void Refuse(int row);
    void Celebrate(int row);

private:
    Tile& At(int row, int column) { return *tiles_[row * wordLength + column]; }
    Tile& CurrentTile(const Round& round) { return At(round.rowIndex, round.columnIndex); }

    std::vector<Tile*> tiles_;
    ParticleSystemPool correctPosition_, correctLetter_, incorrectLetter_;
};

}  // namespace lumidor::word_guess
