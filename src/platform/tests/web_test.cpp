#include "platform/store/web.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <thread>

#include "platform/base/clock.h"
#include "platform/store/system.h"

namespace lumidor {
namespace {

using Method = WebRequest::Method;

// Answers on 127.0.0.1, each request by its path.
class Server {
public:
    Server()
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        base = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] { Run(); });
    }
    ~Server()
    {
        ends_ = true;
        thread_.join();
        close(socket_);
    }
    std::string base;

private:
    void Run()
    {
        for (pollfd wait{socket_, POLLIN, 0}; !ends_;) {
            if (poll(&wait, 1, 5) <= 0) continue;
            int client = accept(socket_, nullptr, nullptr);
            std::string answer = Answer(ReadRequest(client));
            if (!answer.empty()) (void)!write(client, answer.data(), answer.size());
            if (answer.empty())
                silent_.push_back(client);
            else
                close(client);
        }
        for (int client : silent_) close(client);
    }
    static std::string ReadRequest(int client)
    {
        std::string request;
        auto isWhole = [&] {
            auto end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            if (end == request.npos) return false;
            auto body = length == request.npos ? 0 : std::stoul(request.substr(length + 16));
            return request.size() >= end + 4 + body;
        };
        for (char part[4096]; !isWhole();) {
            auto size = read(client, part, sizeof part);
            if (size <= 0) break;
            request.append(part, std::size_t(size));
        }
        return request;
    }
    std::string Answer(const std::string& request) const
    {
        auto path = request.substr(request.find(' ') + 1);
        path = path.substr(0, path.find(' '));
        auto reply = [](const std::string& head, const std::string& body) {
            return "HTTP/1.1 " + head +
                   "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
                   body;
        };
        if (path == "/silence") return {};
        if (path == "/echo") return reply("200 OK", request);
        if (path == "/moved") return reply("302 Found\r\nLocation: /echo", "");
        if (path == "/to-file") return reply("302 Found\r\nLocation: file:///etc/hostname", "");
        if (path == "/round") return reply("302 Found\r\nLocation: /round", "");
        return reply("404 Not Found", "no such page");
    }

    int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::vector<int> silent_;
    std::atomic<bool> ends_ = false;
    std::thread thread_;
};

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
