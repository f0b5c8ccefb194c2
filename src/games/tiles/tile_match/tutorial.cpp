/*
 * Builds the two menu pages that show the game on a small, scaled board. Both share one
 * Demonstration, which lays out a fixed layout when a page starts and then takes tiles through the
 * same stack controller that the game has. Each scripted press is paired with a call that takes
 * the tile at that place.
 */
#include "games/tiles/tile_match/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/tiles/tile_match/model/level_data.h"
#include "games/tiles/tile_match/view/level_stack_controller.h"

namespace lumidor::tile_match {
namespace {

constexpr float scale = 0.73f;
constexpr Vec2 smallBoardAt{0, 313}, smallStackAt{0, -241};  // before scaling

// Each lies within 4 x 3 tiles, and all its icons are forced.
using Layout = std::vector<UsefulTileData>;
// The lower left cell of a tile in the centre of the 8 x 6 cells; such a tile is drawn at
// smallBoardAt.
constexpr Vec2i middle{3, 2};
const Layout flat{{0, 0, 4, 1}, {0, 2, 4, 2}, {0, 4, 4, 3}, {0, 6, 4, 1}, {0, 0, 2, 3},
                  {0, 6, 2, 2}, {0, 1, 0, 2}, {0, 3, 0, 1}, {0, 5, 0, 3}};
const Layout layered{{0, 2, 4, 2}, {0, 4, 4, 3}, {0, 0, 2, 3}, {0, 2, 2, 1}, {0, 4, 2, 2},
                     {0, 6, 2, 1}, {0, 3, 0, 3}, {1, 1, 3, 1}, {1, 4, 1, 2}};

class Demonstration : public Component {
public:
    Demonstration()
    {
        TutorialBuilder::AddGround(object, tileSetView_.background);
        table_ = object.Add("Table", {.scale = scale}).With<LevelStackController>(smallBoardAt, smallStackAt);
        table_->levelView.isSilent = true;
    }

    void Start(const Layout& layout)
    {
        auto& view = table_->levelView;
        // Both pages use this view, so the board of the page before has to go first.
        view.ClearLevel();
        view.Initialize(GetLevelFromUsefulLevelData({.tilesData = layout}), tileSetView_);
        view.StartRoutine(view.AddTileViewsCo(false));
    }
    void Take(Vec2i position)
    {
        // One cell up and right of the lower left cell is the tile's centre. Nothing happens when
        // no accessible tile is near.
        if (auto* tile = table_->levelView.level().FindClosestAccessibleTile(position + Vec2i{1, 1}))
            table_->PerformStacked(*tile);
    }

private:
    // Declared before tileSetView_, whose initializer takes its address: members are initialized
    // in the order of declaration.
    const LevelConfig firstLevel_{1, 1};
    const TileSetView& tileSetView_ = TileSetsView::GetTileSetView(&firstLevel_);
    Ref<LevelStackController> table_;
};

void Take(TutorialBuilder& tutorial, Demonstration& game, std::initializer_list<Vec2i> positions)
{
    for (Vec2i position : positions)
        tutorial.Press((smallBoardAt + (position - middle) * (tilePixels / TILE_SIZE)) * scale)
            .Call([&game, position] { game.Take(position); })
            .Lift();
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& game = area.Add("Game").With<Demonstration>();
    TutorialBuilder tutorial(area);
    tutorial.Page("Three of a kind disappear.", "Tap tiles to move them into the row below.").Start([&game] {
        game.Start(flat);
    });
    // These three are the tiles with icon 1, so the last one completes the triple.
    Take(tutorial, game, {{0, 4}, {6, 4}, {3, 0}});

    tutorial.Page("Dark tiles are covered.", "Free them first. If all seven slots fill up, you lose.")
        .Start([&game] { game.Start(layered); });
    // The 1 at (1, 3) lies on the 1 at (2, 2) and must go first. The 2 from (4, 1) waits while the
    // 1 at (6, 2) completes the triple.
    Take(tutorial, game, {{1, 3}, {4, 1}, {2, 2}, {6, 2}});
}

}  // namespace lumidor::tile_match
