/*
 * Draws the grid of guesses and plays its motions. The constructor builds the tiles once, row
 * after row in one flat list, and the other methods look them up by row and column. What to show
 * comes from a Round that the board reads but doesn't change. The caller updates the Round first:
 * Type, Delete, ShowMarks and PointOut expect its indexes as they stand after the letter or guess
 * was taken in.
 */
#include "games/words/word_guess/board_view.h"

#include "framework/tween/anim_utils.h"
#include "platform/scene/object.h"

namespace lumidor::word_guess {
namespace {

constexpr float initialShowIfCorrectDelay = 0.2f, showIfCorrectStaggering = 0.5f, finalStaggering = 0.2f;

SceneObject::Builder Effect(Burst burst)
{
    burst.seconds = 0.5f;
    burst.gravity = -600;
    burst.area = {110, 110};
    return [burst](SceneObject& effect) { effect.With<Particles>(burst); };
}

const Burst correctPosition{
    .count = 8, .picture = "spark", .tints = {Palette::honey, Palette::white}, .size = 26, .speed = 560};
const Burst correctLetter{
    .count = 5, .picture = "spark", .tints = {Palette::white}, .size = 22, .speed = 300};
const Burst incorrectLetter{
    .count = 4, .picture = "dot", .tints = {Palette::softInk}, .size = 12, .sizeSpread = 4, .speed = 200};

}  // namespace

// In an ordinary guess column 2 is seen after 0.2 + 2 * 0.5 = 1.2 seconds, in the final one after
// 0.2 + 2 * 0.2 = 0.6. Passing wordLength gives a moment one step after the last tile, which the
// controller uses to take input again.
float Board::ShowIfCorrectDelay(const Round& round, int column)
{
    float staggering = round.IsWon() || round.IsLost() ? finalStaggering : showIfCorrectStaggering;
    return initialShowIfCorrectDelay + float(column) * staggering;
}

Board::Board(int rows)
    : correctPosition_(*this, Effect(correctPosition)),
      correctLetter_(*this, Effect(correctLetter)),
      incorrectLetter_(*this, Effect(incorrectLetter))
{
    constexpr float gap = Tile::pitch - Tile::size;
    object.SetSize({wordLength * Tile::pitch - gap, float(rows) * Tile::pitch - gap});
    for (int i = 0; i < rows; ++i) {
        // Row 0 lies at the top: with six rows it stands 2.5 pitches above the middle, and row 5
        // the same distance below.
        auto& row = object.Add("Row", {.at = {0, Tile::pitch * (float(rows - 1) / 2 - float(i))}});
        for (int column = 0; column < wordLength; ++column) {
            Vec3 at{Tile::pitch * float(column - wordLength / 2), 0};
            tiles_.push_back(&row.Add("Tile", {.at = at}).With<Tile>());
        }
    }
}

void Board::Show(const Round& round)
{
    // A tween still running would go on changing the tiles after they are set here. One that is
    // cut short can leave a tile enlarged, hence the scale of 1 below.
    GameTween::CancelBelow(object);
    for (std::size_t i = 0; i < tiles_.size(); ++i) {
        int row = int(i) / wordLength, column = int(i) % wordLength;
        auto& letters = round.rows[row];
        bool hasLetter = column < int(letters.size());
        tiles_[i]->object.SetScale(1);
        tiles_[i]->SetLetter(hasLetter ? letters[column] : 0);
        // MarkGuess reads wordLength letters, so it runs only for submitted rows; the row being
        // typed may be shorter.
        tiles_[i]->SetState(row < round.rowIndex ? MarkGuess(round.word, letters)[column]
                            : hasLetter          ? LetterState::Occupied
                                                 : LetterState::Empty);
    }
}

void Board::Type(const Round& round)
{
    // Round::EnterLetter has already moved columnIndex on, so the new letter stands one column
    // before it.
    At(round.rowIndex, round.columnIndex - 1).Type(round.rows[round.rowIndex].back());
}

void Board::Delete(const Round& round)
{
    // Round::DeleteLetter has already moved columnIndex back, so the current tile is the one to
    // empty.
    auto& tile = CurrentTile(round);
    tile.SetLetter(0);
    tile.SetState(LetterState::Empty);
}

void Board::ShowMarks(const Round& round, const Marks& marks, std::function<void(int)> onShown)
{
    for (int column = 0; column < wordLength; ++column) {
        auto& tile = At(round.rowIndex - 1, column);
        auto state = marks[column];
        // The flip starts half a flip early, so that the mark comes into view at the time
        // ShowIfCorrectDelay gives. The callback runs after this method has returned and therefore
        // keeps its own copies of state, column and onShown.
        tile.Flip(state, ShowIfCorrectDelay(round, column) - LetterTile::halfFlip,
                  [this, &tile, state, column, onShown] {
                      auto& effect = state == LetterState::Correct     ? correctPosition_
                                     : state == LetterState::WrongSpot ? correctLetter_
                                                                       : incorrectLetter_;
                      effect.PlayEffect({.at = tile.object.Position(), .autoDestroyAfter = 5});
                      onShown(column);
                  });
    }
}

void Board::PointOut(const Round& round, LetterState state)
{
    // Needs at least one submitted guess, as the row before rowIndex is read.
    int row = round.rowIndex - 1;
    auto marks = MarkGuess(round.word, round.rows[row]);
    for (int column = 0; column < wordLength; ++column)
        if (marks[column] == state) AnimUtils::Bulge(At(row, column), {.bulgeAmount = 1.1f});
}

void Board::Refuse(int row)
{
    GameTween::Jiggle(At(row, 0).object.Parent(), {16, 0, 0}, 0.35f, 3);
}

void Board::Celebrate(int row)
{
    for (int column = 0; column < wordLength; ++column)
        AnimUtils::Bulge(At(row, column), {.bulgeAmount = 1.15f, .pauseTimeMultiplier = 0.8f});
}

}  // namespace lumidor::word_guess
