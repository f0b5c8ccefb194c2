/*
 * Checks how pooled objects are handed out, given back and used again. The clock is set by hand,
 * so planned returns come due as a test runs the app. Addresses are compared to tell a reused
 * object from a new one. Pool takes objects back through its own calls, while PoolSystem counts a
 * copy as free once it is switched off.
 */
#include "framework/pool.h"

#include <gtest/gtest.h>

#include "framework/effect_pool.h"
#include "framework/singleton.h"
#include "framework/toolbox/pool_system.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/base/palette.h"

namespace lumidor {
namespace {

struct Card : Component {};
struct Table : Component {
    Pool<Card> cards{*this, [](SceneObject& o) { o.With<Card>(); }};
    ParticleSystemPool stars{*this, [](SceneObject& o) { o.With<Particles>(Burst{.count = 3}); }};
};

struct Pools : testing::Test {
    // The clock is shared by the whole process, so the destructor has to hand it back to the
    // machine for later tests.
    Pools() { Clock::SetByHand(); }
    ~Pools() override { Clock::FollowMachine(); }
    App app;
    Table& table = app.Scene().Add("Table", {.at = {100, 0}}).With<Table>();
    Pool<Card>& cards = table.cards;
};

TEST_F(Pools, TakeTheLastReturnedFirst)
{
    Card& a = cards.Instantiate({.at = Vec3{1, 2}});
    Card& b = cards.Instantiate({.at = Vec3{1, 2}, .useLocalPos = true});
    EXPECT_EQ(a.object.Position(), (Vec3{1, 2}));
    EXPECT_EQ(b.object.Position(), (Vec3{101, 2}));
    cards.Destroy(a);
    cards.Destroy(b);
    cards.Destroy(b);  // no harm done
    EXPECT_FALSE(b.object.IsActive());
    EXPECT_EQ(&cards.Instantiate(), &b);
    EXPECT_EQ(&cards.Instantiate(), &a);
    // The second return of b added no entry, so after b and a the pool is empty and makes a third
    // card.
    EXPECT_NE(&cards.Instantiate(), &b);
    EXPECT_EQ(cards.AllActive().size(), 3u);
    cards.Destroy(a);
    // A card whose object is destroyed while it waits in the pool must be passed over.
    a.object.Destroy();
    EXPECT_NE(&cards.Instantiate(), &a);
    cards.TrulyDestroyAll();
    EXPECT_TRUE(cards.AllActive().empty());
    cards.Destroy(b);
    EXPECT_EQ(&cards.Instantiate(), &b);
}

TEST_F(Pools, PlannedReturnsSpareTheNextUser)
{
    Card& card = cards.Instantiate({.autoDestroyAfter = 1});
    app.RunFor(0.5);
    cards.Destroy(card);
    EXPECT_EQ(&cards.Instantiate(), &card);
    // Ends at 1.5 s, beyond the return planned for 1 s; the return by hand at 0.5 s has cancelled
    // that plan.
    app.RunFor(1);
    EXPECT_TRUE(card.object.IsActive());

    // The card goes dark at once but can be taken again only after 0.5 s, hence another card now
    // and the same one at 0.6 s.
    cards.DestroyAndReturnAfterDelay(card, 0.5f);
    EXPECT_FALSE(card.object.IsActive());
    EXPECT_NE(&cards.Instantiate(), &card);
    app.RunFor(0.6);
    EXPECT_EQ(&cards.Instantiate(), &card);
}

TEST_F(Pools, EffectsPlayAgain)
{
    auto& star = table.stars.PlayEffect({.autoDestroyAfter = 0.5f}, Palette::honey);
    EXPECT_TRUE(star.IsPlaying());
    EXPECT_EQ(star.tint, Palette::honey);
    app.RunFor(0.6);
    EXPECT_EQ(&table.stars.PlayEffect({}), &star);
    EXPECT_TRUE(star.IsPlaying());
}

TEST_F(Pools, CopiesAreGivenBackBySwitchingThemOff)
{
    auto& stone = app.Scene().Build("Stone", [](SceneObject& o) { o.With<Card>(); });
    auto& pool = app.Scene().Add("Stones").With<PoolSystem>(stone, 2);
    pool.object.SetTurn(90);
    // The two copies are made in the first frame; until then nothing can be handed out.
    EXPECT_EQ(pool.Instantiate({}), nullptr);
    app.RunFrame();
    EXPECT_FALSE(stone.IsActive());
    auto* first = pool.Instantiate({1, 0, 0});
    pool.Instantiate({2, 0, 0});
    pool.canExpand = false;
    EXPECT_EQ(pool.Instantiate({}), nullptr);
    first->SetActive(false);
    EXPECT_EQ(pool.Instantiate({3, 0, 0}), first);
    EXPECT_EQ(first->Position().x, 3);
    EXPECT_FLOAT_EQ(first->Turn(), -90) << "upright in the world";
    pool.canExpand = true;
    EXPECT_NE(pool.Instantiate({}), nullptr);
    pool.DisattivaTutti();
    EXPECT_FALSE(first->IsActive());
}

TEST_F(Pools, ANewObjectTakesItsLocalPoseUnderTheGivenParent)
{
    auto& bolt = app.Scene().Add("Bolt", {.at = {5, 5}, .scale = 0.01f});
    int reused = 0;
    auto take = [&]() -> Card& {
        // The callback runs for a reused card only: the count stays 0 for the new one and rises to
        // 1 after the return.
        return cards.Instantiate({.parent = &bolt, .rotation = Vec3{0, 0, 30}}, [&](Card&) { ++reused; });
    };
    Card& card = take();
    EXPECT_EQ(card.object.Scale().x, 1);
    EXPECT_EQ(card.object.At(), Vec3());
    EXPECT_EQ(card.object.Turn(), 30);
    EXPECT_EQ(reused, 0);
    cards.Destroy(card);
    take();
    EXPECT_EQ(reused, 1);
}

TEST_F(Pools, FillLaterByHandAndGrowFromNothing)
{
    auto& stone = app.Scene().Build("Stone", [](SceneObject&) {});
    auto& pool = app.Scene().Add("Stones").With<PoolSystem>(stone, 0);
    pool.onStart = false;
    pool.delay = 0.5f;
    bool filled = false;
    pool.Inizializza([&] { filled = true; });
    app.RunFor(0.4);
    // 0.4 s is short of the delay of 0.5 s; at 0.6 s the pool is ready and, holding no copies,
    // makes one on request.
    EXPECT_EQ(pool.Istanzia({}), nullptr);
    app.RunFor(0.2);
    EXPECT_TRUE(filled);
    EXPECT_NE(pool.Istanzia({}), nullptr);
}

struct Service : SingletonIstanziabile<Service> {
    static constexpr char objectName[] = "Service";
};

TEST_F(Pools, ASingletonIsNeverACopyThatIsSwitchedOff)
{
    auto& asleep = app.Scene().Add("Asleep", {.active = false});
    asleep.With<Service>();
    // Taken while the Service added here sits on an inactive object; waking that object must not
    // leave this reference empty.
    Ref<Service> service = Service::Instance();
    asleep.SetActive(true);
    EXPECT_TRUE(service);
}

}  // namespace
}  // namespace lumidor
