#!/usr/bin/env bash
# Installs what is missing, builds everything with the sanitizers and runs all tests, without a screen.
set -euo pipefail
cd "$(dirname "$0")"
. scripts/install.sh
install_packages "${BUILD_PACKAGES[@]}" "${TEST_PACKAGES[@]}"

[ -f build/test/build.ninja ] || cmake -S . -B build/test -G Ninja -DCMAKE_BUILD_TYPE=Debug -DKESTROW_SANITIZE=ON
cmake --build build/test
ctest --test-dir build/test --output-on-failure --no-tests=error -j "$(nproc)" "$@"
