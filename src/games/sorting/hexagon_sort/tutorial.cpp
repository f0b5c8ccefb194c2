/*
 * Builds the three pages of the tutorial, in which a scripted finger drags the middle stack of a
 * hand onto a small board. The pages share one Demonstration, which holds a real Round and its
 * views: Start sets up the page's position, Drag carries the stack, and Drop places it in the
 * round and plays the steps that follow. The finger and the stack move separately and stay
 * together because they use the same places and the same duration.
 */
#include "games/sorting/hexagon_sort/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/sorting/hexagon_sort/board_view.h"
#include "games/sorting/hexagon_sort/hand_view.h"

namespace lumidor::hexagon_sort {
namespace {

constexpr float scale = 0.85f;
constexpr Vec2 boardInArea{0, 220}, handInArea{0, -160};  // in the area
constexpr Vec2 fingerAtStack = handInArea, fingerAtTarget = boardInArea + Vec2{0, 10};
constexpr Vec2i target{1, 1};
constexpr double dragSeconds = 0.7;

// A small board, and a hand whose middle stack moves by itself.
class Demonstration : public Component {
public:
    Demonstration()
    {
        board_ = object.Add("Board", {.at = boardInArea, .scale = scale}).With<BoardView>();
        hand_ = object.Add("Hand", {.at = handInArea, .scale = scale}).With<HandView>();
    }
    void Start(const Grid& grid, std::string_view hand)
    {
        // The routine of the page before may still be playing steps of round_, which is replaced
        // here.
        StopAllRoutines();
        round_ = {.grid = grid, .hand = {}};
        // The hand is read as a grid of one row, so "2211 000 3333" gives three slots, and slot 1
        // holds 000.
        for (auto [slot, x, y] : CreateGrid({hand})) round_.hand.push_back(slot.Stack);
        board_->Show(round_.grid);
        hand_->CreateHand(round_.hand);
    }
    void Drag()
    {
        hand_->OnHandSelected(1);
        GameTween::Value(*this, hand_->object.Position(), board_->Tile(target).object.Position(),
                         float(dragSeconds))
            .SetCurve(Ease::InOutCubic)
            .SetOnUpdate([this](Vec3 at) { hand_->CarryTo(at, board_->WorldScale()); });
    }
    void Drop()
    {
        hand_->OnHandDeselected(true);
        // The tile gets its pieces by hand, as the shown board doesn't follow round_ by itself.
        // The stack is read from the hand before PlaceHand uses it up.
        board_->Tile(target).pieces = round_.hand[1];
        round_.PlaceHand(1, target);
        StartRoutine(PlayCo());
    }

private:
    Routine PlayCo()
    {
        // Transfers and removals are awaited one at a time, so the next step is asked for when the
        // last one has been shown in full.
        for (auto step = round_.NextStep(); step; step = round_.NextStep()) {
            for (Transfer transfer : step->transfers) co_await board_->TransferBetweenStacks(transfer);
            for (Removal removal : step->removals) co_await board_->RemoveSequenceCompleted(removal);
            board_->OpenLocks(round_.grid, round_.score);
        }
        board_->SetActiveAllStackAmountUIs(true);
    }

    Round round_;
    Ref<BoardView> board_;
    Ref<HandView> hand_;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& game = area.Add("Game");
    game.With<SortingGroup>();
    auto& demonstration = game.With<Demonstration>();
    TutorialBuilder tutorial(area);
    auto page = [&](const char* headline, const char* text, const Grid& grid, const char* hand,
                    double seconds) {
        // The grid is captured by value because the page starts long after this call. The 0.1
        // seconds after MoveTo let the carrying tween end before Drop.
        tutorial.Page(headline, text)
            .Start([&demonstration, grid, hand] { demonstration.Start(grid, hand); })
            .Wait(0.3)
            .Press(fingerAtStack)
            .Call([&demonstration] { demonstration.Drag(); })
            .MoveTo(fingerAtTarget, dragSeconds)
            .Wait(0.1)
            .Call([&demonstration] { demonstration.Drop(); })
            .Lift()
            .Wait(seconds);
    };
    page("Drag the stacks onto the board.", "When no cell is free, the game is over.",
         CreateGrid({". - .", ". . .", "- . -"}), "2211 000 3333", 0);
    page("Equal colours gather.", "Neighbours with the same top colour join their pieces.",
         CreateGrid({". - 1133", "2200 . .", "- . -"}), "2211 000 3333", 1);
    // The dropped 222, the 2222 and the three 2s of 3222 make ten, which at a point each reaches
    // the 10 of "#10".
    page("Ten of a colour disappear.", "Each piece scores a point, and points open the locked cells.",
         CreateGrid({"2222 #10 1133", ". . 3222", "- . -"}), "0011 222 3333", 3);
}

}  // namespace lumidor::hexagon_sort
