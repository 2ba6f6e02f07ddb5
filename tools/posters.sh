#!/usr/bin/env bash
# Takes the pictures of the loading screen from the gallery's poster: as high as the screen, and wide enough for every
# screen to which they are the nearest. A window may become wider meanwhile; only telephones take the tall one. Needs
# ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/.."
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
for shape in tall:984 wide:1440; do
  printf 'wait 0.5\nshot %s\n' "$PWD/assets/pictures/loading-${shape%:*}.png" >"$folder/script"
  build/knockabout --offscreen --fixed --data "$folder" --scene poster --size "${shape#*:}x1920" --script "$folder/script"
done
# And the window's icon: a square with round corners.
printf 'wait 0.5\nshot %s/icon.png\n' "$folder" >"$folder/script"
build/knockabout --offscreen --fixed --data "$folder" --scene window-icon --size 768x1024 --script "$folder/script"
convert "$folder/icon.png" -crop 768x768+0+0 +repage -alpha set \
  \( -size 768x768 xc:none -fill white -draw 'roundrectangle 12,12 755,755 170,170' \) -compose DstIn -composite \
  -filter Lanczos -resize 128x128 -depth 8 -strip assets/pictures/icon.png
