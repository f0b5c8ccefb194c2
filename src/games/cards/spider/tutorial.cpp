/*
 * Builds a tutorial of three pages in which the spider table plays short examples by itself.
 * Writing a step applies its move to planned_ at once and stores the same move for playback, when
 * it is made on the Demonstration's round and shown by its table. Both start each page from one
 * position, so the places and moves worked out now still fit when the steps run.
 */
#include "games/cards/spider/tutorial.h"

#include "games/cards/shared/solitaire/table_tutorial.h"
#include "games/cards/spider/position.h"
#include "games/cards/spider/table_view.h"

namespace lumidor::spider {
namespace {

constexpr SpiderRuleSet rules{.nDecks = 1, .nSuits = 2};

// A game that plays by itself.
class Demonstration : public Component {
public:
    // Declared before table, which is handed this round while the members are being built.
    Round round{rules};
    SpiderTable& table = object.With<SpiderTable>(round);

    void Start(const Round& position)
    {
        constexpr float feltBottom = -0.9f;  // in the table's units
        round = position;
        table.UpdateMaxColumnHeights(object.ToWorld({0, feltBottom}).y);
        table.PutCards();
    }
};

class Script {
public:
    explicit Script(SceneObject& area)
        : game_(AddTutorialFelt(area, felt).With<Demonstration>()), tutorial_(area)
    {}

    Script& Page(const std::string& headline, const std::string& text,
                 const std::vector<std::string_view>& columns)
    {
        planned_ = Position(rules, columns, {"9s 4h qs 2s 7h js 5h"});
        // The step keeps its own copy of planned_, since the calls that follow change planned_
        // before the step runs.
        tutorial_.Page(headline, text)
            .Start([game = &game_, start = planned_] { game->Start(start); })
            .Wait(0.4);
        return *this;
    }
    // The top run of a column goes where a tap sends it.
    Script& Tap(int column)
    {
        const Column& tapped = planned_.columns[column];
        ClassicCard card = tapped.Cards()[tapped.TopSequenceIndex()];
        // value() throws if the tapped run has nowhere to go, so a script may tap just columns
        // that have a move.
        int to = planned_.FindBestMove(column, card).value();
        // PlaceOf looks the card up in planned_, so it must come before Then moves the card there.
        tutorial_.Press(PlaceOf(card));
        Then([card, to](Round& round) { return round.MoveRun(card, to); });
        tutorial_.Lift().Wait(0.4);
        if (planned_.columns[to].IsTopSequenceComplete()) {
            Then([to](Round& round) { return round.MoveToFoundation(to); });
            tutorial_.Wait(1);
        }
        return *this;
    }
    Script& Deal()
    {
        tutorial_.Press(PlaceOf(planned_.stockpile.piles[planned_.stockpile.nextPileIdx].back()));
        Then([](Round& round) { return round.DealFromStockpile(); });
        tutorial_.Lift().Wait(0.8);
        return *this;
    }

private:
    // Of its top edge, which shows even where other cards lie on it.
    Vec2 PlaceOf(ClassicCard card)
    {
        game_.Start(planned_);
        return InTutorialArea(
            game_.object.ToLocal(game_.table.CardOf(card).object.ToWorld({0, cardSize.y / 3})).xy());
    }
    void Then(std::function<UndoableMove(Round&)> move)
    {
        move(planned_);
        // Captures the Demonstration and not this Script, which is gone when BuildTutorial
        // returns.
        tutorial_.Call([game = &game_, move] { game->table.Play(move(game->round)); });
    }

    Demonstration& game_;
    TutorialBuilder tutorial_;
    Round planned_;  // as it will be after the steps written so far
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    Script script(area);
    script
        .Page("Put a card on the next higher one.", "Cards of one suit move together.",
              {"kh 8S", "2h qh 7S", "as ah 9H", "6h JS", "ts 3s 3H", "5s KS", "4s 5S"})
        .Tap(1)
        .Tap(0);
    // 6S 5S 4S goes on 7S, then 3S 2S AS on 4S, which completes column 1 and sends the sequence
    // up.
    script
        .Page("From King to Ace in one suit.", "A complete sequence goes to the top.",
              {"8H", "KS QS JS TS 9S 8S 7S", "ah 9H", "6h 6S 5S 4S", "3H", "th 3S 2S AS", "QH"})
        .Tap(3)
        .Tap(5);
    script
        .Page("Out of moves?", "Tap the stock to deal a card to every column.",
              {"kh 8S", "2h qh KS", "as ah 8H", "6h JH", "ts 3s 3H", "5s KH", "4s 5S"})
        .Deal();
}

}  // namespace lumidor::spider
