/*
 * Builds a three-page FreeCell tutorial in which each page joins a text, a laid-out round and the
 * moves to make on it, in order. The pages teach the foundations, then stacking and empty columns,
 * then the free cells. Layout and moves depend on each other, so after a change to a column the
 * page's moves have to be traced again.
 */
#include "games/cards/freecell/tutorial.h"

#include "games/cards/freecell/table_view.h"
#include "games/cards/shared/solitaire/table_tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::freecell {
namespace {

constexpr Rules rules{.addOneLockedFreePile = false};

// Each string is one column, and its last card is the one that lies free.
Round RoundOf(const std::vector<std::string_view>& columns)
{
    Round round(rules);
    LayColumns(round.table, columns);
    return round;
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    CardBaseProperties::useModernLook = MinigameSettings::Instance().FreecellUseModernLook;
    TableTutorial<Round> tutorial(area, BuildTable(AddTutorialFelt(area, felt), rules));

    tutorial
        .Page(
            "Bring every card to the top.", "Each suit goes from Ace to King.",
            RoundOf({"KD 4C 9S", "5D 8H AS", "JH 7C", "6D QS 2S", "TH 4D 8C", "QC 3S", "JC 6H TD", "7D KS"}))
        .Tap("AS", PileId::Foundation(Suit::SPADES))
        .Tap("2S", PileId::Foundation(Suit::SPADES))
        .Tap("3S", PileId::Foundation(Suit::SPADES));
    // The 8H goes onto the 9S and leaves column 2 empty, the 9S takes it along onto the TD, and
    // the 3S fills the gap.
    tutorial
        .Page("Red on black, one lower.", "Any card may fill an empty column.",
              RoundOf({"KD 4C 9S", "5D 3H 5S", "8H", "6D QS TD", "TH 4D 8C", "QC 3S", "JC 6H 2D", "7D KS"}))
        .Drag("8H", PileId::Column(0))
        .Drag("9S", PileId::Column(3))
        .Drag("3S", PileId::Column(2));
    tutorial
        .Page(
            "A card is in the way?", "Each free cell holds one card for you.",
            RoundOf({"KD 4C 9S", "5D 8H 5S", "JH 7C", "AH QS 6D", "TH 4D 8C", "QC 3S", "JC 6H 2D", "7D KS"}))
        .Drag("6D", PileId::Cell(0))
        .Drag("QS", PileId::Cell(1))
        .Tap("AH", PileId::Foundation(Suit::HEARTS));
}

}  // namespace lumidor::freecell
