#!/usr/bin/env bash
# How hard the arena is: simulated players fight as one does with a finger. Prints how many of 100 fights are won and
# how long half of them last at most, by arena, by number of opponents and by number of fights played before.
# tools/fights.sh [PLAYERS [FIGHTS [RHYTHM [DEGREES [BEFORE]]]]], with the arguments of the script step "fight" and the
# number of fights that each player has behind him. Without arguments: somebody middling, no longer a beginner.
set -euo pipefail
cd "$(dirname "$0")/.."
players=${1:-12} fights=${2:-10} before=${5:-25}
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
{ printf 'until MenuScreen 20\nwait 1\n'; for _ in $(seq "$fights"); do printf 'arena\nfight %s %s 240\n' "${3:-1.5}" "${4:-15}"; done; } >"$folder/script"

player() {
  local data=$folder/$1
  mkdir "$data"; cp tests/accepted/preferences tests/players/veteran/* "$data"
  # A save begins with its length.
  local save='{"CompletedArenaLevelsCount":'$before'}'
  printf '%b%s' "\\x$(printf %x ${#save})" "$save" >"$data/LocalStatisticsData.corvsave"
  timeout 600 build/knockabout --offscreen --fixed --size 540x960 --data "$data" --seed "$1" --script "$folder/script" 2>&1 |
    awk -v number="$before" -v seed="$1" '/^FIGHT/ { print number++, $0 } /^error/ { print "error: seed", seed, $0 }'
}
export -f player; export folder before
seq "$players" | xargs -P 2 -I {} bash -c 'player {}' >"$folder/log"
grep '^error' "$folder/log" || true
awk '$2 == "FIGHT" { print $3, $4, $8; print $6 " opponents", $4, $8; print "fight " $1 + 1, $4, $8; print "all", $4, $8 }' "$folder/log" |
  sed -E 's/ (won|lost) /\t\1\t/' | sort -t$'\t' -k1,1V -k3,3n | awk -F'\t' '
    function Print() { if (count) printf "%-12s %4d fights  %3d%% won  %5.1f s  (a tenth is over by %.1f s, nine by %.1f s)\n", name, count, 100 * won / count + 0.5, time[int(count / 2) + 1], time[int(count / 10) + 1], time[int(count * 0.9 - 0.01) + 1] }
    $1 != name { Print(); name = $1; count = won = 0 }
    { time[++count] = $3; won += $2 == "won" }
    END { Print() }'
