#pragma once
#include <QPainter>
#include <QTextLayout>

#include "platform/symbol.h"

/// A text in its box. It wraps, shrinks until it fits, and gets the font and direction of its script.
class Lettering {
public:
    Lettering(const TextStyle& style, QString text, const QString& language);

    int size() const;  ///< font size: the style's own, or smaller if the text is too long
    bool fits(int size) const;
    /// `mirrored` swaps left and right alignment.
    void paint(QPainter& painter, bool mirrored) const;

private:
    /// Breaks the text into lines of that width. Returns the size they take up.
    QSizeF wrap(QTextLayout& layout, int size, double width, Qt::Alignment alignment = {}) const;
    bool breaksWell(const QTextLayout& layout) const;

    const TextStyle& style_;
    QString text_;
    const QStringList families_;
    const bool rightToLeft_;
};
