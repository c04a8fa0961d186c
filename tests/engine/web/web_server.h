#pragma once

#include <openssl/ssl.h>

#include <atomic>
#include <memory>
#include <string>
#include <thread>
#include <vector>

namespace engine {

/// A web service on this machine for one test, with a certificate of its own for "localhost".
///
///     WebServer server("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}");
///     WebRequest::Trust(server.certificate());
class WebServer {
public:
    /// Every request gets this reply, as it stands. Without one the client waits in vain.
    explicit WebServer(std::string reply);
    ~WebServer() { Stop(); }

    int port() const { return port_; }
    /// As PEM.
    const std::string& certificate() const { return certificate_; }

    int requestCount() const { return requestCount_; }

    /// Waits until the last client has gone. What they asked can be read from then on.
    void Stop();
    const std::vector<std::string>& requests() const { return requests_; }

private:
    void Run();
    void Serve(int client);

    std::string reply_;
    std::string certificate_;
    std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context_;
    int socket_;
    int port_;
    std::vector<std::string> requests_;
    std::atomic<int> requestCount_ = 0;
    std::thread thread_;
};

}  // namespace engine
