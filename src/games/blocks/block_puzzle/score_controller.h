// A panel with the record that is to be beaten next; its card flips whenever one falls.
//
// It stays hidden until `Initialize`. The game's scene leaves it so, since the top bar tells the same.
#pragma once
#include "foundation/difficulty.h"
#include "games/blocks/block_puzzle/records.h"
#include "platform/scene/component.h"

namespace lumidor {
class Group;
class LocalizedRichText;
class Particles;
class Shape;
class TemporalHighscores;
}  // namespace lumidor

namespace lumidor::block_puzzle {

class ScoreController : public Component {
public:
    ScoreController();

    void Initialize(const std::string& gameId, Difficulty difficulty);
    void AddScore(int streak, int destroyedBlocks, int placedBlocks);
    std::optional<ScoreType> HasNewRecord() const { return records_.HasNewRecord(); }

private:
    struct Card {
        Ref<SceneObject> face;
        Ref<LocalizedRichText> titleText, scoreText;
    };
    Card AddCard();
    Card& CurrentCard() { return cards_[scoreIndex_]; }

    Routine OpenCo(Difficulty difficulty);
    void AnimateScore(int scoreBefore, int recordBefore);
    void SaveScore();
    void ChangeHighscore();
    void SwapCards();

    Records records_;
    TemporalHighscores* temporalHighscores_ = nullptr;
    Ref<Group> group_;
    Ref<Shape> backgroundImage_;
    Ref<Particles> scoreParticle_;
    std::array<Card, 2> cards_;
    int scoreIndex_ = 1;
    bool blocked_ = false;  // it is still opening
};

}  // namespace lumidor::block_puzzle
