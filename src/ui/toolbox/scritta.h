// The texts of an object as one. Kept for games to come whose scenes hand over objects instead of texts.
#pragma once
#include <string>
#include <vector>

#include "platform/draw/text.h"
#include "platform/scene/object.h"

namespace lumidor {

class Scritta {
public:
    Ref<SceneObject> sceneObject;
    std::vector<Ref<Text>> componenti;

    explicit Scritta(SceneObject& object);  // warns when it has no text
    explicit Scritta(Text& text) : sceneObject(text.object), componenti{text} {}

    void AggiornaComponenti();    // looks for the object's texts again
    std::string GetText() const;  // of the first
    void SetText(const std::string& testo);
    void SetSize(int fontSize);
    bool IsInizializzata() const;  // it has a text
    bool HasSceneObject() const { return bool(sceneObject); }
};

}  // namespace lumidor
