// Plays naval battle: both sides place their fleets, then fire in turn, and a hit earns another shot. BLUE is
// the computer or a second person. Nothing is saved.
//
// controller_placement.cpp has the placement phase, controller.cpp the rest.
#pragma once
#include "framework/behaviours/shaker.h"
#include "gameframework/controller/level_controller_ext.h"
#include "games/party/naval_battle/computer_player.h"
#include "games/party/naval_battle/placement/fleet_editor.h"
#include "games/party/naval_battle/placement/placement_ui.h"
#include "games/party/naval_battle/variants.h"
#include "games/party/naval_battle/view/canon.h"
#include "games/party/naval_battle/view/game_ui.h"
#include "platform/draw/camera.h"

namespace lumidor::naval_battle {

class ControllerBattleship : public LevelControllerExt {
public:
    struct Scene {
        Ref<Camera> camera;
        Ref<Shaker> cameraShaker;  // on the table, since a canvas moves with its camera
        Ref<SceneObject> world, table;
        Ref<BattleshipGameUI> gameUI;
        Ref<BattleshipPlacementUI> placementUI;
        Ref<BattleshipCanon> canons[2];
        Place placingBoard;  // where a board stands while its fleet is placed
    };

    ControllerBattleship(BattleshipOptions options, const Scene& scene);

    const BattleshipBoard& BoardOf(Player owner) const { return sides_[GetPlayerIndex(owner)].board; }

    void OnStart() override;
    void Initialize() override;
    bool GameHasDoneSomething() override { return !BoardOf(Player::RED).PlacedShips().empty(); }
    std::string DescribeState() override;

private:
    enum BlockingReason { NotAPersonsMove = 1 };

    struct Side {
        BattleshipBoard board;
        Ref<BoardView> view;
        Ref<FleetEditor> pieces;
    };

    Side& SideOf(Player owner) { return sides_[GetPlayerIndex(owner)]; }
    Player Opponent() const { return gameView()->GetNextPlayerInTurnCycle(currentPlayer_); }
    // The one that is being filled or fired at.
    Side& CurrentBoard() { return SideOf(placeMode_ ? currentPlayer_ : Opponent()); }
    BattleshipCanon& GetPlayerCannon(Player player) const { return *scene_.canons[GetPlayerIndex(player)]; }
    BattleshipPlayerContainer& Panel() const
    {
        return scene_.placementUI->GetPlayerContainer(currentPlayer_);
    }

    // --- placing --------------------------------------------------------------------------------------
    void InitializePlacingBoards();
    void BuildBoard(Player owner);
    void SetupPlacingBoard();
    void StartPlacing();
    Routine ShowPiecesCo();
    void ChangePlacingPlayer();
    Routine BotPlacementRoutine();
    Routine TimeOutCo();
    void RandomButtonClicked();
    void ClearButtonClicked();
    void PlacementOkButtonClicked();
    bool CheckIfAllShipsArePlaced();
    bool CheckIfAllBoardsAreSetup() const;
    void StartBattle();

    // --- the battle -----------------------------------------------------------------------------------
    void NextPlayer(float delay = 0);
    void ChangePlayer();
    void StartTurn();
    void OfferShot();
    void BotPlay();
    Routine BotRoutine();
    void OnTouch(Vec2i cell);
    void OnTouchCell(Vec2i cell);
    void OnImpact(Vec2i cell);
    void OnHit(const Shot& shot);
    void CheckEndGame();
    Routine EndGameCo();
    void HideCannons();

    void ShakeCamera(float intensity);
    void SetBackgroundColor(Tint color);
    void PlayAudioRandomPitch(const char* clip) { PlayAudio(clip, {.randomPitch = 0.1f}); }

    const BattleshipOptions options_;
    const Scene scene_;
    Variants variants_;
    Side sides_[2];
    Player currentPlayer_ = Player::RED;
    bool placeMode_ = true;
    RoutineHandle randomPlacement_;
    ComputerPlayer computer_;
    bool botIsPlaying_ = false;
    Tint defaulBackgroundColor_;
};

}  // namespace lumidor::naval_battle
