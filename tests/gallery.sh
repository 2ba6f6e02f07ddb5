#!/usr/bin/env bash
# Every scene of the gallery runs for a while without an error. tests/gallery.sh PROGRAM
set -uo pipefail
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
echo "wait 2" >"$folder/script"
failed=0
for scene in "$(dirname "$0")"/../gallery/*.json; do
  name=$(basename "$scene" .json)
  "$1" --offscreen --fixed --data "$folder/data" --scene "$name" --script "$folder/script" >"$folder/output" 2>&1
  code=$?
  if [ $code = 0 ] && ! grep -q "^error:" "$folder/output"; then continue; fi
  echo "$name ended with $code:"; cat "$folder/output"; failed=1
done
exit $failed
