// A small web server for tests.
#pragma once
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <string>
#include <thread>
#include <vector>

namespace lumidor {

// Answers on 127.0.0.1, on a thread of its own.
class WebServer {
public:
    // Gets the path and the whole request; an empty answer keeps the client waiting.
    using Answer = std::function<std::string(const std::string& path, const std::string& request)>;

    // Takes the status, such as "200 OK", with further header lines if needed. The length is
    // worked out from the body.
    static std::string Reply(const std::string& head, const std::string& body = {})
    {
        return "HTTP/1.1 " + head +
               "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    explicit WebServer(Answer answer) : answer_(std::move(answer))
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        // The port is still 0 here, so the system picks a free one. It is read back for base
        // before the thread starts.
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        base = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] { Run(); });
    }
    ~WebServer()
    {
        // The loop sees the flag within one poll timeout, unless it is busy with a client. The
        // socket closes after the join because the thread uses it until then.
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
            // The path stands between the first two spaces: "GET /a HTTP/1.1" gives "/a".
            std::string request = ReadRequest(client), path = request.substr(request.find(' ') + 1);
            // Runs on the server's thread, so whatever the callback shares with the test needs
            // guarding.
            std::string answer = answer_(path.substr(0, path.find(' ')), request);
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
        // A request is whole when the blank line and as many bytes as Content-Length names have
        // come. Without that header the body counts as empty.
        auto isWhole = [&] {
            auto end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            if (end == request.npos) return false;
            auto body = length == request.npos ? 0 : std::stoul(request.substr(length + 16));
            return request.size() >= end + 4 + body;
        };
        for (char part[4096]; !isWhole();) {
            auto size = read(client, part, sizeof part);
            // When the client closes early or reading fails, what has come so far is returned.
            if (size <= 0) break;
            request.append(part, std::size_t(size));
        }
        return request;
    }
    Answer answer_;
    int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::vector<int> silent_;
    std::atomic<bool> ends_ = false;
    std::thread thread_;
};

}  // namespace lumidor
