#pragma once
#include "engine/condition.h"
#include "platform/clock.h"
#include "platform/value.h"

// What every case remembers besides its own variables
inline constexpr Variable timeCount{"timeCount"};  ///< seconds played, until all objectives are reached
inline constexpr Variable procount{"procount"};    ///< points on the progress meter so far
inline constexpr int solvedPoints = 100;           ///< points of a full meter
inline constexpr Variable task1{"task1"};          ///< the first objective has been announced
inline constexpr Variable toturial1{"toturial1"};  ///< the guide's pages were read, or declined
inline constexpr Variable toturial2{"toturial2"};  ///< the guide is done
inline constexpr Variable toturial4{"toturial4"};  ///< help in the first case is no longer free

/// Everything that has happened in a case: the saved record, as named numbers and as the items in the
/// player's bag. Changes reach the record at once, and the application is told.
class State {
public:
    State(Object record, Action changed) : record_(std::move(record)), changed_(std::move(changed)) {}

    int operator[](Variable variable) const { return record_[QString(variable.name)].toInt(); }
    void set(Variable variable, int value);
    void add(Variable variable, int amount = 1) { set(variable, (*this)[variable] + amount); }

    void countSecond();  ///< tells the application only twice a minute; any other change also saves the time

    // The items in the bag, in the order of their slots: the newest comes first
    std::vector<Item> items() const;
    bool holds(Item item) const;
    void take(Item item);
    void remove(Item item);

    QString savedScene() const { return record_[sceneKey].toText("main1"); }  ///< where play continues
    void setSavedScene(const QString& label);
    bool begun() const { return record_.has("saved"); }

    const Object& record() const { return record_; }
    void restart(Object record) { record_ = std::move(record); }

private:
    void hold(const std::vector<Item>& items);

    static constexpr const char* sceneKey = "labelname";
    static constexpr const char* itemsKey = "invFrameHint";

    Object record_;
    Action changed_;
};
