/*
 * Builds the tutorial as a script of finger moves over a real game. Each page begins with
 * Demonstration::Start, which loads a new position into the one shared model and builds a new
 * table for it. The steps then move the finger, let the view fly the block along and change the
 * model by direct calls. ShowsTutorialPage stands apart and decides which pages suit the player's
 * buttons.
 */
#include "games/blocks/block_burst/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/widgets/power_button.h"
#include "games/blocks/block_burst/view/look.h"
#include "games/blocks/block_burst/view/table_view.h"
#include "games/blocks/block_burst/view/text_celebration_controller.h"
#include "models/minigame_settings.h"

namespace lumidor::block_burst {
namespace {

constexpr float scale = 0.54f, dragSeconds = 0.8f;
constexpr Vec2 tableAt{0, 202}, buttonAt{350, 20};  // in the area

// Ids of blocks.
constexpr int corner = 5, upright3 = 9, square = 13, flat4 = 14, tee = 16, bigCorner = 35, bigSquare = 40;

// A real game on a small table, with one of the buttons beside it.
class Demonstration : public Component {
public:
    BlockBurst model;

    void Start(const char* board, BlockIds hand, const char* buttonIcon)
    {
        object.DeleteAllChildren();
        table_ = object.Add("Table", {.at = tableAt, .scale = scale}).With<TableView>();
        // The table and the praise are attached before the position is loaded, so they are there
        // for whatever loading reports.
        table_->Follow(model);
        auto& celebration = table_->object.Add("Celebrations").With<TextCelebrationController>();
        model.OnBonusScore.Add(celebration, [&celebration](const Bonus& bonus) { celebration.Show(bonus); });
        model.InitializeFromLoadedData(
            {.cells = CellsOf(board), .blockOptions = {{0, hand[0], 0}, {1, hand[1], 1}, {2, hand[2], 5}}});
        if (!buttonIcon) return;
        // Only a picture: the script calls the model itself, so the button takes no touches.
        AddPowerButton(object, "Power", {.icon = buttonIcon}, {.at = buttonAt})
            .object.With<Group>()
            .touchable = false;
    }
    void Fly(int slot, Vec2i to) { table_->FlyBlock(slot, to, dragSeconds); }
    void Preview(int slot, Vec2i at)
    {
        // The answer is not needed here. The slot must still hold its block, so this comes before
        // TryDrop.
        table_->gridController.CanDropBlockAt(GridController::CenterOf(at), *model.currentBlockOptions[slot]);
    }

private:
    Ref<TableView> table_;
};

Vec2 InArea(Vec2 position)
{
    return tableAt + position * pitch * scale;
}

void DragAndDrop(TutorialBuilder& tutorial, Demonstration& game, int slot, Vec2i to)
{
    constexpr Vec2 belowBlock{0, -1};
    // The block flies and the finger moves for the same dragSeconds, which keeps them together.
    // The finger ends one square below the target. Slot and target are captured by value, as the
    // steps run after this function has returned.
    tutorial.Wait(0.3)
        .Press(InArea(BlockOptionController::PositionOf(slot)))
        .Call([&game, slot, to] { game.Fly(slot, to); })
        .MoveTo(InArea(GridController::CenterOf(to) + belowBlock), dragSeconds)
        .Call([&game, slot, to] { game.Preview(slot, to); })
        .Wait(0.4)
        .Call([&game, slot, to] { game.model.TryDrop(slot, to); })
        .Lift();
}

}  // namespace

bool ShowsTutorialPage(int marker)
{
    using enum PowerButtonsAvailable;
    if (marker != 8 && marker != 10 && marker != 14) return true;
    auto& settings = MinigameSettings::Instance();
    int explains = settings.BlockBurstExplainPowerButtonsInTutorialAbValue();
    auto buttons = settings.PowerButtonsAvailable();
    if (explains == 0 || buttons == None) return false;
    // Page 8 is for refresh, 14 for hint, and 10 for undo, which each set named here has. With
    // explains at 1 and UndoRefreshHint, 10 and 14 show but 8 does not.
    if (marker == 8)
        return explains != 1 &&
               (buttons == UndoRefresh || buttons == UndoHammerRefresh || buttons == UndoRefreshHint);
    return marker == 10 || buttons == UndoHint || buttons == UndoHammerHint || buttons == UndoRefreshHint;
}

void BuildTutorial(SceneObject& area)
{
    TutorialBuilder::AddGround(area, ground);
    auto& game = area.Add("Game").With<Demonstration>();
    auto start = [&game](const char* board, BlockIds hand, const char* buttonIcon = nullptr) {
        // Runs when its page starts, so it keeps its own copy of the hand; the board is a literal
        // and lives on.
        return [&game, board, hand, buttonIcon] { game.Start(board, hand, buttonIcon); };
    };

    TutorialBuilder tutorial(area);
    tutorial.Page("Drag the pieces onto the board.", "You can't turn them.")
        .Start(start("33...... 3322....", {corner, tee, square}));
    DragAndDrop(tutorial, game, 1, {5, 3});

    tutorial.Page("Full lines disappear.", "Fill a row, a column or several at once.")
        .Start(start("...2.... ...2.... ...4.... ...4.... 6..3.... 66...... 00..22.3 444.3333",
                     {tee, upright3, square}));
    // Fills column 3 from y 0 to 2, which completes that column and row 0 with one drop.
    DragAndDrop(tutorial, game, 1, {3, 0});

    tutorial
        .Page("Keep the combo going!",
              "Clear again within three moves. When no piece fits, the game is over.")
        .Start(start("6....... 6622.... 4....... 333..444", {flat4, tee, square}));
    // The target is the lower right square of the block, so this one covers x 3 and 4 and
    // completes row 0. The flat block then completes row 2 with the very next drop, which keeps
    // the combo.
    DragAndDrop(tutorial, game, 2, {4, 0});
    tutorial.Wait(0.6);
    DragAndDrop(tutorial, game, 0, {7, 2});
    tutorial.Wait(1.2);

    tutorial.Page("Bad pieces?", "Refresh deals three new ones.")
        .Start(start("..3..2.. .33..22. ........ 4..00..6 44.00.66 ..2..3.. 122..331 11.44.11",
                     {bigSquare, bigCorner, flat4}, "refresh"))
        .Wait(0.5)
        .Press(buttonAt)
        .Call([&game] { game.model.Refresh(); })
        .Lift();

    tutorial.Page("Wrong place?", "Undo takes the last piece back.")
        .Start(start("33...... 3322....", {corner, tee, square}, "undo"));
    DragAndDrop(tutorial, game, 2, {4, 4});
    tutorial.Press(buttonAt).Call([&game] { game.model.PerformUndo(); }).Lift();

    // Set by hand, not asked from the model: the square block fills the gap at x 3 and 4 of row 0.
    // A changed board needs a new target.
    constexpr Vec2i hinted{4, 0};
    tutorial.Page("Need help?", "A hint finds a good place for you.")
        .Start(start("6....... 662..33. 442..333", {tee, square, corner}, "hint"))
        .Wait(0.5)
        .Press(buttonAt)
        .Call([&game, hinted] { game.Fly(1, hinted); })
        .Lift()
        .Wait(dragSeconds)
        .Call([&game, hinted] { game.model.TryDrop(1, hinted); })
        .Wait(0.5);
}

}  // namespace lumidor::block_burst
