// Plays the sliding picture: shows the shuffle, then counts slides until the picture is complete.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/sliding_picture/board_view.h"

namespace lumidor::sliding_picture {

class SlidingPuzzleGameController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<SlidingPuzzleLayoutOrganizer> boardView;
    Ref<Image> imageReference;

    void OnStart() override;
    bool HasBanners() override { return true; }
    bool GameHasDoneSomething() override { return doneSomething_; }
    std::string DescribeState() override;

    void Shuffle() { StartRoutine(ShufflePieces()); }  // from the position as it is
    void Press(int piece);

private:
    enum Reason { Shuffling = 1, Gliding };

    void InstantiateGame();
    Routine ShufflePieces();
    void AddPunto();  // counts a move
    void ShowMoves();
    void PositionCheck();  // after a glide
    void EndGame();

    Board board_;
    bool doneSomething_ = false;
};

}  // namespace lumidor::sliding_picture
