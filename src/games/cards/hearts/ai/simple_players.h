// The two computer players that remember nothing. All seats share one of each.
#pragma once
#include "games/cards/hearts/core/rules.h"

namespace lumidor::hearts {

// Plays the first card that it may, and passes its first three.
class HsSimpleAi : public IHsAi {
public:
    HsCardId PickCard(const HsGame& game, HsPlayerState& player) override;
    HsPassCards PickPassCards(const HsPlayerState& player, HsPassRule rule) override;
    FlatAi Deflate() const override;
};

// Plays its lowest card by index, which puts hearts first, and passes its highest ranks.
class HsSortAi : public IHsAi {
public:
    HsCardId PickCard(const HsGame& game, HsPlayerState& player) override;
    HsPassCards PickPassCards(const HsPlayerState& player, HsPassRule rule) override;
    FlatAi Deflate() const override;
};

struct HsAi {
    static inline const std::shared_ptr<IHsAi> SimpleAi = std::make_shared<HsSimpleAi>();
    static inline const std::shared_ptr<IHsAi> SortAi = std::make_shared<HsSortAi>();

    static std::optional<HsCardId> PickFirstValidPlay(const HsGame& game, const HsCards& cards);
};

}  // namespace lumidor::hearts
