/*
 * Builds two tutorial pages that play on a real board and circle. The builder's calls line up
 * steps for later, so what changes the board is wrapped in lambdas, while the hand's path is
 * worked out at once. A page's Start sets up the board it needs and doesn't rely on the page
 * before.
 */
#include "games/words/word_connect/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/widgets/language_select.h"
#include "games/words/word_connect/colors.h"
#include "games/words/word_connect/crossword_grid.h"
#include "games/words/word_connect/letter_circle.h"
#include "games/words/word_connect/level_list.h"
#include "games/words/word_connect/round.h"

namespace lumidor::word_connect {
namespace {

// The circle lies beside the board, high enough that the hand stays off the texts.
constexpr Vec2 gridAt = TutorialBuilder::boardAt + Vec2{-212, 0}, gridRoom{380, 600};
constexpr Vec2 circleAt = TutorialBuilder::boardAt + Vec2{208, 0};
constexpr float circleScale = 0.64f;

class Lesson : public Component {
public:
    // The fixed seed gives the same layout each time. The first word fills the circle, so the
    // others must be spelled with its letters.
    explicit Lesson(const WordList& words) : round_{.currentLevel = Crossword::CreateCrossword(words, 0)}
    {
        circle_.Show(words[0]);
    }

    void Begin(const WordList& found)
    {
        circle_.ResetLine();
        grid_.LoadCrossword(*round_.currentLevel);
        for (auto& word : found) Place(word);
    }
    void Draw(TutorialBuilder& tutorial, const std::string& word)
    {
        auto keys = circle_.KeysFor(word);
        for (Key* key : keys) {
            // Key places are relative to the circle, so they are scaled and shifted to where it
            // lies in the area.
            Vec2 at = circleAt + key->object.At().xy() * circleScale;
            if (key == keys[0])
                tutorial.Press(at);
            else
                tutorial.MoveTo(at, 0.4);
            // Comes after the hand's move, so that the line reaches a key only when the hand does.
            tutorial.Call([this, key] { circle_.Select(*key); });
        }
        tutorial.Wait(0.3).Call([this, word] { Place(word); }).Lift().Wait(0.3);
    }
    void Celebrate() { grid_.PlayCompletionEffect(); }

private:
    void Place(const std::string& word)
    {
        circle_.ResetLine();
        // The word must be in the crossword, as the result of Find is used unchecked.
        for (auto letter : round_.Find(word)->AllLetters()) grid_.PlaceLetter(letter);
    }

    Round round_;
    CrosswordGrid& grid_ =
        object.Add("Room", {.at = gridAt, .size = gridRoom}).Add("Board").With<CrosswordGrid>();
    LetterCircle& circle_ = object.Add("Circle", {.at = circleAt, .scale = circleScale}).With<LetterCircle>();
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    TutorialBuilder::AddGround(area, ground);
    // At least three words are needed: the second is drawn on the first page, the third and the
    // first on the next.
    WordList words = SampleWords(LanguageSelect::GetLanguage());
    auto& lesson = area.Add("Lesson").With<Lesson>(words);
    TutorialBuilder tutorial(area);

    tutorial.Page("Join letters to make a word.", "Drag from letter to letter, then let go.")
        .Start([&lesson] { lesson.Begin({}); })
        .Wait(0.5);
    lesson.Draw(tutorial, words[1]);

    // The lambda copies the words, since it runs after this function has returned.
    tutorial.Page("Fill the whole crossword.", "The longest word uses all the letters.")
        .Start([&lesson, words] { lesson.Begin({words[1]}); })
        .Wait(0.5);
    lesson.Draw(tutorial, words[2]);
    lesson.Draw(tutorial, words[0]);
    tutorial.Call([&lesson] { lesson.Celebrate(); }).Wait(1);
}

}  // namespace lumidor::word_connect
