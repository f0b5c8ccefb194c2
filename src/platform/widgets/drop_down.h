// A choice that unfolds into a list. The look is built by `option`, called for each entry and for the face.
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
    float rowHeight = 120;
    Event<int> onChosen;

    int Value() const { return value_; }
    void Set(int value, bool tells = true);
    void Refresh();  // shows the chosen option anew, e.g. after a change of language
    bool IsOpen() const;
    void Close();
    void OnStart() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    int value_ = 0;
    Ref<SceneObject> list_, face_;
};

}  // namespace lumidor
