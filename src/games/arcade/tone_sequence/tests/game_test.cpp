#include "games/arcade/tone_sequence/game.h"

#include <sstream>

#include "gameframework/tests/host_test.h"

namespace lumidor::tone_sequence {
namespace {

struct ToneGame : HostTest {
    ToneGame()
    {
        GameCatalog::Add(TheGame());
        Start("55_TONESEQUENCE");
        Game().forceDifficulty = Difficulty::Hard;
    }
    // Each step as its keys: "3" or "3+7".
    std::vector<std::string> Listen()
    {
        for (int i = 0; i < 100 && !Game().canTap(); ++i) app->RunFor(0.1);
        std::string state = Game().DescribeState();
        std::istringstream words(state.substr(state.find("sequence ") + 9));
        std::vector<std::string> steps;
        for (std::string step; words >> step;) steps.push_back(step);
        return steps;
    }
    void Play(const std::string& step)
    {
        for (char key : {step.front(), step.back()}) Input::LetterDown(key);
        app->RunFor(0.1);
        for (char key : {step.front(), step.back()}) Input::LetterUp(key);
        app->RunFor(0.1);
    }
};

TEST_F(ToneGame, KeysAnswerSingleAndDoubleStepsAndAMistakeOffersALife)
{
    for (int round = 0; round < 6; ++round)
        for (const auto& step : Listen()) Play(step);
    EXPECT_EQ(Game().GetScore(), 6);

    std::string first = Listen().front(), wrong = "Tile1";
    while (first.find(wrong.back()) != std::string::npos) ++wrong.back();
    TapOn(wrong);
    EXPECT_FALSE(Game().canTap());
    app->RunFor(3);
    TapOn("No, thanks");
    app->RunFor(1);
    EXPECT_TRUE(Game().gameWon());
    EXPECT_EQ(Game().GetScore(), 6);
}

}  // namespace
}  // namespace lumidor::tone_sequence
