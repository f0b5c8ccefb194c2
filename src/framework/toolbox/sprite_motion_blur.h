// Motion blur for its object's Image: faint copies along the way it went since the last sample.
#pragma once
#include <optional>
#include <vector>

#include "platform/base/color.h"
#include "platform/scene/object.h"

namespace lumidor {

class Image;

class SpriteMotionBlur : public Component {
public:
    int numeroSamples = 5;                                  // copies
    float frequenzaSampling = 0.025f;                       // real seconds between two samples
    bool posizione = true, scala = true, rotazione = true;  // what the copies follow
    bool disegnaSopra = true;                               // above the image, or below it

    // Given to all copies at the next sample, so that the trail can jump with its object.
    void ImpostaPosizioneSamples(Vec3 position) { pendingPosition_ = position; }
    void ImpostaScalaSamples(Vec3 scale) { pendingScale_ = scale; }
    void ImpostaRotazioneSamples(Vec3 angles) { pendingAngles_ = angles; }
    void DisattivaSamples();
    void DistruggiSamples();

    void OnStart() override;
    void OnFrame() override;
    void OnActivated() override;
    void OnDeactivated() override;
    void OnTeardown() override { DistruggiSamples(); }

private:
    struct Pose {
        Vec3 position, scale, angles;
        friend bool operator==(const Pose&, const Pose&) = default;
    };
    Pose Followed() const;
    void ApplyOrderAndAlphas();
    void FollowColor();
    void Sample();

    Ref<Image> image_;
    Ref<SceneObject> container_;  // beside the object, so that the copies don't move with it
    std::vector<Ref<Image>> copies_;
    Pose previous_;
    Tint tint_;
    float alpha_ = 1;
    bool wasAbove_ = true;
    float timer_ = 0;
    std::optional<Vec3> pendingPosition_, pendingScale_, pendingAngles_;
};

}  // namespace lumidor
