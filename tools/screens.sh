#!/usr/bin/env bash
# Makes sheets of all screens and popups, in three shapes and three languages, and prints the buttons that are hard to
# touch, and texts that are small, cut off or not translated. "first" is a strip of a new player's first ten seconds,
# "levels" the first moment of each level of the story, whether they look alike or crowded:
# tools/screens.sh [FOLDER [SHEET...]], where a sheet is called "9to16-de".
set -euo pipefail
cd "$(dirname "$0")/.."
folder=$(realpath -m "${1:-build/screens}"); shift || true; mkdir -p "$folder"
sheets=" $* "
left=$(jq -r '.. | .left? // empty | .[]' gallery/sheet.json)
names=$(cd assets/screens && LC_ALL=C ls -- *.json | sed 's/\.json$//' | grep -vxF "$left")

sheet() {  # SHAPE WIDTHxHEIGHT LANGUAGE LOCALE
  local pictures=$folder/$1-$3; rm -rf "$pictures"; mkdir -p "$pictures/data"
  cp tests/accepted/preferences tests/players/advanced/* "$pictures/data"
  { echo "until MenuScreen 20"; echo "wait 1"; for name in $names; do echo "key Right"; echo "wait 1.2"; echo "shot $pictures/$name.png"; done; echo "key Right"; } >"$pictures/script"
  build/knockabout --offscreen --fixed --data "$pictures/data" --locale "$4" --scene sheet --size "$2" --script "$pictures/script" 2>&1 |
    sed -nE "s/^[A-Z][A-Za-z]+(Popup|PopUp|Screen): |^error/$1 $3 &/p" || true
  montage -label '%t' "$pictures"/*.png -tile 10x -geometry 270x+6+6 -background '#404040' -fill white "$folder/$1-$3.png"
}
export -f sheet; export folder names

strip() {
  local pictures=$folder/first; rm -rf "$pictures"; mkdir -p "$pictures/data"
  { for at in $(seq 10 15); do echo "shot $pictures/$at.png"; echo "wait 0.3"; done; echo "until Accept 10"; echo "tap Accept"
    for at in $(seq 16 31); do echo "wait 0.5"; echo "shot $pictures/$at.png"; done; } >"$pictures/script"
  build/knockabout --offscreen --fixed --data "$pictures/data" --script "$pictures/script" 2>&1 | grep '^error' || true
  montage "$pictures"/*.png -tile 11x -geometry 250x+4+4 -background '#404040' "$folder/first.png"
}

levels() {
  local pictures=$folder/levels number=0; rm -rf "$pictures"; mkdir -p "$pictures/data"
  cp tests/accepted/preferences tests/players/advanced/* "$pictures/data"
  { echo "until MenuScreen 20"
    for level in $(jq -r '.. | .levelTemplateAsset? // empty | split("/")[-1]' <(grep -v '^ *//' assets/configs/Levels.json)); do
      printf 'level %s\nwait 1.5\nshot %s/%02d-%s.png\n' "$level" "$pictures" $((++number)) "$level"; done; } >"$pictures/script"
  build/knockabout --offscreen --fixed --data "$pictures/data" --size 540x960 --script "$pictures/script" 2>&1 | grep '^error' || true
  montage -label '%t' "$pictures"/*.png -tile 17x -geometry 220x+3+3 -background '#404040' -fill white "$folder/levels.png"
}

is_wanted() { [[ -z ${sheets// /} || $sheets == *" $1 "* ]]; }
if is_wanted first; then strip; fi
if is_wanted levels; then levels; fi
for language in "en en_US" "de de_NA" "ar ar_EG"; do
  for shape in "3to4 720x960" "9to16 540x960" "9to21 540x1260"; do
    if is_wanted "${shape% *}-${language% *}"; then echo "$shape $language"; fi
  done
done | xargs -r -P 3 -L 1 bash -c 'sheet "$@"' sheet
echo "The sheets are in $folder"
