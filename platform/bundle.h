#pragma once

#include <QResource>

/// Art, texts and sounds that are linked into the program or a module, open to Qt under ":/<name>" while this
/// lives.
///
///     extern "C" const uchar shell_bundle_start[];
///     const Bundle shell{shell_bundle_start};
///
/// Modules do this by themselves (see cmake/modules.cmake).
class Bundle {
public:
    explicit Bundle(const uchar* start) : data(start) {
        if (!QResource::registerResource(data)) qFatal("A bundle of this build can't be read");
    }
    ~Bundle() { QResource::unregisterResource(data); }
    Bundle(const Bundle&) = delete;
    Bundle& operator=(const Bundle&) = delete;

private:
    const uchar* data;
};
