/*
 * Plays a small game with a hint button to check what help costs and when the game gets control
 * back. A tap passes through OnPowerUpButtonClick, which takes a free use first, then a token, and
 * then offers a video; callbacks in the game count what was given and closed. The balance is
 * shared through TokenManager, so tests set it before they tap. Further tests cover how the
 * buttons look and sound, how often gifts come, and the offer of another life.
 */
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/powerup_count_handler.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/image.h"
#include "platform/sound/mixer.h"
#include "platform/sound/sounds.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

// A game with a hint button. Hints help only while there is something to find.
struct HintGame : LevelControllerExt {
    Ref<PowerButton> hint;
    // With one free hint and the fixture's single token, two hints can be had before an offer is
    // due.
    int freeHints = 1, given = 0, closed = 0;
    bool canHelp = true;

    bool CanRestart() override { return true; }

    void OnStart() override
    {
        LevelControllerExt::OnStart();
        auto& canvas = object.Find<Canvas>()->object;
        hint = AddPowerButton(canvas, "Hint", {.icon = "hint"}, {});
        // The button keeps a number of its own, so it has to be told how many free hints there
        // are.
        hint->SetNumber(freeHints);
        hint->button->callback.onTap.AddRuntimeListener([this] { OnHint(); });
    }
    void OnHint()
    {
        OnPowerUpButtonClick({.button = hint,
                              .reason = RewardedAdReason::Hint,
                              .givePowerUp =
                                  [this](auto consume) {
                                      // Returning without calling consume is what makes a useless
                                      // hint cost nothing: neither a free use nor a token is
                                      // taken.
                                      if (!canHelp) return;
                                      ++given;
                                      consume();
                                  },
                              .adjustNumberOfHints = [this](int change) { freeHints += change; },
                              .onClose = [this] { ++closed; }});
    }
};

// Prepares sounds, popups, the game and the balance before Start, so that the button opens with
// one token on its badge. A second then passes for the start to settle.
struct PowerUps : HostTest {
    PowerUps()
    {
        Sounds::LoadBank("shell");
        auto& popups = PopupManager::Instance();
        AddPopup<BuyTokensPopupView>(popups.object);
        popups.Initialize();
        popups.AddPopupsContainer(popups.object);
        AddGame<HintGame>({.id = "HINTS"});
        TokenManager::Instance().SetTokenCount(1);
        Start("HINTS");
        app->RunFor(1);
    }
    HintGame& game() { return Game<HintGame>(); }
    // Joins the visible texts of everything named "Hint", the button and its badge alike. Tokens
    // come first and free uses follow with a plus; with neither left the result is empty.
    std::string badge()
    {
        std::string text;
        for (auto& thing : WhatIsVisible())
            if (thing.name == "Hint") text += thing.text;
        return text;
    }
};

TEST_F(PowerUps, TakeAFreeUseThenATokenThenAVideo)
{
    EXPECT_EQ(badge(), "1 +1") << "one token, and one free use";
    game().canHelp = false;
    TapOn("Hint");
    EXPECT_EQ(badge(), "1 +1") << "a hint that doesn't help costs nothing";
    game().canHelp = true;

    TapOn("Hint");
    EXPECT_EQ(badge(), "1");
    // The presses begin 0.15 seconds apart. The first takes the last token, and the second must be
    // swallowed: two hints given in all, and the game can still be tapped.
    for (int click = 0; click < 2; ++click) {
        Input::Press(0, CanvasToScreen(PointToPress("Hint")));
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.1);
    }
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 0);
    EXPECT_EQ(badge(), "");
    EXPECT_EQ(game().given, 2);
    EXPECT_TRUE(game().canTap()) << "a double-click on the last use opens no offer";

    // After this pause a tap counts again, and with nothing left to spend it opens the offer.
    app->RunFor(0.4);
    TapOn("Hint");
    EXPECT_FALSE(game().canTap());
    EXPECT_TRUE(IsPartOfASeenText("for a free hint"));
    TapOn("Watch a video");
    app->RunFor(1.5);
    EXPECT_EQ(game().given, 3);
    // The video pays for one hint that is used at once, so the number of free ones ends where it
    // was, at 0.
    EXPECT_EQ(game().freeHints, 0);
    // Three hints were given but only one offer was closed: uses paid for directly don't call
    // onClose.
    EXPECT_EQ(game().closed, 1);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
    // Opened on its own, the popup speaks of power ups again and no longer of the hint it was last
    // opened for.
    BuyTokensPopupView::ShowBuyTokensPopup();
    app->RunFor(1);
    EXPECT_TRUE(IsSeen("1 Power Up"));
}

TEST_F(PowerUps, WithoutTheOfferTheGameWaitsUntilTheRewardIsThere)
{
    // A menu that shows no token popup, so the use has to go on without the offer.
    struct NeverOffers : NotingMenu {
        bool ShowingTokensPopup() const override { return false; }
    };
    app->Scene().Add("Other menu").With<NeverOffers>();
    TokenManager::Instance().SetTokenCount(0);
    std::string calls;
    PowerUpUse use{.givePowerUp = [&](auto) { calls += "given "; }, .onClose = [&] { calls += "closed "; }};
    game().OnPowerUpButtonClick(use);
    // Nothing may happen until just before the delay is over. The next 0.3 seconds pass it by 0.2,
    // and the game is told of the close before it gets its power up.
    app->RunFor(use.callbackDelayFollowingRV - 0.1);
    EXPECT_EQ(calls, "");
    app->RunFor(0.3);
    EXPECT_EQ(calls, "closed given ");
}

TEST_F(PowerUps, LeavingTheOfferGivesTheGameBack)
{
    // The game's count, the button's number and the tokens are kept apart, so all three are
    // emptied to make the tap lead to the offer.
    game().freeHints = 0;
    game().hint->SetNumber(0);
    TokenManager::Instance().SetTokenCount(0);
    TapOn("Hint");
    // Closing without a choice must still call onClose once, or the game would wait for ever.
    PopupManager::Instance().CloseAllPopups();
    app->RunFor(1);
    EXPECT_EQ(game().given, 0);
    EXPECT_EQ(game().closed, 1);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

// --- the button -----------------------------------------------------------------------------------------

TEST_F(PowerUps, ButtonsArePaleWhileATapDoesNothing)
{
    game().ActivateRestartButton();
    auto isPale = [&] {
        // The alpha changes over time, so the check waits 0.6 seconds before it reads it.
        app->RunFor(0.6);
        bool restart = game().RestartButton()->object.Child("Icon")->Get<Image>()->alpha < 1;
        bool hint = game().hint->available->Get<Image>()->alpha < 1;
        return std::pair{restart, hint};
    };
    EXPECT_EQ(isPale(), std::pair(false, false));
    game().Block(1);
    EXPECT_EQ(isPale(), std::pair(true, true));
    game().Unblock(1);
    EXPECT_EQ(isPale(), std::pair(false, false));
    // This condition belongs to one button, so the hint turns pale while the restart button stays
    // as it is.
    game().hint->restsWhile = [] { return true; };
    EXPECT_EQ(isPale(), std::pair(false, true));
}

TEST_F(PowerUps, ButtonsFollowTheBalanceAfterTheLastPopup)
{
    auto& other = AddPowerButton(*game().hint->object.Parent(), "Undo", {.icon = "undo"}, {.at = {300, 0}});
    other.SetNumber(0);
    game().hint->SetNumber(0);
    BuyTokensPopupView::ShowBuyTokensPopup();
    app->RunFor(1);
    // Throws away the sounds played so far, so that only those after the change of balance are
    // counted.
    Mixer::TakePlayed();
    TokenManager::Instance().SetTokenCount(4);
    app->RunFor(1);
    // While the popup is open the button keeps showing the old balance of 1. Both buttons catch up
    // to 4 when the last popup has closed.
    EXPECT_EQ(game().hint->LastNumTokens(), 1);
    PopupManager::Instance().CloseAllPopups();
    app->RunFor(1);
    EXPECT_EQ(game().hint->LastNumTokens(), 4);
    EXPECT_EQ(other.LastNumTokens(), 4);
    int jingles = 0;
    for (auto& sound : Mixer::TakePlayed()) jingles += sound.find("token") != sound.npos;
    EXPECT_EQ(jingles, 1) << "both at once sound like one";
}

TEST(PowerupCounts, GiftsComeMoreAndMoreRarely)
{
    PowerupCountHandler hints(0, 3);
    std::vector<int> gifts;
    // The gap between gifts starts at 3 and grows by one per gift up to the limit of 5: levels 3,
    // 3 + 4 = 7, 7 + 5 = 12, and every fifth from there. Six gifts on top of 0 leave 6, and the
    // last falls on level 27, so none is solved since.
    for (int level = 1; level <= 27; ++level) hints.OnNextLevel([&] { gifts.push_back(level); }, 5);
    EXPECT_THAT(gifts, ElementsAre(3, 7, 12, 17, 22, 27));
    EXPECT_EQ(hints.ToString(), "[nRemaining:6, nSolvedSinceLastGift:0, curGiftEvery:5]");
}

// --- another life ---------------------------------------------------------------------------------------

TEST_F(PowerUps, AnotherLifeIsGivenOnceOrRefused)
{
    std::vector<bool> answers;
    // Finds the button once and taps the same place twice, because the first tap may take the
    // button away. Tap measures from the middle of the screen, hence the half size that is
    // subtracted.
    auto tapTwice = [&](const char* button) {
        Vec2 at;
        for (auto& thing : WhatIsVisible())
            if (thing.name == button) at = CanvasToScreen(thing.centre) - Screen::Size() * 0.5f;
        Tap(at);
        Tap(at);
    };
    // A life costs one token, so 3 become 2; a refusal leaves 3. Each round sets the balance again
    // because the one before may have spent some.
    for (auto [button, gotLife, tokensLeft] : {std::tuple{"SaveMe", true, 2}, {"No, thanks", false, 3}}) {
        TokenManager::Instance().SetTokenCount(3);
        answers.clear();
        game().ShowExtraLifePopup([&](bool gotLife) { answers.push_back(gotLife); });
        app->RunFor(0.6);
        // Taps 0.6 seconds after the offer are too early and give no answer. After another 0.4
        // seconds they count, and of the two only the first does.
        tapTwice(button);
        app->RunFor(0.4);
        EXPECT_THAT(answers, ElementsAre()) << "who still taps at the game answers nothing";
        tapTwice(button);
        app->RunFor(1);
        EXPECT_THAT(answers, ElementsAre(gotLife));
        EXPECT_EQ(TokenManager::Instance().TokenCount(), tokensLeft);
        EXPECT_EQ(host->WhatBlocksPlaying(), "");
    }
}

}  // namespace
}  // namespace lumidor
