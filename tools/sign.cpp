// Signs modules for download. Only the maker of the game holds the secret key:
//
//   sign --new-key FILE     makes a secret key and prints the public one, for platform/settings.h
//   sign FILE MODULE...     signs modules with the secret key of FILE

#include <sodium.h>

#include <QFile>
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

static int sign(const QString& path, const QByteArray& secret) {
    QFile module(path);
    if (!module.open(QFile::ReadOnly)) return fail(path + ": " + module.errorString());
    const QByteArray bytes = module.readAll();
    QByteArray signature(crypto_sign_BYTES, 0);
    crypto_sign_detached(reinterpret_cast<uchar*>(signature.data()), nullptr,
                         reinterpret_cast<const uchar*>(bytes.constData()), quint64(bytes.size()),
                         reinterpret_cast<const uchar*>(secret.constData()));
    QSaveFile signedModule(path);
    if (!signedModule.open(QFile::WriteOnly) || signedModule.write(bytes + signature) < 0 ||
        !signedModule.commit())
        return fail(path + ": " + signedModule.errorString());
    return 0;
}

int main(int count, char** arguments) {
    if (sodium_init() < 0) return fail("no source of random numbers");
    if (count < 3) return fail("sign --new-key FILE, or sign FILE MODULE...");
    if (arguments[1] == QByteArray("--new-key")) return makeKey(QFile::decodeName(arguments[2]));

    QFile key(QFile::decodeName(arguments[1]));
    const QByteArray secret = key.open(QFile::ReadOnly) ? QByteArray::fromHex(key.readAll()) : QByteArray();
    if (secret.size() != crypto_sign_SECRETKEYBYTES) return fail(key.fileName() + " holds no secret key");
    for (int i = 2; i < count; ++i)
        if (int failure = sign(QFile::decodeName(arguments[i]), secret)) return failure;
    return 0;
}
