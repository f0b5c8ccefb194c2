/*
 * Searches the root one half-move deeper on each call of SearchDeeper, reusing what the shallower
 * searches left in the table, the killers, the history and the principal variation. EvalPosition
 * has MoveSequencer hand each legal child to Expand, which tries to dismiss it through CanSkip and
 * otherwise goes back down through EvalPositionTT. At depth zero QEval takes over and follows
 * captures. An abort makes each level return an empty result, so callers test Aborted before they
 * keep a score.
 */
#include "games/chess/shared/second_engine/iterative_search.h"

namespace lumidor::chess::second {

IterativeSearch::IterativeSearch(int depth, const Board& board, const std::function<bool()>& killSwitch)
    : IterativeSearch(board)
{
    while (Depth < depth) SearchDeeper(killSwitch);
}

void IterativeSearch::SearchDeeper(const std::function<bool()>& killSwitch)
{
    // All searches share one table, so the lock lasts for the whole iteration. Another search may
    // still run between two iterations and replace entries, which is why the best line is stored
    // again.
    std::lock_guard lock(table_.inUse);
    // The killers need slots for the new depth before any node asks for them.
    killers_.Expand(++Depth);
    history_.Scale();
    killSwitch_ = KillSwitch(killSwitch);
    if (!Aborted()) StorePVinTT();
    auto [score, variation] = EvalPosition(root_, 0, Depth, SearchWindow::Infinite);
    Score = score;
    PrincipalVariation = std::move(variation);
}

// The best line so far is searched first, even where its entries have been replaced.
void IterativeSearch::StorePVinTT()
{
    Board position = root_;
    for (int ply = 0; Move move : PrincipalVariation) {
        // Depth has already been raised, while the line comes from the search before. At Depth 5
        // the root is stored with 4 and the position after its first move with 3.
        table_.Store(position.ZobristHash(), Depth - 1 - ply, ply, SearchWindow::Infinite, Score, move);
        position.Play(move);
        ++ply;
    }
}

IterativeSearch::Result IterativeSearch::EvalPositionTT(const Board& position, int ply, int depth,
                                                        SearchWindow window)
{
    // A hit gives a score without moves, so a principal variation can be shorter than the depth.
    if (auto score = table_.GetScore(position.ZobristHash(), depth, ply, window)) return {*score};
    Result result = EvalPosition(position, ply, depth, window);
    // The table outlives this search, so it must not get the invalid scores of an aborted one.
    if (Aborted()) return {};
    table_.Store(position.ZobristHash(), depth, ply, window, result.score,
                 result.variation.empty() ? Move() : result.variation[0]);
    return result;
}

IterativeSearch::Result IterativeSearch::EvalPosition(const Board& position, int ply, int depth,
                                                      SearchWindow window)
{
    // Null moves and reductions can take the depth below zero. Mobility is costly, so it is
    // computed once here and serves the whole search of captures below this leaf.
    if (depth <= 0) {
        mobilityBonus_ = Evaluation::ComputeMobility(position);
        return {QEval(position, ply, window)};
    }
    ++NodesVisited;
    if (Aborted()) return {};

    Color color = position.SideToMove();
    Node node{position, ply, depth, window, position.IsChecked(color)};
    if (auto score = TryNullMove(node)) return {*score};
    MoveSequencer::Play(position, table_.GetBestMove(position.ZobristHash()), depth, killers_, history_,
                        [&](Move move, const Board& child) { return Expand(node, move, child); });
    // Pruned moves are counted too, so zero means that there is no legal move: mate or stalemate.
    // White mated at ply 3 scores 3 - 9999 = -9996, so a later mate is less bad for the loser.
    if (node.expanded == 0) return {node.inCheck ? Evaluation::Checkmate(color, ply) : 0};
    return {node.window.GetScore(color), std::move(node.variation)};
}

// The score, when the position is too good even if the side to move passes.
std::optional<int> IterativeSearch::TryNullMove(const Node& node)
{
    Color color = node.position.SideToMove();
    // Score is that of the previous iteration. Once it shows a mate, the plies near the root are
    // searched without passing: 0 to 2 at Depth 8.
    bool mayHideMate = GameOver() && node.ply <= Depth / 4;
    // A side in check may not pass, and against an infinite bound no score could be too good.
    if (mayHideMate || node.depth < 2 || node.inCheck || !node.window.CanFailHigh(color)) return {};
    Board passed = node.position;
    passed.PlayNullMove();
    int score = EvalPositionTT(passed, node.ply + 1, node.depth - 3, node.window.GetUpperBound(color)).score;
    return node.window.FailHigh(score, color) ? std::optional(score) : std::nullopt;
}

// Whether a move can't beat the best one so far: by its static score, or by a narrow and perhaps shorter
// search.
bool IterativeSearch::CanSkip(const Node& node, const Board& child)
{
    // Expand has already counted this move, so 1 is the first one. It gets the full window, to
    // give the others a score to beat.
    if (node.expanded == 1) return false;
    Color color = node.position.SideToMove();
    bool interesting = node.inCheck || child.IsChecked(child.SideToMove());
    // At depth 3 White may hope for 3 * 70 = 210 more. With a static score of -300 and a floor of
    // 0 that makes -90, so the move is skipped.
    int hope = child.Score() + int(color) * MAX_GAIN_PER_PLY * node.depth;
    if (!interesting && node.depth <= 4 && node.window.FailLow(hope, color)) return true;
    if (node.depth < 2) return false;

    // The fourth move and those after it are probed two half-moves shallower, unless a check is
    // involved.
    int reduction = interesting || node.expanded < 4 ? 0 : 2;
    Result probe =
        EvalPositionTT(child, node.ply + 1, node.depth - 1 - reduction, node.window.GetLowerBound(color));
    return node.window.FailLow(probe.score, color);
}

// Searches one move, and tells whether the others need no search.
bool IterativeSearch::Expand(Node& node, Move move, const Board& child)
{
    ++node.expanded;
    if (CanSkip(node, child)) return false;
    Color color = node.position.SideToMove();
    auto [score, variation] = EvalPositionTT(child, node.ply + 1, node.depth - 1, node.window);
    // True stops the sequencer before the meaningless score reaches the history or the table.
    if (Aborted()) return true;
    if (node.window.FailLow(score, color)) {
        history_.Bad(node.position, move, node.depth);
        return false;
    }

    // This must come before Cut, which narrows the window: the score belongs with the window in
    // which it was found.
    table_.Store(node.position.ZobristHash(), node.depth, node.ply, node.window, score, move);
    variation.insert(variation.begin(), move);
    node.variation = std::move(variation);
    if (!node.window.Cut(score, color)) return false;
    if (node.position[move.ToSquare] == Piece::None) {
        history_.Good(node.position, move, node.depth);
        killers_.Add(move, node.depth);
    }
    return true;
}

int IterativeSearch::QEval(const Board& position, int ply, SearchWindow window)
{
    ++NodesVisited;
    if (Aborted()) return 0;
    Color color = position.SideToMove();
    bool inCheck = position.IsChecked(color), hasMoved = false;
    // Nobody is forced to capture, so the static score counts as a choice of its own. Even when
    // Cut answers false it may have narrowed the window for the captures that follow. In check
    // there is no such choice, and all moves are tried.
    if (!inCheck && window.Cut(position.Score() + mobilityBonus_, color)) return window.GetScore(color);

    auto visit = [&](Move, const Board& child) {
        hasMoved = true;
        return window.Cut(QEval(child, ply + 1, window), color);
    };
    if (inCheck)
        MoveSequencer::Play(position, visit);
    else
        MoveSequencer::PlayCaptures(position, visit);

    if (!hasMoved && inCheck) return Evaluation::Checkmate(color, ply);
    // Without a capture to play, HasMoves tells a quiet position from stalemate, which scores 0.
    return hasMoved || HasMoves(position) ? window.GetScore(color) : 0;
}

}  // namespace lumidor::chess::second
