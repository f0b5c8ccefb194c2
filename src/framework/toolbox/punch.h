// A scale punch on the component's object: on request, at its start, or whenever it is switched on.
#pragma once
#include "framework/tween/tween.h"

namespace lumidor {

class Punch : public Component {
public:
    bool onStart = false, onEnable = false;
    float scalaDaRaggiungere = 1.2f;
    float tempo = 0.2f;
    Ease curvaAnimazione = Curve({{0, 0, 0, 4}, {1, 0, -4, 0}});

    // A punch under way starts again from the resting scale.
    void Play()
    {
        tween_.Cancel();
        tween_ = VespinTween::Punch(object, scalaDaRaggiungere, RestingScale(), tempo, curvaAnimazione);
    }
    void OnStart() override
    {
        RestingScale();
        if (onStart) Play();
    }
    void OnActivated() override
    {
        if (onEnable) Play();
    }

private:
    float RestingScale()
    {
        if (!restingScale_) restingScale_ = object.Scale().z;
        return *restingScale_;
    }

    std::optional<float> restingScale_;
    Tween tween_;
};

}  // namespace lumidor
