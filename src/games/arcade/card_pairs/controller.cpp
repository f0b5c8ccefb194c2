/*
 * Runs a game of card pairs, for two people or against the computer. GameCo deals, then repeats a
 * turn: two cards gather in chosenCards_, from taps or from the bot, and ScoreCo or PassTurnCo
 * settles them. A pair leaves the table and its player goes on, while a miss hands the turn over.
 * Taps and routine meet only in chosenCards_, which is emptied after each turn.
 */
#include "games/arcade/card_pairs/controller.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/grows_with_screen.h"

namespace lumidor::card_pairs {
namespace {

constexpr int numCardsEasy = 12, numCardsMedium = 16, numCardsHard = 20;
constexpr float maxCardAngle = 3, mostHeight = 1620;
constexpr const char *cardFlyAudio = "fly", *cardFlipAudio = "flip", *scoreAudio = "pair",
                     *cardFlyAfterScoreAudio = "whoosh";
// Seconds.
constexpr float timeBetweenCards = 0.06f, timeLookingFlippedCards = 1.6f, timeBetweenFlipAndFly = 0.5f;
constexpr float timeToAllowTapAfterYourTurn = 0, delayForBotToFlipCards = 0.4f;
constexpr float backgroundChangeColorTime = 0.3f;

}  // namespace

void MemoryController::OnStart()
{
    LevelControllerExt::OnStart();
    // This block holds from the start and is lifted only while PersonChoosesCo waits for cards.
    Block(NoCardWanted);
    bot_ = MemoryBot(GetDifficultyInterval());
    table_ = Table::Dealt(SelectByDifficulty(numCardsEasy, numCardsMedium, numCardsHard), Random::Current());
    AddCards();
    StartRoutine(GameCo());
}

void MemoryController::AddCards()
{
    int count = int(table_.cards.size()), columns = count == numCardsEasy ? 3 : 4, rows = count / columns;
    float scale = count == numCardsEasy ? 1.25f : 1, height = float(rows) * MemoryCard::pitch.y * scale;
    board->SetScale(scale);
    // 12 cards stand in 4 rows, 4 * 296 * 1.25 = 1480 high, so the board may grow by 1620 / 1480,
    // about 1.09. 16 cards are 1184 high and may grow by about 1.37.
    board->Parent()->With<GrowsWithScreen>(mostHeight / height);
    for (int id : table_.cards) {
        // Centres the grid on the board, with row 0 at the top. Of 12 cards, card 5 is in column 2
        // and row 1, which gives {248, 148}.
        Vec2 at =
            MemoryCard::pitch * Vec2(id % columns - (columns - 1) / 2.f, (rows - 1) / 2.f - id / columns);
        auto& card = board->Add(Format("Card{0}", id), {.at = at, .size = MemoryCard::size})
                         .With<MemoryCard>(table_.pictures[id]);
        card.onTap = [this, id] { Tap(id); };
        // Only after the card was built at its place, which it has to remember.
        card.MoveOut(cardsStartInMiddle);
        // cards_ is looked up by ID, so this relies on a new table listing its IDs from 0 upwards.
        cards_.push_back(card);
    }
}

void MemoryController::Tap(int card)
{
    // CanBeTurned also refuses a card whose flip has just begun, so a double tap can't choose the
    // same card twice.
    if (canTap() && chosenCards_.size() < 2 && cards_[card]->CanBeTurned()) TurnUp(card);
}

void MemoryController::TurnUp(int card)
{
    chosenCards_.push_back(card);
    cards_[card]->Show();
    PlayCardFlipAudio();
}

void MemoryController::PlayCardFlipAudio()
{
    PlayAudio(cardFlipAudio);
}

Routine MemoryController::GameCo()
{
    co_await DealCo();
    co_await Until([this] { return inited; });
    turn_ = isVsComputer ? Player::RED : gameView()->GetNextStartingPlayer();
    ShowTurn(turn_, 1);

    while (!table_.cards.empty()) {
        if (IsComputer(turn_))
            co_await BotChoosesCo();
        else
            co_await PersonChoosesCo();
        TwoCards two{chosenCards_[0], chosenCards_[1]};
        // The bot learns from people's turns too. This must come before ScoreCo, which makes it
        // forget a pair that leaves.
        bot_.AddAllCards(two);
        if (table_.IsPair(two))
            co_await ScoreCo(two);
        else
            co_await PassTurnCo(two);
        // Must be empty before the next turn, or PersonChoosesCo would take the old two cards for
        // new ones.
        chosenCards_.clear();
    }
    // ScoreCo doesn't wait after the last pair, so the 0.9 seconds of its flight are allowed for
    // here.
    GameFinished(MemoryCard::timeToGoMiddle + MemoryCard::timeToLeaveScreen);
}

Routine MemoryController::DealCo()
{
    for (auto& card : cards_) {
        // Between two people, the cards face both sides of the device.
        bool isUpsideDown = !isVsComputer && Random::Effects().Value() < 0.5f;
        card->JoinTable(Random::Effects().Float(-maxCardAngle, maxCardAngle) + (isUpsideDown ? 180 : 0));
        PlayAudio(cardFlyAudio);
        co_await Seconds(timeBetweenCards);
    }
    // The loop waits only between starts, so the last card still needs its whole trip. 12 cards
    // take 12 * 0.06 + 0.5 = 1.22 seconds.
    co_await Seconds(MemoryCard::cardTripTime);
}

Routine MemoryController::PersonChoosesCo()
{
    Unblock(NoCardWanted);
    co_await Until([this] { return chosenCards_.size() == 2; });
    Block(NoCardWanted);
}

Routine MemoryController::BotChoosesCo()
{
    TwoCards two = bot_.GetBotCards(table_, Random::Current());
    for (int card : two) {
        co_await Seconds(chosenCards_.empty() ? delayForBotToFlipCards : 1);
        // Asked after the pause, right before the card turns, so a hold that began during the
        // pause counts as well.
        co_await Until([this] { return !IsHeldByApp(); });
        TurnUp(card);
    }
}

Routine MemoryController::ScoreCo(TwoCards pair)
{
    // The point counts at once, and shows when the pair flies.
    double points = scores().Increase(turn_, 1);
    // The pair is removed only further down, so equal sizes mean that it is the last one.
    if (table_.cards.size() == pair.size()) NoteScores();
    co_await Seconds(timeBetweenFlipAndFly);
    PlayAudio(scoreAudio);
    UpdatePlayerScore(turn_, points, {.callVictoryCallbackAutomatically = false});
    PlayAudio(cardFlyAfterScoreAudio);
    // Each card goes to the side on which it already lies, so the two don't cross. In the same
    // column, the first goes right.
    bool firstIsLeft = cards_[pair[0]]->object.At().x < cards_[pair[1]]->object.At().x;
    for (int card : pair) {
        table_.RemoveCard(card);
        cards_[card]->LeaveTable((card == pair[0]) == firstIsLeft, turn_);
    }
    bot_.RemoveAll(pair);
    if (!table_.cards.empty()) co_await Seconds(1);
}

Routine MemoryController::PassTurnCo(TwoCards miss)
{
    // Counted from the second choice, so it includes the 0.3 seconds of that flip. Hide would do
    // nothing to a card that isn't face up yet.
    co_await Seconds(timeLookingFlippedCards);
    PlayCardFlipAudio();
    for (int card : miss) cards_[card]->Hide();
    turn_ = PlayerMethods::Invert(turn_);
    ShowTurn(turn_, backgroundChangeColorTime);
    co_await Seconds(timeToAllowTapAfterYourTurn);
}

std::string MemoryController::DescribeState()
{
    std::string text = Format("turn {0}, {1} : {2}, up {3}", turn_, GetPlayerScore(Player::RED),
                              GetPlayerScore(Player::BLUE), chosenCards_.size());
    for (int card : table_.cards) text += Format("\nCard{0} {1}", card, table_.GetIconName(card));
    return text;
}

}  // namespace lumidor::card_pairs
