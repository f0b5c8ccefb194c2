/*
 * Searches for a shortest solution with A*, on bolts kept either as text or as a packed word.
 * Solve2() takes the most promising position, tries each pair of bolts with TryMove() and rates
 * the results with ComputeH(). The template relies only on Count(), GetColor(), Add(),
 * RemoveLast() and an order of the bolts.
 */
#include "games/sorting/ring_sort/toolbox/plain_solvers.h"

#include <map>
#include <set>

#include "foundation/random_pick.h"

namespace lumidor::ring_sort {
namespace {

// 25 letters allow colours 0 to 24; at() in Add() throws for anything beyond.
constexpr std::string_view Alphabet = "0123456789ABCDEFGHIJKLMNO";

// The bolt must hold at least one nut.
template<class Bolt>
int TopOf(const Bolt& bolt)
{
    return bolt.GetColor(bolt.Count() - 1);
}

}  // namespace

int LetterBolt::GetColor(int position) const
{
    return int(Alphabet.find(letters_[position]));
}

void LetterBolt::Add(int color)
{
    letters_ += Alphabet.at(color);
}

template<class Bolt>
PlainSolver<Bolt>::PlainSolver(int filledBottles, int emptyBottles, int bottleHeight)
    : state(filledBottles + emptyBottles), _filledBottles(filledBottles), _bottleHeight(bottleHeight)
{
    // WordBolt has 32 bits, which is eight slots of four.
    if (bottleHeight > 8)
        throw std::invalid_argument("Bottle capacity cannot exceed 8 with this implementation");
}

template<class Bolt>
void PlainSolver<Bolt>::RandomState(int seed)
{
    std::vector<int> nuts;
    for (int color = 0; color < _filledBottles; ++color) nuts.insert(nuts.end(), _bottleHeight, color);
    SeededRandom random(seed);
    Shuffle(nuts, random);
    state.assign(state.size(), {});
    for (int i = 0; i < int(nuts.size()); ++i) state[i / _bottleHeight].Add(nuts[i]);
}

// Estimates the moves left: one for each change of colour within a bolt, and one for each bolt
// that a colour starts beyond those it needs. With height 2, the bolts 01, 0 and 1 give 1 for the
// change and 1 for the second bolt starting with 0, so 2. The result is 0 just when the board is
// solved.
template<class Bolt>
int PlainSolver<Bolt>::ComputeH(const Bolts& bolts) const
{
    std::map<int, int> units, bottoms;
    int h = 0;
    for (auto& bolt : bolts) {
        for (int i = 0; i < bolt.Count(); ++i) {
            ++units[bolt.GetColor(i)];
            if (i == 0) ++bottoms[bolt.GetColor(0)];
            if (i > 0 && bolt.GetColor(i) != bolt.GetColor(i - 1)) ++h;
        }
    }
    for (auto [color, count] : bottoms)
        h += std::max(0, count - (units[color] + _bottleHeight - 1) / _bottleHeight);
    return h;
}

template<class Bolt>
bool PlainSolver<Bolt>::TryMove(Bolts& bolts, int from, int to) const
{
    Bolt &source = bolts[from], &target = bolts[to];
    bool moved = false;
    // An empty target takes any colour, but after the first nut only the same colour can follow.
    // The loop thus moves a whole run, or as much of it as fits.
    while (from != to && source.Count() > 0 && target.Count() < _bottleHeight &&
           (target.Count() == 0 || TopOf(target) == TopOf(source))) {
        target.Add(TopOf(source));
        source.RemoveLast();
        moved = true;
    }
    return moved;
}

template<class Bolt>
sorting::SolutionInf PlainSolver<Bolt>::Solve2() const
{
    struct Node {
        Bolts bolts;
        int G;
        sorting::MoveInf firstMove;
    };
    std::multimap<std::pair<int, int>, Node> open;  // by F, then H
    std::set<Bolts> closed;                         // each sorted
    open.insert({{ComputeH(state), ComputeH(state)}, {state, 0, {-1, -1}}});
    while (!open.empty()) {
        int h = open.begin()->first.second;
        Node node = std::move(open.extract(open.begin()).mapped());
        // The added one makes a board that is solved from the start return 1, with -1 for both
        // bolts of its first move.
        if (h == 0) return {node.G + 1, node.firstMove.from, node.firstMove.to};
        // Sorting makes positions that differ only in the order of their bolts count as one. The
        // node keeps its own order, because firstMove refers to bolts by index.
        Bolts sorted = node.bolts;
        std::sort(sorted.begin(), sorted.end());
        if (!closed.insert(sorted).second) continue;
        for (int from = 0; from < int(state.size()); ++from) {
            for (int to = 0; to < int(state.size()); ++to) {
                Node child{node.bolts, node.G + 1, node.G == 0 ? sorting::MoveInf{from, to} : node.firstMove};
                if (!TryMove(child.bolts, from, to)) continue;
                int childH = ComputeH(child.bolts);
                open.insert({{child.G + childH, childH}, child});
            }
        }
    }
    return {};
}

// The members are defined in this file, so both forms must be instantiated here for others to
// link.
template class PlainSolver<LetterBolt>;
template class PlainSolver<WordBolt>;

}  // namespace lumidor::ring_sort
