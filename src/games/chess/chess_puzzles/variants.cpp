#include "games/chess/chess_puzzles/variants.h"

#include "foundation/log/enforce.h"

namespace lumidor::chess_puzzles {

int Variants::GetTargetTime(Difficulty difficulty) const
{
    constexpr struct {
        int usual, step;
    } times[] = {{11'000, 500}, {20'000, 1000}, {40'000, 2000}};
    constexpr int steps[] = {0, -2, -1, 0, 0, 1};  // by variant, from the unset one on

    int row = difficulty <= Difficulty::Hard ? int(difficulty) : 0, variant = values[TargetTimeEasy + row];
    if (std::size_t(variant + 1) < std::size(steps))
        return times[row].usual + steps[variant + 1] * times[row].step;
    if (!std::exchange(reportedBadAbValue_, true)) Enforce::Fail(Format("Unexpected abValue: {0}", variant));
    return times[row].usual;
}

bool Variants::ExplainsMates(Difficulty difficulty) const
{
    return difficulty != Difficulty::Hard && values[ExplainMatesIndex] > 0;
}

bool Variants::StopsExplaining(Difficulty difficulty) const
{
    return values[ExplainMatesIndex] == 1 ||
           (values[ExplainMatesIndex] == 2 && difficulty == Difficulty::Medium);
}

float Variants::Factor(AbIndexes bonusOrPenalty) const
{
    return values[bonusOrPenalty] < 0 ? 1 : 0.9f + 0.08f * float(values[bonusOrPenalty]);
}

int Variants::MostPuzzlesToConsider() const
{
    constexpr int sizes[] = {250, 200, 250, 250, 250, 300, 350, 400, 450, 500};  // from the unset variant on
    int variant = values[CandidatesIndex];
    if (std::size_t(variant + 1) < std::size(sizes)) return sizes[variant + 1];
    Enforce::Fail(Format("Unexpected abVal9: {0}", variant));
    return sizes[0];
}

}  // namespace lumidor::chess_puzzles
