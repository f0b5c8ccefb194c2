// Plays the app by commands, without a window: by hand through `--drive`, in .play files and in tests.
//
//     tap "Sudoku"          a button by what is written on it, or by its name; `tap 540 960` by place
//     step 0.5              time moves only when told
//     tree                  what a player could see
//     shot /tmp/now.png     the only command that draws
//
// `help` lists them all. Places are canvas pixels from the top left.
#pragma once
#include <functional>
#include <iosfwd>
#include <memory>
#include <string>
#include <vector>

#include "platform/app/app.h"
#include "platform/drive/options.h"
#include "platform/drive/play_checks.h"

namespace lumidor {

class Preferences;

class Driver {
public:
    // Makes the program that the options ask for, in an app that stands already.
    using Program = std::function<void(App&, const Options&)>;

    Driver(Program program, const Options& options);
    ~Driver();

    struct Answer {
        std::vector<std::string> lines;
        std::string error;  // empty when all went well
    };
    Answer Do(const std::string& command);

    // Commands from a stream, each answered and closed by "ok" or "error: WHY", until `quit` or its end.
    void Serve(std::istream& in, std::ostream& out);
    // Runs a .play file: stops at the first command that fails and tells where. A logged error
    // fails it too, unless `expect-error` has announced it, and so does a dead board at its end.
    bool Play(const std::string& file, std::ostream& out);
    bool Play(std::istream& in, const std::string& name, std::ostream& out);

    // The running game's own summary, for `state`. Set by the layer that runs games.
    static inline std::function<std::string()> state;
    // Why the running game takes no input, for `expect-playable`: empty when it does or has ended. Set
    // likewise.
    static inline std::function<std::string()> blocked;
    // The same for a game that nothing on the screen explains: a dead board. Every play ends with a live one.
    static inline std::function<std::string()> dead;
    // Tells what is wrong with the texts on the screen, for `check-texts`. Set by a higher layer.
    static inline std::function<std::vector<std::string>()> textCheck;
    // Runs frames while the board is dead. Empty when it has come to life, otherwise why it hasn't.
    static std::string FindDeadBoard();

private:
    using Strings = std::vector<std::string>;
    struct Command {
        const char *name, *help;
        std::size_t least, most;  // words behind the name
        void (*run)(Driver&, const Strings& words, Strings& lines);
    };
    static const std::vector<Command>& Commands();
    static std::vector<Command> InputCommands();
    static std::vector<Command> LookingCommands();
    static std::vector<Command> CheckingCommands();
    static std::vector<Command> LoopCommands();
    static std::vector<Command> LifeCommands();
    static std::string WaitWhile(const std::function<std::string()>& obstacle);

    void Start();
    void Restart();
    void KillAndStart(const std::function<void(Preferences&)>& change);
    void Run(const std::string& line, Strings& lines);  // throws where Do answers with an error
    void Repeat(int rounds, const Strings& commands, Strings& lines);
    void RepeatUntil(const std::string& name, int rounds, const Strings& commands, Strings& lines);
    void Wander(int actions, Strings& lines);
    void TellCircumstances(const Strings& answered, std::ostream& out) const;

    Program program_;
    Options options_;
    std::string ownData_;  // a folder of our own where none was named
    std::unique_ptr<App> app_;
    std::vector<std::string> log_;
    std::function<void()> endLog_;
    PlayChecks checks_;
    int damages_ = 0, wanders_ = 0;
    bool isPlaying_ = false, quit_ = false;
};

}  // namespace lumidor
