#!/usr/bin/env bash
# A scene of the gallery runs for a while without an error. tests/gallery.sh PROGRAM SCENE
set -uo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
echo "wait 2" >"$folder/script"
"$1" --offscreen --fixed --data "$folder/data" --scene "$2" --script "$folder/script" 2>&1 | tee "$folder/output"
[ "${PIPESTATUS[0]}" = 0 ] && ! grep -q "^error:" "$folder/output"
