/*
 * Lets a PHP script fill the folder of a service that already runs, then points the app to that
 * service through environment variables, which the destructor unsets again.
 */
#include "testing/DemoStudio.h"

#include <gtest/gtest.h>

namespace {

constexpr const char *Settings[] = {"KESTROW_SERVICE", "KESTROW_FILES", "KESTROW_ACCOUNT"};

} // namespace

DemoStudio::DemoStudio() {
    QProcess fill;
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("KESTROW_DEMO_FOLDER", service.folder());
    fill.setProcessEnvironment(environment);
    fill.setProcessChannelMode(QProcess::MergedChannels);
    fill.setWorkingDirectory(KESTROW_DEMO);
    fill.start("php", {"studio.php", KESTROW_SEED});
    EXPECT_TRUE(fill.waitForFinished());
    // Errors are merged into the output, so a single warning from the script fails the test too.
    EXPECT_EQ(fill.readAll().toStdString(), "");
    qputenv("KESTROW_SERVICE", service.address().toLatin1());
    qputenv("KESTROW_FILES", service.address().toLatin1() + "/files");
    qputenv("KESTROW_ACCOUNT", "1");
}

DemoStudio::~DemoStudio() {
    for (const char *setting : Settings)
        qunsetenv(setting);
}
