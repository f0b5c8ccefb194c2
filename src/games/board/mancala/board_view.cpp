/*
 * Shows a mancala position as seeds that roll about in a simulated field. Show lays out a position
 * at once, while the routines and Sweep give the field orders to gather, sow or transfer. OnFrame
 * then steps the field, moves the pictures and updates the counts, so a count follows the seeds as
 * they arrive and not the rules.
 */
#include "games/board/mancala/board_view.h"

#include "collections/list_extensions.h"
#include "foundation/text/format.h"
#include "games/board/shared/board_look.h"
#include "games/board/shared/touch_area.h"
#include "platform/draw/image.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor::mancala {
namespace {

constexpr float delayBetweenBalls = 0.1f, secondsAfterSowing = 0.3f, secondsAfterCapture = 0.6f;
constexpr float nearlyStill = 100, still = 2;  // pixels a second
constexpr float longestSettling = 3;

}  // namespace

BoardView::BoardView(std::function<void(int)> onTap)
{
    board::MakePanel(object, {880, 1610}, 64);
    object.With<SortingGroup>();
    for (int hole = 0; hole < numHoles; ++hole) {
        Vec2 at = PlaceOf(hole);
        holes_[hole] = object.Add("Hole", {.at = at}).With<Hole>(hole);
        // Without onTap the board is for looking at only. Stores get no touch area, as they cannot
        // be played.
        if (!onTap || IsMancala(hole)) continue;
        // Its count takes taps too.
        object.Add(Format("Pit{0}", hole), {.at = {at.x * 1.6f, at.y}, .size = {340, 196}})
            .With<board::TouchArea>(object, [onTap, hole] { onTap(hole); });
    }
    // All pictures are made once and hidden. Show switches on as many as the field has balls,
    // which must not exceed mostSeeds.
    for (int i = 0; i < mostSeeds; ++i)
        seeds_[i] = object.Add("Seed", {.active = false}).With<Image>(Format("mancala/seed_{0}", i % 3));
}

void BoardView::Show(const Board& position)
{
    // Has to come first, or a move still waiting in a routine would go on sowing into the new
    // position.
    StopAllRoutines();
    field_.Deal(position);
    Offer({});
    for (int hole = 0; hole < numHoles; ++hole) holes_[hole]->ShowCount(position.holes[hole]);
    for (std::size_t i = 0; i < seeds_.size(); ++i) {
        seeds_[i]->object.SetActive(i < field_.Balls().size());
        board::PopIn(seeds_[i]->object);
    }
    PlaceSeeds();
}

void BoardView::Offer(const std::vector<int>& pits)
{
    for (int hole = 0; hole < numHoles; ++hole) holes_[hole]->Offer(Contains(pits, hole));
}

Routine BoardView::TransferBalls(int pit)
{
    Offer({});
    // Gather tells how many seeds the pit gave up, and that fixes the path. Four seeds take 0.4 s
    // to sow, after the time they need to come together.
    auto targets = GetNextHoles(pit, field_.Gather(pit));
    co_await Seconds(SeedField::moveToCenterDuration);
    for (int hole : targets) {
        field_.Sow(hole);
        co_await Seconds(delayBetweenBalls);
    }
    co_await SettleCo(nearlyStill);
    co_await Seconds(secondsAfterSowing);
}

Routine BoardView::CaptureOppositeHoleRoutine(int pit)
{
    holes_[GetOpposite(pit)]->CaptureEffect();
    // Waits for a much lower speed than after sowing, so that the last seed has come to rest in
    // its pit before both pits are emptied.
    co_await SettleCo(still);
    // The pit is the one where the last seed fell, so its owner is the capturing side and gets
    // both lots.
    for (int emptied : {pit, GetOpposite(pit)}) field_.Transfer(emptied, GetMancala(OwnerOf(pit)));
    co_await SettleCo(nearlyStill);
    co_await Seconds(secondsAfterCapture);
}

Routine BoardView::SettleCo(float slowerThan)
{
    // The time limit keeps a seed that goes on rolling from holding up the game for more than 3 s.
    co_await Until([this, slowerThan] { return field_.FastestSpeed() < slowerThan; }, longestSettling);
}

void BoardView::Sweep()
{
    // Only starts the transfers; OnFrame carries them out. Each side's seeds go to its own store,
    // which agrees with Board::ScoreOf once the game is over.
    for (int hole = 0; hole < numHoles; ++hole)
        if (!IsMancala(hole)) field_.Transfer(hole, GetMancala(OwnerOf(hole)));
}

void BoardView::OnFrame()
{
    if (field_.IsAsleep()) return;
    field_.Step(Time::Delta());
    PlaceSeeds();
    for (int hole = 0; hole < numHoles; ++hole) {
        int count = field_.CountInside(hole);
        // An unchanged count ends the work for this hole, so the effect and onSeedArrived are not
        // repeated in each frame.
        if (!holes_[hole]->ShowCount(count)) continue;
        holes_[hole]->CatchBall();
        if (onSeedArrived) onSeedArrived(hole, count);
    }
}

void BoardView::PlaceSeeds()
{
    for (std::size_t i = 0; i < field_.Balls().size(); ++i) {
        auto& ball = field_.Balls()[i];
        seeds_[i]->object.SetAt(ball.position);
        // Gives 1 to a seed outside the holes and 0 to one inside, so travelling seeds are drawn
        // over resting ones.
        seeds_[i]->order = !ball.isInside;
    }
}

}  // namespace lumidor::mancala
