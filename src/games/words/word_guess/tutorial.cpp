/*
 * Scripts a short lesson that plays a real Round on a small board. BuildTutorial lays out four
 * pages through Lesson, whose public methods only queue steps on the TutorialBuilder; the queued
 * callbacks later type, submit and mark. Each page sets up its own round, so it doesn't depend on
 * what the page before left behind.
 */
#include "games/words/word_guess/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/words/word_guess/board_view.h"
#include "games/words/word_guess/submit_button.h"

namespace lumidor::word_guess {
namespace {

constexpr int rows = 3;
constexpr std::string_view hiddenWord = "PIANO";
// Shared by the button and the simulated press, so that the press lands on it.
constexpr Vec2 submitAt = TutorialBuilder::boardAt - Vec2{0, 268};

class Lesson : public Component {
public:
    explicit Lesson(TutorialBuilder& tutorial) : tutorial_(&tutorial)
    {
        // The button goes into the area around the board, because submitAt is measured there.
        auto& area = *object.Parent();
        button_ = area.Add("Submit", {.at = submitAt}).With<SubmitButton>();
    }

    // Begins with one guess made, or with none.
    Lesson& Page(const char* headline, const char* text, const char* guess = "")
    {
        // The callback keeps only the pointer to the guess, so the text must outlive this call, as
        // a literal does.
        tutorial_->Page(headline, text).Start([this, guess] {
            round_ = {.word = std::string(hiddenWord)};
            for (const char* letter = guess; *letter; ++letter) round_.EnterLetter(*letter);
            if (round_.IsRowFull()) round_.Submit();
            board_.Show(round_);
            button_->SetCanSubmit({});
        });
        tutorial_->Wait(0.5);
        return *this;
    }
    Lesson& Guess(const char* guess)
    {
        // Each step holds a pointer into the guess and reads the letter when it runs.
        for (const char* letter = guess; *letter; ++letter)
            tutorial_->Call([this, letter] { Type(*letter); }).Wait(0.25);
        // This button is given no click handler, so the call between Press and Lift is what
        // submits.
        tutorial_->Press(submitAt).Call([this] { Submit(); }).Lift();
        tutorial_->Wait(guess == hiddenWord ? 1.2 : 2.4);
        return *this;
    }
    Lesson& PointOut(LetterState state)
    {
        tutorial_->Call([this, state] { board_.PointOut(round_, state); }).Wait(1);
        return *this;
    }
    Lesson& Celebrate()
    {
        // Submit has moved on to the next row, so the solved one is one back.
        tutorial_->Call([this] { board_.Celebrate(round_.rowIndex - 1); }).Wait(1);
        return *this;
    }

private:
    void Type(char letter)
    {
        round_.EnterLetter(letter);
        board_.Type(round_);
        if (round_.IsRowFull()) button_->SetCanSubmit(true);
    }
    void Submit()
    {
        button_->SetCanSubmit({});
        Marks marks = round_.Submit();
        board_.ShowMarks(round_, marks, [](int) {});
    }

    // Points to a local of BuildTutorial, so the queued callbacks, which run later, must not use
    // it.
    TutorialBuilder* tutorial_;  // only while the tutorial is being made
    Board& board_ = object.With<Board>(rows);
    Ref<SubmitButton> button_;
    Round round_;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& board = area.Add("Board", {.at = TutorialBuilder::boardAt + Vec2{0, 98}});
    TutorialBuilder tutorial(area);
    auto& lesson = board.With<Lesson>(tutorial);

    // The number of pages made here has to match numTutorialPages.
    lesson.Page("Find the hidden word.", "Type five letters and submit them.").Guess("RADIO");
    lesson.Page("A green letter is in its place.", "This word ends with O.", "RADIO")
        .PointOut(LetterState::Correct);
    lesson.Page("A yellow one belongs elsewhere.", "The word also has an A and an I.", "RADIO")
        .PointOut(LetterState::WrongSpot);
    lesson.Page("A grey one is not in the word.", "Then there is only one word left!", "RADIO")
        .PointOut(LetterState::Incorrect)
        .Guess("PIANO")
        .Celebrate();
}

}  // namespace lumidor::word_guess
