#!/usr/bin/env bash
# The settings show the id of a profile that a real server has given, and the same one when the server is gone. In real
# time, since a server has its own. tests/profile.sh PROGRAM
set -euo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cp "$(dirname "$0")/accepted/preferences" "$folder"
cat >"$folder/script" <<'STEPS'
until MenuScreen 20
wait 0.5
tap Settings
until CommonSettingsPopup 5
wait 0.5
expect ProfileId
STEPS
address=unix:$folder/backend
play() { "$1" --offscreen --size 540x960 --data "$folder" --script "$folder/script" "${@:2}" >"$folder/output" 2>&1 || { cat "$folder/output"; exit 1; }; }
known() { grep -q "$1" "$folder/output" || { cat "$folder/output"; echo "not said: $1"; exit 1; }; }
play "$1" --profile-server "$address" --profiles "$address"
known "Profile created"
play "$1" --profiles "$address"
sed -i 's/^expect ProfileId/expect-not ProfileId/' "$folder/script"
play "$1"
