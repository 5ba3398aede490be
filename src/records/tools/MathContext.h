#pragma once

// Says to how many places after the decimal point a result is rounded, and how.
struct MathContext {
    enum RoundingMode {
        ROUND_UP,
        ROUND_DOWN,
        ROUND_CEILING,
        ROUND_FLOOR,
        ROUND_HALF_UP,
        ROUND_HALF_DOWN,
        ROUND_HALF_EVEN,
        ROUND_UNNECESSARY, // truncates like ROUND_DOWN and never complains
    };

    int precision = 7; // below zero: tens, hundreds, ...
    RoundingMode roundingMode = ROUND_HALF_EVEN;
};
