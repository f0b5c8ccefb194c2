// Values holds and boxes for one turn of the computer.
//
// A choice walks the candidates from the best one down, and takes each with the probability `bestChoiceProb`.
// Rolls are numbered from 0.
#pragma once
#include "games/party/five_dice/game_state.h"

namespace lumidor::five_dice {

class YazyBotLogic {
public:
    template<class Choice>
    struct Valued {
        Choice choice;
        float value;
    };

    YazyBotLogic(const Column& column, Random& random);  // the column needs an open box

    Valued<Holds> GetSelection(const Dice& dice, int rollNumber, float bestChoiceProb);
    Valued<Score> GetBestScoreFast(const Dice& dice, float bestChoiceProb);
    Valued<Score> GetBestScoreFast(const Dice& dice);  // always the best, and remembered
    // The points, corrected by what the box is good for later.
    float Heuristic(Score box, const Dice& dice) const;

private:
    float GetAverageScore(const Dice& dice, Holds selection, int rollNumber);
    float GetSelectionWithAvgScore(const Dice& dice, int rollNumber, Holds prevSelection);

    std::vector<Score> availableScores_;
    int lhsPointsTillBonus_;
    Random& random_;
    std::vector<std::optional<Valued<Score>>> scoreMap_;  // the best box, by how often each face shows
};

}  // namespace lumidor::five_dice
