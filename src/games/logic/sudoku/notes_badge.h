// On the corner of the notes button: whether digits make notes now.
#pragma once
#include "platform/scene/component.h"

namespace lumidor {
class LocalizedRichText;
class Shape;
}  // namespace lumidor

namespace lumidor::sudoku {

class NotesBadge : public Component {
public:
    static NotesBadge& AddTo(SceneObject& button);
    NotesBadge();
    void Show(bool active);

private:
    Shape& face_;
    LocalizedRichText& text_;
};

}  // namespace lumidor::sudoku
