#!/usr/bin/env bash
# Installs what is missing, builds the app and opens it: on the service that KESTROW_SERVICE names, or else on a demo
# studio, whose service runs on this machine as long as the app does.
set -euo pipefail
cd "$(dirname "$0")"
. scripts/install.sh
install_packages "${BUILD_PACKAGES[@]}" "${NAME_FONTS[@]}"

[ -f build/release/build.ninja ] || cmake -S . -B build/release -G Ninja -DCMAKE_BUILD_TYPE=Release -DKESTROW_TESTS=OFF
cmake --build build/release --target kestrow
[ -z "${KESTROW_SERVICE:-}" ] || exec build/release/kestrow "$@"

install_packages "${DEMO_PACKAGES[@]}"
. scripts/demo.sh
start_demo "${XDG_DATA_HOME:-$HOME/.local/share}/kestrow-demo-service" build/release/db/BaseKestrow.s3db
echo "The demo studio: log in with business ID Northlight, username ann, password demo."
build/release/kestrow "$@"
