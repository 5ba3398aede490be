#!/usr/bin/env bash
# Installs what is missing, builds the app and opens it.
set -euo pipefail
cd "$(dirname "$0")"
. scripts/install.sh
install_packages "${BUILD_PACKAGES[@]}"

[ -f build/release/build.ninja ] || cmake -S . -B build/release -G Ninja -DCMAKE_BUILD_TYPE=Release -DKESTROW_TESTS=OFF
cmake --build build/release --target kestrow
exec build/release/kestrow "$@"
