#!/usr/bin/env bash
# A header includes only headers of its own folder and of those before it in the table of docs/architecture.md, where
# "`a` and `b`" are one layer. A name means one type in its namespace: of the inline functions of two the linker takes
# either.
set -euo pipefail
cd "$(dirname "$0")/.."
status=0
find src -name '*.h' | sort | xargs awk '
  FILENAME ~ /\.md$/ {
    if (!/^\| `/ || FNR > last + 1 && last) next  # only the first table
    last = FNR
    split($0, cells, "|"); count = split(cells[2], layers, ","); within = ""
    for (i = 1; i <= count; ++i) {
      ++rank
      for (names = layers[i]; match(names, /`[^`]+`/); names = substr(names, RSTART + RLENGTH)) {
        name = substr(names, RSTART + 1, RLENGTH - 2)
        if (sub(/^engine\//, "", name)) within = "engine/"
        place[within name] = rank
      }
    }
    next
  }
  FNR == 1 {
    split(FILENAME, path, "/"); own = path[2] == "engine" ? "engine/" path[3] : path[2]
    if (!place[own] && own !~ /\.h$/ && !lacks[own]++) { print "error: the table of docs/architecture.md lacks " own; failed = 1 }
  }
  /^#include "/ {
    split($2, path, /["\/]/); other = path[2] == "engine" ? "engine/" path[3] : path[2]
    if (place[own] && place[other] > place[own]) { print "error: " FILENAME ":" FNR " includes " $2 " of a higher folder"; failed = 1 }
  }
  END { if (!rank) { print "error: docs/architecture.md has no table of layers"; failed = 1 } exit failed }
  ' docs/architecture.md || status=1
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
