#pragma once
#include <QPainter>
#include <QTextLayout>

#include "platform/symbol.h"

/// A text in its box: it wraps, shrinks until it fits, and is written in the letters and the direction of its
/// script.
class Lettering {
public:
    Lettering(const TextStyle& style, QString text, const QString& language);

    int size() const;  ///< of the letters: the style's own, unless the text is too long for it
    bool fits(int size) const;
    /// `mirrored`: what begins at the left begins at the right.
    void paint(QPainter& painter, bool mirrored) const;

private:
    /// Breaks the text into lines of that width; how much room they take.
    QSizeF wrap(QTextLayout& layout, int size, double width, Qt::Alignment alignment = {}) const;
    bool breaksWell(const QTextLayout& layout) const;

    const TextStyle& style_;
    QString text_;
    const QStringList families_;
    const bool rightToLeft_;
};
