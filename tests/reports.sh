#!/usr/bin/env bash
# What analytics hear of a start, a visit to the settings and the end. tests/reports.sh PROGRAM
set -euo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cp -r "$(dirname "$0")/accepted" "$folder/data"
cat >"$folder/script" <<'STEPS'
until MenuScreen 10
wait 0.5
tap Settings
until CommonSettingsPopup 2
wait 0.4
tap Close
gone CommonSettingsPopup 2
close
STEPS
"$1" --offscreen --fixed --size 540x960 --data "$folder/data" --services "$folder/services" --script "$folder/script" \
  >"$folder/output" 2>&1 || { cat "$folder/output"; exit 1; }
events() { jq -r "select(.service == \"appmetrica\") | $1" "$folder/services/events.jsonl"; }
failed=0
# expect WHAT WANTED GOT
expect() { [ "$2" = "$3" ] || { printf '%s: expected\n%s\nbut got\n%s\n' "$@"; failed=1; }; }

# Each scene counts its loading steps from 1.
steps=$(events 'select(.event == "technical") | .parameters.step_name' | sed 's/_.*//')
count=$(grep -c . <<<"$steps"); second=$(grep -n '^01$' <<<"$steps" | tail -1 | cut -d: -f1)
expect "numbers of the loading steps" "$(seq -f %02g $((second - 1)); seq -f %02g $((count - second + 1)))" "$steps"
expect "the first start" true "$(events 'select(.event == "technical") | .parameters.first_start' | sort -u)"
expect "windows" "menu_screen open
common_settings_popup open
common_settings_popup close" "$(events 'select(.event == "open_window") | .parameters | "\(.window_id) \(.action)"')"
# Twice would show as two members of one name.
for name in cheater coins nickname payer playtime playtime_ingame uid; do
  expect "$name in the last event" 1 "$(grep '"appmetrica"' "$folder/services/events.jsonl" | tail -1 | grep -o "\"$name\":" | wc -l)"
done

# From the moment at which the test tools are there, every event says so.
"$1" --offscreen --fixed --size 540x960 --developer --data "$folder/data" --services "$folder/tester" \
  --script "$folder/script" >"$folder/output" 2>&1 || { cat "$folder/output"; exit 1; }
expect "cheater" "true" "$(jq -r 'select(.service == "appmetrica") | "\(.event) \(.parameters.cheater)"' \
  "$folder/tester/events.jsonl" | sed -n '/^player_cheater/,$p' | sed 's/.* //' | sort -u)"
exit $failed
