// Opens a link in the user's browser, for a button to call.
#pragma once
#include <string>

#include "foundation/application_util.h"
#include "framework/toolbox/activation.h"

namespace lumidor {

class ApriLinkUrl : public Component {
public:
    std::string url;
    bool diversificaUrl = false;  // instead, the first of these on Android and the second elsewhere:
    std::string urlAndroid, urlIOS;

    explicit ApriLinkUrl(std::string url = {}) : url(std::move(url)) {}
    void ApriLink() const
    {
        OpenUrl(!diversificaUrl ? url : runtimePlatform == RuntimePlatform::Android ? urlAndroid : urlIOS);
    }
    static void OpenUrl(const std::string& address)
    {
        if (!address.empty()) ApplicationUtil::OpenURL(address);
    }
};

}  // namespace lumidor
