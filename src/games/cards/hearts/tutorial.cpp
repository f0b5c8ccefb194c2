/*
 * Builds the how-to-play pages around a half-size copy of the real table. Each page first loads a
 * written position into that table, waits, and then lets a scripted finger press cards, after
 * which the table's own code plays on. The presses name their cards, so the hands in a position
 * and the taps that follow it have to be changed together.
 */
#include "games/cards/hearts/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/cards/hearts/core/notation.h"
#include "games/cards/hearts/table.h"
#include "games/cards/shared/felt.h"

namespace lumidor::hearts {
namespace {

constexpr float scale = 0.5f;
constexpr Vec2 tableAt = TutorialBuilder::boardAt + Vec2{0, 28};

// Scales a place on the table first and shifts it second: x = 518 ends up 259 to the right of
// `tableAt`.
Vec2 InArea(Vec2 onTable)
{
    return tableAt + onTable * scale;
}

HsGame BeforeThePass()
{
    HsGame game =
        WrittenGame{{"2C 5C 9C 3D 6D 8D 4S 7S QS 3H 8H KH AH", "3C 4C 6C 2D 4D 5D 2S 3S 5S 2H 4H 5H 6H",
                     "7C 8C TC 7D 9D TD 6S 8S 9S TS 7H 9H TH", "JC QC KC AC JD QD KD AD JS KS AS JH QH"}}
            .ToGame();
    // Only the hands of the written game are wanted. Its round is replaced by a new one that
    // passes left, so that there are cards to give away.
    game.CurrentRound.emplace(0, HsPassRule::PassLeft);
    return game;
}

}  // namespace

// The real table plays each page from a written position. The person wins none of its tricks.
void BuildTutorial(SceneObject& area)
{
    TutorialBuilder::AddGround(area, cards::Felt(Palette::coral));
    auto& table = AddTable(area, {.at = tableAt, .scale = scale});
    table.object.With<SortingGroup>();
    table.userHand->layoutWidth = 1400;
    table.userHand->maxCardVisibleRatio = 0.45f;

    TutorialBuilder tutorial(area);
    auto start = [&table](const HsGame& game) {
        table.hud->OnRoundEnd();
        // A copy, since the names are set on it and the position passed in is const. A seat
        // without a computer player gets the user's name.
        HsGame named = game;
        for (auto& player : named.Players)
            player.Name =
                player.Ai ? table.playerProfiles.npcNames[player.Id] : table.playerProfiles.UserName();
        table.StartGameFrom(
            FlatGame::Deflate(named), [](auto&, bool) {}, true);
    };
    // `x` only places the finger, while `name` picks the card that is pressed, so a wrong `x`
    // still plays the right card but points beside it.
    auto tap = [&](float x, const char* name) -> TutorialBuilder& {
        auto press = [&table, name] {
            table.CardPressed(*table.cardManager->GetCardById(CardsNamed(name).front()));
        };
        return tutorial.Press(InArea(userHandAt + Vec2{x, 0})).Call(press).Lift();
    };

    tutorial.Page("Follow suit if you can.", "The highest card of the suit that was led takes the trick.")
        .Start([start] {
            // Seat 0 plays last on a diamond lead. 9D follows suit but stays below KD, so seat 2
            // takes the trick.
            start(WrittenGame{{"4C 5D 9D 8S", "7D 2C 3C 5C", "KD 6C 7C 8C", "3D 9C TC JC"}, 1, "7D KD 3D"}
                      .ToGame());
        })
        .Wait(1.5);
    tap(0, "9D").Wait(2);

    tutorial
        .Page("Avoid taking points.", "Each heart counts 1, the queen of spades 13. The lowest score wins.")
        .Start([start] {
            // Seat 0 has no diamond and may throw QS. AD takes the trick, and seat 2 gets 13 + 1 =
            // 14 points. Hearts count as broken because KH is already on the table.
            start(
                WrittenGame{{"4C 6S QS 8H", "7D 2C 3C 5C", "AD 6C 7C 8C", "KH 9C TC JC"}, 1, "7D AD KH", true}
                    .ToGame());
        })
        .Wait(1.5);
    tap(0, "QS").Wait(3.2);

    tutorial.Page("Pass three cards.", "Before most rounds you give away three cards and get three others.")
        .Start([start] { start(BeforeThePass()); })
        .Wait(1.8);
    // Three cards have to be chosen before the pass is confirmed, so the button comes after the
    // last tap.
    tap(518, "AH");
    tap(475, "KH");
    tap(206, "QS")
        .Wait(0.5)
        .Press(InArea(passButtonAt))
        .Call([&table] { table.passSelectionController->OnPassConfirmationPressed(); })
        .Lift()
        .Wait(1.5);
}

}  // namespace lumidor::hearts
