/*
 * Plays at random by sending text commands through run_, choosing targets from what WhatIsVisible
 * reports. Wander alternates between bringing back a game that has ended and one random action. At
 * intervals ReachBoard taps its way through popups until the board takes input again. If that
 * fails, or the board is dead, it throws, as does any command that fails.
 */
#include "platform/drive/wanderer.h"

#include <algorithm>

#include "platform/draw/screen.h"
#include "platform/drive/driver.h"
#include "platform/drive/visible.h"

namespace lumidor {
namespace {

constexpr int actionsBetweenChecks = 25;
constexpr int topBar = 220;      // canvas pixels
constexpr int mostAnswers = 60;  // popups and waits between one board and the next
constexpr const char* noGame = "no game runs";

bool IsWayOut(const VisibleThing& thing)
{
    return thing.touchable && (thing.name == "Close" || thing.name == "Exit");
}

std::string Words(Vec2 place)
{
    // Fractions are cut off and negative values become 0, so that a command never holds a minus
    // sign: -3.2 57.9 gives "0 57".
    return std::to_string(std::max(0, int(place.x))) + " " + std::to_string(std::max(0, int(place.y)));
}

}  // namespace

void Wanderer::Wander(int actions)
{
    for (int i = 1; i <= actions; ++i) {
        ComeBackIfLeft();
        Act();
        // For 60 actions this checks after 25, 50 and 60, so the last action is always followed by
        // a check.
        if (i % actionsBetweenChecks == 0 || i == actions) ReachBoard();
    }
}

// A place is drawn in a statement of its own, so that the order doesn't depend on the compiler.
void Wanderer::Act()
{
    using Commands = std::vector<std::string>;
    std::string here = Somewhere();
    // Int excludes its upper bound, so this is an even choice between 0 and 1.
    std::string there = random_.Int(0, 2) ? Somewhere() : Anywhere();
    std::string seconds = OneOf<std::string>({"0.05", "0.2", "0.5", "1", "2"});
    std::string key = OneOf<std::string>({"return", "backspace", "space", "left", "right", "up", "down"});
    const std::pair<int, Commands> actions[] = {
        // percent
        {32, {"tap " + here}},
        {2, {"close-window"}},
        {2, {"lose-focus"}},
        {6, {"tap " + here, "tap " + here}},
        {14, {"swipe " + here + " " + there}},
        {14, {"swipe " + here + " " + there + " 0.4"}},
        {16, {"step " + seconds}},
        {5, {"press 0 " + here, "press 1 " + there, "lift 0", "lift 1"}},
        {2, {"press 1 " + here, "move 1 " + there, "tap " + here, "lift 1"}},
        {3, {"key " + key}},
        {2, {"type stone", "key return"}},
        {2, {"pause", "step 600", "resume"}},
    };
    // Walks down the shares until the roll falls below zero: 33 - 32 = 1, then 1 - 2 = -1 picks
    // the second row. The shares have to add up to 100, or a high roll would run past the end of
    // the table.
    int roll = random_.Int(0, 100);
    auto action = std::ranges::find_if(actions, [&](auto& each) { return (roll -= each.first) < 0; });
    for (auto& command : action->second) run_(command);
}

// Answers whatever lies over the board: popups cover the way out, and results hide it.
void Wanderer::ReachBoard()
{
    for (int i = 0; i < mostAnswers; ++i) {
        ComeBackIfLeft();
        auto buttons = WhatIsVisible();
        std::erase_if(buttons, [](auto& thing) { return thing.kind != "button"; });
        // The board counts as free when a way out is in sight and none is covered.
        bool isFree = std::ranges::any_of(buttons, IsWayOut) && std::ranges::none_of(buttons, [](auto& each) {
                          return IsWayOut(each) && each.covered;
                      });
        if (isFree) {
            if (Driver::blocked().empty()) return;
            if (std::string why = Driver::FindDeadBoard(); !why.empty())
                throw std::runtime_error("dead board: " + why);
            // The game is still busy but not dead, so this looks again and uses up one of the
            // tries.
            continue;
        }
        std::erase_if(buttons, [](auto& thing) { return thing.covered; });
        run_("tap " + (buttons.empty() ? Anywhere() : Words(OneOf(buttons).centre)));
        // Gives the tap time to take effect; all tries together wait 30 seconds of play at most.
        run_("step 0.5");
    }
    throw std::runtime_error("nothing leads back to the board");
}

void Wanderer::ComeBackIfLeft()
{
    // Any other reason for being blocked is left to ReachBoard.
    if (Driver::blocked() != noGame) return;
    run_("step 1");  // it may be on its way to the next game
    if (Driver::blocked() != noGame) return;
    run_("restart");
    run_("step 1");
}

std::string Wanderer::Anywhere()
{
    Vec2 size = Screen::Size() / Screen::CanvasScale();
    // Starts below the top bar, so blind taps stay off the buttons there.
    return Words({random_.Float(0, size.x), random_.Float(topBar, size.y)});
}

std::string Wanderer::Somewhere()
{
    auto things = WhatIsVisible();
    // True for nine draws in ten.
    bool skipsTopBar = random_.Int(0, 10) > 0;  // or restarts would keep every game short
    std::erase_if(things, [&](auto& thing) {
        return thing.dimmed || IsWayOut(thing) || (skipsTopBar && thing.centre.y < topBar);
    });
    // One pick in four ignores what is visible, so that empty places get touched too.
    if (things.empty() || random_.Int(0, 4) == 0) return Anywhere();
    return Words(OneOf(things).centre);
}

}  // namespace lumidor
