#include "services/savedcopy.h"

#include "platform/encoding.h"

void SavedCopy::load(const std::function<void(const std::optional<Kept>&)>& loaded) {
    account_.send({address_}, Request::copy, [loaded](const Response& response) {
        if (response.succeeded())
            loaded(Kept{fromJson(response.content).value_or(Object()), response.tag});
        else
            loaded(response.status == 404 ? std::optional(Kept()) : std::nullopt);
    });
}

void SavedCopy::save(const Object& game, const Kept& before, const std::function<void(bool saved)>& done) {
    const std::optional<QByteArray> text = toJson(game);
    if (!text || text->size() > Request::copy) return done(false);
    Message message{address_, "PUT", {{"Content-Type", "application/json"}}, *text};
    if (!before.game)
        message.headers["If-None-Match"] = "*";
    else if (!before.version.isEmpty())
        message.headers["If-Match"] = before.version;
    account_.send(message, Request::list, [done](const Response& response) { done(response.succeeded()); });
}
