#pragma once
#include <QPointF>
#include <QString>
#include <optional>

class Level;

// What no screen tells, but a play may ask of the case that runs.
QString openView(const Level* level);                  ///< "a7", "iner2"; empty: none
std::optional<QPointF> nextPress(const Level* level);  ///< in a puzzle whose answer is for sale
