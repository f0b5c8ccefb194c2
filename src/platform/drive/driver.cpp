/*
 * Runs an app on a clock that moves by hand and feeds it command lines. Do, Serve and Play hand
 * each line to Run, which finds the command and throws when it fails; Do turns that into an
 * answer, Play into the end of the play. Repeat, RepeatUntil and Wander go back through Run for
 * their own commands. Start, which the constructor and both kinds of restart share, needs the old
 * app gone first. The listener on reports outlives each app and fills log_ and checks_.
 */
#include "platform/drive/driver.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/drive/command_words.h"
#include "platform/drive/finder.h"
#include "platform/drive/visible.h"
#include "platform/drive/wanderer.h"
#include "platform/store/preferences.h"

namespace lumidor {

Driver::Driver(Program program, const Options& options) : program_(std::move(program)), options_(options)
{
    Clock::SetByHand();
    // mkdtemp writes the real name over the six X, so folder is right only after the call.
    // ownData_ is set only here, which keeps the destructor from removing a folder that the
    // options named.
    if (options_.data.empty()) {
        std::string folder = (std::filesystem::temp_directory_path() / "lumidor-XXXXXX").string();
        if (!mkdtemp(folder.data())) throw std::runtime_error("can't make a folder for the data: " + folder);
        ownData_ = options_.data = folder;
    }
    endLog_ = ListenToReports([this](const Report& report) {
        // Not "error: ", which ends an answer.
        constexpr const char* marks[] = {"", "[warning] ", "[error] ", "[exception] "};
        log_.push_back(marks[int(report.level)] + report.text);
        checks_.Note(report);
    });
    Start();
}

Driver::~Driver()
{
    // The app goes first, while its last reports still have a listener and its data folder still
    // exists. The error code keeps a failed removal from throwing out of the destructor.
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
    app_->RunFrame();
}

void Driver::Restart()
{
    // Start alone would build the new app before its assignment destroyed the old one.
    app_.reset();
    Start();
}

void Driver::KillAndStart(const std::function<void(Preferences&)>& change)
{
    app_->Kill();
    app_.reset();
    // The inner scope closes the store before the new app starts on the same folder.
    if (change) {
        Preferences store(options_.data);
        change(store);
    }
    Start();
}

// Games may think, deal or celebrate for a while before they take input again.
std::string Driver::WaitWhile(const std::function<std::string()>& obstacle)
{
    // Asks before each step, so a free board costs no time. Otherwise about 600 steps of 0.1 make
    // up the 60 seconds, and the last question gives the answer.
    constexpr double patience = 60, step = 0.1;
    for (double waited = 0; waited < patience && !obstacle().empty(); waited += step)
        App::Current().RunFor(step);
    return obstacle();
}

std::string Driver::FindDeadBoard()
{
    return dead ? WaitWhile(dead) : "";
}

// --- running commands -------------------------------------------------------------------------------

void Driver::Run(const std::string& line, Strings& lines)
{
    auto words = CommandWords(line);
    if (words.empty()) return;
    std::string name = words[0];
    words.erase(words.begin());
    auto command = std::ranges::find(Commands(), name, &Command::name);
    if (command == Commands().end()) {
        std::string names;
        for (auto& each : Commands()) names += std::string(" ") + each.name;
        throw std::runtime_error("unknown command " + name + "; there are:" + names);
    }
    if (words.size() < command->least || words.size() > command->most)
        throw std::runtime_error("use: " + name + " " + command->help);
    command->run(*this, words, lines);
    // A command may have made the app quit; the next one needs a running app.
    if (app_->IsQuitting()) Restart();
    if (isPlaying_) checks_.CheckLog();
}

void Driver::Repeat(int rounds, const Strings& commands, Strings& lines)
{
    for (int round = 0; round < rounds; ++round)
        for (auto& command : commands) {
            try {
                Run(command, lines);
            } catch (const Unmet& unmet) {
                throw Unmet(command + ": " + unmet.what());
            }
        }
}

void Driver::RepeatUntil(const std::string& name, int rounds, const Strings& commands, Strings& lines)
{
    // done counts commands, not rounds, and the look comes before each: 3 commands and 2 rounds
    // run at done 0 to 5, and 6 / 3 = 2 gives up. The list mustn't be empty, as its size divides.
    for (std::size_t done = 0; !IsSeen(name); ++done) {
        if (int(done / commands.size()) >= rounds) throw Unmet("nobody can see \"" + name + "\"");
        try {
            Run(commands[done % commands.size()], lines);
        } catch (const Unmet&) {
            // Not this time: the next command may fit.
        }
    }
    checks_.NoteSeen(name);
}

void Driver::Wander(int actions, Strings& lines)
{
    if (options_.game.empty() || !blocked) throw std::runtime_error("wander needs `start --game ID`");
    // With seed 1 the first wander gets 1001, the second 1002. A command joins lines before it
    // runs, so the one that fails is the last listed.
    Wanderer wanderer(options_.seed.value_or(1) * 1000 + ++wanders_, [&](const std::string& command) {
        lines.push_back(command);
        Run(command, lines);
        checks_.CheckLog();
    });
    wanderer.Wander(actions);
}

Driver::Answer Driver::Do(const std::string& line)
{
    Answer answer;
    try {
        Run(line, answer.lines);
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

// --- plays ------------------------------------------------------------------------------------------

bool Driver::Play(const std::string& file, std::ostream& out)
{
    std::ifstream in(file);
    if (!in || std::filesystem::is_directory(file)) {
        out << file << ": can't be read\n";
        return false;
    }
    return Play(in, file, out);
}

bool Driver::Play(std::istream& in, const std::string& name, std::ostream& out)
{
    isPlaying_ = true;
    std::string where;
    Strings lines;
    try {
        int number = 0;
        // lines is cleared only after a command went well, so a failure shows what its own command
        // answered.
        for (std::string line; !quit_ && std::getline(in, line); lines.clear()) {
            where = std::to_string(++number) + ": " + line;
            Run(line, lines);
        }
        where = " at the end";
        // Waiting for the board can run more frames, so the log is checked after it.
        if (std::string why = FindDeadBoard(); !why.empty()) throw Unmet("nobody can play on: " + why);
        checks_.CheckLog();
        checks_.CheckEnd();
        return true;
    } catch (const std::exception& e) {
        TellCircumstances(lines, out);
        out << name << ":" << where << "\n    " << e.what() << "\n";
        return false;
    }
}

void Driver::TellCircumstances(const Strings& answered, std::ostream& out) const
{
    auto tellLast = [&](const char* label, const Strings& lines) {
        constexpr std::size_t most = 15;
        // With 40 lines it starts at 25; with 4 the min makes it 0, where 4 - 15 would wrap round.
        for (auto i = lines.size() - std::min(most, lines.size()); i < lines.size(); ++i)
            out << "    " << label << lines[i] << "\n";
    };
    for (auto& thing : WhatIsVisible()) out << "    " << thing.Line() << "\n";
    tellLast("log: ", log_);
    tellLast("before: ", answered);
}

}  // namespace lumidor
