#!/usr/bin/env bash
# Plays one script from a fresh data folder, without a display, with fixed clocks and chance: tools/play-script.sh PROGRAM SCRIPT
# A line "#! OPTIONS" at the start of the script gives the program more options. Each further line of that kind begins
# another start of the program, with what the one before it left behind. Pictures go into the folder "shots" beside the
# program. The player has accepted the terms already, except in scripts of the folder "first-start".
set -euo pipefail
program=$(readlink -f "$1"); script=$(readlink -f "$2")
name=$(basename "$script" .txt)
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
shots=$(dirname "$program")/shots/$name
mkdir -p "$shots" "$folder/data"
[[ $script == */first-start/* ]] || cp "$(dirname "$0")/../tests/accepted/preferences" "$folder/data"
# Scripts in a folder named after one of tests/players are played by that one, who has come further.
player=$(dirname "$0")/../tests/players/$(basename "$(dirname "$script")")
if [ -d "$player" ]; then cp "$player"/* "$folder/data"; fi
cd "$shots"

starts=$(grep -c '^#!' "$script" || true)
for start in $(seq 1 "$((starts > 0 ? starts : 1))"); do
  # The lines of the other starts become empty, so that messages name the right line.
  part=$folder/$(basename "$script")
  awk -v wanted="$start" 'BEGIN { at = 1 } /^#!/ && seen++ { ++at } { print at == wanted ? $0 : "" }' "$script" >"$part"
  read -ra options <<<"$(sed -n 's/^#! *//p' "$part")"
  code=0
  "$program" --offscreen --fixed --seed 1 --data "$folder/data" "${options[@]}" --script "$part" || code=$?
  wanted=0; if grep -q '^crash' "$part"; then wanted=137; fi  # killed
  if [ "$code" != "$wanted" ]; then echo "$name: start $start ended with $code, not $wanted" >&2; exit 1; fi
done
