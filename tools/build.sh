#!/usr/bin/env bash
# Installs what is missing, then builds: tools/build.sh BUILD_FOLDER [cmake options] -- TARGET...
set -euo pipefail
cd "$(dirname "$0")/.."

# What root has built in a player's folder the player could never renew.
if [ "$(id -u)" = 0 ] && [ -n "${SUDO_UID:-}" ] && [ ! -O . ]; then
  echo "Please start this without sudo: what root builds and saves here would be lost to you." >&2; exit 1
fi
if [[ $PWD == *[\"\#\$\;\<\>\[\\\|]* ]]; then
  echo "CMake cannot build below a folder with one of \" # \$ ; < > [ \\ | in its name: please rename it. This is $PWD" >&2; exit 1
fi
folder=$1; shift
if [ ! -w . ] || [ -n "$(find "$folder" assets/guids ! -writable -print -quit 2>/dev/null)" ]; then
  echo "Files in this folder belong to somebody else, as after a start with sudo; to get them back: sudo chown -R $(id -un) ${PWD@Q}" >&2; exit 1
fi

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

# A compiler's cache that cannot be written would stop the build, such as for a user without a home.
cache=$(ccache --get-config cache_dir 2>/dev/null) || true
if ! mkdir -p "$cache" 2>/dev/null || [ -n "$(find "$cache" -maxdepth 2 ! -writable -print -quit 2>/dev/null)" ]; then
  export CCACHE_DISABLE=1 HOME="${HOME:-/}"
fi

options=()
while [ $# -gt 0 ] && [ "$1" != -- ]; do options+=("$1"); shift; done
shift || true
# A build that was moved or copied with its checkout would go on compiling what lies where it was made.
kept=$folder/CMakeCache.txt
if [ -f "$kept" ] && [ ! "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$kept")" -ef . ]; then
  sed -i '/^CMAKE_\(HOME_DIRECTORY\|CACHEFILE_DIR\):/d' "$kept"  # its options stay
  rm -f "$folder/build.ninja"
fi
if [ ! -f "$folder/build.ninja" ]; then
  output=$(cmake -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER=clang++-19 "${options[@]}" 2>&1) || { echo "$output" >&2; exit 1; }
fi
cmake --build "$folder" --target "$@" && exit
if [ "$(df --output=avail "$folder" | tail -1)" -lt 100000 ]; then echo "The disk is almost full: a build takes up to a GB." >&2; exit 1; fi
# The linker names but a symbol.
for class in $(comm -23 <(grep -rhoP '^ *FIELDS\(\K\w+' src gallery tests | sort -u) \
                        <(grep -rhoP '^ *REGISTER(_AS)?\((\w+::)*\K\w+' src gallery tests | sort -u)); do
  grep -rnoP "^ *FIELDS\($class\b" src gallery tests | sed "s/: *FIELDS.*/: the .cpp lacks REGISTER($class)/" >&2
done
if grep -q '^BY_FOLDER:BOOL=ON' "$folder/CMakeCache.txt"; then
  echo "$folder compiles the files of a folder as one: if two of them give a name to different things, rename one." >&2
fi
exit 1
