#include "platform/os/web.h"

#include <curl/curl.h>

#include <atomic>
#include <thread>

namespace lumidor {
namespace {

constexpr std::size_t largestBody = 64 << 20;

using Easy = std::unique_ptr<CURL, void (*)(CURL*)>;
using List = std::unique_ptr<curl_slist, void (*)(curl_slist*)>;

void PrepareCurl()
{
    static const bool once = curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
    (void)once;
}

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
        PrepareCurl();
        transfers = curl_multi_init();
        thread = std::thread([this] {
            Run();
            done = true;
        });
    }
    ~Job()
    {
        dropped = true;
        curl_multi_wakeup(transfers);
        thread.join();
        curl_multi_cleanup(transfers);
    }

    void Run()
    {
        Easy easy(curl_easy_init(), curl_easy_cleanup);
        List headers(nullptr, curl_slist_free_all);
        for (auto& header : options.headers) {
            auto* longer = curl_slist_append(headers.get(), header.c_str());
            headers.release();
            headers.reset(longer);
        }
        SetUp(easy.get(), headers.get());

        curl_multi_add_handle(transfers, easy.get());
        int running = 1;
        while (running && !dropped) {
            curl_multi_perform(transfers, &running);
            if (running) curl_multi_poll(transfers, nullptr, 0, 1000, nullptr);
        }
        CURLcode result = CURLE_ABORTED_BY_CALLBACK;
        int left = 0;
        while (auto* message = curl_multi_info_read(transfers, &left)) result = message->data.result;
        TakeAnswer(easy.get(), result);
        curl_multi_remove_handle(transfers, easy.get());
    }

    void SetUp(CURL* easy, curl_slist* headers)
    {
        // An https request is never redirected to http.
        const char* redirects = address.starts_with("https:") ? "https" : "http,https";
        auto milliseconds = long(options.timeout * 1000);
        curl_easy_setopt(easy, CURLOPT_URL, address.c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, redirects);
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, options.followRedirects ? 1L : 0L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, std::max(milliseconds, 1L));
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT,
                         1L);  // a slow name look-up doesn't hold up a dropped request
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, trouble);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, Receive);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &answer.body);
        if (method == Method::Head) curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
        if (method == Method::Put || method == Method::Post) {
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(options.body.size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, options.body.data());
        }
        if (method == Method::Put) curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, "PUT");
    }

    void TakeAnswer(CURL* easy, CURLcode result)
    {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
        if (result != CURLE_OK)
            answer.error = *trouble ? trouble : curl_easy_strerror(result);
        else if (status >= 400)
            answer.error = "HTTP status " + std::to_string(status);
    }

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
    : job_(std::make_shared<Job>(method, std::move(address), std::move(options)))
{}

bool WebRequest::Done() const
{
    return !job_ || job_->done;
}

const WebAnswer& WebRequest::Answer() const
{
    static const WebAnswer nothing{0, "", "nothing was asked"}, early{0, "", "no answer yet"};
    if (!job_) return nothing;
    return job_->done ? job_->answer : early;
}

}  // namespace lumidor
