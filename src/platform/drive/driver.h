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

#include "platform/drive/options.h"
#include "platform/scene/app.h"

namespace lumidor {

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
    // Runs a .play file: stops at the first command that fails and tells where. `#` starts a comment.
    bool Play(const std::string& file, std::ostream& out);

    // The running game's own summary, for `state`. Set by who runs games.
    static std::function<std::string()>& State();
    // Why the running game takes no input, for `expect-playable`: empty when it does or has ended. Set
    // likewise.
    static std::function<std::string()>& Blocked();
    // The same for a game that nothing on the screen explains: a dead board. Every play ends with a live one.
    static std::function<std::string()>& Dead();
    // Tells what is wrong with the texts on the screen, for `check-texts`. Set by who knows the languages.
    static std::function<std::vector<std::string>()>& TextCheck();

private:
    struct Command;
    static const std::vector<Command>& Commands();
    void Start();
    void DamageData();
    std::string FindDeadBoard();

    Program program_;
    Options options_;
    std::string ownData_;  // a folder of our own where none was named
    std::unique_ptr<App> app_;
    std::vector<std::string> log_;
    std::function<void()> endLog_;
    int damages_ = 0;
    bool quit_ = false;
};

}  // namespace lumidor
