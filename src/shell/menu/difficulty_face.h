// The face that tells how hard a game will be: it smiles, grows serious, frowns, and in the end looks grim.
#pragma once
#include <array>

#include "platform/scene/component.h"

namespace lumidor {

class Line;
class Shape;

class DifficultyFace : public Component {
public:
    explicit DifficultyFace(float radius);
    void SetMood(float mood);  // 0 for Easy, 1, 2 and 3 for Extra Hard, and all in between
    Shape& Disc() const { return *disc_; }

private:
    float unit_;  // the face is drawn on a disc of 76
    Ref<Shape> disc_;
    Ref<Line> mouth_;
    std::array<Ref<Line>, 2> brows_;
};

}  // namespace lumidor
