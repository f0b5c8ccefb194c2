// The tiles, which light up and sound, and report presses by finger or number key.
#pragma once
#include <functional>
#include <vector>

#include "games/arcade/tone_sequence/voice.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::tone_sequence {

constexpr float playbackSpeedMul = 0.85f;  // scales the tile animations and the playback gaps

class TileView : public Component, public EndsWithRound {
public:
    explicit TileView(int number);

    void ShowKey();  // the one that presses it
    void Animate(float speedMul, bool doSound);
    void OnRoundEnd() override;

private:
    Routine AnimateCo(float mul);
    void SetLit(bool lit);

    int number_;
    Voice& voice_;
    Shape& face_;
    SceneObject& glow_;
    Ref<Text> key_;
    RoutineHandle animation_;
};

class BoardView : public Component {
public:
    std::function<void(int tile)> onPress, onRelease;  // the tutorial's board has neither

    void LayOut(int numTiles, bool showKeys);  // in two columns that fill the object
    Vec2 PlaceOf(int tile) const { return object.ToLocal(tiles_[tile]->object.Position()).xy(); }
    void AnimateTile(int tileN, float speedMul, bool doSound) { tiles_[tileN]->Animate(speedMul, doSound); }
    void FlashTiles();
    bool HoldsClicked() const { return clicked_.has_value(); }
    void OnFrame() override;

private:
    void AddButton(SceneObject& tile, int number);
    void Press(int tile);
    void Release(int tile);
    void ReleaseClicked();

    std::vector<Ref<TileView>> tiles_;
    std::vector<int> heldByKey_;
    std::optional<int> clicked_;  // by the mouse, which can't hold a tile and press another
    double clickedAt_ = 0;
};

}  // namespace lumidor::tone_sequence
