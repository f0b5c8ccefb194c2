/*
 * Checks how scene cards are laid out, moved, handed between piles, pooled, touched and sounded.
 * The fixture puts cards and piles under one table object and moves them with a linear animator of
 * 0.4 s, on which the expected durations and half-way states rest. Tests of movement start a move,
 * run the app for part or all of it, then read the cards' positions, sorting orders or faces.
 */
#include "games/cards/shared/card_sound_fx.h"
#include "games/cards/shared/classic/classic_card_pile.h"
#include "games/cards/shared/classic/classic_scene_card.h"
#include "games/cards/shared/scene/pooled_card_pile.h"
#include "games/cards/shared/scene/user_hand.h"
#include "platform/sound/sounds.h"
#include "ui/tests/ui_test.h"

namespace lumidor::cards {
namespace {

using testing::FloatNear;
using testing::Pointwise;
using Kind = CardLayout::LayoutKind;
using Cards = ClassicCardPile::Cards;

// One unit wide and high.
struct PlainCard : SceneCard<ClassicCard> {
    PlainCard()
    {
        object.SetSize({1, 1});
        baseScale = 1;
        front = object.Add("Front", {.active = false});
        back = object.Add("Back");
        CardSortingGroup = object.With<SortingGroup>();
    }
    int CardId() const override { return Card().deckIndex; }
};

struct CardScene : UiTest {
    // Ranks fall from the king and start again after the ace, while ids run on over all calls in a
    // test: Make(2) after Make(4) gives ids 4 and 5, a king and a queen.
    Cards Make(int count)
    {
        Cards cards;
        for (int i = 0; i < count; ++i) {
            cards.push_back(&table.Add("Card").With<PlainCard>());
            cards.back()->Initialize({nextId++, ClassicSuit::Spades, ClassicRank(13 - i % 13)}, nullptr);
        }
        return cards;
    }
    template<class Pile = ClassicCardPile>
    Pile& AddPile(Kind kind, Vec3 at = {})
    {
        auto& object = table.Add("Pile", {.at = at});
        object.With<CardLayout>(kind).sort = false;
        auto& pile = object.With<Pile>();
        // A pooled pile needs a pool as well, so this call doesn't compile for it; its test
        // initializes it.
        if constexpr (requires { pile.Initialize(animator); }) pile.Initialize(animator);
        return pile;
    }
    // A letter for each card: `t` can be touched, `u` lies face up, `d` face down.
    std::vector<Vec3> Arranged(Kind kind, std::string_view cards)
    {
        auto transitions = TransitionsOf(Make(int(cards.size())));
        for (std::size_t i = 0; i < cards.size(); ++i) {
            transitions[i].canInteract = cards[i] == 't';
            transitions[i].isRevealed = cards[i] != 'd';
        }
        table.Add("Pile").With<CardLayout>(kind).Arrange(transitions);
        std::vector<Vec3> positions;
        for (auto& transition : transitions) positions.push_back(transition.position);
        return positions;
    }

    // Must stand before the animator, which is created on it: members are initialized in this
    // order.
    SceneObject& table = app->Scene().Add("Table");
    CardAnimator& animator = table.With<CardAnimator>(0.4f, Ease::Linear);
    std::int16_t nextId = 0;
};

TEST_F(CardScene, LayoutsSpreadTheirCards)
{
    struct Case {
        Kind kind;
        const char* cards;
        float Vec3::*axis;
        std::vector<float> expected;
    };
    // In the tableau column a step depends on the card that is covered: 0.12 for a face-down one,
    // 0.27 for a face-up one. The discard stack spreads its top three, so five cards lie at 0, 0,
    // 0, 0.3 and 0.6.
    for (auto& [kind, cards, axis, expected] : std::vector<Case>{
             {Kind::Horizontal, "uuu", &Vec3::x, {-0.3f, 0, 0.3f}},
             {Kind::DiscardStack, "uuuuu", &Vec3::y, {0, 0, 0, 0.3f, 0.6f}},
             {Kind::DiscardStack, "uu", &Vec3::y, {0, 0.3f}},
             {Kind::HorizontalInteractive, "ttttt", &Vec3::x, {-1, -0.5f, 0, 0.5f, 1}},
             {Kind::HorizontalInteractive,
              "tttuuuuuuu",
              &Vec3::x,
              {-2, -1.5f, -1, -0.5f, 0, 0.5f, 1, 1.5f, 2, 2.5f}},
             {Kind::TableauColumn, "ddutt", &Vec3::y, {0, -0.12f, -0.24f, -0.51f, -0.78f}},
         }) {
        std::vector<float> found;
        for (Vec3 position : Arranged(kind, cards)) found.push_back(position.*axis);
        EXPECT_THAT(found, Pointwise(FloatNear(1e-4f), expected)) << cards;
    }
}

TEST_F(CardScene, ALongColumnSqueezesOnlyItsBuriedCards)
{
    auto at = Arranged(Kind::TableauColumn, "ddddduuuuuuuuuuuuuuuttttt");
    // Index 5 is the first face-up card. Where the short column above gives 0.27, this one leaves
    // 0.1714 here and 0.2 near the end.
    EXPECT_NEAR(at[5].y - at[6].y, 0.1714f, 1e-4f);
    EXPECT_NEAR(at[20].y - at[21].y, 0.2f, 1e-4f);
}

TEST_F(CardScene, AStaggerStackGoesRoundItsSlots)
{
    auto& pile = AddPile(Kind::StaggerStack);
    for (float slot : {0, 1, 2, 3})
        pile.layout->staggerPositions.push_back(table.Add("Slot", {.at = {slot, 0}, .turn = 10 * slot}));
    // Slots are used from this one on and wrap round: card 0 gets slot 3, turned by 30, and card 2
    // gets slot (3 + 2) % 4 = 1, at x = 1.
    pile.layout->staggerFirstCard = 3;
    pile.TeleportSceneCards(Make(3));
    EXPECT_NEAR(pile.SceneCards()[0]->object.Turn(), 30, 0.01f);
    EXPECT_EQ(pile.SceneCards()[2]->object.Position().x, 1);
}

TEST_F(CardScene, ATravellingCardIsDrawnOnTopSwellsAndFlipsHalfWay)
{
    auto& card = *Make(1)[0];
    card.SetSortingOrder(2);
    CardTransition target{.sceneCard = &card,
                          .position = {3, 0},
                          .scale = 2,
                          .sortingOrder = 5,
                          .isRevealed = true,
                          .animatingSortingOrderBoost = 100,
                          .swelling = 0.1f};
    EXPECT_FLOAT_EQ(animator.MoveCard(target), 0.4f);
    app->RunFor(0.15);
    // Before the half, at 0.2 s, the old order is boosted: 2 + 100. After it the new one is, 5 +
    // 100, and the face shows.
    EXPECT_EQ(std::pair(card.SortingOrder(), card.IsRevealed()), std::pair(102, false));
    app->RunFor(0.1);
    EXPECT_EQ(std::pair(card.SortingOrder(), card.IsRevealed()), std::pair(105, true));
    EXPECT_GT(card.Swelling(), 0.05f);
    app->RunFor(0.25);
    EXPECT_EQ(std::pair(card.SortingOrder(), card.Swelling()), std::pair(5, 0.f));
    EXPECT_EQ(animator.MoveCard(target), 0) << "it rests there";
    // InQuad reaches 0.5 at the square root of 0.5, about 0.7071. The expected value is 1449/2048,
    // the middle of the interval 1/1024 wide that ten halvings leave around it.
    EXPECT_EQ(FindMoveDistanceOnCurve(Ease::InQuad, 0.5f, 10), 0.70751953125f);
}

TEST_F(CardScene, ANewTargetReplacesTheOldOneAndAJiggleCompletesIt)
{
    auto& card = *Make(1)[0];
    animator.MoveCard({.sceneCard = &card, .position = {3, 0}, .scale = 1, .isRevealed = true});
    app->RunFor(0.1);
    CardTransition back{.sceneCard = &card, .position = {0, 2}, .scale = 1};
    animator.MoveCard(back);
    EXPECT_EQ(animator.MoveCard(back), 0) << "it is on its way there";
    app->RunFor(0.5);
    // The first move would have flipped the card at 0.2 s, but was replaced at 0.1 s by one that
    // leaves it face down.
    EXPECT_FALSE(card.IsRevealed());

    animator.MoveCard(
        {.sceneCard = &card, .position = {1, 1}, .scale = 1, .sortingOrder = 7, .isRevealed = true});
    animator.JiggleCard(card);
    app->RunFor(0.6);
    EXPECT_LT(Distance(card.object.Position(), Vec3(1, 1)), 1e-4f);
    EXPECT_EQ(std::pair(card.SortingOrder(), card.IsRevealed()), std::pair(7, true));
}

TEST_F(CardScene, PilesHandCardsOverOneAfterTheOther)
{
    auto &from = AddPile(Kind::Stack), &to = AddPile(Kind::Horizontal, {0, 2});
    from.TeleportSceneCards(Make(4));
    to.sort = ClassicPileSort::AscendingRank;
    auto taken = from.TakeSceneCards(ClassicCards{{1}, {99}, {3}, {0}});
    // There is no card 99, so three cards move: 0.5 s of delay, two gaps of 0.1 s and 0.4 s of
    // flight.
    EXPECT_FLOAT_EQ(to.PlaceSceneCards(taken, 0.5f), 1.1f);
    app->RunFor(1.3);
    EXPECT_EQ(to.Values(), (ClassicCards{{1}, {3}, {0}}));
    // Sorting changes the places, not the list, which keeps the order of placing. Card 3 is a ten,
    // below the queen and king, so it lies leftmost.
    EXPECT_NEAR(taken[1]->object.Position().x, -0.3f, 1e-4f) << "the lowest rank";

    BitWriter writer;
    to.SaveToCheckPointWriter(writer);
    BitReader reader(writer.Finish());
    from.RestoreFromCheckPointReader(reader, to, 0);
    EXPECT_EQ(from.Values(), (ClassicCards{{2}, {1}, {3}, {0}}));
}

TEST_F(CardScene, OnlyPlayableCardsOfAHandStandOut)
{
    auto& hand = AddPile<UserHand<ClassicCard>>(Kind::HorizontalInteractive);
    hand.ShouldCardBeInteractiveFunc = [](auto& card) { return card.CardId() == 0; };
    hand.PlaceSceneCards(Make(2));
    EXPECT_EQ(TouchableCardAt(table, {}), nullptr);
    hand.IsHandInteractive = true;
    app->RunFor(hand.Rearrange() + 0.1);
    // Lying in the row, a card of unit height would cover y from -0.5 to 0.5. The playable one is
    // lifted, so it is hit at 0.4 but not at -0.2.
    EXPECT_EQ(TouchableCardAt(table, {0, 0.4f}), hand.SceneCards()[0]);
    EXPECT_EQ(TouchableCardAt(table, {0, -0.2f}), nullptr);
}

TEST_F(CardScene, APooledPileKeepsOnlyItsTopCards)
{
    Pool<SceneCard<ClassicCard>> pool(animator, [](SceneObject& card) { card.With<PlainCard>(); });
    auto &stock = AddPile<PooledCardPile<ClassicCard>>(Kind::Stack, {2, 0}),
         &discards = AddPile<PooledCardPile<ClassicCard>>(Kind::Stack);
    for (auto* pile : {&stock, &discards}) pile->Initialize(pool, nullptr, animator);

    // Nothing was put into the stock: these cards come from the pool and start at the stock's
    // place.
    auto drawn = stock.TakeSceneCards({{0}, {1}, {2}, {3}, {4}});
    EXPECT_EQ(drawn[4]->object.Position().x, 2);
    EXPECT_FLOAT_EQ(discards.PlaceSceneCards(drawn), 0.8f);
    app->RunFor(1);
    app->RunFor(discards.PlaceSceneCard(*stock.TakeSceneCard({5})) + 0.1);
    // Of the six cards placed, 3, 4 and 5 keep their objects. Card 3 is then taken out, so it
    // outlives the pile's other cards below.
    EXPECT_EQ(pool.AllActive().size(), 3u);
    EXPECT_EQ(discards.TakeSceneCard({3}), drawn[3]);
    discards.DestroyExistingCards();
    EXPECT_EQ(pool.AllActive().size(), 1u);
}

TEST_F(CardScene, FaceCardsHaveAFigureOrASign)
{
    auto& card = table.Add("Card").With<ClassicSceneCard>();
    auto middle = [&](bool modern, const ClassicCardSettings& settings) {
        CardBaseProperties::useModernLook = modern;
        card.Initialize({0, ClassicSuit::Clubs, ClassicRank::Queen}, &settings);
        card.SetRevealed(true);
        return card.front->FindAll<Image>(SceneObject::Inactive::Skipped).back()->picture;
    };
    ClassicCardSettings settings;
    settings.faceCardIllustrations = {"J", "Q", "K"};
    EXPECT_EQ(middle(true, settings), "suits/clubs");
    settings.alwaysUseSuitIconForIllustration = false;
    EXPECT_EQ(middle(true, settings), "Q");
    EXPECT_EQ(middle(false, settings), "figures/queen_clubs");
}

TEST_F(CardScene, ManyCardsSoundAsOneRunOfLimitedLength)
{
    Sounds::Provide("card_move", 0.01);
    Mixer::TakePlayed();
    auto& sounds = table.With<CardSoundFx>();
    sounds.PlayCardMoveSfx(2);
    sounds.PlayCardUndoSfx(20);
    app->RunFor(2);
    auto played = Mixer::TakePlayed();
    // The two calls ask for 2 + 20 sounds, but the run is cut to 12.
    ASSERT_EQ(played.size(), 12u);
    EXPECT_THAT(played.back(), testing::HasSubstr("card_move volume 0.8 "));
    // Provided sounds are kept outside the fixture and would reach later tests.
    Sounds::ForgetProvided();
}

}  // namespace
}  // namespace lumidor::cards
