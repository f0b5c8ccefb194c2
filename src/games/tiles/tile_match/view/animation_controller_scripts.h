// Plays copies of effects below its object, at the moments at which an animation asks for them.
#pragma once
#include "foundation/scene_util.h"
#include "platform/scene/object.h"

namespace lumidor::tile_match {

class AnimationControllerScripts : public Component {
public:
    // Both answer the copy, or null when there is no effect.
    SceneObject* PlayTemplate(SceneObject* effect) { return lumidor::PlayTemplate(effect, object); }

    // Within a wrapper of its own, which goes a moment after the effect.
    SceneObject* PlayTemplateDetached(SceneObject* effect)
    {
        auto* copy = PlayTemplate(effect);
        if (!copy) return nullptr;
        auto& wrapper = object.Add("PlayTemplateWrapper");
        copy->SetParent(wrapper);
        wrapper.DestroyAfter(GetTemplateDuration(*copy) + 0.1f);
        return copy;
    }
};

}  // namespace lumidor::tile_match
