/*
 * Draws names for computer players at random from a copy of the list, which leaves the profile
 * itself unchanged.
 */
#include "games/cards/shared/player_profiles.h"

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"
#include "foundation/text/format.h"

namespace lumidor::cards {

std::vector<std::string> HeartsPlayerProfiles::GetRandomNpcNames(int nNames) const
{
    std::vector<std::string> names;
    if (npcNames.empty())
        for (int number = 1; number <= nNames; ++number) names.push_back(Format("P{0}", number));
    // Each round uses up one name, so the loop ends even if the list repeats some.
    for (auto left = npcNames; int(names.size()) < nNames && !left.empty();) {
        auto name = RemoveRandomItem(left);
        if (!Contains(names, name)) names.push_back(name);
    }
    return names;
}

}  // namespace lumidor::cards
