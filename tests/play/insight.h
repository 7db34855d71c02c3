#pragma once
#include <QPointF>
#include <QString>
#include <optional>

class Level;

// What a play may ask the running case, although no screen shows it.
QString openView(const Level* level);                  ///< such as "a7" or "iner2"; empty if no view is open
std::optional<QPointF> nextPress(const Level* level);  ///< next press in a puzzle whose answer is for sale
