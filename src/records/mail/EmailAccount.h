#pragma once

#include "records/Record.h"

#include <QStringList>

// A mail account of the studio, with its servers and limits.
struct EmailAccount : RecordOf<EmailAccount> {
    static const RecordTable &describe();

    enum Encryption { NONE, SSL, TLS, AUTO };
    static const QStringList SMTP_ENCRYPTION; // their labels
    static constexpr int DEFAULT_POP = 110;
    static constexpr int DEFAULT_POP_SSL = 995;
    static constexpr int DEFAULT_SMTP = 25;
    static constexpr int DEFAULT_SMTP_SSL = 465;

    int localID = 0;
    int emailAccountID = 0;
    QString name;
    QString emailAddress;
    QString pop3Server;
    QString smtpServer;
    int popPort = DEFAULT_POP;
    bool popSSL = false;
    QString username;
    QString password;
    int smtpPort = DEFAULT_SMTP;
    int smtpEncryption = NONE;
    bool smtpShareCredentials = true;
    QString smtpUsername;
    QString smtpPassword;
    bool leaveEmailOnServer = false;
    int emailsPerDay = 1;
    int clientsPerEmail = 200;
    bool defaultSend = false;
    int serverTimeout = 60;
    bool accountVerified = false;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    int error = 0;
    QString errorMessage;
};

using EmailAccountPtr = std::shared_ptr<EmailAccount>;
