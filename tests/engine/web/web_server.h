#pragma once

#include <openssl/ssl.h>

#include <atomic>
#include <memory>
#include <string>
#include <thread>
#include <vector>

namespace engine {

/// A web server on this computer for one test. Its certificate is valid for the name "localhost".
///
///     WebServer server("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}");
///     WebRequest::Trust(server.certificate());
class WebServer {
public:
    /// Starts a server that answers every request with the bytes of `reply`. If `reply` is empty,
    /// the server never answers.
    explicit WebServer(std::string reply);
    ~WebServer() { Stop(); }

    int port() const { return port_; }
    /// Returns the server's certificate in PEM format.
    const std::string& certificate() const { return certificate_; }

    int requestCount() const { return requestCount_; }

    /// Waits until the current client has disconnected, then stops the server. Call this before you
    /// read `requests`.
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
