/*
 * Builds the pages that teach klondike, each a position laid out by hand with the taps and drags
 * that belong to it. These must be legal in their order, as each one leaves the table on which the
 * next begins.
 */
#include "games/cards/klondike/tutorial.h"

#include "games/cards/klondike/table_view.h"
#include "games/cards/shared/solitaire/table_tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::klondike {
namespace {

Round Position(const std::vector<std::string_view>& columns)
{
    Round round;
    LayColumns(round.table, columns);
    round.table[bigPile].cards = ParseCards("4c 6d 9c");
    return round;
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    // Set before the table is built, since a card picks its colours and figure at the time it is
    // shown.
    CardBaseProperties::useModernLook = MinigameSettings::Instance().SolitaireUseModernLook;
    CardTable& table = BuildTable(AddTutorialFelt(area, felt));
    TableTutorial<Round> tutorial(area, table);
    auto draw = [](Round& round) { round.PressStock(); };
    Vec2 stock = table[bigPile].Position();

    tutorial
        .Page("Bring every card to the top.", "Each suit goes from Ace to King.",
              Position({"KS", "5c AH", "8d jc 7S", "qs 3h 2H", "td 9h JD", "2c kd AS", "6s 4d 8C"}))
        .Tap("AH", PileId::Foundation(Suit::HEARTS))
        .Tap("2H", PileId::Foundation(Suit::HEARTS))
        .Tap("3H", PileId::Foundation(Suit::HEARTS));
    // 9H goes first: that empties the column for KC, and TS then takes it along to JD.
    tutorial
        .Page("Red on black, one lower.", "Only a King may fill an empty column.",
              Position({"9H", "5c TS", "8d jc 7S", "qs 3h KC", "td 2h JD", "2c kd 5H", "6s 4d 3C"}))
        .Drag("9H", PileId::Column(1))
        .Drag("TS", PileId::Column(4))
        .Drag("KC", PileId::Column(0));
    // No card here can move, nor can 4C, the first one drawn; the second, 6D, goes on 7S.
    tutorial
        .Page("Out of moves?", "Tap the stock: 1 card on Easy, 2 on Medium, 3 on Hard.",
              Position({"KS", "5c 9H", "8d jc 7S", "qs 3h 2H", "td 9s JD", "2c kd KH", "6s 4d 4S"}))
        .TapAt(stock, draw)
        .TapAt(stock, draw)
        .Drag("6D", PileId::Column(2));
}

}  // namespace lumidor::klondike
