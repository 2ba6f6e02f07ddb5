#!/usr/bin/env bash
# What was changed right before the game is left by the back key is there on the player's next machine, also when the
# services are slow there.
set -euo pipefail
program=$(readlink -f "$1"); accepted=$(readlink -f "$(dirname "$0")/accepted/preferences")
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cd "$folder"

log_in='until MenuScreen 10
wait 1.5
tap Settings
until CommonSettingsPopup 2
wait 0.4
tap LogIn
until AuthLogInPopup 2
wait 0.5
tap Account/Button
until Social 12
wait 0.2
tap Anna
until AuthSuccessPopup 30
wait 0.4
tap Great
gone MenuScreen 3
until MenuScreen 40
wait 1.5
tap Settings
until CommonSettingsPopup 2
wait 0.4'
cat >first <<<"$log_in
expect Music/Switch/Glow
tap Music/Switch
wait 0.3
key Escape
gone CommonSettingsPopup 2
key Escape
wait 0.5
key Escape
wait 3
expect \"No step is left, since the game has ended\""
cat >second <<<"$log_in
expect-not Music/Switch/Glow"

play() { "$program" --offscreen --fixed --size 540x960 --data "$1" --script "$1".txt "${@:2}"; }
mv first first.txt; mv second second.txt
mkdir first second; cp "$accepted" first; cp "$accepted" second
play first
cp -r first/services second/
play second --outside slow
