#pragma once
#include <QEasingCurve>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

using Action = std::function<void()>;

/// Something stands still for as long as somebody keeps this.
using Hold = std::shared_ptr<const void>;

class Scope;

/// The game's one clock. A window lets it run with real time; a test steps it.
/// Everything that happens later hangs on it, through a Scope.
class Clock {
public:
    static constexpr int framesPerSecond = 60;

    qint64 now() const { return now_; }  ///< milliseconds of game time
    void advance(qint64 milliseconds);   ///< runs all that falls due, in order

    [[nodiscard]] Hold hold();  ///< no time passes, and all that hangs on it goes on later where it was
    bool held() const { return !hold_.expired(); }

    bool moving() const;                      ///< something changes with every frame
    std::optional<qint64> nextTimer() const;  ///< when the next timer falls due
    bool awaited() const;  ///< a one-shot timer or a movement that a player waits for is under way

private:
    friend class Scope;
    struct Timer {
        Scope* owner;
        int id;
        int period;  ///< 0: rings once
        std::shared_ptr<Action> action;
    };
    struct Movement {
        Scope* owner;
        qint64 start, end;  ///< end < start: goes on until its owner ends it
        QEasingCurve ease;
        std::function<bool(double)> apply;  ///< false: what it moved is gone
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

/// The owner of timers and movements: a clip, a view, a level, a pop-up. They end with it.
class Scope {
public:
    explicit Scope(Clock& clock) : clock_(clock) {}
    virtual ~Scope() { end(); }
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    int after(int milliseconds, Action action);  ///< once; the result is for cancel()
    int every(int milliseconds, Action action);
    enum class Ends { byItself, neverByItself };
    int everyFrame(Action action,
        Ends ends = Ends::neverByItself);  ///< a player waits for what ends by itself

    /// Calls `apply` with 0 to 1 (eased) on every frame of the time, at last with 1, then `done`.
    int move(int milliseconds, QEasingCurve ease, std::function<bool(double)> apply, Action done = {});

    void cancel(int id);
    void end();  ///< cancels everything

    Clock& clock() const { return clock_; }

private:
    int add(int milliseconds, int period, Action action);

    Clock& clock_;
};
