#!/usr/bin/env bash
# `play` in a folder that is renamed, copied or somebody else's: with a program of one line, since the game takes minutes.
set -euo pipefail
source=$(readlink -f "$(dirname "$0")/..")
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cd "$folder"; chmod 755 .
failed=0

# expect "PART OF THE OUTPUT" COMMAND ...
expect() {
  local output
  output=$("${@:2}" 2>&1) || true
  [[ $output == *"$1"* ]] && return
  echo "expected \"$1\" from: ${*:2}"; echo "got: $output"; failed=1
}
says() { echo "int main() { return std::puts(\"$2\" MARK) < 0; }" >"$1/main.cpp"; }

mkdir -p first/tools
cp "$source/play" first; cp "$source/tools/build.sh" first/tools; echo bash >first/tools/packages.txt
cat >first/CMakeLists.txt <<'END'
cmake_minimum_required(VERSION 3.25)
project(knockabout CXX)
set(MARK "" CACHE STRING "")
set(CMAKE_CXX_COMPILER_LAUNCHER ccache)
add_executable(knockabout main.cpp)
target_compile_options(knockabout PRIVATE -include cstdio "-DMARK=\"${MARK}\"")
END
says first one
first/tools/build.sh build -DMARK=! -- knockabout >/dev/null
cp -r first copy; says copy two; touch -d 2020-01-01 copy/main.cpp  # older than what was built from another
expect "two!" copy/play
expect "one!" first/play
mv first "Zoë's place (2)"; says "Zoë's place (2)" three
expect "three!" "Zoë's place (2)/play"
cp -r copy "copy [3]"
expect "please rename it" "copy [3]/play"

if [ "$(id -u)" = 0 ]; then
  somebody=(setpriv --reuid=nobody --clear-groups env HOME=/nonexistent)
  says copy four
  expect "two!" "${somebody[@]}" copy/play  # as it was built
  chown nobody copy
  expect "sudo chown -R nobody '$folder/copy'" "${somebody[@]}" copy/play
  expect "without sudo" env SUDO_UID=1 copy/play
  chown -R nobody copy
  expect "four!" "${somebody[@]}" copy/play
fi
exit $failed
