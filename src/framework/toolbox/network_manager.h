// Small web requests with callbacks: a connection test, a text download and a form upload.
//
// Each runs as a routine of the owner and ends silently with it. While one of a kind runs, another of that
// kind is dropped. With an empty address nothing is sent, and the request fails at once.
#pragma once
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "platform/os/web.h"
#include "platform/scene/component.h"

namespace lumidor {

class NetworkManager {
public:
    using Action = std::function<void()>;
    using TextAction = std::function<void(const std::string&)>;  // gets the response, or the error
    using Form = std::vector<std::pair<std::string, std::string>>;

    // Scheme and host of the framework's own endpoints; none are set up.
    static inline std::string host;
    static std::string AddressOf(const std::string& path) { return host.empty() ? "" : host + path; }
    static std::string ConnectionTestAddress() { return AddressOf("/Games/ConnectionTest.txt"); }

    bool connesso = false;  // the result of the last connection test

    explicit NetworkManager(Component& scriptPadre) : scriptPadre_(scriptPadre) {}
    NetworkManager(const NetworkManager&) = delete;
    ~NetworkManager();

    void CheckConnection(Action onSuccess = {}, Action onFailure = {}, int timeout = 20,
                         const std::string& url = ConnectionTestAddress());
    void ScaricaValore(const std::string& url, TextAction onSuccess = {}, TextAction onFailure = {},
                       int timeout = 20);
    void CaricaValore(const std::string& url, const Form& form, TextAction onSuccess = {},
                      TextAction onFailure = {}, int timeout = 20);
    // As the form's only field, "ValoreCaricato".
    void CaricaValore(const std::string& url, const std::string& value, TextAction onSuccess = {},
                      TextAction onFailure = {}, int timeout = 20);

    bool isCheckingConnection() const { return test_.IsRunning(); }
    bool isScaricandoValore() const { return download_.IsRunning(); }
    bool isCaricandoValore() const { return upload_.IsRunning(); }

private:
    void Send(RoutineHandle& slot, WebRequest::Method method, const std::string& url,
              WebRequest::Options options, TextAction onSuccess, TextAction onFailure);

    Component& scriptPadre_;
    RoutineHandle test_, download_, upload_;
};

}  // namespace lumidor
