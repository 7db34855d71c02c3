#pragma once
#include <memory>

/// Something that others may still call when it is gone: a clip that outlives a puzzle, an application that
/// answers after the play.
class Presence {
protected:
    /// The same handler, which does nothing from then on.
    template <class Handler>
    auto whileHere(Handler handler) const {
        return [here = std::weak_ptr(here_), handler = std::move(handler)](auto... values) mutable -> void {
            if (!here.expired()) handler(values...);
        };
    }

private:
    std::shared_ptr<const void> here_ = std::make_shared<char>();
};
