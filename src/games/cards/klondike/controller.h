// Plays klondike: deals, moves, draws, one step of undo, and the automatic finish.
#pragma once
#include "games/cards/klondike/hints.h"
#include "games/cards/klondike/saved_game.h"
#include "games/cards/shared/solitaire/deal_history.h"
#include "games/cards/shared/solitaire/table_controller.h"

namespace lumidor::klondike {

// Connects the rules, which live in `Round`, with the table on the screen. The base class asks it
// which cards may be grabbed and where they may go, then hands back the chosen move through
// `MoveCards`.
class SolitaireController : public TableController {
public:
    static constexpr float undoButtonY = 180;  // from the lower edge, without a banner

    const Round& GetRound() const { return round_; }
    void OnUndoButtonClick();

    void Initialize() override;
    void Restart() override;
    void GameIsAboutToExit() override;
    bool HasBanners() override { return true; }
    void OnBannerHeightChanged(float height) override;
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override { return round_.ToString(); }

private:
    const Table& GetTable() const override { return round_.table; }
    bool OnPress(Vec2 point) override;
    // The round alone decides which cards come along, so the screen needs no rules of its own.
    CardList Grab(CardInfo card) override { return round_.Grab(card); }
    Drop GetAvailablePile(const CardList& run, PileId origin, Vec2 at) override;
    std::optional<PileId> OnCardsTapped(const CardList& run) override;
    void MoveCards(const Move& move) override;

    bool LoadState();
    Routine InitCardsRoutine(bool wasRestored);
    void PressStock();
    void DoUndo();
    void ShowRound();
    void NoteCorrectMove(PileId destination);
    void CheckForAcesConfusedToast();
    Routine AfterMoveCo(Move move);
    void TryEndAnimation();
    Routine EndAnimationCo();

    // Holds the true position; the view is redrawn from it after each change.
    Round round_;
    // Saved beside the round. `ShowRound` copies the score into it.
    SavedScore extra_;
    DealHistory history_{"solitaire"};
    // Empty until `Initialize` has the experiment values, so no input may arrive before that.
    std::optional<Hints> hints_;
};

}  // namespace lumidor::klondike
