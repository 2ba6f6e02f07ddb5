#!/usr/bin/env bash
# How the program starts and ends as a process: exit codes, messages, folders. tests/start.sh PROGRAM
set -uo pipefail
program=$(readlink -f "$1"); source=$(readlink -f "$(dirname "$0")/..")
folder=$(mktemp -d); trap 'chmod -R u+w "$folder"; rm -rf "$folder"' EXIT
cd "$folder"
failed=0

# expect CODE "PART OF THE OUTPUT" COMMAND ...
expect() {
  local code=0 output
  output=$("${@:3}" 2>&1) || code=$?
  [ "$code" = "$1" ] && [[ $output == *"$2"* ]] && return
  echo "expected code $1 and \"$2\" from: ${*:3}"; echo "got code $code and: $output"; failed=1
}

expect 0 "--offscreen" "$program" --help
expect 2 'did you mean "--offscreen"?' "$program" --offscren
expect 2 "--seed wants a number" "$program" --seed one
expect 2 'did you mean "menu"?' "$program" --offscreen --data data --scene menus
expect 2 "Without a display start with --offscreen" env -u DISPLAY -u WAYLAND_DISPLAY "$program" --data data

play=("$program" --offscreen --fixed --data data --scene input --script)
printf '\nuntil Title 5\ntap Treasure\n' >covered
expect 1 'covered:3: tap Treasure: covered by "Canvas/Lid"' "${play[@]}" covered
printf 'tap Title\nwiat 1\n' >wrong
expect 1 'wrong:2: wiat 1: there is no step "wiat"; did you mean "wait"?' "${play[@]}" wrong
expect 1 "there is no script" "${play[@]}" none

# What a newcomer tries first.
sed -n '/^# hello.txt/,/^```/p' "$source/README.md" | sed '$d' >hello.txt
expect 0 "" "$program" --offscreen --fixed --data hello --script hello.txt
expect 0 "menu.png" ls

# The language of the messages counts more than that of all.
echo "until Accept 20" >second
expect 0 "Lang ISO de-de" env LC_MESSAGES=de_DE.UTF-8 LANG=C.UTF-8 "$program" --offscreen --data german --script second

# Whoever reads what it prints may go before it.
{ "$program" --offscreen --fixed --data unread --script second 2>&1; echo "code $?" >unread.txt; } | true
expect 0 "code 0" cat unread.txt

# A game that is killed has lost half a minute at most.
printf 'until CoinsChest 5\ntap CoinsChest\nwait 45\ncrash\n' >crash
expect 137 "" "$program" --offscreen --fixed --data crashed --scene rewards --script crash
expect 0 '"Balance":350' cat crashed/MainCurrencySaveData.corvsave

# A disk that takes nothing: the player is told once, when he can read it.
cp -r "$source/tests/accepted" full; mkdir -p full/saving.corvsave.list.tmp/taken
printf 'until NotSavedPopup 10\nwait 0.5\ntap Okay\ngone NotSavedPopup 2\nwait 40\nexpect-not NotSavedPopup\n' >told
expect 0 "" "$program" --offscreen --fixed --data full --script told

# A data folder of a stranger names any folder as the player's own in the cloud, which "Delete account" deletes.
cp -r "$source/tests/accepted" stranger; mkdir dear; printf 'text\tplayer\t%s\n' "$folder/dear" >stranger/cloud-session
cat >delete <<'STEPS'
until MenuScreen 10
wait 0.5
tap Settings
until Delete 2
wait 0.4
tap Delete
until DeleteAccountConfirmPopup 2
wait 0.4
tap DeleteNow
wait 2
STEPS
expect 0 "" "$program" --offscreen --fixed --size 540x960 --data stranger --script delete
expect 0 "dear" ls

# Nobody else than root may be refused a folder.
user=()
if [ "$(id -u)" = 0 ]; then chown -R nobody .; chmod 711 .; user=(setpriv --reuid=nobody --clear-groups); fi
echo "wait 0.1" >short; chmod 644 short
mkdir closed; chmod 500 closed; [ "$(id -u)" = 0 ] && chown nobody closed
expect 2 "cannot be written: Permission denied" "${user[@]}" "$program" --offscreen --data closed --scene empty
mkdir foreign; echo x >foreign/some.corvsave; chmod 000 foreign/some.corvsave; [ "$(id -u)" = 0 ] && chown nobody foreign foreign/some.corvsave
expect 2 "cannot be read: Permission denied" "${user[@]}" "$program" --offscreen --data foreign --scene empty
expect 2 "cannot keep its files" "${user[@]}" "$program" --offscreen --data closed/new --scene empty

# Neither HOME nor a folder for temporary files is needed.
home=$folder/home; mkdir "$home"
expect 0 "" env -u HOME XDG_DATA_HOME="$home/data" XDG_CONFIG_HOME="$home/config" XDG_STATE_HOME="$home/state" \
  TMPDIR=/nowhere "$program" --offscreen --scene empty --script short
expect 0 "log.txt" ls "$home/state/knockabout"
exit $failed
