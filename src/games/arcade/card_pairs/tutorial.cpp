/*
 * Lays six cards and scripts one page over them: a miss with cards 0 and 2, then a pair with 4 and
 * 0. The steps hold their own copies of the card pointers, so they don't depend on the local list.
 */
#include "games/arcade/card_pairs/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/card_pairs/card_view.h"
#include "platform/scene/object.h"

namespace lumidor::card_pairs {

void BuildTutorial(SceneObject& area)
{
    auto& board = TutorialBuilder::AddGround(area, PlayerMethods::GetBackgroundColor(Player::RED));
    // The row comes from a whole division: card 4 lies at (0, -0.5) times the pitch.
    auto placeOf = [](int card) { return MemoryCard::pitch * Vec2(card % 3 - 1, 0.5f - card / 3); };
    std::vector<MemoryCard*> cards;
    for (int picture : {0, 1, 2, 2, 0, 1})
        cards.push_back(&board.Add("Card", {.at = placeOf(int(cards.size()))}).With<MemoryCard>(picture));

    TutorialBuilder tutorial(area);
    auto turnUp = [&](int card) {
        tutorial.Press(TutorialBuilder::boardAt + placeOf(card))
            .Call([view = cards[card]] { view->Show(); })
            .Lift();
    };
    tutorial.Page("Turn up two cards.", "A pair scores, and you go again!").Start([cards] {
        for (auto* card : cards) card->PutBack();
    });
    for (int card : {0, 2}) turnUp(card);
    tutorial.Wait(0.6);
    for (int card : {0, 2}) tutorial.Call([view = cards[card]] { view->Hide(); });
    tutorial.Wait(0.6);
    for (int card : {4, 0}) turnUp(card);
}

}  // namespace lumidor::card_pairs
