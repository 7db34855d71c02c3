#pragma once
#include <QEasingCurve>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

using Action = std::function<void()>;

/// Keeps something paused, such as the clock, until the last copy of the Hold is released.
using Hold = std::shared_ptr<const void>;

class Scope;

/// The game's only clock. The window runs it in real time; tests step it.
/// All timers and movements run on it, through a Scope.
class Clock {
public:
    static constexpr int framesPerSecond = 60;

    qint64 now() const { return now_; }  ///< milliseconds of game time
    void advance(qint64 milliseconds);   ///< runs everything that becomes due, in order

    [[nodiscard]] Hold hold();  ///< stops game time; timers and movements resume later where they were
    bool held() const { return !hold_.expired(); }

    bool moving() const;                      ///< true while something may change with every frame
    std::optional<qint64> nextTimer() const;  ///< game time when the next timer is due; empty if none
    /// True while a player would wait for something: a one-shot timer, or a movement that ends by itself.
    bool awaited() const;

private:
    friend class Scope;
    struct Timer {
        Scope* owner;
        int id;
        int period;  ///< milliseconds; 0: runs once
        std::shared_ptr<Action> action;
    };
    struct Movement {
        Scope* owner;
        qint64 start, end;  ///< end < start: runs until cancelled
        QEasingCurve ease;
        std::function<bool(double)> apply;  ///< returns false if what it moves is gone
        Action done;
        int id;
        bool awaited;
    };
    struct Due {
        qint64 time;
        qint64 order;
        auto operator<=>(const Due&) const = default;
    };

    void ring();
    void move();
    void forget(const std::function<bool(const Scope* owner, int id)>& ends);

    std::weak_ptr<const void> hold_;
    qint64 now_ = 0;
    qint64 frame_ = 0;
    qint64 order_ = 0;
    int lastId_ = 0;
    std::map<Due, Timer> timers_;
    std::vector<std::shared_ptr<Movement>> movements_;
};

/// The owner of timers and movements: a clip, a view, a level, a pop-up. Deleting it cancels them.
class Scope {
public:
    explicit Scope(Clock& clock) : clock_(clock) {}
    virtual ~Scope() { end(); }
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    int after(int milliseconds, Action action);  ///< runs once; returns an id for cancel()
    int every(int milliseconds, Action action);
    enum class Ends { byItself, neverByItself };
    int everyFrame(Action action,
        Ends ends = Ends::neverByItself);  ///< by default, Clock::awaited() ignores it

    /// Calls `apply` on every frame with the eased progress, 0 to 1, and at the end with 1. Then calls
    /// `done`. If `apply` returns false, the thing it moves is gone: the movement ends without `done`.
    int move(int milliseconds, QEasingCurve ease, std::function<bool(double)> apply, Action done = {});

    void cancel(int id);
    void end();  ///< cancels all its timers and movements

    Clock& clock() const { return clock_; }

private:
    int add(int milliseconds, int period, Action action);

    Clock& clock_;
};
