#pragma once
#include <memory>

/// The base of an object whose handlers may be called after it is deleted: by a clip that outlives a puzzle,
/// or by an application that answers after the play.
class LifetimeGuard {
protected:
    /// Returns a handler that does nothing once this object has been deleted.
    template <class Handler>
    auto whileAlive(Handler handler) const {
        return [alive = std::weak_ptr(alive_), handler = std::move(handler)](auto... values) mutable -> void {
            if (!alive.expired()) handler(values...);
        };
    }

private:
    std::shared_ptr<const void> alive_ = std::make_shared<char>();
};
