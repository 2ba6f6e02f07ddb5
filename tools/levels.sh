#!/usr/bin/env bash
# How hard levels are: a simulated player plays each so many times, with other chances each time. Prints how many of 100
# tries are won, how long half of them last at most, and who found no end.
# tools/levels.sh PLAYER TRIES LEVEL..., where PLAYER is a step of a script:
#   tools/levels.sh "fight 1.5 15 120" 8 d{1..31}      the calendar by somebody middling; "fight 2 25 120" is a beginner
#   tools/levels.sh "sneak 1.2 8 90" 12 {s,n}{1..4}    stealth by somebody careful; "fight 1.2 8 90" is hasty
# In the story he has the cards that somebody has by then who watches no videos (tools/months.py).
set -euo pipefail
cd "$(dirname "$0")/.."
export player=$1 tries=$2
shift 2

try() {
  local folder wait=0.2 number cards save
  folder=$(mktemp -d)
  cp tests/accepted/preferences tests/players/advanced/* "$folder"
  number=$(grep -o 'levels/[a-z]*/[A-Z0-9]*"' assets/configs/Levels.json | grep -in "/$1\"" | cut -d: -f1)
  if [ -n "$number" ]; then
    cards=$(awk "BEGIN { print int(sqrt($number)) - 1 }")
    save="{\"Levels\":{\"Force\":$cards,\"Speed\":$cards}}"
    printf "\\x$(printf %x ${#save})%s" "$save" >"$folder/IdleControllerPlayerData.corvsave"
  fi
  [[ $1 == [sn]* ]] && wait=$(($2 * 17 % 80 / 10)).3  # each try begins at another moment of the patrols
  printf '%s\n' "until MenuScreen 10" "wait 0.5" "level $1" "wait $wait" "$player" >"$folder/script"
  build/knockabout --offscreen --fixed --size 270x480 --seed "$2" --data "$folder" --script "$folder/script" 2>&1 |
    awk -v level="$1" -v seed="$2" '/^FIGHT/ { print level, $3, $7 } /^error/ { print level, "error: seed", seed, $0 }'
  rm -r "$folder"
}
export -f try
for level; do for seed in $(seq "$tries"); do echo "${level,,} $seed"; done; done |
  xargs -P 2 -I{} bash -c 'try {}' | sort -k1,1V -k3,3n | awk '
    function Print() { if (count) printf "%-4s %3d tries  %3d%% won  %5.1f s\n", name, count, 100 * won / count + 0.5, time[int(count / 2) + 1] }
    /error/ { print; next }
    $1 != name { Print(); name = $1; count = won = 0 }
    { time[++count] = $3; won += $2 == "won" }
    END { Print() }'
