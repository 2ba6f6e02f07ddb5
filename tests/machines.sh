#!/usr/bin/env bash
# One player, one account, two machines: who has won something on the one finds it on the other, however he left the
# game, and a machine that was only opened takes nothing away. A deletion takes the account, whatever comes between.
# tests/machines.sh PROGRAM
set -euo pipefail
program=$(readlink -f "$1"); accepted=$(readlink -f "$(dirname "$0")/accepted/preferences")
folder=$(mktemp -d); trap 'rm -rf "$folder"' EXIT
cd "$folder"

menu='until MenuScreen 10
wait 1
'
log_in="$menu"'tap Settings
until LogIn 2
wait 0.5
tap LogIn
until AuthLogInPopup 2
wait 0.5
tap Account/Button
until Social 2
wait 0.2
tap Anna
until AuthSuccessPopup 3
wait 0.5
'
win="$menu"'tap 0.5 0.45
until GameScreen 5
wait 1
end win
until WinScreen 8
wait 3
tap Next
until MenuScreen 8
wait 1.5
'

# play MACHINE STEPS [EXIT CODE]
play() {
  local code=0
  printf %s "$2" >steps
  "$program" --offscreen --fixed --size 540x960 --data "$1" --services services --script steps >log 2>&1 || code=$?
  [ $code = "${3:-0}" ] || { cat log; exit 1; }
}
coins() { grep -ao '"Balance":[0-9.]*' "$1/MainCurrencySaveData.corvsave"; }
# expect_coins MACHINE AS_MANY WHEN
expect_coins() {
  [ "$(coins "$1")" = "$2" ] || { echo "$(coins "$1") instead of $2 on the $1 machine $3"; exit 1; }
}

for machine in first second; do mkdir $machine; cp "$accepted" $machine; done
play first "$win${log_in}close"
play second "${log_in}tap Great
gone MenuScreen 3
${menu}close"
before=$(coins first)
expect_coins second "$before" "after the log-in on both"
play first "$win${menu}close"; won=$(coins first)
[ "$won" != "$before" ] || { echo "the win brought nothing"; exit 1; }
play second "${menu}clock 2
wait 1
close"
expect_coins second "$won" "after the window was closed on the first"

# The second machine is opened, but not played on, while the first one has no network.
play first "network off
$win${menu}close"; won=$(coins first)
play second "${menu}close"
play first "${menu}close"
expect_coins first "$won" "after the second was only opened"
play second "${menu}close"
expect_coins second "$won" "after the first was online again"

# The account is deleted on the first machine, which dies of it and then has no network.
account() { grep -ls Anna services/cloud/*/player.txt; }
account >log || { echo "there is no account"; exit 1; }
play first "${menu}tap Settings
until Delete 2
wait 0.5
tap Delete
until DeleteAccountConfirmPopup 2
wait 0.5
tap DeleteNow
wait 0.05
crash" 137
play first "network off
until Accept 10
tap Accept
${win}close"; new=$(coins first)
account >log || { echo "the test is too late: the account was deleted before the crash"; exit 1; }
play first "${menu}close"
account && { echo "the account is still in the cloud"; exit 1; }
expect_coins first "$new" "after the account was deleted"
play second "${menu}close"
expect_coins second "$won" "though its account is gone"
