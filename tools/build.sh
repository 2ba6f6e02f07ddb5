#!/usr/bin/env bash
# Installs what is missing, then builds: tools/build.sh BUILD_FOLDER [cmake options] -- TARGET...
set -euo pipefail
cd "$(dirname "$0")/.."

wanted=$(grep -v '^#' tools/packages.txt)
missing=$(comm -23 <(sort <<<"$wanted") <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' | sed -n 's/^ii  *//p' | sort -u))
if [ -n "$missing" ]; then
  missing=$(tr '\n' ' ' <<<"$missing")
  if [ "$(id -u)" = 0 ]; then as_root=(); elif command -v sudo >/dev/null; then as_root=(sudo); else
    echo "Please install these Debian packages first: $missing" >&2; exit 1; fi
  echo "Installing: $missing"
  "${as_root[@]}" apt-get update -qq
  # shellcheck disable=SC2086
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
fi

# Where the compiler's cache cannot be written it would stop the build, such as for a user without a home.
cache=$(ccache --get-config cache_dir)
{ mkdir -p "$cache" && [ -w "$cache" ]; } 2>/dev/null || export CCACHE_DISABLE=1

folder=$1; shift
options=()
while [ $# -gt 0 ] && [ "$1" != -- ]; do options+=("$1"); shift; done
shift || true
# A build that was moved or copied with its checkout would go on compiling what lies where it was made.
if [ -f "$folder/build.ninja" ] && [ ! "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt")" -ef . ]; then
  sed -i '/^CMAKE_\(HOME_DIRECTORY\|CACHEFILE_DIR\):/d' "$folder/CMakeCache.txt"
  rm "$folder/build.ninja"
fi
if [ ! -f "$folder/build.ninja" ]; then
  cmake -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 "${options[@]}" >"$folder.log" 2>&1 || { cat "$folder.log" >&2; exit 1; }
  rm -f "$folder.log"
fi
cmake --build "$folder" --target "$@" && exit
# The linker names but a symbol.
for class in $(comm -23 <(grep -rhoP '^ *FIELDS\(\K\w+' src gallery tests | sort -u) \
                        <(grep -rhoP '^ *REGISTER(_AS)?\((\w+::)*\K\w+' src gallery tests | sort -u)); do
  grep -rnoP "^ *FIELDS\($class\b" src gallery tests | sed "s/: *FIELDS.*/: the .cpp lacks REGISTER($class)/" >&2
done
if grep -q '^BY_FOLDER:BOOL=ON' "$folder/CMakeCache.txt"; then
  echo "$folder compiles the files of a folder as one: if two of them give a name to different things, rename one." >&2
fi
exit 1
