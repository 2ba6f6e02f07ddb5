#!/usr/bin/env bash
# A header includes only headers of its own folder and of those before it in CMakeLists.txt.
set -euo pipefail
cd "$(dirname "$0")/.."
order="engine $(sed -n '/^add_layer(game/,/)/p' CMakeLists.txt | grep -o 'src/[a-z]*' | sed 's|src/||' | tr '\n' ' ')"
find src -name '*.h' -print0 | sort -z | xargs -0 awk -v order="$order" '
  BEGIN { count = split(order, folders, " "); for (i = 1; i <= count; ++i) place[folders[i]] = i }
  /^#include "/ {
    split(FILENAME, own, "/"); split($2, path, /["\/]/)
    if (place[path[2]] > place[own[2]]) { print "error: " FILENAME ":" FNR " includes " $2 " of a higher folder"; failed = 1 }
  }
  END { exit failed }'
