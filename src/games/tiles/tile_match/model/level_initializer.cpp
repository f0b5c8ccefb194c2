/*
 * Deals icons onto the tiles of a level, one tile at a time. Initialize chooses the icons, lists
 * their triples and deals them. Reshuffle gathers the icons on the board and deals them again on
 * the same level, so Initialize must have run and the level must still exist. Both reset the
 * working lists through BeginDealing and then repeat InitializeNextTile, which tops up the pending
 * list, picks the best pair of icon and tile, and takes both off their lists. A deal that gets
 * stuck throws and leaves the level half dealt.
 */
#include "games/tiles/tile_match/model/level_initializer.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "foundation/text/format.h"
#include "foundation/text/text_forms.h"

namespace lumidor::tile_match {
namespace {

constexpr int maxStackSize = LevelStack::SIZE;

std::vector<int> IconsOf(const Tiles& tiles)
{
    return Map(tiles, [](Tile* tile, int) { return tile->iconNumber; });
}

// Each icon with its count, in the order of first occurrence.
std::vector<std::pair<int, int>> GroupByIcon(const Tiles& tiles)
{
    std::vector<std::pair<int, int>> groups;
    for (auto icons = IconsOf(tiles); !icons.empty();) {
        int icon = icons.front();
        groups.emplace_back(icon, int(std::erase(icons, icon)));
    }
    return groups;
}

void ComputeBlockedIconNumbers(Tile& tile, const Tiles& below)
{
    tile.blockedIconNumbers.reset();
    // The tiles below already carry the icons of what lies beneath them, so one step down is
    // enough: a tile with icon 5 that lies on icon 3 passes on both. This relies on dealing from
    // the bottom up.
    for (auto* under : below) (tile.blockedIconNumbers |= under->blockedIconNumbers).set(under->iconNumber);
}

}  // namespace

void LevelInitializer::Initialize(Level& level)
{
    level_ = &level;
    if (level.iconsCount > tileSet_.totalIconsCount())
        Log::Error(Format("{0} requires {1} icons but tile set has only {2}", level.path, level.iconsCount,
                          tileSet_.totalIconsCount()));
    InitializeIconNumbersToUse(std::min(level.iconsCount, tileSet_.totalIconsCount()));
    InitializeIconNumbersPlaceOrder();
    BeginDealing();
    while (!tilesToDeal_.empty()) InitializeNextTile(false);
    if (!stackIconNumbers_.empty())
        throw std::logic_error("Stack isn't empty after initialize: " +
                               ListUtil::ToString(stackIconNumbers_));
}

// The mandatory icons end up last, among those that repeat.
void LevelInitializer::InitializeIconNumbersToUse(int want)
{
    auto& chosen = iconNumbersToUse_ = {};
    std::vector<int> candidates;
    auto addCandidates = [&](const std::vector<int>& icons) {
        candidates.insert(candidates.end(), icons.begin(), icons.end());
        // Icons that the board already has are dropped, and erase returns how many went, so an
        // icon on three forced tiles lowers want only once.
        for (auto* tile : level_->remainingTiles) want -= int(std::erase(candidates, tile->iconNumber));
    };
    addCandidates(tileSet_.mandatoryIconNumbers);
    while (int(chosen.size()) < want && !candidates.empty()) chosen.push_back(RemoveRandomItem(candidates));

    addCandidates(tileSet_.otherIconNumbers);
    // A board of 9 tiles has three triples, so this loop stops at three icons even if more are
    // wanted.
    while (int(chosen.size()) < std::min(want, int(level_->remainingTiles.size()) / triple)) {
        if (candidates.empty())
            throw std::logic_error(Format("Not enougth icons in tile set! Want: {0} has: {1}+{2}", want,
                                          tileSet_.mandatoryIconNumbers.size(),
                                          tileSet_.otherIconNumbers.size()));
        chosen.insert(chosen.begin(), RemoveRandomItem(candidates));
    }
}

void LevelInitializer::InitializeIconNumbersPlaceOrder()
{
    // With 8 icons and 54 tiles, 3 icons are singles. The 18 triples go once through all 8 icons,
    // then twice more through the other 5: 3 * 1 + 5 * 3 = 18.
    int numIcons = int(iconNumbersToUse_.size()), numSingles = std::max(numIcons / 2 - 1, 0);
    singleIconNumbers_ = {iconNumbersToUse_.begin(), iconNumbersToUse_.begin() + numSingles};
    iconNumbersPlaceOrder_.clear();
    for (int left = int(level_->remainingTiles.size()) / triple, i = 0; left > 0; --left) {
        iconNumbersPlaceOrder_.push_back(iconNumbersToUse_.at(i));
        if (++i == numIcons) i = numSingles;
    }
}

void LevelInitializer::BeginDealing()
{
    Shuffle(iconNumbersPlaceOrder_);
    iconNumbersPlaceOrderIndex_ = blockedStackCount_ = initializeIndex_ = 0;
    stackIconNumbers_.clear();
    tilesToDeal_.clear();
    tilesByIcon_.clear();
    for (auto* tile : level_->remainingTiles) {
        // Tiles that have an icon aren't dealt, but are registered so that GetScore can keep their
        // kind away from them. This is why Reshuffle clears the icons before it gets here.
        if (tile->iconNumber == 0)
            tilesToDeal_.push_back({tile, tile->GetTilesBelow()});
        else
            tilesByIcon_[tile->iconNumber].push_back(tile);
    }
}

void LevelInitializer::Reshuffle()
{
    iconNumbersPlaceOrder_.clear();
    // Whole triples only. Of 4 on the board with 2 more in the stack, one triple goes in here and
    // the odd tile is left to the loop over the waiting icons.
    for (auto [icon, count] : GroupByIcon(level_->remainingTiles))
        iconNumbersPlaceOrder_.insert(iconNumbersPlaceOrder_.end(), count / triple, icon);
    for (auto* tile : level_->remainingTiles) {
        tile->iconNumber = 0;
        tile->initialzeIndex = -1;
        tile->blockedIconNumbers.reset();
    }
    BeginDealing();
    while (PlaceOrderLeft() > 0 || !stackIconNumbers_.empty()) InitializeNextTile(false);

    // Last, and so on top, come the tiles that complete what waits in the stack.
    Tiles waiting = level_->stack.unsolvedTiles();
    // The new entry brings three copies into the pending list, of which as many as wait in the
    // stack are blocked. With two waiting, one copy is dealt and two stay pending to the end.
    for (auto [icon, count] : GroupByIcon(waiting)) {
        iconNumbersPlaceOrder_.push_back(icon);
        blockedStackCount_ += count;
        for (int missing = triple - count; missing > 0; --missing) InitializeNextTile(true);
    }
    while (!tilesToDeal_.empty()) InitializeNextTile(true);
    // GroupByIcon leaves equal icons side by side, so the two lists match only if the stack keeps
    // them that way too.
    if (IconsOf(waiting) != stackIconNumbers_)
        throw std::logic_error(
            "Stack isn't same as before reshuffle: " + ListUtil::ToString(IconsOf(waiting)) + " vs. " +
            ListUtil::ToString(stackIconNumbers_));
}

// Towards the end fewer icons are pending, so that a level begins gently.
void LevelInitializer::TopUp(bool allowStackOverProvision)
{
    // With 10 triples left the bound is 7, and a triple may enter while up to 4 icons are pending.
    // With 2 left it is 4, and no more than one may be pending.
    int bound = std::min(maxStackSize, PlaceOrderLeft() / 2 + triple);
    while (PlaceOrderLeft() > 0 &&
           (allowStackOverProvision || int(stackIconNumbers_.size()) + triple <= bound))
        stackIconNumbers_.insert(stackIconNumbers_.end(), triple,
                                 iconNumbersPlaceOrder_[iconNumbersPlaceOrderIndex_++]);
}

void LevelInitializer::InitializeNextTile(bool allowStackOverProvision)
{
    TopUp(allowStackOverProvision);
    if (blockedStackCount_ >= int(stackIconNumbers_.size()))
        throw std::logic_error(Format("All tiles are blocked: {0}", blockedStackCount_));
    auto [stackIndex, tileIndex] = ChoosePlacement();
    // These refer into the list, so the entry must be erased last.
    auto& [tile, below] = tilesToDeal_[tileIndex];
    tile->iconNumber = stackIconNumbers_[stackIndex];
    tile->initialzeIndex = initializeIndex_++;
    ComputeBlockedIconNumbers(*tile, below);
    tilesByIcon_[tile->iconNumber].push_back(tile);
    stackIconNumbers_.erase(stackIconNumbers_.begin() + stackIndex);
    tilesToDeal_.erase(tilesToDeal_.begin() + tileIndex);
}

// Each pending copy of an icon has its own chance among the best.
LevelInitializer::TilePlacement LevelInitializer::ChoosePlacement()
{
    std::vector<int> candidates;
    // A tile qualifies once all tiles below it have icons, so in the reverse order nothing dealt
    // earlier lies on top of it.
    for (int i = 0; i < int(tilesToDeal_.size()); ++i)
        if (std::ranges::all_of(tilesToDeal_[i].below, &Tile::iconNumber)) candidates.push_back(i);

    std::vector<TilePlacement> best;
    int bestScore = std::numeric_limits<int>::min();
    // Starts behind the blocked copies, which must not reach the board.
    for (int stackIndex = blockedStackCount_; stackIndex < int(stackIconNumbers_.size()); ++stackIndex) {
        int icon = stackIconNumbers_[stackIndex], iconScore = GetIconScore(icon);
        for (int tileIndex : candidates) {
            int score = iconScore + GetScore(tilesToDeal_[tileIndex], icon);
            if (score < bestScore) continue;
            if (score > std::exchange(bestScore, score)) best.clear();
            best.push_back({stackIndex, tileIndex});
        }
    }
    if (best.empty()) throw std::logic_error("tilePlacements empty in level " + level_->path);
    return GetRandomElement(best);
}

// The first copy of a single icon goes early and the last one late, so that they lie far apart.
int LevelInitializer::GetIconScore(int icon) const
{
    // Indexed by the copies still pending, less one: with all three pending an icon gets 300, with
    // one left -300.
    constexpr int byCopiesPending[triple] = {-300, 5, 300};
    if (!singleIconNumbers_.contains(icon)) return 0;
    auto copies = std::ranges::count(stackIconNumbers_, icon);
    if (copies > triple) throw std::logic_error(Format("Cannot happen! {0}", copies));
    return byCopiesPending[copies - 1];
}

// An icon scores higher somewhere above its kind, and lower right on it or in one line with it.
int LevelInitializer::GetScore(const TileToDeal& candidate, int icon)
{
    auto& [tile, below] = candidate;
    int score = 0;
    // A tile right on its own kind loses 150, and regains 50 if the kind also lies deeper under
    // that same tile.
    for (auto* under : below)
        score += (under->iconNumber == icon ? -150 : 0) + (under->blockedIconNumbers[icon] ? 50 : 0);
    auto overlap = [](int a, int b) { return std::max(0, TILE_SIZE - std::abs(a - b)); };
    // Tiles in one row overlap fully in y however far apart they are, so each of them costs 20 *
    // TILE_SIZE.
    for (auto* other : tilesByIcon_[icon])
        if (other->layer() == tile->layer())
            score -= 20 * (overlap(other->x, tile->x) + overlap(other->y, tile->y));
    return score;
}

}  // namespace lumidor::tile_match
