#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/coroutine.h"

namespace game {

/// What the web service has answered.
struct WebResponse {
    /// One of the service's own, or one of those below.
    int code = 0;
    std::string message;
    // For who has signed in.
    std::string accessToken;
    std::string accountId;

    static constexpr int signedIn = -1;
    /// There was no reply, or a refusal.
    static constexpr int failed = -10;
    /// The reply can't be read.
    static constexpr int unreadable = -11;

    /// "-10 (failed), ann: the service is down". It leaves out the token.
    std::string ToText() const;

    static void Describe(auto& record) {
        record.Field("code", &WebResponse::code);
        record.Field("message", &WebResponse::message);
        record.Field("accessToken", &WebResponse::accessToken);
        record.Field("accountId", &WebResponse::accountId);
    }
};

/// Where the service is, and who asks. It lies in memory alone, and no log tells of it.
struct WebServiceConfig {
    /// By environment: one to try things in, and that of the players. Each begins with https.
    std::vector<std::string> baseUrls{"https://test.one-small-light.example",
                                      "https://one-small-light.example"};
    int environment = 1;
    /// The game's own.
    std::string accessKey;

    /// Who the player is: by his machine, or by a ticket of his store.
    enum class CredentialKind { Machine = 0, Ticket = 1 };
    CredentialKind credentialKind = CredentialKind::Ticket;
    std::string credential;

    // Of the player who has signed in last.
    bool isSignedIn = false;
    std::string accessToken;
    std::string accountId;

    static WebServiceConfig& Current();
};

/// Asks the game's web service. Each question is a coroutine for somebody to start; frames go on
/// meanwhile. The callback is told of failures, too.
class WebServiceClient {
public:
    using Callback = std::function<void(const WebResponse&)>;

    static engine::Coroutine Authenticate(Callback onReply);

    // For who has signed in.

    static engine::Coroutine PostSignedIn(Callback onReply);
    static engine::Coroutine PostValue(int value, Callback onReply);
};

}  // namespace game
