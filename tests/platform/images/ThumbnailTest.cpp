#include "platform/images/Thumbnail.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

TEST(ThumbnailTest, PicturesFitTheBoxAndKeepTheirProportions) {
    const QTemporaryDir folder;
    const struct {
        QSize picture, thumbnail;
    } cases[] = {
        {{960, 640}, {160, 107}}, {{640, 480}, {160, 120}},   {{641, 427}, {160, 107}},
        {{161, 50}, {160, 50}},   {{8616, 5744}, {160, 106}}, // of a large camera; cut down, not rounded
        {{160, 160}, {}},                                     // small enough as it is
        {{1, 3000}, {1, 160}},
    };
    for (const auto &[picture, expected] : cases) {
        QImage image(picture, QImage::Format_RGB32);
        image.fill(Qt::red);
        const QString file = folder.filePath("tempFile.jpg");
        ASSERT_TRUE(image.save(file, "JPG"));
        const QImage small = thumbnail::of(file);
        EXPECT_EQ(small.size(), expected.isEmpty() ? QSize(0, 0) : expected);
        EXPECT_TRUE(small.isNull() || small.pixelColor(0, 0).red() > 200);
    }
    EXPECT_TRUE(thumbnail::of(folder.filePath("missing")).isNull());
}

TEST(ThumbnailTest, WhatIsTransparentBecomesWhite) {
    const QTemporaryDir folder;
    QImage image(400, 400, QImage::Format_ARGB32);
    image.fill(Qt::transparent);
    ASSERT_TRUE(image.save(folder.filePath("tempFile.jpg"), "PNG"));
    EXPECT_EQ(thumbnail::of(folder.filePath("tempFile.jpg")).pixelColor(80, 80), QColor(Qt::white));
}
