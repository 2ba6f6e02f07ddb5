#!/usr/bin/env bash
# A level that is left by closing the window counts as an attempt at the next start. tests/levels.sh PROGRAM
set -euo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cp -r "$(dirname "$0")/accepted" "$folder/data"
play() {
  cat >"$folder/script"
  "$1" --offscreen --fixed --size 540x960 --data "$folder/data" --services "$folder/services" --script "$folder/script" \
    >"$folder/output" 2>&1 || { cat "$folder/output"; exit 1; }
}
play "$1" <<'STEPS'
until MenuScreen 10
wait 0.5
tap 0.5 0.45
until GameScreen 2
wait 3.2
close
STEPS
play "$1" <<'STEPS'
until MenuScreen 10
wait 0.5
tap 0.5 0.45
until GameScreen 2
wait 1
close
STEPS
events=$(jq -r 'select(.service == "appmetrica" and (.event | startswith("level_"))) |
  .parameters | "\(.result // "start") \(.time // "") \(.level_name) \(.level_start_num) \(.level_count)"' "$folder/services/events.jsonl")
wanted="start  t1 1 1
leave 3 t1 1 1
start  t1 2 2"
[ "$events" = "$wanted" ] || { printf 'expected\n%s\nbut got\n%s\n' "$wanted" "$events"; exit 1; }
