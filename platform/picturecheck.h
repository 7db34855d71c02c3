#pragma once
#include <QDomElement>
#include <vector>

/// A mistake in a picture file. It is reported with its line, and the rest of the picture is shown.
struct PictureFault {
    int line;
    QString reason;
};

/// Finds everything in a picture that the game would ignore: unknown elements and attributes, and values that
/// don't fit their attribute.
std::vector<PictureFault> faultsIn(const QDomElement& picture);
