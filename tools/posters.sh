#!/usr/bin/env bash
# Takes the pictures of the loading screen from the gallery's poster: as high as the screen, and wide enough for every
# screen to which they are the nearest. A window may become wider meanwhile; only telephones take the tall one.
set -euo pipefail
cd "$(dirname "$0")/.."
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
for shape in tall:984 wide:1440; do
  printf 'wait 0.5\nshot %s\n' "$PWD/assets/pictures/loading-${shape%:*}.png" >"$folder/script"
  build/knockabout --offscreen --fixed --data "$folder" --scene poster --size "${shape#*:}x1920" --script "$folder/script"
done
