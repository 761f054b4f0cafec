#!/usr/bin/env bash
set -euo pipefail
cd "$(dirname "$0")"
source tools/setup/setup.sh

usage() {
    cat <<'HELP'
Usage: ./run.sh [OPTION...]

Installs what is missing, builds the game, starts the local server and opens the game.
The server stops when the game does.

  --region CN|TW|SG|JP   the region's wording and addresses (default CN)
  --build-type TYPE      Dev (default), Version, ZhengShi, AndroidChannel, XianFeng, PingCe, Local or Partner
  --width N, --height N  the window's size (default 1334 x 750)
  --settings FILE        other settings than the shipped ones, such as those of a real server
  --data FOLDER          where the game keeps its downloads, its log and the player's settings
  --no-server            do not start the local server
  --build-only           stop after the build
  -h, --help             show this
HELP
}

# Returns once the server listens. It ends with this script.
start_server() {
    say "Starting the local server"
    local output ready
    exec {output}< <(exec build/release/bin/selvarn-server)
    local pid=$!
    # shellcheck disable=SC2064
    trap "kill $pid 2>/dev/null && wait $pid || true" EXIT
    read -r ready <&"$output" || fail "the local server did not start; to use one that runs already, give --no-server"
    echo "$ready"
}

game_options=()
with_server=true
build_only=false
while (($#)); do
    case $1 in
        -h | --help) usage && exit ;;
        --no-server) with_server=false ;;
        --build-only) build_only=true ;;
        --region | --build-type | --width | --height | --settings | --data)
            (($# > 1)) || fail "$1 needs a value"
            [[ $1 == @(--settings|--data) ]] && value=$(cd "$OLDPWD" && realpath -m "$2") || value=$2
            game_options+=("$1" "$value")
            shift
            ;;
        *) fail "there is no option $1; see --help" ;;
    esac
    shift
done

install_packages
build release game
if $build_only; then exit; fi

[ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] ||
    fail "the game is built, but there is no display to open it on (neither DISPLAY nor WAYLAND_DISPLAY is set)"

if $with_server; then start_server; fi
say "Opening Selvarn"
build/release/bin/selvarn "${game_options[@]}"
