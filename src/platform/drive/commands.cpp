// The commands of the driver: what a player does, what a script checks, loops, and the app's life.
#include <sstream>

#include "platform/base/clock.h"
#include "platform/drive/command_words.h"
#include "platform/drive/drag_aim.h"
#include "platform/drive/driver.h"
#include "platform/drive/finder.h"
#include "platform/drive/gestures.h"
#include "platform/drive/stored_data.h"
#include "platform/drive/visible.h"
#include "platform/input/focus.h"
#include "platform/input/scroll_input.h"
#include "platform/input/touch.h"
#include "platform/sound/mixer.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

using Args = const std::vector<std::string>&;
using Lines = std::vector<std::string>&;

// Where a finger that went down at `from` brings what it carries to the thing of that name.
Vec2 PointToCarryTo(const std::string& name, Vec2 from)
{
    Vec2 to = PointToDragTo(name);
    // An aim gets the start and the target in screen places and answers where the finger must go.
    // Several active aims work one after the other, each on the answer of the one before; without
    // one the finger goes to the thing itself.
    for (auto* aim : App::Current().Scene().FindAll<DragAim>(SceneObject::Inactive::Skipped))
        to = ScreenToCanvas(aim->fingerFor(CanvasToScreen(from), CanvasToScreen(to)));
    return to;
}

constexpr std::size_t many = 999;  // words behind a command

// In lower case, because SetKey() lowers a name before it looks here.
const std::map<std::string, Key> keys = {
    {"back", Key::Back},           {"escape", Key::Back}, {"return", Key::Return},
    {"backspace", Key::Backspace}, {"space", Key::Space}, {"left", Key::Left},
    {"right", Key::Right},         {"up", Key::Up},       {"down", Key::Down}};

// -1 goes up and 1 goes down, as with the sign of the notches. Unlike the keys above, these names
// must be written exactly so.
const std::map<std::string, ScrollRequest> scrollKeys = {{"page-up", {ScrollRequest::Unit::Page, -1}},
                                                         {"page-down", {ScrollRequest::Unit::Page, 1}},
                                                         {"home", {ScrollRequest::Unit::Whole, -1}},
                                                         {"end", {ScrollRequest::Unit::Whole, 1}}};

// Named keys come first, then any name of one byte passes as a letter or digit. The frame at the
// end lets the app notice each change by itself: `key` calls this twice, so the key is down for
// one frame before it is let go.
void SetKey(const std::string& name, bool isDown)
{
    if (auto key = keys.find(LowerAscii(name)); key != keys.end())
        (isDown ? Input::KeyDown : Input::KeyUp)(key->second);
    else if (name.size() == 1)
        (isDown ? Input::LetterDown : Input::LetterUp)(LowerAscii(name)[0]);
    else
        throw std::runtime_error("no such key: " + name);
    App::Current().RunFrame();
}

bool BeginsWithDigit(const std::string& word)
{
    // For an empty word this reads the null character, which is no digit. A minus sign is none
    // either, so "-5" doesn't count as the beginning of a place.
    return std::isdigit(static_cast<unsigned char>(word[0]));
}

// The words at `first` and behind it must exist; callers rely on the least number of words of
// their command or test the count themselves.
Vec2 PlaceIn(Args words, std::size_t first)
{
    return {NumberIn(words[first]), NumberIn(words[first + 1])};
}

// "540,960", as `tree` prints it.
std::optional<Vec2> PlaceIn(const std::string& word)
{
    auto comma = word.find(',');
    // A word without a comma, or one that begins with something else than a digit, is left to be a
    // name. One such as "3,x" has passed as a place, and NumberIn() throws for it.
    if (comma == word.npos || !BeginsWithDigit(word)) return {};
    return Vec2{NumberIn(word.substr(0, comma)), NumberIn(word.substr(comma + 1))};
}

std::string Joined(Args words, const char* separator)
{
    // The separator goes before a word once there is some text: "New" and "game" with a blank
    // between give "New game".
    std::string all;
    for (auto& word : words) all += (all.empty() ? "" : separator) + word;
    return all;
}

// An empty answer means that nothing blocks. Without a game to ask, the answer is a reason, so
// that `expect-playable` fails instead of passing unnoticed.
std::string WhatBlocks()
{
    return Driver::blocked ? Driver::blocked() : "this program runs no games";
}

std::string StateOfTheGame()
{
    return Driver::state ? Driver::state() : "";
}

}  // namespace

// An entry holds the name, the help that begins with the words it takes, the least and the
// greatest number of those words, and the function that runs it with the driver, the words and the
// lines of its answer. Most commands here run a frame or more after the input, so that the next
// command finds its effect.
std::vector<Driver::Command> Driver::InputCommands()
{
    return {
        {"step", "SECONDS            runs frames of 1/60 s", 1, 1,
         [](Driver& d, Args a, Lines) {
             // Hidden windows run no frames.
             if (d.app_->IsPaused())
                 Clock::Advance(NumberIn(a[0]));
             else
                 d.app_->RunFor(NumberIn(a[0]));
         }},
        {"tap", "X Y | NAME          presses and lifts; NAME is a whole text, or an object's name or tag", 1,
         many,
         [](Driver& d, Args a, Lines) {
             // Only two words that both begin with a digit are a place: "tap 540 960" is one,
             // while "tap 2 players" looks for the text "2 players". A tap on a place notes
             // nothing as seen.
             if (a.size() == 2 && BeginsWithDigit(a[0]) && BeginsWithDigit(a[1]))
                 return gestures::Tap(PlaceIn(a, 0));
             // Joined again, so a text of several words needs no quotes.
             std::string name = Joined(a, " ");
             gestures::Tap(PointToPress(name));
             // Comes after the tap, so a name that PointToPress() throws for isn't noted as seen.
             d.checks_.NoteSeen(name);
         }},
        {"long-press", "NAME         as the right mouse button does", 1, 1,
         [](Driver& d, Args a, Lines) {
             // The kind of hold is told with the press, so the finger can lift at once and no time
             // has to pass in between. The 0.05 s afterwards are three frames of 1/60 s.
             Input::Press(0, CanvasToScreen(PointToPress(a[0])), Input::Hold::Long);
             Input::Lift(0);
             d.app_->RunFor(0.05);
         }},
        {"drag", "NAME NAME...       draws finger 0 from the first over the others; X,Y is a place", 2, many,
         [](Driver&, Args a, Lines) {
             // All places are found before the finger goes down, so a thing that moves during the
             // drag isn't followed. The first word is a thing to press; later ones are aimed for
             // what was picked up at places[0].
             std::vector<Vec2> places;
             for (auto& word : a) {
                 if (auto place = PlaceIn(word))
                     places.push_back(*place);
                 else
                     places.push_back(places.empty() ? PointToPress(word) : PointToCarryTo(word, places[0]));
             }
             gestures::Drag(places);
         }},
        {"swipe", "X Y X Y [SECONDS] draws finger 0 from one place to another, in 0.15 s", 4, 5,
         [](Driver&, Args a, Lines) {
             // Words 0 and 1 are the start, 2 and 3 the end; the fifth may be left out.
             gestures::Swipe(PlaceIn(a, 0), PlaceIn(a, 2), a.size() > 4 ? NumberIn(a[4]) : 0.15f);
         }},
        {"scroll", "NOTCHES | KEY    turns the wheel, down if positive; page-up, page-down, home, end", 1, 1,
         [](Driver& d, Args a, Lines) {
             // A word that is no scroll key is read as a number of notches, so a misspelt key
             // throws "not a number".
             auto key = scrollKeys.find(a[0]);
             RequestScroll(key != scrollKeys.end()
                               ? key->second
                               : ScrollRequest{ScrollRequest::Unit::Notch, NumberIn(a[0])});
             d.app_->RunFrame();
         }},
        {"scroll-to", "NAME          brings an entry of a list into view, as `tap` does by itself", 1, 1,
         [](Driver& d, Args a, Lines) {
             // Unmet and not a plain error, since the list may still appear.
             if (!ScrollTo(a[0])) throw Unmet("no list shows \"" + a[0] + "\"");
             d.app_->RunFrame();
         }},
        {"press", "F X Y             puts finger F down", 3, 3,
         [](Driver& d, Args a, Lines) {
             Input::Press(int(NumberIn(a[0])), CanvasToScreen(PlaceIn(a, 1)));
             d.app_->RunFrame();
         }},
        {"move", "F X Y              moves it, within a frame", 3, 3,
         [](Driver& d, Args a, Lines) {
             Input::Move(int(NumberIn(a[0])), CanvasToScreen(PlaceIn(a, 1)));
             d.app_->RunFrame();
         }},
        {"lift", "F                  lifts it", 1, 1,
         [](Driver& d, Args a, Lines) {
             Input::Lift(int(NumberIn(a[0])));
             d.app_->RunFrame();
         }},
        {"key", "NAME                back, return, backspace, space, left, right, up, down, or a letter", 1,
         1,
         [](Driver&, Args a, Lines) {
             SetKey(a[0], true);
             SetKey(a[0], false);
         }},
        {"hold", "NAME               puts a key down", 1, 1,
         [](Driver&, Args a, Lines) { SetKey(a[0], true); }},
        {"release", "NAME            lets it go", 1, 1, [](Driver&, Args a, Lines) { SetKey(a[0], false); }},
        {"type", "TEXT               types letters and digits", 1, 1,
         [](Driver& d, Args a, Lines) {
             Input::Type(a[0]);
             d.app_->RunFrame();
         }},
    };
}

// These answer through `lines`, apart from `shot`, which writes a file. `log` and `sounds` hand
// over what has gathered and begin anew, so a second call right after gives nothing old.
std::vector<Driver::Command> Driver::LookingCommands()
{
    return {
        {"tree", "[all]              what a player could see, a line each; all: with shapes and parts", 0, 1,
         [](Driver&, Args a, Lines lines) {
             // Any word at all asks for everything; it isn't compared with "all".
             auto things = a.empty() ? WhatIsVisible() : FindThings([](auto&) { return true; });
             for (auto& thing : things) lines.push_back(thing.Line());
         }},
        {"shot", "FILE.png           draws a picture of the screen", 1, 1,
         [](Driver& d, Args a, Lines) {
             if (!d.app_->Shoot(a[0])) throw std::runtime_error("can't write " + a[0]);
         }},
        {"log", "                    lines written since the last call", 0, 0,
         [](Driver& d, Args, Lines lines) { lines = std::exchange(d.log_, {}); }},
        {"sounds", "                 what was played since the last call", 0, 0,
         [](Driver&, Args, Lines lines) { lines = Mixer::TakePlayed(); }},
        {"state", "                  the running game's own summary", 0, 0,
         [](Driver&, Args, Lines lines) {
             // The summary is one string, split here at its line ends so that each line of the
             // answer stands alone.
             std::istringstream text(StateOfTheGame());
             for (std::string line; std::getline(text, line);) lines.push_back(line);
         }},
        {"stored", "[PART]           the stored values, or those whose key holds PART", 0, 1,
         [](Driver&, Args a, Lines lines) {
             auto& store = Preferences::Current();
             // PART may stand anywhere in the key, and upper and lower case differ.
             for (auto& key : store.Keys())
                 if (a.empty() || key.find(a[0]) != key.npos)
                     lines.push_back(key + " " + StoredValue(store, key));
         }},
        {"help", "", 0, 0,
         [](Driver&, Args, Lines lines) {
             // Commands() is called when `help` runs and not while its list is being built, so it
             // doesn't wait for itself.
             for (auto& command : Commands()) lines.push_back(std::string(command.name) + " " + command.help);
         }},
    };
}

// A check throws Unmet where the screen or the game may yet come to fit, which `until` can pass
// over, and a plain runtime_error where waiting wouldn't help: for logged errors and texts that
// don't fit.
std::vector<Driver::Command> Driver::CheckingCommands()
{
    return {
        {"expect", "NAME...          fails unless each can be seen", 1, many,
         [](Driver& d, Args a, Lines) {
             // Names are taken in order, so those before a failing one have already been noted as
             // seen.
             for (auto& name : a) {
                 if (!IsSeen(name)) throw Unmet("nobody can see \"" + name + "\"");
                 d.checks_.NoteSeen(name);
             }
         }},
        {"expect-not", "NAME...      fails if one can be seen; a play must also expect or tap it somewhere",
         1, many,
         [](Driver& d, Args a, Lines) {
             for (auto& name : a) {
                 if (IsSeen(name)) throw Unmet("\"" + name + "\" can be seen");
                 // A misspelt name is absent from every screen. Noting it lets the play ask that
                 // the same name is also seen somewhere.
                 d.checks_.NoteAbsent(name);
             }
         }},
        {"expect-part", "TEXT...     fails unless each is part of a text that can be seen", 1, many,
         [](Driver&, Args a, Lines) {
             // Parts aren't noted, so they don't count as the sighting that `expect-not` asks for.
             for (auto& part : a)
                 if (!IsPartOfASeenText(part)) throw Unmet("nobody can see \"" + part + "\"");
         }},
        {"expect-state", "TEXT...    fails unless the game's summary holds each, in whole words", 1, many,
         [](Driver&, Args a, Lines) {
             // Read once, so that all the words are held against the same moment of the game.
             std::string state = StateOfTheGame();
             for (auto& words : a)
                 if (!HasWholeWords(state, words)) throw Unmet("the state is: " + state);
         }},
        {"expect-playable", "        fails unless the running game takes input, or has ended", 0, 0,
         [](Driver&, Args, Lines) {
             if (std::string why = WhatBlocks(); !why.empty()) throw Unmet(why);
         }},
        {"wait-playable", "          runs frames until it does; fails after 60 s", 0, 0,
         [](Driver&, Args, Lines) {
             // WaitWhile() gives back the reason that still stands at the end, or an empty string
             // when the way is free.
             if (std::string why = WaitWhile(WhatBlocks); !why.empty()) throw Unmet(why);
         }},
        {"expect-error", "TEXT       announces errors that hold TEXT; any other one fails a play", 1, 1,
         [](Driver& d, Args a, Lines) { d.checks_.AnnounceError(a[0]); }},
        {"expect-no-errors", "       fails if an error was logged since the last `log` or start", 0, 0,
         [](Driver& d, Args, Lines) {
             // Only looks at the log and leaves it whole, so `log` can still show it. The first
             // error found becomes the message.
             for (auto& line : d.log_)
                 if (line.starts_with("[error] ") || line.starts_with("[exception] "))
                     throw std::runtime_error(line);
         }},
        {"check-texts", "            fails where a text does not fit in some language or on some screen", 0,
         0,
         [](Driver&, Args, Lines) {
             // Without a check to run this fails, so a script can't take a missing check for a
             // passed one.
             if (!textCheck) throw std::runtime_error("this program has no languages to check");
             if (auto faults = textCheck(); !faults.empty())
                 throw std::runtime_error(Joined(faults, "\n    "));
         }},
    };
}

// The inner commands arrive as single words, since quotes hold them together: repeat 3 "tap Roll"
// "step 1" runs the two commands "tap Roll" and "step 1" with a count of 3. `lines` is handed on,
// so that what they answer can reach the caller.
std::vector<Driver::Command> Driver::LoopCommands()
{
    return {
        {"repeat", "N \"COMMAND\"...   does these commands again and again; quotes inside are '...'", 2, many,
         [](Driver& d, Args a, Lines lines) {
             // The count is word 0, so the commands begin at 1.
             d.Repeat(int(NumberIn(a[0])), {a.begin() + 1, a.end()}, lines);
         }},
        {"until", "NAME N \"COMMAND\"...  the same until NAME is seen, passing over what can't be done", 3,
         many,
         [](Driver& d, Args a, Lines lines) {
             // Here the name and the count come first, so the commands begin at 2.
             d.RepeatUntil(a[0], int(NumberIn(a[1])), {a.begin() + 2, a.end()}, lines);
         }},
        {"wander", "N                N random actions; fails on a logged error or a dead board", 1, 1,
         [](Driver& d, Args a, Lines lines) { d.Wander(int(NumberIn(a[0])), lines); }},
    };
}

// `start` and `restart` go through Restart(), while `kill`, `damage` and `store` go through
// KillAndStart(), whose function gets the stored values to change them; `kill` hands in an empty
// one.
std::vector<Driver::Command> Driver::LifeCommands()
{
    return {
        {"pause", "                  as if the window were minimised", 0, 0,
         [](Driver& d, Args, Lines) { d.app_->SetPaused(true); }},
        {"resume", "", 0, 0, [](Driver& d, Args, Lines) { d.app_->SetPaused(false); }},
        {"lose-focus", "             as if the player turned to another window", 0, 0,
         [](Driver&, Args, Lines) {
             // Touches are cancelled before the handlers of onFocusLost run.
             Input::CancelTouchScreen();
             onFocusLost();
         }},
        {"close-window", "           as its cross does; an app that quits starts again", 0, 0,
         [](Driver& d, Args, Lines) { d.app_->CloseWindow(); }},
        {"start", "[OPTIONS]         ends the app and starts it with these options", 0, many,
         [](Driver& d, Args a, Lines) {
             // Parsed into a copy, so the options in use stay as they are if Parse() throws. Only
             // the place of the data is carried over when it isn't given; the other options don't
             // keep their former values.
             auto options = Options::Parse(a);
             if (options.data.empty()) options.data = d.options_.data;
             d.options_ = options;
             d.Restart();
         }},
        {"restart", "                ends the app and starts it again with the same data", 0, 0,
         [](Driver& d, Args, Lines) { d.Restart(); }},
        {"kill", "                   the same, but the app dies without notice", 0, 0,
         [](Driver& d, Args, Lines) { d.KillAndStart({}); }},
        {"damage", "                 kills it and damages its stored texts; errors are excused from then on",
         0, 0,
         [](Driver& d, Args, Lines) {
             // Comes before the kill, because the app may log errors about the damaged texts as
             // soon as it starts again.
             d.checks_.ExcuseErrors();
             // The count goes up with each damage, so DamageTexts() gets a new number every time.
             d.KillAndStart([&](Preferences& store) { DamageTexts(store, ++d.damages_); });
         }},
        {"store", "KEY VALUE...      kills it and writes these values; `stored` shows the keys", 2, many,
         [](Driver& d, Args a, Lines) {
             // Tested before the kill, so the app goes on running when a value is missing: of "a 1
             // b" the word b is named.
             if (a.size() % 2) throw std::runtime_error("no value for " + a.back());
             d.KillAndStart([&](Preferences& store) {
                 for (std::size_t i = 0; i < a.size(); i += 2) StoreValue(store, a[i], a[i + 1]);
             });
         }},
        {"quit", "", 0, 0, [](Driver& d, Args, Lines) { d.quit_ = true; }},
    };
}

// Built on the first call and kept until the program ends, so references to entries stay valid.
// The order of the groups is the order in which `help` prints them.
const std::vector<Driver::Command>& Driver::Commands()
{
    static const auto commands = [] {
        std::vector<Command> all;
        for (auto group : {InputCommands, LookingCommands, CheckingCommands, LoopCommands, LifeCommands})
            for (auto& command : group()) all.push_back(command);
        return all;
    }();
    return commands;
}

}  // namespace lumidor
