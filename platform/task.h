#pragma once
#include <atomic>
#include <functional>
#include <future>

/// Work that is done once: by another thread or by the one that needs the result, whichever comes first.
template <class Result>
class Task {
public:
    explicit Task(std::function<Result()> work) : work_(std::move(work)) {}

    void run() {
        if (!begun_.test_and_set()) work_();
    }
    bool isDone() const { return result_.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    Result take() {
        run();
        return result_.get();
    }

private:
    std::packaged_task<Result()> work_;
    std::future<Result> result_ = work_.get_future();
    std::atomic_flag begun_{};
};
