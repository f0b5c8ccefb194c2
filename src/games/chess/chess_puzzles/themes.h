// What a puzzle is about. Each theme is one bit of its theme set, and the saved statistics are kept by bit.
#pragma once

namespace lumidor::chess_puzzles {

// Themes that exist for each kind of piece follow each other in the order pawn, knight, bishop, rook, queen.
enum Theme {
    THEME_PAWN_FORK = 0,  // the king's is the sixth
    THEME_FORK = 6,
    THEME_PIN,
    THEME_SKEWER,
    THEME_DISCOVERED_ATTACK,
    THEME_DISCOVERED_CHECK,
    THEME_DOUBLE_CHECK,
    THEME_HANGING_PIECE,
    THEME_DEFENSIVE_MOVE = 13,
    THEME_SACRIFICE,
    THEME_QUEEN_SACRIFICE,
    THEME_QUIET_MOVE,
    THEME_OPENING,
    THEME_MIDDLEGAME,
    THEME_ENDGAME = 19,
    THEME_PAWN_ENDGAME,
    THEME_PROMOTION = 25,
    THEME_ADVANCED_PAWN,
    THEME_EN_PASSANT,
    THEME_CASTLING,
    THEME_BACKWARD_MOVE,
    THEME_LONG_MOVE,
    THEME_EXCHANGE,
    THEME_MATE = 32,
    THEME_MATE_IN_1 = 33,
    THEME_MATE_IN_2,
    THEME_MATE_IN_3,
    THEME_BACK_RANK_MATE,
    THEME_SMOTHERED_MATE,
    THEME_KING_HUNT,
    THEME_ONE_MOVE = 39,  // two, three and four moves follow
    THEME_PAWN_MATE = 43,
    THEME_WINS_PAWN = 48,
    THEME_TRAPPED_PIECE = 53,
    THEME_DECOY,
    THEME_REMOVES_DEFENDER,
    THEME_KINGSIDE_ATTACK,
    THEME_QUEENSIDE_ATTACK,
    THEME_ONLY_CHECKS,
    THEME_STARTS_IN_CHECK = 59,
};

}  // namespace lumidor::chess_puzzles
