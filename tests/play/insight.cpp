#include "tests/play/insight.h"

#include "engine/caselevel.h"

static const CaseLevel* played(const Level* level) { return dynamic_cast<const CaseLevel*>(level); }

QString openView(const Level* level) { return played(level) ? played(level)->view() : QString(); }

std::optional<QPointF> nextPress(const Level* level) {
    return played(level) ? played(level)->nextPress() : std::nullopt;
}
