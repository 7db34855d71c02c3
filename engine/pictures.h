#pragma once
#include "engine/stepplayer.h"

/// The pictures that the player works on in one place: a room, a scene, or the view over a room.
class Pictures {
public:
    /// Opens the pictures that are there now. A picture that was already open continues.
    void open(Play& play, const std::vector<const StepClip*>& tables, const QString& around = {});
    void close() { players_.clear(); }

    bool wake() const;  ///< calls StepPlayer::wake for all pictures; true if one plays on
    StepPlayer* playing(const StepClip* table) const;  ///< null: the picture isn't there

    // The steps at which the pictures rest
    std::shared_ptr<OpenStep> stepOf(const StepClip* table) const;  ///< null: the picture is missing or moves
    std::shared_ptr<OpenStep> withHelp() const;  ///< the first step whose answer is for sale
    std::vector<QPointF> spots() const;          ///< canvas points where the pictures wait for the player
    bool drop(Item item, QPointF at) const;      ///< false: the item can't be used there
    bool asksFor(Item item) const;               ///< true if a picture needs the item now
    /// Tells the player why an item can't be used at `at`. Without `at`, says what the picture needs.
    void rejectItem(std::optional<QPointF> at = {}) const;
    std::optional<Item> itemAt(QPointF at) const;  ///< the item that can be taken at that point
    bool stay() const;                             ///< true if a picture is only there to be looked at
    void tick() const;

private:
    std::vector<std::shared_ptr<OpenStep>> steps() const;

    std::vector<std::shared_ptr<StepPlayer>> players_;  ///< shared, because their actions may close pictures
};
