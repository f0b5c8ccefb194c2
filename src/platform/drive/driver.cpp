#include "platform/drive/driver.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/base/report.h"
#include "platform/drive/visible.h"
#include "platform/input/pointer.h"
#include "platform/input/touch.h"
#include "platform/sound/mixer.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

constexpr float frame = 1 / 60.f;

// A command's words; quotes hold words together.
std::vector<std::string> Words(const std::string& line)
{
    std::vector<std::string> words;
    std::string word;
    bool quoted = false, begun = false;
    for (char c : line) {
        if (c == '"') {
            quoted = !quoted;
            begun = true;
        } else if (!quoted && std::isspace(static_cast<unsigned char>(c))) {
            if (begun) words.push_back(std::exchange(word, {}));
            begun = false;
        } else {
            word += c;
            begun = true;
        }
    }
    if (quoted) throw std::runtime_error("a quote is not closed");
    if (begun) words.push_back(word);
    return words;
}

float Number(const std::string& word)
{
    std::size_t end = 0;
    float value = 0;
    try {
        value = std::stof(word, &end);
    } catch (const std::exception&) {
        end = 0;
    }
    if (end == 0 || end != word.size()) throw std::runtime_error("not a number: " + word);
    return value;
}

std::string Lower(std::string text)
{
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

// How well a thing answers to what was asked for: 0 not at all.
int Match(const VisibleThing& thing, const std::string& wanted)
{
    int match = 0;
    if (thing.text == wanted || thing.name == wanted)
        match = 8;
    else if (Lower(thing.text) == Lower(wanted) || Lower(thing.name) == Lower(wanted))
        match = 6;
    else if (Lower(thing.text).find(Lower(wanted)) != std::string::npos)
        match = 2;
    return match && thing.touchable && !thing.covered ? match + 1 : match;
}

VisibleThing FindVisible(const std::string& wanted)
{
    VisibleThing best;
    int bestMatch = 0;
    for (auto& thing : WhatIsVisible()) {
        int match = Match(thing, wanted);
        if (match > bestMatch) best = thing, bestMatch = match;
    }
    if (!bestMatch) throw std::runtime_error("nobody can see \"" + wanted + "\"");
    return best;
}

bool IsSeen(const std::string& wanted)
{
    auto things = WhatIsVisible();
    return std::any_of(things.begin(), things.end(), [&](auto& thing) { return Match(thing, wanted) > 0; });
}

void TapAt(App& app, Vec2 canvas)
{
    Input::Press(0, CanvasToScreen(canvas));
    app.RunFrame(frame);
    app.RunFrame(frame);
    Input::Lift(0);
    app.RunFrame(frame);
    app.RunFrame(frame);
}

const std::map<std::string, Key> keys = {
    {"back", Key::Back},           {"escape", Key::Back}, {"return", Key::Return},
    {"backspace", Key::Backspace}, {"space", Key::Space}, {"left", Key::Left},
    {"right", Key::Right},         {"up", Key::Up},       {"down", Key::Down}};

}  // namespace

struct Driver::Command {
    const char *name, *help;
    std::size_t least, most;  // words behind the name
    void (*run)(Driver&, const std::vector<std::string>&, std::vector<std::string>& lines);
};

const std::vector<Driver::Command>& Driver::Commands()
{
    using Args = const std::vector<std::string>&;
    using Lines = std::vector<std::string>&;
    static const std::vector<Command> commands = {
        {"step", "SECONDS            runs frames of 1/60 s", 1, 1,
         [](Driver& d, Args a, Lines) {
             // Hidden windows run no frames.
             d.app_->IsPaused() ? Clock::Advance(Number(a[0])) : d.app_->RunFor(Number(a[0]));
         }},
        {"tap", "X Y | TEXT | NAME   presses and lifts; where a text stands more than once, the first one", 1,
         99,
         [](Driver& d, Args a, Lines) {
             if (a.size() == 2 && std::isdigit(static_cast<unsigned char>(a[0][0])))
                 return TapAt(*d.app_, {Number(a[0]), Number(a[1])});
             std::string wanted = a[0];
             for (std::size_t i = 1; i < a.size(); ++i) wanted += " " + a[i];
             auto thing = FindVisible(wanted);
             if (thing.touchable && thing.covered)
                 throw std::runtime_error("something covers " + thing.Line());
             if (!thing.enabled) throw std::runtime_error("disabled: " + thing.Line());
             TapAt(*d.app_, thing.centre);
         }},
        {"press", "F X Y             puts finger F down", 3, 3,
         [](Driver& d, Args a, Lines) {
             Input::Press(int(Number(a[0])), CanvasToScreen({Number(a[1]), Number(a[2])}));
             d.app_->RunFrame(frame);
         }},
        {"move", "F X Y              moves it, within a frame", 3, 3,
         [](Driver& d, Args a, Lines) {
             Input::Move(int(Number(a[0])), CanvasToScreen({Number(a[1]), Number(a[2])}));
             d.app_->RunFrame(frame);
         }},
        {"lift", "F                  lifts it", 1, 1,
         [](Driver& d, Args a, Lines) {
             Input::Lift(int(Number(a[0])));
             d.app_->RunFrame(frame);
         }},
        {"swipe", "X Y X Y [SECONDS]  draws finger 0 from one place to another, in 0.15 s", 4, 5,
         [](Driver& d, Args a, Lines) {
             Vec2 from{Number(a[0]), Number(a[1])}, to{Number(a[2]), Number(a[3])};
             int frames = std::max(1, int(std::lround((a.size() > 4 ? Number(a[4]) : 0.15f) / frame)));
             Input::Press(0, CanvasToScreen(from));
             d.app_->RunFrame(frame);
             for (int i = 1; i <= frames; ++i) {
                 Input::Move(0, CanvasToScreen(Lerp(from, to, float(i) / float(frames))));
                 d.app_->RunFrame(frame);
             }
             Input::Lift(0);
             d.app_->RunFrame(frame);
         }},
        {"key", "NAME                back, return, backspace, space, left, right, up, down, or a letter", 1,
         1,
         [](Driver& d, Args a, Lines) {
             auto key = keys.find(Lower(a[0]));
             if (key == keys.end() && a[0].size() != 1) throw std::runtime_error("no such key: " + a[0]);
             char letter = char(std::tolower(static_cast<unsigned char>(a[0][0])));
             key != keys.end() ? Input::KeyDown(key->second) : Input::LetterDown(letter);
             d.app_->RunFrame(frame);
             key != keys.end() ? Input::KeyUp(key->second) : Input::LetterUp(letter);
             d.app_->RunFrame(frame);
         }},
        {"type", "TEXT               types letters", 1, 1,
         [](Driver& d, Args a, Lines) {
             Input::Type(a[0]);
             d.app_->RunFrame(frame);
         }},
        {"pause", "                  as if the window were minimised", 0, 0,
         [](Driver& d, Args, Lines) { d.app_->SetPaused(true); }},
        {"resume", "", 0, 0, [](Driver& d, Args, Lines) { d.app_->SetPaused(false); }},
        {"tree", "                   what a player could see, a line each", 0, 0,
         [](Driver&, Args, Lines lines) {
             for (auto& thing : WhatIsVisible()) lines.push_back(thing.Line());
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
             std::istringstream text(State() ? State()() : "");
             for (std::string line; std::getline(text, line);) lines.push_back(line);
         }},
        {"expect", "TEXT             fails unless it can be seen", 1, 99,
         [](Driver&, Args a, Lines) {
             for (auto& wanted : a)
                 if (!IsSeen(wanted)) throw std::runtime_error("nobody can see \"" + wanted + "\"");
         }},
        {"expect-not", "TEXT         fails if it can be seen", 1, 99,
         [](Driver&, Args a, Lines) {
             for (auto& unwanted : a)
                 if (IsSeen(unwanted)) throw std::runtime_error("\"" + unwanted + "\" can be seen");
         }},
        {"expect-state", "TEXT       fails unless the game's summary holds it", 1, 1,
         [](Driver&, Args a, Lines) {
             std::string state = State() ? State()() : "";
             if (state.find(a[0]) == std::string::npos) throw std::runtime_error("the state is: " + state);
         }},
        {"expect-playable", "        fails unless the running game takes input, or has ended", 0, 0,
         [](Driver&, Args, Lines) {
             std::string why = Blocked() ? Blocked()() : "this program runs no games";
             if (!why.empty()) throw std::runtime_error(why);
         }},
        {"expect-no-errors", "       fails if an error was logged since the last `log` or start", 0, 0,
         [](Driver& d, Args, Lines) {
             for (auto& line : d.log_)
                 if (line.starts_with("[error] ") || line.starts_with("[exception] "))
                     throw std::runtime_error(line);
         }},
        {"check-texts", "            fails where a text does not fit in some language or on some screen", 0,
         0,
         [](Driver&, Args, Lines) {
             if (!TextCheck()) throw std::runtime_error("this program has no languages to check");
             std::string all;
             for (auto& fault : TextCheck()()) all += (all.empty() ? "" : "\n    ") + fault;
             if (!all.empty()) throw std::runtime_error(all);
         }},
        {"repeat", "N \"COMMAND\"...   does these commands again and again", 2, 99,
         [](Driver& d, Args a, Lines lines) {
             for (int i = int(Number(a[0])); i > 0; --i)
                 for (std::size_t k = 1; k < a.size(); ++k) {
                     auto answer = d.Do(a[k]);
                     if (!answer.error.empty()) throw std::runtime_error(a[k] + ": " + answer.error);
                     lines.insert(lines.end(), answer.lines.begin(), answer.lines.end());
                 }
         }},
        {"start", "[OPTIONS]         ends the app and starts it with these options", 0, 99,
         [](Driver& d, Args a, Lines) {
             auto options = Options::Parse(a);
             if (options.data.empty()) options.data = d.options_.data;
             d.options_ = options;
             d.app_.reset();
             d.Start();
         }},
        {"restart", "                ends the app and starts it again with the same data", 0, 0,
         [](Driver& d, Args, Lines) {
             d.app_.reset();
             d.Start();
         }},
        {"kill", "                   the same, but the app dies without notice", 0, 0,
         [](Driver& d, Args, Lines) {
             d.app_->Kill();
             d.app_.reset();
             d.Start();
         }},
        {"damage", "                 the same, and what it had stored is damaged, each time in another way",
         0, 0,
         [](Driver& d, Args, Lines) {
             d.app_->Kill();
             d.app_.reset();
             d.DamageData();
             d.Start();
         }},
        {"quit", "", 0, 0, [](Driver& d, Args, Lines) { d.quit_ = true; }},
        {"help", "", 0, 0,
         [](Driver&, Args, Lines lines) {
             for (auto& command : Commands()) lines.push_back(std::string(command.name) + " " + command.help);
         }},
    };
    return commands;
}

Driver::Driver(Program program, const Options& options) : program_(std::move(program)), options_(options)
{
    Clock::SetByHand();
    if (options_.data.empty()) {
        std::string folder = (std::filesystem::temp_directory_path() / "lumidor-XXXXXX").string();
        if (!mkdtemp(folder.data())) throw std::runtime_error("can't make a folder for the data: " + folder);
        ownData_ = options_.data = folder;
    }
    endLog_ = ListenToReports([this](const Report& report) {
        // Not "error: ", which ends an answer.
        constexpr const char* marks[] = {"", "[warning] ", "[error] ", "[exception] "};
        log_.push_back(marks[int(report.level)] + report.text);
    });
    Start();
}

Driver::~Driver()
{
    app_.reset();
    endLog_();
    Clock::FollowMachine();
    std::error_code ignored;
    if (!ownData_.empty()) std::filesystem::remove_all(ownData_, ignored);
}

void Driver::Start()
{
    log_.clear();
    Random::SetRunSeed(options_.seed.value_or(1));
    app_ = std::make_unique<App>(
        AppOptions{.screen = options_.size, .data = options_.data, .dark = options_.dark});
    program_(*app_, options_);
    app_->RunFrame(frame);
}

void Driver::DamageData()
{
    Random chance(std::uint64_t(++damages_));
    Preferences store(options_.data);
    for (auto& key : store.Keys()) {
        std::string text = store.GetText(key);
        if (text.empty()) continue;
        int length = int(text.size());
        text[std::size_t(chance.Int(0, length))] = char(chance.Int(' ', '~' + 1));
        if (chance.Int(0, 4) == 0) text.resize(std::size_t(chance.Int(0, length)));
        store.SetText(key, text);
    }
}

std::function<std::string()>& Driver::State()
{
    static auto* state = new std::function<std::string()>;
    return *state;
}

std::function<std::string()>& Driver::Blocked()
{
    static auto* blocked = new std::function<std::string()>;
    return *blocked;
}

std::function<std::string()>& Driver::Dead()
{
    static auto* dead = new std::function<std::string()>;
    return *dead;
}

// Games may think, deal or celebrate for a while before they take input again.
std::string Driver::FindDeadBoard()
{
    constexpr double patience = 20;
    std::string why;
    for (double waited = 0; Dead() && waited < patience; waited += 0.5) {
        why = Dead()();
        if (why.empty()) break;
        app_->RunFor(0.5);
    }
    return why;
}

std::function<std::vector<std::string>()>& Driver::TextCheck()
{
    static auto* check = new std::function<std::vector<std::string>()>;
    return *check;
}

Driver::Answer Driver::Do(const std::string& line)
{
    Answer answer;
    try {
        auto words = Words(line);
        if (words.empty()) return answer;
        std::string name = words[0];
        words.erase(words.begin());
        auto& commands = Commands();
        auto command =
            std::find_if(commands.begin(), commands.end(), [&](auto& each) { return name == each.name; });
        if (command == commands.end()) {
            std::string names;
            for (auto& each : commands) names += std::string(" ") + each.name;
            throw std::runtime_error("unknown command " + name + "; there are:" + names);
        }
        if (words.size() < command->least || words.size() > command->most)
            throw std::runtime_error("use: " + name + " " + command->help);
        command->run(*this, words, answer.lines);
    } catch (const std::exception& e) {
        answer.error = e.what();
    }
    return answer;
}

void Driver::Serve(std::istream& in, std::ostream& out)
{
    for (std::string line; !quit_ && std::getline(in, line);) {
        auto answer = Do(line);
        for (auto& each : answer.lines) out << each << "\n";
        out << (answer.error.empty() ? "ok" : "error: " + answer.error) << std::endl;
    }
}

bool Driver::Play(const std::string& file, std::ostream& out)
{
    std::ifstream in(file);
    if (!in || std::filesystem::is_directory(file)) {
        out << file << ": can't be read\n";
        return false;
    }
    int number = 0;
    for (std::string line; !quit_ && std::getline(in, line);) {
        ++number;
        if (line.starts_with("#")) continue;
        auto answer = Do(line);
        if (answer.error.empty()) continue;
        out << file << ":" << number << ": " << line << "\n    " << answer.error << "\n";
        for (auto& thing : WhatIsVisible()) out << "    " << thing.Line() << "\n";
        for (auto& each : log_) out << "    log: " << each << "\n";
        return false;
    }
    std::string why = FindDeadBoard();
    if (!why.empty()) out << file << ": nobody can play on at the end: " << why << "\n";
    return why.empty();
}

}  // namespace lumidor
