#include "services/savedcopy.h"

#include <QCryptographicHash>

#include "platform/encoding.h"

static QString hashOf(const QByteArray& text) {
    return QCryptographicHash::hash(text, QCryptographicHash::Sha256).toHex();
}

void SavedCopy::load(const std::function<void(const std::optional<Snapshot>&)>& loaded) {
    account_.send({address_}, Request::copy, [loaded](const Response& response) {
        if (response.succeeded())
            loaded(Snapshot{
                fromJson(response.content).value_or(Object()), response.tag, hashOf(response.content)});
        else
            loaded(response.status == 404 ? std::optional(Snapshot()) : std::nullopt);
    });
}

// ---------------------------------------------------------------- which online copy the game is based on

bool SavedCopy::isFollowed(const Snapshot& copy) const {
    return configuration_[saved::CloudCheck1] && configuration_[saved::followedCopies].contains(copy.hash);
}

void SavedCopy::remember(const QStringList& hashes) {
    List copies;
    for (const QString& hash : hashes) copies.append(hash);
    configuration_.set(saved::CloudCheck1, true);
    configuration_.set(saved::followedCopies, copies);
    configuration_.MainStorage();
}

// ---------------------------------------------------------------- saving

/// Remembers the new copy's hash before sending it: the server may have saved the copy even if its answer is
/// lost.
void SavedCopy::save(const Snapshot& before, const std::function<void(Answer)>& done) {
    const std::optional<QByteArray> text = toJson(configuration_.contents());
    if (!text || text->size() > Request::copy) return done(Answer::none);
    remember({before.hash, hashOf(*text)});
    Message message{address_, "PUT", {{"Content-Type", "application/json"}}, *text};
    if (!before.game)
        message.headers["If-None-Match"] = "*";
    else if (!before.version.isEmpty())
        message.headers["If-Match"] = before.version;
    account_.send(message, Request::list, [done](const Response& response) {
        done(response.succeeded() ? Answer::saved : response.status == 412 ? Answer::refused : Answer::none);
    });
}
