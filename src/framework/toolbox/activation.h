// Components that decide when an object is there: on request, after a delay, or by operating system.
#pragma once
#include "framework/tween/tween.h"
#include "platform/input/pointer.h"

namespace lumidor {

// Builds an object at the world's origin on request, and destroys it again.
class IstanziaRisorsa : public Component {
public:
    SceneObject::Builder resource;  // nothing is made without one
    Ref<SceneObject> oggettoIstanziato;

    explicit IstanziaRisorsa(SceneObject::Builder resource = {}) : resource(std::move(resource)) {}
    void Istanzia()
    {
        if (resource) oggettoIstanziato = object.Root().Build("CrossPromotion", resource);
    }
    void Distruggi()
    {
        if (oggettoIstanziato) oggettoIstanziato->Destroy();
    }
};

// Hides an effect at its start, and shows it so many seconds of game time later.
class DelayedEffect : public Component {
public:
    Ref<SceneObject> effectTemplate;
    float delay;

    explicit DelayedEffect(SceneObject& effect, float delay = 0.5f) : effectTemplate(effect), delay(delay) {}
    void ActivateEffect()
    {
        if (effectTemplate) effectTemplate->SetActive(true);
    }
    void OnStart() override
    {
        if (effectTemplate) effectTemplate->SetActive(false);
        // Not a routine: the effect may be this very object.
        VespinTween::DelayedCall(
            *this, [this] { ActivateEffect(); }, delay);
    }
};

enum class RuntimePlatform { None, Desktop, Android, IOS };
inline constexpr RuntimePlatform runtimePlatform = RuntimePlatform::Desktop;

// At its start: keeps its object on only on this platform.
class AttivaSePlatform : public Component {
public:
    RuntimePlatform attivaSe;

    explicit AttivaSePlatform(RuntimePlatform platform = RuntimePlatform::None) : attivaSe(platform) {}
    void OnStart() override { object.SetActive(runtimePlatform == attivaSe); }
};

// At its start: switches its object off on this platform.
class DisattivaSePlatform : public Component {
public:
    RuntimePlatform disattivaSe;

    explicit DisattivaSePlatform(RuntimePlatform platform = RuntimePlatform::IOS) : disattivaSe(platform) {}
    void OnStart() override { object.SetActive(runtimePlatform != disattivaSe); }
};

// An invisible touch area.
using NonDrawingImage = TouchBlocker;

}  // namespace lumidor
