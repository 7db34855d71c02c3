#pragma once
#include <QDomElement>
#include <vector>

/// A mistake in a picture file. It is told with its line, and the rest of the picture is shown.
struct PictureFault {
    int line;
    QString reason;
};

/// What a picture says and nobody would draw or obey: elements and attributes that the game doesn't know, and
/// values that aren't what their attribute takes.
std::vector<PictureFault> faultsIn(const QDomElement& picture);
