#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/coroutine.h"

namespace engine {

/// One question to a web service, and its answer:
///
///     Coroutine Ranking::Load() {
///         WebRequest request(WebRequest::Method::Post, "https://service.example/ranking");
///         request.headers = {"Content-Type: application/json"};
///         request.body = question;
///         co_await request.Send();
///         if (request.result() == WebRequest::Result::Succeeded) Show(request.text());
///     }
///
/// Only https, and only services whose certificate is good for their name. A reply that sends the
/// request elsewhere is an error: it would take along what was meant for the first service. The end
/// of this object ends the request. What is sent and received appears in no log and in no error.
class WebRequest {
public:
    enum class Method { Get, Post };
    enum class Result {
        Pending,
        Succeeded,
        /// There is no whole reply: no connection, no trust, too late or too long.
        ConnectionError,
        /// The service has replied with a status that isn't one of success.
        HttpError,
    };

    WebRequest(Method method, std::string url);
    WebRequest(const WebRequest&) = delete;
    WebRequest& operator=(const WebRequest&) = delete;
    ~WebRequest();

    /// What may be set before sending. Each header is a line "Name: value"; the body belongs to
    /// `Post`.
    std::vector<std::string> headers;
    std::string body;
    /// In seconds, from the start to the reply's last byte.
    float timeout = 30.0f;
    size_t longestReply = 4 << 20;

    /// Frames go on while the coroutine waits for this.
    WaitUntil Send();

    Result result() const { return result_; }
    /// Of HTTP, as 200 or 404; 0 without a reply.
    int status() const { return status_; }
    /// What went wrong; empty after a success.
    const std::string& error() const { return error_; }
    /// The reply's body.
    const std::string& text() const { return text_; }

    /// For tests: this certificate, written as PEM, is good as well.
    static void Trust(std::string certificate);

private:
    struct Transfer;

    /// Sends and receives as much as can be done at once; true at the end.
    bool Advance();
    void Finish(int code);
    static size_t TakeReply(const char* bytes, size_t, size_t size, WebRequest* request);

    Method method_;
    std::string url_;
    std::unique_ptr<Transfer> transfer_;
    Result result_ = Result::Pending;
    int status_ = 0;
    std::string error_;
    std::string text_;
};

}  // namespace engine
