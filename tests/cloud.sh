#!/usr/bin/env bash
# What a player changed before leaving by the back key is there on another device. tests/cloud.sh PROGRAM
set -euo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
# play DEVICE: logs in as Anna, then plays the steps from the input.
play() {
  cp -r "$(dirname "$0")/accepted" "$folder/$2"
  { cat <<'STEPS'; cat; } >"$folder/script"
until MenuScreen 10
wait 0.5
tap Settings
until LogIn 2
wait 0.4
tap LogIn
until AuthLogInPopup 2
wait 0.5
tap Account/Button
until Social 2
wait 0.2
tap Anna
until AuthSuccessPopup 3
wait 0.4
tap Great
gone MenuScreen 3
until MenuScreen 10
wait 0.5
STEPS
  "$1" --offscreen --fixed --size 540x960 --data "$folder/$2" --services "$folder/services" --script "$folder/script" \
    >"$folder/output" 2>&1 || { cat "$folder/output"; exit 1; }
}
music() { grep -ao '"Music":{[^}]*"IsEnabled":[a-z]*' "$folder/$1/AudioManagerSaveData.corvsave" || cat "$folder/$1"/Audio*; }
play "$1" first <<'STEPS'
tap Settings
until CommonSettingsPopup 2
wait 0.5
tap Music/Switch
wait 0.5
key Escape
gone CommonSettingsPopup 2
wait 0.3
key Escape
wait 0.5
key Escape
wait 3
expect "No step is left, since the game has ended"
STEPS
play "$1" second <<<close
[[ $(music first) == *false ]] || { echo "the music is still on: $(music first)"; exit 1; }
[ "$(music first)" = "$(music second)" ] || { echo "the other device has another game: $(music second)"; exit 1; }
