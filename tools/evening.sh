#!/usr/bin/env bash
# Plays an evening: a story fight, chests, both shops, a stealth level, the calendar and the arena. Prints the frames that
# took the game long and what in them did, what pictures take of the processors, and the memory:
# tools/evening.sh [WIDTHxHEIGHT [MILLISECONDS [MINUTES]]], with so many minutes of touching whatever there is afterwards.
# With MESA_SHADER_CACHE_DISABLE=true it is the first evening on a machine without a graphics card.
set -euo pipefail
cd "$(dirname "$0")/.."
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
mkdir "$folder/data"
cp tests/accepted/preferences tests/players/hoarder/* tests/players/collector/CharacterSkinSaveData.corvsave "$folder/data"
cat >"$folder/script" <<'STEPS'
until MenuScreen 20
until StarterPackPopup 3
wait 0.4
key Escape
gone StarterPackPopup 2
wait 1
tap 0.5 0.45
until GameScreen 10
wait 0.5
fight 1.5 10 120
until ProgressSkinScreen 10
wait 1.4
tap Buttons/Get
until ChestRoomScreen 5
wait 0.8
tap "Chest 1"
wait 0.3
tap "Chest 2"
wait 0.3
tap "Chest 3"
wait 0.8
tap "No thanks"
until MenuScreen 5
wait 1
tap Weapons
until WeaponShopScreen 3
wait 1
tap "Characters tab"
wait 1
key Escape
until MenuScreen 5
wait 1
tap Stealth
until StealthModePopup 2
wait 0.5
tap "Item 1/Play"
until StealthGameScreen 4
win-unseen 5
until StealthWinScreen 5
wait 1
tap Next
until ChestRewardPopup 8
wait 1
tap Open
wait 3
tap Continue
gone ChestRewardPopup 3
tap Window/Close
gone StealthModePopup 2
wait 1
tap Daily
until DailyEventsPopup 2
wait 0.5
tap Play
until GameScreen 5
fight 1.2 8 90
until DailyEventsPopup 10
wait 1
key Escape
gone DailyEventsPopup 3
wait 1
arena
fight 1.5 15 240
wait 3
STEPS
if [ -n "${3:-}" ]; then echo "wander $(($3 * 60))" >>"$folder/script"; fi
build/knockabout --offscreen --fixed --seed 1 --size "${1:-540x960}" --data "$folder/data" --script "$folder/script" \
  --long-frames "${2:-16}" 2>&1 | sed -n '/^Frames that/,$p; /^error/p'
