// Scoring, the saved form and the computer, without a scene.
#include <gmock/gmock.h>

#include "foundation/tests/report_lines.h"
#include "games/party/five_dice/bot_logic.h"
#include "games/party/five_dice/saved_game.h"
#include "games/party/five_dice/tests/whole_card.h"

namespace lumidor::five_dice {
namespace {

using enum Score;

TEST(FiveDiceRules, EveryBoxPaysForTheKnownNumberOfRolls)
{
    // Whatever the dice, a box that never pays stays at zero in both arrays, so a broken box shows
    // up by its index in the comparison below.
    std::array<int, numBoxes> paying{}, most{};
    for (int roll = 0; roll < 7776; ++roll) {
        Dice dice;
        // The roll number is read as five base-6 digits, lowest first, so the 6^5 = 7776 numbers
        // give each ordered roll once. Roll 7 has the digits 1, 1, 0, 0, 0 and becomes the dice 2,
        // 2, 1, 1, 1.
        for (int i = 0, rest = roll; i < numDice; ++i, rest /= 6) dice[i] = rest % 6 + 1;
        for (int box = 0; box < numBoxes; ++box) {
            int points = GetScoreValueForDices(Score(box), dice);
            paying[box] += points > 0;
            most[box] = std::max(most[box], points);
        }
    }
    // The counts come from plain combinatorics. A number box pays unless its face is absent: 7776
    // - 5^5 = 4651. Three alike pays for three, four or five: 1500 + 150 + 6 = 1656. A full house
    // has 6 * 5 * 10 = 300 rolls, which leaves no room for five alike.
    EXPECT_EQ(paying, (std::array{4651, 4651, 4651, 4651, 4651, 4651, 1656, 156, 300, 240, 6, 1200, 7776}));
    EXPECT_EQ(most, (std::array{5, 10, 15, 20, 25, 30, 30, 30, 25, 40, 50, 30, 30}));
    Column best;
    std::ranges::copy(most, best.points.begin());
    // The six number boxes give 105, which earns the bonus of 35, and the other seven give 235:
    // 105 + 35 + 235 = 375.
    EXPECT_EQ(best.Total(), 375);
    // Four alike also fills the box for three, and all five dice count: 4 * 4 + 1 = 17.
    EXPECT_EQ(GetScoreValueForDices(EQUAL3, {4, 4, 4, 4, 1}), 17);
}

TEST(FiveDiceRules, TheBonusComesAt63)
{
    // The first six values add up to 62, one short of the bonus. The 20 is in the seventh box and
    // must not count towards the 63.
    Column column{{2, 6, 9, 12, 15, 18, 20}};
    EXPECT_EQ(column.Total(), 62 + 20);
    column[ONES] = 3;
    EXPECT_EQ(column.Total(), 63 + 20 + 35);
}

TEST(FiveDiceRules, HeldDiceStayAndTheBonusRollIsTheLast)
{
    YazyGameState state;
    // Before the first roll there are no dice to hold or to score.
    EXPECT_FALSE(state.CanHold() || state.CanChoose(ONES));
    state.Roll({1, 2, 3, 4, 5}, true);
    // Bits 0 and 2 hold the first and third dice. The mask is set once and must outlast both
    // rolls, so only the other three dice turn into sixes.
    state.holds = 0b00101;
    for (int i = 0; i < 2; ++i) state.Roll({6, 6, 6, 6, 6}, true);
    EXPECT_EQ(state.rolledDices, (Dice{1, 6, 3, 6, 6}));
    EXPECT_TRUE(state.OffersBonusRoll() && !state.CanRoll());
    state.GrantBonusRoll();
    state.Roll({1, 1, 1, 1, 1}, true);
    EXPECT_FALSE(state.OffersBonusRoll() || state.CanRoll() || state.CanHold());
    // The hold on the third die also applies to the bonus roll, so the dice are 1, 1, 3, 1, 1 and
    // the ones are worth 4 rather than 5.
    EXPECT_EQ(state.Choose(ONES), 4);
    EXPECT_EQ(state.currentPlayer, Player::BLUE);
}

TEST(FiveDiceSave, ComesBackOrIsRefusedWhole)
{
    YazyGameState state;
    // The exact lengths pin the saved form: a change to its layout fails here even if it still
    // reads back what it wrote.
    EXPECT_EQ(SerializeState(state).size(), 54u);
    state.Roll({2, 2, 3, 3, 3}, false);
    state.Choose(FULLHOUSE);
    // The choice before this passed the turn, so the saved state holds a filled red box together
    // with blue's dice in mid-turn.
    state.Roll({6, 1, 5, 2, 4}, false);
    std::string text = SerializeState(state);
    EXPECT_EQ(text.size(), 72u);
    EXPECT_EQ(DeserializeState(text).ToString(), state.ToString());

    EXPECT_ANY_THROW(DeserializeState(text.substr(0, 60)));
    // Each entry makes one contradiction in a state that is otherwise valid: a player outside this
    // game, a turn without its dice, a die showing 7, a second red box while blue has none, and
    // full columns with a turn still going on.
    void (*damages[])(YazyGameState&) = {
        [](YazyGameState& s) { s.currentPlayer = Player::GREEN; },
        [](YazyGameState& s) { s.rolledDices.reset(); }, [](YazyGameState& s) { s.rolledDices->back() = 7; },
        [](YazyGameState& s) { s.red[ONES] = 1; },
        [](YazyGameState& s) { s.red.points.fill(0), s.blue.points.fill(0); }};
    for (auto damage : damages) {
        // The damage is done to a copy, so one entry can't hide the effect of the next.
        YazyGameState damaged = state;
        damage(damaged);
        EXPECT_ANY_THROW(DeserializeState(SerializeState(damaged)));
    }
}

TEST(FiveDiceComputer, ValuesBoxesByWhatTheBonusNeeds)
{
    // The second column has 53 points, so it lacks 10 for the bonus and four fives secure it. The
    // third already has 75, so giving up its sixes costs nothing, while the same dice cost 6 in an
    // empty column.
    const Column empty, tenShort{{3, 8, 12, 12, {}, 18}}, reached{{5, 10, 15, 20, 25}};
    const struct {
        Column column;
        Score box;
        Dice dice;
        float value;
    } cases[] = {{empty, SIXES, {6, 6, 6, 1, 2}, 23.7f}, {empty, SIXES, {6, 1, 1, 1, 2}, 0.3f},
                 {empty, SIXES, {1, 1, 1, 1, 2}, -6},    {tenShort, FIVES, {5, 5, 5, 5, 1}, 60},
                 {reached, SIXES, {1, 1, 1, 1, 2}, 0},   {reached, YAZY, {1, 1, 1, 1, 2}, -4.8f}};
    Random random(1);
    for (auto& c : cases) EXPECT_NEAR(YazyBotLogic(c.column, random).Heuristic(c.box, c.dice), c.value, 1e-4);
}

TEST(FiveDiceComputer, StopsAtARunOfFiveAndGoesForFiveAlike)
{
    Random random(1);
    YazyBotLogic logic({}, random);
    EXPECT_EQ(logic.GetSelection({2, 3, 4, 5, 6}, 0, 1).choice, allHeld);
    EXPECT_EQ(logic.GetBestScoreFast({2, 3, 4, 5, 6}, 1).choice, STRAIGHT);
    // The mask leaves out only bit 2, the lone 1, so the four sixes stay.
    EXPECT_EQ(logic.GetSelection({6, 6, 1, 6, 6}, 1, 1).choice, 0b11011u);
}

TEST(FiveDiceComputer, TakesTheBestBoxWithoutAnErrorWhenChancePassesOverAll)
{
    ReportLines log;
    Random random(1);
    // A chance of 0 makes the search turn down each box. It must still return the best one, and
    // report exactly one line, a warning.
    EXPECT_EQ(YazyBotLogic({}, random).GetBestScoreFast({2, 3, 4, 5, 6}, 0).choice, STRAIGHT);
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::StartsWith("warning")));
}

TEST(FiveDiceComputer, BothLogicsKeepHeldDiceAndFillEachBoxOnce)
{
    Random random(2);
    for (bool plans : {false, true})
        TotalOfCard([&](const Column& column) {
            BotTurn turn =
                plans ? PlanTurn(column, random.Value(), random) : PlayTurn(column, {0.25f, 0.4f}, random);
            // TotalOfCard writes the points only after this lambda returns, so the chosen box must
            // still be empty here.
            EXPECT_FALSE(column[turn.box]);
            EXPECT_LE(turn.rolls.size(), 3u);
            // Applying the earlier holds to the new dice must change nothing. If a held die had
            // moved, Rerolled would put its old value back and the two would differ.
            for (std::size_t i = 1; i < turn.rolls.size(); ++i)
                EXPECT_EQ(Rerolled(turn.rolls[i - 1].dice, turn.rolls[i - 1].holds, turn.rolls[i].dice),
                          turn.rolls[i].dice);
            return turn;
        });
}

TEST(FiveDiceComputer, APlannedTurnRollsOnlyTheDiceThatWillChange)
{
    Random random(1);
    for (int i = 0; i < 100; ++i) {
        BotTurn turn = PlanTurn({}, random.Value(), random);
        // A die is held exactly when it already shows its final value, even if it got there by
        // luck. The last roll is compared with itself, so all its dice must be held.
        for (auto& roll : turn.rolls)
            for (int die = 0; die < numDice; ++die)
                EXPECT_EQ(IsHeld(roll.holds, die), roll.dice[die] == turn.rolls.back().dice[die]);
    }
}

TEST(FiveDiceComputer, WeakensOnlyWhileItLeads)
{
    Variants variants;
    // These are positions in the list of extra errors: 11 stands for 0.7 and 9 for 0.5. The curve
    // stays unset, so its exponent is 1.
    variants.values[int(AbIndexes::IncreaseWorseRollOddsWhenBehind)] = 11;
    variants.values[int(AbIndexes::IncreaseWorseChoiceOddsWhenBehind)] = 9;
    EXPECT_FLOAT_EQ(variants.OddsFor(Difficulty::Hard, -20).bestChoiceProb, 0.95f);
    // A gap of 90 is capped at the full lead of 60, so the misses grow by half: 1 - 0.05 * 1.5 =
    // 0.925.
    EXPECT_FLOAT_EQ(variants.OddsFor(Difficulty::Hard, 90).bestChoiceProb, 0.925f);
    EXPECT_FLOAT_EQ(variants.OddsFor(Difficulty::Easy, 60).bestChoiceProb, 0.25f / 1.5f);
    EXPECT_FLOAT_EQ(variants.OddsFor(Difficulty::Medium, 60).worseRollProb, 0.34f);
}

}  // namespace
}  // namespace lumidor::five_dice
