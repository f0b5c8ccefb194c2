// Application services: the connectivity check, the country look-up, the app's version,
// and opening links.
#pragma once
#include <functional>
#include <string>

namespace lumidor {

class ApplicationUtil {
public:
    // --- services on the web; nothing is asked of them while their addresses are empty ------------------
    // Answers a HEAD request with the status 200 where there is a connection. Remote settings fill it.
    static inline std::function<std::string()> pingUrl;
    // Answers a GET request with a text that begins with the two letters of the caller's country.
    static inline std::string countryUrl;

    // From any thread; answers on the main thread. Callers that ask together share one request, and requests
    // are at least ten seconds apart.
    static void CheckInternetConnection(std::function<void(bool)> callback);
    // The code is looked up once in a run. It is empty when that failed, after ten seconds at the latest.
    static void DetectCountryCode(std::function<void(const std::string&)> callback);

    // --- what is running ----------------------------------------------------------------------------
    static constexpr const char* version = "1.0.0";
    static int buildNumber();  // 0 when the build left none
    static std::string versionWithBuildNumber();
    static int GetAndroidSDKVersion() { return -1; }  // not on Android
    static bool IsAndroidAirplaneModeOn() { return false; }
    static void SafeQuit();  // sends the app to the background: the window is minimised

    // --- links ----------------------------------------------------------------------------------------
    // Web pages and mail.
    static void OpenURL(const std::string& url);
    // This app's page in the store. Nothing happens while `storePage` is empty.
    static void RequestStoreReview();
    static inline std::string storePage;
};

}  // namespace lumidor
