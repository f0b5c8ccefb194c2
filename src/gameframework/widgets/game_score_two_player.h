// Who plays a game for two, with their pieces and points: "You [3 : 2] Bot" in the top bar, or between two
// people at one phone.
#pragma once
#include <array>
#include <optional>

#include "foundation/difficulty.h"
#include "gameframework/player.h"
#include "platform/scene/component.h"

namespace lumidor {

struct GameInfo;
class Image;
class LocalizedRichText;
class Text;

class GameScoreTwoPlayer : public Component {
public:
    virtual void ShowScore(bool show, Difficulty difficulty) = 0;
    virtual void Setup(const GameInfo& gameInfo, Difficulty difficulty);
    void SetScoreYou(double score);
    void SetScoreBot(double score);
    void SetScore(double score, Player player);
    void SetPiece(Player player, std::string picture);  // where the sides change their pieces between games
    void SetName(Player player, const char* name);
    void MarkTurn(Player player);  // with a line under the name

    // Lifts it above a result, and back. Its place on the screen stays.
    void TemporarilyGiveNewParent(SceneObject& parent, Tint background);
    void ResetParent();

protected:
    void BuildScore(SceneObject& score, const char* you, const char* other);

private:
    struct Side {
        Ref<LocalizedRichText> name;
        Ref<Text> score;
        Ref<Image> piece;
        Ref<SceneObject> turn, ring;
    };
    void Arrange();
    void PlacePiece(Side& side, float x);
    void SetBackground(std::optional<Tint> background);

    Side you_, other_;
    Ref<SceneObject> pill_, colon_, origParent_;
    int origSiblingIndex_ = 0;
    bool hasScore_ = true, hasPieces_ = false, piecesBesideNames_ = false;
};

// Against the computer. Built below its object, which fills the bar.
class GameScorePvE : public GameScoreTwoPlayer {
public:
    GameScorePvE();
    void ShowScore(bool show, Difficulty difficulty) override;
    void Setup(const GameInfo& gameInfo, Difficulty difficulty) override;

private:
    Ref<LocalizedRichText> difficultyText_;
};

// Between two people. Built below its object, which fills the screen: score and exit stand where the game
// wants them.
class GameScorePvP : public GameScoreTwoPlayer {
public:
    Ref<SceneObject> exitObj;  // the place of the exit button

    GameScorePvP();
    void ShowScore(bool show, Difficulty difficulty) override;
    void Setup(const GameInfo& gameInfo, Difficulty difficulty) override;

private:
    Ref<SceneObject> scoreObj_;
    std::array<Ref<SceneObject>, 3> scoreAnchors_, exitAnchors_;  // by LayoutPosition
};

}  // namespace lumidor
