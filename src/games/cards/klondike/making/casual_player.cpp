/*
 * Plays whole games with a greedy but moody player to find out how often a deal is won. For each
 * position PlayOut has a Choice weigh the moves it considers against a press on the stock, and
 * carries out the best until the round can finish by itself or the player gives up. WinRate and
 * FindWin seed the random numbers with the deal's number, so for the same deal both go through the
 * same games.
 */
#include "games/cards/klondike/making/casual_player.h"

#include "games/cards/klondike/deal.h"

namespace lumidor::klondike {
namespace {

// How good each kind of move looks. Noise of up to `whim` is added, also to drawing.
constexpr float drawing = 0, wasteToColumn = 6, clearingAColumn = 5, goingHome = 7, freeingForHome = 4;
// A run that uncovers a card is worth at least 12, more than the 10 that drawing can reach, so the
// player never draws while such a move is open.
constexpr float goingHomeEarly = 3, uncovering = 12, whim = 10;
constexpr int idlePassesBeforeGivingUp = 2;

// Weighs one position, all of it in the constructor. The chosen run is a view into the round's own
// cards, so Best, which copies it, must be called before the round changes.
class Choice {
public:
    Choice(const Round& round, Random& random) : round_(round), random_(random)
    {
        bestValue_ = drawing + random_.Float(0, whim);
        // With stock and waste both gone a press does nothing, so any move at all has to beat it.
        if (round.table[bigPile].cards.empty()) bestValue_ = -1;
        if (round.numDealt > 0) ConsiderWaste();
        for (auto& column : round.table.GamePiles())
            if (!column.cards.empty()) ConsiderColumn(column);
    }

    Step Best() const
    {
        if (run_.empty()) return {};
        return Move{{run_.begin(), run_.end()}, from_, to_};
    }

private:
    void ConsiderWaste()
    {
        ToHome(round_.Waste().last(1), bigPile, 0);
        ToColumns(round_.Waste().last(1), bigPile, wasteToColumn);
    }

    void ConsiderColumn(const Pile& column)
    {
        int hidden = column.GetUnrevealedCount();
        auto open = std::span(column.cards).subspan(hidden);
        ToHome(open.last(1), column.id, hidden > 0 && open.size() == 1 ? uncovering : 0);
        // A king that already lies at the bottom of its column stays there, as moving it to
        // another empty column gains nothing.
        if (hidden > 0 || open.front().number != king)
            ToColumns(open, column.id, hidden > 0 ? uncovering + hidden : clearingAColumn);
        // Splits the run above a card that could go home. With 8S 7H open and 8S next on its
        // foundation, 7H moves to another column that takes it.
        for (std::size_t i = 1; i < open.size(); ++i)
            if (round_.table.CanGoHome(open[i - 1])) ToColumns(open.subspan(i), column.id, freeingForHome);
    }

    void ToHome(std::span<const CardInfo> run, PileId from, float bonus)
    {
        CardInfo card = run.front();
        if (!round_.table.CanGoHome(card)) return;
        // A card of number 5 counts as useful while some foundation has fewer than 3 cards, since
        // lower cards may still need a place to lie on.
        bool isStillUseful = std::ranges::any_of(
            round_.table.TargetPiles(), [&](auto& pile) { return int(pile.cards.size()) + 2 < card.number; });
        Consider(run, from, PileId::Foundation(card.suit),
                 bonus + (isStillUseful ? goingHomeEarly : goingHome));
    }

    void ToColumns(std::span<const CardInfo> run, PileId from, float value)
    {
        for (auto& column : round_.table.GamePiles())
            if (column.id != from && round_.CanPlaceHere(column.id, run.front()))
                Consider(run, from, column.id, value);
    }

    void Consider(std::span<const CardInfo> run, PileId from, PileId to, float value)
    {
        value += random_.Float(0, whim);
        if (value <= bestValue_) return;
        bestValue_ = value;
        run_ = run;
        from_ = from;
        to_ = to;
    }

    const Round& round_;
    Random& random_;
    float bestValue_;
    std::span<const CardInfo> run_;
    PileId from_, to_;
};

}  // namespace

// The round is taken by value, so the caller can start each game from the same deal. The steps are
// added in lost games too.
bool PlayOut(Round round, Random& random, std::vector<Step>* steps)
{
    for (int idlePasses = 0; !round.CanFinish();) {
        Step step = Choice(round, random).Best();
        if (steps) steps->push_back(step);
        if (step) {
            round.MoveCards(*step);
            // After a successful press `numDealt` is 0 only if the waste was turned over. The
            // third turn without a card moved in between ends the game as lost.
            idlePasses = 0;
        } else if (!round.PressStock() || (round.numDealt == 0 && ++idlePasses > idlePassesBeforeGivingUp)) {
            return false;
        }
    }
    return true;
}

double WinRate(Difficulty difficulty, int level, int numPlays)
{
    Round dealt(difficulty, ShuffleNumbered(level));
    Random random(level);
    int won = 0;
    for (int i = 0; i < numPlays; ++i) won += PlayOut(dealt, random);
    return double(won) / numPlays;
}

// Gives each game its own list, so the steps of lost ones are dropped. It finds a win exactly when
// WinRate is above 0 for the same arguments.
std::optional<std::vector<Step>> FindWin(Difficulty difficulty, int level, int numPlays)
{
    Round dealt(difficulty, ShuffleNumbered(level));
    Random random(level);
    for (int i = 0; i < numPlays; ++i)
        if (std::vector<Step> steps; PlayOut(dealt, random, &steps)) return steps;
    return {};
}

}  // namespace lumidor::klondike
