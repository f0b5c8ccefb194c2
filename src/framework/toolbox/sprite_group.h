// Fades all pictures, shapes and texts of an object together, each from its own colour.
#pragma once
#include <vector>

#include "platform/draw/graphic.h"

namespace lumidor {

class SpriteGroup2 : public Component {
public:
    // As they are now; done by itself before the first change.
    void SaveInitialValues();
    void ResetInitialValues();
    void SetAlpha(float alpha);  // a factor on the saved ones
    void SetColore(Tint tint);   // with its opacity, also after a fade
    void FadeOut(float seconds);

protected:
    void SaveOnce();

private:
    struct Saved {
        Ref<Graphic> graphic;
        Tint tint;
        float alpha;
    };
    std::vector<Saved> saved_;
};

// The same under Italian names.
class SpriteGroup : public SpriteGroup2 {
public:
    void SetAlfa(float alfa);  // the same for all, whatever their own alpha was
    void ImpostaValoriIniziali() { SaveInitialValues(); }
    void ReimpostaValoriIniziali() { ResetInitialValues(); }
};

}  // namespace lumidor
