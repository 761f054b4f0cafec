#!/usr/bin/env bash
set -euo pipefail
cd "$(dirname "$0")"
source tools/setup/setup.sh

if [[ ${1:-} == @(-h|--help) ]]; then
    cat <<'HELP'
Usage: ./test.sh [CTEST OPTION...]

Installs what is missing, builds the release preset and runs every test. It needs no display.
Options go to ctest: ./test.sh -R Tween runs the tests whose names contain "Tween".
HELP
    exit
fi

install_packages
build release
run_tests release "$@"
