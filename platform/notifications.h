#pragma once

/// Messages from the maker that a phone shows while the game isn't running, if the player allows it. None is
/// built in, since each phone's maker has a service and a library of its own.
class Notifications {
public:
    virtual ~Notifications() = default;

    enum class Permission { open, given, refused };
    virtual Permission permission() const = 0;
    virtual void askForPermission() = 0;  ///< the answer is known at the next start
    virtual void registerDevice() = 0;    ///< from now on it gets them
};
