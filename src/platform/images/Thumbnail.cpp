/*
 * Makes a small picture on white from an image file. The size is read first, without decoding the
 * picture, and decides the way. Ordinary pictures are read whole and shrunk in steps by
 * resampled(); huge ones are scaled by the reader, so that the full picture needn't be kept.
 */
#include "platform/images/Thumbnail.h"

#include <QImageReader>
#include <QPainter>

#include <cmath>

namespace {

// Beyond these, a picture isn't held in memory at its full size.
constexpr int LongestSide = 8000;
constexpr qint64 MostPixels = 16'777'216;

QImage drawn(const QImage &image, QSize size, bool smooth) {
    QImage result(size, QImage::Format_ARGB32_Premultiplied);
    // Transparent parts of the image show this white.
    result.fill(Qt::white);
    QPainter painter(&result);
    painter.setRenderHint(QPainter::SmoothPixmapTransform, smooth);
    painter.drawImage(QRect({}, size), image);
    return result;
}

} // namespace

QImage thumbnail::resampled(const QImage &image, double scale) {
    QImage current = image;
    // Each size is made from the full one: otherwise rounding errors would add up.
    const auto resize = [&](double reached) {
        const auto length = [&](int pixels) {
            // Rounds to the nearest pixel but never to 0: at a scale of 0.04, a height of 10 gives
            // 1.
            return std::max(1, static_cast<int>(std::floor(pixels * reached + 0.5)));
        };
        current = drawn(current, {length(image.width()), length(image.height())}, true);
    };
    // For a width of 4000 and a scale of 0.04, this makes 2000, 1000, 500 and 250; the last resize
    // gives 160.
    for (double reached = 0.5; scale < reached; reached /= 2)
        resize(reached);
    resize(scale);
    return current;
}

QImage thumbnail::of(const QString &file) {
    QImageReader reader(file);
    reader.setDecideFormatFromContent(true); // a camera's picture keeps its name, whatever is in it
    reader.setAutoTransform(true);
    // The size before any rotation, which makes no difference here since the box is square.
    const QSize size = reader.size();
    if (size.isEmpty() || (size.width() <= Box && size.height() <= Box))
        return {};
    const int longest = std::max(size.width(), size.height());
    // Either limit is enough: 9000 x 1000 is too long, 5000 x 4000 has too many pixels. The
    // product is 64 bits wide, since 50000 x 50000 overflows an int.
    const bool isHuge = size.width() > LongestSide || size.height() > LongestSide ||
                        qint64(size.width()) * size.height() > MostPixels;
    if (!isHuge) {
        const QImage image = reader.read();
        return image.isNull() ? image : resampled(image, double(Box) / longest);
    }
    // Rounds down: 9000 x 3001 becomes 160 x 53.
    const auto cut = [&](qint64 pixels) { return std::max(1, static_cast<int>(pixels * Box / longest)); };
    reader.setScaledSize({cut(size.width()), cut(size.height())});
    const QImage image = reader.read();
    // Drawn at its own size, only to lay it on white; a rotation may have swapped its sides.
    return image.isNull() ? image : drawn(image, image.size(), false);
}
