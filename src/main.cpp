// Puts the house together.
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <iostream>

#include "games/arcade/pool/game.h"
#include "games/blocks/block_puzzle/game.h"
#include "games/board/tic_tac_toe/game.h"
#include "games/house/gallery/game.h"
#include "games/house/sample/game.h"
#include "games/logic/sudoku/game.h"
#include "games/numbers/merge_2048/game.h"
#include "games/words/word_guess/game.h"
#include "platform/base/random.h"
#include "platform/drive/driver.h"
#include "shell/shell.h"

namespace {

using namespace lumidor;

void AddGames()
{
    GameCatalog::Clear();
    GameCatalog::Add(gallery::TheGame());
    GameCatalog::Add(sample::TheGame());
    GameCatalog::Add(block_puzzle::TheGame());
    GameCatalog::Add(merge_2048::TheGame());
    GameCatalog::Add(pool::TheGame());
    GameCatalog::Add(sudoku::TheGame());
    GameCatalog::Add(tic_tac_toe::TheGame());
    GameCatalog::Add(word_guess::TheGame());
}

void StartProgram(App& app, const Options& options)
{
    AddGames();
    StartShell(app, options);
}

std::string DataFolder()
{
    if (const char* data = std::getenv("XDG_DATA_HOME")) return std::string(data) + "/lumidor";
    if (const char* home = std::getenv("HOME")) return std::string(home) + "/.local/share/lumidor";
    return {};
}

int RunInWindow(Options options)
{
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        std::cerr << "There is no display to open a window on. `./play --drive` plays by commands instead.\n";
        return 1;
    }
    if (options.data.empty()) options.data = DataFolder();
    if (options.seed) Random::SetRunSeed(*options.seed);
    App app({.screen = options.size, .window = true, .data = options.data, .dark = options.dark});
    StartProgram(app, options);
    return app.Run();
}

}  // namespace

int main(int argc, char** argv)
{
    Options options;
    try {
        options = Options::Parse({argv + 1, argv + argc});
    } catch (const std::exception& e) {
        std::cerr << e.what() << "\n";
        return 2;
    }
    if (options.help) {
        std::cout << Options::Help();
        return 0;
    }
    if (!options.drive && options.play.empty()) return RunInWindow(options);

    Driver driver(StartProgram, options);
    if (!options.play.empty()) return driver.Play(options.play, std::cout) ? 0 : 1;
    driver.Serve(std::cin, std::cout);
    return 0;
}
