#!/usr/bin/env bash
set -euo pipefail
shopt -s extglob
cd "$(dirname "$0")/.."
source tools/setup/setup.sh

usage() {
    cat <<'HELP'
Usage: tools/balance.sh [OPTION...] [DREAMLAND:STEP...]

Lets the automatic player play each step once for every seed, each time with a new account, and prints how often it won.
Steps count from 0, as "progress" does in tpl_dreamland_progress. The default is 1:0 1:2 1:5.
Fails when a run ends in an error, or when 1:0 is not won in 60 to 90 % of the runs.

  --runs N      the seeds 1 to N (default 200)
  --jobs N      how many runs play side by side (default: one for each processor)
  --drive FILE  this selvarn-drive, instead of building the release one
  --log FILE    keep the line of every run
  -h, --help    show this
HELP
}

# play DREAMLAND STEP SEED prints one line: the step, the seed, and the player's report or the error.
play() {
    # The rules know nothing of frames, so a few will do.
    local script=$'login\nframe-rate 5' report
    # The harder steps of every dreamland open together, once the last one has been cleared.
    if (($2 > 5)); then script+=$'\nreach 6 6'; fi
    script+=$'\n'"reach $1 $2"$'\n'"run $1"
    report=$("$drive" --seed "$3" --clock 1800000000 <<<"$script" 2>&1) || report="error ${report##*$'\n'}"
    echo "$1:$2 $3 ${report##*$'\n'}"
}

summarise() {
    awk -v step="$1" '
        $1 != step { next }
        { runs++ }
        $3 == "won" { won++ }
        $3 == "lost" && $8 == "Boss:" { atBoss++ }
        $3 == "error" { errors++; print }
        END {
            share = 100 * won / runs
            printf "%-5s won %d of %d (%.0f %%), lost %d to a boss and %d on the way, %d errors\n", step, won, runs,
                share, atBoss, runs - won - atBoss - errors, errors
            exit (errors > 0 || (step == "1:0" && (share < 60 || share > 90)))
        }' "$log"
}

runs=200 jobs=$(nproc) drive='' log='' steps=()
while (($#)); do
    case $1 in
        -h | --help) usage && exit ;;
        --runs | --jobs)
            [[ ${2:-} == [1-9]*([0-9]) ]] || fail "$1 needs a number"
            declare "${1#--}=$2"
            shift
            ;;
        --drive | --log)
            (($# > 1)) || fail "$1 needs a file"
            declare "${1#--}=$(cd "$OLDPWD" && realpath -m "$2")"
            shift
            ;;
        +([0-9]):+([0-9])) steps+=("$1") ;;
        *) fail "there is no option $1; see --help" ;;
    esac
    shift
done
((${#steps[@]})) || steps=(1:0 1:2 1:5)

if [ -z "$drive" ]; then
    install_packages
    build release selvarn-drive
    drive=build/release/bin/selvarn-drive
fi
if [ -z "$log" ]; then
    log=$(mktemp)
    trap 'rm "$log"' EXIT
fi
: >"$log"

export drive
export -f play
balanced=true
for step in "${steps[@]}"; do
    seq "$runs" | xargs -P "$jobs" -n 1 bash -c 'play "$@"' - "${step%:*}" "${step#*:}" >>"$log"
    summarise "$step" || balanced=false
done
$balanced
