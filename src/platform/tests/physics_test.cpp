/*
 * Steps a physics world and compares places, speeds and contacts with values that follow from
 * geometry and mechanics. PhysicsTest builds balls and floors in a fresh app, Steps moves the
 * world without drawing frames, and Listener records contacts and trigger crossings. The expected
 * numbers rest on a step of 0.02 seconds, so 50 steps are one second. RunHeap plays a larger scene
 * twice to see whether it repeats exactly, and the outline test needs no world at all.
 */
#include <gtest/gtest.h>

#include <cstring>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/draw/shape.h"
#include "platform/physics/outline.h"
#include "platform/physics/world.h"

namespace lumidor {
namespace {

struct PhysicsTest : testing::Test {
    PhysicsTest() { Clock::SetByHand(); }
    ~PhysicsTest() override { Clock::FollowMachine(); }
    App app;
    // Both references point into app, so they must be declared after it: members are initialised
    // in the order of their declaration.
    SceneObject& root = app.Scene();
    PhysicsWorld& physics = app.Physics();

    Body& Ball(Vec2 at, float radius, float bounce = 0, Vec2 velocity = {})
    {
        auto& object = root.Add("Ball", {.at = at});
        object.With<CircleCollider>(radius).material = {0.2f, bounce};
        auto& body = object.With<Body>();
        body.SetVelocity(velocity);
        return body;
    }
    SceneObject& Floor(float y = 0)
    {
        // The box is 1 high and its centre lies half a unit below y, so y is the height of its
        // surface. It reaches from x -20 to 20.
        auto& floor = root.Add("Floor", {.at = {0, y - 0.5f}});
        floor.With<BoxCollider>(Vec2{40, 1});
        return floor;
    }
    void Steps(int count)
    {
        for (int i = 0; i < count; ++i) physics.Step();
    }
};

struct Listener : Component {
    std::vector<Contact> hits;
    std::vector<std::string> crossings;
    std::function<void()> onHit;
    void OnContactBegin(const Contact& contact) override
    {
        // The contact is copied, so a test can look at it long after the callback.
        hits.push_back(contact);
        if (onHit) onHit();
    }
    void OnTriggerEnter(Collider& other) override { crossings.push_back("in " + other.object.name); }
    void OnTriggerExit(Collider& other) override { crossings.push_back("out " + other.object.name); }
};

TEST_F(PhysicsTest, FastBallsNeverTunnel)
{
    physics.gravity = {};
    auto& walls = root.Add("Walls");
    walls.With<EdgeCollider>(std::vector<Vec2>{{-5, -9}, {5, -9}, {5, 9}, {-5, 9}}, true);
    auto& line = root.Add("Line", {.at = {0, 3}});
    line.With<BoxCollider>(Vec2{10, 0.02f}).trigger = true;
    Random random(7);
    std::vector<Body*> balls;
    for (int i = 0; i < 8; ++i) {
        // At speed 180 a ball covers 3.6 in a step, twelve times its diameter of 0.3. Looking only
        // at the places after each step would miss a wall. The fixed seed makes the directions the
        // same in every run.
        auto& ball = Ball({-3.5f + float(i), 0}, 0.15f, 1, random.InCircle().Normalized() * 180);
        ball.fast = true;
        balls.push_back(&ball);
    }
    for (int i = 0; i < 500; ++i) {
        Steps(1);
        for (auto* ball : balls) {
            Vec2 at = ball->object.Position().xy();
            // Checked after every single step, so a ball that slips out and comes back is noticed
            // as well.
            ASSERT_TRUE((Rect{{-5, -9}, {5, 9}}.Contains(at))) << i << ": " << at.x << ", " << at.y;
        }
    }
}

TEST_F(PhysicsTest, ThinTriggersNoticeWhatFliesThrough)
{
    physics.gravity = {};
    auto& line = root.Add("Line");
    line.With<BoxCollider>(Vec2{10, 0.02f}).trigger = true;
    auto& seen = line.With<Listener>().crossings;
    // The ball moves 3 per step, from 3.3 to 0.3 and then to -2.7. It touches the line only within
    // 0.16 of its middle, so at no step does it stand on it; the crossing has to be found along
    // the way.
    auto& ball = Ball({0, 3.3f}, 0.15f, 0, {0, -150});
    auto& own = ball.object.With<Listener>().crossings;
    Steps(3);
    EXPECT_EQ(seen, (std::vector<std::string>{"in Ball", "out Ball"}));
    EXPECT_EQ(own, (std::vector<std::string>{"in Line", "out Line"}));
    // A trigger notices the ball but doesn't slow it down.
    EXPECT_NEAR(ball.Velocity().y, -150, 1e-3f);

    ball.SetVelocity({});
    ball.object.SetPosition({0, 0});  // put there by code
    Steps(3);
    ball.object.SetActive(false);  // what is switched off tells no more
    Steps(2);
    // Being placed on the line adds a third entry, "in Ball". Switching the ball off adds no "out
    // Ball", so code that counts what is inside must allow for that.
    EXPECT_EQ(seen.size(), 3u);
    EXPECT_EQ(seen.back(), "in Ball");

    // Moved by code alone, and neither of the two falls or bounces.
    auto& head = root.Add("Head", {.at = {0, 5}});
    head.With<Body>(Body::Kind::Kinematic);
    head.With<CircleCollider>(0.5f).trigger = true;
    Steps(1);
    // With a radius of 0.5 the head now reaches down to -0.1 and lies across the line.
    head.SetPosition({0, 0.4f});
    Steps(1);
    EXPECT_EQ(seen.back(), "in Head");
}

// When equal masses collide without loss or friction, they part at 90 degrees and the squares of
// their speeds add up to the square of the first speed. For an offset of 0.5 and radii that sum to
// 1, the struck ball leaves at 30 degrees with 12 * cos 30, about 10.4, and the cue keeps 12 * sin
// 30 = 6.
TEST_F(PhysicsTest, EqualBallsPartAtARightAngle)
{
    physics.gravity = {};
    for (float aside : {0.2f, 0.5f, 0.8f}) {
        auto& cue = Ball({-3, aside}, 0.5f, 1, {12, 0});
        auto& other = Ball({0, 0}, 0.5f, 1);
        // Friction would push the balls sideways at the contact and spoil the right angle.
        for (auto* ball : {&cue, &other}) ball->object.Get<Collider>()->material.friction = 0;
        auto& heard = other.object.With<Listener>();
        Steps(40);
        Vec2 a = cue.Velocity().Normalized(), b = other.Velocity().Normalized();
        EXPECT_NEAR(std::acos(Dot(a, b)) * 180 / pi, 90, 3) << aside;
        EXPECT_NEAR(std::hypot(cue.Velocity().Length(), other.Velocity().Length()), 12, 0.2f);

        ASSERT_EQ(heard.hits.size(), 1u);
        EXPECT_EQ(heard.hits[0].other, cue.object.Get<Collider>());
        // The listener sits on the struck ball and is told the speed from before the bounce, still
        // the full 12. The normal points the way the listener's own ball is pushed.
        EXPECT_NEAR(heard.hits[0].relativeVelocity.x, 12, 1e-3f);
        EXPECT_GT(Dot(heard.hits[0].normal, b), 0.99f);
        // Takes both balls out of the world, so the next offset starts with an empty one.
        cue.object.SetActive(false);
        other.object.SetActive(false);
    }
}

// Heaps of balls in a bowl with many corners; two that touch are replaced by a larger one now and then.
struct Merging : Component {
    // Points to one counter shared by all balls, which limits the merges of the whole heap and not
    // those of a single ball.
    int* left;
    explicit Merging(int& left) : left(&left) {}
    void OnContactBegin(const Contact& contact) override
    {
        auto* other = contact.other->object.Get<Merging>();
        // Contacts with the bowl find no Merging and are passed over. Both balls of a pair carry
        // this component, so the second may be called for the same contact; by then it is marked
        // as destroyed and stops here.
        if (!other || *left <= 0 || object.IsDestroyed()) return;
        --*left;
        Vec3 middle = (object.Position() + other->object.Position()) / 2;
        contact.other->object.Destroy();
        object.Destroy();
        auto& merged = object.Parent()->Add("Merged", {.at = middle});
        merged.With<CircleCollider>(0.5f).material.bounce = 0.3f;
        // The larger ball gets the same counter and can therefore merge again.
        merged.With<Merging>(*left);
        merged.With<Body>().mass = 2;
    }
};

std::vector<float> RunHeap()
{
    App app;
    auto& bowl = app.Scene().Add("Bowl");
    std::vector<Vec2> corners{{-7, 8}, {-7, -1}, {7, -1}, {7, 8}, {6, 8}};
    // Adds the hollow as a half circle of radius 6 around (0, 6), in 16 pieces of 11.25 degrees.
    // The negative angles lead clockwise from (6, 6) through the lowest point (0, 0) to (-6, 6),
    // which carries on the outline in the direction it began.
    for (int i = 0; i <= 16; ++i) corners.push_back(Vec2{6, 0}.Rotated(float(-i) * 180 / 16) + Vec2{0, 6});
    corners.push_back({-6, 8});
    bowl.With<OutlineCollider>(corners);
    int merges = 15;
    Random random(3);
    for (int i = 0; i < 60; ++i) {
        // Eight columns, 1 apart, with each ball 1/8 higher than the one before. Balls in the same
        // column are thus 1 apart, more than their diameter of 0.7, and don't start inside each
        // other.
        auto& ball =
            app.Scene().Add("Ball", {.at = {float(i % 8) - 3.5f + random.Value() * 0.2f, 6 + float(i) / 8}});
        ball.With<CircleCollider>(0.35f).material.bounce = 0.3f;
        ball.With<Merging>(merges);
        ball.With<Body>();
    }
    app.RunFor(12);
    EXPECT_EQ(merges, 0);
    std::vector<float> places;
    for (auto* body : app.Scene().FindAll<Body>()) {
        Vec3 at = body->object.Position();
        EXPECT_LT(body->Velocity().Length(), 0.3f);
        // The hollow is part of a circle around (0, 6), so a ball at rest inside it has its centre
        // less than 6 away.
        EXPECT_LT(Distance(at.xy(), {0, 6}), 6) << "fell through the bowl";
        places.insert(places.end(), {at.x, at.y, body->object.Turn()});
    }
    // Sixty balls less fifteen merges leave 45, with x, y and turn for each.
    EXPECT_EQ(places.size(), 45u * 3);
    return places;
}

TEST(PhysicsHeap, ComesToRestAndRunsTheSameAgain)
{
    Clock::SetByHand();
    auto once = RunHeap(), again = RunHeap();
    ASSERT_EQ(once.size(), again.size());
    // Compares bits, not nearly equal values: the smallest difference in the order of the
    // calculations would show. The sizes are checked first because memcmp reads the same length
    // from both.
    EXPECT_EQ(std::memcmp(once.data(), again.data(), once.size() * sizeof(float)), 0);
    Clock::FollowMachine();
}

TEST_F(PhysicsTest, ThingsComeToRestAndWakeWhenTheGroundGoes)
{
    auto& floor = Floor();
    std::vector<Body*> balls;
    for (float bounce : {0.f, 0.5f, 0.9f}) balls.push_back(&Ball({bounce * 10, 3}, 0.4f, bounce));
    Steps(50 * 30);
    for (auto* ball : balls) {
        EXPECT_NEAR(ball->object.Position().y, 0.4f, 0.02f);
        // Exactly zero, not just slow: the balls have to be put to rest altogether, even the one
        // that bounces at 0.9.
        EXPECT_EQ(ball->Velocity(), Vec2{});
    }
    // The surface drops from 0 to -1.5 by code alone. The resting balls must notice that their
    // support is gone, or they would stay hanging in the air.
    floor.SetPosition({0, -2});
    Steps(25);
    for (auto* ball : balls) EXPECT_LT(ball->object.Position().y, -0.5f);
}

TEST_F(PhysicsTest, BallsRollOverTheJointsOfALine)
{
    std::vector<Vec2> points;
    // The pieces are 1 long and run from x -2 to 38. In 250 steps, 5 seconds, the ball rolls about
    // 30 units and crosses a joint in nearly every one of them.
    for (int i = 0; i <= 40; ++i) points.push_back({float(i) - 2, 0});
    root.Add("Ground").With<EdgeCollider>(points);
    auto& ball = Ball({-1, 0.4f}, 0.4f, 0, {6, 0});
    ball.spinDrag = 0;
    // Spin of a ball that rolls without sliding: 6 / 0.4 = 15 radians a second, about 859 degrees,
    // negative because it rolls to the right. Any other value would let friction change the speed
    // checked at the end.
    ball.SetSpin(-6 / 0.4f * 180 / pi);
    for (int i = 0; i < 250; ++i) {
        Steps(1);
        ASSERT_NEAR(ball.object.Position().y, 0.4f, 0.03f) << i;
    }
    EXPECT_NEAR(ball.Velocity().x, 6, 0.1f);
}

TEST_F(PhysicsTest, ThinWallsHaveHardEnds)
{
    root.Add("Wall").With<EdgeCollider>(std::vector<Vec2>{{0, -5}, {0, 0}});
    for (float aside : {0.1f, -0.2f, 0.35f}) {
        auto& ball = Ball({aside, 2}, 0.4f);
        for (int i = 0; i < 60; ++i) {
            Steps(1);
            Vec2 at = ball.object.Position().xy();
            // Measures to the nearest point of the wall: its upper end at (0, 0) while the ball is
            // above that, otherwise the point at the ball's own height. A radius of 0.4 may sink
            // in by 0.03 at most.
            ASSERT_GT(Distance(at, {0, std::min(0.f, at.y)}), 0.37f) << aside;
        }
        ball.object.SetActive(false);
    }
}

TEST_F(PhysicsTest, WorldsMayCountPixels)
{
    physics.thingSize = 100;
    physics.gravity = {0, -1000};
    Floor(0);
    auto& ball = Ball({0, 900}, 50, 0, {2000, 0});
    Steps(25);
    // 25 steps are half a second, so a speed of 2000 must carry the ball 1000 without being cut
    // down by any limit.
    EXPECT_NEAR(ball.object.Position().x, 1000, 1);
    ball.SetVelocity({-2000, 0});
    Steps(100);
    EXPECT_LT(ball.object.Position().y, 0);  // the floor is only 40 long
}

TEST_F(PhysicsTest, CodeAndPhysicsShareTheObjectsPlace)
{
    physics.gravity = {};
    auto& ball = Ball({0, 0}, 0.4f, 0, {6, 0});
    ball.SetSpin(90);
    ball.spinDrag = 0;
    struct Reader : Component {
        std::vector<float> seen;
        // Read during the step, where the object has to stand at the place the physics calculates
        // with, not at the one meant for drawing.
        void OnPhysicsStep() override { seen.push_back(object.Position().x); }
    };
    auto& reader = ball.object.With<Reader>();
    float last = 0;
    for (int frame = 0; frame < 60; ++frame) {
        app.RunFrame();
        float now = ball.object.Position().x;
        // Frames last 1/60 second and steps 1/50, so a frame should show 6 / 60 = 0.1 of movement,
        // while the steps move by 0.12. Places for drawing must be blended between steps for that.
        // The first two frames get a wide tolerance.
        EXPECT_NEAR(now - last, frame > 1 ? 0.1f : 0.05f, frame > 1 ? 1e-3f : 0.06f) << "drawn evenly";
        last = now;
    }
    for (std::size_t i = 1; i < reader.seen.size(); ++i)
        EXPECT_NEAR(reader.seen[i] - reader.seen[i - 1], 0.12f, 1e-3f) << "true at each step";
    EXPECT_NEAR(ball.object.Turn(), 90, 3);

    // Setting the object's place has to move the body too. The physics works in x and y, so the
    // depth of 1 must come through unchanged.
    ball.object.SetPosition({-5, 2, 1});
    ball.mass = 3;
    ball.SetVelocity({});
    // A push of 6 on a mass of 3 gives a speed of 2, so one second leads from y 2 to 4. The mass
    // has to be set before the push.
    ball.Push({0, 6});
    app.RunFor(1);
    EXPECT_NEAR(ball.object.Position().x, -5, 1e-4f);
    EXPECT_NEAR(ball.object.Position().y, 4, 0.05f);
    EXPECT_EQ(ball.object.Position().z, 1);
}

TEST_F(PhysicsTest, QuestionsSeeThingsWhereTheyStandNow)
{
    auto& lower = root.Add("Lower", {.at = {0, 0}, .size = {2, 2}});
    auto& upper = root.Add("Upper", {.at = {1, 0}, .size = {2, 2}});
    for (auto* card : {&lower, &upper}) {
        card->With<Shape>(Tint{}, 0.f);
        card->With<BoxCollider>(Vec2{2, 2});
    }
    auto names = [](const std::vector<Collider*>& found) {
        std::string all;
        for (auto* collider : found) all += collider->object.name + " ";
        return all;
    };
    // The point lies in both cards, since Lower covers x from -1 to 1 and Upper from 0 to 2. The
    // topmost comes first: with equal order that is the one added later, and a higher order goes
    // before that.
    EXPECT_EQ(names(physics.At({0.5f, 0})), "Upper Lower ");
    lower.Get<Shape>()->order = 1;
    EXPECT_EQ(names(physics.At({0.5f, 0})), "Lower Upper ");
    // No step runs between here and the questions, so they must use the object's present place and
    // turn.
    upper.SetPosition({5, 0});
    upper.SetTurn(45);
    EXPECT_EQ(names(physics.At({0.5f, 0})), "Lower ");
    // Turned by 45 degrees, the card reaches sqrt(2), about 1.414, to each side and thus to x
    // 6.414. Unturned it would end at 6 and miss this point.
    EXPECT_EQ(names(physics.At({6.3f, 0})), "Upper ");
    EXPECT_EQ(names(physics.InCircle({7, 0}, 0.7f)), "Upper ");
    // The circle touches the upright box around the turned card but is about 0.63 from its slanted
    // edge, more than its radius of 0.5. So the true shape has to be tested.
    EXPECT_EQ(names(physics.InCircle({6.5f, 0.8f}, 0.5f)), "");
    EXPECT_EQ(names(physics.InBox({{0.5f, 0.5f}, {4, 4}})), "Lower ");
    // The last argument is a mask with one bit per layer; 1u << 3 admits layer 3 alone.
    EXPECT_EQ(names(physics.InBox({{-9, -9}, {9, 9}}, 1u << 3)), "");
    upper.layer = 3;
    EXPECT_EQ(names(physics.InBox({{-9, -9}, {9, 9}}, 1u << 3)), "Upper ");

    // The direction has length 3, yet the distance comes back in world units: from x -10 to the
    // edge at -1 are 9.
    auto hit = physics.Ray({-10, 0.5f}, {3, 0});
    EXPECT_EQ(hit.collider, lower.Get<Collider>());
    EXPECT_NEAR(hit.distance, 9, 1e-4f);
    EXPECT_EQ(hit.normal, (Vec2{-1, 0}));
    // A ray that starts inside a collider hits it at once, at distance 0.
    EXPECT_EQ(physics.Ray({0, 0}, {1, 0}).distance, 0);
    EXPECT_EQ(physics.RayAll({0, 0}, {1, 0}).size(), 2u);
    // Upper is the only one on layer 3 and begins at about 3.59, beyond the ray's length of 3.
    EXPECT_FALSE(physics.Ray({0, 0}, {1, 0}, 3, 1u << 3));
    hit = physics.CastCircle({-1, 10}, 1, {0, -1});
    // The circle stops with its centre at y 2, one radius above the card's top at 1, so it has
    // travelled 8.
    EXPECT_NEAR(hit.distance, 8, 1e-4f);
    EXPECT_NEAR(hit.point.y, 1, 1e-4f);
    hit = physics.CastCircle({-1.6f, 10}, 1, {0, -1});  // past the corner
    // The centre passes 0.6 beside the corner at (-1, 1). With a radius of 1 it touches when it is
    // 0.8 above the corner, a triangle of 0.6, 0.8 and 1, and so the normal leans by -0.6.
    EXPECT_NEAR(hit.distance, 10 - 1 - 0.8f, 1e-4f);
    EXPECT_NEAR(hit.normal.x, -0.6f, 1e-4f);

    upper.Destroy();
    // A destroyed object must disappear from the answers immediately, before any frame or step has
    // run.
    EXPECT_EQ(names(physics.At({5, 0})), "");
}

TEST(Outline, IsCutIntoConvexParts)
{
    std::vector<Vec2> star, wheel, comb{{0, 0}, {9, 0}};
    for (int i = 0; i < 20; ++i) {
        // Corners alternate between radius 3 and 1, 18 degrees apart, which gives ten points with
        // a dent between each two.
        star.push_back(Vec2{i % 2 ? 1.f : 3.f, 0}.Rotated(float(i) * 18));
        wheel.push_back(Vec2{2, 0}.Rotated(float(-i) * 18));  // clockwise
    }
    // Goes back from x 9 to 0 above the base line, up to 5 at odd places and down to 1 at even
    // ones.
    for (int i = 9; i >= 0; --i) comb.push_back({float(i), i % 2 ? 5.f : 1.f});
    // The last outline has a corner at (1, 0) in the middle of a straight side, where the
    // direction doesn't change.
    for (auto& corners : {star, wheel, comb, {{0, 0}, {1, 0}, {2, 0}, {2, 2}, {0, 2}}}) {
        auto parts = ConvexParts(corners, 8);
        // Cutting n corners into triangles gives n - 2 of them, so the parts must be larger than
        // that on average.
        EXPECT_LT(parts.size(), corners.size() - 2);  // fewer than triangles
        Outline whole{corners, 0, true, true};
        Rect all = whole.Bounds();
        for (int i = 0; i < 400; ++i) {
            // Spreads 20 by 20 points over the bounds: i = 45, for example, is column 5 of row 2.
            Vec2 point = all.min + all.Size() * Vec2{float(i % 20) + 0.47f, float(i / 20) + 0.53f} / 20;
            auto count = std::count_if(parts.begin(), parts.end(), [&](auto& part) {
                return Outline{part, 0, true, true}.Contains(point);
            });
            // A point inside must lie in exactly one part and a point outside in none, so the
            // parts may neither overlap nor leave gaps.
            EXPECT_EQ(count, whole.Contains(point)) << point.x << ", " << point.y;
        }
    }
}

}  // namespace
}  // namespace lumidor
