// A solitaire in the host, played by touches. Any logged error fails the test.
#pragma once
#include <map>

#include "gameframework/tests/host_test.h"
#include "games/cards/shared/solitaire/table_controller.h"
#include "platform/store/preferences.h"

namespace lumidor::cards {

struct SolitaireTest : HostTest {
    ~SolitaireTest() override { EXPECT_THAT(TakeErrors(), testing::IsEmpty()); }

    void Open(lumidor::Game game, Difficulty difficulty)
    {
        std::string id = game.info.id;
        if (!GameCatalog::Find(id)) GameCatalog::Add(std::move(game));
        host->difficulty = difficulty;
        Start(id);
        WaitUntilPlayable();
    }
    // Returns the question whether to go on with a saved game, if it comes.
    void WaitUntilPlayable()
    {
        for (int i = 0; i < 50 && !Game().canTap(); ++i) {
            app->RunFor(0.2);
            if (IsSeen("Continue")) TapOn("Continue");
        }
        app->RunFor(0.1);
    }
    std::vector<std::string> TakeErrors()
    {
        auto errors = log.Take();
        std::erase_if(
            errors, [](auto& line) { return !line.starts_with("error") && !line.starts_with("exception"); });
        return errors;
    }

    // In screen pixels: a card's top edge, which shows wherever it lies in a column.
    static Vec2 GripOf(const SceneObject& card)
    {
        return Camera::Main()->WorldToScreen(card.ToWorld({0, cardSize.y * 0.42f}));
    }
    static Vec2 MiddleOf(const SceneObject& object)
    {
        return Camera::Main()->WorldToScreen(object.Position());
    }
    // A short way is still a drag, since it takes longer than a tap.
    void Drag(Vec2 from, Vec2 to)
    {
        Input::Press(0, from);
        app->RunFor(0.25);
        Input::Move(0, to);
        app->RunFrame();
        Input::Lift(0);
        app->RunFrame();
    }
    void TapAt(Vec2 point)
    {
        Input::Press(0, point);
        app->RunFrame();
        Input::Lift(0);
        app->RunFrame();
    }

    // Two fingers go down on the given places, move and lift at random, with no regard for what still moves.
    // Each repetition of a test (--gtest_repeat) is another storm.
    void Storm(const std::function<std::vector<Vec2>()>& places, const std::function<void()>& check)
    {
        constexpr int numTouches = 250;
        static int numStorms = 0;
        Random random(++numStorms);
        bool isDown[2] = {};
        for (int touches = 0; (touches < numTouches || isDown[0] || isDown[1]) && !HasFailure();) {
            int finger = random.Int(0, 4) == 0;
            auto all = places();
            Vec2 place = all[random.Int(0, int(all.size()))];
            if (!isDown[finger]) {
                isDown[finger] = touches++ < numTouches;
                if (isDown[finger]) Input::Press(finger, place);
            } else if (random.Int(0, 3) == 0) {
                app->RunFor(0.2);
                Input::Move(finger, place);
            } else {
                isDown[finger] = false;
                Input::Lift(finger);
            }
            for (int frames = random.Int(1, 5); frames > 0; --frames) app->RunFrame();
            check();
        }
        app->RunFor(3);
    }

    // --- klondike and freecell -------------------------------------------------------------------------
    CardTable& View() { return Game<TableController>().View(); }
    void DragMove(const Move& move)
    {
        PileBase& pile = View()[move.destinationPile];
        Drag(GripOf(View().GetCard(move.movedCards.front()).object),
             GripOf(pile.PileEnd() ? pile.PileEnd()->object : pile.object));
        app->RunFor(0.3);
    }
    std::vector<Vec2> PlacesOnTheTable()
    {
        std::vector<Vec2> places(3, MiddleOf(Game<TableController>().undoButton->object));
        for (auto* pile : View().AllPiles()) {
            places.push_back(GripOf(pile->object));
            for (auto* card : std::span(pile->cards).last(std::min<std::size_t>(2, pile->cards.size())))
                places.push_back(GripOf(card->object));
        }
        return places;
    }
    // Each card rests where the rules have it, the right way up, and nothing is locked.
    void ExpectShown(const Table& table)
    {
        for (auto& pile : table.AllPiles()) {
            PileBase& view = View()[pile.id];
            EXPECT_FALSE(view.locked()) << pile.id.ToString();
            auto spots = view.SpotsFor(pile.cards);
            for (int i = 0; CardInfo info : pile.cards) {
                CardBase& card = View().GetCard(info);
                EXPECT_LT(Distance(card.object.At().xy(), view.Position() + spots[i].at), 0.001f)
                    << info.Name();
                EXPECT_EQ(card.properties.group.order, spots[i++].order) << info.Name();
                EXPECT_EQ(card.properties.front.IsActiveSelf(), info.isRevealed) << info.Name();
            }
        }
    }
    // Of the face-up cards in the column that ends with this one.
    void ExpectRanksInSight(const SceneObject& last)
    {
        std::map<float, const SceneObject*> fronts;  // by height
        for (auto* card : app->Scene().FindAll<CardBaseProperties>(SceneObject::Inactive::Skipped))
            if (card->front.IsActiveSelf() && std::abs(card->object.Position().x - last.Position().x) < 0.01f)
                fronts[card->object.Position().y] = &card->front;
        ASSERT_GT(fronts.size(), 1u);
        for (auto next = fronts.begin(), card = std::next(next); card != fronts.end(); next = card++)
            EXPECT_GE(card->second->Child("Rank")->WorldRect().min.y, next->second->WorldRect().max.y)
                << card->second->name;
    }
    // On the shortest screen there is, without a banner and with one.
    void ExpectAboveUndoButton(const SceneObject& card, const PowerButton& button)
    {
        const SceneObject& lowest = button.label ? button.label->object : button.object;
        Screen::Resize({1080, 1440});
        for (float banner : {0.f, Game().HasBanners() ? 120.f : 0}) {
            host->LayOutForBanner(banner);
            app->RunFor(1);
            EXPECT_GT(card.WorldRect().min.y, button.object.WorldRect().max.y) << banner;
            EXPECT_GT(Camera::Main()->WorldToScreen({0, lowest.WorldRect().min.y}).y, banner);
            ExpectRanksInSight(card);
        }
        Screen::Resize({1080, 1920});
    }

    ReportLines log;
};

}  // namespace lumidor::cards
