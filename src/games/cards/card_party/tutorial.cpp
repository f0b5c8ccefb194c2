/*
 * Builds the tutorial pages as short scripted games on a scaled-down real table. Each page starts
 * a written position, then presses at places on the table while calls to the demonstration make
 * the matching move in the game. The game puts its events in a log, and these are passed one by
 * one to the HUD and the cards. Places are given in table coordinates and converted for the area.
 */
#include "games/cards/card_party/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/cards/card_party/core/notation.h"
#include "games/cards/card_party/table.h"

namespace lumidor::card_party {
namespace {

constexpr float scale = 0.68f;
constexpr Vec2 tableAt = TutorialBuilder::boardAt + Vec2{0, 80};

// In a hand of three.
constexpr Vec2 middleCard = userHandAt + Vec2{-20, 110}, lastCard = userHandAt + Vec2{146, 110};
constexpr Vec2 greenButton = colorButtonsAt + Vec2{-90, 0};

// Scales first, then shifts: 146 to the right on the table becomes 146 * 0.68 = 99.28 to the right
// of tableAt.
Vec2 InArea(Vec2 onTable)
{
    return tableAt + onTable * scale;
}

// Plays the person by the real rules. The others never move.
class Demonstration : public Component {
public:
    explicit Demonstration(Table table) : table_(table) {}

    void Start(const std::string& hand, const std::string& discard, const std::string& nextDraw = {})
    {
        // Events left from the page before would otherwise be shown on the new game.
        log_.clear();
        game_ = WrittenGame{{hand, "R0", "Y0", "G0"}, discard, nextDraw}.ToGame();
        table_.hud.GameStarted(*game_);
        table_.cards.GameStarted(*game_);
        // Cards fly to places in the world, which change while the popup opens.
        for (auto* card : object.FindAll<CardPartyCard>(SceneObject::Inactive::Skipped))
            CardPartyCardAnimator::CompleteAnimations(*card);
    }
    // Shows just the first event of the discard, while the finger is still down; ShowRest must
    // follow for the others. ShowNext takes the front of the log unchecked, so the discard has to
    // log something.
    void Play(const std::string& card)
    {
        game_->Discard(CardInHand(*game_->CurrentPlayer(), card), log_);
        ShowNext();
    }
    void Draw()
    {
        game_->Draw(log_);
        ShowRest();
    }
    void Choose(CpSuit suit)
    {
        game_->SelectWildSuit(suit, log_);
        table_.cards.SelectWildSuit(suit, game_->PlayDirection());
        ShowRest();
    }
    void ShowRest()
    {
        while (!log_.empty()) ShowNext();
    }

private:
    void ShowNext()
    {
        table_.hud.HandleGameEvent(log_.front());
        table_.cards.HandleGameEvent(log_.front());
        log_.pop_front();
    }

    Table table_;
    // Null until Start; Play, Draw and Choose use it without a check.
    std::shared_ptr<CpGame> game_;
    CpEventLog log_;
};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    Table table = AddTable(area, {.at = tableAt, .scale = scale});
    area.FindObject("Opponents")->SetActive(false);
    area.FindObject("Frames")->SetActive(false);
    auto& demo = area.With<Demonstration>(table);
    TutorialBuilder tutorial(area);
    // The steps capture the component and the card's text by address, not this function's locals,
    // so the component must live as long as the steps, and the text should be a literal.
    auto play = [&](Vec2 at, const char* card) -> TutorialBuilder& {
        tutorial.Wait(1).Press(InArea(at)).Call([&demo, card] { demo.Play(card); }).Lift();
        return tutorial.Call([&demo] { demo.ShowRest(); });
    };

    tutorial.Page("Match the colour or the number.", "The first to play the last card wins.").Start([&demo] {
        demo.Start("R2 Y6 G9", "B6");
    });
    play(middleCard, "Y6").Wait(1.2);

    // None of R2, Y5 and G9 fits B6. The third argument fixes the next draw as B3, which fits by
    // colour and can be played at once.
    tutorial.Page("No card fits? Draw one!", "If it fits, you may play it at once.")
        .Start([&demo] { demo.Start("R2 Y5 G9", "B6", "B3"); })
        .Wait(1)
        .Press(InArea(drawButtonAt))
        .Call([&demo] { demo.Draw(); })
        .Lift();
    play(playButtonAt, "B3").Wait(0.5);

    tutorial.Page("Wild cards always fit.", "You choose the next colour.").Start([&demo] {
        demo.Start("G2 G9 WW", "B6");
    });
    // WW is the third card of the hand, so the press goes to lastCard. The place pressed and the
    // card named must be kept in step by hand.
    play(lastCard, "WW")
        .Wait(0.8)
        .Press(InArea(greenButton))
        .Call([&demo] { demo.Choose(CpSuit::Green); })
        .Lift()
        .Wait(1.2);

    tutorial.Page("Action cards.", "Skip a player, turn the direction, or make the next one draw.")
        .Start([&demo] { demo.Start("RS YR GD", "Y6"); });
    play(middleCard, "YR").Wait(1.2);
}

}  // namespace lumidor::card_party
