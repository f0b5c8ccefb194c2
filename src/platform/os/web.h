// Requests to the web, http and https only. Redirects to other schemes are refused.
//
// A request runs on a thread of its own and its answer is handed over on the main thread: poll `Done()`
// once a frame, or wait for it in a routine. Dropping the request cancels it.
#pragma once
#include <chrono>
#include <memory>
#include <string>
#include <vector>

namespace lumidor {

struct WebAnswer {
    int status = 0;  // 0 when there was no answer
    std::string body;
    std::string error;  // empty on success; a status of 400 and above is an error too
    bool Ok() const { return error.empty(); }
};

class WebRequest {
public:
    enum class Method { Get, Head, Put, Post };
    struct Options {
        double timeout = 10;  // seconds
        bool followRedirects = true;
        std::vector<std::string> headers;  // "Name: value"
        std::string body;                  // for Put and Post
    };

    WebRequest() = default;  // nothing asked: done at once with an error
    WebRequest(Method method, std::string address, Options options);
    WebRequest(Method method, std::string address) : WebRequest(method, std::move(address), Options()) {}

    bool Done() const;
    // Only for the end of the app, when no frame comes any more. Whether it is done by then.
    bool WaitUntil(std::chrono::steady_clock::time_point end) const;
    const WebAnswer& Answer() const;  // valid once done

private:
    struct Job;
    std::shared_ptr<Job> job_;
};

}  // namespace lumidor
