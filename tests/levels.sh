#!/usr/bin/env bash
# What is remembered and reported of levels that are won, lost, restarted, and left by closing the window.
# tests/levels.sh PROGRAM
set -euo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cp -r "$(dirname "$0")/accepted" "$folder/data"
play() {
  cat >"$folder/script"
  "$1" --offscreen --fixed --size 540x960 --data "$folder/data" --services "$folder/services" --script "$folder/script" \
    >"$folder/output" 2>&1 || { cat "$folder/output"; exit 1; }
}
expect() { [ "$1" = "$2" ] || { printf 'expected\n%s\nbut got\n%s\n' "$2" "$1"; exit 1; }; }
# Name, whether it was ever won, attempts since then, and seconds of those that have ended.
progress() {
  LC_ALL=C sed 's/^[^{]*//' "$folder/data/LevelsSaveDataMain.corvsave" | jq -r '.Datas.default.LevelsProgress |
    to_entries[] | "\(.key) \(.value.IsCompleted) \(.value.AttemptCount) \(.value.AttemptsTime)"'
}

play "$1" <<'STEPS'
until MenuScreen 10
wait 0.5
tap 0.5 0.45
until GameScreen 2
wait 2.2
end win
until WinScreen 6
wait 3
tap Next
until MenuScreen 5
wait 1
tap 0.5 0.45
until GameScreen 2
wait 4.2
end lose
until LoseScreen 6
wait 3
tap Next
until MenuScreen 5
wait 1
tap 0.5 0.45
until GameScreen 2
wait 1.2
end restart
wait 3.2
close
STEPS
expect "$(progress)" "g1 false 3 5
t1 true 0 0"
play "$1" <<'STEPS'
until MenuScreen 10
wait 0.5
tap 0.5 0.45
until GameScreen 2
wait 1
close
STEPS
expect "$(progress)" "g1 false 4 8
t1 true 0 0"

events=$(jq -r 'select(.service == "appmetrica" and (.event | startswith("level_"))) |
  .parameters | "\(.result // "start") \(.time // "") \(.level_name) \(.level_start_num) \(.level_count)"' "$folder/services/events.jsonl")
expect "$events" "start  t1 1 1
win 2 t1 1 1
start  g1 1 2
lose 4 g1 1 2
start  g1 2 3
restart 1 g1 2 3
lose 1 g1 2 3
start  g1 3 4
leave 3 g1 3 4
start  g1 4 5"
