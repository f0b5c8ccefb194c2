// A tutorial's table, and the finger that moves its cards.
#pragma once
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/cards/shared/solitaire/card_table.h"

namespace lumidor::cards {

// A patch of felt in the tutorial's area. Returns the object on which a game's layout is built in its own
// units.
SceneObject& AddTutorialFelt(SceneObject& area, Tint felt);
// Where a point of that layout is in the area.
Vec2 InTutorialArea(Vec2 onTable);

// Plays moves on the real view. It follows the position while the pages are written, to know where the cards
// will lie, so a page must make legal moves only.
template<class Round>
class TableTutorial {
public:
    TableTutorial(SceneObject& area, CardTable& view) : tutorial_(area), view_(view) {}

    TableTutorial& Page(const std::string& headline, const std::string& text, const Round& start)
    {
        round_ = start;
        tutorial_.Page(headline, text)
            .Start([view = &view_, table = start.table] { view->Put(table); })
            .Wait(0.4);
        return *this;
    }
    TableTutorial& Tap(std::string_view card, PileId to)
    {
        Move move = MoveOf(card, to);
        return TapAt(PlaceOf(move.movedCards.front()), [&](Round& round) { round.MoveCards(move); });
    }
    TableTutorial& TapAt(Vec2 onTable, const std::function<void(Round&)>& change)
    {
        tutorial_.Press(InTutorialArea(onTable));
        return Then(change);
    }
    TableTutorial& Drag(std::string_view card, PileId to)
    {
        constexpr float seconds = 0.6f;
        Move move = MoveOf(card, to);
        Vec2 from = PlaceOf(move.movedCards.front());
        round_.MoveCards(move);
        Vec2 end = PlaceOf(move.movedCards.front());
        tutorial_.Press(InTutorialArea(from + Grip()))
            .Call([view = &view_, run = move.movedCards, from, end] {
                view->Hold(run);
                GameTween::Value(*view, from, end, seconds)
                    .SetCurve(Ease::InOutCubic)
                    .SetOnUpdate([view](Vec2 at) { view->MoveHeldTo(at); });
            })
            .MoveTo(InTutorialArea(end + Grip()), seconds);
        return Then([](Round&) {});
    }

private:
    Move MoveOf(std::string_view name, PileId to) const
    {
        CardInfo card = ParseCards(name).front();
        const Pile& from = round_.table.PileOf(card);
        if (!round_.CanPlaceHere(to, card)) throw std::logic_error("The tutorial breaks the rules");
        return {from.id.IsBigPile() ? CardList{card} : from.RunFrom(card), from.id, to};
    }
    Vec2 PlaceOf(CardInfo card) const
    {
        view_.Put(round_.table);
        return view_.GetCard(card).restingPlace;
    }
    // The top edge, which shows even where other cards lie on it.
    Vec2 Grip() const { return {0, Pixels(view_.settings.cardWidth) * 0.4f}; }
    TableTutorial& Then(const std::function<void(Round&)>& change)
    {
        change(round_);
        auto show = [view = &view_, table = round_.table] {
            view->Release();
            view->Show(table);
        };
        tutorial_.Call(show).Lift().Wait(0.2);
        return *this;
    }

    TutorialBuilder tutorial_;
    CardTable& view_;
    Round round_;
};

// Fills the columns from the left, for tutorials and tests: "kd 9H", "", "AS".
void LayColumns(Table& table, const std::vector<std::string_view>& columns);

}  // namespace lumidor::cards
