# Shared by ./play, ./test and .ci/run: packages, configuring, building.
# Everything said here goes to stderr; stdout belongs to the program that is started.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

packages=(
    cmake ninja-build clang-19 clang-format-19 libclang-rt-19-dev libc++-19-dev mold ccache pkg-config python3
    libsdl2-dev libgles-dev libegl-dev libgl1-mesa-dri libfreetype-dev libharfbuzz-dev
    libopenal-dev libvorbis-dev libcurl4-openssl-dev libssl-dev zlib1g-dev libpng-dev libjpeg-dev nlohmann-json3-dev
    librsvg2-dev libcairo2-dev libgtest-dev libbenchmark-dev
)

say() { printf '%s\n' "$*" >&2; }

# Installs what is missing, by name.
install_packages() {
    command -v apt-get >/dev/null || return 0  # another distribution: configuring tells what is missing
    local missing=() have
    # dpkg-query fails when it doesn't know one of them, which is no error here.
    have=$(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' "${packages[@]}" 2>/dev/null | sed -n 's/^ii *//p') || true
    for package in "${packages[@]}"; do
        grep -qx "$package" <<<"$have" || missing+=("$package")
    done
    [ ${#missing[@]} = 0 ] && return
    local sudo=
    if [ "$(id -u)" != 0 ]; then
        if ! sudo -n true 2>/dev/null && ! { [ -t 0 ] && command -v sudo >/dev/null; }; then
            say "Some packages are missing. As root, run this once, then try again:"
            say "    apt-get update && apt-get install -y ${missing[*]}"
            exit 1
        fi
        sudo=sudo
    fi
    say "Installing ${missing[*]}"
    # A new machine may still be updating itself: wait for that.
    $sudo env DEBIAN_FRONTEND=noninteractive bash -c '
        install() { apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=600 "$@"; }
        install "$@" || {
            while lslocks -no PATH | grep -qx /var/lib/apt/lists/lock; do sleep 1; done  # apt-get update gives up
            apt-get update && install "$@"
        }
    ' apt "${missing[@]}" </dev/null >&2
}

# build PRESET TARGET...
build() {
    local preset=$1 source log quiet=--quiet
    shift
    # A build that was copied along with its folder, or moved, would go on building the old place.
    source=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$root/build/$preset/CMakeCache.txt" 2>/dev/null) || true
    if [ -w "$root/build/$preset" ] && [ ! "$source" -ef "$root" ]; then  # a link may lead there
        rm -rf "$root/build/$preset"
    fi
    if [ ! -f "$root/build/$preset/build.ninja" ]; then
        say "Building for the first time ($preset); this takes 3 minutes on 8 cores, 10 on 2"
        log=$(cd "$root" && cmake --preset "$preset" 2>&1) || {
            say "$log"
            command -v apt-get >/dev/null || say "Install what tools/setup.sh lists, by your own package manager."
            exit 1
        }
    fi
    if [ ! -w "$root/build/$preset" ]; then
        say "build/$preset can't be written to; taking what was built before"
        return
    fi
    [ -e "$root/compile_commands.json" ] || ln -sfn "build/$preset/compile_commands.json" "$root/compile_commands.json"
    [ ! -t 2 ] || quiet=  # one line that counts, where somebody looks at it
    ninja -C "$root/build/$preset" $quiet "$@" >&2
}
