/*
 * Builds the three tutorial pages around a real Round of BANANA on a small board. Lesson creates
 * the sky, the word row and six keys once; Page and Tap then add steps to the TutorialBuilder, and
 * the callbacks in these steps change the round and redraw the board. Each page sets up its round
 * anew from its own guessed letters, so it doesn't depend on the taps of the page before.
 */
#include "games/words/hangman/tutorial.h"

#include <string_view>

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/words/hangman/drawing.h"
#include "games/words/hangman/round.h"
#include "games/words/hangman/row.h"

namespace lumidor::hangman {
namespace {

constexpr std::string_view keys = "ABEKNS";
constexpr float keyPitch = 112;

Vec2 KeyAt(char letter)
{
    // Subtracting 2.5 centres the six keys: A, at index 0, is 280 left of the middle, and S, at
    // index 5, 280 right of it. The letter must be one of `keys`, or find() gives npos and a place
    // far away.
    return TutorialBuilder::boardAt + Vec2{keyPitch * (float(keys.find(letter)) - 2.5f), -280};
}

class Lesson : public Component {
public:
    explicit Lesson(TutorialBuilder& tutorial) : tutorial_(&tutorial)
    {
        auto& sky = object.Add("Sky", {.at = TutorialBuilder::boardAt + Vec2{0, 152},
                                       .size = {Drawing::leastWidth, Drawing::leastHeight}});
        sky.SetScale(0.62f);
        drawing_ = sky.With<Drawing>();
        auto& word = object.Add("Word", {.at = TutorialBuilder::boardAt - Vec2{0, 140}});
        word.SetScale(0.82f);
        row_ = word.With<Row>();
        for (char letter : keys) {
            auto& key = object.Add("Key", {.at = KeyAt(letter)}).With<LetterTile>(Vec2{92, 112});
            key.SetLetter({letter});
            keys_.push_back(&key);
        }
    }

    // Begins with these letters guessed.
    Lesson& Page(const char* headline, const char* text, std::string_view guessed)
    {
        // The callback keeps only a view of `guessed`, so the text must outlive this call, as the
        // literals in BuildTutorial do.
        tutorial_->Page(headline, text).Start([this, guessed] {
            round_ = {.word = "BANANA"};
            for (char letter : guessed) round_.Guess(letter);
            row_->SetNumTiles(int(round_.word.size()));
            drawing_->ShowStages(round_.stageN);
            ShowLetters();
        });
        tutorial_->Wait(0.5);
        return *this;
    }
    Lesson& Tap(char letter)
    {
        // The guess comes between press and lift, so the board answers while the key is held.
        tutorial_->Press(KeyAt(letter)).Call([this, letter] { Guess(letter); }).Lift().Wait(0.9);
        return *this;
    }

private:
    void Guess(char letter)
    {
        auto places = round_.Guess(letter);
        // The round has already counted the wrong letter, so the newest stage is stageN - 1.
        if (places.empty()) drawing_->ShowStage(round_.stageN - 1);
        if (round_.IsWon()) drawing_->FlyOn();
        ShowLetters();
        for (int place : places) row_->tiles[place]->PopIn();
    }
    void ShowLetters()
    {
        constexpr LetterTile::Look right{Palette::leaf, Palette::white, true},
            wrong{Palette::well, Palette::softInk, false};
        std::string shown = round_.Shown();
        // An open place becomes '\0' rather than being dropped: the string keeps its length, and
        // each letter its tile.
        std::ranges::replace(shown, '_', '\0');
        row_->ShowWord(shown, round_.IsWon() ? ColorScheme::wonState : ColorScheme::defaultState);
        for (std::size_t i = 0; i < keys.size(); ++i)
            keys_[i]->SetLook(!round_.WasGuessed(keys[i]) ? LetterTile::filled
                              : round_.IsInWord(keys[i])  ? right
                                                          : wrong);
    }

    TutorialBuilder* tutorial_;  // only while the tutorial is being made
    Ref<Drawing> drawing_;
    Ref<Row> row_;
    std::vector<LetterTile*> keys_;
    Round round_;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& board = area.Add("Board");
    TutorialBuilder tutorial(area);
    // The board keeps the Lesson, but `tutorial` ends with this function, so the callbacks may use
    // the round and the board, not tutorial_.
    auto& lesson = board.With<Lesson>(tutorial);

    lesson.Page("Guess letter by letter.", "A right one fills all its places.", "").Tap('A');
    lesson.Page("A wrong letter pops a balloon.", "Don't let the last one pop!", "A").Tap('E').Tap('S');
    // With A known, N leaves only the first place open, and B wins the round, which makes Guess
    // call FlyOn.
    lesson.Page("Complete the word.", "Then the fox flies on!", "AES").Tap('N').Tap('B');
}

}  // namespace lumidor::hangman
