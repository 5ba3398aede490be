# Installs the Debian packages that are missing. Sourced by run.sh and test.sh.

install_packages() {
    local missing=()
    local package
    for package in "$@"; do
        dpkg-query -W -f='${db:Status-Status}\n' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}"
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    # The installation decides, since the update also fails for sources that have none of these packages.
    if ! "${as_root[@]}" sh -c 'apt-get update -q
        DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends "$@"' sh "${missing[@]}"; then
        echo "These packages are missing and couldn't be installed. As root, on Debian 12, this does it:" >&2
        echo "    apt-get update; apt-get install --no-install-recommends ${missing[*]}" >&2
        exit 1
    fi
}

BUILD_PACKAGES=(
    g++ cmake ninja-build ccache pkg-config sqlite3
    qt6-base-dev qt6-declarative-dev qt6-declarative-dev-tools qt6-wayland libgl1-mesa-dev
    qml6-module-qtquick qml6-module-qtquick-templates qml6-module-qtquick-window qml6-module-qtqml
    qml6-module-qtqml-workerscript qml6-module-qtquick-dialogs
    qml6-module-qtmultimedia # for the camera
    qml6-module-qtquick-controls qml6-module-qtquick-layouts qml6-module-qt-labs-folderlistmodel # for the dialogs
    libsqlite3-dev libpugixml-dev qtkeychain-qt6-dev libboost-dev libquazip1-qt6-dev
    fonts-inter fonts-material-design-icons-iconfont
)
NAME_FONTS=(fonts-noto-core fonts-droid-fallback fonts-nanum) # clients have names from all over the world
DEMO_PACKAGES=(php-cli php-soap php-xml php-sqlite3 php-zip)
TEST_PACKAGES=(libgtest-dev libgmock-dev
    qt6-base-private-dev # for a keyboard on the screen
    "${DEMO_PACKAGES[@]}")

# ccache fails where it can't write.
[ -w "${HOME:-}" ] || export CCACHE_DISABLE=1
