// A piece on the screen: its colour, its crown, and the ring that says that it can capture.
#pragma once
#include "games/board/draughts/board.h"
#include "platform/scene/component.h"

namespace lumidor::draughts {

class PezzoDama : public Component {
public:
    explicit PezzoDama(Piece piece);

    Piece Shown() const { return piece_; }
    void Promote();
    void MarkAsMandatory() { ShowMarker(true); }
    void RemoveMandatoryMark() { ShowMarker(false); }

private:
    void ShowMarker(bool isMarked);

    Piece piece_;
    bool isMarked_ = false;
    Ref<SceneObject> corona_;     // a second piece on top, with the crown
    Ref<SceneObject> selettore_;  // the ring
};

}  // namespace lumidor::draughts
