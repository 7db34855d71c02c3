#include "platform/keychain.h"

#include <qt6keychain/keychain.h>

static const QString service = "quillmarsh", key = "account";

void SystemKeychain::read(std::function<void(const QString& secret)> told) {
    auto* job = new QKeychain::ReadPasswordJob(service);  // deletes itself when done
    job->setKey(key);
    QObject::connect(job, &QKeychain::Job::finished, job, [job, told] { told(job->textData()); });
    job->start();
}

void SystemKeychain::write(const QString& secret) {
    if (secret.isEmpty()) {
        auto* job = new QKeychain::DeletePasswordJob(service);
        job->setKey(key);
        return job->start();
    }
    auto* job = new QKeychain::WritePasswordJob(service);
    job->setKey(key);
    job->setTextData(secret);
    job->start();
}
