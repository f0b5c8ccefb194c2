/*
 * Runs short driver scripts against a small hand-built screen and compares the driver's messages
 * with the expected ones. BuildScreen lays out pieces that provoke particular situations: a logged
 * error, a blocked board, overlapping cards, a long scrolling list. The pieces append what happens
 * to them to the global state, which the driver reads through Driver::state. Play runs one script
 * and returns what the driver wrote, so the passing scripts want no text and the failing ones want
 * a given fragment.
 */
#include "platform/drive/driver.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <sstream>

#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/drive/command_words.h"
#include "platform/input/pointer.h"
#include "platform/store/preferences.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

using testing::HasSubstr;

// Globals, so that the captureless lambdas handed to Driver can read them; BuildScreen resets both
// at the start of a run.
std::string state, obstacle;

struct Pressable : Component, PressHandler {
    std::function<void()> action;
    explicit Pressable(std::function<void()> action = {}) : action(std::move(action)) {}
    void OnPointerClick(const PointerEvent&) override
    {
        // The name goes in before the action runs, so a tap is on record even when the action logs
        // an error.
        state += " " + object.name;
        if (action) action();
    }
};

// Finds its pieces by itself, as most boards do.
struct Table : Component, PressHandler {
    void OnPointerDown(const PointerEvent& event) override { state += " from " + PieceAt(event); }
    void OnPointerUp(const PointerEvent& event) override { state += " to " + PieceAt(event); }
    // The loop doesn't stop at the first match: where pieces overlap the last child wins, which is
    // the one added latest.
    std::string PieceAt(const PointerEvent& event) const
    {
        std::string name = "nothing";
        for (auto* piece : object.Children())
            if (piece->WorldRect().Contains(event.camera->ScreenToWorld(event.position, 0).xy()))
                name = piece->name;
        return name;
    }
};

void BuildScreen(App& app, const Options&)
{
    // The level is read only while the screen is built, so "store level 7" can show up in the
    // state only if the building comes after the storing.
    state = "score 10 : 0, level " + std::to_string(Preferences::Current().GetInt("level"));
    obstacle = "";
    Driver::state = [] { return state; };
    // Both hooks share one function, so a single tap on Stuck can make wait-playable fail as well
    // as wander.
    Driver::blocked = Driver::dead = [] { return obstacle; };
    app.Scene().Add("Camera", {.at = {0, 0, -50}}).With<Camera>(9.6f);
    auto& canvas = app.Scene().Add("Canvas");
    canvas.With<Canvas>();
    auto addButton = [&](const char* name, float x, std::function<void()> action) -> SceneObject& {
        return canvas.Add(name, {.at = {x, 850}, .size = {200, 200}}).With<Pressable>(action).object;
    };
    addButton("Close", -400, {}).With<Text>("Let's play", TextStyle{});
    addButton("Faulty", -200, [] { WriteReport(ReportLevel::Error, "no such level"); });
    addButton("Stuck", 0, [] { obstacle = "stuck"; });
    // The count lives inside the lambda, which must be mutable for that. The third tap adds Done
    // and later ones don't add it again, so "until Done 3" passes with one tap a round while
    // "until Done 2" gives up.
    addButton("Counter", 200, [&canvas, taps = 0]() mutable {
        if (++taps == 3) canvas.Add("Done", {.size = {9, 9}}).With<Shape>(Tint{}, 0);
    });

    auto& table = canvas.Add("Table", {.at = {0, 400}, .size = {1000, 400}});
    table.With<Table>();
    // Pile has no Shape, so "expect Pile" fails although a card can still be dropped on it.
    table.Add("Pile", {.at = {300, 0}, .size = {140, 200}});
    // QS comes later and covers KH except for the top 30 units: KH spans -70 to 130, QS -100 to
    // 100. A drop meant for KH must land in that strip, or PieceAt answers QS.
    for (auto [name, y] : {std::pair{"KH", 30.f}, {"QS", 0.f}})
        table.Add(name, {.at = {0, y}, .size = {140, 200}}).With<Shape>(Tint{}, 0);
    // Fanned covers Buried completely, while Top is shifted by 30 and leaves the left edge of
    // Fanned free, x from -70 to -40. Hence Fanned can be tapped and Buried can't.
    for (auto [name, x] : {std::pair{"Buried", 0.f}, {"Fanned", 0.f}, {"Top", 30.f}})
        canvas.Add(name, {.at = {x, 0}, .size = {140, 200}}).With<Pressable>();
    // With the same tag on both, "tap Playable" has to choose the card that can be reached, which
    // is Fanned.
    canvas.Child("Buried")->tag = canvas.Child("Fanned")->tag = "Playable";

    auto& list = canvas.Add("List", {.at = {0, -600}, .size = {600, 400}});
    auto& content = list.Add("Content", {.size = {600, 5000}});
    list.With<ScrollView>().content = content;
    // Entry0 is centred at 2450 and Entry49 at -2450, while the list shows only 400 units of this.
    // Tapping Entry40 and then Entry1 therefore needs scrolling in both directions.
    for (int i = 0; i < 50; ++i)
        content.Add("Entry" + std::to_string(i), {.at = {0, 2450 - 100.f * i}, .size = {600, 100}})
            .With<Pressable>();
}

// Empty when it passes.
std::string Play(const std::string& script)
{
    std::istringstream in(script);
    std::ostringstream out;
    Options options;
    options.game = "ANY";
    bool passed = Driver(BuildScreen, options).Play(in, "play", out);
    // The hooks are static and outlast the Driver, so they are cleared before the next test can
    // meet them.
    Driver::state = Driver::blocked = Driver::dead = nullptr;
    EXPECT_EQ(passed, out.str().empty());
    return out.str();
}

// An apostrophe inside a word is an ordinary letter, and inside quotes so are # and the other kind
// of quote. That lets a whole command be passed as one word to repeat. A quote left open throws.
TEST(Driver, SplitsALineIntoWords)
{
    using Words = std::vector<std::string>;
    EXPECT_EQ(CommandWords("  tap \"No. #1\" Let's '' # why"), (Words{"tap", "No. #1", "Let's", ""}));
    EXPECT_EQ(CommandWords("repeat 2 \"tap 'Let's play'\""), (Words{"repeat", "2", "tap 'Let's play'"}));
    EXPECT_EQ(CommandWords(R"(store k '{"a": "b c"}')"), (Words{"store", "k", R"({"a": "b c"})"}));
    EXPECT_ANY_THROW(CommandWords("tap \"Play"));
}

TEST(Driver, PassesPlaysThatComeTrue)
{
    // An expected error is announced before the tap that causes it. In the until line no piece is
    // called Nothing, yet the play passes: a step without a target doesn't end the loop.
    for (const char* script : {
             "expect \"let's play\" Close QS  # a comment\nexpect-part play",
             "expect-state \"10 : 0\" level",
             "expect-error level\ntap Faulty",
             "damage\ntap Faulty",
             "expect-not Done\nuntil Done 3 \"tap Nothing\" \"tap Counter\"",
             "tap Fanned\ntap Playable\nexpect-state \"Fanned Fanned\"",
             "drag KH Pile\ndrag QS KH\nexpect-state \"from KH to Pile from QS to KH\"",
             "expect-not Entry40\ntap Entry40\ntap Entry1\nexpect-state \"Entry40 Entry1\"",
             "store level 7\nexpect-state \"level 7\"",
             "tap Stuck\nclose-window\nexpect-playable",
         })
        EXPECT_EQ(Play(script), "") << script;
}

TEST(Driver, FailsPlaysThatDont)
{
    // A misspelt name after expect-not would otherwise pass for the wrong reason, so the name has
    // to turn up elsewhere in the script. Logged errors and unknown commands fail even inside
    // until, and messages begin with the script's name and line, as in "play:1".
    for (auto [script, why] : {
             std::pair{"expect play", "nobody can see \"play\""},
             {"expect Pile", "nobody can see"},
             {"expect-state \"0 : 0\"", "the state is"},
             {"tap Faulty\nkill", "play:1: tap Faulty\n    an error was logged: no such level"},
             {"expect-error sound\ntap Faulty", "an error was logged"},
             {"expect-error sound", "never came"},
             {"expect-not Clsoe", "needs an `expect`"},
             {"tap Buried", "something covers"},
             {"until Done 2 \"tap Counter\"", "nobody can see \"Done\""},
             {"until Done 3 \"tap Faulty\" \"tap Counter\"", "an error was logged"},
             {"until Done 3 tpa \"tap Counter\"", "unknown command"},
             {"tap Stuck\nwait-playable", "play:2: wait-playable\n    stuck"},
             {"tap Stuck", "nobody can play on: stuck"},
             {"expect-error level\ntap Stuck\nwander 1", "dead board: stuck"},
             {"wander 200", "an error was logged"},
         })
        EXPECT_THAT(Play(script), HasSubstr(why)) << script;
}

}  // namespace
}  // namespace lumidor
