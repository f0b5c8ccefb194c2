/*
 * Plays scripted lessons on real vessels. The public calls only write steps into the builder; the
 * functions they pass run later, when the page is shown. Page has to come first, because it sets
 * the number of vessels from which the later calls work out where the finger goes. When the page
 * starts, ResetState deals a fresh board, and the steps then select, pour and undo on it by vessel
 * index.
 */
#include "games/sorting/shared/sort_tutorial.h"

#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::sorting {
namespace {

// The distance between neighbouring vessels and the height of the shelf they stand on.
constexpr float pitch = 190, shelfY = -150;
constexpr Vec2 undoButtonAt{330, 420};

}  // namespace

SortTutorial& AddSortTutorial(SceneObject& area, float scale, SortTutorial::MakeVessel makeVessel)
{
    return area.Add("Game").With<SortTutorial>(area, scale, std::move(makeVessel));
}

SortTutorial::SortTutorial(SceneObject& area, float scale, MakeVessel makeVessel)
    : builder_(area), scale_(scale), makeVessel_(std::move(makeVessel))
{
    object.With<SortingGroup>();
    shelves_ = object.Add("Shelves");
    effects_ = object.Add("Effects").With<SortEffects>();
}

Vec2 SortTutorial::FootOf(int index, int count) const
{
    // Centres the row on 0: three vessels stand at -190, 0 and 190, two at -95 and 95.
    return {(float(index) - float(count - 1) / 2) * pitch, shelfY};
}

void SortTutorial::ResetState(const Board& board)
{
    // The old vessels go before board_ is replaced, because they were built on its piles.
    shelves_->DeleteAllChildren();
    effects_->StopAllEffects();
    vessels_.clear();
    board_ = board;
    AddShelf(*shelves_, shelfY, pitch * float(board.size()) + 30, scale_);
    for (auto& pile : board_) {
        // A pile's id must equal its place in the board: the id decides where the vessel stands,
        // while the finger and vessels_ go by index.
        auto& place = shelves_->Add("Vessel", {.at = FootOf(pile.id, int(board.size())), .scale = scale_});
        vessels_.push_back(makeVessel_(place, pile, *effects_));
    }
}

SortTutorial& SortTutorial::Page(const std::string& headline, const std::string& text, const Board& board)
{
    numOnPage_ = int(board.size());
    // The step holds its own copy of the board, since the caller's may be gone when the page
    // starts. Pours change board_, never this copy.
    builder_.Page(headline, text).Start([this, board] { ResetState(board); });
    return Wait(0.2);
}

SortTutorial& SortTutorial::Wait(double seconds)
{
    builder_.Wait(seconds);
    return *this;
}

SortTutorial& SortTutorial::Tap(Vec2 at, std::function<void()> action)
{
    builder_.Press(at).Call(std::move(action)).Lift();
    return *this;
}

// The button is there only for as long as it takes to tap it.
SortTutorial& SortTutorial::TapButton(const char* icon, Vec2 at, std::function<void()> action)
{
    // Only the pointer to the icon name is kept until the step runs, so the name must be a string
    // literal or live as long.
    builder_.Call([this, icon, at] {
        auto& button = shelves_->Add("Button", {.at = at, .size = {104, 104}, .scale = 0});
        button.With<Shape>(Palette::card, 52.f, 8.f).order = 30;
        button.Add("Icon").With<Image>(icon, Palette::ink).order = 30;
        GameTween::Scale(button, 1, 0.2f).SetCurve(Ease::BackOut);
        // Starts to shrink 1.1 seconds after it appeared; the tap is written 0.2 seconds in, when
        // the button has just reached full size.
        GameTween::Scale(button, 0, 0.2f).SetCurve(Ease::InCubic).SetDelay(1.1f);
    });
    return Wait(0.2).Tap(at, std::move(action));
}

SortTutorial& SortTutorial::Select(int index)
{
    return Tap(FootOf(index, numOnPage_) + Vec2{0, 130}, [this, index] { vessels_[index]->Select(); });
}

SortTutorial& SortTutorial::Pour(int from, int to)
{
    // Nothing here checks that the pour is allowed, so the page must be written with legal moves.
    // The move is kept for Undo, which knows only the latest one.
    return Tap(FootOf(to, numOnPage_) + Vec2{0, 130},
               [this, from, to] { lastMove_ = vessels_[from]->DoPour(*vessels_[to]); });
}

SortTutorial& SortTutorial::Undo()
{
    return TapButton("shell/undo", undoButtonAt,
                     [this] { vessels_[lastMove_.from]->DoUndo(*vessels_[lastMove_.to], lastMove_); });
}

SortTutorial& SortTutorial::Unlock()
{
    // The vessel to unlock is the last on the board, as in the games, and the button sits in line
    // with it.
    return TapButton("shell/plus", FootOf(numOnPage_ - 1, numOnPage_) + Vec2{0, 280},
                     [this] { vessels_.back()->UnlockOne(true); });
}

SortTutorial& SortTutorial::Celebrate()
{
    builder_.Call([this] {
        for (auto& vessel : vessels_) vessel->DoLevelCompleteEffect();
    });
    return *this;
}

}  // namespace lumidor::sorting
