#include "services/devicegrant.h"

#include "platform/encoding.h"

static Object objectOf(const Response& response) { return fromJson(response.content).value_or(Object()); }

bool DeviceGrant::exists() const {
    const Build& build = machine_.build;
    return !build.accountCodes.isEmpty() && !build.accountTokens.isEmpty();
}

std::unique_ptr<Request> DeviceGrant::ask(const QString& address, Fields fields, const Answered& answered) {
    fields.emplace_back("client_id", machine_.build.accountClient);
    QByteArrayList form;
    for (const auto& [name, value] : fields) form.append(name + '=' + QUrl::toPercentEncoding(value));
    const Message message{address, "POST",
        {{"Content-Type", "application/x-www-form-urlencoded"}, {"Accept", "application/json"}},
        form.join('&')};
    return std::make_unique<Request>(machine_.network, message, Request::list, answered);
}

// ---------------------------------------------------------------- signing in

void DeviceGrant::signIn() {
    giveUp();
    renewing_.reset();
    signingIn_ = ask(machine_.build.accountCodes, {{"scope", machine_.build.accountScope}},
        [this](const Response& response) { invite(response); });
}

void DeviceGrant::giveUp() {
    signingIn_.reset();
    cancel(std::exchange(asking_, 0));
}

void DeviceGrant::fail() {
    giveUp();
    failed();
}

void DeviceGrant::invite(const Response& response) {
    const auto done = std::move(signingIn_);
    const Object answer = objectOf(response);
    const QString address = answer["verification_uri"].toText(),
                  wholePage = answer["verification_uri_complete"].toText();
    const Invitation invitation{answer["user_code"].toText(),
        QUrl(wholePage.isEmpty() ? address : wholePage, QUrl::StrictMode), address};
    deviceCode_ = answer["device_code"].toText();
    if (!response.succeeded() || deviceCode_.isEmpty() || invitation.code.isEmpty() ||
        invitation.page.scheme() != "https")
        return fail();
    constexpr int longest = 3600;
    end_ = clock().now() + 1000 * std::clamp(answer["expires_in"].toInt(longest), 0, longest);
    askAgainEvery(std::clamp(answer["interval"].toInt(5), 1, 60));
    invited(invitation);
}

void DeviceGrant::askAgainEvery(int seconds) {
    interval_ = seconds;
    cancel(asking_);
    asking_ = every(interval_ * 1000, [this] {
        if (clock().now() >= end_) return fail();
        if (signingIn_) return;  // the last request may still bring the token, which is sent only once
        signingIn_ = ask(machine_.build.accountTokens,
            {{"grant_type", "urn:ietf:params:oauth:grant-type:device_code"}, {"device_code", deviceCode_}},
            [this](const Response& response) { hearWhetherSignedIn(response); });
    });
}

void DeviceGrant::hearWhetherSignedIn(const Response& response) {
    const auto done = std::move(signingIn_);
    const Object answer = objectOf(response);
    const QString error = answer["error"].toText();
    const bool troubled = response.status == 0 || response.status == 429 || response.status >= 500;
    if (error == "authorization_pending") return;
    if (error == "slow_down" || troubled) return askAgainEvery(interval_ + 5);
    if (!response.succeeded() || answer["access_token"].toText().isEmpty()) return fail();
    giveUp();
    token_ = answer["access_token"].toText().toUtf8();
    byHand_ = true;
    keep(answer["refresh_token"].toText());
    changed();
}

void DeviceGrant::keep(const QString& secret) {
    secret_ = secret;
    if (Keychain* keychain = device_.keychain()) keychain->write(secret);
}

// ---------------------------------------------------------------- staying signed in

void DeviceGrant::renew() {
    if (!exists() || signedIn() || renewing_ || signingIn_ || asking_) return;
    if (!secret_.isEmpty()) return renewToken();
    Keychain* keychain = device_.keychain();
    if (!keychain) return;
    keychain->read(whileAlive([this](const QString& secret) {
        if (secret.isEmpty() || !secret_.isEmpty() || signedIn()) return;
        secret_ = secret;
        renew();
    }));
}

void DeviceGrant::renewToken() {
    const auto renewed = [this](const Response& response) {
        const auto done = std::move(renewing_);
        const Object answer = objectOf(response);
        if (answer["error"].toText() == "invalid_grant") return end();
        if (!response.succeeded() || answer["access_token"].toText().isEmpty()) return finishMessage({});
        const bool wasSignedIn = signedIn();
        token_ = answer["access_token"].toText().toUtf8();
        if (!wasSignedIn) byHand_ = false;
        keep(answer["refresh_token"].toText(secret_));
        wasSignedIn ? sendNext() : changed();
    };
    renewing_ = ask(
        machine_.build.accountTokens, {{"grant_type", "refresh_token"}, {"refresh_token", secret_}}, renewed);
}

void DeviceGrant::signOut() {
    const bool wasSignedIn = signedIn();
    giveUp();
    renewing_.reset();
    const auto done = std::move(running_);
    token_.clear();
    keep({});
    for (const PendingMessage& pending : std::exchange(pending_, {})) pending.answered({});
    if (wasSignedIn) changed();
}

void DeviceGrant::end() {
    signOut();
    ended();
}

// ---------------------------------------------------------------- requests in the player's name

void DeviceGrant::send(const Message& message, qint64 expected, const Answered& answered) {
    if (!signedIn()) return answered({});
    pending_.push_back({message, expected, answered});
    if (pending_.size() == 1) sendNext();
}

/// Sends the next message. If its token is refused, it may only have expired: renews it once, then sends
/// again.
void DeviceGrant::sendNext() {
    if (pending_.empty()) return;
    PendingMessage& pending = pending_.front();
    Message message = pending.message;
    message.headers["Authorization"] = "Bearer " + token_;
    running_ = std::make_unique<Request>(
        machine_.network, message, pending.expected, [this, &pending](const Response& response) {
            if (response.status != 401 || pending.renewed) return finishMessage(response);
            if (secret_.isEmpty()) return end();
            pending.renewed = true;
            renewToken();
        });
}

void DeviceGrant::finishMessage(const Response& response) {
    if (pending_.empty()) return;
    const Answered answered = pending_.front().answered;
    pending_.pop_front();
    sendNext();
    answered(response);
}
