/*
 * Builds nine touch areas side by side and repaints them when the state of the game changes. The
 * constructor makes each key once, with its digit bound to the callback. After that UpdateNumbers
 * decides which keys can be tapped and how they look, and PlayCompleteParticle adds a burst on
 * request. Both find a key by its digit, so place 0 of the array stays unused.
 */
#include "games/logic/sudoku/keypad.h"

#include "framework/button.h"
#include "framework/tween/tween.h"
#include "games/logic/sudoku/cell.h"
#include "platform/input/shortcut.h"

namespace lumidor::sudoku {
namespace {

constexpr float keyPitch = 108, touchHeight = 190;  // no gaps between the keys for the finger
constexpr Vec2 keyFace{98, 140};
constexpr float keyCorner = 28, edge = 8, numberSize = 68, noteScale = 0.7f;
constexpr float changeTime = 0.15f;

// By whether the digit makes a note, and whether it can be tapped.
constexpr ColorScheme colorSchemes[2][2] = {
    {{Palette::card, Palette::softInk.WithAlpha(0.4f)}, {Palette::card, Cell::ownDigit}},
    {{Palette::card, Palette::softInk.WithAlpha(0.4f)}, {Palette::Pair(0xE6DBF7, 0x443A68), Palette::ink}},
};

const ColorScheme& GetColorScheme(bool isAvailable, bool isInNotesMode)
{
    // A bool counts as 0 or 1 here, so the order of the indices must match the table: notes mode
    // comes first, then whether the digit can be tapped.
    return colorSchemes[isInNotesMode][isAvailable];
}

}  // namespace

Vec2 SudokuNumbers::PlaceOf(int digit)
{
    // 9 / 2 is 4 in whole numbers, so digit 5 stands at 0, digit 1 at -432 and digit 9 at 432.
    return {keyPitch * float(digit - 1 - size / 2), 0};
}

SudokuNumbers::SudokuNumbers(std::function<void(int)> onTap)
{
    object.SetSize({size * keyPitch, touchHeight});
    // Each key gets its own copy of `onTap`, because the parameter is gone once the constructor
    // ends.
    for (int digit = 1; digit <= size; ++digit)
        keys_[digit] = AddKey(digit, [onTap, digit] { onTap(digit); });
}

SudokuNumbers::Key SudokuNumbers::AddKey(int digit, std::function<void()> onTap)
{
    Key key;
    auto& touch =
        object.Add("Digit" + std::to_string(digit), {.at = PlaceOf(digit), .size = {keyPitch, touchHeight}});
    auto& background = touch.Add("Background", {.size = keyFace});
    key.background = background.With<Shape>(Palette::card, keyCorner, edge);
    key.number =
        touch.Add("Number", {.size = keyFace})
            .With<Text>(std::to_string(digit), TextStyle{.size = numberSize, .weight = Weight::Bold});
    key.particles = touch.Add("Complete")
                        .With<Particles>(Burst{.count = 24,
                                               .picture = "spark",
                                               .tints = {Palette::honey, Palette::plum},
                                               .seconds = 0.8f,
                                               .size = 30,
                                               .speed = 560});
    key.particles->playsAtOnce = false;
    key.button = touch.With<WButton>(std::move(onTap));
    key.button->sound = {};  // the game answers with a sound of its own
    // A trembling finger must not lose two hearts for one mistake.
    key.button->lockButtonAfterInteraction = true;
    key.button->lockButtonDuration = 0.25f;
    touch.With<Shortcut>(char('0' + digit));
    return key;
}

void SudokuNumbers::UpdateNumbers(const Digits& offered, const Digits& canBeUsedInGame, bool isInNotesMode)
{
    for (std::size_t digit = 1; digit <= size; ++digit) {
        auto& key = keys_[digit];
        auto& scheme = GetColorScheme(offered[digit], isInNotesMode);
        // In notes mode no key counts as gone, even if its digit is complete. A gone key loses
        // only its background; the number stays, in the colour of the scheme.
        bool isGone = !isInNotesMode && !canBeUsedInGame[digit];
        key.button->interactable = offered[digit];
        // Tweens left from the previous update would otherwise pull towards the old look while the
        // new ones run. The punch of PlayCompleteParticle runs on the parent object, which is not
        // in this list.
        for (SceneObject* part : {&key.background->object, &key.number->object}) GameTween::Cancel(part);
        GameTween::Color(*key.background, scheme.backgroundColor, changeTime);
        GameTween::Alpha(*key.background, isGone ? 0 : 1, changeTime);
        GameTween::Color(*key.number, scheme.numberColor, changeTime);
        GameTween::Scale(key.number, isInNotesMode ? noteScale : 1, changeTime).SetCurve(Ease::OutQuad);
    }
}

void SudokuNumbers::PlayCompleteParticle(int digit)
{
    auto& key = keys_[digit];
    key.particles->Play();
    GameTween::Punch(key.button->object, 1.3f);
}

}  // namespace lumidor::sudoku
