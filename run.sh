#!/usr/bin/env bash
set -euo pipefail
cd "$(dirname "$0")"
source tools/setup/setup.sh

usage() {
    cat <<'HELP'
Usage: ./run.sh [OPTION...]

Installs what is missing, builds the game, starts the local server and opens the game.
The server stops when the game does. Without a display the automatic player plays one run
instead, and leaves its pictures in build/pictures/run/.

  --region CN|TW|SG|JP   the region's wording, addresses and offers (default CN)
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
    exec {output}< <(exec build/release/bin/selvarn-server "${shared_options[@]}")
    local pid=$!
    # shellcheck disable=SC2064
    trap "kill $pid 2>/dev/null && wait $pid || true" EXIT
    read -r ready <&"$output" || fail "the local server did not start; to use one that runs already, give --no-server"
    echo "$ready"
}

# Of the options, only those that say which game it is apply.
play_unseen() {
    local pictures=$PWD/build/pictures/run
    say "There is no display (neither DISPLAY nor WAYLAND_DISPLAY is set), so the automatic player plays one run instead"
    build release selvarn-drive
    rm -rf "$pictures"
    build/release/bin/selvarn-drive --pictures "$pictures" --size "${width}x$height" "${shared_options[@]}" <<<$'login\nrun'
    say "Its pictures are in $pictures"
}

game_options=()
shared_options=()
width=1334
height=750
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
            case $1 in
                --region | --build-type) shared_options+=("$1" "$value") ;;
                --width) width=$value ;;
                --height) height=$value ;;
            esac
            shift
            ;;
        *) fail "there is no option $1; see --help" ;;
    esac
    shift
done

install_packages
build release game
if $build_only; then exit; fi

if [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then
    play_unseen
    exit
fi

if $with_server; then start_server; fi
say "Opening Selvarn"
build/release/bin/selvarn "${game_options[@]}"
