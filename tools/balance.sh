#!/usr/bin/env bash
set -euo pipefail
shopt -s extglob
cd "$(dirname "$0")/.."
source tools/setup/setup.sh

usage() {
    cat <<'HELP'
Usage: tools/balance.sh [OPTION...] [DREAMLAND:STEP[@DAYS]...]

Lets the automatic player play each step once for every seed, and prints how often it won. Each run has an account of its
own, which has just come that far, or has what an active player owns after so many days. Steps count from 0, as "progress"
does in tpl_dreamland_progress; with DAYS he plays the newest one of that dreamland. The default is 1:0 and five stages of
growth.
Fails when a run ends in an error, when a step is never won, or when 1:0 is not won in 60 to 90 % of the runs.

  --runs N      the seeds 1 to N (default: 200 for 1:0, and 30 for any other step)
  --team N      which of a new account's teams plays (default 1)
  --jobs N      how many runs play side by side (default: one for each processor)
  --drive FILE  this selvarn-drive, instead of building the release one
  --log FILE    keep the line of every run
  -h, --help    show this
HELP
}

# play STEP SEED prints one line: the step, the seed, and the player's report or the error.
play() {
    # The rules know nothing of frames, so a few will do.
    local dreamland step days script report
    IFS=:@ read -r dreamland step days <<<"$1"
    printf -v script '%s\n' login 'frame-rate 5' "grow ${days:-0}" "arrive $dreamland $step" "team $team" "run $dreamland"
    # An account's luck follows from the clock, so every seed begins on another day.
    report=$("$drive" --seed "$2" --clock $((1800000000 + 86400 * $2)) <<<"$script" 2>&1) || report="error ${report##*$'\n'}"
    echo "$1 $2 ${report##*$'\n'}"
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
            printf "%-7s won %d of %d (%.0f %%), lost %d to a boss and %d on the way, %d errors\n", step, won, runs,
                share, atBoss, runs - won - atBoss - errors, errors
            exit (errors > 0 || won == 0 || (step == "1:0" && (share < 60 || share > 90)))
        }' "$log"
}

runs='' team=1 jobs=$(nproc) drive='' log='' steps=()
while (($#)); do
    case $1 in
        -h | --help) usage && exit ;;
        --runs | --team | --jobs)
            [[ ${2:-} == [1-9]*([0-9]) ]] || fail "$1 needs a number"
            declare "${1#--}=$2"
            shift
            ;;
        --drive | --log)
            (($# > 1)) || fail "$1 needs a file"
            declare "${1#--}=$(cd "$OLDPWD" && realpath -m "$2")"
            shift
            ;;
        +([0-9]):+([0-9])?(@+([0-9]))) steps+=("$1") ;;
        *) fail "there is no option $1; see --help" ;;
    esac
    shift
done
((${#steps[@]})) || steps=(1:0 1:2 2:2@1 2:3@7 5:6@30 6:9@90)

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

export drive team
export -f play
balanced=true
for step in "${steps[@]}"; do
    if [ "$step" = 1:0 ]; then seeds=200; else seeds=30; fi
    seq "${runs:-$seeds}" | xargs -P "$jobs" -n 1 bash -c 'play "$@"' - "$step" >>"$log"
    summarise "$step" || balanced=false
done
$balanced
