#pragma once
#include <map>
#include <stdexcept>

#include "platform/stage.h"

/// Thrown when a player can't do something, with the reason in words. A test that doesn't expect it fails
/// with that reason.
struct Refusal : std::runtime_error {
    explicit Refusal(const QString& reason) : std::runtime_error(reason.toStdString()) {}
};

/// A simulated player. Finds things by what is on the screen, and can do only what a finger can. Pressing a
/// clip that is hidden, covered, off the screen or takes no input throws a Refusal.
class Player {
public:
    Player(Clock& clock, Stage& stage) : clock_(clock), stage_(stage) {}
    virtual ~Player() = default;

    /// Finds the one visible clip that `path` refers to: the name of a clip, or names joined by dots, each
    /// somewhere inside the one before. `item:9` is the slot that shows item 9.
    Clip& see(const QString& path) const;
    bool sees(const QString& path) const { return !all(path).empty(); }
    std::map<QString, QPointF> buttons() const;  ///< all that can be pressed now, by path, and where
    Clip* reachable(const QString& path) const;  ///< the clip, if it can be pressed now; otherwise null

    /// Taps a clip. `atOnce` runs while the finger is still down.
    void tap(const QString& path, const Action& atOnce = {});
    void tap(QPointF at, const Action& atOnce = {});
    void drag(QPointF from, QPointF to) { drag({from, to}); }
    void drag(const std::vector<QPointF>& way);  ///< one finger slides from point to point without lifting
    void draw(const QStringList& paths);         ///< one finger slides from part to part without lifting
    void dragItem(int id, const QString& path);  ///< drags an item from the strip, scrolling it if needed

    bool answerWhoeverSpeaks();  ///< false if nobody waits for an answer

    virtual void wait(int milliseconds) { clock_.advance(milliseconds); }
    void settle();  ///< waits until nothing runs that a player would wait for
    void waitUntil(const std::function<bool()>& holds, const QString& what);

    void pay(const Action& atOnce = {});  ///< agrees to the price, if one is asked

    /// Plays on by hints alone: does what they show, and pays to skip puzzles. Stops after this many hints,
    /// or when the case is solved.
    void follow(int hints = -1);
    bool learns = false;  ///< accepts the guide's offer
    /// Tells where to press next in a puzzle whose hint is only a text, and which can't be skipped.
    std::function<std::optional<QPointF>()> insight;

protected:
    virtual bool waitsForMore() const { return clock_.awaited(); }

private:
    class Held;
    std::vector<Clip*> all(const QString& path) const;
    std::optional<QPointF> touchable(Clip& clip) const;  ///< the middle of its touchable part, if it has one
    QPointF pressable(const QString& path) const;        ///< where to press it; throws if it can't be pressed
    QPointF seen(const QString& path) const;  ///< the point to slide to with a finger that is already down
    Clip* wayOn(Clip& around) const;
    bool turnPage();
    void obeyHint();
    void lead(qsizetype stops, const std::function<QPointF(qsizetype)>& stop);
    void leadFrom(QPointF at);

    Clock& clock_;
    Stage& stage_;
    QString answered_;  ///< the last button that was pressed without a hint
};
