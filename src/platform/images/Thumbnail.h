#pragma once

#include <QImage>

// Small versions of pictures.
namespace thumbnail {

constexpr int Box = 160; // pixels, in each direction

// The picture made to fit the box, on white. None when it fits already, or can't be read.
QImage of(const QString &file);

// Scales in steps of at most a half, so that every pixel counts.
QImage resampled(const QImage &image, double scale);

} // namespace thumbnail
