/*
 * Searches for a way to bring all cards home and counts the positions visited on the way. Solve
 * turns the deal into a Position and runs a Search with one weighting after another, raising the
 * limit when all have failed. A Search takes the most promising open position, gets its followers
 * from StepsFrom and rates each new one with Estimate. The steps found are played again on a real
 * Round by Replay, which throws if the solver and the game disagree about the rules.
 */
#include "games/cards/freecell/making/solver.h"

#include <algorithm>
#include <array>
#include <queue>
#include <stdexcept>
#include <string_view>
#include <unordered_set>

namespace lumidor::freecell {
namespace {

// A card is its CardInfo::Index. What it lies on is another card, or one of these.
using Place = std::uint8_t;
// The order matters: values below deckSize are cards, and a comparison with onTable tells cards in
// the columns from those in cells or at home.
constexpr Place onTable = deckSize, inCell = deckSize + 1, atHome = deckSize + 2, nothing = deckSize + 3;

// What each card lies on. Positions that differ only in the order of their columns or cells are equal.
using Position = std::array<Place, deckSize>;

struct PositionHash {
    std::size_t operator()(const Position& position) const
    {
        // Hashes the raw bytes, which works because a Place is a single byte and the array has no
        // padding.
        return std::hash<std::string_view>()(
            {reinterpret_cast<const char*>(position.data()), position.size()});
    }
};

struct Step {
    Place card, onto;
};

// Undoes CardInfo::Index: with four suits, card 5 is the two of the suit numbered 1.
CardInfo InfoOf(int card)
{
    return {card / numSuits + ace, Suit(card % numSuits)};
}

// What follows from a position.
struct Survey {
    std::array<Place, deckSize> above;
    std::array<int, numSuits> home{};
    int numEmptyCells = strictRules.numCells, numEmptyColumns = numColumns;

    explicit Survey(const Position& under)
    {
        above.fill(nothing);
        for (int card = 0; card < deckSize; ++card) {
            // Turns the relation round: under says what a card lies on, above what lies on it.
            // Cards in cells, at home or on top of a column keep nothing.
            if (under[card] < deckSize) above[under[card]] = Place(card);
            numEmptyColumns -= under[card] == onTable;
            numEmptyCells -= under[card] == inCell;
            home[card % numSuits] += under[card] == atHome;
        }
    }
    bool IsNextForHome(CardInfo card) const { return card.number == home[int(card.suit)] + 1; }
    // No card that could lie on it is still out.
    bool IsUseless(CardInfo card) const
    {
        // Needs the two suits of each colour to have neighbouring numbers, with clubs and hearts
        // first. Example: a red five is useless once both black foundations have reached four,
        // since only black fours could lie on it.
        int other = IsRed(card.suit) ? int(Suit::CLUBS) : int(Suit::HEARTS);
        return card.number <= std::min(home[other], home[other + 1]) + 1;
    }
    // Of the ordered run that begins with the card; 0 when it is not one up to the top.
    int RunLength(int card) const
    {
        int length = 1;
        for (; above[card] != nothing; card = above[card], ++length)
            if (!InfoOf(above[card]).CanFollow(InfoOf(card))) return 0;
        return length;
    }
};

// What makes a position seem far from the solution.
struct Weights {
    int cardOut, cellInUse, columnInUse;
    int onALowerCard, outOfOrder, onAWantedCard;
};

// Any one estimate loses its way in some deals, so the search starts over with the next of these.
constexpr Weights weightings[] = {
    {2, 2, 2, 3, 2, 1}, {4, 3, 1, 2, 1, 2}, {1, 4, 4, 4, 1, 0}, {2, 1, 3, 1, 4, 2}};
constexpr int firstLimit = 1500;  // positions; doubled when all weightings have failed

// 0 once all cards are home.
int Estimate(const Position& under, const Weights& weights)
{
    Survey survey(under);
    // Each weighting has a cardOut above zero, so no position with a card still out can reach an
    // estimate of 0. Run relies on this to recognise the solution.
    int estimate = weights.cellInUse * (strictRules.numCells - survey.numEmptyCells);
    for (int bottom = 0; bottom < deckSize; ++bottom) {
        if (under[bottom] != atHome) estimate += weights.cardOut;
        if (under[bottom] != onTable) continue;
        int lowest = king;
        bool coversAWantedCard = false;
        estimate += weights.columnInUse;
        // Walks up the column. With the first weighting, a three of spades under a nine of hearts
        // and an eight of spades costs 2 for the column, 6 for the cards, 3 + 2 for the nine and 3
        // for the eight, 16 in all. If the three is next for home, the two cards on it add 1 each.
        for (int card = bottom; card != nothing; card = survey.above[card]) {
            CardInfo info = InfoOf(card);
            if (info.number > lowest) estimate += weights.onALowerCard;
            if (card != bottom && !info.CanFollow(InfoOf(under[card]))) estimate += weights.outOfOrder;
            if (coversAWantedCard) estimate += weights.onAWantedCard;
            // Set only after the test above, so that a wanted card doesn't count as covering
            // itself.
            coversAWantedCard |= survey.IsNextForHome(info);
            lowest = std::min(lowest, info.number);
        }
    }
    return estimate;
}

std::vector<Step> StepsFrom(const Position& under)
{
    Survey survey(under);
    std::vector<Step> steps;
    // Each empty column doubles what the cells can carry: two empty cells and one empty column
    // allow (2 + 1) * 2 = 6 cards.
    int capacity = (survey.numEmptyCells + 1) << survey.numEmptyColumns;
    for (Place card = 0; card < deckSize; ++card) {
        int length = under[card] == atHome ? 0 : survey.RunLength(card);
        if (length == 0 || length > capacity) continue;
        CardInfo info = InfoOf(card);
        if (length == 1 && survey.IsNextForHome(info)) {
            // No other card can need this one, so sending it home can't spoil a solution.
            // Returning it as the only step spares the search all the other branches.
            if (survey.IsUseless(info)) return {{card, atHome}};
            steps.push_back({card, atHome});
        }
        for (int suit = 0; suit < numSuits && info.number < king; ++suit) {
            Place onto = Place(CardInfo{info.number + 1, Suit(suit)}.Index());
            // The middle test holds for cards that lie on another card or on the table, so cells
            // and foundations are left out.
            if (info.CanFollow(InfoOf(onto)) && under[onto] <= onTable && survey.above[onto] == nothing)
                steps.push_back({card, onto});
        }
        // An empty column that is being filled can't help with the move, hence half the capacity.
        // A run that is a whole column stays, as moving it would give an equal position.
        if (survey.numEmptyColumns > 0 && under[card] != onTable && length <= capacity / 2)
            steps.push_back({card, onTable});
        if (survey.numEmptyCells > 0 && under[card] != inCell && length == 1) steps.push_back({card, inCell});
    }
    return steps;
}

PileId DestinationOf(const Round& round, Step step)
{
    if (step.onto == atHome) return PileId::Foundation(InfoOf(step.card).suit);
    if (step.onto < deckSize) return round.table.PileOf(InfoOf(step.onto)).id;
    auto piles = step.onto == inCell ? round.FreePiles() : round.table.GamePiles();
    // A Position doesn't say which column or cell is meant, so the first empty one will do.
    // StepsFrom offers such a step only when there is one.
    return std::ranges::find_if(piles, [](auto& pile) { return pile.cards.empty(); })->id;
}

std::vector<Move> Replay(const CardList& deal, const std::vector<Step>& steps)
{
    Round round(strictRules, deal);
    for (Step step : steps) {
        const Pile& source = round.table.PileOf(InfoOf(step.card));
        Move move{source.RunFrom(InfoOf(step.card)), source.id, DestinationOf(round, step)};
        if (!round.IsLegal(move)) throw std::logic_error("The solver broke the rules: " + move.ToString());
        round.MoveCards(move);
    }
    if (!round.table.AllAreHome()) throw std::logic_error("The solver stopped too early");
    return round.lastMoves;
}

class Search {
public:
    Search(const Position& start, const Weights& weights) : weights_(weights) { Add(start, -1, {}); }

    std::optional<std::vector<Step>> Run(int limit)
    {
        // The count goes up after a position has been expanded, so the solved position itself is
        // not included.
        for (; !open_.empty() && numVisited < limit; ++numVisited) {
            auto [closeness, node] = open_.top();
            open_.pop();
            if (closeness == 0) return StepsTo(node);
            const Position& position = *nodes_[node].position;
            for (Step step : StepsFrom(position)) {
                Position next = position;
                // Moving a run changes one entry only, since its other cards still lie on each
                // other.
                next[step.card] = step.onto;
                Add(next, node, step);
            }
        }
        return {};
    }

    int numVisited = 0;

private:
    struct Node {
        // Points into seen_, whose elements keep their addresses when it grows. Run can therefore
        // hold on to a position while Add enlarges both containers.
        const Position* position;
        int parent;
        Step step;
    };

    void Add(const Position& position, int parent, Step step)
    {
        auto [stored, isNew] = seen_.insert(position);
        if (!isNew) return;
        open_.emplace(-Estimate(position, weights_), int(nodes_.size()));
        nodes_.push_back({&*stored, parent, step});
    }
    std::vector<Step> StepsTo(int node) const
    {
        std::vector<Step> steps;
        // The start has parent -1 and no step of its own, which ends the walk.
        for (; nodes_[node].parent >= 0; node = nodes_[node].parent) steps.push_back(nodes_[node].step);
        std::ranges::reverse(steps);
        return steps;
    }

    Weights weights_;
    std::unordered_set<Position, PositionHash> seen_;
    std::vector<Node> nodes_;
    std::priority_queue<std::pair<int, int>> open_;  // the lowest estimate first, and of those the newest
};

}  // namespace

Solution Solve(const CardList& deal)
{
    Position start;
    // The first numColumns cards lie on the table and each later one on the card dealt numColumns
    // before it, just as Round lays them out.
    for (int i = 0; i < deckSize; ++i)
        start[deal[i].Index()] = i < numColumns ? onTable : Place(deal[i - numColumns].Index());
    for (int limit = firstLimit, numVisited = 0;; limit *= 2) {
        for (auto& weights : weightings) {
            Search search(start, weights);
            auto steps = search.Run(limit);
            // Failed attempts count as well: if the first weighting gives up at 1500 and the
            // second succeeds after 200, the result is 1700.
            numVisited += search.numVisited;
            if (steps) return {true, numVisited, Replay(deal, *steps)};
            // Stopping below the limit without a solution means that no open position was left.
            // Other weightings would only visit the same positions in another order.
            if (search.numVisited < limit) return {false, numVisited};
        }
    }
}

}  // namespace lumidor::freecell
