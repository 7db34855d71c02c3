// Signs modules for download. Only the maker of the game has the secret key:
//
//   sign --new-key FILE           makes a secret key and prints the public one, for platform/settings.h
//   sign FILE VERSION MODULE...   signs modules with the secret key in FILE, each under its file's name
//
// A signed module is the module itself, a line with its name and version, and a signature of both. The game
// accepts it only under this name. Put its version into the server's list, LevelVersionCheck.xml, only once
// the module itself is on the server.

#include <sodium.h>

#include <QFile>
#include <QFileInfo>
#include <QSaveFile>
#include <QTextStream>

static int fail(const QString& reason) {
    QTextStream(stderr) << "sign: " << reason << '\n';
    return 1;
}

static int makeKey(const QString& path) {
    QByteArray open(crypto_sign_PUBLICKEYBYTES, 0), secret(crypto_sign_SECRETKEYBYTES, 0);
    crypto_sign_keypair(reinterpret_cast<uchar*>(open.data()), reinterpret_cast<uchar*>(secret.data()));
    QFile file(path);
    if (!file.open(QFile::WriteOnly | QFile::NewOnly, QFile::ReadOwner | QFile::WriteOwner) ||
        file.write(secret.toHex()) < 0 || !file.flush())
        return fail(path + ": " + file.errorString());
    QTextStream(stdout) << open.toHex() << '\n';
    return 0;
}

static int sign(const QString& path, int version, const QByteArray& secret) {
    QFile module(path);
    if (!module.open(QFile::ReadOnly)) return fail(path + ": " + module.errorString());
    const QString label = '\n' + QFileInfo(path).completeBaseName() + ' ' + QString::number(version);
    const QByteArray bytes = module.readAll() + label.toUtf8();
    QByteArray signature(crypto_sign_BYTES, 0);
    crypto_sign_detached(reinterpret_cast<uchar*>(signature.data()), nullptr,
        reinterpret_cast<const uchar*>(bytes.constData()), quint64(bytes.size()),
        reinterpret_cast<const uchar*>(secret.constData()));
    QSaveFile signedModule(path);
    if (!signedModule.open(QFile::WriteOnly) || signedModule.write(bytes + signature) < 0 ||
        !signedModule.flush() || !signedModule.commit())
        return fail(path + ": " + signedModule.errorString());
    return 0;
}

int main(int count, char** arguments) {
    if (sodium_init() < 0) return fail("no source of random numbers");
    if (count == 3 && arguments[1] == QByteArray("--new-key"))
        return makeKey(QFile::decodeName(arguments[2]));
    const int version = count > 3 ? QByteArray(arguments[2]).toInt() : 0;
    if (version < 1) return fail("sign --new-key FILE, or sign FILE VERSION MODULE..., versions from 1");

    QFile key(QFile::decodeName(arguments[1]));
    const QByteArray secret = key.open(QFile::ReadOnly) ? QByteArray::fromHex(key.readAll()) : QByteArray();
    if (secret.size() != crypto_sign_SECRETKEYBYTES) return fail(key.fileName() + " holds no secret key");
    for (int i = 3; i < count; ++i)
        if (int failure = sign(QFile::decodeName(arguments[i]), version, secret)) return failure;
    return 0;
}
