#!/usr/bin/env bash
# What a player does with the window itself, on a desktop of its own. tests/desktop.sh PROGRAM
set -uo pipefail
folder=$(mktemp -d); : >"$folder/output"
cp "$(dirname "$0")/accepted/preferences" "$folder"
set -- "$(readlink -f "$1")"; cd "$folder"  # players start it from anywhere
game= desktop= screen=
trap 'kill $game $desktop $screen 2>/dev/null; rm -rf "$folder"' EXIT

# within20 WHAT COMMAND ...: waits until the command succeeds.
within20() {
  for _ in $(seq 200); do "${@:2}" && return; sleep 0.1; done
  echo "not within 20 seconds: $1"; cat "$folder/output"; exit 1
}
has_screen() { [ -s "$folder/display" ]; }
has_desktop() { xdotool get_desktop >/dev/null 2>&1; }
has_focus() { [ "$(xdotool getwindowfocus 2>/dev/null)" = "$window" ]; }
find_window() { window=$(xdotool search --onlyvisible --name '^Knockabout$' 2>/dev/null); }
has_size() { xdotool getwindowgeometry "$window" | grep -q "Geometry: $1$"; }
pointer_at() { xdotool mousemove --window "$window" 9 "$1" getmouselocation | sed 's/.* y:\([0-9]*\).*/\1/'; }
# The pointer stops where the screen ends.
is_whole() { local top bottom; top=$(pointer_at 0) bottom=$(pointer_at 751); ((top >= 20 && bottom - top == 751)); }
has_saved() { grep -q is_first_start "$folder/preferences"; }
has_menu() { grep -q "Main scene loaded" "$folder/output"; }
has_opened_link() { [ ! -e "$folder/link" ]; }
has_refused() { grep -q "cannot make a window fullscreen" "$folder/output"; }
has_ended() { ! kill -0 $game 2>/dev/null; }
press() { within20 "the focus" has_focus; xdotool key "$1"; }

# The server looks for a free number itself, so that several tests at a time never share one.
# It must not start anew when the first question to it has been answered and nobody else is there yet.
open_screen() {  # size, dots per inch
  : >"$folder/display"
  Xvfb -noreset -displayfd 3 -dpi "$2" -screen 0 "$1x24" 3>"$folder/display" 2>/dev/null & screen=$!
  within20 "a screen" has_screen
  DISPLAY=:$(cat "$folder/display"); export DISPLAY
}
open_screen 1280x800 96
openbox >/dev/null 2>&1 & desktop=$!
within20 "the desktop" has_desktop
"$1" --data "$folder" 2>"$folder/output" & game=$!
within20 "the window" find_window
within20 "its size" has_size 540x752
within20 "all of it, with its title bar" is_whole
for keys in F11 alt+Return; do
  press "$keys"; within20 "$keys makes it fullscreen" has_size 1280x800
  press "$keys"; within20 "$keys gives the window back" has_size 540x752
done
xdotool windowsize "$window" 600 700; within20 "another size" has_size 600x700

within20 "the menu" has_menu
# Two games with the same files would lose what the one or the other has reached.
[[ $("$1" --data "$folder" 2>&1) == *"is running already"* ]] || { echo "a second game starts"; exit 1; }
has_saved && { echo "saved before any pause"; exit 1; }
xdotool windowminimize "$window"; within20 "a minimised game saves" has_saved
# A link brings a game that runs already what it brings a new one.
"$1" --data "$folder" --link welcome >"$folder/second" 2>&1 || { echo "a link is not handed over"; cat "$folder/second"; exit 1; }
xdotool windowactivate "$window"; within20 "the link is opened" has_opened_link
press alt+F4; within20 "a closed game ends" has_ended
wait $game || { echo "ended with $?"; cat "$folder/output"; exit 1; }
grep "^error:" "$folder/output" && exit 1
grep -q "width.600" "$folder/window" || { echo "the size is forgotten"; exit 1; }

kill $desktop $screen; wait
open_screen 3840x2160 192
for size in 600x700 1080x1920; do  # as it was left, and as a first start opens it
  "$1" --data "$folder" 2>"$folder/output" & game=$!
  within20 "the window on a large display" find_window
  within20 "its size there, $size" has_size $size
  xdotool windowfocus --sync "$window" key F11; within20 "F11 does nothing without a desktop" has_refused
  kill $game; wait $game
  rm "$folder/window"
done
