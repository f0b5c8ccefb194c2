// A choice that unfolds into a list. The look is built by `build`, called for each entry and for the face.
//
// The list hangs in the canvas, over everything there, and a tap beside it closes it. It opens upwards where
// there is no room below.
#pragma once
#include <string>
#include <vector>

#include "platform/base/event.h"
#include "platform/input/pointer.h"
#include "platform/scene/object.h"

namespace lumidor {

class DropDown : public Component, public PressHandler {
public:
    struct Option {
        std::string text, picture;
    };
    std::vector<Option> options;
    std::function<void(SceneObject& row, const Option&, bool chosen)> build;
    std::function<void(SceneObject& panel)> buildPanel;  // what the rows lie on
    float rowHeight = 120;
    float listWidth = 0;  // where the rows need more room than the face
    Event<int> onChosen;

    int Value() const { return value_; }
    void Set(int value, bool tells = true);
    void Refresh();  // shows the chosen option anew, e.g. after a change of language
    bool IsOpen() const;
    void Open();
    void Close();
    void OnStart() override;
    const char* Kind() const override { return "choice"; }
    void OnPointerClick(const PointerEvent&) override;
    void OnDeactivated() override { Close(); }

private:
    void Choose(int value);
    int value_ = 0;
    Ref<SceneObject> list_, face_;
};

}  // namespace lumidor
