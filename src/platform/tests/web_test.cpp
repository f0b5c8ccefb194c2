/*
 * Tries web requests against a small local server, then the calls that open addresses and report
 * memory. The server picks its reply by path: an echo of the request, a redirect, a 404 or nothing
 * at all. Two of the web tests start requests, poll them through Wait and compare status and body;
 * a third drops one that is still pending.
 */
#include "platform/os/web.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "platform/base/clock.h"
#include "platform/os/system.h"
#include "web_server.h"

namespace lumidor {
namespace {

using Method = WebRequest::Method;

struct Server : WebServer {
    Server() : WebServer(AnswerTo) {}
    static std::string AnswerTo(const std::string& path, const std::string& request)
    {
        if (path == "/silence") return {};
        // The body is the request as it arrived, so a test can read its method, headers and
        // content from the answer.
        if (path == "/echo") return Reply("200 OK", request);
        if (path == "/moved") return Reply("302 Found\r\nLocation: /echo");
        if (path == "/to-file") return Reply("302 Found\r\nLocation: file:///etc/hostname");
        if (path == "/round") return Reply("302 Found\r\nLocation: /round");
        return Reply("404 Not Found", "no such page");
    }
};

// Polls up to 2000 times with 5 ms between, so it gives up after about ten seconds and returns the
// answer as it stands. The reference leads into the request, which must outlive it.
const WebAnswer& Wait(const WebRequest& request)
{
    for (int i = 0; i < 2000 && !request.Done(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return request.Answer();
}

TEST(Web, AsksAndAnswers)
{
    Server server;
    WebRequest get(Method::Get, server.base + "/moved", {.headers = {"X-Game: Sudoku"}});
    EXPECT_TRUE(Wait(get).Ok()) << get.Answer().error;
    EXPECT_EQ(get.Answer().status, 200);
    EXPECT_TRUE(get.Answer().body.starts_with("GET /echo "));
    EXPECT_NE(get.Answer().body.find("X-Game: Sudoku\r\n"), std::string::npos);

    for (auto [method, name] : {std::pair{Method::Post, "POST"}, {Method::Put, "PUT"}}) {
        WebRequest send(method, server.base + "/echo", {.body = "level=3"});
        EXPECT_TRUE(Wait(send).body.starts_with(name));
        EXPECT_TRUE(send.Answer().body.ends_with("\r\n\r\nlevel=3"));
    }
    WebRequest head(Method::Head, server.base + "/echo");
    EXPECT_EQ(Wait(head).status, 200);
    EXPECT_EQ(head.Answer().body, "");
    EXPECT_FALSE(WebRequest().Answer().Ok());
    EXPECT_TRUE(WebRequest().Done());
}

TEST(Web, TellsWhatWentWrong)
{
    Server server;
    // Status 0 stands for no HTTP answer. A redirect that can't be followed to an end, to a file
    // or round in a circle, keeps its own 302, and only the 404 may carry a body.
    for (auto [address, status] : {
             std::pair{server.base + "/nothing", 404},
             {server.base + "/to-file", 302},
             {server.base + "/round", 302},
             {server.base + "/silence", 0},
             {"http://127.0.0.1:1/", 0},
             {"file:///etc/hostname", 0},
             {"ftp://127.0.0.1/", 0},
             {"", 0},
         }) {
        WebRequest request(Method::Get, address, {.timeout = 0.2});
        EXPECT_FALSE(Wait(request).Ok()) << address;
        EXPECT_TRUE(request.Done());
        EXPECT_EQ(request.Answer().status, status) << address;
        if (status != 404) {
            EXPECT_EQ(request.Answer().body, "") << address;
        }
    }
}

TEST(Web, DroppingARequestEndsItAtOnce)
{
    Server server;
    auto start = std::chrono::steady_clock::now();
    {
        WebRequest request(Method::Get, server.base + "/silence");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        EXPECT_FALSE(request.Done());
    }
    // This includes the 20 ms of sleep, so the destructor can't wait long for the silent server.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(500));
}

TEST(System, OpensOnlyWebAndMailAddresses)
{
    Clock::SetByHand();
    for (const char* good :
         {"https://example.com/a?b=c", "HTTP://example.com", "mailto:somebody@example.com"}) {
        EXPECT_TRUE(OpenAddress(good));
        EXPECT_EQ(LastOpenedAddress(), good);
    }
    for (const char* bad : {"", "file:///etc/passwd", "/bin/sh", "--help", "javascript:alert(1)",
                            "https://a b", "https://a\n--version", "example.com"}) {
        // A refused address must leave the last opened one alone, which is the mailto address that
        // ended the loop above.
        EXPECT_FALSE(OpenAddress(bad)) << bad;
        EXPECT_EQ(LastOpenedAddress(), "mailto:somebody@example.com");
    }
    Clock::FollowMachine();
    EXPECT_GT(System().memoryMegabytes, 100);
    EXPECT_GT(FreeMemoryMegabytes(), 0);
    EXPECT_LE(FreeMemoryMegabytes(), System().memoryMegabytes);
}

}  // namespace
}  // namespace lumidor
