#!/usr/bin/env bash
# A header includes only headers of its own folder and of those before it in CMakeLists.txt. A name means one type in its
# namespace: of the inline functions of two the linker takes either.
set -euo pipefail
cd "$(dirname "$0")/.."
order="engine $(sed -n '/^add_layer(game/,/)/p' CMakeLists.txt | grep -o 'src/[a-z]*' | sed 's|src/||' | tr '\n' ' ')"
status=0
find src -name '*.h' -print0 | sort -z | xargs -0 awk -v order="$order" '
  BEGIN { count = split(order, folders, " "); for (i = 1; i <= count; ++i) place[folders[i]] = i }
  /^#include "/ {
    split(FILENAME, own, "/"); split($2, path, /["\/]/)
    if (place[path[2]] > place[own[2]]) { print "error: " FILENAME ":" FNR " includes " $2 " of a higher folder"; failed = 1 }
  }
  END { exit failed }' || status=1
find src gallery tests benchmarks -name '*.h' -o -name '*.cpp' | sort | xargs awk '
  FNR == 1 { depth = 0 }
  /^namespace .*{$/ { space[++depth] = $2 == "{" ? FILENAME : $2 }
  /^}  \/\/ namespace/ && depth { --depth }
  /^(class|struct|enum class|enum) [A-Za-z]+/ && !/^[^{]*;/ {
    name = $1 == "enum" && $2 == "class" ? $3 : $2
    if (name ~ /[<:]/) next  # a specialisation, or part of a class
    for (i = depth; i; --i) name = space[i] "::" name
    if (name in first) { print "error: " FILENAME ":" FNR " defines " name " as " first[name] " does"; failed = 1 }
    else first[name] = FILENAME ":" FNR
  }
  END { exit failed }' || status=1
exit $status
