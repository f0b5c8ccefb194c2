// The computer player of Extra Hard: the usual engine, with the second engine's search for its moves.
#pragma once
#include "games/chess/shared/engine/chess_engine.h"

namespace lumidor::chess {

class SecondChessEngine : public ChessEngine {
public:
    using ChessEngine::ChessEngine;

    std::shared_ptr<ChessEngine> CopyForSearch() const override;
    void WarmUp() const override;
    // Without `useNewEngine` the first engine searches, with its handicap.
    MoveCode ChooseCPUMove(const CPUMoveOptions& options, Random& rand) override;
};

}  // namespace lumidor::chess
