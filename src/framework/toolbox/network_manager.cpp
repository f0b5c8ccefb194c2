/*
 * Runs at most one connection test, one download and one upload at a time, each tracked by its own
 * handle. The public methods only prepare options and callbacks for Send, which starts WaitCo as a
 * routine of the owner. WaitCo polls the request once a frame, clears the handle and then calls
 * one of the two callbacks. The handle is thus also the busy flag that Send checks.
 */
#include "framework/toolbox/network_manager.h"

#include "foundation/text/texts.h"

namespace lumidor {
namespace {

using TextAction = NetworkManager::TextAction;

Routine WaitCo(RoutineHandle* slot, WebRequest request, TextAction onSuccess, TextAction onFailure)
{
    // At least one frame passes even if the request is done at once, so Send has stored the handle
    // before it is cleared below.
    do {
        co_await NextFrame();
    } while (!request.Done());
    *slot = {};  // a callback may send the next request
    auto& answer = request.Answer();
    if (auto& callback = answer.Ok() ? onSuccess : onFailure)
        callback(answer.Ok() ? answer.body : answer.error);
}

}  // namespace

NetworkManager::~NetworkManager()
{
    // A running WaitCo points to a handle in this object, and the callbacks of a connection test
    // hold `this`, so neither may outlive it.
    for (auto& request : {test_, download_, upload_}) request.Stop();
}

void NetworkManager::Send(RoutineHandle& slot, WebRequest::Method method, const std::string& url,
                          WebRequest::Options options, TextAction onSuccess, TextAction onFailure)
{
    // A call dropped here runs neither of its callbacks.
    if (slot.IsRunning()) return;
    if (!url.empty())
        slot = scriptPadre_.StartRoutine(
            WaitCo(&slot, WebRequest(method, url, std::move(options)), onSuccess, onFailure));
    else if (onFailure)
        onFailure("No address");
}

void NetworkManager::CheckConnection(Action onSuccess, Action onFailure, int timeout, const std::string& url)
{
    auto noting = [this](bool connected, Action then) {
        return [this, connected, then = std::move(then)](const std::string&) {
            // Set before the caller's callback, which can then read the new result. An empty
            // address also ends here, with false.
            connesso = connected;
            if (then) then();
        };
    };
    Send(test_, WebRequest::Method::Get, url, {.timeout = double(timeout)}, noting(true, onSuccess),
         noting(false, onFailure));
}

void NetworkManager::ScaricaValore(const std::string& url, TextAction onSuccess, TextAction onFailure,
                                   int timeout)
{
    Send(download_, WebRequest::Method::Get, url, {.timeout = double(timeout)}, onSuccess, onFailure);
}

void NetworkManager::CaricaValore(const std::string& url, const Form& form, TextAction onSuccess,
                                  TextAction onFailure, int timeout)
{
    WebRequest::Options options{.timeout = double(timeout),
                                .headers = {"Content-Type: application/x-www-form-urlencoded"}};
    // The fields {a, 1} and {b, 2} become "a=1&b=2". Names and values are encoded before they are
    // joined, so that an & inside one doesn't split it.
    for (auto& [name, value] : form)
        options.body +=
            (options.body.empty() ? "" : "&") + PercentEncoded(name) + "=" + PercentEncoded(value);
    Send(upload_, WebRequest::Method::Post, url, std::move(options), onSuccess, onFailure);
}

void NetworkManager::CaricaValore(const std::string& url, const std::string& value, TextAction onSuccess,
                                  TextAction onFailure, int timeout)
{
    CaricaValore(url, Form{{"ValoreCaricato", value}}, onSuccess, onFailure, timeout);
}

}  // namespace lumidor
