// A consent service of our own: it asks everybody once, on a plain form above all else.
#pragma once
#include "platform/base/ref.h"
#include "services/consent/consent_manager.h"

namespace lumidor {

class SceneObject;

class PlainConsent : public ConsentSdk {
public:
    ConsentStatus Status() const override;
    bool CanRequestAds() const override;
    void LoadAndShowFormIfRequired(Done done) override;
    void ShowPrivacyOptionsForm(Done done) override;
    bool IsFormShowing() const override { return bool(form_); }

private:
    Ref<SceneObject> form_;
};

}  // namespace lumidor
