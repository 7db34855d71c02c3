#include "economy/videos.h"

Videos::Videos(Adverts* adverts, Economy& economy, Analytics& analytics)
    : adverts_(adverts), economy_(economy), analytics_(analytics) {
    if (!adverts_) return;
    adverts_->loaded = [this] {
        if (waiting_) show();
    };
    adverts_->failed = [this] { failed(); };
    adverts_->shown = [this] { shown(); };
    adverts_->dismissed = [this] {
        answer(watching_, true);  // the advert network may not have reported the start
        if (ends) ends();
        fetch();
    };
    adverts_->paid = [this] { paid(); };
}

Videos::~Videos() {
    if (adverts_)
        adverts_->loaded = adverts_->failed = adverts_->shown = adverts_->dismissed = adverts_->paid = {};
}

void Videos::fetch() {
    if (adverts_ && !adverts_->isLoaded()) adverts_->load();
}

void Videos::watch(Viewer viewer) {
    if (!adverts_) return;
    waiting_ = std::move(viewer);
    adverts_->isLoaded() ? show() : adverts_->load();
}

void Videos::forget() {
    waiting_.reset();
    if (watching_) watching_->answered = {}, watching_->paid = {};
}

void Videos::show() {
    watching_ = std::exchange(waiting_, {});
    adverts_->show();
}

void Videos::shown() {
    if (watching_ && !watching_->place.isEmpty()) analytics_.logRewardVideoOpenedEvent(watching_->place);
    analytics_.logRewardVideoSuccessEvent();
    answer(watching_, true);
    if (begins) begins();
}

void Videos::failed() {
    answer(waiting_, false);
    answer(watching_, false);
    waiting_.reset();
}

/// Pays for a video only once, even if the network reports it again.
void Videos::paid() {
    const std::optional<Viewer> viewer = std::exchange(watching_, {});
    if (!viewer) return;
    economy_.add(viewer->coins);
    if (viewer->paid) viewer->paid();
}

void Videos::answer(std::optional<Viewer>& viewer, bool comes) {
    if (!viewer) return;
    if (const auto answered = std::exchange(viewer->answered, {})) answered(comes);
}
