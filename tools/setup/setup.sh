# What run.sh, test.sh and .ci/run share. They source it from the root of the checkout.

say() { printf '\033[1m==> %s\033[0m\n' "$*"; }
[ -t 1 ] || say() { printf '==> %s\n' "$*"; }

fail() {
    printf '%s: %s\n' "${0##*/}" "$*" >&2
    exit 1
}

# Installs those packages of packages.txt that this machine lacks.
install_packages() {
    command -v dpkg-query >/dev/null || {
        say "This is not Debian: assuming that the equivalents of packages.txt are installed"
        return
    }
    local missing
    missing=$(comm -23 <(sed -E '/^(#|$)/d' packages.txt | sort -u) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u) | xargs)
    [ -n "$missing" ] || return 0

    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "there is no sudo; as root, run: apt-get install $missing"
        as_root=(sudo)
    fi
    say "Installing $missing"
    "${as_root[@]}" apt-get update -q
    # shellcheck disable=SC2086
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends $missing
}

# build PRESET [TARGET...]: brings build/PRESET up to date.
build() {
    local preset=$1
    shift
    say "Building $preset"
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" --log-level=WARNING
    cmake --build --preset "$preset" ${1:+--target "$@"}
}

# run_tests PRESET [CTEST OPTION...]
run_tests() {
    local preset=$1
    shift
    say "Testing $preset"
    env -u DISPLAY -u WAYLAND_DISPLAY ctest --preset "$preset" --parallel "$(nproc)" "$@"
}
