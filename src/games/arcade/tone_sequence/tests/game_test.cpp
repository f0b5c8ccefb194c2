/*
 * Plays the whole game in the test host by keys, mouse and taps, and listens to the mixed sound.
 * The sequence is random, so Listen waits for the playback to end and reads the steps from
 * DescribeState, and the other helpers answer with them. Some tests replace the board's handlers
 * to see the bare presses and releases. The timing tests rest on the playback's gap of 0.85 * 0.75
 * = 0.6375 s.
 */
#include "games/arcade/tone_sequence/game.h"

#include <complex>
#include <sstream>

#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/arcade/tone_sequence/board_view.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"

namespace lumidor::tone_sequence {
namespace {

// The strongest frequency within a sixth of `near`, in the left channel.
double PeakNear(double near, const std::vector<float>& stereo)
{
    double peak = 0, strongest = 0;
    // Each try is about 5 cents above the one before, fine enough for a tolerance of 50.
    for (double freq = near * 5 / 6; freq < near * 7 / 6; freq *= 1.003) {
        std::complex<double> sum;
        // Left and right samples alternate, so a step of 16 takes every eighth left one. As i
        // counts both channels, the factor is pi rather than 2 pi.
        for (std::size_t i = 0; i < stereo.size(); i += 16)
            sum += double(stereo[i]) * std::polar(1.0, pi * freq * double(i) / Mixer::rate);
        if (std::abs(sum) <= strongest) continue;
        strongest = std::abs(sum);
        peak = freq;
    }
    return peak;
}

struct ToneGame : HostTest {
    ToneGame()
    {
        GameCatalog::Add(TheGame());
        Start("55_TONESEQUENCE");
        // Hard has eight tiles and steps of two, which the tests on pairs need.
        Game()._forceDifficulty = Difficulty::Hard;
    }
    // Each step as its keys: "3" or "3+7".
    std::vector<std::string> Listen()
    {
        // Gives up after 10 s, so a game that never unblocks fails the test instead of hanging it.
        for (int i = 0; i < 100 && !Game().canTap(); ++i) app->RunFor(0.1);
        std::string state = Game().DescribeState();
        std::istringstream words(state.substr(state.find("sequence ") + 9));
        std::vector<std::string> steps;
        for (std::string step; words >> step;) steps.push_back(step);
        return steps;
    }
    void Play(const std::string& step)
    {
        // Both keys of "3+7" go down before the next frame, well within the half second allowed
        // for a pair.
        for (char key : {step.front(), step.back()}) Input::LetterDown(key);
        app->RunFor(0.1);
        for (char key : {step.front(), step.back()}) Input::LetterUp(key);
        app->RunFor(0.1);
    }
    void PlayRounds(int rounds)
    {
        for (int round = 0; round < rounds; ++round)
            for (const auto& step : Listen()) Play(step);
    }
    void Click(char tile)
    {
        // Two clicks in a row are pressed 0.15 s apart, so the board still counts the first tile
        // as held.
        Input::Press(Input::mouse, CanvasToScreen(PointToPress(std::string("Tile") + tile)));
        app->RunFor(0.05);
        Input::Lift(Input::mouse);
        app->RunFor(0.1);
    }
    void MakeAMistake()
    {
        // Moves on to the first tile that isn't in the step: "1+2" gives Tile3. A step has at most
        // two tiles, so it never goes further than that.
        std::string first = Listen().front(), wrong = "Tile1";
        while (first.find(wrong.back()) != std::string::npos) ++wrong.back();
        TapOn(wrong);
        EXPECT_FALSE(Game().canTap());
        // Long enough for the losing tones, which take 1.22 s before the extra life is offered.
        app->RunFor(3);
    }
};

TEST_F(ToneGame, KeysAnswerSingleAndDoubleStepsAndAMistakeOffersALife)
{
    PlayRounds(6);
    EXPECT_EQ(Game().GetScore(), 6);

    MakeAMistake();
    TapOn("No, thanks");
    app->RunFor(1);
    EXPECT_TRUE(Game().gameWon());
    EXPECT_EQ(Game().GetScore(), 6);
}

TEST_F(ToneGame, AMouseClicksTwoTilesInTurnButNotOneAlone)
{
    for (int round = 0; round < 6; ++round)
        for (const auto& step : Listen()) {
            Click(step.front());
            if (step.size() > 1) Click(step.back());
        }
    EXPECT_EQ(Game().GetScore(), 6);

    for (const auto& step : Listen()) {
        // Answers single steps in full and stops after one half of the first pair.
        Click(step.front());
        if (step.size() > 1) break;
    }
    // The click stops counting as held after one second, and that release loses the game.
    app->RunFor(1);
    EXPECT_TRUE(IsSeen("Both at once!"));
}

TEST_F(ToneGame, AClickedTileIsLetGoBeforeItIsClickedAgain)
{
    Listen();
    auto& board = *Game().object.Find<BoardView>();
    std::vector<int> events;
    // The buttons look up the handler at each press, so replacing it here keeps the round out of
    // the test.
    board.onPress = [&](int tile) { events.push_back(tile + 1); };
    board.onRelease = [&](int tile) { events.push_back(-tile - 1); };
    for (char tile : {'1', '2', '2'}) Click(tile);
    // The last click on 2 is still held at the end, so its release is missing.
    EXPECT_THAT(events, testing::ElementsAre(1, 2, -1, -2, 2));
}

TEST_F(ToneGame, KeysOfOneFrameCountInTheOrderInWhichTheyWerePressed)
{
    Listen();
    std::string pressed;
    Game().object.Find<BoardView>()->onPress = [&](int tile) { pressed += char('1' + tile); };
    for (char key : {'4', '2', 'x', '4'}) {
        Input::LetterDown(key);
        Input::LetterUp(key);
    }
    app->RunFrame();
    // The x lies outside the tiles' keys and is skipped, while the second 4 counts as a press of
    // its own.
    EXPECT_EQ(pressed, "424");
}

TEST_F(ToneGame, AnExtraLifePlaysTheSameSequenceAgain)
{
    TokenManager::Instance().SetTokenCount(1);
    PlayRounds(2);
    auto sequence = Listen();
    MakeAMistake();
    TapOn("Save Me");
    // Three steps are waiting after two rounds. The life must bring back those three, and
    // repeating them makes the score 3.
    EXPECT_EQ(Listen(), sequence);
    PlayRounds(1);
    EXPECT_THAT(Game().DescribeState(), testing::StartsWith("score 3, answered 0, lives 1"));
}

TEST_F(ToneGame, ThePlaybackKeepsItsBeatAtAnyFrameRateAndWaitsUnderAPopup)
{
    for (int rate : {30, 60, 120}) {
        Game().DoRestart();
        PlayRounds(3);
        // Play runs for 0.2 s after the keys go down, and the press is handled in the first of
        // those frames of 1/60 s.
        double start = Time::Now() - 0.2 + 1 / 60.0;  // of the last press
        for (int frame = 0; frame < 5 * rate && !Game().canTap(); ++frame) app->RunFrame(1.f / rate);
        // The fourth step starts after the delay of 1 s and three gaps, which is when taps open.
        // Sequences of up to four steps aren't sped up, and one frame of lateness is allowed.
        EXPECT_NEAR(Time::Now() - start, 1 + 3 * 0.6375, 1.0 / rate) << rate;
    }
    Game().DoRestart();
    Game().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(3);
    // Without the popup the single step would be over and the heading would say "Your turn!" after
    // 1.34 s.
    EXPECT_TRUE(IsSeen("Listen…"));
}

TEST_F(ToneGame, EachTileSoundsItsNoteAndTheOctaveBelow)
{
    Listen();
    // Taps open while the last tile still sounds, so its tone has to die away first.
    app->RunFor(1);
    for (int tile = 0; double note : {164.81, 220.0, 277.18, 329.63, 440.0, 554.36, 138.59, 110.0}) {
        Game().object.Find<BoardView>()->AnimateTile(tile++, 1, true);
        // Half a second of sound, as the two channels share the samples. No frame runs while it is
        // mixed, so the tile can't end its tone halfway.
        std::vector<float> stereo(Mixer::rate);
        Mixer::Mix(stereo);
        // The generator's tones are flat by up to a quarter tone.
        for (double freq : {note, note / 2}) {
            double cents = 1200 * std::log2(PeakNear(freq, stereo) / freq);
            EXPECT_NEAR(cents, 0, 50) << freq;
        }
        // Longer than the 0.34 s for which a tile sounds, so the notes don't overlap.
        app->RunFor(0.5);
    }
}

}  // namespace
}  // namespace lumidor::tone_sequence
