#pragma once
#include <map>
#include <stdexcept>

#include "platform/stage.h"

/// What a player could not do, in words. A test in which nobody expects it fails with them.
struct Refusal : std::runtime_error {
    explicit Refusal(const QString& reason) : std::runtime_error(reason.toStdString()) {}
};

/// A player: eyes, a finger and patience. Finds things by what is on the screen and can do only what a finger
/// can: what is hidden, covered, off the screen or deaf refuses to be pressed. Anything refused throws a
/// Refusal.
class Player {
public:
    Player(Clock& clock, Stage& stage) : clock_(clock), stage_(stage) {}
    virtual ~Player() = default;

    /// The clip that a path means: the name of one clip on the screen, or names joined by dots, each
    /// somewhere inside the one before. `item:9` is the slot that shows item 9.
    Clip& see(const QString& path) const;
    bool sees(const QString& path) const { return !all(path).empty(); }
    std::map<QString, QPointF> buttons() const;  ///< all that listens, and where to press it now
    Clip* reachable(const QString& path) const;  ///< none, unless one clip of that name could be pressed now

    void tap(
        const QString& path, const Action& atOnce = {});  ///< a look at what shows before the finger leaves
    void tap(QPointF at, const Action& atOnce = {});
    void drag(QPointF from, QPointF to) { drag({from, to}); }
    void drag(const std::vector<QPointF>& way);  ///< one finger, from each to the next without lifting it
    void draw(const QStringList& paths);         ///< the same, by path
    void dragItem(int id, const QString& path);  ///< scrolls the strip to it first

    bool answerWhoeverSpeaks();  ///< false: nobody waits for an answer

    virtual void wait(int milliseconds) { clock_.advance(milliseconds); }
    void settle();  ///< until nothing runs that a player waits for
    void waitUntil(const std::function<bool()>& holds, const QString& what);

    void pay(const Action& atOnce = {});  ///< if a price is asked

    /// Follows hints: does what they show, where they show it; puzzles by the skip that the game sells.
    /// Stops after so many hints, or when the case is solved.
    void follow(int hints = -1);
    bool learns = false;  ///< accepts the guide's offer
    /// Where to press now in a puzzle whose answer stands in words, if the way past it isn't for sale.
    std::function<std::optional<QPointF>()> insight;

protected:
    virtual bool waitsForMore() const { return clock_.awaited(); }

private:
    class Held;
    std::vector<Clip*> all(const QString& path) const;
    std::optional<QPointF> touchable(Clip& clip) const;  ///< the middle of its touchable part
    QPointF pressable(const QString& path) const;        ///< refused, unless it can be touched
    QPointF seen(const QString& path) const;             ///< where a finger that is down may slide
    Clip* wayOn(Clip& around) const;
    bool turnPage();
    void obeyHint();
    void lead(qsizetype stops, const std::function<QPointF(qsizetype)>& stop);
    void leadFrom(QPointF at);

    Clock& clock_;
    Stage& stage_;
    QString answered_;  ///< the last button of those who speak
};
