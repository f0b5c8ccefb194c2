// The second engine's search: principal-variation alpha-beta, one half-move deeper each time, with null
// moves, futility pruning, late-move reductions and a search of captures at the leaves. Scores are White's.
#pragma once
#include <functional>
#include <limits>

#include "games/chess/shared/second_engine/move_order.h"
#include "games/chess/shared/second_engine/transpositions.h"

namespace lumidor::chess::second {

// Aborts a search. It stays set once its function has returned true.
class KillSwitch {
public:
    KillSwitch() = default;
    explicit KillSwitch(std::function<bool()> function) : function_(std::move(function)) { Get(true); }
    bool Get(bool update) { return aborted_ = aborted_ || (update && function_ && function_()); }

private:
    std::function<bool()> function_;
    bool aborted_ = false;
};

class IterativeSearch {
public:
    static constexpr int QUERY_TC_FREQUENCY = 25;  // positions between two polls of the kill switch
    static constexpr int MAX_GAIN_PER_PLY = 70;

    explicit IterativeSearch(const Board& board,
                             std::int64_t maxNodes = std::numeric_limits<std::int64_t>::max())
        : root_(board), maxNodes_(maxNodes)
    {}
    // Searches at once.
    IterativeSearch(int depth, const Board& board, const std::function<bool()>& killSwitch = {});

    // After an abort the score and the variation mean nothing.
    void SearchDeeper(const std::function<bool()>& killSwitch = {});
    bool Aborted()
    {
        return NodesVisited >= maxNodes_ || killSwitch_.Get(NodesVisited % QUERY_TC_FREQUENCY == 0);
    }
    bool GameOver() const { return Evaluation::IsCheckmate(Score); }

    std::int64_t NodesVisited = 0;
    int Depth = 0, Score = 0;
    std::vector<Move> PrincipalVariation;

private:
    struct Result {
        int score = 0;
        std::vector<Move> variation;
    };
    // A position whose moves are being searched.
    struct Node {
        const Board& position;
        int ply, depth;
        SearchWindow window;
        bool inCheck;
        int expanded = 0;  // moves so far, the pruned ones included
        std::vector<Move> variation;
    };

    void StorePVinTT();
    Result EvalPositionTT(const Board& position, int ply, int depth, SearchWindow window);
    Result EvalPosition(const Board& position, int ply, int depth, SearchWindow window);
    std::optional<int> TryNullMove(const Node& node);
    bool CanSkip(const Node& node, const Board& child);
    bool Expand(Node& node, Move move, const Board& child);
    int QEval(const Board& position, int ply, SearchWindow window);

    Board root_;
    std::int64_t maxNodes_;
    Transpositions& table_ = Transpositions::Instance();
    KillerMoves killers_;
    History history_;
    KillSwitch killSwitch_;
    int mobilityBonus_ = 0;  // of the leaf at which the present search of captures began
};

}  // namespace lumidor::chess::second
