// Starts the app: in a window, or driven by commands.
#include <iostream>
#include <memory>
#include <optional>

#include "foundation/application_util.h"
#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "games/game_list.h"
#include "platform/base/random.h"
#include "platform/base/report.h"
#include "platform/draw/pictures.h"
#include "platform/draw/window_icon.h"
#include "platform/drive/driver.h"
#include "platform/os/memory.h"
#include "platform/os/system.h"
#include "platform/store/folder_lock.h"
#include "platform/store/resources.h"
#include "shell/second_start.h"
#include "shell/shell.h"

namespace {

using namespace lumidor;

// `--game` takes a game's id, folder or title, in any case.
std::string GameIdOf(const std::string& name)
{
    // No name means that no game was asked for, which is no error.
    if (name.empty()) return name;
    std::string ids;  // which scripts read from the error
    for (auto& game : GameCatalog::All()) {
        for (auto& known : {game.info.id, game.bank, game.info.title})
            if (ToLowerSafe(known) == ToLowerSafe(name)) return game.info.id;
        ids += " " + game.info.id;
    }
    // Reached only when no game matched, so ids holds the whole catalog by then. The exception
    // ends in main, which prints it and returns 2.
    throw std::invalid_argument("--game takes one of" + ids + ", not " + name);
}

// Stops the start with a message that names the folder searched, before any window or driver is
// made.
void CheckAssets()
{
    for (const char* name : {"font", "LocalizationData", "shell/atlas", "shell/sounds"})
        if (!Resources::Has(name))
            throw std::runtime_error("Lumidor's assets are missing: there is no " + Resources::Folder() +
                                     "/" + name +
                                     ". Build or install it again, or name their folder in LUMIDOR_ASSETS.");
}

void StartProgram(App& app, Options options)
{
    // An id is itself an accepted name, so one that main has already resolved passes here again.
    options.game = GameIdOf(options.game);
    StartShell(app, options);
}

int RunInWindow(Options options)
{
    if (!HasDisplay()) {
        std::cerr << "There is no display to open a window on. `./play --drive` plays by commands instead.\n";
        return 1;
    }
    if (options.data.empty()) options.data = DataFolder();
    // Declared before the app, so it is destroyed after it: the data folder stays locked until the
    // app is gone. It is optional because only its making belongs inside the try.
    std::optional<FolderLock> lock;
    try {
        lock.emplace(options.data);
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        // Who started it from an icon sees no terminal.
        Guarded("notice", [&] { TellThatItIsOpen(options); });
        // Differs from the 1 for a missing display or window, so a caller can tell them apart.
        return 2;
    }
    ReleaseLargeBlocksAtOnce();
    // Set before the App exists, so that random choices made while it starts follow the seed too.
    if (options.seed) Random::SetRunSeed(*options.seed);
    std::unique_ptr<App> app;
    try {
        // Only the making of the window is guarded here; an error from StartProgram goes on to
        // main and isn't reported as a missing window.
        app = std::make_unique<App>(
            AppOptions{.screen = options.size, .window = true, .data = options.data, .dark = options.dark});
    } catch (const std::exception& e) {
        std::cerr << "No window opens here (" << e.what()
                  << "). `./play --drive` plays by commands instead.\n";
        return 1;
    }
    StartProgram(*app, options);
    app->RunFrame();  // the first picture need not wait for the icon
    SetWindowIcon(Pictures::Find("shell/logo"));
    return app->Run();
}

int RunByCommands(const Options& options)
{
    // Held for the whole run, as the driver is destroyed first. If the folder can't be locked, the
    // exception goes to main.
    FolderLock lock(options.data);
    Driver driver(StartProgram, options);
    // A script is played to its end and its result becomes the exit code; otherwise commands are
    // read from standard input.
    if (!options.play.empty()) return driver.Play(options.play, std::cout) ? 0 : 1;
    driver.Serve(std::cin, std::cout);
    return 0;
}

}  // namespace

int main(int argc, char** argv)
{
    try {
        // Comes first, because both the lookup of --game and the list read the catalog.
        AddAllGames();
        auto options = Options::Parse({argv + 1, argv + argc});
        // Done before the options below are looked at, so a wrong name is an error even next to
        // --help.
        options.game = GameIdOf(options.game);
        if (options.help) {
            std::cout << Options::Help();
            return 0;
        }
        if (options.version) {
            std::cout << "Lumidor " << ApplicationUtil::version << "\n";
            return 0;
        }
        if (options.list) {
            for (auto& game : GameCatalog::All())
                std::cout << game.info.id << "\t" << game.info.title << "\n";
            return 0;
        }
        // Help, version and list have returned by now, so they work without assets.
        CheckAssets();
        // A script to play implies running by commands, even without --drive.
        return options.drive || !options.play.empty() ? RunByCommands(options) : RunInWindow(options);
    } catch (const std::exception& e) {
        std::cerr << e.what() << "\n";
        return 2;
    }
}
