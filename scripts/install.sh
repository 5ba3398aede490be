# Installs the Debian packages that are missing. Sourced by run.sh and test.sh.

install_packages() {
    local missing=()
    local package
    for package in "$@"; do
        dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}"
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    "${as_root[@]}" apt-get update -q
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends "${missing[@]}"
}

BUILD_PACKAGES=(
    g++ cmake ninja-build ccache pkg-config sqlite3
    qt6-base-dev qt6-declarative-dev qt6-declarative-dev-tools libgl1-mesa-dev
    qml6-module-qtquick qml6-module-qtquick-templates qml6-module-qtquick-window qml6-module-qtqml
    qml6-module-qtqml-workerscript qml6-module-qtquick-layouts
    libsqlite3-dev libpugixml-dev qtkeychain-qt6-dev libboost-dev
    fonts-inter fonts-material-design-icons-iconfont
)
TEST_PACKAGES=(libgtest-dev libgmock-dev)
