/*
 * Runs each web request through libcurl on a thread that belongs to a Job. The thread sets up one
 * easy handle, drives it in a multi handle until it has finished or is dropped, and then fills in
 * the answer. `done` is set after the answer is complete and is checked before the answer is read,
 * which is why no lock is needed. When the last owner lets go of the Job, its destructor stops the
 * transfer and joins the thread.
 */
#include "platform/os/web.h"

#include <atomic>
#include <thread>

#include "platform/base/report.h"
#include "platform/os/curl_library.h"

namespace lumidor {
namespace {

constexpr std::size_t largestBody = 64 << 20;

using Easy = std::unique_ptr<CURL, void (*)(CURL*)>;
using List = std::unique_ptr<curl_slist, void (*)(curl_slist*)>;

// curl passes the element size, which is always 1, and then the count. Any return value other than
// that count ends the transfer with a write error.
std::size_t Receive(char* data, std::size_t, std::size_t size, void* body)
{
    auto& text = *static_cast<std::string*>(body);
    if (text.size() + size > largestBody) return 0;  // curl then gives up
    text.append(data, size);
    return size;
}

}  // namespace

struct WebRequest::Job {
    Job(Method method, std::string address, Options options)
        : method(method), address(std::move(address)), options(std::move(options))
    {
        // Created before the thread starts, so both the thread and the destructor can rely on it.
        transfers = curl.multi_init();
        thread = std::thread([this] {
            Run();
            done = true;
        });
    }
    ~Job()
    {
        // The flag is set before the wake-up, so the loop finds it when the poll returns. The
        // multi handle is cleaned up after the join, because Run uses it up to its end.
        dropped = true;
        curl.multi_wakeup(transfers);
        thread.join();
        curl.multi_cleanup(transfers);
    }

    void Run()
    {
        Easy easy(curl.easy_init(), curl.easy_cleanup);
        List headers(nullptr, curl.slist_free_all);
        // Appending returns the head of the list, usually the one already held. It is released
        // first, since a plain reset would free the list it is about to keep. curl doesn't copy
        // the list, so it has to outlive the transfer.
        for (auto& header : options.headers) {
            auto* longer = curl.slist_append(headers.get(), header.c_str());
            headers.release();
            headers.reset(longer);
        }
        SetUp(easy.get(), headers.get());

        curl.multi_add_handle(transfers, easy.get());
        int running = 1;
        while (running && !dropped) {
            curl.multi_perform(transfers, &running);
            // Sleeps until there is network activity or a wake-up, for one second at most.
            if (running) curl.multi_poll(transfers, nullptr, 0, 1000, nullptr);
        }
        // Stands when the loop was left by a drop, as there is no message then.
        CURLcode result = CURLE_ABORTED_BY_CALLBACK;
        int left = 0;
        while (auto* message = curl.multi_info_read(transfers, &left)) result = message->data.result;
        TakeAnswer(easy.get(), result);
        curl.multi_remove_handle(transfers, easy.get());
    }

    void SetUp(CURL* easy, curl_slist* headers)
    {
        // An https request is never redirected to http.
        const char* redirects = address.starts_with("https:") ? "https" : "http,https";
        auto milliseconds = long(options.timeout * 1000);
        curl.easy_setopt(easy, CURLOPT_URL, address.c_str());
        curl.easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl.easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, redirects);
        curl.easy_setopt(easy, CURLOPT_FOLLOWLOCATION, options.followRedirects ? 1L : 0L);
        curl.easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        // For curl 0 means no limit at all, so a timeout of 0.0004 seconds, cut to 0 milliseconds,
        // is raised to 1.
        curl.easy_setopt(easy, CURLOPT_TIMEOUT_MS, std::max(milliseconds, 1L));
        curl.easy_setopt(easy, CURLOPT_QUICK_EXIT,
                         1L);  // a slow name look-up doesn't hold up a dropped request
        curl.easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl.easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
        curl.easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
        curl.easy_setopt(easy, CURLOPT_ERRORBUFFER, trouble);
        curl.easy_setopt(easy, CURLOPT_WRITEFUNCTION, Receive);
        curl.easy_setopt(easy, CURLOPT_WRITEDATA, &answer.body);
        if (method == Method::Head) curl.easy_setopt(easy, CURLOPT_NOBODY, 1L);
        if (method == Method::Put || method == Method::Post) {
            // The body isn't copied by curl, but read from `options`, which lives as long as the
            // Job. The explicit size lets it contain zero bytes.
            curl.easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(options.body.size()));
            curl.easy_setopt(easy, CURLOPT_POSTFIELDS, options.body.data());
        }
        // The fields above make it a POST; this replaces the word in the request line.
        if (method == Method::Put) curl.easy_setopt(easy, CURLOPT_CUSTOMREQUEST, "PUT");
    }

    // Without a response the status stays 0. With a status of 400 or more the received body is
    // kept beside the error.
    void TakeAnswer(CURL* easy, CURLcode result)
    {
        long status = 0;
        curl.easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
        if (result != CURLE_OK)
            answer.error = *trouble ? trouble : curl.easy_strerror(result);
        else if (status >= 400)
            answer.error = "HTTP status " + std::to_string(status);
    }

    const CurlLibrary& curl = CurlLibrary::Get();
    const Method method;
    const std::string address;
    const Options options;
    CURLM* transfers = nullptr;
    char trouble[CURL_ERROR_SIZE] = "";
    WebAnswer answer;  // the thread's until `done`
    std::atomic<bool> done = false, dropped = false;
    std::thread thread;
};

WebRequest::WebRequest(Method method, std::string address, Options options)
{
    // Without the library it is done at once, with an error.
    Guarded("web request",
            [&] { job_ = std::make_shared<Job>(method, std::move(address), std::move(options)); });
}

bool WebRequest::Done() const
{
    return !job_ || job_->done;
}

bool WebRequest::WaitUntil(std::chrono::steady_clock::time_point end) const
{
    // Polls, so it may return about 2 ms late.
    while (!Done() && std::chrono::steady_clock::now() < end)
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    return Done();
}

const WebAnswer& WebRequest::Answer() const
{
    static const WebAnswer nothing{0, "", "nothing was asked"}, early{0, "", "no answer yet"};
    if (!job_) return nothing;
    return job_->done ? job_->answer : early;
}

}  // namespace lumidor
