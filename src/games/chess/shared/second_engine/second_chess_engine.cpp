/*
 * Lets the second engine choose the computer's moves behind the ChessEngine interface. The opening
 * book is asked first, then either the base class or a fresh IterativeSearch answers.
 */
#include "games/chess/shared/second_engine/second_chess_engine.h"

#include "foundation/log/enforce.h"
#include "games/chess/shared/second_engine/iterative_search.h"
#include "platform/base/jobs.h"

namespace lumidor::chess {
namespace {
constexpr int usualDepth = 4;
}

std::shared_ptr<ChessEngine> SecondChessEngine::CopyForSearch() const
{
    return std::make_shared<SecondChessEngine>(*this);
}

void SecondChessEngine::WarmUp() const
{
    second::Transpositions::Instance().Populate();
    ChessEngine::WarmUp();
}

MoveCode SecondChessEngine::ChooseCPUMove(const CPUMoveOptions& options, Random& rand)
{
    if (MoveCode move = TryToDoMoveFromOpeningBook(options.difficulty, rand)) return move;
    if (!options.useNewEngine && Enforce::NotNull(alphaBeta2_))
        return ChessEngine::ChooseCPUMove(options, rand);

    // The position crosses over as text and the move comes back the same way, since the two
    // engines have separate types. A depthOverride of -1 means the usual depth.
    second::IterativeSearch search(depthOverride == -1 ? usualDepth : depthOverride,
                                   second::Board(board.ToString()), Jobs::ShouldStop);
    // There is no line when the root has no legal move, or when the search was stopped before it
    // found one.
    if (search.PrincipalVariation.empty()) return InvalidMove;
    return board.GetMoveLenient(search.PrincipalVariation[0].ToString());
}

}  // namespace lumidor::chess
