/*
 * Keeps one flag for each number of the range and draws among those not yet flagged. Flagging the
 * last one clears them all at once, so Estrai finds at least one candidate.
 */
#include "framework/toolbox/randomizer_non_ripete.h"

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"

namespace lumidor {

void RandomizerNonRipete::AggiornaLimiti(int minimo, int massimo)
{
    // Checked before anything changes, so a refused range leaves the old one in place.
    if (massimo <= minimo) throw std::invalid_argument("The range is empty.");
    min_ = minimo;
    drawn_.assign(massimo - minimo, false);
}

void RandomizerNonRipete::ResettaNumeriEstratti()
{
    drawn_.assign(drawn_.size(), false);
}

void RandomizerNonRipete::SetNumeroComeGiaEstratto(int index)
{
    drawn_.at(index) = true;
    if (Contains(drawn_, false)) return;
    ResettaNumeriEstratti();
    hasCycled_ = true;
}

int RandomizerNonRipete::Estrai()
{
    std::vector<int> left;
    for (int i = 0; i < int(drawn_.size()); ++i)
        if (!drawn_[i]) left.push_back(min_ + i);
    // If 2 ended a cycle of 0 to 2, only 0 and 1 are candidates now. Before the first draw last_
    // is no drawn number and excludes nothing.
    if (draws_++ > 0 && left.size() > 1) std::erase(left, last_);
    last_ = GetRandomElement(left);
    SetNumeroComeGiaEstratto(last_ - min_);
    return last_;
}

}  // namespace lumidor
