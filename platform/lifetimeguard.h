#pragma once
#include <memory>

/// Base class for objects whose handlers may be called after the object was deleted: by a clip that outlives
/// its puzzle, or by the application, if it answers after the play has ended.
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
