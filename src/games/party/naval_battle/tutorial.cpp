/*
 * Builds the tutorial pages from a real board, fleet editor and cannon in small. Lesson owns these
 * and offers the actions, while TutorialBuilder moves the hand and calls them at the right step.
 * The hand only points: the pressing and firing happen in Lesson, so positions and times must
 * match on both sides. Each page begins with a set-up that discards what the page before left.
 */
#include "games/party/naval_battle/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/party/naval_battle/placement/fleet_editor.h"
#include "games/party/naval_battle/view/canon.h"
#include "platform/draw/canvas.h"

namespace lumidor::naval_battle {
namespace {

constexpr Vec2i boardSize{7, 5};
constexpr float pitch = 100, dragTime = 0.8f;
// The ship waits above the board, where the hand leaves the texts free. The cannon stands below it.
constexpr Vec2 placingAt{0, -80}, battleAt{0, 85}, canonAt{0, -290};
constexpr Vec2 traySlot{3, 5.5f};
constexpr ShipKind cruiser = fleet[2], patrolBoat = fleet[4];

// The board, made anew for each page.
class Lesson : public Component {
public:
    Lesson()
    {
        object.With<SortingGroup>();  // keeps ships and marks below the finger
        // The player's own touches must not disturb the scripted ship.
        object.With<Group>().touchable = false;
    }

    void SetUpPlacing()
    {
        Reset(placingAt);
        auto& editor = view_->object.Add("Pieces").With<FleetEditor>(board_, *view_);
        auto& boat = editor.AddPiece(patrolBoat, traySlot, 0);
        boat.SetPlacedShip(board_.PlaceShip(patrolBoat, {0, 4}, 0), false, false);
        piece_ = editor.AddPiece(cruiser, traySlot, 0);
        for (auto* piece : editor.Pieces()) piece->view.Show();
        editor.Refresh();
    }
    // Plays a whole gesture, from press to release. The hand's MoveTo takes the same dragTime,
    // which keeps the ship beneath it. Like Turn, it needs SetUpPlacing first, as that sets
    // piece_.
    void Drag(Vec2 to)
    {
        piece_->OnPress();
        GameTween::Value(*piece_, traySlot, to, dragTime)
            .SetCurve(Ease::InOutCubic)
            .SetOnUpdate([piece = piece_](Vec2 finger) { piece->OnHold(finger, 1); })
            .SetOnComplete([piece = piece_] { piece->OnRelease(); });
    }
    void Turn() { piece_->Rotate(); }

    void SetUpBattle(const std::vector<Vec2i>& earlierShots)
    {
        Reset(battleAt);
        canon_ = object.Add("Canon", {.at = canonAt}).With<BattleshipCanon>(Player::RED);
        board_.PlaceShip(cruiser, {2, 3}, 0);
        board_.PlaceShip(patrolBoat, {5, 0}, 90);
        // Comes after both ships are placed, as it makes views only for ships on the board, and
        // before the earlier shots, as a sinking one looks up its ship's view.
        view_->AddShips();
        // Earlier shots skip the cannon and show their result at once.
        for (Vec2i cell : earlierShots) Fire(cell);
    }
    void Shoot(Vec2i cell)
    {
        view_->Cell(cell).ShowCrosshair();
        Vec3 target = view_->Cell(cell).object.Position();
        // Each step waits for the one before: the cannon turns, the ball flies, and only its
        // landing fires at the board.
        canon_->LookAt(target, [this, cell, target] {
            canon_->Shoot(
                target, [this, cell] { Fire(cell); }, 1);
        });
    }

private:
    void Fire(Vec2i cell) { view_->Play(board_.Fire(cell), Player::RED); }
    void Reset(Vec2 boardAt)
    {
        object.DeleteAllChildren();
        // The view keeps a reference to board_, so the old view goes first, and the board is
        // refilled in place before a new view reads it.
        board_ = {boardSize, true};
        view_ = object.Add("Board", {.at = boardAt}).With<BoardView>(board_, Player::BLUE, pitch);
    }

    BattleshipBoard board_{boardSize, true};
    Ref<BoardView> view_;
    Ref<BattleshipCanon> canon_;
    Ref<BattleshipPlacementShip> piece_;
};

Vec2 FingerAt(Vec2 boardAt, Vec2 point)
{
    // The same sum as BoardView::PlaceOf, moved to where the board lies. The middle of 7 by 5
    // cells is (3, 2), so in battle the cell (3, 3) is 100 + 85 = 185 above
    // TutorialBuilder::boardAt.
    return TutorialBuilder::boardAt + boardAt + (point - (boardSize - Vec2i{1, 1}) * 0.5f) * pitch;
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    TutorialBuilder::AddGround(area, PlayerMethods::GetBackgroundColor(Player::BLUE));
    auto& lesson = area.Add("Lesson", {.at = TutorialBuilder::boardAt, .size = TutorialBuilder::boardSize})
                       .With<Lesson>();
    TutorialBuilder tutorial(area);

    // Being static, it can be used in the lambdas without a capture.
    static constexpr Vec2 berth{4, 2};
    tutorial.Page("Hide your fleet.", "Drag a ship onto the board, and tap it to turn it.")
        .Start([&lesson] { lesson.SetUpPlacing(); })
        .Wait(0.3)
        .Press(FingerAt(placingAt, traySlot))
        .Call([&lesson] { lesson.Drag(berth); })
        .MoveTo(FingerAt(placingAt, berth), dragTime)
        .Lift()
        .Wait(0.5)
        .Press(FingerAt(placingAt, berth))
        .Call([&lesson] { lesson.Turn(); })
        .Lift()
        .Wait(0.6);

    auto battle = [&](const char* headline, const char* text, std::vector<Vec2i> earlier,
                      std::vector<Vec2i> shots) {
        // The shots are captured by value because the page starts after this function has
        // returned.
        tutorial.Page(headline, text).Start([&lesson, earlier] { lesson.SetUpBattle(earlier); });
        for (Vec2i cell : shots)
            tutorial.Wait(0.3)
                .Press(FingerAt(battleAt, cell))
                .Call([&lesson, cell] { lesson.Shoot(cell); })
                .Lift()
                .Wait(0.6);
        tutorial.Wait(1);
    };
    // (3, 3) hits the middle of the cruiser and (3, 2) misses just below it.
    battle("Tap a cell to fire.", "A hit earns another shot. A miss ends your turn.", {}, {{3, 3}, {3, 2}});
    // The first two shots repeat the page before, and the last two earlier ones sink the patrol
    // boat. The two shots shown then finish the cruiser and with it the fleet.
    battle("Sink the whole fleet to win.",
           "A hit scores 1 point, a sunk ship 3 more.\nShips never lie side by side.",
           {{3, 3}, {3, 2}, {1, 1}, {5, 0}, {5, 1}}, {{4, 3}, {2, 3}});
}

}  // namespace lumidor::naval_battle
