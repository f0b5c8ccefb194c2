// The player's consent to ads, where the law asks for it: the form at the start, which the settings can open
// again. Consent that can't be obtained means no ads.
#pragma once
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>

#include "foundation/enum_names.h"
#include "platform/scene/routine.h"

namespace lumidor {

LUMIDOR_ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained);

// The platform's consent service. This base is the stand-in for places where nobody needs to be asked.
class ConsentSdk {
public:
    using Done = std::function<void(const std::string& error)>;  // on the main thread; empty on success

    virtual ~ConsentSdk() = default;
    virtual ConsentStatus Status() const { return ConsentStatus::NotRequired; }
    virtual bool CanRequestAds() const { return true; }
    virtual void Update(Done done) { done({}); }
    virtual void LoadAndShowFormIfRequired(Done done) { done({}); }
    virtual void ShowPrivacyOptionsForm(Done done) { done("There are no privacy options"); }
    virtual bool IsFormShowing() const { return false; }
};

class ConsentManager {
public:
    static constexpr double timeout = 10;  // seconds for each answer; time spent on the form doesn't count
    static ConsentManager& instance();

    std::unique_ptr<ConsentSdk> sdk = std::make_unique<ConsentSdk>();

    bool consentNotRequired() const;
    bool privacyOptionsConfigureable() const;
    bool consentApplies() const { return privacyOptionsConfigureable(); }
    bool canRequestAds() const;

    // Once at the start. `noteTime` gets the key of each step that has ended.
    Routine ShowOnStartCo(std::function<void(const char* key)> noteTime);
    void ChangePrivacyOptions();

private:
    ConsentStatus Status() const;
    Routine AskCo(void (ConsentSdk::*request)(ConsentSdk::Done));

    bool failed_ = false;  // a request of the start ended with an error, or not at all
};

// The answers to a consent form, stored as version 2 of the Transparency and Consent Framework has it.
class IABTCFUtil {
public:
    enum PurposeConsent {
        STORE_OR_ACCESS_INFORMATION_ON_DEVICE = 1,
        SELECT_BASIC_ADS,
        CREATE_PERSONALIZED_ADS_PROFILE,
        SELECT_PERSONALIZED_ADS,
        CREATE_PERSONALIZED_CONTENT_PROFILE,
        SELECT_PERSONALIZED_CONTENT,
        MEASURE_AD_PERFORMANCE,
        MEASURE_CONTENT_PERFORMANCE,
        APPLY_MARKET_RESEARCH_TO_GENERATE_AUDIENCE_INSIGHTS,
        DEVELOP_AND_IMPROVE_PRODUCTS,
        USE_LIMITED_DATA_TO_IMPROVE_CONTENT,
    };
    static constexpr const char* purposeConsentsKey =
        "IABTCF_PurposeConsents";  // '1' or '0' for each purpose

    static bool hasConsentsOrNotSet(std::initializer_list<PurposeConsent> purposes);
};

// The system's permission to track across apps. This platform grants it without asking.
class TrackingPrivacy {
public:
    static TrackingPrivacy& instance();

    bool trackingAuthorized = false;
    Routine RequestTrackingAuthorizationCo();  // throws when it runs a second time

private:
    bool trackingAuthorizationRequestedInThisSession_ = false;
};

}  // namespace lumidor
