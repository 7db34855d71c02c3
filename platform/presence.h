#pragma once
#include <memory>

/// The base of an object whose handlers may be called after it is deleted: by a clip that outlives a puzzle,
/// or by an application that answers after the play.
class Presence {
protected:
    /// Returns a handler that does nothing once this object has been deleted.
    template <class Handler>
    auto whileHere(Handler handler) const {
        return [here = std::weak_ptr(here_), handler = std::move(handler)](auto... values) mutable -> void {
            if (!here.expired()) handler(values...);
        };
    }

private:
    std::shared_ptr<const void> here_ = std::make_shared<char>();
};
