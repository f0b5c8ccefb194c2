// What lies on top of what, and what a picture of the scene looks like.
#include <gtest/gtest.h>

#include <fstream>

#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/draw_queue.h"
#include "platform/draw/graphics.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/pictures.h"
#include "platform/draw/polygon.h"
#include "platform/draw/screen.h"
#include "platform/draw/screen_cover.h"
#include "platform/draw/shape.h"
#include "platform/draw/solid.h"
#include "platform/draw/text.h"
#include "platform/draw/texture.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

// Draws nothing, since the tests of order look just at what the queue holds. The parameters hide
// the members of the same name, so `this->` is needed to set them.
struct PictureSheet : Graphic {
    PictureSheet(int order, int layer)
    {
        this->order = order;
        this->layer = layer;
    }
    void Draw(DrawList&) override {}
};

// Gives each test a fresh scene on a screen of 90 by 160 pixels. Order collects the scene anew on
// each call, so it sees changes at once. It joins the names without a gap, which is why the tests
// give their sheets names of one letter.
struct Drawing : testing::Test {
    App app{{.screen = {90, 160}}};
    SceneObject& root = app.Scene();

    // Names in the order in which they are drawn.
    std::string Order()
    {
        DrawQueue queue;
        queue.Collect(root);
        std::string names;
        for (auto& item : queue.Items()) names += item.graphic->object.name;
        return names;
    }
};

SceneObject& AddSheet(SceneObject& parent, const char* name, int order = 0, float z = 0, int layer = 0)
{
    auto& sheet = parent.Add(name, {.at = {0, 0, z}});
    sheet.With<PictureSheet>(order, layer);
    return sheet;
}

TEST_F(Drawing, OnlyAPlainOpaqueShapeOnTopCoversAll)
{
    // A frame runs first so that the canvas and the shape that fills it have their places before
    // the queue is collected.
    auto isAllCovered = [this] {
        app.RunFrame();
        DrawQueue queue;
        DrawList list;
        queue.Collect(root);
        queue.Draw(list);
        return CoverColor(list).has_value();
    };
    root.Add("Camera", {.at = {0, 0, -50}}).With<Camera>(9.6f);
    auto& canvas = root.Add("Canvas");
    canvas.With<Canvas>();
    EXPECT_FALSE(isAllCovered());
    auto& cover = canvas.Add("Cover", {.anchor = Anchors::Fill}).With<Shape>(Color{1, 0, 0}, 0.f);
    EXPECT_TRUE(isAllCovered());
    cover.alpha = 0.9f;
    EXPECT_FALSE(isAllCovered());
    cover.alpha = 1;
    // Rounded corners leave parts of the screen bare, so even an opaque shape no longer covers it
    // all.
    cover.radius = 40;
    EXPECT_FALSE(isAllCovered());
    cover.radius = 0;
    // The cover still fills the screen here, but one colour can no longer stand for the picture
    // once something lies on top.
    canvas.Add("Logo", {.size = {100, 100}}).With<Shape>(Color{0, 1, 0}, 0.f);
    EXPECT_FALSE(isAllCovered());
}

TEST_F(Drawing, LayerOrderDepthAndTreeDecideWhatIsOnTop)
{
    auto& a = AddSheet(root, "a");
    AddSheet(a, "b");
    AddSheet(root, "c", 0, 1);  // further away
    AddSheet(root, "d", -1);
    AddSheet(root, "e", -5, 0, Effects);
    auto& group = AddSheet(root, "f", 99);
    group.With<SortingGroup>(-1);  // its subtree lies where the group does, whatever its parts say
    AddSheet(group, "g", 3);
    AddSheet(group, "h", -3, 0, Popups);
    auto& canvas = root.Add("Canvas");
    canvas.With<Canvas>().distance = 3;
    AddSheet(canvas, "i");
    AddSheet(canvas, "j");
    AddSheet(root, "k", 1);
    AddSheet(root, "-").SetActive(false);
    // "d" and the group share order -1, and the tree puts "d" first. Inside the group "g" with 3
    // comes before "f" with 99, and "h" follows because of its layer, which does not lift it out
    // of the group. Then come the sheets of order 0, with the more distant "c" first, and "k" with
    // 1. "e" is last, as its layer outweighs its order of -5. The inactive sheet is left out.
    EXPECT_EQ(Order(), "dgfhcabijke");

    // Touches ask one by one and must agree.
    std::string order = Order();
    for (std::size_t i = 0; i < order.size(); ++i)
        for (std::size_t k = 0; k < order.size(); ++k) {
            DrawOrder first(*root.FindObject(order.substr(i, 1))),
                second(*root.FindObject(order.substr(k, 1)));
            // Compares each pair both ways and each sheet with itself, where neither may come
            // first. A sort needs exactly that of its comparison.
            EXPECT_EQ(first < second, i < k) << order[i] << " and " << order[k];
        }
}

TEST_F(Drawing, WhatLiesOnACardStaysThereWhileItTurnsOver)
{
    auto& card = AddSheet(root, "a");
    AddSheet(card, "b").SetAt({50, 0, 0});
    AddSheet(card, "c").SetAt({-50, 0, 0});
    // At 60 degrees the parts at 50 and -50 are moved about 43 units in depth, in opposite
    // directions, and at 250 degrees the other way round. Sorting them by their own depth would
    // swap "b" and "c" between these turns.
    for (float turn : {0, 60, 120, 180, 250}) {
        card.SetEuler({0, turn, 0});
        EXPECT_EQ(Order(), "abc") << turn;
    }
}

// --- pixels -----------------------------------------------------------------------------------------

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, white{1, 1, 1}, black{0, 0, 0};

// Draws the scene into a picture whose pixels the tests then read. The camera shows 2 * 80 units
// on 160 pixels, so a unit is a pixel, and world {0, 0} is the middle of the picture.
struct Pixels : Drawing {
    Camera& camera = root.Add("Camera").With<Camera>(80);  // a unit is a pixel
    Texture picture{90, 160};

    Pixels() { camera.background = white; }
    Shape& Box(SceneObject& parent, Color color, Vec2 at, Vec2 size)
    {
        return parent.Add("Box", {.at = at, .size = size}).With<Shape>(color, 0);
    }
    void Shoot()
    {
        setenv("SDL_VIDEODRIVER", "wayland", true);  // as some desktops do: no picture needs a display
        // Made at the first shot and shared by all later ones. The variable has to be set before
        // that, as SDL reads it when its video starts.
        static Graphics graphics(false);
        DrawQueue queue;
        DrawList list;
        queue.Collect(root);
        queue.Draw(list);
        graphics.Keep(list, Screen::Size());
        graphics.Read(picture);
    }
    // Looks a world position up through the camera as it is now, not as it was at the shot. Alpha
    // is set to 1, so comparisons concern the visible colour alone.
    Color At(Vec2 world)
    {
        Vec2 screen = camera.WorldToScreen(world);
        return picture.At(int(screen.x), int(screen.y)).WithAlpha(1);
    }
};

// Evaluates each argument once and acts as a single statement. A colour written with braces needs
// parentheses around it, because the preprocessor would split it at its commas. The tolerance of
// 0.02 is about 5 steps of 255.
#define EXPECT_COLOR(actual, expected)          \
    do {                                        \
        Color seen = actual, wanted = expected; \
        EXPECT_NEAR(seen.r, wanted.r, 0.02f);   \
        EXPECT_NEAR(seen.g, wanted.g, 0.02f);   \
        EXPECT_NEAR(seen.b, wanted.b, 0.02f);   \
    } while (false)

TEST_F(Pixels, GroupsFadeAndScrollViewsCutOff)
{
    auto& faded = root.Add("Faded");
    faded.With<Group>(0.5f);
    Box(faded, red, {-20, 40}, {20, 20});
    auto& list = root.Add("List", {.size = {40, 40}});
    list.With<ScrollView>();
    Box(list, blue, {0, 0}, {20, 100});
    Shoot();
    EXPECT_COLOR(At({-20, 40}), (Color{1, 0.5f, 0.5f}));
    // The list is 40 high and cuts at 20 above and below its middle, while the blue box reaches to
    // 50. So 15 shows blue and 25 shows the background.
    EXPECT_COLOR(At({0, 15}), blue);
    EXPECT_COLOR(At({0, 25}), white);
    EXPECT_COLOR(At({-30.5f, 40}), white);
}

TEST_F(Pixels, TranslucentLinesPaintNoPixelTwice)
{
    auto& line = root.Add("Line").With<Line>(Color{0, 0, 0, 0.5f}, 12.f);
    // The repeated point makes a piece without length, which has no direction of its own and must
    // not upset the turn there.
    line.points = {{-30, -40}, {-30, 0}, {10, 0}, {10, 10}, {10, 10}, {30, 50}};
    Shoot();
    int painted = 0;
    for (auto& pixel : picture.Pixels()) {
        // One coat of half black on white leaves about 127, and a second would leave about 64. The
        // lower bound finds overlaps, and counting pixels below 130 finds gaps: a width of 12
        // along about 135 units gives 1620.
        EXPECT_GE(pixel[0], 126);
        painted += pixel[0] < 130;
    }
    EXPECT_NEAR(painted, 12 * (40 + 40 + 10 + 45), 150);  // and leave none out where they turn
}

TEST_F(Pixels, ALineThatNarrowsSteeplyHasStraightEdges)
{
    auto& line = root.Add("Line").With<Line>(black, 70.f);
    line.points = {{0, -40}, {0, -10}, {0, 40}};
    line.endWidth = 6;
    Shoot();
    for (float y : {-20.f, 0.f, 20.f}) {
        // The end circles have radii 35 and 3 and lie 80 apart, so the edge leans by a sine of 32
        // / 80 = 0.4 and a cosine of 0.9165. That gives (19 - 0.4 y) / 0.9165. The middle point is
        // not halfway, so the width has to follow the length along the line for the edge to stay
        // straight.
        float half = 20.73f - 0.4364f * y;  // of the tangents to a circle at each end
        EXPECT_COLOR(At({half - 2, y}), black);
        EXPECT_COLOR(At({half + 2, y}), white);
    }
}

TEST_F(Pixels, ALineWithFlatEndsFadesAllTheWayHoweverWideItIs)
{
    auto& line = root.Add("Line").With<Line>(black, 80.f);
    line.points = {{0, 20}, {0, -20}};
    line.fades = true;
    line.endTint = white;
    line.round = false;
    Shoot();
    // The line runs down from 20 to -20, so at 18.5 it has faded by 1.5 / 40, about 0.04. Reading
    // at x = 30, far from its centre line, checks that the fade is the same across a line wider
    // than it is long.
    for (auto [y, expected] : {std::pair{18.5f, 0.05f}, {-0.5f, 0.5f}, {-18.5f, 0.95f}})
        EXPECT_NEAR(At({30, y}).r, expected, 0.06f) << y;
}

TEST_F(Pixels, ACutPolygonCoversItsAreaOnceWithSmoothEdges)
{
    std::vector<Vec2> clockwise{{0, 60}, {40, 0}, {40, 0}, {0, -60}, {-40, 0}};
    auto cut = CutAt(clockwise, 30);
    // The diagonals of 80 and 120 give an area of 4800. Cutting at height 30 takes off a tip 40
    // wide and 30 high, which is 600. The part below the cut is kept, so a cut at -61, under the
    // lowest point, leaves nothing.
    EXPECT_FLOAT_EQ(AreaOf(cut), 4800 - 600);
    EXPECT_FLOAT_EQ(AreaOf(CutAt(clockwise, 0)), 2400);
    EXPECT_TRUE(CutAt(clockwise, -61).empty());

    root.Add("Polygon").With<Polygon>(Color{0, 0, 0, 0.5f}, cut);
    Shoot();
    float covered = 0;
    int partly = 0;
    for (auto& pixel : picture.Pixels()) {
        EXPECT_GE(pixel[0], 126);
        // A fully covered pixel is darkened by about 128, so this adds up to the area in pixels,
        // with edge pixels counted by their share. Pixels between 140 and 245 are such edges, and
        // a hard outline would have none.
        covered += (255 - pixel[0]) / 128.f;
        partly += pixel[0] > 140 && pixel[0] < 245;
    }
    EXPECT_NEAR(covered, 4200, 40);
    EXPECT_GT(partly, 100);
}

// Keeps a reference, so the picture must live until the last shot that draws the stamp.
struct Stamp : Graphic {
    const Picture& picture;
    explicit Stamp(const Picture& picture) : picture(picture) {}
    void Draw(DrawList& list) override
    {
        auto paint = list.PaintOf(picture, white, Bounds().Width());
        list.PictureBox(Bounds(), paint.area, paint);
    }
};

TEST_F(Pixels, PicturesShowNothingOfTheirNeighboursHoweverSmallTheyAre)
{
    constexpr int side = 101;
    std::vector<Texture::Pixel> pixels;
    for (int i = 0; i < 2 * side * side; ++i)
        pixels.push_back(i / side % 2 ? Texture::Pixel{0, 255, 0, 255} : Texture::Pixel{255, 0, 0, 255});
    PictureBank bank{.width = 2 * side, .height = side};
    // The bank points into `pixels`, so this comes after the last push_back, which could move
    // them.
    bank.pixels = {pixels[0].data(), pixels.size() * sizeof pixels[0]};
    Picture left{&bank, {side, side}, 0, 0, side, side}, right{&bank, {side, side}, side, 0, side, side};
    float y = 50;
    for (float size : {40.f, 30.5f, 17.f, 9.3f, 5.f}) {
        root.Add("Red", {.at = {-22, y}, .size = {size, size}}).With<Stamp>(left);
        root.Add("Green", {.at = {22, y}, .size = {size, size}}).With<Stamp>(right);
        y -= size;
    }
    Shoot();
    EXPECT_COLOR(At({-22, 50}), red);
    // White and red both have full red, so the left half passes whether a pixel is bare or
    // stamped, and a trace of green lowers it. The right half is checked by its green in the same
    // way. The check of one red pixel above shows that the stamps were drawn at all.
    for (int i = 0; i < int(picture.Pixels().size()); ++i)
        EXPECT_GT(picture.Pixels()[i][i % 90 < 45 ? 0 : 1], 250) << i % 90 << ", " << i / 90;
}

TEST_F(Pixels, SmallLettersPaintNothingBesideThem)
{
    root.Add("Text").With<Text>("L", TextStyle{.size = 8, .tint = black});
    Shoot();
    EXPECT_LT(At({-1.5f, 0.5f}).r, 0.5f);
    // This point lies in the open corner of the "L", right beside the upright stroke that was just
    // found dark.
    EXPECT_COLOR(At({1.5f, 1.5f}), white);
}

TEST_F(Pixels, SolidsHideEachOtherByDepthButKeepTheirPlaceAmongPictures)
{
    auto solid = [&](Color color, Vec3 at, int order) {
        auto& made = root.Add("Solid", {.at = at, .size = {30, 30}}).With<Solid>(Mesh::Box(), color);
        made.order = order;
        made.shine = 0;
    };
    Box(root, black, {0, 0}, {80, 20}).order = 1;
    solid(red, {0, 0, -5}, 2);  // nearer, although it comes first
    solid(blue, {10, 0, 20}, 2);
    solid(green, {-20, 0, 50}, 3);  // far behind, but told to lie on top
    Box(root, white, {-20, 0}, {4, 4}).order = 4;
    Shoot();
    // Red and blue share order 2, so depth decides where they overlap. At 20 the red solid has
    // ended and blue shows. At -10 green covers red in spite of its depth, because its order is
    // higher.
    EXPECT_GT(At({0, 0}).r, 0.9f);
    EXPECT_GT(At({20, 0}).b, 0.9f);
    EXPECT_GT(At({-10, 0}).g, 0.9f);
    EXPECT_COLOR(At({-20, 0}), white);
    EXPECT_COLOR(At({38, 0}), black);
}

TEST_F(Pixels, EachCameraHasItsPartOfTheScreenAndItsLayers)
{
    // Layers are a set of bits: 1 shows layer 0 and 2 shows layer 1. Both boxes stand at the same
    // place, so the colour found tells which camera drew it.
    camera.layers = 1;
    camera.viewport = {{0, 0}, {1, 0.5f}};
    auto& second = root.Add("Second", {.at = {0, 0}}).With<Camera>(80);
    second.overlay = true;
    second.background = green;
    second.layers = 2;
    second.viewport = {{0, 0.5f}, {1, 1}};
    Box(root, red, {}, {20, 20});
    Box(root, blue, {}, {20, 20}).object.layer = 1;
    Shoot();
    EXPECT_COLOR(At({}), red);
    // No new shot is taken. The first camera borrows the other viewport so that At looks into that
    // half of the same picture. The view is now 80 pixels high for 160 units, so {60, 60} is 30
    // pixels from the middle and still on the screen.
    camera.viewport = second.viewport;
    EXPECT_COLOR(At({}), blue);
    EXPECT_COLOR(At({60, 60}), green);
}

TEST_F(Pixels, PicturesOfTheScreenBecomeFiles)
{
    std::string file = testing::TempDir() + "drawing_test.png";
    EXPECT_TRUE(app.Shoot(file));
    std::ifstream written(file, std::ios::binary);
    std::string start(16, ' ');
    written.read(start.data(), 16);
    // A PNG file starts with one byte that is not text, followed by these three letters.
    EXPECT_EQ(start.substr(1, 3), "PNG");
    std::remove(file.c_str());
    EXPECT_FALSE(app.Shoot("/no/such/folder/shot.png"));
}

// --- pictures ---------------------------------------------------------------------------------------

TEST_F(Drawing, AMissingPictureIsReportedOnceAndHasASize)
{
    static int run = 0;  // names are remembered as long as the process lives
    std::string name = "no such picture " + std::to_string(++run);
    int reports = 0;
    // The listener counts into a local variable, so it has to be ended before the test returns.
    auto end = ListenToReports([&](const Report&) { ++reports; });
    for (int i = 0; i < 3; ++i) {
        auto& object = root.Add("Image");
        object.With<Image>(name);
        EXPECT_GT(object.Size().x, 0);
    }
    EXPECT_EQ(reports, 1);
    end();
}

TEST(Pictures, ABankStaysUntilItsLastUserDropsIt)
{
    // A newly loaded bank stands last in the list. Two loads need two drops, so the first drop
    // must leave it there.
    auto isLoaded = [] { return Pictures::Banks().back()->name == "welcome"; };
    for (int i = 0; i < 2; ++i) Pictures::Load("welcome");
    Pictures::Drop("welcome");
    EXPECT_TRUE(isLoaded());
    Pictures::Drop("welcome");
    EXPECT_FALSE(isLoaded());
}

}  // namespace
}  // namespace lumidor
