/*
 * Builds one bolt for each pile of the board, then plays a fixed run of moves and one undo on them
 * as a coroutine, with pauses between the steps.
 */
#include "games/sorting/ring_sort/toolbox/example_scene.h"

namespace lumidor::ring_sort {

void ExampleScene::OnStart()
{
    auto& effects = object.Add("Effects").With<sorting::SortEffects>();
    auto& nuts = object.With<NutPool>();
    board[1].HideColors();
    for (auto& pile : board) {
        // Centres the five piles: ids 0 to 4 stand at -388, -194, 0, 194 and 388.
        auto& place = object.Add("Bolt", {.at = {194.f * (pile.id - 2), 0}});
        bolts.push_back(place.With<BoltController>(effects, nuts));
        bolts.back()->Init(pile, sorting::allColorsPennick);
        bolts.back()->InstantiateNuts(false, pile.id == 0);
    }
    StartRoutine(PlayCo());
}

Routine ExampleScene::MoveCo(int from, int to)
{
    bolts[from]->Select();
    co_await Seconds(0.8);
    // Each pour overwrites this, so only the latest one can be undone.
    lastMove_ = bolts[from]->DoPour(*bolts[to]);
    co_await Seconds(1.1);
}

Routine ExampleScene::PlayCo()
{
    static constexpr Vec2i moves[] = {{0, 4}, {1, 4}, {0, 3}, {2, 3}, {0, 2}};
    co_await Seconds(2);
    for (Vec2i move : moves) co_await MoveCo(move.x, move.y);
    co_await Seconds(0.3);
    co_await MoveCo(1, 4);
    co_await Seconds(0.8);
    // These must be the two bolts of the last MoveCo(), since lastMove_ describes that pour.
    bolts[1]->DoUndo(*bolts[4], lastMove_);
    co_await Seconds(1.5);
    for (auto& bolt : bolts) bolt->DoLevelCompleteEffect();
}

}  // namespace lumidor::ring_sort
