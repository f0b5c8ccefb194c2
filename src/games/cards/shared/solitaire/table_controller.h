// What the controllers of klondike and freecell share: dealing, and turning touches into moves.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/cards/shared/card_sound_fx.h"
#include "games/cards/shared/solitaire/card_table.h"
#include "ui/smart_toast.h"
#include "ui/touch/drag_manager.h"

namespace lumidor::cards {

inline constexpr const char *moveCardSound = "card_move", *smallMoveCardSound = "card_nudge",
                            *undoSound = "undo";

class TableController : public LevelControllerExt {
public:
    // --- set by the scene ------------------------------------------------------------------------------
    Ref<SceneObject> layoutParent;
    Ref<Camera> myCamera;
    Ref<PowerButton> undoButton;
    Ref<Particles> winEffect;
    float maxSpaceAtTopOfScreen = 0.9f;
    float winAnimationDelay = 0.8f;

    CardTable& View() const { return *view; }
    bool IsDragging() const { return drag_.has_value(); }

    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !IsDragging() && (!isEnding || gameWon()); }
    void GameIsAboutToPause() override { dragManager_.GameIsAboutToPause(); }
    void OnFrame() override;

protected:
    enum BlockingReason { Dealing = 2, BeforeResumeQuestion = 3, Ending = 4 };

    // Where dragged cards would land, or else what to tell a player who drops them here.
    struct Drop {
        std::optional<PileId> pile;
        std::function<void()> callIfEndDragWithThis;
    };

    // --- the game's rules ------------------------------------------------------------------------------
    virtual const Table& GetTable() const = 0;
    virtual bool OnPress(Vec2 point) = 0;  // true for a press that is meant for something else than a card
    virtual CardList Grab(CardInfo card) = 0;  // what comes along; nothing to refuse
    virtual Drop GetAvailablePile(const CardList& run, PileId origin, Vec2 at) = 0;
    virtual std::optional<PileId> OnCardsTapped(const CardList& run) = 0;  // where they go
    virtual void MoveCards(const Move& move) = 0;
    virtual void OnReturn(PileId origin) { (void)origin; }  // held cards are on their way back
    virtual void PlayMoveSound(bool far);

    // --- for the game ----------------------------------------------------------------------------------
    void UseTable(CardTable& table);
    Routine DealCo();
    Routine AskToResumeCo();
    Routine LandingCo(Move move);  // until the cards have arrived, then a foundation's sound
    Routine FinishCo(float delay);
    void ShowWinEffect();
    void PlayMoveSoundOf(const Move& move);  // once the view has sent its cards on their way
    bool IsLocked(PileId pile) const { return View()[pile].locked(); }
    // Whether the dragged cards would have landed there a frame ago.
    bool IsDropPile(PileId pile) const { return drag_ && drag_->drop.pile == pile; }
    // The arguments of a hint during which these cards and piles glow.
    ConfusedInput Highlighting(CardList cards, std::vector<PileId> piles = {}) const;
    static std::vector<PileId> IdsOf(std::span<const Pile> piles);

    Ref<CardTable> view;
    CardSoundFx& sounds = object.With<CardSoundFx>();
    bool isEnding = false;

private:
    struct Drag {
        CardList run;
        PileId origin;
        Vec2 deltaTouch;  // from the finger to the card
        double clickTime;
        Vec2 clickPosition;
        Drop drop;
    };

    bool OnTouch(const Touch& touch);
    bool OnClick(const Touch& touch);
    void EndDrag(const Touch& touch);
    void ReturnCards();
    void RefuseCards();  // returns them and shakes them

    DragManager dragManager_;
    std::optional<Drag> drag_;
};

}  // namespace lumidor::cards
