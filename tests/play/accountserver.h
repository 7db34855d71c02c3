#pragma once
#include <algorithm>
#include <set>

#include "platform/machine.h"
#include "tests/play/server.h"

/// A server for the player's account, the saved copy of the game, and the ranking. It runs on this machine.
class AccountServer : public Server {
public:
    QByteArray verdict;  ///< how a sign-in ends: an error of the protocol, or empty if it succeeds
    QByteArray invitation =
        R"({"device_code": "d&1", "user_code": "WDJB-MJHT", "verification_uri": "https://id.example/device",
            "expires_in": 600, "interval": 5})";
    std::optional<QByteArray> copy;
    QByteArray score;
    std::map<QByteArray, QByteArray> faults;  ///< wrong answers to give, by method and path
    bool losesAnswers = false;                ///< does what it is asked, but hangs up without an answer
    bool tellsSecondsOnly = false;  ///< a copy just saved gets a weak tag, so it can't be replaced yet

    Build build() const {
        Build build;
        build.accountCodes = address("/codes");
        build.accountTokens = address("/tokens");
        build.accountClient = "quill marsh";
        build.savedCopy = address("/copy");
        build.rankingScore = address("/score");
        build.rankingPage = "https://ranking.example/";
        return build;
    }

    void outdateTokens() { tokens_.clear(); }
    void forgetEverybody() { tokens_.clear(), secrets_.clear(); }
    int askedFor(const QByteArray& path) const { return int(std::ranges::count(visits, path, &Visit::path)); }

protected:
    QByteArray answerTo(Visit visit) override {
        const QByteArray right = rightAnswerTo(std::move(visit));
        return losesAnswers ? QByteArray() : right;
    }

private:
    QByteArray rightAnswerTo(Visit visit) {
        const auto fault = faults.find(visit.method + ' ' + visit.path);
        if (fault != faults.end()) return fault->second;
        if (visit.path == "/codes") return answer(invitation);
        if (visit.path == "/tokens") return signIn(visit.body.split('&'));
        if (visit.path != "/score" && visit.path != "/copy") return Server::answerTo(visit);
        if (!tokens_.contains(visit.headers["authorization"])) return answer("", "401 Unauthorized");
        if (visit.path == "/score") return score = visit.body, answer("");
        if (visit.method == "GET") {
            const QByteArray weakness = std::exchange(isNew_, false) && tellsSecondsOnly ? "W/" : "";
            return copy ? answer(*copy, "200 OK\r\nETag: " + weakness + tag(*copy))
                        : answer("", "404 Not Found");
        }
        const bool expected =
            copy ? visit.headers["if-match"] == tag(*copy) : visit.headers["if-none-match"] == "*";
        if (!expected) return answer("", "412 Precondition Failed");
        copy = visit.body;
        isNew_ = true;
        return answer("");
    }

    QByteArray signIn(const QByteArrayList& form) {
        QByteArray error = verdict;
        if (form.contains("grant_type=refresh_token"))
            error = std::ranges::any_of(form, [this](const auto& field) { return secrets_.erase(field) > 0; })
                        ? ""
                        : "invalid_grant";
        else if (!form.contains("device_code=d%261"))
            error = "invalid_request";
        if (!form.contains("client_id=quill%20marsh")) error = "invalid_client";
        if (!error.isEmpty()) return answer(R"({"error": ")" + error + R"("})", "400 Bad Request");
        const QByteArray number = QByteArray::number(++given_);
        tokens_.insert("Bearer t" + number);
        secrets_.insert("refresh_token=s" + number);  // valid once
        return answer(R"({"access_token": "t)" + number + R"(", "refresh_token": "s)" + number + R"("})");
    }

    static QByteArray tag(const QByteArray& text) { return '"' + QByteArray::number(qHash(text)) + '"'; }

    std::set<QByteArray> tokens_, secrets_;
    int given_ = 0;
    bool isNew_ = false;  ///< the copy hasn't been fetched since it was saved
};
