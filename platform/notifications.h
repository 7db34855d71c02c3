#pragma once

/// Push notifications: messages from the maker that a phone shows while the game isn't running, if the player
/// allows it. None are built in, because each phone's maker has a service and a library of its own.
class Notifications {
public:
    virtual ~Notifications() = default;

    enum class Permission { open, given, refused };
    virtual Permission permission() const = 0;
    virtual void askForPermission() = 0;  ///< the answer is known at the next start of the game
    virtual void registerDevice() = 0;    ///< from now on this phone gets notifications
};
