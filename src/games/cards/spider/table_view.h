// Spider's table: it shows a round and plays the moves that the round has made. Whatever moves cards returns
// the seconds until they have arrived.
#pragma once
#include "foundation/time/timers.h"
#include "framework/effect_pool.h"
#include "games/cards/shared/classic/classic_scene_card.h"
#include "games/cards/shared/felt.h"
#include "games/cards/spider/column_view.h"

namespace lumidor::spider {

inline constexpr Tint felt = Felt(Palette::plum);

class SpiderTable : public Component {
public:
    enum class MovedBy { Tap, Drag, Redo };  // a run that goes home by itself counts as tapped

    CardAnimator& cardAnimator;
    std::vector<SpiderTableauColumn*> tableauColumns;  // the last one is the extra column

    // The round must last as long as the table, and keep its number of decks.
    explicit SpiderTable(const Round& round);

    void GatherCards();  // into the dealer's pile, at once
    float DealRows();    // the stock and the foundation
    float DealColumns(float delay);
    void PutCards();  // where the round has them, at once; those it doesn't have are hidden

    float Play(const UndoableMove& move, MovedBy movedBy = MovedBy::Tap);
    float PlayBack(const UndoableMove& move);

    void UpdateActiveColumns();  // shows or hides the extra column
    void ShowNewColumnEffect();
    // Columns end above this height in the world; returns whether that is a change.
    bool UpdateMaxColumnHeights(float lowestY);
    float ArrangePiles();  // after the table has moved or changed its size

    ClassicSceneCard& CardOf(ClassicCard card) const { return *cards_.at(card.deckIndex); }
    ClassicCardPile::Cards CardsOf(const ClassicCards& cards) const;
    SceneCardBase* StockCardNear(Vec3 worldPoint) const;
    bool IsInStockpile(const SceneCardBase& card) const { return card.object.IsBelow(stockpile_); }
    bool IsInFoundationDropArea(Vec3 worldPoint) const;
    float TopRowY() const { return foundation_.At().y; }

    void OnLateFrame() override;

private:
    template<class Pile, class... Args>
    Pile& AddPile(SceneObject& object, CardLayout::LayoutKind kind, int baseSortingOrder, Args&&... args);
    void BuildRows();
    void BuildColumns();
    template<class Place>
    void ForEachPile(Place place);
    float PlayDeal(const UndoableMove& move);
    void ShowTrailEffect(SceneCardBase& card);
    void FitRanks(const ClassicCardPile& pile) const;

    const Round& round_;
    float cardWidth_;  // in pixels
    CardAnimator& dragAnimator;
    SceneObject &foundation_, &stockpile_, &tableau;
    // With the extra column all others move aside and shrink.
    float tableauDefaultScale = 1, tableauUnlockedScale = 0.8f;
    float origTableauXPos = 0, tableauUnlockedXPos = -0.4f;
    ClassicCardPile* dealerPile = nullptr;
    std::vector<ClassicCardPile*> completedPiles, stockPiles;
    std::vector<ClassicSceneCard*> cards_;  // by deckIndex
    ClassicCardSettings sceneCardSettings;

    Ref<Particles> newColumnEffect;
    SceneObject& trailEffectParent;
    ParticleSystemPool trailEffectPool;
    Ref<SceneCardBase> currentTrailEffectCard;
    TimerExAppPauses currentTrailEffectTimer;
};

}  // namespace lumidor::spider
