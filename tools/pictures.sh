#!/usr/bin/env bash
set -euo pipefail

if [[ ${1:-} == -* || $# -gt 1 ]]; then
    cat <<'HELP'
Usage: tools/pictures.sh [FOLDER]

Writes a picture of every panel, as the game fills it, in four shapes of screen and in traditional Chinese. The default
folder is build/pictures/panels. PRESET names another build than release.
HELP
    [[ $1 == @(-h|--help) ]]
    exit
fi

folder=$(realpath -m "${1:-$(dirname "$0")/../build/pictures/panels}")
cd "$(dirname "$0")/.."
source tools/setup/setup.sh

preset=${PRESET:-release}
install_packages
build "$preset" selvarn-drive

tours=()
tour() {
    local name=$1
    shift
    rm -f "$folder/$name"/[0-9][0-9][0-9]-*.png
    "build/$preset/bin/selvarn-drive" --pictures "$folder/$name" "$@" tests/journeys/every-panel.journey &
    tours+=($!)
}
say "Touring the game"
tour 16x9 --size 1334x750
tour 4x3 --size 1024x768
tour 3x2 --size 1125x750
tour 19.5x9 --size 1625x750
tour TW --region TW
for pid in "${tours[@]}"; do wait "$pid"; done
say "The pictures are in $folder"
