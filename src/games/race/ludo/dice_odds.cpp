/*
 * Picks a person's roll by starting from a fair die and then perhaps replacing the value.
 * RollForPerson is the entry: a side with a movable piece may be handed a six by ApplyOddsOf6Both,
 * RED may be favoured further against the computer, and a blocked side gets a chance of a six that
 * grows with its turns without one. The experiments in variants set most of the strengths, and
 * GetOddsForAbVal scales RED's by difficulty. The roll also updates counters in the round, so it
 * must be called once per actual roll.
 */
#include "games/race/ludo/dice_odds.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "foundation/text/format.h"

namespace lumidor::ludo {

namespace {

void NoteGaveBetterOdds(const char* reason, float prob, int diceValue)
{
    Log::Debug([&] {
        return Format("Gave better odds - reason:{0}, prob:{1}, diceValue:{2}", reason, prob, diceValue);
    });
}

// One draw against the odds of a six.
bool DrawsSix(const char* reason, float prob, Random& random)
{
    if (random.Value() >= prob) return false;
    NoteGaveBetterOdds(reason, prob, six);
    return true;
}

}  // namespace

int DiceOdds::RollForPerson(Round& round, Random& random) const
{
    int value = random.Int(1, six + 1);
    bool isBlocked = round.board.AllLockedOrFinished(round.currentPlayer);
    // A blocked side is left out here because it has its own, larger chance further down.
    if (!isBlocked && ApplyOddsOf6Both(round, random)) value = six;
    if (isVsComputer) {
        value = FavourRed(round, value, random);
        ++round.turnNumber;
    }
    if (!isBlocked) return value;

    float chance = ChanceOf6WhenBlocked(round);
    // With a setting of 2 and three turns without a six, 0.1 and 0.09 are added, so 0.35 becomes
    // 0.54.
    if (round.TurnsWithout6() >= 1)
        chance +=
            0.05f * std::max(extraSixPerTurnWithout.In(variants.values), 0) + GetTurnsWithout6Adj(round);
    // This comes on top of the fair die: at a chance of 0.35 a six turns up with 1/6 + 5/6 * 0.35,
    // about 0.46.
    if (DrawsSix("6", chance, random)) value = six;
    // Only blocked rolls reach this, so the count stands still while the side can move.
    round.TurnsWithout6() = value == six ? 0 : round.TurnsWithout6() + 1;
    return value;
}

float DiceOdds::ChanceOf6WhenBlocked(const Round& round) const
{
    bool allLocked = round.board.NumLocked(round.currentPlayer) == piecesPerSide;
    return allLocked ? chanceOf6WithAllLocked : chanceOf6WithAllLockedOrFinished;
}

float DiceOdds::GetTurnsWithout6Adj(const Round& round)
{
    // The extra starts with the second turn without a six and stays at 0.15 from the fifth on.
    constexpr float extraChances[] = {0, 0, 0.06f, 0.09f, 0.12f, 0.15f};
    return extraChances[std::min(round.TurnsWithout6(), 5)];
}

bool DiceOdds::ApplyOddsOf6Both(const Round& round, Random& random) const
{
    bool four = requireFourToEndToWin;
    int locked = round.board.NumLocked(round.currentPlayer);
    // After two sixes in a row none is handed out, as a third would lose the turn. Too few locked
    // pieces also rule it out: one is enough when four must get home, otherwise two.
    if (round.sequenceOf6 > 1 || locked < (four ? 1 : 2)) return false;
    auto& experiment = isVsComputer ? (four ? sixForBothFourToWin : sixForBothOneToWin)
                                    : (four ? sixForTwoPeopleFourToWin : sixForTwoPeopleOneToWin);
    int value = experiment.In(variants.values);
    if (value < 0) return false;

    // For a value of 10 against the computer with four to bring home, this gives 0.12. With three
    // pieces locked against the other side's four, the factor 0.85 below makes it 0.102.
    float odds = 0.02f * value * (isVsComputer ? 0.6f : 0.7f) * (four ? 1 : 0.8f);
    if (locked <= 2) odds *= locked == 2 && four ? 0.8f : 0.4f;
    int othersLocked = round.board.NumLocked(PlayerMethods::Invert(round.currentPlayer));
    if (four && locked != othersLocked) odds *= locked < othersLocked ? 0.85f : 1.05f;
    return random.Value() < odds;
}

// --- a person against the computer ------------------------------------------------------------------

int DiceOdds::FavourRed(const Round& round, int value, Random& random) const
{
    if (GivesRedASix(round, random) || value == six) return six;
    int strength = goodValueOld.In(variants.values);
    // The older experiment wins if it holds a usable value. Otherwise the newer one counts less 4,
    // so its values up to 4 leave the roll alone.
    if (strength < 0 || !Enforce::LessThan(strength, goodValueOld.Count()))
        strength = goodValue.In(variants.values) - 4;
    if (strength <= 0) return value;
    auto good = GoodValues(round);
    float odds = GetOddsForAbVal(strength, GoodValueOnHard);
    // The draw does not ask whether the roll was good already, so one good value may be replaced
    // by another.
    if (good.empty() || random.Value() >= odds) return value;
    value = GetRandomElement(good, random);
    NoteGaveBetterOdds("good", odds, value);
    return value;
}

bool DiceOdds::GivesRedASix(const Round& round, Random& random) const
{
    if (round.board.AllLockedOrFinished(Player::RED) || round.sequenceOf6 > 1) return false;
    // With a piece still locked the unlocking odds alone decide. The odds for moving apply only
    // when none is locked, and need a piece that can go six squares.
    if (round.board.NumLocked(Player::RED) > 0)
        return DrawsSix(
            "6b", GetOddsForAbVal(std::max(sixToUnlock.In(variants.values), 0), SixToUnlockOnHard), random);
    float odds = GetOddsForAbVal(std::max(sixToMove.In(variants.values), 0), SixToMoveOnHard);
    return odds > 0 && !round.board.Movable(Player::RED, six).empty() && DrawsSix("6c", odds, random);
}

std::vector<int> DiceOdds::GoodValues(const Round& round) const
{
    std::vector<int> captures;
    for (int value = 1; value <= six; ++value) {
        for (Piece piece : round.board.Movable(Player::RED, value)) {
            // A value that brings a piece home is returned alone, dropping captures found before:
            // if 2 captures and 5 brings home, the result is just 5.
            if (round.board.GetSlotAfterMove(piece, value)->isFinal()) return {value};
            if (round.board.GetKilledPiece(piece, value).empty()) continue;
            captures.push_back(value);
            // One capturing piece is enough; going on could list the value twice and make it
            // likelier to be drawn.
            break;
        }
    }
    return captures;
}

float DiceOdds::GetOddsForAbVal(int abVal, AbIndexes doForHardAbIdx) const
{
    float odds = 0.02f * abVal;
    // A value of 10 stands for odds of 0.2, which Medium lowers to 0.112; Hard takes a share set
    // per experiment.
    if (difficulty == Difficulty::Medium) return odds * 0.56f;
    return difficulty == Difficulty::Hard ? odds * variants.ShareOnHard(doForHardAbIdx) : odds;
}

}  // namespace lumidor::ludo
