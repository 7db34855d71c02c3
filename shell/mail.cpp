#include "shell/mail.h"

#include <QSysInfo>

#include "platform/machine.h"

/// A link that opens a mail. Empty fields are left out.
static QUrl mail(const QString& recipient, std::initializer_list<std::pair<const char*, QString>> fields) {
    const auto encoded = [](const QString& text) { return QUrl::toPercentEncoding(text, "@,"); };
    QByteArray link = "mailto:" + encoded(recipient);
    char sign = '?';
    for (const auto& [name, text] : fields)
        if (!text.isEmpty()) link += std::exchange(sign, '&') + QByteArray(name) + '=' + encoded(text);
    return QUrl::fromEncoded(link);
}

QUrl feedbackMail(const Build& build, const Texts& texts) {
    const auto text = [&texts](const char* key) { return texts.get(QString("mail.") + key); };
    const QStringList lines{
        text("system") + QSysInfo::prettyProductName(),
        text("manufacturer"),
        text("model"),
        "",
        text("greeting"),
        "",
        text("game") + text("name"),
        text("version") + build.version,
        "",
        text("issue"),
        text("level"),
        text("comment"),
    };
    return mail(
        build.feedbackMail.section(',', 0, 0), {{"cc", build.feedbackMail.section(',', 1)},
                                                   {"subject", text("subject")}, {"body", lines.join('\n')}});
}

QUrl recommendation(const Build& build, const Texts& texts) {
    return mail({}, {{"body", texts.get("share.text") + '\n' + build.storePage}});
}
