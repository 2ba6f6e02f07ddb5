#!/usr/bin/env bash
# How hard the stealth levels are: each is played once with each seed, by one who sees the lights but not the future.
# tools/sneak.sh PROGRAM [SEEDS] [RHYTHM] [DEGREES OFF]
set -euo pipefail
here=$(dirname "$(readlink -f "$0")")
export program=$(readlink -f "$1") rhythm=${3:-1.2} degrees=${4:-8} tests=$here/../tests
try() {
  local folder; folder=$(mktemp -d)
  cp "$tests/accepted/preferences" "$tests"/players/advanced/* "$folder"
  printf '%s\n' "until MenuScreen 10" "wait 0.5" "level $1" "wait $(($2 * 17 % 80 / 10)).3" "sneak $rhythm $degrees 90" >"$folder/script"
  "$program" --offscreen --fixed --size 270x480 --seed "$2" --data "$folder" --script "$folder/script" 2>&1 |
    sed -n "s/^FIGHT/seed $2:/p; /^error/p" || true
  rm -rf "$folder"
}
export -f try
for level in s1 s2 s3 s4 n1 n2 n3 n4; do for seed in ${2:-1 2 3}; do echo "$level $seed"; done; done |
  xargs -P 2 -I{} bash -c 'try {}'
